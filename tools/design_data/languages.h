#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Zorva::DesignData {

/// Joins the texts of each language (texts/en) to the file that the game loads, out/langs/LangEn.json, once every term of the code and
/// every record of the built design data has its text in English, and every English text its translation. Returns what is wrong, a line
/// each; then nothing is written.
std::vector<std::string> JoinLanguages(const std::filesystem::path& texts, const std::filesystem::path& out);

}  // namespace Zorva::DesignData
