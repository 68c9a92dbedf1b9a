#pragma once
#include <vector>
#include "velmora/random/random_extensions.h"
#include "zorva_core/spaces/shop_info.h"

namespace Zorva {

/// Offers of which each can be picked once.
class OfferPool {
public:
    void Add(const Entity<ShopInfo>& offer) { _offers.push_back(&offer); }
    bool IsEmpty() const { return _offers.empty(); }

    /// Takes one out by its weight; nobody, and no draw, when none has any.
    template <class F>
    const Entity<ShopInfo>& Pick(IQXRandom& random, F weight) {
        const auto* picked = QXRandomExtensions::ElementOrDefault(random, _offers, [&](const auto* offer) { return weight(*offer); });
        if (!picked) return Entity<ShopInfo>::Nobody();
        const auto& offer = **picked;
        _offers.erase(_offers.begin() + (picked - _offers.data()));
        return offer;
    }

private:
    std::vector<const Entity<ShopInfo>*> _offers;
};

}  // namespace Zorva
