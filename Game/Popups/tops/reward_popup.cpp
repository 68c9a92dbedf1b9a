#include "Game/Popups/tops/reward_popup.h"

#include "Game/items/item_stack.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/story/leaderboard_rules.h"
#include "zorva_core/spaces/recipe_info.h"
#include "zorva_core/world/refs_world.h"

namespace Game {
namespace {

/// Faint where the player has won nothing. What has no room here comes with the rest.
void DrawRewards(Ui& ui, const ZorvaWorld& world, const Term& name, const std::vector<std::string_view>& recipes, int slots = 5) {
    ui.Note(name);
    auto row = ui.Row(name.name);
    int i = 0;
    for (const std::string_view recipe : recipes)
        for (const InventoryStack& stack : world.refs.recipes.FindByName(recipe)[RecipeInfo::recipe])
            if (i < slots) DrawReadOnlySlot(ui, i++, world, stack);
    for (; i < slots; ++i) DrawReadOnlySlot(ui, i, world, {}, {.alpha = 0.4f});
    ui.Space();
}

}  // namespace

void LeaderboardRewardPopupPresenter::OnGetClicked() {
    flow.core.ops().TakeLBReward(*_board);
    Hide();
}

void LeaderboardRewardPopupPresenter::Draw(Ui& ui) {
    const ZorvaWorld& world = flow.core.world();
    if (!_board || !_board->Has(Leaderboard::rewards) || !world.refs.leaderboards[_board->Id()]) return Hide();
    const auto& info = world.refs.leaderboards[_board->Id()];
    const auto& rewards = (*_board)[Leaderboard::rewards];
    const auto won = LeaderboardExtensions::GetWinnings(rewards, info);
    const Label name = TrKey(info[LeaderboardInfo::ident].name);
    ui.Title("title", name);
    ui.Text("place", Tr("ui.lb_reward.desc1", rewards.rank, name));
    ui.Note("about", Tr("ui.lb_reward.desc2"));
    DrawRewards(ui, world, Tr("ui.lb.personal"), {won.personal});
    DrawRewards(ui, world, Tr("ui.lb.shared"), {won.shared});
    DrawRewards(ui, world, Tr("ui.lb_reward.rate"), won.prizes, 8);
    auto buttons = ui.Buttons();
    if (ui.Button("get", Tr("ui.lb_reward.button"), {.look = ElementLook::Main})) OnGetClicked();
}

}  // namespace Game
