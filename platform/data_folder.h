#pragma once
#include <filesystem>

namespace Platform {

/// Where all lies that the app reads: names, art, sounds and letters. Whoever starts the app may name another folder, before it shows
/// anything.
inline std::filesystem::path dataFolder = "data";

}  // namespace Platform
