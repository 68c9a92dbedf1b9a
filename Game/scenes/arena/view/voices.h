#pragma once
#include <array>
#include <deque>
#include <string>

#include "Game/names.h"
#include "velmora/ecs/system.h"
#include "velmora/random/random.h"
#include "velmora/tick.h"

namespace Game {

class ArenaScenePresenter;

/// What the player says to himself: what the story has him say at once, and now and then what he feels or thinks.
class ArenaPlayerSpeechSystem : public ISystem {
public:
    explicit ArenaPlayerSpeechSystem(ArenaScenePresenter& arena);
    void Execute() override;

private:
    /// A complaint that comes again as long as its cause is there.
    struct Complaint {
        TermPool pool;
        Tick next;
    };
    void Complain(Complaint& complaint, bool isDue);
    void ListenToBody();
    void CommentOnBlow();
    void Think();
    void Speak();
    void Add(const TermPool& pool);

    ArenaScenePresenter& _arena;
    std::deque<std::string> _told, _thoughts;  // terms that wait: those of the story go first
    Tick _nextSpeechTick;
    bool _lowSatietyShown = false;
    Complaint _starving{TermPool("speech.satiety.crit")}, _dying{TermPool("speech.health.low")};
};

/// Mobs shout when they attack.
void LetMobsShout(ArenaScenePresenter& arena);
/// Whom one knows by name talks now and then while the player is near.
void LetPeopleTalk(ArenaScenePresenter& arena);

}  // namespace Game
