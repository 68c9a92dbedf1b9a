#include "Game/ui/texts.h"

namespace Game {

std::string ToStringWithSeparatedThousandths(int64_t number) {
    std::string text = std::to_string(number);
    const int first = number < 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(size_t(at), 1, ' ');
    return text;
}

}  // namespace Game
