#include "Game/Popups/player/pages.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/known_ids.h"

namespace Gallery {
namespace {

using namespace Zorva;

/// A player in the middle of the story, with a perk in most places.
void Grow(ZorvaWorld& world) {
    auto& me = world.me();
    me.Set(User::growth, {.level = 40}).Set(User::districtPass, {3}).Set(User::weaponPass, {7}).Set(User::drugPass, {2});
    world.tasks.Ensure(augmentationTask).Ensure(Task::completed);
    UserExtensions::EnsurePerkSlotSize(world);
    for (const auto& [perk, part] : world.refs.perks.With(PerkInfo::part)) {
        if (perk.Id() % 3 == 0) continue;
        world.perks.Ensure(perk.Id()).Set(Perk::level, {uint8_t(perk.Id() % 5 + 1)});
        auto perks = me.Edit(PerkExtensions::GetPerksComp(part.val));
        if (const auto slot = PerkExtensions::FindEmptySlotIndex(*perks); slot && perk.Id() % 2) perks->slots[*slot] = perk.Id();
    }
}

/// Built, with a chip in it.
const Entity<Field>& PutCapsule(ZorvaWorld& world) {
    Arena& field = *world.MyField();
    world.MyAgent().Ensure(Field::placement);
    auto& capsule = field.Create().Set(Field::placement, world.MyAgent()[Field::placement]).Set(Field::interactable, {Interaction::Bench});
    capsule.Set(Field::bench, {world.refs.benches.FindByName("home_capsule_1").Id(), 0, BenchType::Capsule});
    BenchExtensions::EnsureBenchComponents(field, capsule);
    const auto& chip = world.refs.items.FindByName("max_health_1");
    capsule.Edit(Field::equipment).Set(0, {.itemId = int16_t(chip.Id()), .count = 1, .isUnidentified = true});
    return capsule;
}

}  // namespace

std::vector<Exhibit> PerkPages() {
    const auto host = std::make_shared<PlayedHost>();
    auto& world = WorldOf(host->core);
    std::vector<Exhibit> all;
    const auto hang = [&](std::string name, const std::shared_ptr<Game::PlayerPopupPresenter>& popup, size_t tab = 0) {
        popup->SelectTab(tab);
        all.push_back({.name = std::move(name), .draw = [host, popup](Ui& ui) {
                           auto area = ui.FullPopup("popup");
                           ui.ShowHere(*popup);
                       }});
    };
    Grow(world);
    const auto& capsule = PutCapsule(world);
    hang("perks_capsule", MakePage(host->app.flow, capsule));
    hang("perks_at_capsule", MakePage(host->app.flow, capsule), 1);
    hang("perks_anywhere", MakePage(host->app.flow, Game::PlayerPage::Bag), 1);
    hang("perks_passes", MakePage(host->app.flow, Game::PlayerPage::Pass));
    return all;
}

}  // namespace Gallery
