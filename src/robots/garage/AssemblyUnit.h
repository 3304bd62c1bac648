// The garage's first page: the player's robots, and all about the one that he has chosen.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillGrid.h"

class AssemblyDetail;
class AssemblyScrollView;
class ButtonShowWeaponDetail;
class RobotInSlotStatusPanel;
class RobotWeighPanel;
class UnitWeaponDetail;
struct RobotInstance;

class AssemblyUnit : public Component {
 public:
  Ref<AssemblyDetail> m_detail;
  Ref<engine::Button> ButtonChoose, ButtonOrder, ButtonBackward, ButtonCreate, ButtonDestroy;
  Ref<engine::Grid> SkillGrid, WeaponsPar;
  Ref<Object> weaponDetailPar, loadPanelPar, RobotInSlotStatusPanelPar;
  Ref<Object> inUsedSpriteGO, InCompleteGO;  // it is away with its team; it cannot fight yet
  Ref<engine::Sprite> inUsedSprite;
  int64_t selectUnitID = 0;  // 0 for none

  void init(bool loadDetail);  // also chooses a robot when none is
  void UnitClick(int64_t uid);
  void chooseOnClick();

  void showWeaponDetail(int64_t weaponID, int32_t pos);  // in that slot of a robot
  void hideWeaponDetail();

  void onFirstActive() override;

 private:
  void setupList(bool selectaRobot);
  std::vector<int64_t> getSortedList() const;
  void updateDetail();
  void updateWeapon(const RobotInstance& robot);
  void checkInUsed(const Ptr<RobotInstance>& robot);
  void createOnClick();
  void destroyOnClick();
  void edit(Ptr<RobotInstance> copy);

  Ref<AssemblyScrollView> view;
  ::SkillGrid skills;
  std::vector<Ref<ButtonShowWeaponDetail>> buttonShowWeapon;
  Ref<UnitWeaponDetail> weaponDetail;
  Ref<RobotWeighPanel> loadPanelIns;
  Ref<RobotInSlotStatusPanel> RobotInSlotStatusPanelIns;
  bool inUsed = false;  // away: it cannot be edited
  int restoring = 0;    // a timer
};
