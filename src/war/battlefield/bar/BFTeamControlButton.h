// One of the player's teams: who leads it, what it does and for how long, and how it stands.
//
// In the control bar a tap selects a ready team and opens its orders; it may also be told to attack again and
// again. A stronghold's panel has buttons without a marker: there the tap itself is the order.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"
#include "war/battlefield/BattlefieldCommon.h"

#include <functional>
#include <optional>

namespace engine {
class Button;
class Label;
class Picture;
class ProgressBar;
class Sprite;
class TweenAlpha;
}  // namespace engine
struct BFTeamInfo;
struct ResponseSHCB_LocalAreaBattleResult;

class BFTeamControlButton : public Component {
 public:
  using OnControlTeamButtonClick = std::function<void(int32_t index)>;  // −1: it wants to be let go

  Ref<engine::Button> buttonTeam;
  Ref<engine::Sprite> spriteButtonBG, spriteTeamStatus;
  Ref<engine::Picture> texturePilot;
  Ref<engine::ProgressBar> sliderTeamHP;
  Ref<engine::Label> labelTime, labelTeam;
  Ref<engine::TweenAlpha> flashTweener;
  Maybe<Object> selectedGO;             // marks the selected one
  Maybe<Object> setStatus, setBlocker;  // what it does; covers it while it cannot be used
  Maybe<Object> setAuto;                // it attacks by itself
  Maybe<engine::Button> buttonCancelAuto;

  void Setup(int32_t tIndex, int32_t slotID, OnControlTeamButtonClick cb);
  void UpdateButton();     // from the team's record
  void SetEnable(bool b);  // from now on its owner decides whether it can be used

  void Select();
  void Deselect();
  void UpdateAuto(bool onOff);
  bool canSelected() const { return teamStatus == Status::Idle; }
  int32_t teamSlot() const { return teamSlotID; }

  void onCreated() override;
  void onFirstActive() override;
  void onFixedStep() override;

 private:
  using Status = BattlefieldCommon::ClientTeamStatus;

  void Reset();
  void UpdateStatus(Status status);
  void showPilot(int32_t pilotID) const;
  void showHP(float share) const;

  void OnTeamClick();
  void OnTeamOptionSelected(int32_t option);
  void onInterval();
  void onRequestCallback(int32_t code);
  void OnTeamDefendEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r);

  OnControlTeamButtonClick callback;
  int32_t teamIndex = -1, teamSlotID = 0;
  engine::Vec3 origPos{0, 0, 0};
  Status teamStatus{};
  Status counted{};  // what the running countdown is for; None without one
  int64_t expiredTime = 0;
  int32_t controlFlag = 0;
  std::optional<bool> isAllowed;  // as its owner has decided
  bool isSelected = false;
  bool autoing = false, autoCommandSent = false;
};
