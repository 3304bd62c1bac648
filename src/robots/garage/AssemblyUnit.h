// The garage's first page: the player's robots, and all about the one that he has chosen.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/Asking.h"

class AssemblyScrollView;
class RobotInSlotStatusPanel;
class RobotSheet;
struct RobotInstance;

class AssemblyUnit : public Component {
 public:
  Ref<RobotSheet> sheet;
  Ref<engine::Button> ButtonChoose, ButtonOrder, ButtonBackward, ButtonCreate, ButtonDestroy;
  Ref<Object> RobotInSlotStatusPanelPar;
  Ref<Object> inUsedSpriteGO, InCompleteGO;  // it is away with its team; it cannot fight yet
  Ref<engine::Sprite> inUsedSprite;
  int64_t selectUnitID = 0;  // 0 for none

  void init(bool loadDetail);  // also chooses a robot when none is
  void UnitClick(int64_t uid);
  void onButtonUnitClick(int64_t uid);  // with a sound
  void chooseOnClick();
  void onChangeNameClick();  // shows the name; it can be changed on the edit page

  void onFirstActive() override;

 private:
  void setupList(bool selectaRobot);
  std::vector<int64_t> getSortedList() const;
  void updateDetail();
  void checkInUsed(const Ptr<RobotInstance>& robot);
  bool isFree() const;  // else the player is told why not
  void createOnClick();
  void destroyOnClick();
  void edit(Ptr<RobotInstance> copy);

  Ref<AssemblyScrollView> view;
  Ref<RobotInSlotStatusPanel> RobotInSlotStatusPanelIns;
  bool inUsed = false;  // away: it cannot be edited
  Asking dismantling;
  int restoring = 0;  // a timer
};
