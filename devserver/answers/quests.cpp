// How a quest's battle begins: the map, the player's team and its enemies, as the client then plays it.
#include "wire/master/quests.h"

#include "core/enumerations.h"
#include "devserver/LineUp.h"
#include "devserver/Server.h"
#include "rules/formulas.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/master/pilots.h"

#include <algorithm>

namespace devserver {
namespace {

constexpr int32_t noSuchQuest = 101, noSuchTeam = 102;  // the client shows the text, whatever the code

// What a battle is about, as quests of both kinds have it.
struct Plot {
  int32_t battle{};
  Text startStory{}, endStory{};
};

Plot plotOf(const DSStuff& tables, const RequestStartQuest& request) {
  if (request.questType == 0)
    if (const auto quest = row(tables.QuestDSList, &QuestDSData::ID, request.quest_id))
      return {quest->BattleID01, quest->StartStoryID, quest->EndStoryID};
  if (request.questType == 1)
    if (const auto quest = row(tables.pilotQuestDSList, &PilotQuestDSData::ID, request.quest_id))
      return {quest->BattleID01, quest->StartStoryID, quest->EndStoryID};
  throw Refusal{noSuchQuest, "There is no such quest."};
}

void startQuest(Session& session, Player& player, const RequestStartQuest& request) {
  const DSStuff& tables = session.server.world.tables();
  const Battles& battles = session.server.world.battles();
  const Plot plot = plotOf(tables, request);
  const BattleDetailDS& battle = *row(tables.battleDetailDSList, &BattleDetailDS::ID, plot.battle);
  const Encounter& encounter = *row(battles.encounters, &Encounter::ID, std::stoi(battle.EnemyAndBGID));
  const RewardLvDSData& levels = *row(tables.RewardLvDSList, &RewardLvDSData::ID, battle.RewardAndLVID);

  LineUp lineUp(tables, player);
  for (const Ptr<TeamSlot>& slot : player.teams)
    if (slot->teamNumber == request.team_id)
      lineUp.addRobot(*slot, *encounter.places.at(static_cast<size_t>(slot->teamIndex)));
  if (lineUp.units.empty()) throw Refusal{noSuchTeam, "Nobody in this team can fight."};
  for (const Ptr<EnemyPlace>& enemy : encounter.enemies) lineUp.addEnemy(*enemy, levels);

  session.send(ResponseStartQuest{.quest_ID = request.quest_id,
                                  .start_story_ID = plot.startStory,
                                  .end_story_ID = plot.endStory,
                                  .battle_map_ID = battle.ID,
                                  .unitList = lineUp.units,
                                  .battleBg = backgroundOf(*row(battles.maps, &BattleMap::ID, encounter.map)),
                                  .WinCondition = battle.WinCondition,
                                  .LoseCondition = battle.LoseCondition,
                                  .MaxRound = battle.MaxRound,
                                  .BGM = battle.BGM,
                                  .questType = request.questType,
                                  .team_id = request.team_id,
                                  .CanContinue = battle.ContinueConsent});
}

void earn(AccountData& account, int32_t experience, int32_t money) {
  account.Money += money;
  account.EXP += experience;
  while (account.EXP >= Common::GetPlayerNextExp(account.LV) && account.LV < Common::MAX_PLAYER_LV)
    account.EXP -= Common::GetPlayerNextExp(account.LV++);
}

// The row of a won quest, with all goals that were ever met.
Ptr<QuestHistory> record(Player& player, const RequestEndQuest& request) {
  Ptr<QuestHistory> history = row(player.quests, &QuestHistory::questID, request.quest_id);
  if (!history) {
    history = make<QuestHistory>({.UID = player.newUID(),
                                  .questID = request.quest_id,
                                  .ownerUID = player.id(),
                                  .questType = request.questType});
    player.quests.push_back(history);
  }
  history->rewardFlag |= request.missionCompeteFlag;
  return history;
}

// A battle that was lost or given up brings nothing.
void endQuest(Session& session, Player& player, const RequestEndQuest& request) {
  ResponseEndQuest result{.questType = request.questType};
  if (request.missionCompeteFlag != 0) {
    result.dropItemList = request.dropItemList;
    result.mvpUnitPilotUID = request.mvpPilotUID;
    for (const Ptr<TeamSlot>& slot : player.teams)
      if (slot->teamNumber == request.team_id && slot->pilotUID)
        result.pilotUIDList.push_back(slot->pilotUID);
    if (const auto quest = row(session.server.world.tables().QuestDSList, &QuestDSData::ID, request.quest_id);
        quest && request.questType == 0) {
      result.accountExp = quest->PlayerEXP;
      result.money = quest->BasicMoney;
      result.pilotExp = quest->PilotEXP;
      result.end_story_ID = quest->EndStoryID;
    }
    result.questHistroy = record(player, request);
    earn(*player.account, result.accountExp, result.money);
  }
  session.send(result);
}

}  // namespace

Answers questAnswers() {
  return {on(startQuest), {"RequestStartPilotQuest", on(startQuest).second}, on(endQuest)};
}

}  // namespace devserver
