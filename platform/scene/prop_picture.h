#pragma once
#include "platform/scene/props.h"

namespace Platform {

class Painter;

/// A thing of a scene by itself, as large as there is room: `ui.Canvas("bench", PropPicture{"Home/Capsule", tier})`. The key must last
/// until the frame is painted.
struct PropPicture {
    std::string_view key;
    uint8_t tier = 9;  // see PropState
    float turn = 30;   // degrees away from the one who looks
    double time = 0;   // for what moves or blinks

    void operator()(Painter& painter, const Rect& box) const;
};

}  // namespace Platform
