#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// What the story needs besides its tasks.
namespace Zorva::StoryRules {

/// Goals look people and places up when they need them. This tells at the start which of them the design lacks.
void TellWhatIsMissing(ZorvaWorld& world);

// ---- What the player has seen

/// The cut scene is over, whichever it was.
void EndTimeline(ZorvaWorld& world);
/// Nobody has anything more to say: the player, and whoever talked to him.
void EndDialog(ZorvaWorld& world, const Input::DialogEnd& command);
/// Things that are new to him. Of benches that were built together all are seen at once.
void Acknowledge(ZorvaWorld& world, const Input::Acknowledge& command);
void AcknowledgePartner(ZorvaWorld& world);
/// The gift of a partner's game, once, for who has come far enough in it.
inline constexpr uint32_t levelOfPartnerGift = 10;
bool CanTakePartnerGift(const ZorvaWorld& world);
void TakePartnerGift(ZorvaWorld& world);

// ---- For testers

/// All tasks before this one are done, and the player is at home.
void JumpToTask(ZorvaWorld& world, const Input::AdminStoryMode& command);
/// As if the day were new.
void StartMission(ZorvaWorld& world);

}  // namespace Zorva::StoryRules
