#include "tools/design_data/script_text.h"
#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>
#include <optional>

namespace Zorva::DesignData {

using namespace Syntax;

Node ScriptText::Read(const Value& value, const std::string& place) {
    constexpr auto most = std::numeric_limits<int32_t>::max();
    if (value.IsNull()) return Void();
    if (const auto* number = value.As<int64_t>()) {
        if (*number < -most || *number > most) _complaints.Add(place, "is too large");
        return Int(int32_t(*number));
    }
    if (const auto* number = value.As<double>()) {
        constexpr int32_t hundredths = -2;
        if (std::abs(*number) > most / 100) {
            _complaints.Add(place, "is too large");
            return Void();
        }
        return Float(*number, hundredths);
    }
    if (const auto* name = value.As<std::string>()) {
        ReadId(value, scriptsFile, place);
        return Invoke(*name);
    }
    if (const auto* list = value.As<List>()) {
        std::vector<Node> children;
        for (size_t i = 0; i < list->size(); ++i) children.push_back(Read((*list)[i], place + "[" + std::to_string(i + 1) + "]"));
        return Serial(std::move(children));
    }
    if (const auto* parts = value.As<Dict>()) return ReadTyped(*parts, place);
    _complaints.Add(place, "is no script");
    return Void();
}

/// An empty range yields any number up to two billion, which no designer means.
Node ScriptText::ReadRange(const Dict& parts, const std::string& place) {
    const Value &min = ValueAt(parts, "min"), &max = ValueAt(parts, "max");
    const auto whole = [](const Value& value) {
        const auto* fraction = value.As<double>();
        const auto* number = value.As<int64_t>();
        return fraction ? std::optional(std::trunc(*fraction)) : number ? std::optional(double(*number)) : std::nullopt;
    };
    const auto low = whole(min), high = whole(max);
    if (low && high && *high < *low) _complaints.Add(place, "has a \"max\" below its \"min\"");
    return Range(Read(min, place + ".min"), Read(max, place + ".max"));
}

Node ScriptText::ReadTyped(const Dict& parts, const std::string& place) {
    struct Form {
        std::string_view type;
        Names needed, optional;
        std::function<Node()> read;
    };
    const auto part = [&](std::string_view key) { return Read(ValueAt(parts, key), place + "." + std::string(key)); };
    const auto id = [&](std::string_view key, std::string_view file) {
        return ReadId(ValueAt(parts, key), file, place + "." + std::string(key));
    };
    const auto stack = [&] { return ReadStack(ValueAt(parts, "stack"), place + ".stack"); };
    const Form forms[] = {
        {"condition", {"cond"}, {"then", "else"}, [&] { return Condition(part("cond"), part("then"), part("else")); }},
        {"while", {"cond", "script"}, {}, [&] { return While(part("cond"), part("script")); }},
        {"repeat", {"count", "script"}, {}, [&] { return Repeat(part("count"), part("script")); }},
        {"range", {"min", "max"}, {}, [&] { return ReadRange(parts, place); }},
        {"chance", {"chance"}, {}, [&] { return Chance(part("chance")); }},
        {"choose", {"weights"}, {}, [&] { return ReadChoose(ValueAt(parts, "weights"), place); }},
        {"inventory_add", {"stack"}, {}, [&] { return InventoryAdd(stack()); }},
        {"pool_money", {}, {"coins", "creds", "tokens"}, [&] { return MoneyPool(part("coins"), part("creds"), part("tokens")); }},
        {"pool_item", {"stack"}, {}, [&] { return ItemPool(stack()); }},
        {"pool_chest", {"chest"}, {}, [&] { return ChestPool(id("chest", "chests")); }},
        {"pool_mob", {"mob"}, {}, [&] { return MobPool(id("mob", "mobs")); }},
        {"is_item_used", {"item"}, {}, [&] { return IsItemUsed(id("item", "items")); }},
        {"is_task_active", {"task"}, {}, [&] { return IsTaskActive(id("task", "tasks")); }},
    };
    const std::string* type = ValueAt(parts, "type").As<std::string>();
    for (const Form& form : forms) {
        if (!type || form.type != *type) continue;
        CheckParts(parts, form.needed, form.optional, place);
        return form.read();
    }
    Names types;
    for (const Form& form : forms) types.push_back(form.type);
    _complaints.Add(place, "must have a \"type\" out of " + Listed(types) + (type ? Suggest(*type, types) : ""));
    return Void();
}

Node ScriptText::ReadChoose(const Value& value, const std::string& place) {
    std::vector<Node> weights, scripts;
    const List* options = value.As<List>();
    if (!options) _complaints.Add(place, "\"weights\" must be a list of {\"weight\": …, \"script\": …}");
    for (size_t i = 0; options && i < options->size(); ++i) {
        const std::string here = place + ".weights[" + std::to_string(i + 1) + "]";
        const Dict* option = (*options)[i].As<Dict>();
        if (!option) {
            _complaints.Add(here, "must be {\"weight\": …, \"script\": …}");
            continue;
        }
        CheckParts(*option, {"weight", "script"}, {}, here);
        weights.push_back(Read(ValueAt(*option, "weight"), here + ".weight"));
        scripts.push_back(Read(ValueAt(*option, "script"), here + ".script"));
    }
    return Choose(std::move(weights), std::move(scripts));
}

ScriptedStack ScriptText::ReadStack(const Value& value, const std::string& place) {
    const Dict* parts = value.As<Dict>();
    if (!parts) {
        _complaints.Add(place, "must be {\"item\": …}");
        return {};
    }
    CheckParts(*parts, {"item"}, {"count", "durability", "armor", "damage", "charge", "color"}, place);
    const auto part = [&](const char* key) { return parts->Find(key) ? Read(*parts->Find(key), place + "." + key) : nullptr; };
    constexpr auto highest = std::numeric_limits<int16_t>::max();
    return {.item = int16_t(ReadId(ValueAt(*parts, "item"), "items", place + ".item", highest)),
            .count = part("count"),
            .durability = part("durability"),
            .armor = part("armor"),
            .damage = part("damage"),
            .charge = part("charge"),
            .color = part("color")};
}

uint32_t ScriptText::ReadId(const Value& value, std::string_view file, const std::string& place, int64_t highest) {
    const std::string* name = value.As<std::string>();
    if (!name) {
        _complaints.Add(place, "must be the name of a " + std::string(NounOf(file)));
        return 0;
    }
    return _texts.Find(_texts.IdsOf(file), NounOf(file), *name, place, highest);
}

void ScriptText::CheckParts(const Dict& parts, const Names& needed, const Names& optional, const std::string& place) {
    for (const std::string_view key : needed)
        if (!parts.Find(key)) _complaints.Add(place, "needs \"" + std::string(key) + "\"");
    for (const auto& [key, unused] : parts)
        if (key != "type" && !std::ranges::count(needed, key) && !std::ranges::count(optional, key))
            _complaints.Add(place, "there is no \"" + key + "\" here" + Suggest(key, needed) + Suggest(key, optional));
}

}  // namespace Zorva::DesignData
