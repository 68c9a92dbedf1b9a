#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// How the player comes back to life, and how he wakes up in the field that he has entered.
namespace Zorva::UserExtensions {

/// Revived where he lies, for a price that only a new player's first time is free of; or reborn at home without anything that he
/// carried.
void Reborn(ZorvaWorld& world, const Input::Reborn& command);
/// Whoever was reborn may find a voucher for what he is to do.
void GetReady(ZorvaWorld& world);

}  // namespace Zorva::UserExtensions
