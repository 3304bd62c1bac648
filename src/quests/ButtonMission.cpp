/*
 * Fills one line of the quest list from either a normal quest or a pilot's quest and decides what
 * a tap on it does. Each init sets one data pointer and clears the other, and the later methods
 * tell the two kinds apart by that. The shared fill comes first, since it reads the history into
 * rewardFlag and resets the look; stars, key item and lock are laid over it. A tap then passes the
 * checks in onClick before the list of MissionPanel takes over.
 */
#include "quests/ButtonMission.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "quests/MissionConditionPanel.h"
#include "quests/MissionList.h"
#include "quests/MissionPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/MissionCommon.h"
#include "rules/shop/payment.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"

COMPONENT(ButtonMission, APLabel, TilteLabel, Achievement, buttonDetail, BgSprite, LockSprite, newSprite,
          clearSprite, keyItemPar)

namespace {

constexpr float keyItemSize = 0.75f;
constexpr const char *normalBar = "misssion_bar_blue_new", *hardBar = "misssion_bar_red_new",
                     *lockedBar = "misssion_bar_off_new";

}  // namespace

void ButtonMission::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(component<engine::Button>())->clicked.add(this, [this] { onClick(); });
  ButtonAddSound::addNormalBtnSound(buttonDetail)->clicked.add(this, [this] { showDetail(); });
}

// --- what it shows ---

void ButtonMission::fill(const std::string& name, int32_t cost, const char* background,
                         Common::QuestType questType, int32_t id) {
  // The type is compared as well as the id, so a pilot's quest does not pick up the history of a
  // normal one with the same number.
  const auto history = DataManager::instance()->GetQuestHistoryList().first(
      [=](const QuestHistory& row) { return row.questID == id && row.questType == questType; });
  // A quest without history counts as one with no flags, and so is marked as new.
  rewardFlag = history ? history->rewardFlag : 0;
  clearSprite->setActive(rewardFlag != 0);
  newSprite->setActive(rewardFlag == 0);
  // Every quest starts unlocked here; only the init for pilots' quests may put the lock back.
  LockSprite->setActive(false);
  TilteLabel->text = name;
  TilteLabel->color = engine::Color(1, 1, 1);
  APLabel->text = Localize::Get("[10258]") + std::to_string(cost);
  BgSprite->sprite = background;
}

void ButtonMission::init(const Ptr<QuestDSData>& data) {
  m_data = data;
  m_Pilotdata = nullptr;
  fill(data->Name, data->CostAP, MissionCommon::isHard(*data) ? hardBar : normalBar,
       Common::QuestType::Normal, data->ID);
  // These need the rewardFlag that fill has just read, so they cannot move above it.
  SetupBonusDisplay(data->WarResult1Type, 0, rewardFlag);
  SetupBonusDisplay(data->WarResult2Type, 1, rewardFlag);
  SetupBonusDisplay(data->WarResult3Type, 2, rewardFlag);
  showKeyItem();
}

void ButtonMission::init(const Ptr<PilotQuestDSData>& data) {
  m_data = nullptr;
  m_Pilotdata = data;
  fill(data->Name, data->CostAP, normalBar, Common::QuestType::Pilot, data->ID);
  // Type 0 hides every star, including those that an earlier normal quest may have left on this
  // button.
  for (size_t star = 0; star < Achievement.size(); ++star) SetupBonusDisplay(0, star, 0);
  showKeyItem();
  // This has to follow fill, which would otherwise paint over the grey title, the bar and the
  // lock.
  if (checkCondition()) return;
  TilteLabel->color = engine::Color(0.5f, 0.5f, 0.5f);
  BgSprite->sprite = lockedBar;
  LockSprite->setActive(true);
}

void ButtonMission::SetupBonusDisplay(int32_t bType, size_t idx, int32_t flag) const {
  const auto& star = Achievement.at(idx);
  star->object().setActive(bType != 0);
  // Stars count from 0 but their bits from 1: star 0 asks for bit 1, star 2 for bit 3. Bit 4
  // belongs to no single star and turns the achieved ones gold.
  const bool isAchieved = Common::IsBitSet(flag, static_cast<int32_t>(idx) + 1);
  star->sprite = !isAchieved                 ? "battle_star_off"
                 : Common::IsBitSet(flag, 4) ? "battle_star_gold"
                                             : "battle_star";
}

void ButtonMission::showKeyItem() {
  // A pilot's quest has no key item here, so its place is hidden.
  const int32_t item = m_data ? m_data->KeyItemID : 0;
  keyItemPar->setActive(item != 0);
  if (item == 0) return;
  // The icon is made once and then filled anew on each later init.
  if (!keyItem) keyItem = ButtonGiftItem::create(*keyItemPar, keyItemSize);
  keyItem->SetIcon(GiftRelatedStaticFunc::StackItem, item, m_data->KeyItemValue, false, false);
  keyItem->setExLabel(ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::StackItem, item),
                      m_data->KeyItemValue);
}

// --- whether it can be entered ---

bool ButtonMission::checkCondition() const {
  // False for a normal quest too, so callers must ask only about a pilot's quest, as onClick does.
  if (!m_Pilotdata) return false;
  const auto isMet = [this](int32_t type, int32_t value) {
    using Condition = Common::PilotQuestConditionType;
    // A condition of a type not named here counts as unmet and keeps the quest locked.
    return type == Condition::None || (type == Condition::PilotLevel && checkPilotLV(value)) ||
           (type == Condition::ConditionlQuest && checkQuestHistroy(value));
  };
  const PilotQuestDSData& quest = *m_Pilotdata;
  // All three must hold, and an unused one counts as met. With PilotLevel 20 and two of None, a
  // pilot at level 20 is enough.
  return isMet(quest.OpenCondition1Type, quest.OpenCondition1Value) &&
         isMet(quest.OpenCondition2Type, quest.OpenCondition2Value) &&
         isMet(quest.OpenCondition3Type, quest.OpenCondition3Value);
}

bool ButtonMission::checkPilotLV(int32_t needLv) const {
  // The player may own the same pilot more than once; one of them at the level suffices.
  return static_cast<bool>(DataManager::instance()->GetPilotInsList().first([&](const PilotInstance& pilot) {
    return pilot.pilotID == m_Pilotdata->PilotID && pilot.LV >= needLv;
  }));
}

bool ButtonMission::checkQuestHistroy(int32_t questID) {
  return static_cast<bool>(
      DataManager::instance()->GetQuestHistoryList().first(&QuestHistory::questID, questID));
}

bool ButtonMission::hasKeyItem() const {
  if (!m_data || m_data->KeyItemID == 0) return true;
  const int32_t owned = ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::StackItem, m_data->KeyItemID);
  // The first test matters when KeyItemValue is 0: one piece must still be owned. With a value of
  // 3, owning 2 is refused.
  return owned > 0 && owned >= m_data->KeyItemValue;
}

// Whether there are enough action points now is asked on the sortie page.
void ButtonMission::onClick() const {
  // A locked quest ignores the tap without a message, as the lock already shows on it.
  if (m_Pilotdata && !checkCondition()) return;
  if (!hasKeyItem())
    return void(SimpleMessageBoxPanel::Create(Localize::Get("[M21054]"), SimpleMessageBoxPanel::OK_ONLY));
  const auto [id, cost, helper] = m_data
                                      ? std::tuple(m_data->ID, m_data->CostAP, m_data->NPCID)
                                      : std::tuple(m_Pilotdata->ID, m_Pilotdata->CostAP, m_Pilotdata->NPCID);
  // Compared with the maximum, not with what is left: a cost of 60 is refused at a maximum of 50,
  // since waiting would not help.
  if (AutoReCoverCommon::getMaxAP() < cost)
    return ScreenManager::instance()->ShowError(Localize::Get("[10247]"), Localize::Get("[10248]"));
  // The hub must exist here, as its instance is used without a check.
  const MissionList& list = *MissionPanel::instance->m_list;
  helper != 0 ? list.onMissionwithNPCClick(id) : list.onMissionClick(id);
}

void ButtonMission::showDetail() const {
  // The details are hung under the hub's parent, beside the hub and not inside it.
  Object& host = *MissionPanel::instance->object().parent();
  m_data ? MissionConditionPanel::Create(host, m_data) : MissionConditionPanel::Create(host, m_Pilotdata);
}
