#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// What the player does at his benches: each command, and the test that a screen asks before it offers it.
namespace Zorva::BenchExtensions {

/// Whether what lies on the bench can be repaired now, and if not, the first reason against it.
CanRepairResult CanRepair(const Arena& field, const Entity<Field>& bench, RepairType payment);
CanRecycleResult CanRecycle(const Arena& field, const Entity<Field>& bench);
CanPaintResult CanPaint(const Arena& field, const Entity<Field>& bench);
bool CanIdentify(const Arena& field, const Entity<Field>& capsule);
/// Whether there is anything to load and room for it. An empty charger can be filled up for an advert.
CanChargeResult CanMoveCharge(const Arena& field, const Entity<Field>& charger);

/// What is left of a stack when it is taken apart, of one of the parts that it was made of: `times` the whole of an amount, and each time
/// chance decides on the rest.
struct Recycled {
    Fixed amount;
    uint32_t times;

    uint32_t Least() const { return times * uint32_t(Fixed::Floor(amount)); }
    uint32_t Most() const { return times * uint32_t(Fixed::Ceiling(amount)); }
};
Recycled GetRecycled(const ZorvaWorld& world, const InventoryStack& stack, size_t part);

/// Gives an item a quarter of its durability back.
void Repair(Arena& field, const Input::Repair& command);
/// Takes an item apart. The more it was worn, the fewer parts are left of it.
void Recycle(Arena& field, const Input::Recycle& command);
void Paint(Arena& field, const Input::Paint& command);
void Identify(Arena& field, const Input::Identify& command);
/// An advert fills an empty charger up by one.
void Charge(Arena& field, const Input::Charge& command);

}  // namespace Zorva::BenchExtensions
