#pragma once
#include <memory>
#include <vector>

#include "Game/names.h"
#include "platform/ui/shown.h"
#include "velmora/ecs/reactive_system.h"
#include "velmora/tasks/async.h"

namespace Game {

/// What a screen knows and does; `Draw` shows it. It reads anew in every pass, from the model itself where it can, so what
/// is only seen needs no listener. `OnAttached` keeps what must happen once when something changes:
///
///     Keep(flow.observer.Bind(world.me(), User::money, [this] { OnMoneyChanged(); }));
///     Keep(flow.rareTick.signal().Bind([this] { OnRareTick(); }));
///     Keep(flow.updateSockets.Plug(std::make_shared<GlidingSystem>(…)));
///
/// What comes only after some ticks is awaited where the button is handled: see `Until`.
///
/// Its operations (`Async<>`) end with it. Whoever shows a presenter keeps it until it is hidden.
class ZorvaPresenter : public Shown, public AsyncOwner {
public:
    ~ZorvaPresenter() override;

    virtual void Draw(Ui& ui) = 0;

    bool isAttached() const { return IsShown(); }
    /// Something changed that `Validate` works with.
    void SetDirty();

protected:
    virtual void OnAttached() {}
    /// What was kept is gone by now.
    virtual void OnDetached() {}
    /// Works out what several elements need: once before the next drawing, however often it was asked for, and before the first.
    virtual void Validate() {}

    /// Holds a binding, or whatever else undoes itself when it goes, until the presenter is hidden. The last one goes first.
    template <class Binding>
    void Keep(Binding binding) {
        _kept.push_back(std::make_shared<Binding>(std::move(binding)));
    }

private:
    void OnShown() final;
    void OnHidden() final;
    void BeforeDrawing() final;
    void DropKept();

    std::vector<std::shared_ptr<void>> _kept;
    bool _isDirty = true;
};

struct Unplug {
    void operator()(ProxySystem* place) const { place->SetSystem(nullptr); }
};
/// The system runs in its place as long as the result is kept.
[[nodiscard]] inline std::unique_ptr<ProxySystem, Unplug> Plug(ProxySystem& place, std::shared_ptr<ISystem> system) {
    place.SetSystem(std::move(system));
    return std::unique_ptr<ProxySystem, Unplug>(&place);
}

}  // namespace Game
