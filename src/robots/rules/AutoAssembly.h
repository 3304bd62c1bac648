// The panel on which a player has a robot put together from what he owns.
//
// He says which parts and weapons may be used and which are best; the proposal goes to the garage's edit
// view. Conditions are digit masks: the units admit the value 1, the tens 2, and so on; values without a
// digit are always admitted. They are kept on the device when he confirms.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <string>
#include <vector>

class AutoButtonSort;
struct PartCandidate;
struct RobotInstance;
struct RobotPartsDSData;
struct WeaponDSData;

class AutoAssembly : public Component {
 public:
  static Ref<AutoAssembly> Create(Object& parent);
  static inline Ref<AutoAssembly> instance;  // the one that opened last

  int32_t Country = 111, Landform = 111;  // of parts
  int32_t Type01 = 11, Type03 = 1111;     // of weapons; the last digit of `Type03` admits 4 and 5
  int32_t RiftbornsCondition = 0, WeaponCondition = 0;
  bool RiftbornsMax = true, WeaponMax = true;  // highest first

  void getSaveData();
  void saveData() const;
  static void removeAllSave();

  // A build for the edited robot, out of what no other robot of the garage uses; `original` is the edited one
  // as it was. Slots for which nothing is found stay 0. It may still fail validation.
  Ptr<RobotInstance> propose(const RobotInstance& edited, const RobotInstance& original,
                             const List<RobotInstance>& robots);
  bool checkRiftborns(const RobotPartsDSData& RPData) const;
  bool checkWeapon(const WeaponDSData& row) const;

  void onConfirmClick();
  void onResetClick();
  void onOneSortClick(int32_t idx);  // a row of the open picker, from 1 on
  static void HidePanel();           // the one that opened last
  void close();

  Ref<engine::Label> LabelTitle, LabelRiftborn, LabelWeapon, LabelCountry, LabelLandform,
      LabelRiftbornsCondition, LabelWeaponCondition, LabelType01, LabelType03;
  Ref<engine::Button> ButtonPKU, ButtonUSH, ButtonOtherCty, ButtonLAND, ButtonAIR, ButtonSEA, ButtonPSY,
      ButtonMGC, ButtonType03_1, ButtonType03_2, ButtonType03_3, ButtonType03_4;
  Ref<engine::Button> ButtonRiftbornsCondition, ButtonRiftbornsSort, ButtonWeaponCondition, ButtonWeaponSort;
  Ref<engine::Button> ResetButton, ConfirmButton, BackButton, BlockerCancelButton;
  std::vector<Ref<AutoButtonSort>> sortButton;
  Ref<engine::Tweener> PositionTweener, EXTweener;
  Ref<Object> SortObject;

  void onFirstActive() override;
  void onDestroyed() override;

 private:
  struct Toggle;
  static const Toggle toggles[];

  void setTexts();
  void setButton();
  void setSortName();
  void openPicker(bool forWeapons);
  void closePicker();
  void OnTweenFinished();
  void OnEXTweenFinished();

  int64_t assignRobot(const std::vector<PartCandidate>& sorted);
  bool checkLimited(const RobotPartsDSData& RPData) const;
  void addLimited(const RobotPartsDSData& RPData);

  bool isWeapon = false;  // what the picker chooses for
  // Of a run: what parts chosen before ask of the others, and the load still free for weapons.
  int32_t LimitCountry = 0, LimitGroupID = 0, LimitLandform = 0, WeaponLoad = 0;
};
