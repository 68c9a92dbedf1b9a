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

/// A name beside the file, under which what lies there now can be kept: "zorva.2027-01-15.08-00-00.json" for "zorva.json".
std::filesystem::path NameToKeep(const std::filesystem::path& file, int64_t unixMs);

/// Holds a folder against all others that ask for it, until the holder goes or its program ends, however that ends. Where a disk knows
/// no locks, everybody gets one.
class Lock {
public:
    explicit Lock(const std::filesystem::path& folder);
    Lock(const Lock&) = delete;
    ~Lock();

    /// Whether another held the folder first.
    bool isRefused() const { return _isRefused; }

private:
    const int _folder;
    bool _isRefused = false;
};

}  // namespace Velmora::Files
