#include "velmora/signals/signal.h"

#include <algorithm>

namespace Velmora {

void QXListeners::Tear(const void* callback) {
    const auto place = std::find_if(callbacks.begin(), callbacks.end(), [=](const auto& bound) { return bound.get() == callback; });
    if (place == callbacks.end()) return;
    const auto torn = std::move(*place);  // dies last: what the callback holds may itself tear connections
    if (emissions == 0) callbacks.erase(place);
}

QXListeners::Emission::~Emission() {
    if (--listeners.emissions == 0) std::erase(listeners.callbacks, nullptr);
}

}  // namespace Velmora
