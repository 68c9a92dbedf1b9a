#pragma once
#include <string_view>
#include <utility>

#include "Game/scenes/city_places.h"

/// The game's places with a fight in each, and sheets of all that stands in places. Besides the lines of a tableau there are numbers that
/// fly:
///   number TEXT x y z COLOUR size
namespace Gallery {
constexpr std::pair<std::string_view, std::string_view> places[] = {
    {"1_street", Game::CityPlaces::street},
    {"2_home", R"(
mood Home
look 0.4 0.6 15.5
room planks -6 -5 8 10
room tiles 2 -5 5 10
room carpet -6 -11 8 5.9 0
mark 0x8E4A5B -4.6 -2.9 4.4 3.2
mark 0xA86272 -4.3 -2.6 3.8 2.6
wall x -6 5 2.7 #n#n
wall x 2 5 2.7 #D#
wall z 7 -5 2.7 #nnn#
wall z 2 1 1.1 ##
wall x -6 -5 2.7 #D##
lamp 0xFFC07A -2.4 2.3 -1.4 5.2 0.9
lamp 0x8FE4FF 4.6 2.3 0.6 4.6 0.7
lamp 0xFF8A5A -4.9 1.2 3.8 2.6 0.8
body Home/Locker -5 4.5 180 0x4F7F98
body Home/Armory -1.6 4.4 180 0x5D6FA8
body Home/Bed -5 1.6 90 0xB0506A
body Home/Sofa -2.4 -3.9 0 0x3F7F78
body Home/Tv -2.5 0.7 180
body Home/Table -2.4 -1.4 0 0x9A6B45
body Home/Computer 0.7 4.3 180 0x46586A
body Home/Plant 1.4 2.9 0 0xC2622F
body Home/Kitchen 6.5 -2.4 270 0x5E87A0
body Home/Fridge 6.5 -0.2 270
body Home/Shower 6.2 4.2 180
body Home/Vault 3 4.3 180
body Home/Recycler 6.2 1.8 270 0x6A8F4E
agent Player/Female -0.6 -0.6 60 Cast None Me 0.5 0.9
agent Mobs/Swat 3.4 1.2 240 Stunned Rifle Foe 0.2 0.6
agent Mobs/Swat 1.2 -3.6 320 Shoot Smg Foe 0.4 0.9
agent Mobs/Swat 4.6 -2.4 280 Run Shotgun Foe 0.3 1
fx Stun 3.4 0 1.2 0 0.6
fx Bolt 1.5 0 0.3 0 0.12
fx Shield -0.6 0 -0.6 0 1.3
fx Muzzle 0 0 0 0 0.03
number STUN 3.4 2.6 1.2 0xFFE07A 24
number 64 1.6 2.1 0.3 0xC9B0FF 26
)"},
    {"3_club", Game::CityPlaces::club},
    {"4_office", Game::CityPlaces::office},
    {"5_carpark", Game::CityPlaces::carpark},
    {"6_slum", Game::CityPlaces::slum},
    {"sheet_props", R"(
mood Sheet
look 0 0 25
room tiles -20 -20 40 40
lamp 0xFFF2E0 0 9 0 16 0.55
body Home/Locker -2.29 9.31 200 0x4F7F98
body Chests/Chest_01 -0.84 7.86 200 0xB0803A
body Chests/Atm 0.61 6.41 200 0x2F6FB0
body Chests/Vending_01 2.06 4.96 200 0xB03A5B
body Street/Bench 3.51 3.51 200 0x5E87A0
body Home/Bed 4.96 2.06 200 0x6A8F4E
body Home/Shower 6.41 0.61 200 0x8A4DFF
body Home/Computer 7.86 -0.84 200 0xC2622F
body Street/Barrel 9.31 -2.29 200 0x4F7F98
body Home/Plant -4.48 7.11 200 0xB0803A
body Street/Barrier -3.03 5.66 200 0x2F6FB0
body Chests/Dumpster_01 -1.58 4.21 200 0xB03A5B
body Home/Fridge -0.13 2.76 200 0x5E87A0
body Home/Kitchen 1.32 1.32 200 0x6A8F4E
body Home/Armory 2.76 -0.13 200 0x8A4DFF
body Home/Recycler 4.21 -1.58 200 0xC2622F
body Home/Capsule 5.66 -3.03 200 0x4F7F98
body Home/Charger 7.11 -4.48 200 0xB0803A
body Home/Vault -6.68 4.92 200 0x2F6FB0
body Home/Painter -5.23 3.47 200 0xB03A5B
body Home/Sofa -3.78 2.02 200 0x5E87A0
body Home/Table -2.33 0.57 200 0x6A8F4E
body Office/Desk -0.88 -0.88 200 0x8A4DFF
body Club/Speaker 0.57 -2.33 200 0xC2622F
body Club/Bar 2.02 -3.78 200 0x4F7F98
body Office/Rack 3.47 -5.23 200 0xB0803A
body Street/Crate 4.92 -6.68 200 0x2F6FB0
body Street/Cone -8.87 2.73 200 0xB03A5B
body Street/Pillar -7.42 1.28 200 0x5E87A0
body Home/Tv -5.97 -0.17 200 0x6A8F4E
body Mobs/Drone -4.52 -1.62 200 0x8A4DFF
body Mobs/Robodog -3.07 -3.07 200 0xC2622F
body Street/Stall 20 20 0
body Chests/MobDrop -1.62 -4.52 200 0x4F7F98
body Cars/Car_01 -0.17 -5.97 235 0xB0803A
)"},
    {"sheet_figures", R"(
mood Sheet
look 0 0.3 21
room slabs -20 -20 40 40
lamp 0xFFF2E0 0 9 0 16 0.55
agent Player/Male -2.83 7.07 205 Idle Pistol Me 0 1
agent Player/Female -1.41 5.66 205 Aim Smg Me 0 1
agent Mobs/Punk_Male 0.00 4.24 205 Guard Knife Foe 0 1
agent Mobs/Punk_Fem 1.41 2.83 205 Idle Bat Foe 0 1
agent Mobs/Punk_Big 2.83 1.41 205 Guard Knuckles Foe 0 1
agent Mobs/Stormer 4.24 0.00 205 Idle Rifle Foe 0 1
agent Mobs/Scammer 5.66 -1.41 205 Idle Pistol Foe 0 1
agent Mobs/Swat 7.07 -2.83 205 Aim Rifle Foe 0 1
agent Mobs/Constructor -4.95 4.95 205 Guard Bat Foe 0 1
agent Mobs/Scientist -3.54 3.54 205 Idle None Neutral 0 1
agent Mobs/Robot -2.12 2.12 205 Aim Shotgun Foe 0 1
agent Mobs/Kay -0.71 0.71 205 Idle None Neutral 0 1
agent Player/Male 0.71 -0.71 205 Walk Rifle Me 0.0 1
agent Player/Male 2.12 -2.12 205 Run Rifle Me 0.0 1
agent Player/Male 3.54 -3.54 205 Strike Katana Me 0.33 1
agent Player/Male 4.95 -4.95 205 Strike Katana Me 0.62 1
agent Player/Male -7.07 2.83 190 Shoot Shotgun Me 0.5 1
agent Player/Male -5.66 1.41 190 Reload Rifle Me 0.33 1
agent Player/Male -4.24 0.00 190 Cast None Me 0.4 1
agent Player/Male -2.83 -1.41 190 Hit Bat Me 0 1
agent Player/Male -1.41 -2.83 190 Stunned None Me 0 1
agent Player/Male 0.00 -4.24 190 Sit None Me 0 1
agent Player/Male 1.41 -5.66 190 Dance None Me 0 1
agent Player/Male 2.83 -7.07 190 Dead None Me 1 1
)"},
};
}  // namespace Gallery
