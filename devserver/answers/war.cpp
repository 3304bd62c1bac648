// What players do in the war: choose a nation, book a session, send teams to the front, let them fight, have
// them repaired, and talk.
#include "wire/battle/war.h"

#include "devserver/Server.h"
#include "devserver/expeditions.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "devserver/war/WarExpeditions.h"
#include "devserver/words.h"
#include "engine/core/log.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "social/chat/ChatCommon.h"
#include "wire/master/stories.h"

#include <map>
#include <optional>

namespace devserver {
namespace {

using Result = BattlefieldCommon::StrongholdActionResult;
constexpr Result success = Result::Action_Complete_Success;

// One request of a player.
struct WarCall {
  // The references are borrowed from act(), which builds one WarCall for each request. who stays
  // null for a player who is not booked, so an order must check it before use.
  War& war;
  Session& session;
  Player& player;
  const RequestWorldWarAction& request;
  Ptr<Warrior> who{};
  Ptr<StrongholdTeamData> team{};  // null when it is not on the map

  void reply(std::string_view key, int32_t result) const {
    session.send(WorldWarFunctionResult{result}, key);
  }
  // Both are false when there is no team on the map, so "not ready" alone does not mean "busy".
  bool isRepairing() const { return team && War::isRepairing(*team); }
  bool isReady() const { return team && !war.isBusy(*team); }
};

// --- what orders cost ---

constexpr int32_t placementCost = 50, repairCost = 100;  // of fuel, and as much ore

// Takes the cost from both resources or from neither. With a cost of 50, a player holding 100 of
// one and 40 of the other gets false and keeps both.
bool pay(const WarCall& call, int32_t cost) {
  using Gift = GiftRelatedStaticFunc;
  const AccountData& account = *call.player.account;
  // Brings the resources up to the present moment before the balance is checked; otherwise a
  // player could be turned away for what he has regained since.
  refill(call.player, call.session.server.utcNow());
  if (account.ResourceC < cost || account.ResourceS < cost) return false;
  Changes changes;
  for (const int32_t resource : {Gift::ResourceC, Gift::ResourceS})
    spend(call.player, changes, resource, cost);
  changes.send(call.session);
  return true;
}

// Pays with one item whose id stands in the global variables. Returns false when that row is
// missing or the item cannot be taken, and then sends no changes.
bool payWithKit(const WarCall& call) {
  const auto kit = row(call.session.server.world.tables().globalVarList, &GVariable::varType,
                       Text("StrongHoldRepairItem"));
  Changes changes;
  if (!kit || !take(call.player, changes, static_cast<int32_t>(kit->value), 1)) return false;
  changes.send(call.session);
  return true;
}

// --- orders: each says how it went, unless it has answered otherwise ---

struct Answered : std::optional<int32_t> {
  // An empty value tells act() to send nothing, because the order has replied by itself or will do
  // so later. Any enum converts to a value, since orders report with different ones and only the
  // number goes to the client.
  Answered() = default;
  template <class Code>
  requires(std::is_enum_v<Code>) Answered(Code code) : optional(static_cast<int32_t>(code)) {}
};

// The first reason that applies is the one reported, so the order matters: during the rest stage
// even a player who takes no part hears that the war is over. Past a success, who is not null and
// teamslot lies between 1 and 4.
Result judge(const WarCall& call) {
  constexpr int32_t teams = 4;
  if (call.war.stage() == War::Stage::rest) return Result::Instance_Already_Finish;
  if (!call.who) return Result::Do_Not_Have_Stronghold_Participation;
  if (call.war.stage() == War::Stage::freeze) return Result::Freeze_Time_ActionHold;
  if (call.request.teamslot < 1 || call.request.teamslot > teams) return Result::Invalid_TeamNumber;
  return success;
}

// The same, for what only a ready team can do.
Result judgeTeam(const WarCall& call) {
  // A team that is not on the map passes as success with call.team still null. The caller has to
  // decide what that means: attack() refuses it, move() deploys it.
  if (const Result general = judge(call); general != success || !call.team || call.isReady()) return general;
  // The team is busy here, so whatever is neither marching nor under repair must be fighting.
  return War::isMarching(*call.team) ? Result::Team_Still_Moving
         : call.isRepairing()        ? Result::Team_Still_Repairing
                                     : Result::Team_Still_Fighting;
}

// Starts a fight whose outcome comes later. Every refusal is returned at once and answered by
// act().
Answered attack(const WarCall& call) {
  if (const Result result = judgeTeam(call); result != success) return result;
  if (!call.team) return Result::No_Fighting_Team;
  if (call.war.ground.isSafe(call.team->areaID, call.who->info->country))
    return Result::HomeCountry_AlreadyFullPoints;
  // The success message is sent by the second function, on the session handed to it. For that
  // reason the order returns an empty value; returning success as well would answer the client
  // twice.
  call.session.answerLater(
      [&](auto told) {
        call.war.attack({call.who, call.team}, std::move(told));
      },
      [](Session& later) {
        later.send(WorldWarFunctionResult{static_cast<int32_t>(success)}, "CB_StartStrongHoldBattle");
      });
  return {};
}

// One slot of the team is enough, provided that the player still owns both its pilot and its
// robot.
bool canFight(const Player& player, int32_t team) {
  return std::ranges::any_of(player.teams, [&](const Ptr<TeamSlot>& slot) {
    return slot->teamNumber == team && find(player.pilots, slot->pilotUID) &&
           find(player.robots, slot->robotID);
  });
}

// Whether he has been told the price. If not, he is told it now.
bool agrees(const WarCall& call) {
  constexpr int64_t timeToAgree = 20;  // seconds
  const int64_t now = call.session.server.utcNow().toUnixSeconds();
  const WarOffer wish{call.request.teamslot, call.request.country, now + timeToAgree};
  // Takes the old offer away whatever happens next, so each offer serves for one attempt. An offer
  // made at second 1000 holds through 1020 for the same team and area; at 1021, or for another
  // area, a new offer replaces it and the price is told again.
  const Ptr<WarOffer> offer = std::exchange(call.who->offer, nullptr);
  if (offer && offer->team == wish.team && offer->area == wish.area && now <= offer->until) return true;
  call.who->offer = make(wish);
  call.reply("CB_TeamPlacementCostQuery", placementCost);
  return false;
}

// Marches a team that is on the map, free of charge, or deploys one that is not, for
// placementCost. Payment is the last check before deploy(), so no refusal costs the player
// anything.
Answered move(const WarCall& call) {
  if (const Result result = judgeTeam(call); result != success) return result;
  const int32_t area = call.request.country;
  // Area 0 stands for a team that is not on the map yet.
  const Result way =
      call.war.ground.judgeWay(call.who->info->country, call.team ? call.team->areaID : 0, area);
  if (way != success) return way;
  if (call.team) {
    call.war.march({call.who, call.team}, area);
  } else {
    if (!canFight(call.player, call.request.teamslot)) return Result::Have_No_BattleUnit;
    if (dutyOf(call.session.server, call.player, call.request.teamslot) !=
        NationWarCommon::WarInUseStatus::None)
      return Result::Team_InExpeditionUse;
    // agrees() has already sent the price, so there is nothing left to answer. The client has to
    // send the order again to accept.
    if (!agrees(call)) return {};
    if (!pay(call, placementCost)) return Result::Not_Enough_Resource_To_TeamPlacement;
    call.war.deploy(call.who, call.request.teamslot, area);
  }
  call.war.news.sendTeams(*call.who);
  return success;
}

// The price itself is the result: 100 goes out under CB_RepairCostQuery. When nothing is being
// repaired, the answer goes out under the key of the repair order instead, which is why it is sent
// here and not by act().
Answered tellRepairCost(const WarCall& call) {
  if (!call.isRepairing()) {
    call.reply("CB_InstantRepair", static_cast<int32_t>(Result::Repair_Already_Finish));
    return {};
  }
  return static_cast<Result>(repairCost);
}

// The country field does not name a nation here but the way of paying: 1 uses a repair kit, any
// other value costs repairCost of both resources. That the team is under repair is checked before
// payment, so a late order takes nothing.
Answered repair(const WarCall& call) {
  constexpr int32_t withKit = 1;
  if (const Result result = judge(call); result != success) return result;
  if (!call.isRepairing()) return Result::Repair_Already_Finish;
  if (!(call.request.country == withKit ? payWithKit(call) : pay(call, repairCost)))
    return Result::Not_Enough_Resource_To_Repair;
  call.war.repair({call.who, call.team});
  call.war.news.sendTeams(*call.who);
  return success;
}

// --- the map and the chat ---

Answered sendMap(const WarCall& call) {
  // A player who takes no part gets no answer at all.
  if (call.who) call.war.news.sendMap(call.session, *call.who);
  return {};
}

Answered talk(const WarCall& call) {
  enum class Talk : int32_t { delivered, tooLong, tooOften, nobodyThere };
  const Text& line = call.request.msg;
  // The order of the cases matters: speaksTooOften() is asked only about a line from a participant
  // that also fits the length.
  const Talk result = !call.who                                              ? Talk::nobodyThere
                      : !fits(line, ChatCommon::CHAT_MSG_MAX)                ? Talk::tooLong
                      : call.session.server.speaksTooOften(call.player.id()) ? Talk::tooOften
                                                                             : Talk::delivered;
  if (result == Talk::delivered) call.war.news.say(call.player.account->nickName, line);
  // The cast only carries the number through Answered. The client receives 0 to 3 as listed in
  // Talk, not a meaning from Result.
  return static_cast<Result>(result);
}

// --- nations, sessions and weeks ---

Answered choose(const WarCall& call) {
  return call.war.campaign.choose(call.player.id(), call.request.country);
}
Answered book(const WarCall& call) { return call.war.campaign.book(call.player.id(), call.request.teamslot); }
// sendWeek() writes to the session itself, so the result is empty and the key in the table goes
// unused.
Answered tellWeek(const WarCall& call) {
  call.war.campaign.sendWeek(call.session);
  return {};
}

// --- expeditions behind the front ---

Answered sendOut(const WarCall& call) {
  using Start = WarExpeditions::Start;
  WarExpeditions expeditions(call.session, call.player);
  const int64_t expedition = call.request.expeditionID;
  const int32_t team = call.request.teamslot;
  // Judged before anything is paid, so a refused expedition costs nothing. The list goes out ahead
  // of the refusal, so that the client has the current expeditions when it reads the result.
  if (const Start result = expeditions.judge(expedition, team); result != Start::Success) {
    call.session.send(
        ExpeditionDataList{call.player.warExpeditions});  // it may have missed the one in the way
    return result;
  }
  // The expedition starts only after the payment has succeeded.
  if (!pay(call, expeditions.costOf(expedition, team))) return Start::Not_Enough_Resource;
  expeditions.start(expedition, team);
  return Start::Success;
}
Answered tellExpeditionCost(const WarCall& call) {
  // Again a price sent as a result code; the cast to Result is undone when Answered turns it into
  // a number.
  return static_cast<Result>(
      WarExpeditions(call.session, call.player).costOf(call.request.expeditionID, call.request.teamslot));
}
Answered callBack(const WarCall& call) {
  return WarExpeditions(call.session, call.player).callBack(call.request.expeditionID);
}
Answered takePrize(const WarCall& call) {
  return WarExpeditions(call.session, call.player).takePrize(call.request.expeditionID);
}

// --- all requests ---

struct WarOperation {
  // Returns a code for act() to send under the reply key, or an empty value when nothing more is
  // to be sent. The key may stay empty only for an operation that never returns a code.
  Answered (*run)(const WarCall&);
  const char* reply = "";
  bool isRepeatable = false;  // it only tells something; the others happen once, see answers.h
};
using Action = NationWarCommon::Action_type;
// Maps each action to its order. An action that is not listed here is logged and gets no answer.
const std::map<Action, WarOperation> operations{
    {Action::ChooseCountry, {choose, "CB_ChooseCountry"}},
    {Action::ApplyForStrongholdBattle, {book, "CB_ApplyForStrongHoldBattle"}},
    {Action::GetCurrentWorldWarResult, {tellWeek, "", true}},
    {Action::StartExpedition, {sendOut, "CB_StartExpedition"}},
    {Action::ExpeditionCostQuery, {tellExpeditionCost, "CB_ExpeditionCostQuery", true}},
    {Action::RetreiveUnit, {callBack, "CB_RetreiveExpeditionUnit"}},
    {Action::TakeWarExpeditionPrize, {takePrize, "CB_TakeWarExpeditionPrize"}},
    {Action::StartStrongholdBattle, {attack, "CB_StartStrongHoldBattle"}},
    {Action::StartMoving, {move, "CB_StartMoving"}},
    {Action::RequestMapData, {sendMap, "", true}},
    {Action::Talk, {talk, "CB_Talk"}},
    {Action::RepairCostQuery, {tellRepairCost, "CB_RepairCostQuery", true}},
    {Action::InstantRepair, {repair, "CB_InstantRepair"}}};

// An order that can be carried out has not been before, however alike the last one was: in auto mode the same
// attack comes every half minute.
bool isNew(const WarCall& call) {
  // Only these two orders can count as new. An attack needs a ready team and a repair needs a team
  // under repair; in any other state an identical request is treated as a repetition.
  const auto action = static_cast<Action>(call.request.action);
  return action == Action::StartStrongholdBattle ? call.isReady()
                                                 : action == Action::InstantRepair && call.isRepairing();
}

// Brings the war up to date, finds out who asks and with which team, then runs the order.
// advance() has to come before the lookups and checks, because those read the stage and the state
// of the teams.
void act(Session& session, Player& player, const RequestWorldWarAction& request) {
  const auto operation = operations.find(static_cast<Action>(request.action));
  if (operation == operations.end()) return engine::logWarning("the war does not know this");
  Server& server = session.server;
  WarCall call{server.war, session, player, request};
  server.war.advance(server.utcNow());
  if (server.war.campaign.isBooked(player.id())) {
    call.who = server.war.enlist(player);
    // Stays null when the warrior has no team with this slot number on the map.
    call.team = row(call.who->teams, &StrongholdTeamData::teamslot, request.teamslot);
  }
  const auto run = [&] {
    if (const Answered result = operation->second.run(call))
      call.reply(operation->second.reply, static_cast<int32_t>(*result));
  };
  // Queries skip answerOnce(), so each one is answered from the present state.
  if (operation->second.isRepeatable) return run();
  // Forgets the last answer, so that the same attack or repair is carried out again and not taken
  // for a repetition.
  if (isNew(call)) server.lastAnswers.erase(player.id());
  // The key holds the encoded request, so a request that differs in team or area counts as another
  // one.
  session.answerOnce("RequestWorldWarAction" + encode(request), run);
}

}  // namespace

Answers warAnswers() { return {on(act)}; }

}  // namespace devserver
