/*
 * Binds the messages of the nation war and of the stronghold battles. Map, team, ranking and
 * session records go to the store, and answers to requests go to the network manager's listeners.
 * The two messages that end a stronghold battle do both, listeners first, the reverse of the order
 * in the session and social routes. Where one record type serves several keys, the key supplies
 * the rest: the week, the kind of reply or the meaning of the result.
 */
#include "core/Debug.h"
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/rankings.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"
#include "wire/player/guild.h"

using WarReply = CBHandleWorldWarFunctionResult::ReplyType;

namespace {

void addNationWarRoutes() {
  store("WarStageList", &DataManager::UpdateWarStageList);
  store("WarParticipantList", &DataManager::UpdateWarParticipantList);
  store("CB_CountryLand", &DataManager::UpdateWarWorldInfo);
  store("ExpeditionDataList", &DataManager::UpdateExpeditionDataList);
  store("ResponseWarExpeditionResult", &DataManager::UpdateExpeditionResult);
  store("ResponseRanking", &DataManager::setWorldWarRankingData);
  // Both weeks arrive as the same record type; the flag, true for the current week and false for
  // the last, tells the store which one it gets.
  route("CB_CurrentWeekWorldWarResult",
        [](const Ptr<WorldWarWeekInfo>& r) { DataManager::instance()->UpdateWorldWarWeekInfo(r, true); });
  route("CB_LastWeekWorldWarResult",
        [](const Ptr<WorldWarWeekInfo>& r) { DataManager::instance()->UpdateWorldWarWeekInfo(r, false); });
  route("WorldWarFinalResult", [](const Ptr<WorldWarFinalResult>&) {});  // no screen shows it

  // The plain key WorldWarFunctionResult names no request and is reported as WarReply::Unkown;
  // each further key has a named type of its own.
  for (auto [key, type] : {std::pair{"WorldWarFunctionResult", WarReply::Unkown},
                           {"CB_ChooseCountry", WarReply::ChooseCountry},
                           {"CB_StartExpedition", WarReply::StartExpedition},
                           {"CB_ApplyForStrongHoldBattle", WarReply::ApplyForStrongholdBattle},
                           {"CB_StartStrongHoldBattle", WarReply::StartStrongholdBattle},
                           {"CB_StartMoving", WarReply::StartMoving},
                           {"CB_Talk", WarReply::Talk},
                           {"CB_TeamPlacementCostQuery", WarReply::TeamPlacementCostQuery},
                           {"CB_RepairCostQuery", WarReply::RepairCostQuery},
                           {"CB_ExpeditionCostQuery", WarReply::ExpeditionCostQuery},
                           {"CB_InstantRepair", WarReply::InstantRepair},
                           {"CB_TakeWarExpeditionPrize", WarReply::TakeExpeditionPrizeResult},
                           {"CB_RetreiveExpeditionUnit", WarReply::RetreiveExpeditionResult}})
    route(key, [type = type](const Ptr<WorldWarFunctionResult>& r) {
      // Listeners get the enum value itself and the whole record, not a number and a result as for
      // guild requests.
      NetworkManager::WorldWarFunctionResultHandle(type, r);
    });
}

void addStrongholdRoutes() {
  // One call hands over population, players and areas together; the keys below bring units,
  // players and areas one list at a time.
  route("ResponseSHCB_FullMapData", [](const Ptr<ResponseSHCB_FullMapData>& r) {
    DataManager::instance()->UpdateNationWarFullMapData(r->mapPopulation, r->playerInfoList, r->mapAreaList);
  });
  route("ResponseSHCB_AddStrongholdUnit", [](const Ptr<ResponseSHCB_AddStrongholdUnit>& r) {
    DataManager::instance()->UpdateStrongholdPopulationList(r->unitList);
  });
  route("ResponseSHCB_AddPlayerInfo", [](const Ptr<ResponseSHCB_AddPlayerInfo>& r) {
    DataManager::instance()->UpdateStrongholdPlayerInfoList(r->allPlayerInfo);
  });
  route("ResponseSHCB_DeletePlayerInfo", [](const Ptr<ResponseSHCB_DeletePlayerInfo>& r) {
    DataManager::instance()->DeleteStrongholdPlayerInfo(r->deletePlayerList);
  });
  route("ResponseSHCB_AddStrongholdArea", [](const Ptr<ResponseSHCB_AddStrongholdArea>& r) {
    DataManager::instance()->UpdateStrongholdAreaDataList(r->areaInfoList);
  });
  // Added and deleted teams come in one record and go to the store in one call, along with the
  // reason for the deletions.
  route("StrongholdTeamDataList", [](const Ptr<StrongholdTeamDataList>& r) {
    DataManager::instance()->UpdateStrongholdTeamDataList(r->addStrongholdTeamList, r->deleteList,
                                                          r->deleteReason);
  });
  store("ResponseSHCB_StrongholdBattleSession", &DataManager::UpdateStrongholdBattleSession);
  store("ChannelMsg", &DataManager::UpdateStrongholdMsgData);
  store("ResponseSHCB_Ranking", &DataManager::UpdateStrongholdRanking);
  store("ResponeSHTopInfo", &DataManager::UpdateResponeSHTopInfo);
  // Under this key the general reply record carries the player's score in its result field.
  route("CB_MyScore",
        [](const Ptr<ResponseSHCB>& r) { DataManager::instance()->UpdateStrongholdMyScore(r->result); });
  route("ResponseSHCB", [](const Ptr<ResponseSHCB>&) {});  // a bare acknowledgement

  // Subscribers hear of the end before the store leaves the session. Without a result nothing happens at all.
  route("CB_CurrentInstanceResult", [](const Ptr<ResponseSHCB_AddStrongholdBattleResult>& r) {
    Debug::Log("CBResponseAddStrongholdBattleResult HandleInstanceResult");
    // A winner of 0 is not announced, but the result is stored all the same: winner 2 calls the
    // listeners with 2 and then the store, winner 0 only the store.
    if (const int32_t winner = r->curResult->winner) NetworkManager::FinishStrongholdBattleHandle(winner);
    DataManager::instance()->UpdateStrongholdBattleResult(r->curResult);
  });
  // Same record type as the key above, but a week's result ends no battle, so only the store hears
  // of it.
  route("CB_CurrentWeekResult", [](const Ptr<ResponseSHCB_AddStrongholdBattleResult>& r) {
    Debug::Log("CBResponseAddStrongholdBattleResult HandleWeekResult");
    DataManager::instance()->UpdateWeekStrongholdBattleResult(r->curResult);
  });
  // Passes the winner on as it comes, 0 included, to listeners and store alike.
  route("ResponseSHCB_FinishStronghold", [](const Ptr<ResponseSHCB_FinishStronghold>& r) {
    NetworkManager::FinishStrongholdBattleHandle(r->winnerCountry);
    DataManager::instance()->StrongholdFinish(r->winnerCountry);
  });
  reply("ResponseSHCB_LocalAreaBattleResult", &NetworkManager::RequestLocalAreaBattleResultHandle);
  reply("ResponseSHCB_WarReport", &NetworkManager::StrongholdWarReportHandle);
}

}  // namespace

// No key occurs in both groups, so their order does not matter.
void addWarRoutes() {
  addNationWarRoutes();
  addStrongholdRoutes();
}
