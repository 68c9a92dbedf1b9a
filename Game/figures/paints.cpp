#include "Game/figures/paints.h"

#include <utility>

#include "velmora/ecs/space.h"
#include "zorva_core/spaces/color_info.h"

namespace Game {
namespace {

constexpr std::pair<std::string_view, Rgba> words[] = {
    {"amber", 0xF2A52E},       {"aquamarine", 0x5FE0C0},   {"azure", 0x3FA9FF},       {"black", 0x23262E},         {"blue", 0x2F62D8},
    {"bronze", 0xA8713A},      {"chrome", 0xC4D0DC},       {"\u0441hrome", 0xC4D0DC},  // one paint is spelt with a Cyrillic letter
    {"cobalt_blue", 0x2A4FB0}, {"crimson", 0xB8203F},      {"cyan", 0x2FD0E8},        {"emerald_green", 0x1FA06A}, {"fuchsia", 0xF03FB0},
    {"gold", 0xE0B040},        {"graphite", 0x4A505C},     {"gray", 0x8A929E},        {"green", 0x3F9A48},         {"indigo", 0x4A3FA8},
    {"jade", 0x4FB08A},        {"lemon_yellow", 0xF5E04A}, {"light_blue", 0x8FC8F5},  {"lilac", 0xC09AE0},         {"lime_green", 0x9AE03F},
    {"magenta", 0xD02F8F},     {"olive", 0x7F8A3F},        {"orange", 0xF0782A},      {"pink", 0xFF9AC0},          {"purple", 0x7F3FA8},
    {"red", 0xD8302F},         {"scarlet", 0xE83A24},      {"steel_gray", 0x6F7F90},  {"terracotta", 0xC0623F},    {"turquoise", 0x2FB8B0},
    {"ultramarine", 0x3A4AD0}, {"umber", 0x6F4F35},        {"violet", 0x8F4FD8},      {"white", 0xE8ECF2},         {"yellow", 0xF0C92F}};
constexpr Paints plain{0x7C8796, 0x424956};

/// Takes the colour off that a name begins with. Some have two words, but none begins with another one.
Rgba TakeColor(std::string_view& name) {
    for (const auto& [word, color] : words) {
        if (!name.starts_with(word) || (name.size() > word.size() && name[word.size()] != '_')) continue;
        name.remove_prefix(std::min(word.size() + 1, name.size()));
        return color;
    }
    return {};
}

}  // namespace

Paints PaintsByName(std::string_view name) {
    const Rgba major = TakeColor(name);
    return {major, TakeColor(name)};
}

Paints GetEquipPaint(const Space<ColorInfo>& colors, uint32_t colorId) {
    const Paints paints = PaintsByName(colors[colorId][ColorInfo::ident].name);
    return paints.major.a && paints.minor.a ? paints : plain;
}

}  // namespace Game
