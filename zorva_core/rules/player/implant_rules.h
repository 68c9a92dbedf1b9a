#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// How perks are learned, and how they come into the player's body and out again. Passive ones need a capsule; active ones are
/// plugged in wherever he is.
namespace Zorva::PerkExtensions {

inline constexpr uint32_t displantHpCost = 10, implantToxicityCost = 15;

/// Whether it can be done now, and if not, the first reason against it.
CanImplantResult CanImplantPerk(const ZorvaWorld& world, uint32_t perkId);
CanDisplantResult CanDisplantPerk(const ZorvaWorld& world, PerkBodyPart part, size_t slot);
CanPlugResult CanPlugPerk(const ZorvaWorld& world, uint32_t perkId);
CanUnplugResult CanUnplugPerk(const Entity<User>& user, size_t slot);

enum class CanLearnResult : uint8_t { Ok, NotOk, AlreadyKnown, TooNew };
/// What the item in the capsule teaches. `TooNew` is it for this capsule.
CanLearnResult CanLearn(const Arena& field, const Entity<Field>& capsule);

/// Uses up the perk item that lies in the capsule. It teaches one level, up to the one that it names.
void Learn(Arena& field, const Input::Learn& command);
void Implant(Arena& field, const Input::Implant& command);
void Displant(Arena& field, const Input::Displant& command);
void Plug(ZorvaWorld& world, const Input::Plug& command);
void Unplug(ZorvaWorld& world, const Input::Unplug& command);

}  // namespace Zorva::PerkExtensions
