#pragma once
#include <cstdint>
#include <list>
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
    /// Between frames. Sizes stay that the last one showed, and others only within so many pixels: what was not seen for longest goes
    /// first.
    void Trim(size_t mostPixels);

private:
    struct Noted {
        std::string name;
        int size;
    };
    /// A picture in one of its sizes.
    struct Scaled {
        uint64_t key, name;
        uint32_t frame;  // the last that showed it
        std::unique_ptr<Bitmap> bitmap;
    };
    using Place = std::list<Scaled>::iterator;
    const Bitmap* Made(std::string_view name, int size);
    const Bitmap* Show(Place scaled);
    const Bitmap* Keep(uint64_t key, uint64_t name, std::unique_ptr<Bitmap> bitmap);

    std::string _folder;
    std::vector<Noted> _noted;
    bool _isNoting = false;
    std::unordered_map<uint64_t, std::unique_ptr<Bitmap>> _files;
    std::list<Scaled> _scaled;                    // what was shown last comes first
    std::unordered_map<uint64_t, Place> _places;  // there
    std::unordered_map<uint64_t, Place> _latest;  // that was made, by name
    size_t _scaledPixels = 0;
    uint32_t _frame = 0;
};

/// Null if the file is missing or is no picture.
std::unique_ptr<Bitmap> LoadPng(const std::string& file);
/// Opaque pixels, 0xFFRRGGBB. Throws if the file cannot be written.
void SavePng(const std::string& file, const uint32_t* pixels, int width, int height);

}  // namespace Platform
