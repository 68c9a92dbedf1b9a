#include "gallery/exhibit.h"
#include "platform/paint/painter.h"

namespace Gallery {

static void Paint(Painter& painter, const Rect& view, const Sheet& sheet) {
    painter.Box(view, {.top = 0x252C38, .bottom = 0x141922});
    const float size = std::min(view.w / float(sheet.columns * sheet.width), view.h / float(sheet.rows * sheet.height));
    const Vec2 cell{float(sheet.width) * size, float(sheet.height) * size};
    const Vec2 from = view.Centre() - Vec2{cell.x * float(sheet.columns), cell.y * float(sheet.rows)} * 0.5f;
    for (int row = 0; row < sheet.rows; ++row)
        for (int column = 0; column < sheet.columns; ++column) {
            const Rect box{from.x + float(column) * cell.x, from.y + float(row) * cell.y, cell.x, cell.y};
            painter.Clip(box);
            sheet.paint(painter, box, column, row);
        }
    painter.Unclip();
}

Exhibit Hang(std::string name, Sheet sheet) {
    const Screen shape{.width = sheet.columns * sheet.width, .height = sheet.rows * sheet.height};
    return {.name = std::move(name),
            .draw = [sheet = std::move(sheet)](
                        Ui& ui) { ui.Backdrop("sheet", [&sheet](Painter& painter, const Rect& view) { Paint(painter, view, sheet); }); },
            .shape = shape};
}

}  // namespace Gallery
