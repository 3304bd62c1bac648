/*
 * Fills the texts for victory, defeat, bonuses and the battle's own skill from the stored battle
 * and quest data. Init first writes default texts and hides the optional parts, then replaces or
 * shows what the data provides, and places the rows last. Missing data therefore leaves the
 * defaults standing.
 */
#include "battle/view/hud/BattleConditions.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/conditionTexts.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillIcon.h"
#include "rules/formulas.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/master/quests.h"
#include "wire/master/skills.h"
#include "wire/player/quests.h"

COMPONENT(BattleConditions, labelQuest, labelWinCond, labelLoseCond1, bonsCondGO, bonusGO, labelBonusCond,
          spriteBonusStatus, EnvironmentSkillGO, EnvironmentSkillIconPar, labelEnvironmentSkill,
          BattleDetailTable)

void BattleConditions::Init() {
  labelEnvironmentSkill->text = Localize::Get("[00152]");
  if (labelQuest) labelQuest->text = "";
  labelWinCond->text = Localize::Get("[00048]");
  labelLoseCond1->text = Localize::Get("[00049]");
  EnvironmentSkillGO->setActive(false);
  bonsCondGO->setActive(false);
  const Ref<BattleBase> battle = BattleBase::instance;
  // Replays and synchronised battles show no quest name and no bonuses.
  if (battle && !battle->isReplay && !battle->isSyncBattle) showQuest();

  if (battle && battle->battleDetailDS) {
    const BattleDetailDS& detail = *battle->battleDetailDS;
    // The win and lose masks are worked out together from both conditions; each then becomes a
    // text that may need the round limit.
    const auto [win, lose] = BattleCommon::GetWinLoseConditionMask(detail.WinCondition, detail.LoseCondition);
    labelWinCond->text = conditionTexts(win, getMaxRound());
    labelLoseCond1->text = conditionTexts(lose, getMaxRound());
    showEnvironmentSkill(detail.SkillID);
  }
  // Rows have been switched on or off and texts changed, so the table is laid out after all of
  // that.
  place();
}

void BattleConditions::place() { BattleDetailTable->place(); }

// Only normal quests have bonus conditions.
void BattleConditions::showQuest() {
  const auto store = DataManager::instance();
  const auto data = store->battleData();
  if (!data || data->questType != static_cast<uint8_t>(Common::QuestType::Normal)) return;
  const auto quest = store->GetQuestDataList().first(&QuestDSData::ID, data->quest_ID);
  if (!quest) return;
  const auto history = store->GetQuestHistoryList().first(&QuestHistory::questID, data->quest_ID);
  // The low eight bits of the reward flag are kept, so 0x105 becomes 5; a quest without a history
  // counts as 0, with no bonus earned.
  const int32_t flag = history ? history->rewardFlag & 0xFF : 0;
  if (labelQuest) labelQuest->text = quest->Name;
  SetupBonusDisplay(quest->WarResult1Type, quest->WarResult1Value, 0, flag);
  SetupBonusDisplay(quest->WarResult2Type, quest->WarResult2Value, 1, flag);
  SetupBonusDisplay(quest->WarResult3Type, quest->WarResult3Value, 2, flag);
  // The whole block depends on the first bonus: with type 0 there it stays hidden, whatever the
  // other two hold.
  bonsCondGO->setActive(quest->WarResult1Type != 0);
}

void BattleConditions::SetupBonusDisplay(int32_t bType, int32_t bValue, size_t idx, int32_t flag) {
  // Type 0 means that the row has no bonus, so it is hidden and its mark and text are left as they
  // were.
  bonusGO.at(idx)->setActive(bType != 0);
  if (bType == 0) return;
  const Ref<engine::Sprite> mark = spriteBonusStatus.at(idx);
  // Number 4 does not belong to a row: when it is set, the mark of each row in use turns gold.
  if (Common::IsBitSet(flag, 4)) mark->sprite = "star_on_gold";
  // Rows 0, 1 and 2 ask for numbers 1, 2 and 3, so the mark of the second row shows when number 2
  // is set.
  mark->object().setActive(Common::IsBitSet(flag, static_cast<int32_t>(idx) + 1));
  labelBonusCond.at(idx)->text = Common::GetBattleBonusConditionStr(bType, bValue);
}

void BattleConditions::showEnvironmentSkill(int32_t skillID) {
  if (skillID == 0 || !DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID)) return;
  EnvironmentSkillGO->setActive(true);
  // An icon from an earlier Init is used again, so repeated calls do not pile up icons under the
  // parent.
  Ref<SkillIcon> icon = EnvironmentSkillIconPar->componentInChildren<SkillIcon>(true);
  if (!icon) icon = SkillIcon::Create(*EnvironmentSkillIconPar);
  icon->Setup(skillID, 0);
}

int32_t BattleConditions::getMaxRound() {
  const auto store = DataManager::instance();
  // A synchronised battle takes its own limit when its data is there; otherwise the normal battle
  // data is used, and 30 rounds without either.
  if (BattleBase::instance->isSyncBattle && store->syncBattleData()) return store->syncBattleData()->MaxRound;
  return store->battleData() ? store->battleData()->MaxRound : 30;
}
