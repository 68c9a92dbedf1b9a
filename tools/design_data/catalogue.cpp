#include "tools/design_data/catalogue.h"
#include <limits>
#include <map>
#include "zorva_core/spaces/enums.h"

namespace Zorva::DesignData {

std::span<const Table> Tables() {
    static const Table tables[] = {
        {"glob", "global record", TableOf<GlobInfo>()},
        {"items", "item", TableOf<ItemInfo>()},
        {"colors", "colour", TableOf<ColorInfo>()},
        {"prefabs", "prefab", TableOf<PrefabInfo>()},
        {"perks", "perk", TableOf<PerkInfo>()},
        {"levels", "level", TableOf<LevelInfo>()},
        {"tomes", "tome", TableOf<TomeInfo>()},
        {"mobs", "mob", TableOf<MobInfo>()},
        {"chests", "chest", TableOf<ChestInfo>()},
        {"fields", "field", TableOf<FieldInfo>()},
        {"pins", "pin", TableOf<PinInfo>()},
        {"benches", "bench", TableOf<BenchInfo>()},
        {"shops", "shop offer", TableOf<ShopInfo>()},
        {"bank", "bank offer", TableOf<BankInfo>()},
        {"recipes", "reward", TableOf<RecipeInfo>()},
        {"npcs", "NPC", TableOf<NpcInfo>()},
        {"dialogs", "dialog", TableOf<DialogInfo>()},
        {"tasks", "task", TableOf<TaskInfo>()},
        {"quests", "quest", TableOf<QuestInfo>()},
        {"leaderboards", "leaderboard", TableOf<LeaderboardInfo>()},
    };
    return tables;
}

std::string_view NounOf(std::string_view file) {
    for (const Table& table : Tables())
        if (table.file == file) return table.noun;
    return file == scriptsFile ? "script" : file == facesFile ? "face" : "record beside it";
}

std::string_view TargetOf(std::string_view field) {
    static const std::map<std::string_view, std::string_view> targets = {
        {"agent.mobId", "mobs"},
        {"author.npc", "npcs"},
        {"autoCharge.script", scriptsFile},
        {"autoRead.tomes", "tomes"},
        {"backup.script", scriptsFile},
        {"chapter.prev", "quests"},
        {"chest.chestId", "chests"},
        {"daily.pinId", "pins"},
        {"dealerShop.color", "colors"},
        {"districtRef.id", "pins"},
        {"door.rooms", sameTable},
        {"face.ids", facesFile},
        {"goal.entityIds.Cast", "perks"},
        {"goal.entityIds.Chest", "chests"},
        {"goal.entityIds.Consume", "items"},
        {"goal.entityIds.FinishOff", "mobs"},
        {"goal.entityIds.Kill", "mobs"},
        {"goal.entityIds.Repair", "items"},
        {"goal.entityIds.Shop", "items"},
        {"goal.entityIds.StationCharge", "chests"},
        {"goal.entityIds.Upgrade", "benches"},
        {"goal.entityIds.Utilize", "items"},
        {"goal.pinIds", "pins"},
        {"item.id", "items"},
        {"links.next", "benches"},
        {"links.prev", "benches"},
        {"loot.lootName", scriptsFile},
        {"loot.script", scriptsFile},
        {"markedPin.pinName", "pins"},
        {"npc.val", "npcs"},
        {"originalReference.target", "bank"},
        {"page.tome", "tomes"},
        {"paint.color", "colors"},
        {"parent.id", "quests"},
        {"perk.perk", "perks"},
        {"perk.perkId", "perks"},
        {"personalGoal.reward", "recipes"},
        {"pool.fieldInfos", "fields"},
        {"prefab.prefabId", "prefabs"},
        {"prev.vals", "tasks"},
        {"prizes.rewards", "recipes"},
        {"product.script", scriptsFile},
        {"pve.script", scriptsFile},
        {"room.doors", sameTable},
        {"script.name", scriptsFile},
        {"sharedGoal.reward", "recipes"},
        {"stacks.items", "items"},
        {"stages.fieldInfos", "fields"},
        {"talk.dialogs", "dialogs"},
        {"tension.waves", scriptsFile},
        {"voucher.positions", "bank"},
        {"weapon.id", "items"},
        {"x10Reference.target", "bank"},
        {"zones.free", scriptsFile},
        {"zones.list", scriptsFile},
    };
    const auto found = targets.find(field);
    return found == targets.end() ? std::string_view() : found->second;
}

const EnumNames* ValuesOf(std::string_view field) {
    static const std::map<std::string_view, const EnumNames*> values = {
        {"goal.entityIds.ChestKind", &NamesOf<ChestType>()},     {"goal.entityIds.DamageCause", &NamesOf<WeaponCause>()},
        {"goal.entityIds.DamageStyle", &NamesOf<WeaponStyle>()}, {"goal.entityIds.Identify", &NamesOf<PerkBonusType>()},
        {"goal.entityIds.KillGang", &NamesOf<Gang>()},           {"goal.entityIds.KillRoboticCause", &NamesOf<WeaponCause>()},
        {"goal.entityIds.KillType", &NamesOf<MobType>()},
    };
    const auto found = values.find(field);
    return found == values.end() ? nullptr : found->second;
}

int64_t HighestOf(std::string_view field) { return field == "zone.index" ? 9 : std::numeric_limits<int64_t>::max(); }

std::span<const Parallel> ParallelLists() {
    static constexpr Parallel lists[] = {
        {"voucher", "positions", "sales"}, {"tension", "chances", "prices"}, {"autoRead", "tomes", "pages"}};
    return lists;
}

}  // namespace Zorva::DesignData
