#pragma once
#include "velmora/ecs/handle.h"
#include "velmora/errors.h"
#include "zorva_core/spaces/field.h"

namespace Zorva {

/// Something that the story needs is not there, or not any more. The goal tells it once and starts over.
struct StoryError : Velmora::Error {
    using Error::Error;
};

/// Something or somebody in the field, remembered by a story. Once it is gone every use is a StoryError, so that nothing that is
/// missing passes for dead, open or talked to.
class Thing {
public:
    explicit Thing(Entity<Field>& entity) : _entity(entity) {}

    Entity<Field>& operator*() const;
    Entity<Field>* operator->() const { return &**this; }
    operator Entity<Field>&() const { return **this; }

    /// The player is shown that he has to go there, or no longer.
    const Thing& Mark(bool isTarget = true) const;
    /// The player has to open it, which takes so many ticks.
    const Thing& Lock(uint32_t ticks) const;
    /// Whoever tries is told why he cannot, until he can.
    const Thing& Deny(DenyReason reason) const;
    const Thing& Allow() const;
    /// What the player can do with it.
    const Thing& Offer(Interaction interaction) const;
    /// Nothing, and he need not go there either.
    const Thing& Dismiss() const;

private:
    Handle<Entity<Field>> _entity;
};

}  // namespace Zorva
