#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/rules/field/ground/zone_rules.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/spawn_info.h"

/// Somebody is hunted, in five waves.
namespace Zorva {
namespace {

struct Wave {
    uint32_t zone, nextWaveTimeout;
    uint8_t section;
    const char* script;
};
constexpr Wave waves[] = {{1, 100, 20, "wave_task18_1"},
                          {2, 150, 30, "wave_task18_2"},
                          {3, 200, 40, "wave_task18_3"},
                          {4, 300, 50, "wave_task18_4"},
                          {5, 400, 60, "wave_task18_5"}};

void SpawnWave(Goal& goal, const Wave& wave) {
    Arena& field = goal.field();
    FieldGenerator::FieldZone zone;
    for (const auto& [spawn, index, agent] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::zone, SpawnInfo::agent))
        if (index.index == wave.zone) zone.AddMob(spawn);
    for (Entity<Field>* mob : FieldGenerator::DistributePool(field, goal.world.random[RandomId::Spawn], zone, wave.script, 1))
        mob->Ensure(Field::aggressive);
    field.location.Set(Location::nextWaveSpawn, {goal.world.currentTick + wave.nextWaveTimeout});
}

/// Whoever goes out finds the street as it was, so that he can try again.
void StartStreetOver(Goal& goal, Entity<Field>& dead) {
    Arena& field = goal.field();
    const Field::SpawnRef from = dead[Field::spawnRef];
    field.With(Field::enemy).Sweep([](const Entity<Field>& mob, const auto&...) {
        return mob.Has(Field::player) ? EntityAction::Keep : EntityAction::DropEntity;
    });
    FieldGenerator::CreateMob(field, goal.world.random[RandomId::Spawn], field.info[FieldInfo::spawnInfoSubspace][from.id],
                              goal.PlacementOf("victim"))
        .Set(Field::spawnRef, from)
        .Set(Field::ident, {"victim"});
}

/// Once the victim is dead the player waits in vain, until he comes back another time. What the victim could still answer tells that
/// nobody has said so yet.
GoalCheck IsVictimAlive(Goal& goal) {
    const GoalCheck check = goal.StartOverWhenLeft();
    const uint32_t pin = goal.FindPlace("task18").pin;
    if (!ZorvaWorldExtensions::IsPlayerAtPin(goal.world, pin) || !goal.world.MyField()) return check;
    auto& victim = goal.field().FindByName("victim");
    if (!victim.Has(Field::corpse)) return check;
    if (!goal.player()->Has(Field::presence)) return StartStreetOver(goal, victim), GoalCheck::Reset;
    if (!ZorvaWorldExtensions::IsPlayerAtPinAndActive(goal.world, pin)) return check;
    if (victim.Has(Field::reply)) {
        victim.Remove(Field::interactable, Field::reply, Field::taskTarget);
        Speak(goal, Speech::Task18_OnFail);
    }
    return check == GoalCheck::Reset ? check : GoalCheck::Wait;
}

Routine ProtectVictim(Goal& goal) {
    constexpr uint8_t DialogCompleted = 10, FightCompleted = 70;
    const Place place = goal.Reveal("task18");
    co_await goal.Arrival(place);
    const Thing victim = goal.Find("victim");
    if (!goal.Passed(DialogCompleted)) {
        co_await goal.Talk(victim, "task18.1");
        victim.Mark().Offer(Interaction::Talk)->Set(Field::enemy, {Team::Player}).Set(Field::reply, {MobSpeech::Task18_Victim});
        FieldExtensions::SetDefaultAware(victim);
        goal.field().location.Set(Location::nextWaveSpawn, {goal.world.currentTick});
        goal.Pass(DialogCompleted);
    }
    for (const Wave& wave : waves) {
        if (goal.Passed(wave.section)) continue;
        co_await Until([&] {
            if (!ZorvaWorldExtensions::IsPlayerAtPinAndActive(goal.world, place.pin)) return false;
            const auto* next = goal.field().location.Get(Location::nextWaveSpawn);
            return next && next->tick < goal.world.currentTick;
        });
        SpawnWave(goal, wave);
        goal.Pass(wave.section);
    }
    co_await Until([&] { return !FieldExtensions::HasAnyAliveEnemies(goal.field()); });
    if (!goal.Passed(FightCompleted)) {
        victim->Remove(Field::reply);
        AgentExtensions::SetActivity(victim, ActivityType::Move);
        FieldExtensions::MoveTowards(goal.field(), victim, goal.player(), 1);
        co_await goal.Talk(victim, "task18.2");
        goal.Pass(FightCompleted);
    }
    goal.Close(place);
}

}  // namespace

extern const GoalRows task18 = {{.kind = GoalKind::Task18_Step1, .play = ProtectVictim, .check = IsVictimAlive}};

}  // namespace Zorva
