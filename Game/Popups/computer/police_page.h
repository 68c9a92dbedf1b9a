#pragma once
#include <vector>

#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "Game/ui/typed_log.h"
#include "zorva_core/world/world.h"

namespace Game {

/// The police sell quiet: for coins, or for a video where it is cheap.
class PolicePage : public ZorvaPresenter {
public:
    explicit PolicePage(ZorvaAppFlow& flow);

    void Draw(Ui& ui) override;

private:
    void OnAttached() override;

    uint32_t StarsOf(uint32_t district) const;
    void Say(std::string_view dialog, uint32_t district);
    void OnDistrictClicked(uint32_t district);
    void OnBuyClicked();
    Async<> OnAdClicked();
    void OnPinsChanged();

    void DrawDistricts(Ui& ui);
    void DrawButtons(Ui& ui);

    ZorvaAppFlow& _flow;
    const ZorvaWorld& _world;
    std::vector<uint32_t> _districts;  // pins, from the cheapest to the dearest
    uint32_t _selected = 0;
    uint32_t _bribed = 0;  // for which he has just paid
    TypedLog _log{_flow.sound, 10};
    bool _hasGreeted = false;
};

}  // namespace Game
