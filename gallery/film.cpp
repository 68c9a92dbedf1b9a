#include "gallery/film.h"

#include <memory>

#include "platform/paint/painter.h"
#include "platform/paint/raster.h"

namespace Gallery {

void Film::Take(const World& scene, const Pose& from) {
    static Stage stage;  // its letters need not be read anew
    stage.Resize({.width = _width, .height = _height});
    stage.draw = [&](Ui& ui) {
        ui.Backdrop("scene", [&](Painter& painter, const Rect& box) { scene.Paint(painter, box, {.pose = from}); });
    };
    stage.Repaint();
    stage.Frame(0);
    _taken.push_back({_width, _height, stage.Picture().Pixels(), _taken.size() + 1});
    stage.draw = [](Ui&) {};
}

void Film::Paint(Painter& painter, const Rect& box, int column, int row) {
    const auto which = size_t(row * _columns + column);
    if (which >= _taken.size()) return;
    const Bitmap& whole = _taken[which];
    const int width = Rounded(box.w * painter.Scale()), height = Rounded(box.h * painter.Scale());
    if (width == whole.width) return painter.Picture(whole, box);
    _scaled.resize(_taken.size());
    Bitmap& small = _scaled[which];
    if (small.width != width) {
        small = {width, height, std::vector<uint32_t>(size_t(width) * size_t(height)), whole.key + uint64_t(width) * 7919};
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                small.pixels[size_t(y) * size_t(width) + size_t(x)] =
                    whole.pixels[size_t(y * whole.height / height) * size_t(whole.width) + size_t(x * whole.width / width)];
    }
    painter.Picture(small, box);
}

Exhibit HangFilm(std::string name, int columns, int rows, int width, int height, std::function<void(Film&)> shoot) {
    const auto film = std::make_shared<std::unique_ptr<Film>>();
    return Hang(std::move(name),
                {columns, rows, width, height, [=, shoot = std::move(shoot)](Painter& painter, const Rect& box, int column, int row) {
                     if (!*film) shoot(*(*film = std::make_unique<Film>(columns, width, height)));
                     (*film)->Paint(painter, box, column, row);
                 }});
}

}  // namespace Gallery
