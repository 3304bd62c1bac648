/*
 * Keeps one style for each owner in a table indexed by the owner's number. The table is built from
 * three base styles at the first call and then stays unchanged, so the returned reference holds
 * for the rest of the program and callers may keep it.
 */
#include "battle/view/ownerStyle.h"

#include "core/Common.h"

#include <array>

namespace {

constexpr const char *redBadge = "Red_0000_-s---1", *blueBadge = "blue_0000_-s---1";
constexpr const char *redGround = "Red_0001_-----x---1------2", *blueGround = "blue_0001_-----x---1------2";

}  // namespace

const OwnerStyle& ownerStyle(Common::Owner owner) {
  static const OwnerStyle blue{.color = Common::PLAYER_COLOR,
                               .detailColor = {0, 186 / 255.0f, 1, 1},
                               .detailTab = "mission_blue_tap",
                               .card = "Char_panel_blue",
                               .cardBadge = blueBadge,
                               .orderBadge = blueBadge,
                               .orderGround = blueGround,
                               .damageBar = "UI_combat_blue_bar",
                               .damageCaption = "UI_combat_DMG_B",
                               .hitRate = "UI_combat_blue_aims",
                               .pilotFrame = "UI_combat_bg_blue"};
  // Has its own colours, card and fight sprites, but shares the blue badges and the blue ground in
  // the order of action.
  static const OwnerStyle green{.color = Common::FRIEND_COLOR,
                                .detailColor = {18 / 255.0f, 1, 0, 1},
                                .detailTab = "mission_green_tap",
                                .card = "Char_panel_Green",
                                .cardBadge = blueBadge,
                                .orderBadge = blueBadge,
                                .orderGround = blueGround,
                                .damageBar = "UI_combat_green_bar",
                                .damageCaption = "UI_combat_DMG_G",
                                .hitRate = "UI_combat_green_aims",
                                .pilotFrame = "UI_combat_bg_green"};
  static const OwnerStyle red{.color = Common::ENEMY_COLOR,
                              .detailColor = {1, 0, 0, 1},
                              .detailTab = "mission_red_tap",
                              .card = "Char_panel_red",
                              .cardBadge = redBadge,
                              .orderBadge = redBadge,
                              .orderGround = redGround,
                              .damageBar = "UI_combat_red_bar",
                              .damageCaption = "UI_combat_DMG_R",
                              .hitRate = "UI_combat_red_aims",
                              .pilotFrame = "UI_combat_bg_red"};
  // The position is the numeric value of Common::Owner, so a change to that enumeration must be
  // matched here. Values 0 and 1 are blue, 2 is green, 3 and 4 are red.
  static const std::array<OwnerStyle, 5> styles = [] {
    std::array all{blue, blue, green, red, red};
    // Owner 0 otherwise looks like owner 1; the null card tells the caller that no particular
    // ground is asked for.
    all[0].card = nullptr;
    // Owner 4 is red everywhere except for its badge on cards.
    all[4].cardBadge = blueBadge;
    return all;
  }();
  // A negative value turns into a huge index, so the one comparison below catches numbers on
  // either side of the table and answers the style of owner 0.
  const auto index = static_cast<size_t>(owner);
  return index < styles.size() ? styles[index] : styles[0];
}
