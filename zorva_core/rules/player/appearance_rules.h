#pragma once
#include <string_view>
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/world.h"

/// What the player looks like and is called.
namespace Zorva::UserExtensions {

/// He is seen so at once where he stands.
void SetLook(ZorvaWorld& world, const Look& look);
/// For the price that the settings name, which may be 0.
void ChangeLook(ZorvaWorld& world, const Look& look);

bool IsNameValid(std::string_view name);
void Rename(ZorvaWorld& world, const Input::Rename& command);

}  // namespace Zorva::UserExtensions
