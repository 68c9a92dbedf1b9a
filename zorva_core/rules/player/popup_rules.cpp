#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::UserExtensions {
namespace {

/// The flag of a popup; none has the number 0.
template <class Type>
uint32_t FlagOf(Type type) {
    return type == Type::None ? 0 : 1u << ((uint32_t(type) - 1) % 32);
}

}  // namespace

void MarkShowed(Entity<User>& me, TutorType type) { me.Edit(User::tutorPopup)->flags |= FlagOf(type); }
void MarkShowed(Entity<User>& me, OfferPopupType type) { me.Edit(User::offerPopup)->flags |= FlagOf(type); }

}  // namespace Zorva::UserExtensions
