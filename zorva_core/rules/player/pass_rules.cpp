#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::UserExtensions {

bool HasTier(const Pass& pass, uint32_t tier) { return tier == 0 || (tier <= 8 && pass.flags >> (tier - 1) & 1); }

void RemoveVoucher(ZorvaWorld& world) {
    world.me.Remove(User::voucher);
    for (auto [position, sale] : world.bank.With(Bank::voucher)) position.Remove(Bank::voucher);
}

}  // namespace Zorva::UserExtensions
