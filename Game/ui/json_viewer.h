#pragma once
#include <string>

#include "Game/names.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/spaces/field.h"

namespace Game {

/// Shows all that an entity is made of, for whoever looks for a fault.
struct JsonViewer {
    Handle<const Entity<Field>> fieldEntity;

    std::string data() const;
};
void Draw(Ui& ui, const JsonViewer& viewer);

}  // namespace Game
