#pragma once
#include <optional>
#include <string_view>
#include "velmora/fixed.h"
#include "zorva_core/spaces/common.h"

namespace Zorva {

class ZorvaWorld;

/// Something the player did, as analytics counts it.
struct TrackEvent {
    std::string_view group, action;
    std::optional<std::string_view> label;
    std::optional<int32_t> item, tier, target;
    std::optional<Velmora::Fixed> value;
    int32_t coins = 0, creds = 0, tokens = 0;  // what was spent; what was earned reaches a tracker as amounts below 0
    Price earned{};                            // for rules that report it
};

/// Who did it and where.
struct TrackEnv {
    int32_t level = 0;
    std::string_view pin, loc;
    float days = 0;  // since the player was created
    ABTestName abTestName{};
    ABGroup abGroup{};

    int32_t GetABCode() const { return int32_t(abTestName) * 10 + int32_t(abGroup); }
};

/// Takes the records of analytics out of the game.
class IZorvaTracker {
public:
    virtual ~IZorvaTracker() = default;
    virtual void Track(const TrackEvent& track, const TrackEnv& env) = 0;
};

/// Records what a rule did, for the tracker at the end of the tick: `Report(world, {.group = "bank", .action = "buy", .coins = 5});`
/// or `.earned = {.coins = 5}`.
void Report(ZorvaWorld& world, const TrackEvent& track);

}  // namespace Zorva
