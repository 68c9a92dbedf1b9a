#pragma once
#include <functional>

#include "velmora/tasks/async.h"
#include "velmora/tasks/async_owner.h"
#include "velmora/tick.h"

namespace Game {

struct ZorvaAppFlow;

/// Tells the player what came of his orders at the bank as soon as the game has confirmed them: a message or a box of prizes, and the
/// voucher that came with it. Whoever orders something need not wait for that:
///
///     flow.bankOrders.Follow(flow.core.ops().AdWatch());
class BankOrders : public Velmora::AsyncOwner {
public:
    explicit BankOrders(ZorvaAppFlow& flow) : _flow(flow) {}

    /// One after the other, each when the player has closed the last. A refused order ends without a word.
    void Follow(uint32_t order) { _latest = Tell(order, _latest); }

    /// The player has just used one from his bag.
    Velmora::Async<> TellVoucher();

private:
    /// However long it takes, also through lost sessions.
    Velmora::Async<> Await(std::function<bool()> isTrue);
    Velmora::Async<> Tell(uint32_t order, Velmora::Async<> before);

    ZorvaAppFlow& _flow;
    Velmora::Async<> _latest;
};

}  // namespace Game
