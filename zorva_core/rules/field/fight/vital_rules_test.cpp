/*
 * Checks how hits, healing and treatments change the vital values, and what they report. Changes
 * and Hits collect the floating numbers and the damage events that exist at the moment; a tick
 * clears both, so the tests tick between steps to start from nothing. Treatments are not called
 * directly but run by the world's ticks.
 */
#include "zorva_core/rules/field/fight/vital_rules.h"
#include <gmock/gmock.h>
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/fight/treatment_rules.h"

namespace Zorva {
namespace {

using namespace AgentExtensions;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

struct VitalTest : FieldTest {
    /// The changes that screens show now: what changed, and by how much.
    std::vector<std::pair<PropId, int32_t>> Changes() {
        std::vector<std::pair<PropId, int32_t>> changes;
        for (const auto& [change, shown] : field.With(Field::propChanged)) changes.emplace_back(shown.prop, shown.amount);
        return changes;
    }
    std::vector<Event::Damaged> Hits() {
        std::vector<Event::Damaged> hits;
        for (const auto& [event, hit] : world.events.With(Event::damaged)) hits.push_back(hit);
        return hits;
    }
};

TEST_F(VitalTest, AShieldComesBeforeTheSkin) {
    agent.Set(Field::shield, {.val = 10});
    const auto& mob = AddMob();
    Damage(field, agent, -30, {DamageReason::FromPerk, mob, agent}, true);
    EXPECT_EQ(agent[Field::shield].val, 0);
    // The agent was hit, yet the user's health is read: for the player the two go together.
    EXPECT_EQ(me[User::health].val, 80);
    EXPECT_THAT(Changes(), ElementsAre(Pair(PropId::Shield, -20), Pair(PropId::Health, -20)));
    EXPECT_THAT(Hits(), ElementsAre(Event::Damaged{20, 10, DamageReason::FromPerk, mob.Id(), agent.Id()}));

    Ticks();
    EXPECT_THAT(Changes(), IsEmpty());
    agent.Set(Field::shield, {.val = 10});
    // Exactly as much as the shield holds. Nothing is left over, which counts as held, so the
    // event names no lost health.
    Damage(field, agent, -10);
    EXPECT_EQ(me[User::health].val, 80);
    EXPECT_THAT(Hits(), ElementsAre(Event::Damaged{.shieldValue = 10}));
}

TEST_F(VitalTest, NobodyFallsBelowWhatProtectsHim) {
    auto& mob = AddMob();
    Damage(field, mob, -2147483647);
    EXPECT_EQ(mob[Field::health].val, 0);
    EXPECT_THAT(Hits(), ElementsAre(Event::Damaged{.hpValue = 100}));
    // Clears the first hit's event, so that the empty list further down proves that neither the
    // immortal nor the invincible mob caused one.
    Ticks();
    mob.Set(Field::health, {5, 100}).Ensure(Field::immortal);
    Damage(field, mob, -20);
    EXPECT_EQ(mob[Field::health].val, 1);
    mob.Ensure(Field::invincible);
    Damage(field, mob, -1);
    EXPECT_EQ(mob[Field::health].val, 1);

    auto& thing = field.Create();
    Damage(field, thing, -1);
    Heal(field, thing, 1);
    EXPECT_FALSE(thing.Has(Field::health));
    EXPECT_THAT(Hits(), IsEmpty());
    // Health 1 plus this amount would overflow 32 bits.
    Heal(field, mob, 2147483647);
    EXPECT_EQ(mob[Field::health].val, 100);
}

TEST_F(VitalTest, ATreatmentGoesStepByStep) {
    // Builds the entity by hand, due on the next tick, so that a treatment of 0 steps can be tried
    // as well.
    const auto treat = [&](const Entity<Field>& patient, PropId prop, int32_t amount, uint32_t steps) -> auto& {
        return field.Add(Field::treatment, {field.Now() + 1, field.Now() + 1, 0, prop, amount, steps})
            .Set(Field::reference, {patient.Id()});
    };
    me.Set(User::health, {10, 100});
    auto& pill = treat(agent, PropId::Health, 10, 3);
    treat(agent, PropId::Toxicity, -7, 2);
    auto& food = treat(agent, PropId::Satiety, 100, 1);
    EXPECT_TRUE(FieldExtensions::HasTreatment(field, agent, PropId::Toxicity, TreatmentSign::Minus));
    EXPECT_FALSE(FieldExtensions::HasTreatment(field, agent, PropId::Toxicity, TreatmentSign::Plus));
    std::vector<int32_t> health, toxicity;
    // One tick before the checks and nine after them make ten, the period between two steps of a
    // treatment.
    for (int second = 0; second < 4; ++second, Ticks(9)) {
        Ticks();
        health.push_back(me[User::health].val);
        toxicity.push_back(me[User::toxicity].val);
        EXPECT_EQ(pill.Has(Field::treatment), second < 2);
        EXPECT_FALSE(food.Has(Field::treatment));
    }
    // From 10 in steps of 4, 3 and 3; the fourth round finds the pill gone.
    EXPECT_THAT(health, ElementsAre(14, 17, 20, 20));
    // From 50, -7 in two steps goes as -2 and then the remaining -5.
    EXPECT_THAT(toxicity, ElementsAre(48, 43, 43, 43));
    EXPECT_EQ(me[User::satiety].val, 100);

    auto& car = world.MyCar();
    // None of these has a step to make: a car is no agent, 0 steps are nothing to do, and the last
    // patient does not exist. Each is dropped on the first tick.
    for (auto* lost :
         {&treat(car, PropId::Health, 10, 2), &treat(agent, PropId::Health, 10, 0), &treat(field[999], PropId::Health, 10, 1)}) {
        Ticks();
        EXPECT_FALSE(lost->Has(Field::treatment));
    }
    EXPECT_FALSE(car.Has(Field::health));
}

}  // namespace
}  // namespace Zorva
