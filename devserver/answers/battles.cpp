// Battles that the server decides while the player gives orders, and those that are watched again.
#include "wire/master/battles.h"

#include "battle/sync/dev/testBattles.h"
#include "devserver/LineUp.h"
#include "devserver/Server.h"
#include "devserver/SyncBattle.h"
#include "devserver/raids.h"
#include "engine/fields/json.h"
#include "wire/battle/replays.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/quests.h"
#include "wire/player/session.h"

namespace devserver {
namespace {

constexpr int32_t noSuchBattle = 103;  // the client shows the text, whatever the code
constexpr int64_t timeToDecide = 60;   // seconds

int64_t now(const Session& session) { return session.server.utcNow().toUnixSeconds(); }

// Never returns null: callers can use the battle at once, and a player without one gets the
// refusal.
Ptr<StoredBattle> running(const Session& session) {
  const auto stored = session.server.battles.running(session.player().id());
  if (!stored) throw Refusal{ErrorCode::SYNC_BATTLE_FAIL_NO_BATTLE, "This battle is over."};
  return stored;
}

// The battle enters the archive first, because startOf needs the end time that is stored with it.
// The named answer is empty; the battle itself follows as a message of its own.
void begin(Session& session, std::string_view function, BattleResult battle) {
  const StoredBattle& stored = session.server.battles.add(std::move(battle), now(session));
  session.send(JSONPacket{Text(function), "{}"});
  session.send(startOf(stored));
}

// The battles of quests serve, with those who are there from the start.
void startTest(Session& session, const engine::Json& json) {
  ReqStartStepwiseBattle request;
  // The request arrives as parsed JSON and is written out once more so that fromJson can fill the
  // typed request.
  engine::fromJson(json.write(), request);
  const DSStuff& tables = session.server.world.tables();
  const Battles& battles = session.server.world.battles();
  const auto detail =
      row(tables.battleDetailDSList, &BattleDetailDS::ID, static_cast<int32_t>(request.battleID));
  if (!detail) throw Refusal{noSuchBattle, "There is no such battle."};
  const Encounter& encounter = *row(battles.encounters, &Encounter::ID, std::stoi(detail->EnemyAndBGID));
  const auto levels = row(tables.RewardLvDSList, &RewardLvDSData::ID, detail->RewardAndLVID);

  const Player& player = session.player();
  LineUp lineUp(session.server, player);
  // teamIndex picks the place in the encounter. Places with a later turn are left out, as are
  // enemies with one further down.
  for (const auto& slot : player.teams) {
    const StartPlace& place = *encounter.places.at(static_cast<size_t>(slot->teamIndex));
    if (slot->teamNumber == request.teamID && place.turn <= 1) lineUp.addRobot(*slot, place);
  }
  // Asked before the enemies are added, since after that the list would hardly ever be empty.
  if (lineUp.units.empty()) throw Refusal{noSuchBattle, "Nobody in this team can fight."};
  // Marks where the enemies begin in the common list, so that the discount below spares the
  // player's own robots.
  const size_t own = lineUp.units.size();
  for (const auto& enemy : encounter.enemies)
    if (enemy->turn <= 1) lineUp.addEnemy(*enemy, *levels);
  for (size_t i = own; i < lineUp.units.size(); ++i) {
    BattleUnitData& enemy = *lineUp.units[i];
    // hpDiscount is the percentage that is left: 50 turns 1201 into 600, with the fraction cut
    // off. The lower bound of 1 keeps an enemy from starting with no HP at all.
    enemy.robotStartHP =
        std::max(1, static_cast<int32_t>(static_cast<float>(enemy.robotMaxHP) * request.hpDiscount / 100));
  }
  BattleResult battle{.unitList = lineUp.units,
                      .battle_map_ID = detail->ID,
                      .battleBg = backgroundOf(*row(battles.maps, &BattleMap::ID, encounter.map)),
                      .MaxRound = detail->MaxRound,
                      .BGM = detail->BGM,
                      .team1AcctID = player.id()};
  beginFirstTurn(battle);
  begin(session, "ResponseDStartSyncBattle", std::move(battle));
}

// Goes on after a turn and a step of the original; without them it begins anew.
void startCopy(Session& session, const engine::Json& json) {
  ReqDStartCopySyncBattle request;
  engine::fromJson(json.write(), request);
  const auto original = session.server.battles.find(request.targetUID);
  if (!original) throw Refusal{noSuchBattle, "There is no such battle."};
  const auto copy = copyOf(original);
  copy->battleResult = 0;
  copy->team1AcctID = session.player().id();
  // The turns are copied one by one, so that cutting steps off the last of them leaves the
  // original as it was.
  copy->battleTurnInfos.clear();
  for (const auto& turn : original->battleTurnInfos)
    if (turn->turn <= request.startTurn) copy->battleTurnInfos.push_back(copyOf(turn));
  // Happens when startTurn lies before the first turn. It also guarantees a last turn for back()
  // below.
  if (copy->battleTurnInfos.empty()) beginFirstTurn(*copy);
  // With startTurn 3 and startStep 2 the turns up to 3 stay and the last keeps two steps. A
  // negative startStep keeps all of them, and the minimum stops resize from appending empty ones.
  if (request.startStep >= 0) {
    auto& steps = copy->battleTurnInfos.back()->battleStpes;
    steps.resize(std::min(steps.size(), static_cast<size_t>(request.startStep)));
  }
  // The referee carries the copy on without an order from the player, and it is archived after
  // that. The second function shares ownership of the copy, as it runs when this one has returned.
  session.answerLater(
      [&](auto told) { session.server.referee.goOn(copy, nullptr, std::move(told)); },
      [copy](Session& later) { begin(later, "ResponseDStartCopySyncBattle", std::move(*copy)); });
}

// With it the player sees what came of his last order: an equal one after that is no repeat.
void sendBattle(Session& session, const RequestSyncBattleData&) {
  session.send(startOf(*running(session)));
  session.server.lastAnswers.erase(session.player().id());
}

void openDecision(Session& session, const RequestReadyCommand&) {
  // Called for its refusal alone: without a running battle there is nothing to decide.
  running(session);
  session.send(ResponseReadyCommand{now(session) + timeToDecide});
}

// Plays one order of the player. Giving up or coming too late ends the battle on the spot;
// otherwise the referee goes on and the answer tells what changed.
void command(Session& session, const RequestSyncBattleSendCommand& request) {
  constexpr int32_t givesUp = 1;
  const Ptr<StoredBattle> stored = running(session);
  // Both ways out end here. It holds the stored battle by value, so that it is still there when
  // the referee is done.
  const auto answer = [=](Session& later, ResponseSyncBattleSendCommand reply) {
    reply.battleEndExpiredTime = stored->end;
    // The battle was changed through its pointer, past the archive, which is told so before the
    // raids are settled.
    later.server.battles.touch();
    settleRaids(later.server);
    later.send(reply);
  };
  // An order in the very second of the end still counts. After it, the order is not even read and
  // the battle ends with result 2.
  if (request.giveup == givesUp || now(session) > stored->end) {
    stored->battle->battleResult = 2;
    return answer(session, {.battleResult = 2});
  }
  // Has to be made before the referee changes the battle in place, since newsOf sets the new state
  // against this one.
  const SyncBattle before(session.server.world.tables(), *stored->battle);
  const Ptr<UnitOrder> order = before.orderOf(request);
  session.answerLater([&](auto told) { session.server.referee.goOn(stored->battle, order, std::move(told)); },
                      [=](Session& later) { answer(later, before.newsOf(*stored->battle)); });
}

void replay(Session& session, const RequestBattleReplay& request) {
  const auto battle = session.server.battles.find(request.UID);
  if (!battle) throw Refusal{noSuchBattle, "This battle is forgotten."};
  session.send(*battle);
}

}  // namespace

ResponseStartSyncBattle startOf(const StoredBattle& stored) {
  return {
      .result = stored.battle, .battleEndExpiredTime = stored.end, .totalBattleTime = BattleArchive::longest};
}

void offerBattle(Session& session) {
  // Asks the archive directly and not through running() above: having no battle is normal here and
  // must not become a refusal.
  if (const auto stored = session.server.battles.running(session.player().id()))
    session.send(startOf(*stored), "CB_LoginSyncBattle");
}

// An order that arrives twice would be played as two, so command goes through once. The first two
// come as JSON and are known by name, the others by the type of their request.
Answers battleAnswers() {
  return {on("RequestDStartSyncBattle", startTest),
          on("RequestDStartCopySyncBattle", startCopy),
          on(sendBattle),
          on(openDecision),
          once(on(command)),
          on(replay)};
}

}  // namespace devserver
