#pragma once
#include "zorva_core/rules/field_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/pin.h"

namespace Zorva {

/// An empty field of 20 × 20 in which the player stands, ready for anything, with all the rules of a field.
struct FieldTest : RulesTest {
    Arena& field = MakeHome();
    Entity<Field>& agent = world.MyAgent();
    RuleSystem rules{FieldRules(), field, ZorvaEnviroment::Local, log};

    FieldTest() {
        agent.Set(Field::presence, {PlayerStatus::Active}).Set(Field::placement, {10, 10, 0});
        me.Set(User::health, {100, 100}).Set(User::satiety, {50, 100}).Set(User::toxicity, {50, 100}).Set(User::charge, {0, 5});
        me.Edit(User::equipment).SetSize(8);
        me.Edit(User::inventory).SetSize(10);
    }
    /// Somebody to meet, whose kind `refs.mobs` describes.
    Entity<Field>& AddMob(uint32_t mobId = 2) {
        refs.mobs.Ensure(mobId);
        auto& mob = field.Create().Set(Field::agent, {mobId}).Set(Field::placement, {10, 12, 0}).Set(Field::health, {100, 100});
        return mob.Set(Field::activity, {ActivityType::Move, field.Now()}).Set(Field::enemy, {Team::Enemy});
    }
    /// The commands that are given are carried out in the first tick. Events of the last one stay to be seen.
    void Ticks(int count = 1) {
        for (; count > 0; --count) {
            ++world.currentTick.value;
            ++world.inputTick.value;
            world.events.Clear();
            rules.Execute();
            world.input().RemoveAllComponents();
        }
    }
    ActivityType Doing(const Entity<Field>& somebody) const { return somebody[Field::activity].type; }

private:
    Arena& MakeHome() {
        refs.fields.Ensure(ZorvaWorld::homeFieldInfoId).Set(FieldInfo::size, {20, 20});
        refs.mobs.Ensure(1).Set(MobInfo::stats, {.speed = 3, .health = 100});
        auto& location = world.locations.Ensure(ZorvaWorld::homeFieldId).Set(Location::info, {ZorvaWorld::homeFieldInfoId});
        world.pins.Ensure(ZorvaWorld::homePinId).Set(Pin::stage, {{ZorvaWorld::homeFieldId}});
        MapExtensions::SwitchLocationHome(world);
        return Arena::Of(location);
    }
};

}  // namespace Zorva
