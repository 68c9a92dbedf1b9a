/*
 * Settles what becomes of a password lock once the screen has told how the guess went, or when the
 * player pays instead. Both ways look the lock up through one check of distance and go on with
 * nobody if it fails, which ends the command without effect. An opened lock loses its cypher
 * component, so the reports that read level and attempts from it have to be made before that.
 * Chests are reported as opened; other locks only open.
 */
#include "zorva_core/rules/map/cypher_rules.h"
#include "zorva_core/rules/economy/prices.h"
#include "zorva_core/rules/field/ground/chest_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/task.h"

namespace Zorva::CypherRules {
namespace {

constexpr uint32_t mostAttempts = 3;

/// The one that the player stands at; nobody, where there is none to crack.
Entity<Field>& FindLock(Arena& field, uint32_t id) {
    // Exactly 5 is already too far.
    constexpr Fixed reach = 5;
    auto& lock = field[id];
    const bool isThere = lock.Has(Field::cypher) && FieldExtensions::DistanceTo(field.world.MyAgent(), lock) < reach;
    return isThere ? lock : Entity<Field>::Nobody();
}

TrackEvent Describe(std::string_view action, const Entity<Field>& lock) {
    const auto& [level, attempts] = lock[Field::cypher];
    const auto target = int32_t(lock[Field::chest].chestId);
    return {.group = "cypher", .action = action, .tier = int32_t(level), .target = target, .value = attempts};
}

void ReportCracked(const Arena& field, const Entity<Field>& chest) {
    // Without a chest info the id is 0: then no opened chest is announced, but the cracking still
    // is.
    const uint32_t id = ChestExtensions::GetChestInfo(field, chest).Id();
    if (id) field.world.events.Add(Event::chestOpened, {id});
    field.world.events.Add(Event::cyphered, {id, 1});
}

int32_t FindActiveTask(const ZorvaWorld& world) {
    for (const auto& [task, active] : world.tasks.With(Task::active)) return int32_t(task.Id());
    return 0;
}

}  // namespace

void Try(Arena& field, const Input::Cypher& command) {
    auto& lock = FindLock(field, command.target);
    const Field::Cypher cypher = lock[Field::cypher];
    if (!lock || !UserExtensions::CanCypher(field.world, cypher.level)) return;
    const bool isChest = lock.Has(Field::chest);
    // Attempts count failures so far, so 0, 1 and 2 still let a solved guess open the lock; at 3
    // it falls through and is treated as a failure.
    if (command.attemptSuccess && cypher.attempts < mostAttempts) {
        if (isChest) {
            Report(field.world, Describe("success", lock));
            ReportCracked(field, lock);
        }
        lock.Remove(Field::cypher);
        return;
    }
    // Locks of level 0 count no failures and so never reach the limit by guessing.
    if (cypher.level != 0) lock.Set(Field::cypher, {cypher.level, cypher.attempts + 1});
    // Read anew from the lock, since the copy above still has the old count: the third failure
    // turns 2 into 3 and is reported as blocked at once.
    if (isChest && lock[Field::cypher].attempts >= mostAttempts) {
        TrackEvent blocked = Describe("blocked", lock);
        blocked.value.reset();
        Report(field.world, blocked);
    }
}

void Pass(Arena& field, const Input::PassCypher& command) {
    auto& lock = FindLock(field, command.targetId);
    const uint32_t price = Prices::CypherPassPrice(lock[Field::cypher].level);
    if (!lock || !UserExtensions::CanPay(field.world.me(), {.coins = price})) return;
    const bool isChest = lock.Has(Field::chest);
    TrackEvent payment = Describe(isChest ? "pass" : "pass_quest", lock);
    payment.coins = int32_t(price);
    // Such a lock has no chest to name, so the payment names the first active task, or 0 if there
    // is none.
    if (!isChest) payment.target = FindActiveTask(field.world);
    UserExtensions::Settle(field.world, payment);
    if (isChest) ReportCracked(field, lock);
    lock.Remove(Field::cypher);
}

}  // namespace Zorva::CypherRules
