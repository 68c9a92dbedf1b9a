#include "zorva_core/world/zorva_script.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/world.h"

namespace Zorva {

ZorvaScript::ZorvaScript(ZorvaWorld& world) : _world(world) {
    _resolver.Register<IQXRandom>(world.random[RandomId::Script]);
    _resolver.Register(world.users.Ensure(1));  // the player, whom the world cannot name before it is whole
    _resolver.Register(world.tomes);
    _resolver.Register(world.tasks);
    _resolver.Register(world.market);
}

Script::Result ZorvaScript::Invoke(std::string_view name, Script::Ref owner) {
    if (const auto result = _world.refs.scripts.TryInvokeScript(name, {_resolver, owner, {}})) return *result;
    _world.LogIssue("failed to locate script '" + std::string(name) + "'");
    return Script::Default;
}

Script::Result ZorvaScript::Invoke(std::string_view name) { return Invoke(name, _world.me()); }

}  // namespace Zorva
