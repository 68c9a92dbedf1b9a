#include "zorva_core/rules/field/timed_activities.h"
#include <algorithm>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/player/equipment_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::Activities {
namespace {

struct Emote {
    EmotionType emotion;
    ActivityType activity;
    uint32_t ticks;
};
constexpr Emote emotes[] = {
    {EmotionType::WaveHand, ActivityType::EmoteWaveHand, 39}, {EmotionType::Approval, ActivityType::EmoteApproval, 40},
    {EmotionType::Dance, ActivityType::EmoteDance, 600},      {EmotionType::TPose, ActivityType::EmoteTpose, 600},
    {EmotionType::Angry, ActivityType::EmoteAngry, 27},       {EmotionType::Facepalm, ActivityType::EmoteFacepalm, 34},
};

/// One tick of a shower; of its 50 ticks so many are left, this one included.
void Refresh(Entity<User>& me, int64_t ticksLeft) {
    const int64_t points = std::clamp(100 - 2 * int64_t{me[User::shower].ticksLeft}, int64_t{0}, int64_t{100});  // still to restore
    const int64_t ticks = std::max(ticksLeft, int64_t{1}), share = (points + ticks - 1) / ticks;
    const int64_t health = me[User::health].val, toxicity = me[User::toxicity].val;
    FieldExtensions::SetClamped(*me.Edit(User::health), health + std::min(points, std::max((health + points) / 50, share)));
    FieldExtensions::SetClamped(*me.Edit(User::toxicity),
                                std::max(toxicity - points, toxicity - std::max((toxicity - points) / 50, share)));
    me.Set(User::shower, {uint8_t(std::clamp(51 - ticksLeft, int64_t{0}, int64_t{50}))});
}

}  // namespace

ActivityAction BeStunned(Arena& field, Entity<Field>& agent, Tick started) {
    const auto* stun = agent.Get(Field::stun);
    if (!stun) return ActivityAction::Cancel;
    if (field.Now() <= started + uint32_t{stun->ticks}) return ActivityAction::Keep;
    agent.Remove(Field::stun);
    return ActivityAction::Finish;
}

ActivityAction Reload(Arena& field, Entity<Field>& agent, Tick started) {
    constexpr auto slot = size_t(EquipSlotIndex::Weapon);
    const InventoryStack weapon = agent[Field::equipment][slot];
    const auto* charge = field.world.refs.items[uint32_t(weapon.itemId)].Get(ItemInfo::charge);
    if (!charge) return ActivityAction::Cancel;
    const uint32_t bonus = agent.Has(Field::player) ? std::min(UserExtensions::GetReloadBonus(field.world), 100u) : 0;
    if (field.Now() < started + uint32_t(uint64_t{charge->duration} * (100 - bonus) / 100)) return ActivityAction::Keep;
    agent.Edit(Field::equipment).Set(slot, weapon.WithCharge(uint16_t(std::min(charge->capacity, 65535u))));
    return ActivityAction::Finish;
}

ActivityAction TakeShower(Arena& field, Entity<Field>&, Tick started) {
    constexpr uint32_t undressing = 12, washing = 50;
    const Tick now = field.Now(), end = started + (undressing + washing);
    auto& me = field.world.me();
    if (now > started + undressing) Refresh(me, end - now + 1);
    if (now < end) return ActivityAction::Keep;
    me.Remove(User::shower);
    return ActivityAction::Finish;
}

void EndEmotes(Arena& field) {
    for (auto [agent, activity] : field.With(Field::activity)) {
        if (!AgentExtensions::IsEmotion(activity.type)) continue;
        const auto* emote = std::ranges::find(emotes, activity.type, &Emote::activity);
        if (field.Now() >= activity.startedTick + emote->ticks) AgentExtensions::StopActivity(agent);
    }
}

void TellJoke(Arena& field) {
    auto& agent = field.world.MyAgent();
    if (!agent.Has(Field::activity)) return;
    if (agent[Field::activity].type == ActivityType::Move) AgentExtensions::TryStartActivity(field, agent, ActivityType::Joke);
}

void ShowEmote(Arena& field, const Input::Emote& command) {
    auto& agent = field.world.MyAgent();
    const auto* emote = std::ranges::find(emotes, command.emotionId, &Emote::emotion);
    if (emote == std::end(emotes) || !agent.Has(Field::activity)) return;
    if (agent[Field::activity].type == emote->activity) AgentExtensions::StopActivity(agent);  // it begins anew
    AgentExtensions::TryStartActivity(field, agent, emote->activity);
}

void Clear(Arena& field) {
    auto& agent = field.world.MyAgent();
    if (AgentExtensions::CanClearActivity(agent)) AgentExtensions::StopActivity(agent);
}

}  // namespace Zorva::Activities
