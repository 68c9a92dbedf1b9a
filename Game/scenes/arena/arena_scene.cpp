#include "Game/scenes/arena/arena_scene.h"

#include "Game/assets/asset_map.h"
#include "Game/scenes/arena/ground.h"
#include "Game/scenes/arena/rows.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/refs_world.h"

namespace Game {
namespace {

/// The only place in which other players are seen.
const Space<Ghost>* GhostsOf(const ZorvaCore& core) {
    const ZorvaWorld& world = core.world();
    return world.refs.pins[world.MyPin().Id()][PinInfo::ident].name == "downtown" ? &core.live().ghosts : nullptr;
}

}  // namespace

ArenaScenePresenter::ArenaScenePresenter(ZorvaAppFlow& appFlow)
    : ScenePresenter(appFlow),
      world(appFlow.core.world()),
      myField(Arena::Share(world.MyLocation())),
      myAgent(world.MyAgent()),
      myGhosts(GhostsOf(appFlow.core)),
      guard(world.logger()),
      _assets(appFlow.stage),
      _pool(_assets, scene.root) {
    if (!myField) throw InvalidOperationError("The player is in no field");
}

Async<> ArenaScenePresenter::Load(ILoadingProgress& loading) {
    loading.SetStage(0.8f, 0.015f);
    std::vector<Async<>> models;
    for (const auto& [entity, prefab] : myField->With(Field::prefab))
        if (const std::string key = GetKey(prefab.prefabId); _asked.insert(key).second) models.push_back(_pool.Load(key));
    for (const auto& model : models) co_await model;
    loading.SetStage(0.9f, 0.015f);
    scene.place = BuildPlace(*myField);
    AddArenaRows(*this);
}

void ArenaScenePresenter::Draw(Ui& ui) { scene.Draw(ui); }

Avatar* ArenaScenePresenter::GetAvatar(uint32_t fieldEntity) {
    const auto found = fieldAvatars.find(fieldEntity);
    return found == fieldAvatars.end() ? nullptr : &found->second;
}

void ArenaScenePresenter::Retire(std::map<uint32_t, Avatar>& among, uint32_t id) {
    if (auto gone = among.extract(id)) leaving.push_back(std::move(gone.mapped()));
}

std::string ArenaScenePresenter::GetKey(uint32_t assetId) {
    std::string key = "Plain/Thing";
    guard.Run("", [&] { key = GetClientKey(assetId); });
    return key;
}

PooledReference ArenaScenePresenter::TryTake(const std::string& key) {
    if (_assets.IsLoaded(key)) return _pool.Take(key);
    if (key.starts_with("Plain/")) {
        scene.root.Add(key);
        return {scene.root, scene.root.Parts().back()};
    }
    if (_asked.insert(key).second) _pool.Load(key);
    return {};
}

}  // namespace Game
