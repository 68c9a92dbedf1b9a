#pragma once
#include <functional>
#include <map>
#include <span>
#include <vector>

#include "Game/Popups/popup_presenter.h"
#include "Game/figures/doll.h"
#include "Game/scenes/look_choice.h"
#include "Game/ui/presenter.h"
#include "platform/paint/painter.h"
#include "velmora/random/random.h"
#include "zorva_core/spaces/common.h"

namespace Game {

/// Who the player is. Before the game begins all is free, and clothes and a first perk can be chosen as well; later the surgeon takes money
/// for what has changed.
class EditControlsPresenter : public ZorvaPresenter {
public:
    EditControlsPresenter(ZorvaAppFlow& appFlow, bool isForStart, std::function<void()> onEditFinished);

    void Draw(Ui& ui) override;

    const LookChoice& choice() const { return _choice; }
    uint32_t perkId() const;
    bool IsChanged() const;
    uint32_t price() const;

private:
    struct Head {
        Person person;
        mutable Painter::Still picture = {};
    };
    struct HeadRow {
        Zorva::Look look;  // with which they were made
        std::vector<Head> heads;
    };

    void OnAttached() override;
    void Randomize();
    Person Figure() const;
    Person HeadWith(LookChoice::Part part, size_t button) const;
    const std::vector<Head>& Heads(LookChoice::Part part);
    Async<> OnRenameClicked();
    Async<> OnDoneClicked();
    void Create();
    void ChangeLook();

    void DrawPage(Ui& ui);
    void DrawHeads(Ui& ui, LookChoice::Part part);
    void DrawColors(Ui& ui, LookChoice::Part part, std::span<const Rgba> colors);
    void DrawWear(Ui& ui);
    void DrawPerks(Ui& ui);

    ZorvaAppFlow& _flow;
    const bool _isStartGame;
    const std::function<void()> _onEditFinished;
    std::vector<uint32_t> _perks;
    LookChoice _choice;
    std::map<LookChoice::Part, HeadRow> _heads;
    size_t _wear = 0, _perk = 0;
    Zorva::Look _before;
    QXRandom _random;
    Doll _doll;
    bool _isWearVisible = true, _wasNameAsked = false;
    int _page = 0;
};

struct EditPlayerPopupPresenter : ZorvaPopupPresenter<> {
    EditPlayerPopupPresenter(ZorvaAppFlow& appFlow, bool isForStart)
        : ZorvaPopupPresenter(appFlow), isStartGame(isForStart), controls(appFlow, isForStart, [this] { Hide(); }) {}

    void Draw(Ui& ui) override;

    PopupAnimationName animType() const override { return PopupAnimationName::Immediate; }

    const bool isStartGame;
    EditControlsPresenter controls;
};

}  // namespace Game
