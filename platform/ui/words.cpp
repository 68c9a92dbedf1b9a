#include "platform/ui/words.h"

#include <memory>
#include <vector>

#include "platform/names/pools.h"

namespace Platform {
namespace {

/// Keeps texts in a few large pieces of memory, which are used again and again.
class Scratch {
public:
    std::string_view Keep(std::string_view text) {
        if (_used + text.size() > pieceSize) {
            ++_piece;
            _used = 0;
        }
        if (text.size() > pieceSize) return *_large.emplace_back(std::make_unique<std::string>(text));
        if (_piece == _pieces.size()) _pieces.push_back(std::make_unique<char[]>(pieceSize));
        char* place = _pieces[_piece].get() + _used;
        text.copy(place, text.size());
        _used += text.size();
        return {place, text.size()};
    }
    void Clear() {
        _piece = _used = 0;
        _large.clear();
    }

private:
    static constexpr size_t pieceSize = 1 << 16;
    std::vector<std::unique_ptr<char[]>> _pieces;
    std::vector<std::unique_ptr<std::string>> _large;
    size_t _piece = 0, _used = 0;
};

TermTable terms;
Scratch scratch;
std::string building;

void AppendArgument(std::string_view text) {
    building += ArgumentStart;
    for (const char c : text)
        if (c != ArgumentStart && c != ArgumentEnd) building += c;
    building += ArgumentEnd;
}

}  // namespace

void Label::GroupDigits() {
    constexpr std::string_view space = "\u00A0";
    const int first = _digits[0] == '-';
    for (int at = _size - 3; at > first; at -= 3) {
        std::copy_backward(&_digits[size_t(at)], &_digits[_size], &_digits[_size] + space.size());
        space.copy(&_digits[size_t(at)], space.size());
        _size = uint8_t(_size + space.size());
    }
}

void SetTerms(TermTable table) { terms = std::move(table); }
std::string_view TermText(std::string_view key) {
    const std::string_view text = terms ? terms(key) : key;
    return text.data() == key.data() ? scratch.Keep(key) : text;
}
int TermPool::Size() const { return std::max(0, poolList.CountOf(name)); }
void ForgetLabels() { scratch.Clear(); }

std::string_view Plain(std::string_view text) {
    building.clear();
    AppendArgument(text);
    return scratch.Keep(building);
}

std::string_view FormatLabel(std::string_view pattern, std::initializer_list<Label> arguments) {
    building.clear();
    for (size_t i = 0; i < pattern.size(); ++i) {
        const std::string_view rest = pattern.substr(i);
        if (rest.starts_with("{{") || rest.starts_with("}}")) {
            building += rest[0];
            ++i;
            continue;
        }
        const auto argument = rest.size() > 2 && rest[0] == '{' && rest[2] == '}' ? size_t(uint8_t(rest[1] - '0')) : arguments.size();
        if (argument >= arguments.size()) {
            building += rest[0];
            continue;
        }
        const Label& shown = arguments.begin()[argument];
        shown.hasMarks ? void(building += shown.Text()) : AppendArgument(shown.Text());
        i += 2;
    }
    return scratch.Keep(building);
}

}  // namespace Platform
