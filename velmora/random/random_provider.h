#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include "velmora/random/random.h"

namespace Velmora {

/// Random sources by their number.
class IQXRandomProvider {
public:
    virtual ~IQXRandomProvider() = default;
    virtual IQXRandom& operator[](int32_t id) = 0;
};

/// The client's own sources. One that was never registered is a QXRandom, made on first use.
class QXRandomProvider : public IQXRandomProvider {
public:
    void Register(int32_t id, std::unique_ptr<IQXRandom> random) { _randomMap[id] = std::move(random); }
    IQXRandom& operator[](int32_t id) override {
        auto& random = _randomMap[id];
        if (!random) random = std::make_unique<QXRandom>();
        return *random;
    }

private:
    std::map<int32_t, std::unique_ptr<IQXRandom>> _randomMap;
};

}  // namespace Velmora
