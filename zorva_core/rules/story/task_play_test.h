#pragma once
#include "zorva_core/rules/map/journey_test.h"
#include "zorva_core/spaces/dialog_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

/// Plays tasks as a player does.
struct TaskPlayTest : JourneyTest {
    using JourneyTest::JourneyTest;

    uint32_t PinOf(std::string_view name) const { return world.refs.pins.FindByName(name).Id(); }
    const Entity<Task>& TaskOf(uint32_t id) const { return world.tasks[id]; }
    /// Without a word if he is there already.
    void WalkUpTo(std::string_view name) {
        const auto& thing = Find(name);
        ASSERT_TRUE(thing) << name;
        const FixedPoint there = FieldExtensions::GetPosition(thing);
        if (FieldExtensions::DistanceTo(world.MyAgent(), thing) > Fixed(0.8))
            WalkTo(there + (Here() - there).Normalized() * (thing[Field::thickness].radius + Fixed(0.6)));
    }
    /// Ends the dialog that has begun.
    void Hear(std::string_view dialog) {
        ASSERT_TRUE(me.Has(User::dialog)) << dialog;
        EXPECT_EQ(world.refs.dialogs[me[User::dialog].dialogId][DialogInfo::ident].name, dialog);
        ops.EndDialog(world.refs.dialogs[me[User::dialog].dialogId], (*world.MyField())[me[User::dialog].target]);
        Ticks();
    }
    void Talk(std::string_view name, std::string_view dialog) {
        WalkUpTo(name);
        ops.Interact(Find(name).Id());
        Ticks();
        Hear(dialog);
    }
    void Open(std::string_view name) {
        WalkUpTo(name);
        ops.Interact(Find(name).Id());
        for (int ticks = 0; ticks < 200 && Find(name).Has(Field::locked); ++ticks) Ticks();
        EXPECT_FALSE(Find(name).Has(Field::locked)) << name;
    }
    /// The game is closed and opened again.
    void Reload() {
        core.Stop();
        core.Update();
        core.Run({}, false);
        Ticks();
        if (!me.Has(User::ride)) ComeIn();
    }
};

}  // namespace Zorva
