#pragma once
#include <cstdint>

namespace Platform {

enum class ElementKind : uint8_t {
    // Areas.
    Row,
    Column,
    Grid,
    Buttons,
    Scroll,
    Panel,
    Popup,
    Card,
    Slot,
    Pile,
    Fan,
    Float,
    Canvas,
    // What is seen.
    Title,
    Text,
    Note,
    Picture,
    Poster,
    Bar,
    Cells,
    Space,
    Shade,
    // What is touched.
    Button,
    Round,
    Stick,
    Switch,
    Slider,
    Choice,
    Tab,
    Entry,
    Target
};
constexpr bool IsArea(ElementKind kind) { return kind <= ElementKind::Canvas; }

}  // namespace Platform
