// How much the weapons of a build weigh, what its parts can carry, and its weight class.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

#include <array>
#include <vector>

struct RobotInstance;

class RobotWeighPanel : public BaseCreatable<RobotWeighPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/WEIGHT_WEI";

  Ref<engine::Label> WeaponLoadLabel;
  Maybe<engine::Label> WeaponLoadLabel_b;
  Ref<engine::Sprite> WeaponLoadBG;
  Ref<engine::Sprite> L_BG, M_BG, H_BG;
  Ref<engine::Label> L_Text, M_Text, H_Text;
  Ref<Object> Load_Grid;  // a sprite for each point of capacity
  Ref<engine::Label> oriLoadLabel, newLoadLabel;
  Ref<Object> NormalPart, ComparePart;
  Event<int32_t, int32_t> onLoadChange;  // after each redraw: the weapons' weight, and the capacity

  void OninitDo() override;
  // With another build the gauge also shows what capacity this one wins or loses against it.
  void updateLoad(const RobotInstance& Temp_RI, const Ptr<RobotInstance>& ori_RI);
  static std::string getLoadNameAsLoad(int32_t load);  // the sprite of that point, from 1 on

 private:
  void showClass(int32_t capacity);

  std::vector<Ref<engine::Sprite>> Load_Sprite;
};
