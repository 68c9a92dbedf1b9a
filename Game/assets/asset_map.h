#pragma once
#include <cstdint>
#include <string_view>

namespace Game {

/// The key of the model that the design data and the server mean by this id. Raises an error for one without a model.
std::string_view GetClientKey(uint32_t assetId);
/// The sprite of a face in a dialog; empty for one that there is not.
std::string_view GetFace(uint32_t faceId);

}  // namespace Game
