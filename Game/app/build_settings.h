#pragma once
#include <string_view>

/// What differs from build to build. What is empty here rests.
namespace Game::BuildSettings {

inline constexpr std::string_view termsOfService = "", privacyPolicy = "";  // web addresses

}  // namespace Game::BuildSettings
