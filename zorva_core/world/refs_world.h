#pragma once
#include <cstdlib>
#include <filesystem>
#include <string_view>
#include "velmora/ecs/space.h"
#include "velmora/ecs/sync.h"
#include "velmora/logger.h"
#include "velmora/scripts/registry.h"
#include "velmora/wire/stream.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/spaces.h"
#include "zorva_core/world/paint_roller.h"

namespace Zorva {

/// The design data: what items, mobs, places and all else of the game are. Filled once from files, then only read.
/// A record that is missing lacks everything, and a component that is missing reads as zeros. Whoever makes one that is to run
/// scripts calls `AddGameNodes`.
class ZorvaRefsWorld : public ISpaceProvider {
public:
    explicit ZorvaRefsWorld(IQXLogger& logger);
    ZorvaRefsWorld(const ZorvaRefsWorld&) = delete;

    /// Reads a design-data file. It may bring new records as well as patch or remove those that are there.
    void Load(SkarnSpan data);
    /// Reads all files that the folder's "refs.txt" names, then its scripts.
    void LoadFrom(const std::filesystem::path& folder);
    /// Tests and prepares what the game cannot run without, once all is loaded.
    void Init();
    /// The item of a stack, or one that lacks everything. Its id may come with a minus sign.
    const Entity<ItemInfo>& ItemOf(const InventoryStack& stack) const { return items[uint32_t(std::abs(int{stack.itemId}))]; }
    /// The table with this id, or null.
    SpaceCore* GetSpace(uint32_t id) override;

    Space<ItemInfo> items{Tick::Zero};
    Space<MobInfo> mobs{Tick::Zero};
    Space<GlobInfo> globs{Tick::Zero};
    Space<FieldInfo> fields{Tick::Zero};
    Space<PrefabInfo> prefabs{Tick::Zero};
    Space<BenchInfo> benches{Tick::Zero};
    Space<ChestInfo> chests{Tick::Zero};
    Space<LevelInfo> levels{Tick::Zero};
    Space<PerkInfo> perks{Tick::Zero};
    Space<PinInfo> pins{Tick::Zero};
    Space<TomeInfo> tomes{Tick::Zero};
    Space<BankInfo> bank{Tick::Zero};
    Space<TaskInfo> tasks{Tick::Zero};
    Space<DialogInfo> dialogs{Tick::Zero};
    Space<NpcInfo> npcs{Tick::Zero};
    Space<ShopInfo> shops{Tick::Zero};
    Space<ColorInfo> colors{Tick::Zero};
    Space<QuestInfo> quests{Tick::Zero};
    Space<LeaderboardInfo> leaderboards{Tick::Zero};
    Space<RecipeInfo> recipes{Tick::Zero};

    Entity<GlobInfo>& glob = globs.Ensure(1);  // the global settings
    Script::Registry scripts;
    const PaintRoller paintRoller{*this};
    InventoryStack fistsStack;  // what an empty hand fights with

private:
    void PassOverUnknownZones();

    IQXLogger& _logger;
};

/// An entry of a list that runs beside others of its record. Where it is too short the entry is 0, or "".
template <class T>
const T& EntryAt(const std::vector<T>& list, size_t index) {
    return index < list.size() ? list[index] : nothing<T>;
}

}  // namespace Zorva
