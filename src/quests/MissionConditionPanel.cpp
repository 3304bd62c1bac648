/*
 * Fills one panel with the conditions, rewards and win and lose texts of a quest or of a pilot's
 * quest. Create makes the panel and calls the show that fits the row; both end in showBattle,
 * which writes what they have in common and places the tables last. For a quest, the reward flag
 * in the player's history decides which stars are lit and whether the bonus and special rewards
 * are marked as got. A pilot's quest uses the same condition rows without stars and shows the
 * prize alone.
 */
#include "quests/MissionConditionPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/conditionTexts.h"
#include "core/Common.h"
#include "core/enumerations.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rules/formulas.h"
#include "wire/master/battles.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/quests.h"

COMPONENT(MissionConditionPanel, MissionTitle, WinTitle, WinLabel, LoseTitle, LoseLabel, bonusTitle,
          rewardTitle, LimitedLabel, bonusRow, bonusLabel, bonusStar, PrizeObject, BonusObject, SpecialObject,
          resizeTable, ButtonClose)

Ref<MissionConditionPanel> MissionConditionPanel::Create(Object& parent, const Ptr<QuestDSData>& data) {
  const auto made = BaseInsCreatable::Create(parent);
  made->show(*data);
  return made;
}

Ref<MissionConditionPanel> MissionConditionPanel::Create(Object& parent, const Ptr<PilotQuestDSData>& data) {
  const auto made = BaseInsCreatable::Create(parent);
  // Without a row the panel still opens, but nothing is filled in.
  if (data) made->show(*data);
  return made;
}

void MissionConditionPanel::close() {
  if (instance) instance->object().destroy();
}

void MissionConditionPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, [] { close(); });
}

// --- quests ---

void MissionConditionPanel::show(const QuestDSData& data) {
  const auto history = DataManager::instance()->GetQuestHistoryList().first(&QuestHistory::questID, data.ID);
  // Only the low byte counts: 0x105 is read as 5. A quest without history gets 0, and so no
  // achieved stars.
  const int32_t flag = history ? history->rewardFlag & 0xFF : 0;
  MissionTitle->text = std::string(data.Name);
  bonusTitle->text = Localize::Get("[10229]");
  LimitedLabel->text = std::string(data.CondDescription);
  // The three results are kept apart and joined later. Calling these inside one && chain would
  // stop at the first missed star and leave the rows after it unset.
  const bool first = SetupBonusDisplay(data.WarResult1Type, data.WarResult1Value, 0, flag);
  const bool second = SetupBonusDisplay(data.WarResult2Type, data.WarResult2Value, 1, flag);
  const bool third = SetupBonusDisplay(data.WarResult3Type, data.WarResult3Value, 2, flag);
  // That there is a history row at all marks the prize as got; its flag is not asked.
  setReward(*PrizeObject, data.RewardType, data.RewardID, data.RewardValue, static_cast<bool>(history));
  setReward(*BonusObject, data.BonusRewardType, data.BonusRewardID, data.BounsRewardValue,
            first && second && third);
  setReward(*SpecialObject, data.SpecialRewardType, data.SpecialRewardID, data.SpecialRewardValue,
            Common::IsBitSet(flag, 4));
  showBattle(data.BattleID01);
}

bool MissionConditionPanel::SetupBonusDisplay(int32_t bType, int32_t bValue, size_t idx, int32_t flag) const {
  bonusRow.at(idx)->setActive(bType != 0);
  // A condition of type 0 is unused: its row is hidden and it does not count as achieved.
  if (bType == 0) return false;
  // The conditions take bits 1 to 3 as IsBitSet numbers them: idx 0 asks for bit 1, idx 2 for bit
  // 3. Bit 4 belongs to the special reward.
  const bool isAchieved = Common::IsBitSet(flag, static_cast<int32_t>(idx) + 1);
  // Bit 4 turns the achieved stars gold. One that is not achieved stays off even then.
  const char* achieved = Common::IsBitSet(flag, 4) ? "battle_star_gold" : "battle_star";
  bonusLabel.at(idx)->text = Common::GetBattleBonusConditionStr(bType, bValue);
  bonusStar.at(idx)->object().setActive(true);
  bonusStar.at(idx)->sprite = isAchieved ? achieved : "battle_star_off";
  return isAchieved;
}

// --- quests of pilots ---

void MissionConditionPanel::show(const PilotQuestDSData& data) {
  MissionTitle->text = std::string(data.Name);
  bonusTitle->text = Localize::Get("[10230]");
  LimitedLabel->text = std::string(data.CondDescription);
  SetupConditionDisplay(data.OpenCondition1Type, data.OpenCondition1Value, 0);
  SetupConditionDisplay(data.OpenCondition2Type, data.OpenCondition2Value, 1);
  SetupConditionDisplay(data.OpenCondition3Type, data.OpenCondition3Value, 2);
  // The type is compared as well, so that a history row of another kind of quest with the same ID
  // does not mark this prize as got.
  const auto history = DataManager::instance()->GetQuestHistoryList().first([&](const QuestHistory& row) {
    return row.questID == data.ID && row.questType == Common::QuestType::Pilot;
  });
  setReward(*PrizeObject, data.RewardType, data.RewardID, data.RewardValue, static_cast<bool>(history));
  BonusObject->setActive(false);
  SpecialObject->setActive(false);
  showBattle(data.BattleID01);
}

void MissionConditionPanel::SetupConditionDisplay(int32_t cType, int32_t cValue, size_t idx) const {
  bonusRow.at(idx)->setActive(cType != 0);
  // These rows tell what opens the quest, which earns no star.
  bonusStar.at(idx)->object().setActive(false);
  if (cType != 0) bonusLabel.at(idx)->text = Common::GetPilotQuestConditionStr(cType, cValue);
}

// --- both ---

void MissionConditionPanel::setReward(Object& group, int32_t rewardType, int32_t rewardID,
                                      int32_t rewardValue, bool isGot) {
  const RewardLook look = RewardLook::of(rewardType, rewardID);
  // A reward hides its whole group when its look is not known or its type lies above FriendPoint.
  // The icon is then left untouched.
  const bool isShown = look.isKnown && rewardType <= GiftRelatedStaticFunc::FriendPoint;
  group.setActive(isShown);
  if (!isShown) return;
  const auto icon = group.componentInChildren<ButtonGiftItem>(true);
  icon->show(look, {rewardType, rewardID, rewardValue, 0});
  icon->setCount(rewardValue, rewardType, true);
  icon->setGet(isGot);
}

// Without a battle both texts are empty. Otherwise both get the same round limit, whichever side
// it decides for.
Pair<std::string, std::string> MissionConditionPanel::getWinLoseCondString(const Ptr<BattleDetailDS>& BGDS) {
  if (!BGDS) return {};
  const auto [win, lose] = BattleCommon::GetWinLoseConditionMask(BGDS->WinCondition, BGDS->LoseCondition);
  return {conditionTexts(win, BGDS->MaxRound), conditionTexts(lose, BGDS->MaxRound)};
}

void MissionConditionPanel::showBattle(int32_t battleID) {
  WinTitle->text = Localize::Get("[10229A]");
  LoseTitle->text = Localize::Get("[10229B]");
  rewardTitle->text = Localize::Get("[MISSION_REWARDS]");
  const std::pair<Ref<Object>, const char*> captions[] = {{PrizeObject, "[MISSION_PRIZE]"},
                                                          {BonusObject, "[MISSION_BONUS]"},
                                                          {SpecialObject, "[MISSION_SPECIAL]"}};
  // Each of the three groups in the prefab needs a child named Caption with a Label on it, since
  // the result of find is used at once.
  for (const auto& [group, caption] : captions)
    group->find("Caption")->component<engine::Label>()->text = Localize::Get(caption);
  const auto [win, lose] = getWinLoseCondString(
      DataManager::instance()->GetBattleDetailList().first(&BattleDetailDS::ID, battleID));
  WinLabel->text = win;
  LoseLabel->text = lose;
  // Placed last, when the texts are written and the rows and groups are switched on or off, so
  // that the tables are laid out for what is really shown.
  for (const auto& table : resizeTable) table->place();
}
