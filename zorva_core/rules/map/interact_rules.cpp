#include "zorva_core/rules/map/interact_rules.h"
#include <algorithm>
#include <string_view>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/ground/chest_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/room_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::FieldExtensions {
namespace {

void TalkTo(Arena& field, Entity<Field>& partner) {
    constexpr std::string_view busy[] = {"home_swampy", "archangel", "viktor"};  // these turn to nobody
    auto& agent = field.world.MyAgent();
    field.world.me().Set(User::dialog, {partner[Field::dialog].id, partner.Id()});
    AgentExtensions::OrientTowards(agent, partner);
    if (partner.Has(Field::agent) && !std::ranges::count(busy, GetMobInfo(field, partner)[MobInfo::ident].name))
        AgentExtensions::OrientTowards(partner, agent);
}

}  // namespace

void Interact(Arena& field, const Input::Interact& command) {
    constexpr Fixed reach = 1;
    auto& agent = field.world.MyAgent();
    auto& target = field[command.target];
    if (!target.Has(Field::interactable) || DistanceTo(agent, target) > reach) return;
    const Interaction interaction = target[Field::interactable].interaction;
    if (target.Has(Field::locked)) {
        if (target.Has(Field::reference)) return;  // somebody is at it
        if (interaction == Interaction::Loot) TryStartUnlockActivity(field, target, agent, ActivityType::Loot);
        if (interaction == Interaction::Unlock) TryStartUnlockActivity(field, target, agent, ActivityType::Unlock);
    }
    if (interaction == Interaction::Talk && target.Has(Field::dialog)) TalkTo(field, target);
    RoomExtensions::OpenDoor(field, target);
}

}  // namespace Zorva::FieldExtensions
