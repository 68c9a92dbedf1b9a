#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// What serves the player where he walks: the shower at home, and machines that take his cash.
namespace Zorva::FieldExtensions {

/// The shower needs a while until it is warm again. For a video it is warm at once.
bool CanShower(const Arena& field, const Entity<Field>& bench, bool byAd);
void Shower(Arena& field, const Input::Shower& command);

/// Whether there is cash in the machine that it can put on the player's account.
bool CanDeposit(const Entity<Field>& atm);
void Deposit(Arena& field, const Input::Deposit& command);

}  // namespace Zorva::FieldExtensions
