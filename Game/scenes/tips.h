#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Game {

/// What loading screens advise: "tip_3" and "tip_3.desc" are the words of the fourth one.
struct Tip {
    std::string_view icon;
    uint32_t level;  // of the player; before that it would say nothing to him

    std::string titleTerm() const;
    std::string descTerm() const { return titleTerm() + ".desc"; }
};

inline constexpr Tip tips[] = {
    {"item_burger", 1},
    {"item_sorbent", 1},
    {"item_bandaid", 1},
    {"ui_hp", 1},
    {"perk_max_charge", 1},
    {"item_perk_body", 1},
    {"item_perk_active", 10},
    {"ui_biocapsule", 1},
    {"ui_home", 1},
    {"item_gungear_2", 1},
    {"item_paint_armor", 1},
    {"ui_shower", 1},
    {"ui_charging", 1},
    {"item_seafood", 1},
    {"ui_kitchen", 1},
    {"item_kin_pistol_2", 1},
    {"item_en_pistol_3", 1},
    {"item_jacket_2", 1},
    {"item_gunbarrel", 1},
    {"item_creds", 1},
    {"perk_cypher_level", 1},
    {"ui_journal", 1},
    {"ui_perk_head", 1},
    {"ui_car", 1},
    {"perk_recycle", 1},
    {"ui_pocket", 1},
    {"item_creds", 1},
    {"ui_recycler", 1},
    {"ui_pass", 1},
    {"ui_spumpy", 1},
    {"ui_fire", 1},
    {"ui_charging", 11},
    {"ui_tv", 1},
    {"ui_emote", 1},
    {"ui_finishoff", 11},
    {"item_injector_deluxe", 1},
    {"ui_shop", 1},
    {"ui_miniquests", 1},
    {"ui_bank_best", 1},
};
inline std::string Tip::titleTerm() const { return "tip_" + std::to_string(this - tips); }

}  // namespace Game
