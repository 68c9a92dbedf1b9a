#include "zorva_core/scripts/game_nodes.h"
#include <algorithm>
#include <optional>
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/task_info.h"
#include "zorva_core/spaces/tome.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/pools.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/scripted_stack.h"

namespace Zorva {
namespace {

using Script::Context;
using Script::INode;
using Script::NodePtr;
using Script::Registry;
using Script::Result;

std::optional<Bag> GetInventory(const Context& context, Script::Target target, InventoryCode code) {
    const auto bagOf = [](auto* entity, auto kind) {
        return entity && entity->Has(kind) ? std::optional<Bag>(entity->Edit(kind)) : std::nullopt;
    };
    const Script::Ref entity = context.GetTarget(target);
    switch (code) {
        case InventoryCode::TargetInventory: return bagOf(entity.As<Entity<Field>>(), Field::inventory);
        case InventoryCode::TargetEquipment: return bagOf(entity.As<Entity<Field>>(), Field::equipment);
        case InventoryCode::UserInventory: return bagOf(entity.As<Entity<User>>(), User::inventory);
        case InventoryCode::UserEquipment: return bagOf(entity.As<Entity<User>>(), User::equipment);
        default: return std::nullopt;
    }
}

/// Where more of an item can go: on a stack of the same, else to the first free slot. A full bag grows.
size_t FindOrMakeRoom(Bag bag, int16_t itemId, uint32_t limit) {
    constexpr size_t growth = 5;
    if (const auto slot = InventoryExtensions::FindRoom(bag, uint32_t(itemId), 1, limit)) return *slot;
    bag.SetSize(bag.Size() + growth);
    return bag.Size() - growth;
}

/// Adds a stack to an inventory of its target.
class InventoryAdd : public INode {
public:
    InventoryAdd(const ZorvaRefsWorld& refs, Registry& registry, SkarnReadStream& stream)
        : _refs(refs),
          _target(Script::Target(stream.ReadLEB())),
          _inventory(InventoryCode(stream.ReadU8())),
          _stack(refs, registry, stream) {}

    Result Eval(const Context& context) const override {
        auto bag = GetInventory(context, _target, _inventory);
        if (!bag) return false;
        InventoryStack stack = _stack.Eval(context);
        const auto& item = _refs.ItemOf(stack);
        if (!item) return false;
        const uint32_t limit = item[ItemInfo::stackable].limit;
        while (!stack.IsEmpty()) {
            const size_t slot = FindOrMakeRoom(*bag, stack.itemId, limit);
            InventoryStack there = (*bag)[slot];
            const bool isFree = there.IsEmpty();
            const uint32_t added = isFree ? stack.count : std::min(stack.count, limit - there.count);
            if (isFree)
                there = stack;
            else
                there.count += added;
            bag->Set(slot, there);
            stack.count -= added;
        }
        return true;
    }

private:
    const ZorvaRefsWorld& _refs;
    const Script::Target _target;
    const InventoryCode _inventory;
    const ScriptedStack _stack;
};

class MoneyPool : public INode {
public:
    MoneyPool(Registry& registry, SkarnReadStream& stream)
        : _coins(registry.ReadNode(stream)), _creds(registry.ReadNode(stream)), _tokens(registry.ReadNode(stream)) {}

    Result Eval(const Context& context) const override {
        const Result coins = _coins->Eval(context), creds = _creds->Eval(context), tokens = _tokens->Eval(context);
        if (auto* pool = context.owner.As<StackPool>()) {
            Add(pool->coins, coins);
            Add(pool->creds, creds);
            Add(pool->tokens, tokens);
        }
        return true;
    }

private:
    static void Add(SeriesValue& series, Result amount) {
        if (const int64_t whole = Fixed::Floor(amount); whole > 0) series.Add(uint32_t(whole));
    }
    const NodePtr _coins, _creds, _tokens;
};

class ItemPool : public INode {
public:
    ItemPool(const ZorvaRefsWorld& refs, Registry& registry, SkarnReadStream& stream) : _stack(refs, registry, stream) {}

    Result Eval(const Context& context) const override {
        const InventoryStack stack = _stack.Eval(context);
        if (stack.itemId == 0) return false;
        if (auto* pool = context.owner.As<StackPool>()) pool->items.push_back(stack);
        return true;
    }

private:
    const ScriptedStack _stack;
};

/// Whether the player has a pass, has read a page or has used a voucher.
class IsItemUsed : public INode {
public:
    IsItemUsed(const ZorvaRefsWorld& refs, Registry&, SkarnReadStream& stream) : _item(refs.items[stream.ReadLEB()]) {}

    Result Eval(const Context& context) const override {
        const auto& me = context.Get<Entity<User>>();
        if (const auto* pass = _item.Get(ItemInfo::pass)) {
            switch (pass->category) {
                case PassCategory::Weapon: return Holds(me, User::weaponPass, pass->tier);
                case PassCategory::Armor: return Holds(me, User::armorPass, pass->tier);
                case PassCategory::Drugs: return Holds(me, User::drugPass, pass->tier);
                case PassCategory::District: return Holds(me, User::districtPass, pass->tier);
                case PassCategory::Other: return false;
            }
        }
        if (const auto* page = _item.Get(ItemInfo::page))
            return TomeExtensions::GetPageState(context.Get<Space<Tome>>()[page->tome], page->page) != TomePageState::NotRead;
        return _item.Has(ItemInfo::voucher) && std::ranges::count(me[User::usedItems].ids, _item.Id()) > 0;
    }

private:
    static bool Holds(const Entity<User>& me, Kind<User, Pass> kind, uint32_t tier) {
        return me.Has(kind) && UserExtensions::HasTier(me[kind], tier);
    }
    const Entity<ItemInfo>& _item;
};

class IsTaskActive : public INode {
public:
    IsTaskActive(const ZorvaRefsWorld& refs, Registry&, SkarnReadStream& stream) : _task(refs.tasks[stream.ReadLEB()]) {}
    Result Eval(const Context& context) const override { return _task && context.Get<Space<Task>>()[_task.Id()].Has(Task::active); }

private:
    const Entity<TaskInfo>& _task;
};

class ChestPool : public INode {
public:
    ChestPool(const ZorvaRefsWorld& refs, Registry&, SkarnReadStream& stream) : _chest(refs.chests[stream.ReadLEB()]) {}
    Result Eval(const Context& context) const override {
        if (auto* pool = context.owner.As<ZonePool>(); pool && _chest)
            pool->GetChestList(_chest[ChestInfo::kind].val).push_back(_chest.Id());
        return Script::Default;
    }

private:
    const Entity<ChestInfo>& _chest;
};

class MobPool : public INode {
public:
    MobPool(Registry&, SkarnReadStream& stream) : _mob(stream.ReadLEB()) {}
    Result Eval(const Context& context) const override {
        if (auto* pool = context.owner.As<ZonePool>()) pool->mobs.push_back(_mob);
        return Script::Default;
    }

private:
    const uint32_t _mob;
};

template <class Node>
Registry::NodeFactory With(const ZorvaRefsWorld& refs) {
    return [&refs](Registry& registry, SkarnReadStream& stream) { return std::make_unique<Node>(refs, registry, stream); };
}

}  // namespace

void AddGameNodes(ZorvaRefsWorld& refs) {
    Registry& registry = refs.scripts;
    registry.AddNode(uint32_t(ScriptCode::InventoryAdd), With<InventoryAdd>(refs));
    registry.AddNode<MoneyPool>(uint32_t(ScriptCode::MoneyPool));
    registry.AddNode(uint32_t(ScriptCode::ItemPool), With<ItemPool>(refs));
    registry.AddNode(uint32_t(ScriptCode::IsItemUsed), With<IsItemUsed>(refs));
    registry.AddNode(uint32_t(ScriptCode::IsTaskActive), With<IsTaskActive>(refs));
    registry.AddNode(uint32_t(ScriptCode::ChestPool), With<ChestPool>(refs));
    registry.AddNode<MobPool>(uint32_t(ScriptCode::MobPool));

    // The home's vault counts as bought.
    registry.AddFunc("market.vault", [&refs](const Context& context) -> Result {
        const auto& vault = refs.benches.FindByName("home_vault_1");
        if (!vault) return 0;
        context.Get<Space<Market>>().Ensure(vault.Id()).Set(Market::count, {1}).Set(Market::completed, {1});
        return 1;
    });
    registry.AddFunc("quest.premium", [](const Context& context) -> Result {
        context.Get<Entity<User>>().Set(User::questPremium, {1});
        return 1;
    });
    registry.AddFunc("deposit.small",
                     [](const Context& context) -> Result { return UserExtensions::GuessDeposit(context.Get<Entity<User>>()).small; });
    registry.AddFunc("deposit.big",
                     [](const Context& context) -> Result { return UserExtensions::GuessDeposit(context.Get<Entity<User>>()).big; });
}

}  // namespace Zorva
