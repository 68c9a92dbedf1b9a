#pragma once
#include "zorva_core/spaces/common.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// The books that the player collects page by page. Pages are numbered from 1.
namespace Zorva::TomeExtensions {

/// One that does not exist is not read.
TomePageState GetPageState(const Entity<Tome>& tome, uint32_t page);

/// Marks a page of the tome as read, unless it is or there is no such page.
void TryReadPage(ZorvaWorld& world, uint32_t tomeId, uint32_t page);
void TryReadPages(ZorvaWorld& world, const AutoRead& pages);
/// The player has seen a page that he had read: it is no longer new.
void Acknowledge(ZorvaWorld& world, const Input::PageAck& command);

}  // namespace Zorva::TomeExtensions
