#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/data_folder.h"

namespace Platform {

/// Pixels are 0xAARRGGBB, colours multiplied by their opacity.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
    uint64_t key = 0;  // tells pictures apart
};

/// The picture files of a folder: "ui_coin" is ui_coin.png. Whatever has none there is drawn from its name instead.
class Pictures {
public:
    explicit Pictures(std::string folder = (dataFolder / "art").string()) : _folder(std::move(folder)) {}
    /// The picture as large as it fits into a box, in pixels, then turned by some degrees clockwise; null if there is none. It is kept as
    /// it was asked for.
    const Bitmap* Find(std::string_view name, int width, int height, int turn = 0);
    /// The whole picture, which stays in memory until it is forgotten.
    const Bitmap* Load(std::string_view name);
    void Forget(std::string_view name);
    /// While pictures are noted, those that would have to be made wait for `MakeNoted`. Until then one of another size takes their place,
    /// or nothing.
    void Note(bool isOn) { _isNoting = isOn; }
    /// Makes noted pictures for about so long, which takes a few milliseconds each; returns how many are left.
    size_t MakeNoted(double milliseconds);
    /// Between frames: forgets all sizes once they take too much memory.
    void Trim();

private:
    struct Noted {
        std::string name;
        int size;
    };
    const Bitmap* Made(std::string_view name, int size);

    std::string _folder;
    std::vector<Noted> _noted;
    bool _isNoting = false;
    std::unordered_map<uint64_t, std::unique_ptr<Bitmap>> _files, _scaled;
    std::unordered_map<uint64_t, const Bitmap*> _latest;  // that was made, by name
    size_t _scaledPixels = 0;
};

/// Null if the file is missing or is no picture.
std::unique_ptr<Bitmap> LoadPng(const std::string& file);
/// Opaque pixels, 0xFFRRGGBB. Throws if the file cannot be written.
void SavePng(const std::string& file, const uint32_t* pixels, int width, int height);

}  // namespace Platform
