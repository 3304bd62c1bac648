// The page of a sortie on which a team is sent into battle: four units and the helper, how they fight by
// themselves, and how fast the battle goes.
//
// It is a page of the quest hub. Other screens use it too: with a `ButtonConfirmHook` it only tells which
// team was chosen. See borrowSortie.
#pragma once

#include "core/prelude.h"
#include "teams/UnitNotices.h"

#include <functional>
#include <vector>

class ATKUnitDetail;
class ButtonEnDisable;
class ButtonMissionTeam;
class LoopBaseEnableObjects;
class MissionExpeditionInfo;
class NorExpeditionInfo;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct EventBossDS;
struct QuestDSData;
struct TeamSlot;

class GoATKPart : public Component {
 public:
  static bool& lastAutoSetting;  // what the player chose last: see BattleBase
  static int32_t& lastSpeedSetting;
  static inline Ref<GoATKPart> instance;  // the page that was opened last

  std::vector<Ref<ATKUnitDetail>> m_atkUnit;  // by place in the team
  Ref<ATKUnitDetail> friendUnit;
  Ref<engine::Button> ButtonConfirm, ButtonConfirm2, ButtonFirend, ButtonTeam;
  std::vector<Ref<ButtonMissionTeam>> m_ButtonTeam;  // from team 1 on
  Ref<MissionExpeditionInfo> m_MEI;                  // seen only when a team is chosen for an expedition
  Ref<NorExpeditionInfo> m_NMEI;                     // the same
  Ref<ButtonEnDisable> ButtonAuto;
  Ref<LoopBaseEnableObjects> ButtonSpeed;
  Ref<engine::Label> speedCaption, autoCaption;
  Ref<engine::Sprite> InUsedBlocker;
  Ref<Object> InUsedBlockerGO;  // lies over a team that is away
  Ref<Object> NoSupportGO, NpcSupportGO;
  Ref<Object> MissionPart, ExpeditionPart;

  int32_t curTeam = 0;  // from 1; 0: none yet
  bool isTeamUsed = false;
  Ptr<QuestDSData> gQuest;  // what it was set up for: one of them, or none
  Ptr<EventBossDS> gEventBoss;
  std::function<void(int32_t team, int64_t helperID)> ButtonConfirmHook;
  std::function<bool()> mayGoHook;      // whether the borrower lets the chosen team go
  std::function<void()> gotoGroupHook;  // closes the borrower's screens for those of the teams

  void init();
  void setup(const Ptr<QuestDSData>& qData);
  void setup(const Ptr<EventBossDS>& qData);
  void OnTeamNumClick(int32_t TeamNum);
  void onConfirmClick();
  void openQuest();
  void gotoGroup();
  void gotoHelper();  // back to the choice of one

  void onFirstActive() override;

 private:
  void updateHelper();
  void updateSupport();
  void updateInComplete();
  void checkTeamIsUse();
  void enableATKButton(bool onOFf);
  bool isPilotMissing() const;

  List<TeamSlot> m_TeamList;
  UnitNotices AllNoSupportGO;  // 5 is the helper's
};
