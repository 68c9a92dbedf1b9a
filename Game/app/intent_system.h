#pragma once
#include <memory>
#include <type_traits>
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
        if (_intent && Fulfil() == IntentAction::Drop) _intent = {};
    }
    void Cleanup() override { _intent = {}; }

private:
    using Intent = std::remove_reference_t<decltype(std::declval<IntentSpace&>().*intent)>;
    IntentAction Fulfil() {
        if constexpr (std::is_same_v<Intent, bool>)
            return fulfil(_owner);
        else
            return fulfil(_owner, *_intent);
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
