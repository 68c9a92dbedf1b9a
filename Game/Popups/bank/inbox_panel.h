#pragma once
#include <string>
#include <vector>

#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/world/world.h"

namespace Game {

/// What was delivered and waits to be taken, the latest first. What was taken leaves an empty place until the list is opened again, so
/// that nothing moves under the finger.
class InboxPanelPresenter : public ZorvaPresenter {
public:
    explicit InboxPanelPresenter(ZorvaAppFlow& appFlow) : flow(appFlow) {}

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    using Delivery = Handle<const Entity<Inbox>>;
    struct Place {
        Delivery delivery;
        std::string name;
    };
    void SetUp();
    void DropExpired();
    void DrawPlace(Ui& ui, size_t number, const Place& place);
    void OnTakeClicked(const Delivery& delivery);
    Async<> OfferInjector(Delivery delivery);

    ZorvaAppFlow& flow;
    std::vector<Place> _places;
};

}  // namespace Game
