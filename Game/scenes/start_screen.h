#pragma once
#include "Game/scenes/loading_screen.h"
#include "platform/scene/tableau.h"

namespace Game {

/// The first picture of the app, which covers all changes but those to another place.
class StartScreenPresenter : public LoadingScreenPresenter {
public:
    explicit StartScreenPresenter(ZorvaAppFlow& appFlow);

    /// For support: version, account, and how the connection is doing.
    std::string build() const;

private:
    void DrawPicture(Ui& ui) override;
    void DrawContent(Ui& ui) override;

    Tableau _street;
};

}  // namespace Game
