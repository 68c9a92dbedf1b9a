#pragma once
#include <list>
#include <map>
#include <set>

#include "Game/scenes/arena/arena_world.h"
#include "Game/scenes/arena/huds/hud.h"
#include "Game/scenes/arena/view/avatar.h"
#include "Game/scenes/arena/view/camera.h"
#include "Game/scenes/arena/view/location_view.h"
#include "Game/scenes/arena/view/regions.h"
#include "Game/scenes/arena/view/weather.h"
#include "Game/scenes/scene.h"
#include "platform/ui/stage.h"
#include "velmora/error_guard.h"
#include "velmora/random/random.h"
#include "zorva_core/core/core.h"
#include "zorva_core/world/arena.h"

namespace Game {

/// The place in which the player walks, and all that he sees of it. Its rows (rows.cpp) copy the field into `scene` after each tick and
/// move that in each frame; they reach each other through this presenter only, and change the game only through intents and operations.
class ArenaScenePresenter : public ScenePresenter {
public:
    explicit ArenaScenePresenter(ZorvaAppFlow& appFlow);
    ~ArenaScenePresenter() override;

    Async<> Load(ILoadingProgress& loading) override;
    void Draw(Ui& ui) override;
    std::string_view name() const override { return "Arena"; }
    void OnAttached() override;
    bool OnBackClicked() override;

    /// False from when the player is elsewhere. Then his agent is another one, and the scene is of no use any more.
    bool isValid() const override { return _isValid; }
    void SetInvalid() { _isValid = false; }
    /// Whether the player is still whom this scene was made for.
    bool IsHere() const { return myAgent == Handle<const Entity<Field>>(world.MyAgent()); }

    /// What is shown of an entity, by its id in the field; null for one that is not shown.
    Avatar* GetAvatar(uint32_t fieldEntity);
    Avatar* GetAvatar(const Entity<Field>& entity) { return GetAvatar(entity.Id()); }
    Avatar* GetMyAvatar() { return GetAvatar(myAgent->Id()); }
    /// Ends what is shown: it fades if it can, and what takes its place may come at once.
    void Retire(std::map<uint32_t, Avatar>& among, uint32_t id);

    /// The model that an id of the design data or the server means; a plain one if there is none, of which the log tells once.
    std::string GetKey(uint32_t assetId);
    /// Puts a model into the scene; nothing while it is still loading, which this begins.
    PooledReference TryTake(const std::string& key);
    /// The same for what belongs to the place: it has no model of its own to load.
    PooledReference Build(std::string key);

    /// Whether rain may fall here.
    bool HasRain() const { return location.hasRain; }

    using ScenePresenter::flow;
    const ZorvaWorld& world;
    const std::shared_ptr<const Arena> myField;
    const Handle<const Entity<Field>> myAgent;
    const Space<Ghost>* const myGhosts;  // other players, who are seen only downtown; null elsewhere

    const LocationView& location;
    const Regions regions;
    std::vector<uint16_t> regionOfRoom;  // for each room of the scene's place

    std::vector<float> regionSeen, regionGoal;
    bool hasOpened = false;  // what was open when the player came

    float frameTime = 0;  // seconds since the last frame
    double lastFrame = flow.stage.Time();
    CameraRig rig;
    WeatherControl weather;

    QXRandom random;       // for what need not be the same elsewhere
    bool isReady = false;  // and the game knows it
    ArenaWorld arenaWorld;
    ArenaHud hud;
    World scene;
    std::map<uint32_t, Avatar> fieldAvatars, ghostAvatars;  // by the ids of entities and ghosts
    std::list<Avatar> leaving;                              // what fades away
    SystemDirectory systems;                                // rows that are more than a function
    ErrorGuard guard;                                       // what it logs, it logs once

private:
    Assets& _assets;
    ZorvaPoolProxy _pool;
    std::set<std::string> _asked;  // models that came to be needed while playing
    bool _isValid = true;
};

}  // namespace Game
