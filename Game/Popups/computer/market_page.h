#pragma once
#include <vector>

#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/rules/economy/sellers.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/refs_world.h"

namespace Game {

class ComputerPopupPresenter;

/// Blueprints of benches for the player's home, those that he cannot have yet included. What he has bought comes last.
class MarketPage : public ZorvaPresenter {
public:
    MarketPage(ComputerPopupPresenter& popup, ZorvaAppFlow& flow, const Entity<Field>& computer);

    void Draw(Ui& ui) override;
    void SelectFirst();
    /// The story waits for it.
    bool ShouldBuy() const;
    /// The one with which a home begins.
    bool IsFirstBenchChosen() const { return IsFirstBench(_selected); }

private:
    void OnAttached() override;
    void Validate() override;

    const Entity<BenchInfo>& BenchOf(uint32_t id) const { return _world.refs.benches[id]; }
    uint32_t HomeTier() const;
    bool IsFirstBench(uint32_t bench) const { return bench && BenchOf(bench)[BenchInfo::ident].name == "home_weapon_1"; }
    bool IsBought(uint32_t bench) const;
    bool HasLevel(const Entity<BenchInfo>& bench) const;
    bool HasHome(const Entity<BenchInfo>& bench) const;
    bool HasPrevious(const Entity<BenchInfo>& bench) const;
    bool IsAvailable(const Entity<BenchInfo>& bench) const { return HasLevel(bench) && HasHome(bench) && HasPrevious(bench); }
    void CallFullHouse() const;
    Async<> OnBuyClicked();

    void DrawList(Ui& ui);
    void DrawNeeds(Ui& ui, const Entity<BenchInfo>& bench);
    void DrawBuyButton(Ui& ui, const Entity<BenchInfo>& bench);

    ComputerPopupPresenter& _popup;
    ZorvaAppFlow& _flow;
    const ZorvaWorld& _world;
    const Handle<const Entity<Field>> _computer;
    std::vector<uint32_t> _goods;
    uint32_t _selected = 0;
};

}  // namespace Game
