/*
 * Turns replies and failures into events for the rest of the client. The methods keep no state of
 * their own: they pass their arguments on, or take out of a record what the subscribers get, and
 * raise the event. A record that is read here must not be null. `DisconnectHandle` alone also
 * answers its caller, the transport, which needs to know whether anybody was listening.
 */
#include "net/ReplyEvents.h"

#include "core/Debug.h"
#include "wire/battle/raids.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"
#include "wire/player/session.h"
#include "wire/player/teams.h"

bool ReplyEvents::DisconnectHandle(DISCONNECTION_TYPE dt, const std::string& errCode) {
  // The result tells that there was a subscriber, not that the connection is back.
  // `NetClientBase::report` stores it, and with false the next failure is reported again.
  if (DisconnectEvent.empty()) return false;
  DisconnectEvent(dt, errCode);
  return true;
}

void ReplyEvents::ErrorHandle(int64_t code, const std::string& desc) {
  Debug::Log("Handle Error code = ", code, " | desc = ", desc);
  // Each Inquiry that is due listens here, so one refusal sets off `whenRefused` for all of them:
  // with three due, three reactions run.
  errorReplyEvent(code, desc);
}

void ReplyEvents::PurchaseRequestReplyHandle(int32_t requestType, const List<GiftData>& giftList,
                                             Ptr<GiftData> pBounds, const List<GiftData>& SpGiftList) {
  // Both events are raised for every reply, in this order, so whoever subscribes to both hears it
  // twice. Only the second carries `SpGiftList`.
  PurchaseRequestReplyEvent(requestType, giftList, pBounds);
  DrawPurchaseRequestReplyEvent(requestType, giftList, pBounds, SpGiftList);
}

// Exactly one of the two events is raised, with the same record: the first if `bAttacker` is set,
// the second if not.
void ReplyEvents::RequestLocalAreaBattleResultHandle(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  (r->bAttacker ? RequestLocalAreaBattleResultEvent : LocalAreaDefendResultEvent)(r);
}

// Inquiry notes a login here, whatever the code says.
void ReplyEvents::LoginHandle(int32_t code) { loginReplyEvent(code); }
// Inquiry restarts the waits of all that is due, but only if a login reply came before; a second
// call without one changes nothing there.
void ReplyEvents::LoginFinishHandle(int64_t code) { syncFinishedEvent(code); }
void ReplyEvents::JAlarmHandle(Ptr<JAlarm> alarm) { JAlarmEvent(alarm); }
void ReplyEvents::SerialCodeHandle(int64_t requestType) { SerialCodeEvent(requestType); }
// Subscribers get the code alone, not the record.
void ReplyEvents::CreateInheritHandle(Ptr<ResponseCreateInherit> r) { CreateInheritReplyEvent(r->code); }
void ReplyEvents::InheritAccountHandle(Ptr<ResponseInheritAcct> r) {
  InheritAccountReplyEvent(r->loginName, r->password);
}
void ReplyEvents::DataRequestHandle(int32_t code) { requestDataReplyEvent(code); }
void ReplyEvents::PostDataRequestHandle(int32_t code) { requestPostDSDataReplyEvent(code); }
void ReplyEvents::MidHashListReplyHandle(Ptr<DSHashList> list) { MidHashListReplyEvent(list); }
void ReplyEvents::StartQuestHandle(int32_t code) { startQuestReplyEvent(code); }
void ReplyEvents::EndQuestHandle(int32_t code) { endQuestReplyEvent(code); }
void ReplyEvents::ReplayBattleHandle(int32_t code) { requestBattleReplayReplyEvent(code); }
// There is no data to pass on; the arrival itself is the message.
void ReplyEvents::StartSyncBattleHandle() { requestSyncBattleReplyEvent(); }
void ReplyEvents::RequestPvpRankInfoReplyHandle(const List<PvpRankInfo>& list) {
  RequestPvpRankInfoReplyEvent(list);
}
void ReplyEvents::RequestPvpFightResultHandle(Ptr<ResponsePvpFightResult> r) {
  RequestPvpFightResultEvent(r);
}
void ReplyEvents::EnhancePilotHandle(Ptr<ResponseEnhancePilot> r) { EnhancePilotEvent(r); }
void ReplyEvents::EnhancePartsOrWeaponHandel(Ptr<ResponseEnhacePartsOrWeapon> r) {
  EnhancePartsOrWeaponEvent(r);
}
void ReplyEvents::CreatePartsOrWeaponHandel(Ptr<ResponseCreatePartsOrWeapon> r) {
  CreatePartsOrWeaponEvent(r);
}
void ReplyEvents::SellPartsOrWeaponHandel(Ptr<ResponseSellPartsOrWeapon> r) { SellPartsOrWeaponEvent(r); }
void ReplyEvents::SellPilotHandel(Ptr<ResponseSellPilot> r) { SellPilotEvent(r); }
void ReplyEvents::RequestLockCardHandle(Ptr<ResponseLockCard> r) { RequestLockCardEvent(r); }
// Both numbers have the same type, so the compiler does not notice if a caller swaps them: the
// result comes first.
void ReplyEvents::ResponseItemUseHandle(int32_t result, int32_t consumed) { ItemUsedEvent(result, consumed); }
void ReplyEvents::ResponseSellItemHandle(Ptr<ItemInstance> result, int32_t consumed) {
  ItemSellEvent(result, consumed);
}
// The record is taken apart: `Response` goes first, then `UID`, in the same order as for team
// sets.
void ReplyEvents::ResponseSaveRobotSetHandle(Ptr<ResponseSaveRobotSet> r) {
  ResponseSaveRobotSetEvent(r->Response, r->UID);
}
void ReplyEvents::ResponseSaveTeamSetHandle(Ptr<ResponseSaveTeamSet> r) {
  ResponseSaveTeamSetEvent(r->Response, r->UID);
}
void ReplyEvents::GPSGiftHandel(Ptr<ResponseGPSGift> r) { GPSGiftEvent(r); }
void ReplyEvents::ResponseMissionGiftHandle(Ptr<ResponseMissionGift> r) { MissionGiftEvent(r); }
void ReplyEvents::GetGiftRequestReplyHandle(int64_t requestType, const List<GiftData>& giftList) {
  GetGiftRequestReplyEvent(requestType, giftList);
}
void ReplyEvents::FriendRequestReplyHandle(int64_t requestType, int64_t code) {
  FriendRequestReplyEvent(requestType, code);
}
void ReplyEvents::FriendDetailsRequestReplyHandle(const List<FriendDetails>& list) {
  FriendDetailsRequestReplyEvent(list);
}
void ReplyEvents::MailSentRequestReplyHandle(int64_t requestType) { MailSendRequestReplyEvent(requestType); }
// Three numbers of one type, where a wrong order would compile: `requestType`, `code`, `acctID`.
void ReplyEvents::GuildRequestReplyHandle(int64_t requestType, int64_t code, int64_t acctID) {
  GuildRequestReplyEvent(requestType, code, acctID);
}
void ReplyEvents::GuildSearchRequestReplyHandle(int64_t code, const List<GuildData>& guildList) {
  GuildSearchRequestReplyEvent(code, guildList);
}
// The caller chooses `rt`; nothing in the record is consulted for it. Of the record only `result`
// and `bUpdated` reach the subscribers.
void ReplyEvents::ResponseStrongEnemyHandle(CBHandleResponseStrongEnemy::ReplyType rt,
                                            Ptr<ResponseStrongEnemy> res) {
  ResponseStrongEnemyEvent(rt, res->result, res->bUpdated);
}
void ReplyEvents::ResponseStrongEnemyPrizeHandle(Ptr<ResponseStrongEnemyPrize> r) {
  ResponseStrongEnemyPrizeEvent(r);
}
void ReplyEvents::ResponseStrongEnemyListHandle(Ptr<ResponseStrongEnemyList> r) {
  ResponseStrongEnemyListEvent(r);
}
// Here, too, `rt` comes from the caller, and only `result` is taken from the record.
void ReplyEvents::WorldWarFunctionResultHandle(CBHandleWorldWarFunctionResult::ReplyType rt,
                                               Ptr<WorldWarFunctionResult> res) {
  RequestWorldWarActionReplyEvent(rt, res->result);
}
void ReplyEvents::FinishStrongholdBattleHandle(int32_t winner) { StrongholdBattleFinishedEvent(winner); }
// The record goes on whole and is not read here, so a null would reach the subscribers.
void ReplyEvents::StrongholdWarReportHandle(Ptr<ResponseSHCB_WarReport> r) { StrongholdWarReportEvent(r); }
