#include "Game/scenes/arena/view/voices.h"

#include <algorithm>

#include "Game/scenes/arena/arena_scene.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

using QXRandomExtensions::Chance, QXRandomExtensions::Index, QXRandomExtensions::Range;

std::string Pick(IQXRandom& random, const TermPool& pool) { return pool[Index(random, pool.Size())]; }

/// What the story has the player say.
constexpr Key storyLines[] = {"task18.player_on_fail",
                              "mission.pizza_step1.gather_in_progress",
                              "mission.pizza_step1.gather_done",
                              "speech.halloween_arena.round_complete",
                              "speech.halloween_arena.event_complete",
                              "task1.stage1.stealth_tutor"};

/// How the people of a gang shout: most of them, those with implants, and the big ones.
struct GangVoice {
    Gang gang;
    TermPool usual, augmented, big;
};
constexpr GangVoice gangs[] = {
    {Gang::Punk, "speech.punk", "speech.punk_aug", "speech.punk_big"},
    {Gang::Stormer, "speech.stormer", "speech.stormer_aug", "speech.stormer_big"},
    {Gang::Scammer, "speech.scammer", "speech.scammer_aug", "speech.scammer_big"},
    {Gang::Constructor, "speech.constructor", "speech.constructor", "speech.constructor"},
    {Gang::Swat, "speech.swat", "speech.swat", "speech.swat"},
};
constexpr TermPool robotVoice = "speech.robot";

/// Null for who has nothing to say.
const TermPool* FindVoice(const Entity<MobInfo>& mob) {
    if (mob[MobInfo::mobType].val == MobType::Robotic) return &robotVoice;
    const auto* member = mob.Get(MobInfo::member);
    const auto voice = member ? std::ranges::find(gangs, member->gang, &GangVoice::gang) : std::end(gangs);
    if (voice == std::end(gangs)) return nullptr;
    return mob.Has(MobInfo::big) ? &voice->big : mob.Has(MobInfo::perk) ? &voice->augmented : &voice->usual;
}

struct Talker {
    std::string_view name;
    TermPool pool;
};
constexpr Talker talkers[] = {
    {"swampy", "speech.swampy"}, {"home_swampy", "speech.swampy"}, {"viktor", "speech.viktor"}, {"keruck", "speech.keruck"},
    {"tess", "speech.tess"},     {"vera", "speech.vera"},          {"boris", "speech.boris"},
};

const TermPool* FindSmallTalk(const Entity<MobInfo>& mob) {
    if (!mob.Has(MobInfo::npc)) return nullptr;
    const auto talker = std::ranges::find(talkers, std::string_view(mob[MobInfo::ident].name), &Talker::name);
    return talker == std::end(talkers) ? nullptr : &talker->pool;
}

void Shout(ArenaScenePresenter& arena, const Entity<Field>& mob) {
    const TermPool* voice = FindVoice(FieldExtensions::GetMobInfo(*arena.myField, mob));
    Avatar* avatar = arena.GetAvatar(mob);
    if (voice && avatar) avatar->TrySay(Pick(arena.random, *voice));
}

}  // namespace

ArenaPlayerSpeechSystem::ArenaPlayerSpeechSystem(ArenaScenePresenter& arena)
    : _arena(arena), _nextSpeechTick(arena.world.currentTick + 600) {}

void ArenaPlayerSpeechSystem::Execute() {
    if (_arena.world.me().Has(User::dialog)) return;
    for (const auto& [event, told] : _arena.world.events.With(Event::speech)) {
        if (size_t(told.speech) >= std::size(storyLines)) throw OutOfRangeError("speech");
        _told.emplace_back(storyLines[size_t(told.speech)].text);
    }
    ListenToBody();
    CommentOnBlow();
    Think();
    Speak();
}

/// Old complaints make way: nobody tells of his hunger an hour after the meal.
void ArenaPlayerSpeechSystem::Add(const TermPool& pool) {
    constexpr size_t most = 3;
    _thoughts.push_back(Pick(_arena.random, pool));
    if (_thoughts.size() > most) _thoughts.pop_front();
}

void ArenaPlayerSpeechSystem::Complain(Complaint& complaint, bool isDue) {
    constexpr uint32_t pause = 60;
    const Tick now = _arena.world.currentTick;
    if (!isDue) {
        complaint.next = Tick::Zero;
    } else if (now >= complaint.next) {
        Add(complaint.pool);
        complaint.next = now + pause;
    }
}

void ArenaPlayerSpeechSystem::ListenToBody() {
    constexpr int32_t low = 19;
    const auto& me = _arena.world.me();
    const auto* satiety = me.Get(User::satiety);
    const bool isHungry = satiety && satiety->val <= low;
    if (isHungry && !_lowSatietyShown) Add("speech.satiety.low");
    _lowSatietyShown = isHungry;
    Complain(_starving, satiety && satiety->val == 0);
    Complain(_dying, me.Has(User::health) && me[User::health].val <= 0);
}

void ArenaPlayerSpeechSystem::CommentOnBlow() {
    const Arena& field = *_arena.myField;
    for (const auto& [hit, damage, victim] : field.With(Field::damage, Field::reference)) {
        const auto& target = field[victim.target];
        if (damage.source != _arena.myAgent->Id() || !target || target.Has(Field::corpse)) continue;
        const auto& mob = FieldExtensions::GetMobInfo(field, target);
        if (!mob || !Chance(_arena.random, 0.1)) continue;
        return mob[MobInfo::mobType].val == MobType::Robotic ? Add("speech.damage.robot") : Add("speech.damage.organic");
    }
}

/// The mind wanders only when nothing else is on it.
void ArenaPlayerSpeechSystem::Think() {
    const Arena& field = *_arena.myField;
    if (!_thoughts.empty() || field.info.Has(FieldInfo::home) || field.info.Has(FieldInfo::noSpeech)) return;
    for (const auto& [mob, agro] : field.With(Field::agro))
        if (agro.target == _arena.myAgent->Id()) return;
    Add("speech.thought");
}

void ArenaPlayerSpeechSystem::Speak() {
    constexpr uint32_t pause = 1800;
    const Tick now = _arena.world.currentTick;
    Avatar* me = _arena.GetMyAvatar();
    const bool canThink = now >= _nextSpeechTick && !_thoughts.empty() && me && me->speech.empty();
    auto& lines = _told.empty() ? _thoughts : _told;
    if (!me || (_told.empty() && !canThink)) return;
    me->TrySay(std::move(lines.front()));
    lines.pop_front();
    _nextSpeechTick = now + pause;
}

void LetMobsShout(ArenaScenePresenter& arena) {
    if (arena.world.me().Has(User::dialog)) return;
    const Arena& field = *arena.myField;
    for (const auto& [event, cry] : arena.world.events.With(Event::battleCryHappened)) Shout(arena, field[cry.fieldId]);
    for (const auto& [mob, agent, agro] : field.With(Field::agent, Field::agro))
        if (mob.IsChanged(Field::agro) && Chance(arena.random, 0.3)) Shout(arena, mob);
}

void LetPeopleTalk(ArenaScenePresenter& arena) {
    constexpr float earshot = 7;
    const Avatar* me = arena.GetMyAvatar();
    if (!me || !me->body) return;
    const Tick now = arena.world.currentTick;
    for (auto& [id, avatar] : arena.fieldAvatars) {
        if (!avatar.body || !avatar.entity->Has(Field::agent)) continue;
        const TermPool* pool = FindSmallTalk(FieldExtensions::GetMobInfo(*arena.myField, *avatar.entity));
        if (!pool) continue;
        if ((avatar.body->place - me->body->place).Length() >= earshot) {
            avatar.nextSpeechTick = Tick::Zero;
        } else if (avatar.nextSpeechTick == Tick::Zero) {
            avatar.nextSpeechTick = now + Range(arena.random, 30u, 50u);
        } else if (now >= avatar.nextSpeechTick) {
            if (!arena.world.me().Has(User::dialog)) avatar.TrySay(Pick(arena.random, *pool));
            avatar.nextSpeechTick = now + Range(arena.random, 200u, 500u);
        }
    }
}

}  // namespace Game
