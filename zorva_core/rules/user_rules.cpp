#include "zorva_core/rules/user_rules.h"
#include <algorithm>
#include "zorva_core/spaces/user.h"

namespace Zorva::UserExtensions {

bool HasTier(const Pass& pass, uint32_t tier) { return tier == 0 || (tier <= 8 && pass.flags >> (tier - 1) & 1); }

Prices::Deposit GuessDeposit(const Entity<User>& user) {
    if (!user.Has(User::growth)) return Prices::Deposits[0];
    return Prices::Deposits[std::min<size_t>(user[User::growth].level / 5 + 1, Prices::Deposits.size() - 1)];
}

}  // namespace Zorva::UserExtensions
