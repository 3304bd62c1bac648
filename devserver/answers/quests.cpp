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

  player.quest = make<QuestRun>({.start = make(RequestStartQuest(request))});
  for (const Ptr<BattleUnitData>& unit : lineUp.units)
    if (unit->dropItem) player.quest->drops.push_back(unit->dropItem);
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

}  // namespace

Answers questAnswers() { return {on(startQuest), {"RequestStartPilotQuest", on(startQuest).second}}; }

}  // namespace devserver
