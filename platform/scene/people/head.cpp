#include "platform/scene/people/head.h"

#include <array>

#include "platform/scene/people/face.h"
#include "platform/scene/people/hair.h"

namespace Platform::People {
namespace {

constexpr Ring rings[] = {{.176f, .0f, -.015f},  {.165f, .06f, -.015f}, {.14f, .097f, -.015f},  {.1f, .13f, -.015f},  {.025f, .15f, -.014f},
                          {-.04f, .139f, .002f}, {-.09f, .112f, .026f}, {-.135f, .083f, .042f}, {-.17f, .046f, .05f}, {-.187f, .0f, .05f}};

constexpr Features faces[faceCount] = {{1, 0, 1, 1, 1, 0, 0x4FB4D8},
                                       {0.9f, 0.12f, 1.35f, 1.2f, 1.1f, 0.009f, 0x8A5A2E},
                                       {1.1f, -0.1f, 0.75f, 0.8f, 0.86f, -0.007f, 0x5FBE72},
                                       {0.95f, 0.3f, 0.9f, 0.9f, 0.95f, -0.002f, 0x6A4630},
                                       {0.86f, -0.16f, 1.55f, 1.35f, 1.2f, 0.005f, 0x9AA6B8}};

std::array<Ball, 5> Skull(const NearHead& head) {
    const float jaw = (head.isWoman ? 0.012f : 0.03f) + FeaturesOf(head.face).jaw;
    const float s = head.size;
    return {Ball{head({0, .025f, -.015f}), .151f * s},
            {head({.022f, -.045f, .008f}), .118f * s},
            {head({-.022f, -.045f, .008f}), .118f * s},
            {head({jaw, -.12f, .052f}), .06f * s},
            {head({-jaw, -.12f, .052f}), .06f * s}};
}

/// What covers the head: a hat, or else hair.
const HairStyle& TopOf(const NearHead& head) {
    return !head.hat.a ? StyleOf(head.isWoman, head.style) : head.hasHood ? hoodShape : capShape;
}

/// Roughly what hair covers, for what is behind it and for the line around it.
std::array<Ball, 2> Scalp(const NearHead& head, const HairStyle& style) {
    const float r = (0.152f + style.off) * head.size;
    if (style.isShaved)
        return {Ball{head({0, 0.03f, -0.014f}), 0.15f * head.size},
                {head({0, 0.068f + style.lift * 0.5f, 0.005f}), std::min(r * 0.86f, 0.128f * head.size)}};
    return {Ball{head({0, 0.046f, -0.014f}), r}, {head({0, 0.055f + style.lift * 0.8f, 0.02f}), r * 0.9f}};
}

/// What hangs to the sides and behind.
std::array<Ball, 6> Fall(const NearHead& head, const HairStyle& style) {
    std::array<Ball, 6> fall;
    const float r = 0.152f + style.off;
    for (size_t i = 0; i < 3; ++i) {
        const float turn = float(90 + 90 * i) * degree, edge = style.edge[3 + 3 * i] * 0.01f;
        for (const bool isLow : {false, true}) {
            const float out = r * 0.93f * (edge > -0.05f ? 0.8f : isLow ? 1 + style.wide : 1);
            fall[i * 2 + isLow] = {head({out * std::sin(turn), isLow ? std::min(0.f, edge + 0.012f) : 0, -0.014f + out * std::cos(turn)}),
                                   0.012f * head.size};
        }
    }
    return fall;
}

}  // namespace

/// From 1; any other number has the first face.
const Features& FeaturesOf(uint8_t face) { return faces[face && face <= faceCount ? face - 1 : 0]; }

Ring RingAt(float y) {
    size_t i = 0;
    while (i + 2 < std::size(rings) && rings[i + 1].y > y) ++i;
    const float t = std::clamp((rings[i].y - y) / (rings[i].y - rings[i + 1].y), 0.f, 1.f);
    return {y, rings[i].radius + (rings[i + 1].radius - rings[i].radius) * t, rings[i].ahead + (rings[i + 1].ahead - rings[i].ahead) * t};
}

void PaintHead(Solids& solids, const NearHead& head, bool behind) {
    const HairStyle& style = TopOf(head);
    const bool hasHair = head.hat.a || head.style != 255;
    NearHead top = head;
    if (head.hat.a) top.hair = head.hat;
    const auto extras = [&] {
        for (const auto& extra : style.extras) {
            if (extra.ra <= 0 || !hasHair) continue;
            const std::array balls{Ball{head(extra.a), extra.ra * head.size}, Ball{head(extra.b), extra.rb * head.size}};
            if ((solids.Depth(balls[0].at) > solids.Depth(head({}))) != behind) continue;
            solids.Hull(balls, top.hair, 0.8f);
            solids.Gloss(balls, top.hair);
        }
    };
    if (behind) {
        if (hasHair && style.edge[0] < 16) {
            if (!style.isShaved) solids.Hull(Scalp(head, style), top.hair.Darker(0.5f), 0.4f);
            if (style.edge[6] <= -10) solids.Hull(Fall(head, style), top.hair.Darker(0.5f), 0.4f);
            PaintHair(solids, top, style, true);
        }
        return extras();
    }
    const auto skull = Skull(head);
    const Rgba skin = head.skin.Mixed(0xC06A50, 0.1f).Darker(0.05f);
    for (const float side : {1.f, -1.f}) {
        const std::array ear{Ball{head({.146f * side, .012f, -.006f}), .026f * head.size},
                             Ball{head({.14f * side, -.035f, .004f}), .017f * head.size}};
        solids.Hull(ear, skin.Darker(0.08f), 0.5f);
    }
    solids.Hull(skull, skin, 0.5f);
    const Vec3 way = solids.Eye() - head.at;
    if (way.Dot(head.ahead) > 0.12f * way.Length()) {
        PaintFace(solids, head);
        if (head.beard && head.beard != 255 && !head.isWoman) PaintBeard(solids, head);
    }
    if (hasHair) {
        if (style.isShaved) PaintHair(solids, top, style, false, true);
        if (style.edge[0] < 16) PaintHair(solids, top, style, false);
    }
    extras();
    if (way.Dot(head.ahead) > 0.12f * way.Length() && head.glasses && head.glasses != 255) PaintGlasses(solids, head);
}

void PaintHeadRim(Solids& solids, const NearHead& head, float width, Rgba colour) {
    solids.Rim(Skull(head), width, colour);
    if (!head.hat.a && head.style == 255) return;
    const HairStyle& style = TopOf(head);
    const float s = head.size;
    solids.Rim(Scalp(head, style), width, colour);
    for (const auto& extra : style.extras)
        if (extra.ra > 0) solids.Rim(std::array{Ball{head(extra.a), extra.ra * s}, Ball{head(extra.b), extra.rb * s}}, width, colour);
    if (style.edge[6] <= -10) solids.Rim(Fall(head, style), width, colour);
}

}  // namespace Platform::People
