// How a quest battle is reported to the server, continued after a defeat, or given up.
#include "battle/flow/BattleCommon.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/flow/BattleRequests.h"
#include "battle/flow/TileNode.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/BattleContinuePanel.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "wire/battle/battle.h"
#include "wire/player/quests.h"

void BattleMain::GenerateEndQuestRequest(bool isSuccess) {
  const auto battle = DataManager::instance()->battleData();
  endGameRequest = make<RequestEndQuest>(
      {.quest_id = battle->quest_ID, .team_id = battle->team_id, .questType = battle->questType});
  if (!isSuccess) return;
  endGameRequest->result = clientRecordList;
  endGameRequest->mvpPilotUID = mvpPilot(battle->unitList);
  endGameRequest->dropItemList = dropItemList;
  endGameRequest->missionCompeteFlag = missionFlags();
}

// Bit 0: won; one bit for each goal met, now or before; bit 4: all of them in this battle.
int32_t BattleMain::missionFlags() const {
  int32_t flags = 1;
  bool isPerfect = true;
  for (size_t i = 0; i < bonus.size(); ++i) {
    if (bonus[i].isValid) flags |= 2 << i;
    isPerfect = isPerfect && bonus[i].isValidThisBattle;
  }
  return isPerfect ? flags | 16 : flags;
}

int64_t BattleMain::mvpPilot(const List<BattleUnitData>& rows) const {
  const int64_t first = rows.empty() ? 0 : rows.front()->pilotUID;
  if (mvpRecord.empty()) return first;
  const int64_t best = mvpRecord.front()->pilotUID;
  if (std::any_of(rows.begin(), rows.end(), [&](const auto& row) { return row->pilotUID == best; }))
    return best;
  Debug::LogError("not exist MVP:", best, "|mvp list:", mvpRecord.size());
  for (const auto& r : mvpRecord) Debug::LogError("MVP List:", r->pilotUID, "|", r->unitUID, "|", r->count);
  return first;
}

void BattleMain::OnEndGameEffectFinished() {
  if (isWin || !Lessons::now().isFinished) {
    ClearBattleData();
    BattleRequests::EndQuest(endGameRequest);  // whose answer leads on
  } else if (canContinue()) {
    BattleContinuePanel::instance->Show();
  } else {
    BattleRequests::EndQuest(endGameRequest);
    QuitBattle();
  }
}

// Only a battle that would still be open if the player had a unit left.
bool BattleMain::canContinue() const {
  if (DataManager::instance()->battleData()->CanContinue != 1) return false;
  WLTable table = GetNowWLConditionMask();
  bool& isWipedOut = table.at(Common::UWinLoseCondition::AllUnitDestroyed);
  if (!isWipedOut) return false;
  isWipedOut = false;
  return outcome(table) != Outcome::lost;
}

void BattleMain::ContinueBattle() { ResurrectAllUnits(); }

void BattleMain::ResurrectAllUnits() {
  if (retreatUnits.empty()) return;
  std::vector<Ref<Unit>> risen;
  for (const auto& [uid, unit] : UnitMap(retreatUnits)) {
    unit->Resurrect();
    if (unit->IsDead()) continue;  // there was no free tile: it may rise another time
    enter(*unit);
    ModelCombiner::SwitchUnitToNormal(*unit);
    ExecuteEnvironmentSkill(*unit);
    risen.push_back(unit);
  }
  if (risen.empty()) return EndBattle();
  for (const auto& unit : risen) unit->OpenUpEnchantmentSkills(*unit->node, true);
  for (const auto& unit : risen) unit->ExecutePassiveSkills();
  for (auto side : {Common::Side::None, Common::Side::Player, Common::Side::Enemy})
    removeLeaderSkillStatusBySide(side);
  ExecLeaderSkills();
  const std::string& own = Common::BattlePfeCountKey::playerCount;
  addUnitCount(own, static_cast<int32_t>(risen.size()) - getUnitCount(own));
  ChangeBattleState(BattleState::OrderUnit, true);
  DeselectUnit();  // who fell in its own action still is, and could not be selected for its next one
  OrderAction();
  ActiveNextAction();
  BattleEvent::FireAllUnitsResurrectEvent();
}

void BattleMain::GiveUpBattle() {
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[TITLE002]"), Localize::Get("[MSG00036]"), [] { BattleRequests::GiveUpQuest(); },
      nullptr);
}

void BattleMain::EndBattle() {
  BattleRecordManager::Instance()->GiveUp();
  BattleRequests::EndQuest(endGameRequest);
  QuitBattle();
  BattleBase::EndBattle();
}
