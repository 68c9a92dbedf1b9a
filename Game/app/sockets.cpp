#include "Game/app/sockets.h"

namespace Game {

std::shared_ptr<void> SystemSockets::Plug(std::shared_ptr<Velmora::ISystem> system) {
    const auto place = std::make_shared<Velmora::ProxySystem>();
    if (_isRunning) place->Startup();
    place->SetSystem(std::move(system));
    _places.push_back(place);
    return {place.get(), [place](void*) { place->SetSystem(nullptr); }};
}

/// Others may come and go while one runs.
void SystemSockets::Run(void (ISystem::*step)(), bool isRunning) {
    _isRunning = isRunning;
    std::erase_if(_places, [](const auto& place) { return place.expired(); });
    for (size_t i = 0; i < _places.size(); ++i)
        if (const auto place = _places[i].lock()) (*place.*step)();
}

}  // namespace Game
