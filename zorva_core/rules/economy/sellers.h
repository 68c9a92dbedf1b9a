#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// Who sells something to the player, in the field where he is.
enum class Seller { Shop, VisorShop, Dealer, FoodBus, Kitchen, Pharmacy, Vending, Market };

/// `LowTier`: the goods are there, but for a better kitchen or pass.
enum class CanBuyResult { Ok, NotOk, LowTier, NoRoom, NoMoney };

/// All of them trade alike: first it is asked what the goods cost, whether the player has room for them and can pay, then he pays and gets
/// them.
namespace Trade {

/// What the player buys, and where. Shops sell offers, the market sells benches, a machine sells what chance picks, and all others sell
/// items.
struct Order {
    Seller seller;
    uint32_t counter;
    uint32_t goods = 0;
    uint32_t count = 1;

    bool operator==(const Order&) const = default;
};

/// Whether the player can have that now; the first reason against it otherwise. Shops ask for room first, the others for money.
CanBuyResult CanBuy(const Arena& field, const Order& order);
void Buy(Arena& field, const Order& order);

inline void BuyInShop(Arena& field, const Input::Shop& command) { Buy(field, {Seller::Shop, command.shopId, command.itemId}); }
inline void BuyVisor(Arena& field, const Input::VisorShop& command) { Buy(field, {Seller::VisorShop, command.shop, command.itemId}); }
inline void BuyFromDealer(Arena& field, const Input::Dealer& command) {
    Buy(field, {Seller::Dealer, command.dealerId, uint32_t(command.itemId)});
}
inline void BuyBusFood(Arena& field, const Input::BuyBusFood& command) { Buy(field, {Seller::FoodBus, command.busId, command.itemId}); }
inline void Cook(Arena& field, const Input::Kitchen& command) {
    Buy(field, {Seller::Kitchen, command.kitchen, uint32_t(std::abs(int64_t{command.itemId}))});
}
inline void BuyDrugs(Arena& field, const Input::Pharm& command) {
    Buy(field, {Seller::Pharmacy, command.pharmId, command.itemId, command.count});
}
inline void UseMachine(Arena& field, const Input::Vend& command) { Buy(field, {Seller::Vending, command.id}); }
inline void BuyBench(Arena& field, const Input::Market& command) { Buy(field, {Seller::Market, command.computer, command.marketId}); }

}  // namespace Trade
}  // namespace Zorva
