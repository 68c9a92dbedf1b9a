#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Zorva::DesignData {

/// Turns a folder of texts into "refs.txt", the files that it names, and "scripts.bin", and loads them once to see that the
/// game can. Returns what is wrong, a line each; then nothing is written.
std::vector<std::string> Build(const std::filesystem::path& texts, const std::filesystem::path& out);

}  // namespace Zorva::DesignData
