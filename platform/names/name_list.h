#pragma once
#include <string_view>

namespace Platform {

/// A sorted list of all names of a kind, made by the build from data/names, so that the compiler can look a literal up. Names that differ
/// only in their number are one line: "step_dog_rnd 2" stands for step_dog_1 and step_dog_2.
struct NameList {
    std::string_view lines;  // "\na\nb 2\nc\n"

    /// How many names stand behind this one; 0 for a name alone, and -1 for what is not listed.
    constexpr int CountOf(std::string_view name) const {
        const char *low = lines.data(), *high = low + lines.size() - 1;  // both at the end of a line
        while (low < high) {
            const char* line = low + (high - low) / 2;
            while (*line != '\n') --line;
            const char* at = ++line;
            size_t same = 0;
            while (same < name.size() && *at == name[same]) ++at, ++same;
            const bool isFound = same == name.size() && (*at == '\n' || *at == ' ');
            if (isFound) return NumberAt(at);
            if (same < name.size() && static_cast<unsigned char>(*at) < static_cast<unsigned char>(name[same])) {
                while (*at != '\n') ++at;
                low = at;
            } else {
                high = line - 1;
            }
        }
        return -1;
    }

private:
    static constexpr int NumberAt(const char* at) {
        int number = 0;
        if (*at == ' ')
            while (*++at != '\n') number = number * 10 + (*at - '0');
        return number;
    }
};

}  // namespace Platform
