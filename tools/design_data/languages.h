#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Zorva::DesignData {

/// Joins the texts of a language ("en") to the file that the game loads, out/langs/LangEn.json, once every term of the code and every
/// record of the built design data has its text. Returns what is wrong, a line each; then nothing is written.
std::vector<std::string> JoinLanguage(const std::filesystem::path& texts, const std::filesystem::path& out, const std::string& language);

}  // namespace Zorva::DesignData
