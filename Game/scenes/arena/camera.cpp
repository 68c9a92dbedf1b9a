#include "Game/scenes/arena/camera.h"

#include "Game/scenes/arena/arena_scene.h"

namespace Game {

void FollowPlayer(ArenaScenePresenter& arena) {
    const Avatar* me = arena.GetMyAvatar();
    if (me && me->body) arena.scene.camera.pose = Pose::Towards(me->body->place + Vec3{0, 0.6f, 0}, 45, 42, 17);
}

}  // namespace Game
