#pragma once
#include "zorva_core/world/world.h"

/// The life of a command: an operation writes it at any time, one tick's rules see it, and that tick's end removes it. Each tick
/// takes these steps:
///
///     ActualizeInput       commands written since the last tick count as changed in this one, and so do the orders made with them
///       … the rules, and the world packet, which takes the commands along
///     SealInput            what is written from here on came too late for the rules
///       … the screens
///     RemoveAllCommands    what the rules could see; the rest waits for the next tick
namespace Zorva {

void ActualizeInput(ZorvaWorld& world);
void SealInput(ZorvaWorld& world);
void RemoveAllCommands(ZorvaWorld& world);

namespace InputEntityExtensions {
/// Whether a command is there that the server answers, and that the player has to wait for.
bool HasAcknowledge(const Entity<Input>& input);
}  // namespace InputEntityExtensions

}  // namespace Zorva
