#pragma once
#include <gtest/gtest.h>
#include "velmora/test_ports.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// A world in which the game model is tried: the player, who has nothing and is nowhere, and no design data.
struct TestWorld : testing::Test {
    TestWorld() { AddGameNodes(refs); }

    TestLog log;
    ZorvaRefsWorld refs{log};
    ZorvaWorld world{refs, log};
    Entity<User>& me = world.me();
};

}  // namespace Zorva
