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
    using Ids = std::map<std::string, uint32_t, std::less<>>;

    /// `gameScripts` are those that need no text.
    Texts(const std::filesystem::path& folder, const Names& gameScripts, Complaints& complaints);

    /// The records, or the scripts, of a file; empty when there is none.
    const Dict& Of(std::string_view file) const;
    /// The ids of its records by name. Scripts have no ids, but names.
    const Ids& IdsOf(std::string_view file) const;
    /// Of two records with one name the lower id bears it.
    static Ids NamesOf(const Dict& records);
    /// The id of the name; a complaint and 0 when there is none, and a complaint when the place cannot hold an id that high.
    uint32_t Find(const Ids& ids, std::string_view noun, const std::string& name, const std::string& place,
                  int64_t highest = UINT32_MAX) const;

private:
    Complaints& _complaints;
    std::map<std::string, Dict, std::less<>> _files;
    std::map<std::string, Ids, std::less<>> _ids;
};

/// A record's id as the text gives it, or nothing.
std::optional<uint32_t> ReadId(std::string_view text);

/// The value under the key, or none.
const Value& ValueAt(const Dict& dict, std::string_view key);

}  // namespace Zorva::DesignData
