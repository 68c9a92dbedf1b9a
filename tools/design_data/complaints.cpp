#include "tools/design_data/complaints.h"
#include <algorithm>
#include <numeric>
#include <utility>

namespace Zorva::DesignData {
namespace {

/// How many letters must be changed, added or left out to make one word the other.
size_t Distance(std::string_view a, std::string_view b) {
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t{0});
    for (size_t i = 1; i <= a.size(); ++i) {
        size_t diagonal = std::exchange(row[0], i);
        for (size_t j = 1; j <= b.size(); ++j)
            diagonal = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, diagonal + (a[i - 1] != b[j - 1])}));
    }
    return row.back();
}

}  // namespace

std::string Suggest(std::string_view wrong, const Names& names) {
    const auto distance = [&](std::string_view name) { return Distance(wrong, name); };
    const auto nearest = std::ranges::min_element(names, {}, distance);
    if (nearest == names.end() || distance(*nearest) > 1 + wrong.size() / 4) return {};
    return "; did you mean \"" + std::string(*nearest) + "\"?";
}

std::string Listed(const Names& names) {
    std::string text;
    for (const std::string_view name : names) text.append(text.empty() ? "" : ", ").append(name);
    return text;
}

}  // namespace Zorva::DesignData
