// What the server has answered, as events that screens and managers follow.
//
// A handler raises them once the store has been brought up to date, unless it says otherwise. They carry no
// link to a request: a subscriber hears every raise of its event, whichever request caused it. They belong to
// the class and keep their subscribers over reconnections and logouts. Codes are the server's own.
#pragma once

#include "core/prelude.h"
#include "net/handlers/CBHandleResponseStrongEnemy.h"
#include "net/handlers/CBHandleWorldWarFunctionResult.h"

#include <string>

struct DSHashList;
struct FriendDetails;
struct GiftData;
struct GuildData;
struct ItemInstance;
struct JAlarm;
struct PvpRankInfo;
struct ResponseBattleDLog;
struct ResponseCreateInherit;
struct ResponseCreatePartsOrWeapon;
struct ResponseEnhacePartsOrWeapon;
struct ResponseEnhancePilot;
struct ResponseGPSGift;
struct ResponseInheritAcct;
struct ResponseLockCard;
struct ResponseMissionGift;
struct ResponsePvpFightResult;
struct ResponseReadyCommand;
struct ResponseSHCB_LocalAreaBattleResult;
struct ResponseSHCB_WarReport;
struct ResponseSaveRobotSet;
struct ResponseSaveTeamSet;
struct ResponseSellPartsOrWeapon;
struct ResponseSellPilot;
struct ResponseStrongEnemy;
struct ResponseStrongEnemyList;
struct ResponseStrongEnemyPrize;
struct ResponseSyncBattleSendCommand;
struct WorldWarFunctionResult;

enum class DISCONNECTION_TYPE : int32_t { SEND_FAIL = 0, RECV_FAIL = 1, CONNECTION_FAIL = 2 };

class ReplyEvents {
 public:
  // The connection. `PreLoginEvent` comes just before a login request is queued. A failure comes with a
  // number as text; without a subscriber nobody has handled it, and the answer is false.
  static inline Event<> PreLoginEvent;
  static inline Event<DISCONNECTION_TYPE, std::string> DisconnectEvent;
  static bool DisconnectHandle(DISCONNECTION_TYPE dt, const std::string& errCode);

  // The session.
  static inline Event<int64_t> loginReplyEvent;  // always 0; clock and server version are set by then
  static void LoginHandle(int32_t code);
  static inline Event<int64_t> syncFinishedEvent;  // everything that the player owns has arrived
  static void LoginFinishHandle(int64_t code);
  static inline Event<int64_t, std::string> errorReplyEvent;
  static void ErrorHandle(int64_t code, const std::string& desc);
  static inline Event<Ptr<JAlarm>> JAlarmEvent;
  static void JAlarmHandle(Ptr<JAlarm> alarm);
  static inline Event<int64_t> SerialCodeEvent;
  static void SerialCodeHandle(int64_t requestType);
  static inline Event<int32_t> CreateInheritReplyEvent;
  static void CreateInheritHandle(Ptr<ResponseCreateInherit> r);
  static inline Event<std::string, std::string> InheritAccountReplyEvent;  // login name, password
  static void InheritAccountHandle(Ptr<ResponseInheritAcct> r);

  // Master data.
  static inline Event<int64_t> requestDataReplyEvent;
  static void DataRequestHandle(int32_t code);
  static inline Event<int32_t> requestPostDSDataReplyEvent;
  static void PostDataRequestHandle(int32_t code);
  static inline Event<Ptr<DSHashList>> MidHashListReplyEvent;
  static void MidHashListReplyHandle(Ptr<DSHashList> list);

  // Quests and battles.
  static inline Event<int64_t> startQuestReplyEvent;
  static void StartQuestHandle(int32_t code);
  static inline Event<int64_t> endQuestReplyEvent;
  static void EndQuestHandle(int32_t code);
  // Before the two: for publishers who follow their players. The quest, its type, and 2 or 3: begun or ended.
  static inline Event<int32_t, int32_t, int32_t> questProgressEvent;
  static inline Event<int64_t> requestBattleReplayReplyEvent;  // before the store holds the replay
  static void ReplayBattleHandle(int32_t code);
  static inline Event<> requestSyncBattleReplyEvent;
  static void StartSyncBattleHandle();
  static inline Event<Ptr<ResponseReadyCommand>> readyCommandReplyEvent;
  static inline Event<Ptr<ResponseSyncBattleSendCommand>> syncBattleCommandReplyEvent;
  static inline Event<Ptr<ResponseBattleDLog>> battleLogEvent;  // developers have asked for it
  static inline Event<List<PvpRankInfo>> RequestPvpRankInfoReplyEvent;
  static void RequestPvpRankInfoReplyHandle(const List<PvpRankInfo>& list);
  static inline Event<Ptr<ResponsePvpFightResult>> RequestPvpFightResultEvent;
  static void RequestPvpFightResultHandle(Ptr<ResponsePvpFightResult> r);

  // Workshop and inventory.
  static inline Event<Ptr<ResponseEnhancePilot>> EnhancePilotEvent;
  static void EnhancePilotHandle(Ptr<ResponseEnhancePilot> r);
  static inline Event<Ptr<ResponseEnhacePartsOrWeapon>> EnhancePartsOrWeaponEvent;
  static void EnhancePartsOrWeaponHandel(Ptr<ResponseEnhacePartsOrWeapon> r);
  static inline Event<Ptr<ResponseCreatePartsOrWeapon>> CreatePartsOrWeaponEvent;
  static void CreatePartsOrWeaponHandel(Ptr<ResponseCreatePartsOrWeapon> r);
  static inline Event<Ptr<ResponseSellPartsOrWeapon>> SellPartsOrWeaponEvent;
  static void SellPartsOrWeaponHandel(Ptr<ResponseSellPartsOrWeapon> r);
  static inline Event<Ptr<ResponseSellPilot>> SellPilotEvent;
  static void SellPilotHandel(Ptr<ResponseSellPilot> r);
  static inline Event<Ptr<ResponseLockCard>> RequestLockCardEvent;
  static void RequestLockCardHandle(Ptr<ResponseLockCard> r);
  static inline Event<int32_t, int32_t> ItemUsedEvent;  // result, how many were used
  static void ResponseItemUseHandle(int32_t result, int32_t consumed);
  static inline Event<Ptr<ItemInstance>, int32_t> ItemSellEvent;  // what is left, money gained
  static void ResponseSellItemHandle(Ptr<ItemInstance> result, int32_t consumed);
  static inline Event<int32_t, int64_t> ResponseSaveRobotSetEvent;  // response, id of the saved build
  static void ResponseSaveRobotSetHandle(Ptr<ResponseSaveRobotSet> r);
  static inline Event<int32_t, int64_t> ResponseSaveTeamSetEvent;
  static void ResponseSaveTeamSetHandle(Ptr<ResponseSaveTeamSet> r);

  // Gifts and purchases. A purchase raises both events; a draw also shows what was special.
  static inline Event<Ptr<ResponseGPSGift>> GPSGiftEvent;
  static void GPSGiftHandel(Ptr<ResponseGPSGift> r);
  static inline Event<Ptr<ResponseMissionGift>> MissionGiftEvent;
  static void ResponseMissionGiftHandle(Ptr<ResponseMissionGift> r);
  static inline Event<int64_t, List<GiftData>> GetGiftRequestReplyEvent;
  static void GetGiftRequestReplyHandle(int64_t requestType, const List<GiftData>& giftList);
  static inline Event<int32_t, List<GiftData>, Ptr<GiftData>> PurchaseRequestReplyEvent;
  static inline Event<int32_t, List<GiftData>, Ptr<GiftData>, List<GiftData>> DrawPurchaseRequestReplyEvent;
  static void PurchaseRequestReplyHandle(int32_t requestType, const List<GiftData>& giftList,
                                         Ptr<GiftData> pBounds, const List<GiftData>& SpGiftList);

  // Friends, mail and guild. The types are those of CBHandleFriendDataSync and CBHandleGuildDataSync.
  static inline Event<int64_t, int64_t> FriendRequestReplyEvent;  // type, code
  static void FriendRequestReplyHandle(int64_t requestType, int64_t code);
  static inline Event<List<FriendDetails>> FriendDetailsRequestReplyEvent;
  static void FriendDetailsRequestReplyHandle(const List<FriendDetails>& list);
  static inline Event<int64_t> MailSendRequestReplyEvent;
  static void MailSentRequestReplyHandle(int64_t requestType);
  static inline Event<int64_t, int64_t, int64_t>
      GuildRequestReplyEvent;  // type, code, account that it was about
  static void GuildRequestReplyHandle(int64_t requestType, int64_t code, int64_t acctID);
  static inline Event<int64_t, List<GuildData>> GuildSearchRequestReplyEvent;
  static void GuildSearchRequestReplyHandle(int64_t code, const List<GuildData>& guildList);

  // Raids.
  static inline Event<CBHandleResponseStrongEnemy::ReplyType, int32_t, bool> ResponseStrongEnemyEvent;
  static void ResponseStrongEnemyHandle(CBHandleResponseStrongEnemy::ReplyType rt,
                                        Ptr<ResponseStrongEnemy> res);
  static inline Event<Ptr<ResponseStrongEnemyPrize>> ResponseStrongEnemyPrizeEvent;
  static void ResponseStrongEnemyPrizeHandle(Ptr<ResponseStrongEnemyPrize> r);
  static inline Event<Ptr<ResponseStrongEnemyList>> ResponseStrongEnemyListEvent;
  static void ResponseStrongEnemyListHandle(Ptr<ResponseStrongEnemyList> r);

  // Nation war and stronghold. A battle in an area goes to one of two events: the player attacked, or
  // defended.
  static inline Event<CBHandleWorldWarFunctionResult::ReplyType, int32_t> RequestWorldWarActionReplyEvent;
  static void WorldWarFunctionResultHandle(CBHandleWorldWarFunctionResult::ReplyType rt,
                                           Ptr<WorldWarFunctionResult> res);
  static inline Event<Ptr<ResponseSHCB_LocalAreaBattleResult>> RequestLocalAreaBattleResultEvent;
  static inline Event<Ptr<ResponseSHCB_LocalAreaBattleResult>> LocalAreaDefendResultEvent;
  static void RequestLocalAreaBattleResultHandle(Ptr<ResponseSHCB_LocalAreaBattleResult> r);
  // The winning country; before the store ends the session.
  static inline Event<int32_t> StrongholdBattleFinishedEvent;
  static void FinishStrongholdBattleHandle(int32_t winner);
  static inline Event<Ptr<ResponseSHCB_WarReport>> StrongholdWarReportEvent;
  static void StrongholdWarReportHandle(Ptr<ResponseSHCB_WarReport> r);
};
