#pragma once
#include <deque>
#include <string>
#include <string_view>

namespace Game {

/// Names that end in a number, as tutorials call the slots of a list. They live as long as this does.
class NumberedNames {
public:
    explicit NumberedNames(std::string start) : _start(std::move(start)) {}
    std::string_view operator[](size_t number) {
        while (_names.size() <= number) _names.push_back(_start + std::to_string(_names.size()));
        return _names[number];
    }

private:
    const std::string _start;
    std::deque<std::string> _names;
};

}  // namespace Game
