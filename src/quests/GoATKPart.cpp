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
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/MissionCommon.h"
#include "rules/shop/payment.h"
#include "rules/teams/GroupCommon.h"
#include "rules/war/ExpeditionCommon.h"
#include "teams/ATKUnitDetail.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/screens.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/TabManager.h"
#include "war/expeditions/ExpedNorDetail.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/expeditions.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/teams.h"

COMPONENT(GoATKPart, m_atkUnit, friendUnit, ButtonConfirm, ButtonConfirm2, ButtonFirend, ButtonTeam,
          m_ButtonTeam, m_MEI, m_NMEI, ButtonAuto, ButtonSpeed, speedCaption, autoCaption, InUsedBlocker,
          InUsedBlockerGO, NoSupportGO, NpcSupportGO, MissionPart, ExpeditionPart)

bool& GoATKPart::lastAutoSetting = BattleBase::lastAutoSetting;
int32_t& GoATKPart::lastSpeedSetting = BattleBase::lastSpeedSetting;

namespace {

constexpr const char* lastTeam = "LastTeam";
constexpr int32_t helperNotice = 5;

}  // namespace

void GoATKPart::onFirstActive() {
  ButtonConfirm->clicked.add(this, &GoATKPart::onConfirmClick);
  ButtonConfirm2->clicked.add(this, &GoATKPart::onConfirmClick);
  ButtonFirend->clicked.add(this, &GoATKPart::gotoHelper);
  ButtonTeam->clicked.add(this, &GoATKPart::gotoGroup);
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
  ButtonFirend->setEnabled(!MissionPanel::instance->isNPCHelp);
  speedCaption->text = Localize::Get("[20731]");
  autoCaption->text = Localize::Get("[20732]");
  for (int32_t team = 1; const auto& button : m_ButtonTeam)
    TabManager::captionButton(button->component<engine::Button>(), "[20733]", GroupCommon::teamLabel(team++));
  const auto slots = DataManager::instance()->GetTeamSlotList();
  m_TeamList = {slots.begin(), slots.end()};
  const int32_t team = engine::preferences().getInt(lastTeam, 1),
                last = static_cast<int32_t>(m_ButtonTeam.size());
  if (!m_MEI->object().isActiveSelf()) OnTeamNumClick(team > last ? 1 : std::max(1, team));
  updateHelper();
  updateSupport();
}

void GoATKPart::setup(const Ptr<QuestDSData>& qData) {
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
  if (TeamNum == curTeam) return;
  const auto mark = [this](int32_t team) { return m_ButtonTeam[static_cast<size_t>(team - 1)]->selected; };
  if (curTeam > 0) mark(curTeam)->object().setActive(false);
  curTeam = TeamNum;
  mark(curTeam)->object().setActive(true);
  ATKUnitDetail::showTeam(m_atkUnit, curTeam, m_TeamList);
  checkTeamIsUse();

  const bool isForWar = m_MEI->object().isActiveSelf(), isForExpedition = m_NMEI->object().isActiveSelf();
  const bool isBlocked = isForExpedition ? isRefusedByExpedition() : isForWar && isTooDear();
  enableATKButton(!isTeamUsed && !isPilotMissing() && !isBlocked);
  if (!isForWar && !isForExpedition)  // a team that leaves cannot fight the next quest
    engine::preferences().setInt(lastTeam, curTeam);
  updateSupport();
}

bool GoATKPart::isPilotMissing() const {
  return std::ranges::none_of(
      m_TeamList, [this](const auto& slot) { return slot->teamNumber == curTeam && slot->pilotUID > 0; });
}

bool GoATKPart::isTooDear() const {
  const auto& costs = ExpeditionPanel::cachedCost;
  const auto team = static_cast<size_t>(curTeam - 1);
  const int32_t cost = team < costs.size() ? costs[team] : 0;
  bool isShort = false;
  const auto show = [&](const Ref<engine::Label>& label, int32_t resource) {
    const bool isMissing = cost > 0 && ChargeShopCommon::GetAllCount(resource, 0) < cost;
    label->text = cost <= 0 ? "??" : isMissing ? Localize::Get("[RED_LABEL]", cost) : std::to_string(cost);
    isShort |= isMissing;
  };
  show(m_MEI->CLabel, GiftRelatedStaticFunc::ResourceC);
  show(m_MEI->SLabel, GiftRelatedStaticFunc::ResourceS);
  return isShort;
}

bool GoATKPart::isRefusedByExpedition() const {
  int32_t reasons = 0;
  const auto response = ExpeditionCommon::isExpeditionVaildToStart(m_NMEI->gdata->ID, curTeam, reasons);
  m_NMEI->Request1Cation->text = ExpedNorDetail::getReqStr(reasons, *m_NMEI->gdata);
  return response != ExpeditionCommon::ResponseStartExpedition::Success;
}

void GoATKPart::checkTeamIsUse() {
  using Away = NationWarCommon::WarInUseStatus;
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
    friendUnit->setHelperDetail(store->GetHelpList().first(&HelperRobot::acctID, helper));
    return;
  }
  const auto show = [&](const auto& quest) {
    if (!quest || quest->NPCID < 1) return;
    NpcSupportGO->setActive(true);
    const auto enemy = store->GetEnemyDataList().first(&EnemyDSData::ID, quest->NPCID);
    const auto battle = store->GetBattleDetailList().first(&BattleDetailDS::ID, quest->BattleID01);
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
  AllNoSupportGO.clear();
  NoSupportGO->setActive(false);
  updateInComplete();
  const auto turns = MissionCommon::appearTurns(gQuest, gEventBoss);
  for (size_t place = 0; place < turns.size(); ++place) {
    if (turns[place] >= 0) continue;
    if (place < m_atkUnit.size())
      AllNoSupportGO.set(static_cast<int32_t>(place), *m_atkUnit[place], "[NOSUPPORT0002]");
    else if (place == Common::friendTeamIndex)
      NoSupportGO->setActive(true);
  }
}

void GoATKPart::updateInComplete() {
  AllNoSupportGO.showIncomplete(curTeam, m_atkUnit);
  if (friendUnit && friendUnit->friendIncomplete)
    AllNoSupportGO.set(helperNotice, *friendUnit, UnitNotices::incomplete);
}
