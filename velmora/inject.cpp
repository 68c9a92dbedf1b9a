#include "velmora/inject.h"
#include <utility>

namespace Velmora::QXInject {

void* Container::Find(std::type_index type) {
    const auto found = _bindings.find(type);
    if (found == _bindings.end()) return nullptr;
    if (!found->second.make) return found->second.object;

    // While the factory runs its type has neither factory nor object, so that it cannot recurse into itself.
    auto make = std::exchange(found->second.make, nullptr);
    try {
        void* object = make(*this);
        _bindings[type] = {.object = object};
        return object;
    } catch (...) {
        _bindings[type].make = std::move(make);
        throw;
    }
}

void Container::Clear() {
    _bindings.clear();
    while (!_owned.empty()) {
        const auto last = std::move(_owned.back());
        _owned.pop_back();
    }
}

Container& StaticContainer() {
    static Container& container = *new Container;
    return container;
}

}  // namespace Velmora::QXInject
