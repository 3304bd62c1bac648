// The robot's page of a unit's details: its four parts, and what the chosen one is worth.
#pragma once

#include "battle/view/details/IconShelf.h"
#include "core/prelude.h"

class OneDetailPartIcon;
class SkillIcon;
class Unit;
struct RobotPartsDSData;

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class SetDetailRobot : public Component {
 public:
  static constexpr int32_t CACHED_ICON_NUM = 5;

  Ref<engine::Label> labelHeader, labelName, labelCost, labelWeigth, labelMovement, labelNation, labelHP;
  Ref<engine::Label> labelComputer, labelDexterity, labelPenetration, labelBlast, labelCutOff;
  Ref<engine::Sprite> spriteRare, spriteLandform;
  Ref<Object> cacheRoot;
  Ref<engine::Grid> gridSkill;
  Ref<OneDetailPartIcon> backIcon, uppearIcon, armIcon, lowerIcon;

  void Setup(Unit& u);  // shows the backpack first

  void onCreated() override;

 private:
  void SetupPartDetail(const RobotPartsDSData& row, int32_t partLevel);
  void showSkill(int64_t skillID);

  Ref<Unit> linkedUnit;
  IconShelf<SkillIcon> icons;
};
