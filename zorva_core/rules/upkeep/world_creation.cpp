#include "velmora/random/random_extensions.h"
#include "velmora/text.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/tome_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ZorvaWorldExtensions {
namespace {

std::string NewNickname() {
    QXRandom random;
    return Format("Zorvaian-{0:000000}", QXRandomExtensions::Index(random, 999999));
}

void CreateUser(ZorvaWorld& world, const Guid& guid) {
    auto& me = world.me();
    me.Edit(User::inventory).SetSize(10);
    me.Edit(User::equipment).SetSize(8);
    me.Edit(User::carTrunk).SetSize(5);
    me.Edit(User::car2Trunk).SetSize(7);
    if (const auto& stealth = world.refs.perks.FindByName("stealth")) {
        me.Set(User::activePerks, {{stealth.Id()}});
        world.perks.Ensure(stealth.Id()).Set(Perk::level, {1});
    }
    me.Set(User::auth, {guid, world.currentTick}).Set(User::name, {NewNickname()}).Set(User::funnel, {FunnelStep::None});
    me.Set(User::health, {100, 100}).Set(User::charge, {2, 2}).Set(User::toxicity, {0, 100}).Set(User::satiety, {100, 150});
    me.Set(User::growth, {.level = 1}).Set(User::stats, {}).Set(User::money, {.creds = 500, .coins = 5});
    me.Set(User::car, {CarTier::First});
    UserExtensions::EnsurePerkSlotSize(world);
}

}  // namespace

void Create(ZorvaWorld& world, const Guid& guid, DateTime now) {
    CreateUser(world, guid);
    for (const auto& [tome, known] : world.refs.tomes.With(TomeInfo::init))
        for (const uint8_t page : known.pages) TomeExtensions::TryReadPage(world, tome.Id(), page);

    world.randoms.Clear();
    world.random.SeedMissing(now);

    CreateHome(world);
    MapExtensions::SwitchLocationHome(world);
}

void CreateHome(ZorvaWorld& world) {
    BenchExtensions::ForgetBuilt(world, ZorvaWorld::homeFieldInfoId);
    auto& location = MapExtensions::CreateLocation(world, ZorvaWorld::homeFieldInfoId, world.refs.pins[ZorvaWorld::homePinId], 0);
    world.pins.Ensure(ZorvaWorld::homePinId).Set(Pin::stage, {{location.Id()}});
}

}  // namespace Zorva::ZorvaWorldExtensions
