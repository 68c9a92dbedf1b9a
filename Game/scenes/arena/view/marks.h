#pragma once
#include "Game/names.h"
#include "velmora/ecs/system.h"

namespace Platform {
class Body;
}

namespace Game {

class ArenaScenePresenter;

/// Shows on the ground what the player can use, whom he attacks and where his task leads. While there is no HUD there are no marks either,
/// but that the enemy's stays where it was.
class ArenaMarks : public ISystem {
public:
    explicit ArenaMarks(ArenaScenePresenter& arena);
    void Startup() override { Execute(); }
    void Execute() override;

private:
    void FrameWhatIsUsed();
    void MarkEnemy();
    void PointTheWay();

    ArenaScenePresenter& _arena;
    Body &_use, &_foe, &_way, &_light;  // the last shines where his task leads
};

/// Over what the task is about.
void DrawTaskMark(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
