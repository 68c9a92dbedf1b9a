#include <gtest/gtest.h>

#include <set>

#include "platform/paint/pictures.h"
#include "platform/paint/raster.h"
#include "platform/scene/ride/districts.h"
#include "platform/scene/road.h"

using namespace Platform;

/// Through all districts, hours, weathers and speeds, with every car at every distance.
TEST(Road, CanBePaintedAnywhere) {
    Fonts fonts;
    Pictures pictures("");
    Painter painter(fonts, pictures);
    Raster raster;
    std::vector<uint32_t> last;
    for (int i = 0; i < 48; ++i) {
        Road road{.hour = float(i % 25), .rain = float(i % 3) / 2, .eye = {float(i % 6) * 4 - 10, 1.95f, float(i) * 71.3f - 100}};
        road.angle = 55 + float(i % 19), road.speed = float(i % 10) * 6, road.time = float(i) * 1.7f;
        for (const std::string_view key :
             {"RacerCar_01", "RacerCar_02", "RacerCar_03", "RacerCarTraffic_01", "RacerCarTraffic_02", "RacerCarTraffic_03", "?"})
            for (int k = 0; k < 6; ++k)
                road.cars.push_back({.key = key,
                                     .place = {float(k) * 4 - 10, road.eye.z - 5 + float(road.cars.size()) * 2.3f},
                                     .isOncoming = k < 3,
                                     .isBraking = k == 4,
                                     .isMarked = k == 5});
        painter.Start(640, 360, 0.5f);
        road.Paint(painter, {0, 0, 1280, 720});
        raster.Paint(painter);
        EXPECT_NE(raster.Pixels(), last);
        last = raster.Pixels();
        raster.Forget();
        painter.Start(640, 360, 0.5f);
        road.Paint(painter, {0, 0, 1280, 720});
        raster.Paint(painter);
        ASSERT_EQ(raster.Pixels(), last) << "the same road looks the same each time";
    }
}

TEST(Road, LampsShineOnlyOnWhatOneSeesOfACar) {
    Fonts fonts;
    Pictures pictures("");
    Painter painter(fonts, pictures);
    const auto looks = [&](float height) {
        std::set<uint64_t> pictures;
        for (const float passing : {0.1f, 0.3f, 0.5f, 0.7f}) {  // over its bonnet and its roof
            painter.Start(640, 360, 0.5f);
            Solids solids(painter, {.pose = {{0, height, -7}}}, {0, 0, 1280, 720});
            solids.Stand({});
            PaintCar(solids, {.key = "RacerCarTraffic_02"}, {}, 1, passing);
            pictures.insert(painter.Hash());
        }
        return pictures.size();
    };
    EXPECT_EQ(looks(1.9f), 1u) << "from behind and below its roof";
    EXPECT_GT(looks(3), 2u);
}

TEST(Road, NoCarFillsThePictureAsTheEyeRunsThroughIt) {
    Fonts fonts;
    Pictures pictures("");
    Painter painter(fonts, pictures);
    const auto hash = [&](std::vector<RoadCar> others) {
        Road road{.rain = 1, .cars = {{.key = "RacerCar_01", .place = {10, 40}}}};
        road.cars.insert(road.cars.end(), others.begin(), others.end());
        painter.Start(640, 360, 0.5f);
        road.Paint(painter, {0, 0, 1280, 720});
        return painter.Hash();
    };
    for (const float z : {-0.9f, 0.5f, 3.4f})
        for (const bool isOncoming : {false, true})
            EXPECT_EQ(hash({{.key = "RacerCarTraffic_03", .place = {6, z}, .isOncoming = isOncoming}}), hash({})) << z;
}

TEST(Road, EndsWhereItShould) {
    for (const std::string_view district : {"Downtown", "Slum", "Harbour", "Suburb"})
        for (const float metres : {0.f, 300.f, 2950.f, 9000.f}) {
            const float start = StartFor(district, metres);
            EXPECT_GE(start, 0);
            EXPECT_EQ(Driving::DistrictOf(start + metres).name, district) << metres;
        }
}
