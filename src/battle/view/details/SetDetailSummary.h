// The first page of a unit's details: pilot and robot with their values as the statuses change them, and all
// statuses.
#pragma once

#include "battle/view/details/IconShelf.h"
#include "core/prelude.h"

#include <string>

class StatusIcon;
class Unit;
class UnitInfo;

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

class SetDetailSummary : public Component {
 public:
  static constexpr int32_t CACHED_ICON_NUM = 28;

  Ref<engine::Picture> texturePilotIcon, textureRobotIcon;
  Ref<engine::Sprite> spriteRareBG, spriteRareText, spritePilotGrown, spritePilotReinNum;
  Ref<engine::Sprite> spriteRobotCategory, spriteRobotLandform;
  Ref<engine::ProgressBar> sliderRobotHP;
  Ref<engine::Label> labelPilotName, labelPilotLv, labelPilotNation, labelPilotAI;
  Ref<engine::Label> labelPilotMelee, labelPilotLuck, labelPilotDef, labelPilotShoot, labelPilotMana,
      labelPilotRespon;
  Ref<engine::Label> labelRobotName, labelRobotCurrentHP, labelRobotFullHP, labelRobotNation;
  Ref<engine::Label> labelRobotDexterity, labelRobotComputer, labelRobotMovement;
  Ref<engine::Label> labelRobotPenetration, labelRobotBlast, labelRobotCutOff, labelCost;
  Ref<engine::Label> AICaption, HPCaption, NationCaption, MeleeCaption, LuckCaption, DefCaption, ShotCaption,
      ManaCaption, RespondCaption;
  Ref<Object> cacheRoot;
  Ref<engine::Grid> gridStatus;

  void Setup(Unit& u);

  // "62([00FF00]12[-])": what it is now, and by how much that is more or less than the base value. Without a
  // colour the number keeps that of its label.
  static std::string SetNumString(const std::string& colour, int32_t baseNum, int32_t curNum);
  static std::string SetNumString(int32_t baseNum, int32_t curNum) {
    return SetNumString("", baseNum, curNum);
  }

  void onCreated() override;

 private:
  void UpdatePilot(const Unit& u, const UnitInfo& buffed);
  void UpdateRobot(const Unit& u, const UnitInfo& buffed);
  void UpdateStatus(Unit& u);

  IconShelf<StatusIcon> icons;
};
