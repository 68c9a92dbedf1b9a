#include "platform/scene/people/sculpture.h"

#include <algorithm>
#include <tuple>

namespace Platform::People {

Sculpture::Part* Sculpture::Next(float depth) {
    if (_count == _parts.size()) return nullptr;
    _order[_count] = {depth, uint8_t(_count)};
    return &_parts[_count++];
}

void Sculpture::Add(Vec3 a, Vec3 b, float ra, float rb, Rgba colour, Trait trait, Vec3 wideA, Vec3 wideB, float behind) {
    Part* part = Next(solids.Depth((a + b) * 0.5f) + behind);
    if (!part) return;
    part->count = 0;
    for (const auto& [at, radius, wide] : {std::tuple{a, ra, wideA}, {b, rb, wideB}}) {
        part->balls[part->count++] = {at + wide, radius};
        if (!(wide == Vec3{})) part->balls[part->count++] = {at - wide, radius};
    }
    part->colour = colour;
    part->trait = trait;
    part->kind = Kind::Limb;
}

void Sculpture::AddHead(const NearHead& head) {
    _head = &head;
    if (Part* front = Next(solids.Depth(head.at) - 0.16f)) front->trait = plain, front->kind = Kind::Head;
    if (Part* back = Next(solids.Depth(head.at) + 0.3f)) back->trait = inner, back->kind = Kind::BehindHead;
}

void Sculpture::Paint() {
    std::sort(_order.begin(), _order.begin() + long(_count), [](const auto& a, const auto& b) { return a.first > b.first; });
    PaintOutline();
    if (_stance.tints.flat.a) return;
    for (size_t i = 0; i < _count; ++i) PaintPart(_parts[_order[i].second]);
}

/// One line around all of it makes it readable on any ground; its colour tells whose side it is on.
void Sculpture::PaintOutline() {
    const Rgba flat = _stance.tints.flat;
    const bool isMe = _stance.side == Side::Me;
    const Rgba line = flat.a                      ? flat
                      : _stance.isHidden          ? Rgba(0x6FE8FF)
                      : isMe                      ? Rgba(0xBFFFF0)
                      : _stance.side == Side::Foe ? Rgba(0x2A0710)
                                                  : Rgba(0x0B1016);
    const float width = (isMe && !flat.a ? 1.9f : 1.6f) * std::min(1.f, 0.3f + solids.Scale() / 75);  // thinner from afar
    for (size_t i = 0; i < _count; ++i) {
        const Part& part = _parts[_order[i].second];
        if (part.trait & inner) continue;
        if (part.kind == Kind::Limb)
            solids.Rim(part.Balls(), width, line);
        else
            PaintHeadRim(solids, *_head, width, line);
    }
}

void Sculpture::PaintPart(const Part& part) {
    if (_stance.isHidden && part.kind != Kind::Limb) return;
    if (_stance.isHidden) return solids.Rim(part.Balls(), 0, part.trait & glowing ? Rgba(0x3FA8C0) : Rgba(0x123644));
    if (part.kind != Kind::Limb) return PaintHead(solids, *_head, part.kind == Kind::BehindHead);
    if (part.trait & glowing) return solids.Rim(part.Balls(), 0, part.colour);
    solids.Hull(part.Balls(), part.colour, !isNear ? 1 : part.count > 2 ? 0.4f : 0.62f);
    if (isNear && part.trait == plain && part.balls[0].radius > 0.03f) solids.Gloss(part.Balls(), part.colour);
}

}  // namespace Platform::People
