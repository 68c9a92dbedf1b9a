#pragma once

namespace Game {

/// With low graphics, scenes have half the screen's pixels across and down. Where the processor paints, that takes less than three fifths
/// of the time; with 0.7 it would be four fifths.
inline constexpr float simpleSceneDetail = 0.5f;

}  // namespace Game
