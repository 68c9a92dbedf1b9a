#include "zorva_core/core/core_test.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/world/arena.h"

namespace Zorva {
namespace {

TEST_F(TwinCoreTest, WrongCommandsAboutOneselfChangeNothing) {
    const auto both = [&](auto act) {
        act(core.ops());
        act(twin.ops());
        BothTick();
    };
    both([](ZorvaOps& ops) { ops.CreatePlayer({.perkId = 12}); });
    both([](ZorvaOps& ops) { ops.Enter(ZorvaWorld::homeFieldId); });
    both([](ZorvaOps& ops) { ops.Ready(ZorvaWorld::homeFieldId); });
    const ZorvaWorld& world = core.world();
    const auto& bed = world.MyField()->FindByName("bed");
    const auto& agent = world.MyAgent();
    ASSERT_EQ(agent[Field::presence].status, PlayerStatus::Active);

    const std::pair<const char*, std::function<void(ZorvaOps&)>> commands[] = {
        {"create again", [](auto& ops) { ops.CreatePlayer({.perkId = 1}); }},
        {"enter again", [](auto& ops) { ops.Enter(ZorvaWorld::homeFieldId); }},
        {"enter nothing", [](auto& ops) { ops.Enter(4000000000); }},
        {"ready again", [](auto& ops) { ops.Ready(ZorvaWorld::homeFieldId); }},
        {"be revived alive", [](auto& ops) { ops.Reborn(true); }},
        {"be reborn alive", [](auto& ops) { ops.Reborn(false); }},
        {"no name", [](auto& ops) { ops.Rename(""); }},
        {"17 letters", [](auto& ops) { ops.Rename("abcdefghijklmnopq"); }},
        {"9 faces of two units", [](auto& ops) { ops.Rename("😀😀😀😀😀😀😀😀😀"); }},
        {"learn at a bed", [&](auto& ops) { ops.Learn(bed); }},
        {"learn at nothing", [](auto& ops) { ops.Learn(Entity<Field>::Nobody()); }},
        {"implant at oneself", [&](auto& ops) { ops.Implant(12, agent); }},
        {"displant at a bed", [&](auto& ops) { ops.Displant(PerkBodyPart::Arm, 0, bed); }},
        {"plug what nobody has learned", [](auto& ops) { ops.Plug(105); }},
        {"plug what is plugged", [](auto& ops) { ops.Plug(111); }},
        {"plug a passive perk", [](auto& ops) { ops.Plug(12); }},
        {"plug no perk", [](auto& ops) { ops.Plug(4000000000); }},
        {"unplug no slot", [](auto& ops) { ops.Unplug(255); }},
        {"show no emote", [](auto& ops) { ops.Emote(EmotionType(99)); }},
        {"see a hint that nobody has", [](auto& ops) { ops.SetTutorFlag(TutorType(99)); }},
    };
    for (const auto& [name, give] : commands) {
        give(core.ops());
        BothTick();
        EXPECT_EQ(TextOf(core), TextOf(twin)) << name;
    }
    core.ops().Unplug(0);
    BothTick();
    EXPECT_NE(TextOf(core), TextOf(twin)) << "a right one";
}

}  // namespace
}  // namespace Zorva
