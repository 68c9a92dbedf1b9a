#pragma once
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "velmora/geometry/fixed_point.h"

namespace Game {
using namespace Velmora;

/// What somebody who plays knows of himself, and what he has in mind.
struct Mind {
    int health = 100, level = 1, creds = 1000;
    bool isArmed = true, isLaden = false, isHome = false;
    bool hasNews = false;  // in his bag, which he has not looked at yet
    bool hasChip = false, isToMend = false, hasLeftThings = false;
    bool hasStored = false, lacksParts = false;  // which may lie in the locker
    bool hasSpare = false;                       // gear that belongs there
    std::map<std::string, int> worn;             // how good it is, by where he wears it
    int remedies = 0;                            // good ones
    int cash = 0;                                // that is not in the bank yet
    bool hasLostAll = false;                     // when he died, not long ago
    double lostAt = 0;

    std::string errand;       // the pin where he wants to go for himself
    bool isOnErrand = false;  // there
    bool isGoalHere = false, isLeaving = false;
    double shoppedAt = -1000;
    unsigned looks = 0;  // at the map of the city, since he began or lost all
    int street = 8;      // the level of the last one to which he went to fight
    int daring = 8;      // and of those to which he dares to go

    std::map<std::string, FixedPoint> shops;  // where they stand
    std::vector<FixedPoint> shopsToSee;
    bool isKnown = false;  // where the shops are

    // Of the place in which he is.
    int bored = 0;
    std::set<uint32_t> visited, tried;
    FixedPoint thing;  // where the last one stands that he had before him
    std::set<std::pair<int, int>> explored;

    int Worn(const std::string& part) const { return worn.count(part) ? worn.at(part) : 0; }
    /// Without a weapon, and the shops had none that he can pay.
    bool IsBroke() const { return !isArmed && level > 5; }
    /// Whoever has lost all begins again in the first streets, until he has a good weapon, something on and something against pain.
    bool IsPoor() const {
        const int good = level > 32 ? 3 : level > 20 ? 2 : 1;
        return IsBroke() || (hasLostAll && (Worn("hands/0") < (remedies > 3 ? 2 : good) || !Worn("clothes/4") || remedies == 0));
    }
    void LookAnew() { errand.clear(), bored = 0, explored.clear(), tried.clear(); }
};

}  // namespace Game
