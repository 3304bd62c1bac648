// A unit's card: a robot with its pilot, its power and its weapons. It shows a place of a team of the
// player's, a robot that somebody lends, or the helper that a quest brings.
//
// On the player's own places he chooses how the unit fights when nobody commands it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"
#include "ui/widgets/pilotMarks.h"

#include <array>
#include <vector>

class ButtonAIType;
class ButtonShowWeaponDetail;
struct EnemyDSData;
struct HelperRobot;
struct PilotDSData;
struct PilotInstance;
struct RewardLvDSData;
struct RobotInstance;
struct TeamSlot;
struct WeaponInstance;

class ATKUnitDetail : public BaseCreatable<ATKUnitDetail> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/ATKUnit";

  // A template may leave out the number, the names, the weapons and the choice of how to fight.
  Ref<engine::Label> UnitNumLabel, NameLabel, AccountNameLabel, LvLabel, ATKLabel;
  Ref<engine::Picture> UnitIcon, PilotIcon;
  Ref<engine::Sprite> RankSprite, pilotType, PilotBG, pilotRein;
  Ref<engine::Sprite> Weapon1Sprite, Weapon2Sprite, Weapon3Sprite;
  Ref<ButtonShowWeaponDetail> w_detail1, w_detail2, w_detail3;
  Ref<Object> activePart, inactivePart;  // with a unit, and without
  Maybe<ButtonAIType> AIType;

  bool friendIncomplete = false;  // the lent robot lacks its pilot or its body
  Ptr<TeamSlot> m_TS;             // the place that is shown, or null

  void init() override;  // empties the card
  void setUnitNum(int32_t uNum);
  void setUnitDetail(const Ptr<TeamSlot>& TS);
  void setHelperDetail(const Ptr<HelperRobot>& HR);
  void setNPCDetail(const Ptr<EnemyDSData>& Enemy, const RewardLvDSData& rewardLv);
  // A team on its cards, which are given by place.
  static void showTeam(const std::vector<Ref<ATKUnitDetail>>& cards, int32_t teamNumber,
                       const List<TeamSlot>& places);

  void onFirstActive() override;

 private:
  struct WeaponPlace {
    Ref<engine::Sprite> icon;
    Ref<ButtonShowWeaponDetail> button;
  };
  std::array<WeaponPlace, 3> weaponPlaces() const;
  PilotMarks marks() const { return {PilotIcon, RankSprite, PilotBG, pilotType, pilotRein}; }

  void showUnit(bool isThere);
  void showWeapon(size_t place, const Ptr<WeaponInstance>& weapon);
  void showLevel(int32_t level);
  void showPower(int32_t power);
  void getRobotIcon(const std::string& R_groupName);
};
