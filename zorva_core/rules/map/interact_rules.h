#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

namespace Zorva::FieldExtensions {

/// The player lays his hand on something beside him: he begins to open a lock, talks to somebody, or opens a door.
void Interact(Arena& field, const Input::Interact& command);

}  // namespace Zorva::FieldExtensions
