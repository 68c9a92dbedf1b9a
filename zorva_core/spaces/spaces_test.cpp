#include "zorva_core/spaces/spaces.h"
#include <gtest/gtest.h>
#include <openssl/sha.h>
#include "velmora/ecs/sync.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {
namespace {

/// Every kind of every space with default values, in the order of the registry. The server speaks the same bytes.
TEST(Spaces, WireFormOfEveryKindIsFixed) {
    const Tick now{1};
    SkarnWriteStream out;
    for (const SpaceTable* table : AllTables()) {
        SpaceCore space(*table, now);
        EntityCore& entity = space.Ensure(1);
        for (unsigned slot = 0; slot < table->kinds.size(); slot++) entity.Ensure(slot);
        WriteEntity(out, entity);
    }
    uint8_t hash[SHA256_DIGEST_LENGTH];
    SHA256(out.span().data(), out.length(), hash);
    std::string text;
    for (const uint8_t byte : hash) text += "0123456789abcdef"[byte >> 4], text += "0123456789abcdef"[byte & 15];
    EXPECT_EQ(out.length(), 1811u);
    EXPECT_EQ(text, "a7b9a67b913b9d4723cbf604c6090d246a8c613c22eaedbb4cf183d5a42f5116");
}

TEST(Spaces, SharedDataMarksEveryOwnerOnce) {
    Tick now{1};
    Space<User> users(now);
    Space<Field> field(now);
    auto& me = users.Create();
    auto& agent = field.Create();
    agent.Link(Field::health, me, User::health);
    now.value++;
    agent.Edit(Field::health)->val = 5;
    EXPECT_EQ(me[User::health].val, 5);
    SkarnWriteStream out;
    WriteSpace(out, users, Extent::Changes);
    EXPECT_EQ(out.ToArray(), (std::vector<uint8_t>{3, 1, 8, 5, 0, 0, 0}));
}

}  // namespace
}  // namespace Zorva
