#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Zorva::DesignData {

/// What is wrong with the texts, each with its place, as `mobs.json: 2 "punk": weapon`. Reading goes on after a complaint,
/// so that a designer sees them all at once.
class Complaints {
public:
    void Add(const std::string& place, const std::string& problem) { _lines.push_back(place + ": " + problem); }
    const std::vector<std::string>& Lines() const { return _lines; }

private:
    std::vector<std::string> _lines;
};

using Names = std::vector<std::string_view>;

/// The name that somebody may have meant, as `; did you mean "punk"?`, or nothing.
std::string Suggest(std::string_view wrong, const Names& names);
std::string Listed(const Names& names);

}  // namespace Zorva::DesignData
