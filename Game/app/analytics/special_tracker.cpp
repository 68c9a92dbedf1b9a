#include "Game/app/analytics/special_tracker.h"

#include <vector>

namespace Game {

void SpecialTracker::TellLook(std::string_view action, const Look& look) {
    std::vector<TrackValue> values{{"action", action}};
    for (const auto& [name, value] : {std::pair("gender", look.gender),
                                      {"face", look.face},
                                      {"skin_color", look.skinColor},
                                      {"hair", look.hair},
                                      {"hair_color", look.hairColor},
                                      {"beard", look.beard}})
        if (value != -1) values.push_back({name, int64_t{value}});
    TrackSpecial("look", values);
}

}  // namespace Game
