#pragma once
#include "zorva_core/save/version.h"
#include "zorva_core/world/world.h"

/// What updates have changed in the worlds of those who already played.
namespace Zorva::Migrations {

/// Brings a world that a game of this version has saved up to date, step by step. One that fails is logged, and the others go on. The
/// player must be somewhere, and linked to his agent; afterwards obstacles may stand elsewhere.
void MigrateFrom(ZorvaWorld& world, ZorvaVersion saved);

}  // namespace Zorva::Migrations
