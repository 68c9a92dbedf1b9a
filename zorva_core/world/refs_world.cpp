#include "zorva_core/world/refs_world.h"
#include <fstream>
#include "velmora/files.h"
#include "velmora/text.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/known_ids.h"
#include "zorva_core/world/world.h"

namespace Zorva {
namespace {

constexpr uint32_t fist = uint32_t(ItemId::Fist), lastZone = 9;

std::vector<uint8_t> ReadFile(const std::filesystem::path& path) {
    auto bytes = Files::Read(path);
    if (!bytes || bytes->empty()) throw InvalidOperationError("Cannot read " + path.string());
    return std::move(*bytes);
}

}  // namespace

ZorvaRefsWorld::ZorvaRefsWorld(IQXLogger& logger) : _logger(logger) {
    fields.Ensure(ZorvaWorld::homeFieldInfoId).Set(FieldInfo::ident, {"home"}).Set(FieldInfo::home, {1}).Set(FieldInfo::size, {20, 20});
}

SpaceCore* ZorvaRefsWorld::GetSpace(uint32_t id) {
    SpaceCore* const tables[] = {&items, &mobs, &globs, &fields,  &prefabs, &benches, &chests, &levels, &perks,        &pins,
                                 &tomes, &bank, &tasks, &dialogs, &npcs,    &shops,   &colors, &quests, &leaderboards, &recipes};
    for (SpaceCore* table : tables)
        if (table->Table().id == id) return table;
    return nullptr;
}

void ZorvaRefsWorld::Load(SkarnSpan data) {
    SkarnReadStream stream(data);
    if (!ReadTables(stream, *this)) _logger.Log("A design-data file names an unknown table: the rest of it is passed over");
}

void ZorvaRefsWorld::LoadFrom(const std::filesystem::path& folder) {
    std::ifstream list(folder / "refs.txt");
    if (!list) throw InvalidOperationError("Cannot read " + (folder / "refs.txt").string());
    const auto load = [&folder](const std::string& name, auto&& read) {
        const std::vector<uint8_t> bytes = ReadFile(folder / name);
        try {
            read(bytes);
        } catch (const Error& error) {
            throw InvalidOperationError((folder / name).string() + " is damaged: " + error.what());
        }
    };
    for (std::string name; std::getline(list, name);) {
        if (name.ends_with('\r')) name.pop_back();
        if (!name.empty()) load(name, [this](SkarnSpan data) { Load(data); });
    }
    load("scripts.bin", [this](SkarnSpan data) { scripts.Load(data); });
    Init();
}

void ZorvaRefsWorld::Init() {
    const auto* damage = items[fist].Get(ItemInfo::damage);
    if (!damage) throw InvalidOperationError("No fists found");
    if (!mobs[playerMob].Has(MobInfo::stats)) throw InvalidOperationError("No player stats found");
    fistsStack = {.itemId = fist, .count = 1, .damage = uint16_t(damage->med)};
    PassOverUnknownZones();
}

/// A location has ten zones. A spawn point in any other goes, so that no rule meets it.
void ZorvaRefsWorld::PassOverUnknownZones() {
    uint32_t count = 0;
    const auto pass = [&](Space<SpawnInfo>& points) {
        for (const auto& [point, zone] : points.With(SpawnInfo::zone))
            if (zone.index > lastZone && !point.Has(SpawnInfo::room)) {
                point.Destroy();
                ++count;
            }
    };
    for (const auto& [field, points] : fields.With(FieldInfo::spawnInfoSubspace)) pass(field.Edit(FieldInfo::spawnInfoSubspace));
    for (const auto& [prefab, points] : prefabs.With(PrefabInfo::spawnInfoSubspace)) pass(prefab.Edit(PrefabInfo::spawnInfoSubspace));
    if (count) _logger.LogError(Format("{0} spawn points lie in zones above {1} and are passed over", count, lastZone));
}

}  // namespace Zorva
