#include <vector>
#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/map/pin_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/shop_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// The first ride, the first weapon and the first fight. Then the city is open.
namespace Zorva {
namespace {

Routine RideDowntown(Goal& goal) {
    co_await goal.Visit(home);
    const Place downtown = goal.Reveal("downtown");
    goal.car().Allow().Mark();
    co_await Until([&] { return goal.world.me()[User::location].pin == downtown.pin; });
}

void RevealDowntown(Goal& goal) { goal.Reveal("downtown"); }

void SetPass(Goal& goal) { goal.world.me().Set(User::weaponPass, {1}); }

/// Kitchen and shower, which were closed until now. The player is elsewhere.
std::vector<Thing> FindHomeBenches(Goal& goal) {
    const auto& fields = goal.world.pins[home.pin][Pin::stage].fields;
    auto& location = goal.world.locations[fields.size() == 1 ? fields[0] : 0];
    if (!location.Has(Location::field)) throw StoryError("Bad home location");
    Arena& field = Arena::Of(location);
    std::vector<Thing> benches;
    for (const char* name : {"kitchen", "shower"}) {
        auto& bench = field.FindByName(name);
        if (!bench) throw StoryError(Format("FieldEntity {0} not found in space", name));
        benches.emplace_back(bench);
    }
    return benches;
}

Routine GetWeapon(Goal& goal) {
    constexpr uint8_t DialogCompleted = 5, WeaponBought = 10;
    ZorvaWorld& world = goal.world;
    co_await goal.Visit(goal.FindPlace("downtown"), 0);
    const Thing shop = goal.Find("weapon_shop"), exit = goal.Find("exit_1");
    const std::vector<Thing> benches = FindHomeBenches(goal);
    if (!world.refs.shops.FindByName("task3_free_item")) throw StoryError("task3_free_item not found");
    if (!shop->Has(Field::shop)) throw StoryError("shopComp not found on shop entity");
    if (!goal.Passed(DialogCompleted)) {
        co_await goal.Talk(shop, "task3.2");
        ShowPopup(goal, ShowTutorPopupType::ShopTask3, shop->Id());
        shop.Offer(Interaction::Shop);
        goal.Pass(DialogCompleted);
    }
    if (!goal.Passed(WeaponBought)) {
        shop.Mark();
        co_await Until([&] {
            const auto& products = (*shop)[Field::shop].products;
            return products.empty() || products[0] == 0;
        });
        SetPass(goal);
        ShopExtensions::RollShop(world, shop);
        shop.Mark(false);
        for (const Thing& bench : benches) bench.Allow();
        exit.Mark();
        goal.Pass(WeaponBought);
    }
}

/// The arrow shows the nearest of those who live.
void PointAtNearest(Goal& goal, const std::vector<Handle<Entity<Field>>>& enemies) {
    const Entity<Field>* nearest = nullptr;
    Fixed least = Fixed::MaxValue;
    for (const auto& enemy : enemies) {
        if (!enemy || enemy->Has(Field::corpse)) continue;
        if (const Fixed distance = FieldExtensions::DistanceTo(goal.player(), *enemy); distance < least)
            least = distance, nearest = &*enemy;
    }
    for (const auto& enemy : enemies) {
        if (&*enemy == nearest)
            enemy->Ensure(Field::pointerTarget);
        else
            enemy->Remove(Field::pointerTarget, Field::taskTarget);
    }
}

void OpenCity(Goal& goal) { PinExtensions::OpenPinsForFreePlay(goal.world); }

Routine ClearStreet(Goal& goal) {
    co_await goal.Arrival(goal.Reveal("task3"));
    std::vector<Handle<Entity<Field>>> enemies;
    for (auto [mob, side] : goal.field().With(Field::enemy))
        if (!mob.Has(Field::player)) enemies.emplace_back(mob);
    for (uint32_t dead = 0; dead < enemies.size();) {
        dead = 0;
        for (const auto& enemy : enemies) dead += !enemy || enemy->Has(Field::corpse);
        PointAtNearest(goal, enemies);
        goal.SetProgress(dead);
        if (goal.progress() == goal.total()) {
            goal.Find("exit").Mark();
            OpenCity(goal);
        }
        co_await NextTick();
    }
}

}  // namespace

extern const GoalRows task03 = {
    {.kind = GoalKind::Task3_Step1, .play = RideDowntown, .fastTracked = RevealDowntown},
    {.kind = GoalKind::Task3_Step2, .play = GetWeapon, .fastTracked = SetPass},
    {.kind = GoalKind::Task3_Step3, .play = ClearStreet, .fastTracked = OpenCity, .reset = [](Goal& goal) { goal.SetProgress(0); }},
};

}  // namespace Zorva
