#pragma once
#include <string_view>

#include "Game/ui/smooth.h"
#include "platform/paint/camera.h"
#include "velmora/ecs/system.h"

namespace Game {

class ArenaScenePresenter;

/// From where a dialog is seen: around the one who talks with the player.
struct CameraShotView {
    std::string_view dialog;  // its name
    float yaw, pitch, distance;
    float inTime = 1, outTime = 1;  // seconds, to get there and back
};
/// Null for a dialog that is seen as most are.
const CameraShotView* GetShotView(std::string_view dialog);

/// Where the camera is, seen from what it looks at.
struct CameraRig {
    Platform::Vec3 aim;
    Platform::Pose pose;
    Platform::Vec3 push;  // what is left of the last blow
};

/// Goes with the player, always on the same side of him. It comes closer for a dialog, or flies to the shot of its name.
class ArenaView_CameraSystem : public Velmora::ISystem {
public:
    explicit ArenaView_CameraSystem(ArenaScenePresenter& arena) : _arena(arena) {}
    void Startup() override;
    void Execute() override;

private:
    enum class CameraMode : uint8_t { Battle, Dialog };
    struct CameraState {
        CameraMode mode = CameraMode::Battle;
        const CameraShotView* shot = nullptr;
    };
    void UpdateCameraMode();
    Platform::Pose GoalPose(Platform::Vec3 aim) const;

    ArenaScenePresenter& _arena;
    CameraState _state, _before;
    Platform::Pose _from;    // where it was when the mode changed, seen from the player
    float _elapsedTime = 0;  // since then
};

/// Glides to what an event shows, rests there and comes back.
class ArenaView_CameraFocusSystem : public Velmora::ISystem {
public:
    explicit ArenaView_CameraFocusSystem(ArenaScenePresenter& arena) : _arena(arena) {}
    void Execute() override;

private:
    enum class FocusState : uint8_t { None, Focusing, Focused, Unfocusing };
    bool HasCome(uint32_t fieldEntity);

    ArenaScenePresenter& _arena;
    FocusState _focusState = FocusState::None;
    Platform::Vec3 _speed;
    float _rested = 0;
};

/// What a popup covers wholly need not be painted.
void SwitchCamera(ArenaScenePresenter& arena);

}  // namespace Game
