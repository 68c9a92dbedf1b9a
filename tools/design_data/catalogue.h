#pragma once
#include <span>
#include <string_view>
#include "velmora/enum_names.h"
#include "zorva_core/spaces/spaces.h"

/// What the shapes of the tables do not tell: their files, and which fields name a record of another table.
namespace Zorva::DesignData {

using Velmora::EnumNames;

struct Table {
    std::string_view file;  // without its ending
    std::string_view noun;  // what one of its records is
    const SpaceTable& shape;
};
std::span<const Table> Tables();
/// What a reference into this file names, as "item".
std::string_view NounOf(std::string_view file);

inline constexpr std::string_view scriptsFile = "scripts";
inline constexpr std::string_view facesFile = "faces";
inline constexpr std::string_view sameTable = "same";  // for records of a nested table that name one another

/// The file whose records the field names, or empty. A field is given as "weapon.id"; its kind and name tell it from all others.
/// What a goal counts depends on its type: "goal.entityIds.Kill".
std::string_view TargetOf(std::string_view field);
/// The enumeration whose values such a field lists, or null. Most fields know theirs themselves.
const EnumNames* ValuesOf(std::string_view field);

/// What a number may be at most, where that is less than its form allows.
int64_t HighestOf(std::string_view field);

/// Lists of one kind, from the first field to the last, that are read with one index and must have the same length.
struct Parallel {
    std::string_view kind, first, last;
};
std::span<const Parallel> ParallelLists();

}  // namespace Zorva::DesignData
