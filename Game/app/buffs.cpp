#include "Game/app/buffs.h"

#include <algorithm>
#include <optional>

#include "zorva_core/core/core.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace Game {

using namespace Velmora;
using namespace Zorva;

namespace {

/// Two entries at most, however much was swallowed: the latest of each kind counts.
void AddTreatments(const Arena& field, std::vector<BuffData>& buffs) {
    std::optional<BuffData> heal, detox;
    bool isDetox = false;
    for (auto [entity, treatment] : field.With(Field::treatment)) {
        if (treatment.prop == PropId::Health) heal = {.buffType = BuffType::Heal, .tickAdded = treatment.startedTick};
        if (treatment.prop != PropId::Toxicity) continue;
        detox = {.buffType = BuffType::Detox, .tickAdded = treatment.startedTick, .perkValue = Fixed(treatment.amount)};
        isDetox |= treatment.amount < 0;
    }
    if (heal) buffs.push_back(*heal);
    if (isDetox) buffs.push_back(*detox);
}

}  // namespace

void BuffSystem::Execute() {
    const ZorvaWorld& world = _core.world();
    const auto& me = world.me();
    const auto& agent = world.MyAgent();
    const auto left = [&](Tick end) { return uint32_t(std::max<int64_t>(0, end - world.currentTick)); };
    activeBuffs.clear();
    const auto add = [&](BuffType type, const auto& entity, auto kind, BuffData more = {}) {
        more.buffType = type;
        more.tickAdded = entity.ChangedTick(kind);
        activeBuffs.push_back(more);
    };

    if (const auto* food = me.Get(User::foodBonus))
        add(BuffType::FoodBonus, me, User::foodBonus, {.itemInfoRef = food->item, .ticksTillFinish = left(food->expireTick)});
    if (const auto* lift = me.Get(User::liftBonus))
        add(BuffType::Lift, me, User::liftBonus, {.itemInfoRef = lift->item, .ticksTillFinish = left(lift->expireTick)});
    if (agent.Has(Field::stun)) add(BuffType::Shock, agent, Field::stun);
    if (agent.Has(Field::jammed)) add(BuffType::Jammed, agent, Field::jammed);
    if (const auto* satiety = me.Get(User::satiety); satiety && satiety->val == 0) add(BuffType::Hunger, me, User::satiety);
    if (const auto* shield = agent.Get(Field::shield))
        add(BuffType::Shield, agent, Field::shield, {.perkValue = Fixed(int32_t(shield->val)), .ticksTillFinish = left(shield->tick)});
    if (const Arena* field = world.MyField()) AddTreatments(*field, activeBuffs);
    std::ranges::stable_sort(activeBuffs, {}, &BuffData::tickAdded);
}

}  // namespace Game
