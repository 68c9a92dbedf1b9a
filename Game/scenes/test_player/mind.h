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
    std::map<std::string, int> worn;             // how good it is, by where he wears it
    int remedies = 0;                            // good ones

    bool isOnErrand = false;  // for himself
    bool isGoalHere = false, isLeaving = false;
    double shoppedAt = -1000;
    int daring = 8;  // the level of the streets that he dares to go to

    std::map<std::string, FixedPoint> shops;  // where he stood when he opened them
    std::vector<FixedPoint> shopsToSee;
    bool isKnown = false;  // where the shops are

    // Of the place in which he is.
    int bored = 0;
    std::set<uint32_t> visited, tried;
    FixedPoint triedAt;
    std::set<std::pair<int, int>> explored;

    void LookAnew() { bored = 0, explored.clear(), tried.clear(); }
};

}  // namespace Game
