#include "zorva_core/ops/input_systems.h"
#include "zorva_core/spaces/input.h"

namespace Zorva {

void ActualizeInput(ZorvaWorld& world) {
    EntityCore& input = world.input();
    ++world.inputTick.value;
    input.Present().Each([&](unsigned slot) { input.MarkChanged(slot); });
}

void SealInput(ZorvaWorld& world) { ++world.inputTick.value; }

void RemoveAllCommands(ZorvaWorld& world) {
    EntityCore& input = world.input();
    const KindSet commands = input.Present();
    commands.Each([&](unsigned slot) {
        if (!input.IsChanged(slot)) input.Remove(slot);
    });
}

bool InputEntityExtensions::HasAcknowledge(const Entity<Input>& input) {
    return input.Has(Input::buy) || input.Has(Input::shop) || input.Has(Input::vend) || input.Has(Input::adWatch) ||
           input.Has(Input::hold) || input.Has(Input::dealer);
}

}  // namespace Zorva
