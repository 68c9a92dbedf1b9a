#pragma once
#include <string_view>

namespace Gallery {

/// Lets all screens speak a language of the game ("de"). What is no term says itself.
void Speak(std::string_view langKey);

}  // namespace Gallery
