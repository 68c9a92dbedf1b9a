#include "zorva_core/items/inventory.h"
#include <gtest/gtest.h>
#include <type_traits>
#include "velmora/wire/crypto.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {
namespace {

TEST(InventoryStack, LeavesOutWhatIsUsual) {
    const struct {
        InventoryStack stack;
        const char* bytes;
        const char* text;
    } forms[] = {
        {{.itemId = 7, .count = 1}, "0700", R"({"id":7})"},
        {{.itemId = 7, .count = 3}, "070103", R"({"id":7,"n":3})"},
        {{.itemId = 7, .count = 0}, "070100", R"({"id":7,"n":0})"},
        {{}, "0000", R"({"id":0})"},
        {{.itemId = 7, .count = 1, .isUnidentified = true}, "0720", R"({"id":7,"unk":true})"},
        {{.itemId = -2, .count = 2, .armor = 4, .color = 7, .charge = 6, .damage = 5, .durability = 300},
         "7E5F02AC0204050607",
         R"({"id":-2,"n":2,"dur":300,"arm":4,"dmg":5,"crg":6,"clr":7})"},
    };
    for (const auto& [stack, bytes, text] : forms) {
        SkarnWriteStream out;
        stack.WriteTo(out);
        EXPECT_EQ(SkarnCrypto::ToHex(out.span()), bytes);
        SkarnReadStream in(out.span());
        EXPECT_EQ(InventoryStack::ReadFrom(in), stack);

        SkarnJsonWriteStream json;
        stack.WriteTo(json);
        EXPECT_EQ(json.ToString(), text);
        EXPECT_EQ(InventoryStack::LoadFrom(*SkarnJson::Parse(text).As<Dict>()), stack);
    }
}

TEST(InventoryStack, CountsAndIdentifies) {
    const InventoryStack stack{.itemId = 7, .count = 5, .isUnidentified = true};
    EXPECT_EQ(stack.DecCountUnchecked(4).count, 1u);
    EXPECT_EQ(stack.DecCountUnchecked(5), InventoryStack());
    EXPECT_EQ(stack.DecCountUnchecked(6), InventoryStack());
    EXPECT_TRUE(stack.WithDamage(3).isUnidentified);
    EXPECT_FALSE(stack.WithDurability(3).isUnidentified);
}

static_assert(!std::is_constructible_v<Bag, const Entity<User>&, decltype(User::inventory)> && !std::is_constructible_v<Bag, BagView>,
              "what is only seen cannot be written");

TEST(Inventory, ChangesMarkTheSlotAndAllWhoShareIt) {
    Tick now{10};
    Space<User> users(now);
    Space<Field> field(now);
    auto& me = users.Create();
    auto& agent = field.Create().Link(Field::inventory, me, User::inventory);
    Bag bag = me.Edit(User::inventory);
    bag.SetSize(3);
    const InventorySlot first(agent, Field::inventory, 0), second(agent, Field::inventory, 1);
    ++now.value;
    EXPECT_FALSE(second.IsChanged());
    bag.Set(1, {.itemId = 7, .count = 2});
    bag.Set(3, {.itemId = 8, .count = 1});  // there is no such slot
    EXPECT_TRUE(second.IsChanged() && !first.IsChanged());
    EXPECT_TRUE(me.IsChanged(User::inventory) && agent.IsChanged(Field::inventory));
    EXPECT_EQ(second.Stack().count, 2u);
    EXPECT_EQ(second, InventorySlot(me, User::inventory, 1));
    EXPECT_TRUE(second.Container().Is(User::inventory) && !second.Container().Is(Field::inventory)) << "it was the user's first";

    me.Destroy();
    EXPECT_EQ(second.Container().Owner(), &agent);
    agent.Destroy();
    bag.Clear(1);
    EXPECT_FALSE(second.IsChanged()) << "nobody has it any more";
}

}  // namespace
}  // namespace Zorva
