#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// What the player does at his benches: each command, and the test that a screen asks before it offers it.
namespace Zorva::BenchExtensions {

/// Whether what lies on the bench can be repaired now, and if not, the first reason against it.
CanRepairResult CanRepair(const Arena& field, const Entity<Field>& bench, RepairType payment);
bool CanRecycle(const Arena& field, const Entity<Field>& bench);
bool CanPaint(const Arena& field, const Entity<Field>& bench);
bool CanIdentify(const Arena& field, const Entity<Field>& capsule);
/// Whether the player can load himself there; it may be empty.
bool CanMoveCharge(const Arena& field, const Entity<Field>& charger);

/// Gives an item a quarter of its durability back.
void Repair(Arena& field, const Input::Repair& command);
/// Takes an item apart. The more it was worn, the fewer parts are left of it.
void Recycle(Arena& field, const Input::Recycle& command);
void Paint(Arena& field, const Input::Paint& command);
void Identify(Arena& field, const Input::Identify& command);
/// An advert fills an empty charger up by one.
void Charge(Arena& field, const Input::Charge& command);

}  // namespace Zorva::BenchExtensions
