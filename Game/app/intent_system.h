#pragma once
#include <memory>
#include <optional>
#include <utility>

#include "Game/app/intents.h"
#include "velmora/ecs/system.h"
#include "zorva_core/rules/enviroment.h"

namespace Game {

enum class IntentAction : uint8_t { Keep, Drop };

/// Looks at one kind of intent in every tick, for as long as it is there. When it stops, the intent goes, since nobody would fulfil it.
///
///     IntentAction CastPerk(ArenaScenePresenter& arena, const IntentSpace::Action& action) { … }
///     {"ArenaActionIntentSystem", OnIntent<&IntentSpace::action, CastPerk>},
template <auto intent, auto fulfil, class Owner>
class IntentSystem : public Velmora::ISystem {
public:
    IntentSystem(IntentSpace& intents, Owner& owner) : _intent(intents.*intent), _owner(owner) {}

    void Execute() override {
        if (!_intent) return;
        const auto wish = _intent;  // whoever fulfils it may wish it anew
        _intent = {};
        if (Ask(wish) == IntentAction::Keep && !_intent) _intent = wish;
    }
    void Cleanup() override { _intent = {}; }

private:
    using Intent = std::remove_reference_t<decltype(std::declval<IntentSpace&>().*intent)>;
    IntentAction Ask(const Intent& wish) {
        if constexpr (std::is_same_v<Intent, bool>)
            return fulfil(_owner);
        else
            return fulfil(_owner, *wish);
    }

    Intent& _intent;
    Owner& _owner;
};

/// For lists of rules. The owner is the flow, or a scene that has one.
template <auto intent, auto fulfil, class Owner>
std::shared_ptr<Velmora::ISystem> OnIntent(Owner& owner, Zorva::ZorvaEnviroment) {
    if constexpr (requires { owner.intent; })
        return std::make_shared<IntentSystem<intent, fulfil, Owner>>(owner.intent, owner);
    else
        return std::make_shared<IntentSystem<intent, fulfil, Owner>>(owner.flow.intent, owner);
}

}  // namespace Game
