/*
 * Draws a build's weight against its capacity as text, as a row of points and as a weight class.
 * updateLoad does it all in one pass, and OninitDo must have collected the sprites of the points
 * before it. With a second build, the points and the two capacity labels show the difference as
 * well.
 */
#include "robots/garage/RobotWeighPanel.h"

#include "core/Common.h"
#include "rules/robots/AssemblyCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(RobotWeighPanel, WeaponLoadLabel, WeaponLoadLabel_b, WeaponLoadBG, L_BG, M_BG, H_BG, L_Text, M_Text,
          H_Text, Load_Grid, oriLoadLabel, newLoadLabel, NormalPart, ComparePart)

void RobotWeighPanel::OninitDo() {
  // The order of the sprites found here decides which point each one stands for: the first is
  // point 1.
  Load_Sprite = Load_Grid->componentsInChildren<engine::Sprite>(true);
  caption(L_Text, "[RC0001]");
  caption(M_Text, "[RC0002]");
  caption(H_Text, "[RC0003]");
}

std::string RobotWeighPanel::getLoadNameAsLoad(int32_t load) {
  return load <= Common::ROBOT_CAT_Light    ? "weight-counter_0007_Shape-3-copy"
         : load <= Common::ROBOT_CAT_MIDDLE ? "weight-counter_0009_Shape-3-copy-3"
                                            : "weight-counter_0010_Shape-3-copy-4";
}

void RobotWeighPanel::updateLoad(const RobotInstance& Temp_RI, const Ptr<RobotInstance>& ori_RI) {
  const auto [weight, capacity] = AssemblyCommon::RobotgetLoad(Temp_RI);
  const int32_t oldCapacity = ori_RI ? AssemblyCommon::RobotgetLoad(*ori_RI).Value : 0;
  NormalPart->setActive(!ori_RI);
  ComparePart->setActive(ori_RI != nullptr);

  // A weight equal to the capacity still fits: 10/10 stays white, 11/10 turns red.
  const bool isTooMuch = capacity < weight;
  // The second label is optional, so the list may hold an empty reference, which the loop passes
  // over.
  for (const Ref<engine::Label>& label : {WeaponLoadLabel, Ref<engine::Label>(WeaponLoadLabel_b)}) {
    if (!label) continue;
    label->text = std::to_string(weight) + "/" + std::to_string(capacity);
    label->color = isTooMuch ? engine::Color(1, 0, 0, 1) : engine::Color(1, 1, 1, 1);
  }
  WeaponLoadBG->sprite = isTooMuch ? "weight_red" : "weight_blue";
  showClass(capacity);

  // With capacities 5 and 7, points 1 to 5 get their class sprite, 6 and 7 the sprite for the
  // difference, and the rest the last one. It looks the same whichever build has the 7; the labels
  // below tell which. Without a second build both ends are equal and no difference shows.
  const auto [least, most] = std::minmax(capacity, ori_RI ? oldCapacity : capacity);
  for (int32_t point = 1; const auto& sprite : Load_Sprite) {
    // The sprite goes by the point, not by the total, so a long bar passes through the looks of
    // the lighter classes first.
    sprite->sprite = point <= least  ? getLoadNameAsLoad(point)
                     : point <= most ? "weight-counter_0008_Shape-3-copy-2"
                                     : "weight-counter_0011_Shape-3";
    ++point;
  }
  oriLoadLabel->text = std::to_string(oldCapacity);
  newLoadLabel->text = std::to_string(capacity);
  onLoadChange(weight, capacity);
}

void RobotWeighPanel::showClass(int32_t capacity) {
  constexpr float dim = 0.3f;
  // The class comes from what the build can carry, not from what its weapons weigh. A capacity
  // exactly on a limit belongs to the lighter class, as in getLoadNameAsLoad; keep the two alike.
  const size_t own = capacity <= Common::ROBOT_CAT_Light ? 0 : capacity <= Common::ROBOT_CAT_MIDDLE ? 1 : 2;
  const std::array grounds{L_BG, M_BG, H_BG};
  const std::array texts{L_Text, M_Text, H_Text};
  for (size_t i = 0; i < grounds.size(); ++i) {
    grounds[i]->setAlpha(i == own ? 1 : dim);
    texts[i]->setAlpha(i == own ? 1 : dim);
  }
}
