#pragma once
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// The bank has a machine that gives the player something every day. He sees what is in it, and chance picks.
namespace Zorva::BankExtensions {

/// Whether enough time has passed since the last one.
bool IsGiftDue(const Entity<BankInfo>& gift, const ZorvaWorld& world);
bool CanReceiveGift(const Entity<BankInfo>& gift, const ZorvaWorld& world);
/// Puts one of the things into the inbox. Once the machine is empty, it is filled for the next day.
void ReceiveGift(ZorvaWorld& world, const Input::GiftReceive& command);

/// Fills the machine anew when its time has come.
void RollDailyGifts(ZorvaWorld& world);

}  // namespace Zorva::BankExtensions
