#include "zorva_core/world/twin_world.h"
#include <algorithm>
#include "velmora/ecs/structured.h"
#include "velmora/text.h"

namespace Zorva {
namespace {

std::string TextOf(const SpaceCore& space) {
    SkarnJsonWriteStream out;
    WriteSpace(out, space);
    return out.ToString();
}

/// Commands live for a tick, by a clock of their own.
bool IsFollowed(const ZorvaWorld& world, const SpaceCore* space) { return space != &world.inputs; }

}  // namespace

std::string TwinWorld::Follow(const ZorvaWorld& world) {
    const bool isNew = !_isFollowing || world.currentTick != _twin.currentTick;
    const bool isNext = world.currentTick == _twin.currentTick || world.currentTick == _twin.currentTick + 1;
    const Extent extent = _isFollowing && isNext ? Extent::Changes : Extent::Afresh;
    _isFollowing = true;
    _twin.currentTick = world.currentTick;

    SkarnWriteStream message;
    for (SpaceCore* space : world.Persisted())
        if (IsFollowed(world, space)) WriteSpace(message, *space, extent);
    message.WriteU8(0);
    SkarnReadStream in(message.span());
    ReadSpaces(in, _twin);

    constexpr int dense = 300, rare = 20;  // whole evenings are played too
    return isNew && (++_ticks < dense || _ticks % rare == 0) ? Compare(world) : "";
}

std::string TwinWorld::Compare(const ZorvaWorld& world) const {
    for (size_t i = 0; i < world.Persisted().size(); ++i) {
        const SpaceCore* space = world.Persisted()[i];
        if (!IsFollowed(world, space)) continue;
        const std::string own = TextOf(*space), told = TextOf(*_twin.Persisted()[i]);
        if (own == told) continue;
        const auto at = size_t(std::ranges::mismatch(own, told).in1 - own.begin());
        const size_t from = at < 100 ? 0 : at - 100;
        return Format("In tick {0} the server was not told of a change in {1}: …{2}… is …{3}… to it", world.currentTick,
                      space->Table().saveKey, own.substr(from, 160), told.substr(from, 160));
    }
    return "";
}

}  // namespace Zorva
