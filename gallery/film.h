#pragma once
#include "gallery/exhibit.h"
#include "platform/paint/pictures.h"
#include "platform/scene/world.h"

namespace Gallery {

/// Takes pictures of a scene, all of one size.
class Film {
public:
    Film(int columns, int width, int height) : _columns(columns), _width(width), _height(height) {}

    void Take(const World& scene, const Pose& from);
    void Paint(Painter& painter, const Rect& box, int column, int row);

private:
    const int _columns, _width, _height;
    std::vector<Bitmap> _taken, _scaled;
};

/// A sheet of pictures that are taken when somebody looks at it.
Exhibit HangFilm(std::string name, int columns, int rows, int width, int height, std::function<void(Film&)> shoot);

}  // namespace Gallery
