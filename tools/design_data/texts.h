#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include "tools/design_data/catalogue.h"
#include "tools/design_data/complaints.h"
#include "velmora/value.h"

namespace Zorva::DesignData {

/// The texts of all tables and scripts, and the names that they give to their records.
class Texts {
public:
    using Ids = std::multimap<std::string, uint32_t, std::less<>>;

    /// Reads the folder's JSON files and passes over all others. The faces that can be named are listed beside the folder, in
    /// "names/assets.txt". `gameScripts` are the scripts that need no text.
    Texts(const std::filesystem::path& folder, const Names& gameScripts, Complaints& complaints);

    /// The records, or the scripts, of a file; empty when there is none.
    const Dict& Of(std::string_view file) const;
    /// The ids of its records by name. Scripts have no ids, but names.
    const Ids& IdsOf(std::string_view file) const;
    static Ids NamesOf(const Dict& records);
    /// The id of the name. It is a complaint when no record or more than one has that name, or when the place cannot hold the id.
    uint32_t Find(const Ids& ids, std::string_view noun, const std::string& name, const std::string& place,
                  int64_t highest = UINT32_MAX) const;

private:
    void ReadFile(const std::filesystem::path& path);
    void ReadAssets(const std::filesystem::path& path);

    Complaints& _complaints;
    std::map<std::string, Dict, std::less<>> _files;
    std::map<std::string, Ids, std::less<>> _ids;
};

/// A record's id as the text gives it, or nothing.
std::optional<uint32_t> ReadId(std::string_view text);

/// The value under the key, or none.
const Value& ValueAt(const Dict& dict, std::string_view key);

}  // namespace Zorva::DesignData
