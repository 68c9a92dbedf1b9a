#include "platform/scene/prop_picture.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/road.h"
#include "platform/scene/solids.h"

namespace Platform {

void PropPicture::operator()(Painter& painter, const Rect& box) const {
    constexpr Rgba steel{0x6C7BB4}, metal{0x9AA8DA}, white{0xFFFFFF};
    const Vec3 size = SizeOfProp(key);
    const float across = std::hypot(size.x, size.z);
    const float aspect = std::max(box.h / std::max(box.w, 1.f), 0.6f);  // what is long reaches towards the camera, however wide the box
    const float narrow = std::max(1.f, across * aspect / (size.y + 0.5f));
    Camera camera;
    const float back = (std::max(size.y, 1.f) + 0.7f) * 2.1f * narrow + std::max(across - 2.5f, 0.f);
    camera.pose = Pose::Towards({0, size.y * 0.48f, 0}, 0, 14, back);
    Solids solids(painter, camera, box);
    solids.Stand({});
    solids.Glow({0, 0, 0}, across * 0.9f, white.Faded(0.16f), 0.3f);
    solids.Stand({}, 180 + turn, {1.15f, 1.15f, 1.2f});
    const Rgba paint = key.starts_with("Cars/") ? PaintOf(key, 0) : steel;  // as it stands in the street
    PaintProp(solids, key, paint, metal, float(std::fmod(time, 3600)), {.tier = tier});
}

}  // namespace Platform
