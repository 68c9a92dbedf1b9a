#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include "velmora/text.h"

/// The arena, where the player fights one round after the other for as long as he dares.
namespace Zorva::ArenaExtensions {

/// Things of the arena's field that count: the last round, and how far it is (an ArenaStatus).
inline constexpr std::string_view RoundCounterIdent = "round_counter", ArenaStatusIdent = "arena_status";

/// For each wave of each round, the ticks that must have passed since the wave before. Rounds count from 1.
inline constexpr std::array<std::array<uint32_t, 3>, 26> ArenaRounds = {{
    {},
    {30, 60, 80},
    {30, 70, 100},
    {30, 70, 100},
    {30, 70, 100},
    {30, 70, 110},
    {30, 70, 90},
    {30, 80, 100},
    {30, 80, 100},
    {30, 100, 120},
    {30, 90, 120},
    {30, 90, 120},
    {30, 90, 120},
    {30, 100, 130},
    {30, 100, 130},
    {30, 100, 140},
    {30, 100, 130},
    {30, 100, 130},
    {30, 100, 130},
    {30, 100, 150},
    {30, 120, 150},
    {30, 120, 150},
    {30, 120, 150},
    {30, 130, 160},
    {30, 130, 160},
    {30, 150, 180},
}};

/// The script that says who comes with a wave; these count from 0.
inline std::string WaveScript(size_t round, size_t wave) { return Velmora::Format("wave_arena_{0}_{1}", round, wave + 1); }
/// The script that fills the chest of whoever has come so far.
inline std::string ArenaPrize(size_t round) { return round ? Velmora::Format("loot_chest_arena_{0}", round) : ""; }

}  // namespace Zorva::ArenaExtensions
