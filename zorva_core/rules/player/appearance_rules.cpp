#include "zorva_core/rules/player/appearance_rules.h"
#include "velmora/text.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::UserExtensions {

void SetLook(ZorvaWorld& world, const Look& look) {
    world.me().Set(User::look, look);
    if (auto& agent = world.MyAgent()) agent.Set(Field::prefab, {MapExtensions::GetAgentPrefab(look)});
}

void ChangeLook(ZorvaWorld& world, const Look& look) {
    const uint32_t price = world.refs.glob[GlobInfo::edit].priceCreds;
    if (!CanPay(world.me(), {.creds = price})) return world.LogIssue("Player has not enough money");
    SetLook(world, look);
    Settle(world, {.group = "user", .action = "look", .creds = int32_t(price)});
}

bool IsNameValid(std::string_view name) { return !name.empty() && Utf16Length(name) <= 16; }

void Rename(ZorvaWorld& world, const Input::Rename& command) {
    if (!IsNameValid(command.newName)) return;
    world.me().Set(User::name, {command.newName});
    Report(world, {.group = "user", .action = "rename"});
}

}  // namespace Zorva::UserExtensions
