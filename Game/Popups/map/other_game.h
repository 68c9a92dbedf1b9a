#pragma once
#include "Game/Popups/popup_presenter.h"
#include "Game/app/build_settings.h"
#include "zorva_core/world/time_extensions.h"
#include "zorva_core/world/world.h"

/// The other game of those who make this one. Who installs it from here and gets far there is given things here, for two weeks. Without an
/// address in the build's settings there is no word of it.
namespace Game {

inline constexpr bool hasOtherGame = !BuildSettings::otherGame.empty();

/// Whether the offer is to be shown by itself, which happens once.
bool IsFennicOfferDue(const ZorvaWorld& world);
/// Whether the map has a button for it: once it was shown, until the gift is taken or it is too late.
bool IsFennicOfferVisible(const ZorvaWorld& world);

class FennicOfferPopupPresenter : public ZorvaPopupPresenter<> {
public:
    static constexpr uint32_t Duration = TimeExtensions::InTicks(0, 0, 0, 14);

    explicit FennicOfferPopupPresenter(ZorvaAppFlow& appFlow);

    void Draw(Ui& ui) override;

private:
    void OnDownloadClicked();
    void OnRewardClicked();

    const ZorvaWorld& _world;
};

}  // namespace Game
