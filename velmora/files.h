#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

/// Whole files, as the app keeps them.
namespace Velmora::Files {

/// Nothing for a file that is missing, cannot be read or is longer than `most`.
std::optional<std::vector<uint8_t>> Read(const std::filesystem::path& file, size_t most = 256 << 20);

/// Replaces the file, which only this user can read. After a crash or a power cut it holds either all of the old bytes or all of the new
/// ones. Raises an error if that cannot be done, and then the old ones stay.
void Write(const std::filesystem::path& file, std::span<const uint8_t> bytes);

}  // namespace Velmora::Files
