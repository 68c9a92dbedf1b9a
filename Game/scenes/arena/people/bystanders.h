#pragma once
#include <vector>

#include "Game/assets/pool.h"
#include "velmora/ecs/system.h"

namespace Game {

class ArenaScenePresenter;

/// People who are only to be seen: they sit, dance, sweep, smoke, keep guard, argue and talk with each other. They look at the player, make
/// way for him, and run from a fight, or duck where there is no way out. The game knows nothing of them.
class Bystanders : public Velmora::ISystem {
public:
    explicit Bystanders(ArenaScenePresenter& arena) : _arena(arena) {}
    void Startup() override;
    void Execute() override;

    struct Part;  // what somebody is here for

private:
    struct Citizen {
        const Part& part;
        PooledReference body;
        double since = 0, boredAt = 0, talksAt = 0, silentAt = 0;  // on the scene's clock; 0: not yet known
        Platform::Vec3 home;                                       // where he belongs
        float turn = 0, seen = 1;
        double calmAt = 0;  // until when he is afraid
    };
    struct Talk {
        size_t first;  // of two who sit side by side
        size_t script;
        size_t line = 0;
        double next = 0;
    };
    void Place(const Part& part, Platform::Vec3 at, float turn);
    void FillHouse();
    void LineStreet();
    float SeenAt(Platform::Vec3 place) const;
    bool IsFree(Platform::Vec3 at) const;
    void Live(Citizen& citizen);
    void Fear(Citizen& citizen);
    void Move(Citizen& citizen);
    void Say(Citizen& citizen, std::string_view term);
    void GoOn(Talk& talk);
    double In(float least, float most);

    ArenaScenePresenter& _arena;
    std::vector<Citizen> _citizens;
    std::vector<Talk> _talks;
    bool _isFight = false;
};

}  // namespace Game
