/*
 * Runs the last page before a sortie, with the choice of team, the helper, the auto and speed
 * settings and the notices about units that cannot take part. The setup methods say what is to be
 * fought, and init loads the teams, picks one and fills in the helper. Choosing a team goes
 * through OnTeamNumClick, which redraws its units and decides whether the confirm buttons work.
 * updateSupport runs after each change of quest, team or helper, because its notices depend on all
 * three.
 */
#include "quests/GoATKPart.h"

#include "assets/SoundManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/system/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "quests/ButtonMissionTeam.h"
#include "quests/MissionExpeditionInfo.h"
#include "quests/MissionPanel.h"
#include "quests/NorExpeditionInfo.h"
#include "rules/MissionCommon.h"
#include "rules/teams/GroupCommon.h"
#include "teams/ATKUnitDetail.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/screens.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/TabManager.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/teams.h"

COMPONENT(GoATKPart, m_atkUnit, friendUnit, ButtonConfirm, ButtonConfirm2, ButtonFirend, ButtonTeam,
          m_ButtonTeam, m_MEI, m_NMEI, ButtonAuto, ButtonSpeed, speedCaption, autoCaption, InUsedBlocker,
          InUsedBlockerGO, NoSupportGO, NpcSupportGO, MissionPart, ExpeditionPart)

bool& GoATKPart::lastAutoSetting = BattleBase::lastAutoSetting;
// Like the setting above, a reference to the battle's own value, so what the buttons write here is
// what BattleBase reads.
int32_t& GoATKPart::lastSpeedSetting = BattleBase::lastSpeedSetting;

namespace {

// The key under which the chosen team is kept in the preferences between visits.
constexpr const char* lastTeam = "LastTeam";
// The helper's key among the notices, where the team's units go by their place.
constexpr int32_t helperNotice = 5;

}  // namespace

void GoATKPart::onFirstActive() {
  ButtonConfirm->clicked.add(this, &GoATKPart::onConfirmClick);
  ButtonConfirm2->clicked.add(this, &GoATKPart::onConfirmClick);
  ButtonFirend->clicked.add(this, &GoATKPart::gotoHelper);
  ButtonTeam->clicked.add(this, &GoATKPart::gotoGroup);
  // Without such a screen in the program the button is disabled.
  ButtonTeam->setEnabled(screens::has("GroupPanel"));
  ButtonAuto->onChange.add(this, [](bool enDis) { lastAutoSetting = enDis; });
  ButtonSpeed->onChange.add(this, [](int32_t speed) { lastSpeedSetting = speed; });
}

void GoATKPart::init() {
  instance = this;
  isTeamUsed = false;
  NoSupportGO->setActive(false);
  NoSupportGO->componentInChildren<engine::Label>(true)->text = Localize::Get("[NOSUPPORT0002]");
  NpcSupportGO->setActive(false);
  ButtonAuto->setEnable(lastAutoSetting);
  ButtonSpeed->setIndex(lastSpeedSetting);
  // When the quest brings its own helper, the player cannot choose another.
  ButtonFirend->setEnabled(!MissionPanel::instance->isNPCHelp);
  speedCaption->text = Localize::Get("[20731]");
  autoCaption->text = Localize::Get("[20732]");
  // The buttons must be in the order of the teams, as the first is captioned as team 1.
  for (int32_t team = 1; const auto& button : m_ButtonTeam)
    TabManager::captionButton(button->component<engine::Button>(), "[20733]", GroupCommon::teamLabel(team++));
  const auto slots = DataManager::instance()->GetTeamSlotList();
  // Read before a team is chosen below, since OnTeamNumClick draws the units from this list.
  m_TeamList = {slots.begin(), slots.end()};
  const int32_t team = engine::preferences().getInt(lastTeam, 1),
                last = static_cast<int32_t>(m_ButtonTeam.size());
  // A stored number that fits no button falls back to 1: with 5 buttons, both 7 and 0 give team 1.
  // While m_MEI is shown, no team is chosen here.
  if (!m_MEI->object().isActiveSelf()) OnTeamNumClick(team > last ? 1 : std::max(1, team));
  updateHelper();
  updateSupport();
}

void GoATKPart::setup(const Ptr<QuestDSData>& qData) {
  // One of the two is always cleared, so that updateSupport does not judge by the quest set up
  // before.
  gQuest = qData;
  gEventBoss = nullptr;
  updateSupport();
}

void GoATKPart::setup(const Ptr<EventBossDS>& qData) {
  gQuest = nullptr;
  gEventBoss = qData;
  updateSupport();
}

// --- the team ---

void GoATKPart::OnTeamNumClick(int32_t TeamNum) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // Tapping the chosen team again only plays the sound.
  if (TeamNum == curTeam) return;
  // Teams count from 1 and buttons from 0, so team 3 is found at index 2.
  const auto mark = [this](int32_t team) { return m_ButtonTeam[static_cast<size_t>(team - 1)]->selected; };
  // While curTeam is 0, no team has a mark to take away.
  if (curTeam > 0) mark(curTeam)->object().setActive(false);
  curTeam = TeamNum;
  mark(curTeam)->object().setActive(true);
  ATKUnitDetail::showTeam(m_atkUnit, curTeam, m_TeamList);
  // Sets isTeamUsed, which the confirm buttons depend on below.
  checkTeamIsUse();

  // Called on a line of its own, because inside the condition below a team in use would skip the
  // call and leave the cost as it was.
  const bool mayGo = !mayGoHook || mayGoHook();  // it also shows what that costs
  enableATKButton(!isTeamUsed && !isPilotMissing() && mayGo);
  if (!mayGoHook) engine::preferences().setInt(lastTeam, curTeam);  // whom it lets go cannot fight next
  updateSupport();
}

bool GoATKPart::isPilotMissing() const {
  // One slot with a pilot is enough for a team to go; a team with no slots at all counts as
  // missing its pilots.
  return std::ranges::none_of(
      m_TeamList, [this](const auto& slot) { return slot->teamNumber == curTeam && slot->pilotUID > 0; });
}

void GoATKPart::checkTeamIsUse() {
  using Away = NationWarCommon::WarInUseStatus;
  // A team that is away on an expedition or at a stronghold cannot be sent, and the blocker's
  // picture tells which of the two it is.
  const Away away = GroupCommon::isInExpeditionOrSHProcessingTeam(curTeam);
  isTeamUsed = away != Away::None;
  InUsedBlockerGO->setActive(isTeamUsed);
  if (isTeamUsed) InUsedBlocker->sprite = away == Away::StrongHold ? "Inaction_text" : "Dispatching_text";
}

void GoATKPart::enableATKButton(bool onOFf) {
  ButtonConfirm->setEnabled(onOFf);
  ButtonConfirm2->setEnabled(onOFf);
}

// --- the helper ---

void GoATKPart::updateHelper() {
  const auto store = DataManager::instance();
  const auto hub = MissionPanel::instance;
  friendUnit->init();
  friendUnit->setUnitNum(-1);
  if (!hub->isNPCHelp) {
    const int64_t helper = Common::helper ? Common::helper->helperID : 0;
    // With no helper chosen the search is for account 0, and whatever it finds, even nothing, goes
    // to the unit.
    friendUnit->setHelperDetail(store->GetHelpList().first(&HelperRobot::acctID, helper));
    return;
  }
  // Generic because normal and pilots' quests are separate types that share the field names used
  // here.
  const auto show = [&](const auto& quest) {
    if (!quest || quest->NPCID < 1) return;
    NpcSupportGO->setActive(true);
    const auto enemy = store->GetEnemyDataList().first(&EnemyDSData::ID, quest->NPCID);
    const auto battle = store->GetBattleDetailList().first(&BattleDetailDS::ID, quest->BattleID01);
    // The helper's levels are reached by way of the quest's first battle and its RewardAndLVID. If
    // a row is missing on the way, the unit is left without details.
    const auto levels =
        battle ? store->GetRewardLvDSList().first(&RewardLvDSData::ID, battle->RewardAndLVID) : nullptr;
    if (enemy && levels) friendUnit->setNPCDetail(enemy, *levels);
  };
  if (hub->isPilotQuest)
    show(store->GetPilotQuestDataList().first(&PilotQuestDSData::ID, hub->selectedID));
  else
    show(store->GetQuestDataList().first(&QuestDSData::ID, hub->selectedID));
}

// --- who cannot take part ---

void GoATKPart::updateSupport() {
  // Notices of the previous team or quest go first; updateInComplete and the loop below then add
  // the current ones.
  AllNoSupportGO.clear();
  NoSupportGO->setActive(false);
  updateInComplete();
  const auto turns = MissionCommon::appearTurns(gQuest, gEventBoss);
  for (size_t place = 0; place < turns.size(); ++place) {
    // A negative turn marks a unit that does not appear: with turns 1, -1, 2 only place 1 gets a
    // notice.
    if (turns[place] >= 0) continue;
    // The team's own units have a notice each, while the helper's place has its own object.
    if (place < m_atkUnit.size())
      AllNoSupportGO.set(static_cast<int32_t>(place), *m_atkUnit[place], "[NOSUPPORT0002]");
    else if (place == Common::friendTeamIndex)
      NoSupportGO->setActive(true);
  }
}

void GoATKPart::updateInComplete() {
  // Goes by curTeam, so OnTeamNumClick must have changed it before the notices are renewed.
  AllNoSupportGO.showIncomplete(curTeam, m_atkUnit);
  if (friendUnit && friendUnit->friendIncomplete)
    AllNoSupportGO.set(helperNotice, *friendUnit, UnitNotices::incomplete);
}
