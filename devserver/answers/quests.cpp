// How a quest's battle begins: the map, the player's team and its enemies, as the client then plays it.
#include "wire/master/quests.h"

#include "core/enumerations.h"
#include "devserver/LineUp.h"
#include "devserver/Server.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rules/formulas.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/master/pilots.h"

#include <algorithm>

namespace devserver {
namespace {

constexpr size_t robotsPerTeam = 4;
// The client shows the text, whatever the code.
constexpr int32_t noSuchQuest = 101, noSuchTeam = 102, noKey = 104;

// What a battle is about, as quests of both kinds have it.
struct Plot {
  int32_t battle{};
  Text startStory{}, endStory{};
  int32_t cost{};         // in action points
  int32_t helper{};       // the quest's own; 0 lets the player choose, below it nobody may join
  int32_t key{}, keys{};  // the item that opens it, and how many it takes
};

// Campaigns halve what the quests of a chapter cost.
int32_t costOf(const DSStuff& tables, const QuestDSData& quest, int64_t now) {
  constexpr int32_t halfPrice = 1;
  const auto chapter = row(tables.questChapterDSList, &QuestChapterDSData::ID, quest.ChapterID);
  const bool isHalf =
      chapter && chapter->EVType == halfPrice && chapter->EVTimeStart <= now && now < chapter->EVTimeEnd;
  return isHalf ? quest.CostAP / 2 : quest.CostAP;
}

Plot plotOf(const DSStuff& tables, const RequestStartQuest& request, int64_t now) {
  if (request.questType == Common::QuestType::Normal)
    if (const auto quest = row(tables.QuestDSList, &QuestDSData::ID, request.quest_id))
      return {quest->BattleID01, quest->StartStoryID, quest->EndStoryID,  costOf(tables, *quest, now),
              quest->NPCID,      quest->KeyItemID,    quest->KeyItemValue};
  if (request.questType == Common::QuestType::Pilot)
    if (const auto quest = row(tables.pilotQuestDSList, &PilotQuestDSData::ID, request.quest_id))
      return {quest->BattleID01, quest->StartStoryID, quest->EndStoryID, quest->CostAP, quest->NPCID};
  throw Refusal{noSuchQuest, "There is no such quest."};
}

// The fifth place is the helper's: the quest's own comes as its enemies do, on the player's side.
void addHelper(LineUp& lineUp, const Server& server, const Plot& plot, int64_t lender,
               const StartPlace& place, const RewardLvDSData& levels) {
  constexpr int32_t hisLevels = 6, fightsAtOnce = 23;
  if (plot.helper > 0)
    return lineUp.addEnemy({.enemyID = plot.helper,
                            .kind = static_cast<int32_t>(Common::UnitType::Friend),
                            .group = hisLevels,
                            .AI = fightsAtOnce,
                            .x = place.x,
                            .y = place.y,
                            .direction = place.direction,
                            .turn = place.turn},
                           levels);
  if (plot.helper == 0) lineUp.addHelper(server.anybody(lender), place);
}

// Whoever starts a battle anew before it has ended has missed the answer, and has paid.
bool isPaid(const Player& player, const RequestStartQuest& request) {
  return player.quest && !player.quest->result && encode(*player.quest->start) == encode(request);
}

// Takes what it costs to begin, or refuses and takes nothing.
void pay(Session& session, Player& player, const Plot& plot) {
  const Ptr<ItemInstance> keys = row(player.items, &ItemInstance::ItemID, plot.key);
  if (plot.key != 0 && (!keys || keys->Count < std::max(1, plot.keys)))
    throw Refusal{noKey, "The key to this quest is missing."};
  spendAP(player, plot.cost, session.server.utcNow());
  Changes changes;
  if (plot.key != 0) take(player, changes, plot.key, plot.keys);
  changes.send(session);
}

void startQuest(Session& session, Player& player, const RequestStartQuest& request) {
  const World& world = session.server.world;
  const DSStuff& tables = world.tables();
  const Battles& battles = world.battles();
  const Plot plot = plotOf(tables, request, session.server.utcNow().toUnixSeconds());
  const BattleDetailDS& battle = *row(tables.battleDetailDSList, &BattleDetailDS::ID, plot.battle);
  const Encounter& encounter = *row(battles.encounters, &Encounter::ID, std::stoi(battle.EnemyAndBGID));
  const RewardLvDSData& levels = *row(tables.RewardLvDSList, &RewardLvDSData::ID, battle.RewardAndLVID);

  LineUp lineUp(session.server, player);
  for (const Ptr<TeamSlot>& slot : player.teams)
    if (slot->teamNumber == request.team_id)
      lineUp.addRobot(*slot, *encounter.places.at(static_cast<size_t>(slot->teamIndex)));
  if (lineUp.units.empty()) throw Refusal{noSuchTeam, "Nobody in this team can fight."};
  if (!isPaid(player, request)) pay(session, player, plot);
  if (encounter.places.size() > robotsPerTeam)
    addHelper(lineUp, session.server, plot, request.helperAcctID, *encounter.places[robotsPerTeam], levels);
  for (const Ptr<EnemyPlace>& enemy : encounter.enemies) lineUp.addEnemy(*enemy, levels);

  player.quest = make<QuestRun>({.start = make(RequestStartQuest(request))});
  for (const Ptr<BattleUnitData>& unit : lineUp.units)
    if (unit->dropItem) player.quest->drops.push_back(unit->dropItem);
  session.sendAccount();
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
