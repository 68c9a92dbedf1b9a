#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/camera.h"
#include "platform/ui.h"
#include "velmora/tasks/async_owner.h"

namespace Platform {

/// How a thing without a picture file is drawn.
enum class Shape : uint8_t { None, Box, Car, Figure, Floor, Ring };

/// A thing in a scene. Its name is the key of its model: data/art/KEY.png shows it, else a shape that its group stands for, in colours made
/// from its name. Operations that take it first end with it.
class Body : public Velmora::AsyncOwner {
public:
    explicit Body(std::string key);

    std::string key;
    std::string name;  // what taps and tests call it; without one it cannot be tapped
    Vec3 place;        // where its foot stands, seen from the thing that it is a part of
    float turn = 0;    // degrees
    Vec3 size{1, 1, 1};
    Shape shape;
    Rgba colour;          // transparent: made from the name
    std::string caption;  // over its head
    float alpha = 1;      // with those of its parts
    bool isVisible = true;
    std::function<void()> onTapped = [] {};
    std::map<std::string, float, std::less<>> values;  // what an animation or a shader would read

    Body& Add(std::string key);
    void Remove(const Body& part);
    const std::vector<std::unique_ptr<Body>>& Parts() const { return _parts; }
    Body* Find(std::string_view name);  // among its parts and theirs

private:
    std::vector<std::unique_ptr<Body>> _parts;
};

/// What a scene shows beneath its screens: `world.Draw(ui)` comes first. A thing with a name takes touches.
class World {
public:
    Body root{"Root"};
    Camera camera;
    Rgba sky{0x1B2733}, haze{0x121B24};

    /// What a finger does to the ground.
    Touch Draw(Ui& ui);

private:
    struct Seen {
        const Body* body;
        Vec3 place;
        float turn, alpha, depth;
    };
    void Collect(const Body& body, Vec3 place, float turn, float alpha);
    void Paint(Painter& painter, const Rect& box) const;
    std::vector<Seen> _seen;  // from the farthest to the nearest
};

}  // namespace Platform
