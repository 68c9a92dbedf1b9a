#pragma once
#include "Game/figures/hero_rotation.h"
#include "platform/scene/person.h"
#include "velmora/random/random.h"
#include "zorva_core/world/world.h"

namespace Game {

/// The player on a screen, as large as there is room. A finger turns him, and now and then he does something:
///
///     (void)_doll.Draw(ui, MeshExtension::Dress(world));
class Doll {
public:
    Touch Draw(Ui& ui, Person person);
    /// As these things dress and arm him. What is used up he holds no longer, as in a fight.
    Touch Draw(Ui& ui, const ZorvaWorld& world, const Inventory& equipment);

private:
    HeroRotation _rotation;
    QXRandom _random;
    Motion _motion = Motion::Idle;
    double _since = -1, _until = 0;
    float _turn = 0;
};

}  // namespace Game
