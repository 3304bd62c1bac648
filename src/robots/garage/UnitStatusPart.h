// The garage's page on which a player puts one robot together. The store's robot changes only when he saves.
#pragma once

#include "core/async/LinkCallBack.h"
#include "engine/ui/Button.h"
#include "pilots/SkillGrid.h"
#include "ui/panels/Asking.h"

class AssemblyDetail;
class RobotInSlotStatusPanel;
class RobotWeighPanel;
struct RobotInstance;
struct RobotSettingSave;

class UnitStatusPart : public Component {
 public:
  Ref<engine::Button> ButtonUp, ButtonLow, ButtonHand, ButtonBack;  // the slots, each with a tile
  Ref<engine::Button> ButtonWeapon1, ButtonWeapon2, ButtonWeapon3;
  Ref<engine::Button> ButtonBackward, ButtonReverse, ButtoAuto, ButtonConfirm;
  Ref<engine::Button> SettingSaveButton, SettingLoadButton;  // of saved builds
  Ref<AssemblyDetail> statusDeatil;
  Ref<engine::Grid> SkillGrid;
  Ref<Object> RobotInSlotStatusPanelPar, loadPanelPar;
  Ref<Object> overLoad;             // the weapons weigh more than the parts can carry
  std::vector<Ref<Object>> arrows;  // to the robots beside it; a new one has none

  Ptr<RobotInstance> Temp_RI;  // the working copy

  void init(Ptr<RobotInstance> m_RI);  // shows another one
  bool checkChange() const;            // other parts or weapons than before; a new name alone does not count
  bool checkFullParts() const;         // all that a new robot needs: the backpack can wait

  // Saving. What they return fires with whether the server has saved the robot.
  void onConfirmClick();
  LCB onQuitClick();  // and closes the garage
  LCB onSaveClick();
  void reply(bool isSaved);

  // Offers a saved build as far as its items can be had; null empties the robot. False: the panel of saved
  // builds stays until the player has agreed.
  bool onLoadSetting(const Ptr<RobotSettingSave>& save);

  void onAutoClick();
  void onChangeNameClick();
  void ChangeName(const std::string& r_name);
  void OnNextRobClick() { step(1); }
  void OnLastRobClick() { step(-1); }
  void onRobotListUpdated();  // ends the edit

  void onFirstActive() override;

 private:
  void bindSlots();
  void initUI();
  void BackwardOnClick();
  void onRSaveClick();
  void onRLoadClick();
  void onReverseClick();
  void returnToList();
  LCB checkWeapon();
  void step(int32_t way);

  ::SkillGrid skills;
  Ref<RobotWeighPanel> loadPanelIns;
  Ref<RobotInSlotStatusPanel> RobotInSlotStatusPanelIns;
  LCB onReplyLCB;  // of a save that is on its way
  Asking saving;
};
