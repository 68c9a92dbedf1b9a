#include "platform/paint/camera.h"

namespace Platform {
namespace {

constexpr float radians = 0.0174532925f;
constexpr float nearest = 0.1f;

Vec3 Ahead(float yaw, float pitch) {
    const float flat = std::cos(pitch * radians);
    return {std::sin(yaw * radians) * flat, -std::sin(pitch * radians), std::cos(yaw * radians) * flat};
}

}  // namespace

Pose Pose::Towards(Vec3 aim, float yaw, float pitch, float distance) { return {aim - Ahead(yaw, pitch) * distance, yaw, pitch}; }

Pose Pose::Mixed(const Pose& other, float part) const {
    const float turn = std::remainder(other.yaw - yaw, 360.f);
    return {place + (other.place - place) * part, yaw + turn * part, pitch + (other.pitch - pitch) * part};
}

Camera::Axes Camera::GetAxes() const {
    const Vec3 ahead = Ahead(pose.yaw, pose.pitch), right = Vec3{1, 0, 0}.Turned(pose.yaw);
    const Vec3 up{ahead.y * right.z - ahead.z * right.y, ahead.z * right.x - ahead.x * right.z, ahead.x * right.y - ahead.y * right.x};
    return {right, up, ahead};
}

float Camera::Depth(Vec3 place) const { return (place - pose.place).Dot(Ahead(pose.yaw, pose.pitch)); }
float Camera::Scale(float depth, const Rect& view) const { return view.h / 2 / std::tan(angle * radians / 2) / std::max(depth, nearest); }

std::optional<Vec2> Camera::ToScreen(Vec3 place, const Rect& view) const {
    const Axes axes = GetAxes();
    const Vec3 way = place - pose.place;
    const float depth = way.Dot(axes.ahead);
    if (depth < nearest) return {};
    return view.Centre() + Vec2{way.Dot(axes.right), -way.Dot(axes.up)} * Scale(depth, view);
}

std::optional<Vec3> Camera::ToGround(Vec2 at, const Rect& view, float height) const {
    const Axes axes = GetAxes();
    const Vec2 way = (at - view.Centre()) * (1 / Scale(1, view));
    const Vec3 ray = axes.ahead + axes.right * way.x - axes.up * way.y;
    const float distance = (height - pose.place.y) / ray.y;
    if (ray.y == 0 || distance <= 0) return {};
    return pose.place + ray * distance;
}

}  // namespace Platform
