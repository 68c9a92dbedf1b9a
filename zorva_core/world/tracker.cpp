#include "zorva_core/world/tracker.h"
#include "zorva_core/spaces/track.h"
#include "zorva_core/world/world.h"

namespace Zorva {

void Report(ZorvaWorld& world, const TrackEvent& track) {
    auto& record = world.tracks.Add(Track::action, {std::string(track.group), std::string(track.action)});
    const auto net = [](int32_t spent, uint32_t earned) { return int32_t(uint32_t(spent) - earned); };
    const Track::Price price{net(track.creds, track.earned.creds), net(track.coins, track.earned.coins),
                             net(track.tokens, track.earned.tokens)};
    if (price != Track::Price{}) record.Set(Track::price, price);
    if (track.item) record.Set(Track::item, {*track.item});
    if (track.value) record.Set(Track::value, {*track.value});
    if (track.label) record.Set(Track::label, {std::string(*track.label)});
    if (track.tier) record.Set(Track::tier, {*track.tier});
    if (track.target) record.Set(Track::target, {*track.target});
}

}  // namespace Zorva
