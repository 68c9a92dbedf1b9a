#pragma once
#include <string_view>
#include "velmora/scripts/script.h"

namespace Zorva {

class ZorvaWorld;

/// Runs the design data's scripts for a player's world. The owner is what a script works for: a pool that it fills, a chest
/// that gets loot, or the player.
class ZorvaScript {
public:
    explicit ZorvaScript(ZorvaWorld& world);
    ZorvaScript(const ZorvaScript&) = delete;

    /// A script that does not exist is logged and yields false.
    Velmora::Script::Result Invoke(std::string_view name, Velmora::Script::Ref owner);
    /// For the player.
    Velmora::Script::Result Invoke(std::string_view name);

private:
    ZorvaWorld& _world;
    Velmora::Script::Resolver _resolver;
};

}  // namespace Zorva
