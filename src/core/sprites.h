// Sprite names by a number from data. Ask with `at`, which refuses a number that has none.
#pragma once

#include <array>

namespace Common {

// By rarity.
inline constexpr std::array RareFrame{"UI_D_frame", "UI_C_frame", "UI_B_frame",
                                      "UI_A_frame", "UI_S_frame", "UI_SS_frame"};
// By rarity.
inline constexpr std::array PRareFrame{"Plan_D", "Plan_C", "Plan_B", "Plan_A", "Plan_S", "Plan_SS"};
// By blueprint creation rarity.
inline constexpr std::array CreateRare{"design_book_icon_norm", "design_book_icon_rare"};
// By reform stage.
inline constexpr std::array Reform{"", "Reform_I", "Reform_II", "Reform_III"};
// By reinforcement count.
inline constexpr std::array ReinNum{"Rein_empty", "Rein_01", "Rein_02", "Rein_03", "Rein_04"};
// By rarity.
inline constexpr std::array RareText{"UI_D_text", "UI_C_text", "UI_B_text",
                                     "UI_A_text", "UI_S_text", "UI_SS_text"};
// By rarity.
inline constexpr std::array AsmRareBG{"output_20171108_0000_Layer-1", "output_20171108_0000_Layer-1",
                                      "output_20171108_0002_Layer-3", "output_20171108_0003_Layer-4",
                                      "output_20171108_0004_Layer-5", "output_20171108_0001_5-4-copy"};
// By pilot growth type.
inline constexpr std::array GrowIcon{"Growicon_0", "Growicon_1", "Growicon_2",
                                     "Growicon_3", "Growicon_4", "Growicon_5"};
// By energy type.
inline constexpr std::array WeaponType01{"-", "energy_typeA", "energy_typeB"};
// By weapon category.
inline constexpr std::array WeaponBigGroup{"-",
                                           "Weapon_typeA",
                                           "Weapon_typeB",
                                           "Weapon_typeC",
                                           "Weapon_typeD",
                                           "Weapon_typeE",
                                           "Weapon_typeF",
                                           "Weapon_typeG",
                                           "Weapon_typeH",
                                           "Weapon_typeI",
                                           "Weapon_typeJ"};
// By item level - 1.
inline constexpr std::array PlusIcon{"",         "UI_Plus1", "UI_Plus2", "UI_Plus3", "UI_Plus4", "UI_Plus5",
                                     "UI_Plus6", "UI_Plus7", "UI_Plus8", "UI_Plus9", "UI_Max"};
// By war rating rank.
inline constexpr std::array PVPWarRatingsIcon{
    "Rank_E",     "Rank_EPlus", "Rank_D",     "Rank_DPlus", "Rank_C",     "Rank_CPlus", "Rank_B",
    "Rank_BPlus", "Rank_A",     "Rank_APlus", "Rank_S",     "Rank_SPlus", "Rank_SPlus", "Rank_SPlus"};
// By nation.
inline constexpr std::array CountryIcon{"Nation_Unknow", "Nation_PKU", "Nation_UST"};
// By rarity of a dropped item.
inline constexpr std::array DropEffPrefabName{
    "effect_00drop_item_blue",   "effect_00drop_item_blue", "effect_00drop_item_blue",
    "effect_00drop_item_silver", "effect_00drop_item",      "effect_00drop_item",
    "effect_00drop_item",        "effect_00drop_item",      "effect_00drop_item",
    "effect_00drop_item",        "effect_00drop_item"};

}  // namespace Common
