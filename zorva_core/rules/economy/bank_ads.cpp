#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/spaces/bank_info.h"

namespace Zorva::BankExtensions {
namespace {

uint32_t GetPositionId(const ZorvaWorld& world) { return world.refs.bank.FindByName("advertisment_other").Id(); }

}  // namespace

bool CanWatchAds(const ZorvaWorld& world) { return world.bank[GetPositionId(world)][Bank::advertisment].count > 0; }

bool TryWatchAd(ZorvaWorld& world) {
    if (!CanWatchAds(world)) return false;
    --world.bank[GetPositionId(world)].Edit(Bank::advertisment)->count;
    return true;
}

}  // namespace Zorva::BankExtensions
