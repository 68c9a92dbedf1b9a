#include "zorva_core/rules/story/thing.h"

namespace Zorva {

Entity<Field>& Thing::operator*() const {
    if (!_entity) throw StoryError("Somebody or something has left the scene");
    return *_entity;
}

const Thing& Thing::Mark(bool isTarget) const {
    (*this)->Set(Field::taskTarget, isTarget);
    return *this;
}

const Thing& Thing::Lock(uint32_t ticks) const {
    (*this)->Set(Field::locked, {ticks});
    return Offer(Interaction::Unlock);
}

const Thing& Thing::Deny(DenyReason reason) const {
    (*this)->Set(Field::denied, {reason});
    return *this;
}

const Thing& Thing::Allow() const {
    (*this)->Remove(Field::denied);
    return *this;
}

const Thing& Thing::Offer(Interaction interaction) const {
    (*this)->Set(Field::interactable, {interaction});
    return *this;
}

const Thing& Thing::Dismiss() const {
    (*this)->Remove(Field::interactable, Field::taskTarget);
    return *this;
}

}  // namespace Zorva
