#include "zorva_core/world/track_system.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/track.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

template <class S>
std::string_view NameOf(const Entity<S>& info) {
    const auto* ident = info.Get(S::ident);
    return ident ? std::string_view(ident->name) : "?";
}

TrackEvent Describe(const Entity<Track>& record) {
    const auto& [group, name] = record[Track::action];
    const auto& price = record[Track::price];
    TrackEvent event{.group = group, .action = name, .coins = price.coins, .creds = price.creds, .tokens = price.tokens};
    if (const auto* label = record.Get(Track::label)) event.label = label->val;
    if (const auto* item = record.Get(Track::item)) event.item = item->val;
    if (const auto* tier = record.Get(Track::tier)) event.tier = tier->val;
    if (const auto* target = record.Get(Track::target)) event.target = target->val;
    if (const auto* value = record.Get(Track::value)) event.value = value->val;
    return event;
}

}  // namespace

void TrackSystem::Execute() {
    if (_world.tracks.Next(0) == 0) return;
    const TrackEnv env = GetEnv();
    for (const auto& record : _world.tracks) {
        if (record.Has(Track::action))
            _guard.Run("TrackSystem", [&] { _tracker.Track(Describe(record), env); });
        else
            _world.LogIssue("Track without action");
    }
    _world.tracks.Clear();
}

TrackEnv TrackSystem::GetEnv() const {
    constexpr float ticksADay = 864'000;
    const auto& me = _world.me();
    return {.level = int32_t(me[User::growth].level),
            .pin = NameOf(_world.refs.pins[_world.MyPin().Id()]),
            .loc = NameOf(_world.refs.fields[_world.MyLocation()[Location::info].id]),
            .days = float(_world.currentTick - me[User::auth].createdTick) / ticksADay,
            .abTestName = me[User::aB].test,
            .abGroup = me[User::aB].group};
}

}  // namespace Zorva
