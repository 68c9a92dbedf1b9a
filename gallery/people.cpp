#include <array>

#include "Game/figures/characters.h"
#include "Game/figures/mesh_extension.h"
#include "gallery/exhibit.h"
#include "platform/scene/effects.h"
#include "platform/scene/person.h"
#include "platform/scene/props.h"
#include "platform/scene/solids.h"
#include "zorva_core/spaces/color_info.h"

namespace Gallery {
namespace {

/// Someone in some of all that can be worn.
Person Outfit(int which) {
    static const auto colors = [] {
        auto all = std::make_unique<Zorva::Space<Zorva::ColorInfo>>(Velmora::Tick::Zero);
        for (const char* name : {"black_gray", "scarlet_black", "turquoise_white", "olive_black", "cobalt_blue_fuchsia", "gold_violet",
                                 "steel_gray_chrome", "emerald_green_white", "orange_lemon_yellow", "crimson_light_blue"})
            all->Ensure(uint32_t(all->Count() + 1)).Set(Zorva::ColorInfo::ident, {.name = name});
        return all;
    }();
    const auto n = uint8_t(which);
    Game::PartsIndices parts{.head = {uint8_t(n % 5), uint8_t(n % 6)}, .hair = {uint8_t(n % 10), n}, .beard = {uint8_t(n % 6), n}};
    for (size_t slot = Game::firstDressSlot; slot <= Game::lastDressSlot; ++slot) {
        constexpr uint8_t cuts[] = {4, 6, 3, 4, 3};
        parts.bodyparts[slot] = n % cuts[slot - Game::firstDressSlot];
        parts.bodypartColors[slot] = uint16_t((n + slot / 2) % 10 + 1);
    }
    return Game::MeshExtension::Dress(parts, n % 2 == 0, n % 4 > 1, *colors);
}

struct Row {
    std::string_view key;
    Motion motion;
    Arm arm = Arm::None;
    uint8_t variant = 0;
    float turn = 200;
    float pace = 0, course = 0, hitFrom = 0;
};

/// As an arena shows someone, but larger.
void PaintCell(Painter& painter, const Rect& box, std::string_view key, const Stance& stance, float turn, float distance, float pitch,
               float shift = 0) {
    Camera camera{.pose = Pose::Towards({0, 0.85f, 0}, 0, pitch, distance)};
    Solids solids(painter, camera, box);
    solids.Stand({});
    solids.Face(std::array{Vec3{-1.6f, 0, -1.6f}, Vec3{1.6f, 0, -1.6f}, Vec3{1.6f, 0, 1.6f}, Vec3{-1.6f, 0, 1.6f}}, 0x4A5462, 0x3C4552);
    for (int i = -2; i < 3; ++i) {  // marks that pass as it goes
        const float z = std::remainder(float(i) * 0.7f - shift, 3.5f);
        const float a = turn * 0.01745f;
        const Vec3 middle{std::sin(a) * z, 0.005f, std::cos(a) * z}, side{std::cos(a) * 0.35f, 0, -std::sin(a) * 0.35f};
        if (shift != 0) solids.Line(middle - side, middle + side, 0.03f, Rgba(0x8A97A8, 0.8f));
    }
    solids.Stand({}, turn);
    PaintFigureShadow(solids, key, stance);
    solids.Stand({}, turn, {1.05f, 1.05f, 1.08f});
    PaintFigure(solids, key, stance);
}

/// A row for each motion, from its start to its end.
Exhibit Strip(std::string name, std::vector<Row> rows, float distance = 4.4f, int columns = 14, int width = 134, int height = 190) {
    return Hang(std::move(name), {columns, int(rows.size()), width, height, [=](Painter& painter, const Rect& box, int column, int row) {
                                      const Row& r = rows[size_t(row)];
                                      const bool loops = r.motion == Motion::Walk || r.motion == Motion::Run || r.pace > 0;
                                      const float part = float(column) / float(loops ? columns : columns - 1),
                                                  pace = r.motion == Motion::Run    ? 2.f
                                                         : r.motion == Motion::Walk ? 1.f
                                                                                    : r.pace;
                                      Stance stance{.now = r.motion,
                                                    .part = part,
                                                    .arm = r.arm,
                                                    .seed = uint32_t(row + 3),
                                                    .variant = r.variant,
                                                    .pace = r.pace,
                                                    .steps = part,
                                                    .course = r.course};
                                      stance.hitFrom = r.hitFrom;
                                      if (r.hitFrom != 0 && r.motion != Motion::Hit) stance.hit = part * 2.4f;
                                      PaintCell(painter, box, r.key, stance, r.turn, distance, 30,
                                                pace > 0 && r.course == 0 ? part * StrideOf(r.key, pace) : 0);
                                  }});
}

/// People as an arena shows them, in a row for each kind: standing, walking, striking, reloading, beaten and fallen.
struct Kind {
    std::string_view key;
    Arm arm;
    uint32_t seed;
};
constexpr Kind kinds[] = {
    {"Player/Male", Arm::Katana, 0},
    {"Player/Female", Arm::Pistol, 0},
    {"Mobs/Punk_Male", Arm::Knuckles, 1},
    {"Mobs/Punk_Fem_Aug", Arm::Knife, 2},
    {"Mobs/Punk_Big", Arm::Bat, 3},
    {"Mobs/Stormer_Male", Arm::Pistol, 4},
    {"Mobs/Stormer_Fem", Arm::Smg, 5},
    {"Mobs/Stormer_Big", Arm::Bat, 6},
    {"Mobs/Scammer_Male_Aug", Arm::Knuckles, 7},
    {"Mobs/Scammer_Fem", Arm::Pistol, 8},
    {"Mobs/Scammer_Big", Arm::Shotgun, 9},
    {"Mobs/Constructor_Male", Arm::Bat, 10},
    {"Mobs/Constructor_Big", Arm::Cannon, 11},
    {"Mobs/Swat", Arm::Rifle, 12},
    {"Mobs/Scientist", Arm::None, 13},
    {"Mobs/Citizen", Arm::Cola, 14},
    {"Mobs/Citizen_Fem", Arm::Sniper, 15},
    {"Mobs/Robot", Arm::None, 16},
    {"Mobs/Dog", Arm::None, 17},
    {"Mobs/Robodog", Arm::None, 18},
    {"Mobs/Drone", Arm::None, 19},
    {"Mobs/Kay", Arm::None, 1},
    {"Mobs/Tess", Arm::None, 1},
    {"Mobs/Vera", Arm::None, 1},
    {"Mobs/Boris", Arm::None, 1},
    {"Mobs/Viktor", Arm::None, 1},
    {"Mobs/Keruck", Arm::None, 1},
    {"Mobs/Swampy", Arm::None, 1},
    {"Mobs/Lucius", Arm::None, 1},
    {"Mobs/Assistant_01", Arm::Rifle, 1},
    {"Mobs/Downtown_Guard", Arm::None, 1},
    {"Mobs/Courier", Arm::None, 1},
    {"Mobs/Archangel", Arm::None, 1},
};
constexpr Stance doings[] = {
    {.now = Motion::Idle, .part = 0.1f},   {.now = Motion::Idle, .part = 0.1f, .pace = 1, .steps = 0.3f},
    {.now = Motion::Guard, .part = 0.2f},  {.now = Motion::Strike, .part = 0.5f},
    {.now = Motion::Reload, .part = 0.5f}, {.now = Motion::Stunned, .part = 0.1f},
    {.now = Motion::Beaten, .part = 0.2f}, {.now = Motion::Dead, .part = 1},
};

Exhibit Crowd(std::string name, std::span<const Kind> shown) {
    return Hang(std::move(name),
                {int(std::size(doings)), int(shown.size()), 120, 104, [shown](Painter& painter, const Rect& box, int column, int row) {
                     const Kind& kind = shown[size_t(row)];
                     Stance stance = doings[column];
                     const bool isPlayer = kind.key.starts_with("Player/");
                     const bool hasGun = kind.arm >= Arm::Pistol || kind.key == "Mobs/Drone";
                     if (hasGun && stance.now == Motion::Guard) stance.now = Motion::Aim;
                     if (hasGun && stance.now == Motion::Strike) stance.now = Motion::Shoot, stance.part = 0.1f;
                     stance.arm = kind.arm;
                     stance.seed = kind.seed;
                     stance.side = isPlayer ? Side::Me : Side::Foe;
                     stance.variant = uint8_t(row);
                     stance.tints =
                         isPlayer ? Outfit(row + 3).tints : Game::MeshExtension::DressMob(Game::CharacterOf(kind.key), kind.seed);
                     PaintCell(painter, box, kind.key, stance, 215, 6.2f, 42);
                 }});
}

}  // namespace

std::vector<Exhibit> People() {
    const char *man = "Player/Male", *woman = "Player/Female", *punk = "Mobs/Punk_Male";
    return {
        Crowd("crowd_gangs", std::span(kinds).first(14)),
        Crowd("crowd_others", std::span(kinds).subspan(14)),
        Hang("crowd_outfits", {8, 3, 120, 120,
                               [](Painter& painter, const Rect& box, int column, int row) {  // one man in all that he has
                                   constexpr Stance stances[] = {
                                       {.now = Motion::Idle, .part = 0.1f, .arm = Arm::Rifle, .side = Side::Me},
                                       {.now = Motion::Aim, .arm = Arm::Rifle, .side = Side::Me, .pace = 1.6f, .steps = 0.4f},
                                       {.now = Motion::Sneak, .side = Side::Me, .isHidden = true, .pace = 1, .steps = 0.2f}};
                                   Stance stance = stances[row];
                                   stance.tints = Outfit(column * 2).tints;
                                   stance.tints.arm = stance.tints.clothes[size_t(Clothing::Gloves)].paints;
                                   PaintCell(painter, box, "Player/Male", stance, column % 2 ? 215 : 150, 5.6f, 42);
                               }}),
        Strip("strip_1_walks", {{man, Motion::Walk, Arm::None, 0, 250},
                                {woman, Motion::Run, Arm::None, 0, 250},
                                {man, Motion::Run, Arm::Rifle, 0, 215},
                                {man, Motion::Aim, Arm::Rifle, 0, 215, 1, 90},
                                {woman, Motion::Aim, Arm::Pistol, 0, 215, 1.6f, 180},
                                {punk, Motion::Walk, Arm::Bat, 0, 150}}),
        Strip("strip_2_blows",
              {{man, Motion::Strike, Arm::Katana, 0, 235},
               {man, Motion::Strike, Arm::Bat, 1, 235},
               {woman, Motion::Strike, Arm::Knife, 2, 235},
               {punk, Motion::Strike, Arm::None, 0, 235},
               {punk, Motion::Strike, Arm::Knuckles, 1, 235},
               {woman, Motion::Strike, Arm::None, 2, 235}},
              5.2f),
        Strip("strip_3_falls",
              {{man, Motion::Dead, Arm::Rifle, 0, 235},
               {man, Motion::Dead, Arm::Bat, 1, 235},
               {man, Motion::Dead, Arm::Katana, 2, 200},
               {man, Motion::Dead, Arm::Pistol, 3, 215},
               {man, Motion::Rise, Arm::None, 0, 235},
               {man, Motion::Stunned, Arm::None, 0, 200}},
              5.4f),
        Strip("strip_4_hits", {{man, Motion::Shoot, Arm::Shotgun, 0, 235},
                               {man, Motion::Shoot, Arm::Pistol, 0, 235},
                               {man, Motion::Reload, Arm::Rifle, 0, 215},
                               {man, Motion::Hit, Arm::None, 0, 215, 0, 0, 1},
                               {man, Motion::Hit, Arm::None, 0, 215, 0, 0, 90},
                               {man, Motion::Cast, Arm::None, 0, 225}}),
        Strip("strip_5_emotes", {{woman, Motion::Wave},
                                 {man, Motion::Cheer},
                                 {woman, Motion::Dance, Arm::None, 0},
                                 {man, Motion::Dance, Arm::None, 1},
                                 {woman, Motion::Talk, Arm::None, 0, 215},
                                 {man, Motion::Smoke}}),
        Strip("strip_6_more", {{man, Motion::Idle, Arm::None, 4},
                               {man, Motion::Idle, Arm::None, 5},
                               {man, Motion::Lean, Arm::None, 0, 235},
                               {woman, Motion::Facepalm},
                               {man, Motion::Angry},
                               {woman, Motion::Loot, Arm::None, 0, 225}}),
        Strip("strip_7_beasts",
              {{"Mobs/Dog", Motion::Idle, Arm::None, 1, 240},
               {"Mobs/Dog", Motion::Run, Arm::None, 0, 260},
               {"Mobs/Robodog", Motion::Strike, Arm::None, 0, 240},
               {"Mobs/Dog", Motion::Dead, Arm::None, 0, 240},
               {"Mobs/Drone", Motion::Run, Arm::None, 0, 215},
               {"Mobs/Robot", Motion::Walk, Arm::Rifle, 0, 215}},
              4.2f),
        Strip("strip_8_skills",
              {{man, Motion::Super, Arm::None, 0, 235},
               {man, Motion::Super, Arm::Bat, 1, 235},
               {man, Motion::Finish, Arm::Knife, 0, 235},
               {woman, Motion::Cast, Arm::None, 0, 225},
               {man, Motion::Cast, Arm::None, 1, 225},
               {woman, Motion::Sneak, Arm::Pistol, 0, 235, 1}},
              5.2f),
        Hang("strip_9_blends",
             {14, 4, 134, 190,
              [](Painter& painter, const Rect& box, int column, int row) {  // from one motion to another, while both go on
                  constexpr std::pair<Motion, Motion> pairs[] = {
                      {Motion::Walk, Motion::Idle}, {Motion::Run, Motion::Strike}, {Motion::Sit, Motion::Idle}, {Motion::Aim, Motion::Run}};
                  const float t = float(column) / 13;
                  PaintCell(painter, box, "Player/Male",
                            {.now = pairs[row].second,
                             .before = pairs[row].first,
                             .part = t * 0.4f,
                             .blend = t * 1.6f,
                             .arm = row == 1   ? Arm::Katana
                                    : row == 3 ? Arm::Rifle
                                               : Arm::None,
                             .seed = 4,
                             .partBefore = 0.05f},
                            235, 5, 30);
              }}),
        Strip("strip_0_near",
              {{man, Motion::Walk, Arm::None, 0, 250}, {woman, Motion::Run, Arm::None, 0, 235}, {man, Motion::Dead, Arm::None, 1, 250}},
              4.4f, 8, 230, 320),
        Hang("sheet_shower", {4, 1, 300, 380,
                              [](Painter& painter, const Rect& box, int column, int) {
                                  Camera camera{.pose = Pose::Towards({0, 1.05f, 0}, 45, 36, 6)};
                                  Solids solids(painter, camera, box);
                                  const float turn = column % 2 ? 215 : 250;
                                  solids.Stand({}, turn);
                                  if (column > 1) PaintProp(solids, "Home/Shower", 0x8A4DFF, 0x5E3A7E, 1);
                                  if (column > 1) return;
                                  PaintProp(solids, "Home/Shower", 0x3F8FB0, 0x2F6F8E, 1);
                                  PaintFigure(solids, "Player/Male", {.now = Motion::Wash, .part = 0.1f + 0.4f * float(column)});
                                  PaintEffect(solids, "Fx/Shower", {}, turn, 3, 1.3f);
                              }}),
        Hang("sheet_arms", {12, 4, 150, 215,
                            [](Painter& painter, const Rect& box, int column, int row) {
                                constexpr Motion motions[] = {Motion::Idle, Motion::Guard, Motion::Aim, Motion::Run};
                                PaintCell(painter, box, column % 2 ? "Player/Female" : "Player/Male",
                                          {.now = motions[row], .part = 0.1f, .arm = Arm(column)}, 215, 4.8f, 26);
                            }}),
        Hang("sheet_heads",
             {6, 4, 300, 300,
              [](Painter& painter, const Rect& box, int column, int row) {
                  Person person{
                      .key = row % 2 ? "Player/Female" : "Player/Male", .isClose = true, .turn = row < 2 ? -24.f : 14.f, .time = 1};
                  constexpr uint32_t hairs[] = {0x5A3422, 0x2B2530, 0xD9A23A, 0xE84F9A, 0x2FB8B0, 0xC9CCD6},
                                     skins[] = {0xF0C4A0, 0xB07B55, 0xE8B48C, 0x7C5238, 0xF0C4A0, 0xC98F66};
                  person.tints.hair = hairs[(column + row * 2) % 6];
                  person.tints.skin = skins[(column + row) % 6];
                  person.tints.style = uint8_t(column + 1);
                  person.tints.glasses = row < 2 ? 255 : uint8_t(column < 3 ? 255 : column - 2);
                  if (row == 2) person.tints.beard = uint8_t(column % 4 + 1);
                  if (row >= 2) person.feeling = Feeling(column % 4);
                  person(painter, box);
              }}),
        Hang("sheet_clothes", {8, 2, 360, 520,
                               [](Painter& painter, const Rect& box, int column, int row) {
                                   Person person = Outfit(column + row * 8);
                                   person.time = 1;
                                   person(painter, box);
                               }}),
        Hang("sheet_faces", {10, 4, 200, 220,
                             [](Painter& painter, const Rect& box, int column, int row) {
                                 Game::PartsIndices parts{.head = {uint8_t(column % 5), uint8_t((column + row) % 6)},
                                                          .hair = {uint8_t(column), uint8_t((column * 3 + row) % 13)},
                                                          .makeUp = {uint8_t(row == 3 || row == 0 ? column % 6 : 0), uint8_t(column + row)},
                                                          .beard = {uint8_t(row < 2 ? 0 : column % 6)}};
                                 static const Zorva::Space<Zorva::ColorInfo> none{Velmora::Tick::Zero};
                                 Person person = Game::MeshExtension::Dress(parts, row % 2 == 0, false, none);
                                 person.isClose = true;
                                 person.turn = row < 2 ? -20.f : 12.f;
                                 person.time = 1;
                                 person(painter, box);
                             }}),
        Hang("sheet_feelings", {4, 2, 420, 420,
                                [](Painter& painter, const Rect& box, int column, int row) {
                                    Person{.key = row ? "Player/Female" : "Player/Male",
                                           .tints = {.skin = row ? 0xE8B48C : 0xD9A27A,
                                                     .hair = row ? 0xE84F9A : 0x4A2E22,
                                                     .style = uint8_t(row ? 2 : 3),
                                                     .beard = uint8_t(row ? 0 : 1),
                                                     .glasses = 255},
                                           .isClose = true,
                                           .turn = row ? 14.f : -16.f,
                                           .time = 1,
                                           .feeling = Feeling(column)}(painter, box);
                                }}),
        Hang("sheet_large",
             {5, 2, 360, 520,
              [](Painter& painter, const Rect& box, int column, int row) {
                  constexpr Person people[] = {
                      {.key = "Player/Male", .motion = Motion::Idle, .time = 1},
                      {.key = "Player/Female", .motion = Motion::Idle, .time = 5},
                      {.key = "Mobs/Punk_Fem", .motion = Motion::Idle, .arm = Arm::Bat, .seed = 5},
                      {.key = "Mobs/Swat", .motion = Motion::Aim, .arm = Arm::Rifle},
                      {.key = "Mobs/Robot", .motion = Motion::Idle, .arm = Arm::Cannon},
                      {.key = "Player/Male", .motion = Motion::Guard, .arm = Arm::Katana, .turn = 30},
                      {.key = "Player/Female", .motion = Motion::Dance, .time = 0.2, .variant = 1, .feeling = Feeling::Smiling},
                      {.key = "Mobs/Scientist", .motion = Motion::Smoke, .seed = 9, .time = 1.6},
                      {.key = "Mobs/Dog", .motion = Motion::Idle, .turn = 40},
                      {.key = "Mobs/Drone", .motion = Motion::Idle, .turn = 30}};
                  people[row * 5 + column](painter, box);
              }}),
    };
}

}  // namespace Gallery
