/*
 * Numbers the message types by their place in one fixed list and uses that number to pick the type
 * for encoding or decoding a record. GetKeyImpl goes from type to key through a map built from the
 * list, and typeOf goes back by indexing the same list, so the two agree only while both follow
 * its order. Serialize and Deserialize look the type up first, have the AnyRecord checked against
 * it, and leave the bytes to encode and decode.
 */
#include "wire/codec/GameDataSerializer.h"

#include "engine/fields/RecordType.h"
#include "wire/codec.h"
#include "wire/messages.h"

#include <unordered_map>

// Keeps one static array for the given list of types, filled on the first call, so the returned
// span stays valid after the call. It holds the addresses of the types in the order of the
// template arguments.
template <class... T>
static std::span<const engine::RecordType* const> typesOf() {
  static const engine::RecordType* const types[] = {&engine::recordType<T>()...};
  return types;
}

// The order here is the key: AccountData is 0, BattleActionDSData 1, BattleUnitData 2. A type put
// in the middle moves the keys of all that follow it, while one added at the end leaves the others
// as they are. Each type may stand here only once, because GetKeyImpl counts distinct types and
// typeOf counts places.
std::span<const engine::RecordType* const> GameDataSerializer::knownTypes() {
  return typesOf<
      AccountData, BattleActionDSData, BattleUnitData, DSStuff, EnemyDSData, ErrorCodeData, FriendData,
      LandformDSData, LoginRequest, Nickname, PilotDSData, PilotInsList, PilotInstance, RequestAssignRobot,
      RequestAssignTeam, RequestCheat, RequestStartQuest, ResponseStartQuest, ReturnCode, RobotInsList,
      RobotInstance, RobotPartsDSData, RobotPartsInsList, RobotPartsInstance, SkillDSData, StatusDSData,
      TeamSlot, TeamSlotList, UpdateDSDataRequest, WeaponDSData, WeaponInsList, WeaponInstance,
      RequestMyAssets, BattleResult, BattleStatusChange, BattleStepData, BattleTurnInfo, AiDSData,
      QuestDSData, AllDSStuff, BattleBGDS, BattleDetailDS, QuestProcDSData, RewardLvDSData, GuildData,
      GuildMemberData, GuildDataSync, RequestGuildAction, RequestEndQuest, ResponseEndQuest, MailBox,
      MailDataSync, RequestMailAction, QuestHistory, QuestHistoryList, FriendRecord, FriendDataSync,
      RequestFriendAction, AccountCalcAttri, HelperRobot, FriendLeaderRobotSync, GiftData, Collection,
      CollectionList, LoginResponse, ClientBattleRecord, PartUpLvDS, RequestEnhacePartsOrWeapon,
      RequestEnhacePilot, ResponseEnhacePartsOrWeapon, ResponseEnhancePilot, RequestSellPartsOrWeapon,
      RequestSellPilot, ResponseSellPartsOrWeapon, ResponseSellPilot, FriendDetails, TMoneyData,
      PurchaseHistory, ChargeShopDS, RequestPurchase, PurchaseHistoryList, ResponsePurchase, PilotGrowDS,
      PartCreateDS, ResponseSerialCode, RequestSerialCode, RequestTMSDKLogin, RequestKOVASDKLogin,
      RequestJPLogin, RequestPAYSDKLogin, ItemInstance, ItemInsList, RequestCreatePartsOrWeapon,
      ResponseCreatePartsOrWeapon, NewbieDS, LeafletDS, RequestNewbieStepInc, HelpTipsDS, LoginBonusDS,
      ChatMsg, RequestRefreshAccount, ResponseGPSGift, RequestGPSGift, GPSDS, BuildingDS, BattleRecordList,
      BattleRecordSlim, PvpRankInfo, RequestPvpFight, RequestPvpRankInfo, ResponsePvpFightResult,
      ResponsePvpRankInfoList, RequestBattleReplay, Point, PointList, ExpeditionData, ExpeditionDataList,
      RequestWorldWarAction, WarExpedition, WarExpeditionChapter, WarLocalDS, WarParticipant,
      WarParticipantList, WarStage, WarStageList, WarWorldInfo, WorldWarFinalResult, WorldWarFunctionResult,
      RequestChangeTeamName, ResponseSHCB, ResponseSHCB_AddPlayerInfo, ResponseSHCB_AddStrongholdArea,
      ResponseSHCB_AddStrongholdBattleResult, ResponseSHCB_AddStrongholdUnit, ResponseSHCB_DeletePlayerInfo,
      ResponseSHCB_FinishStronghold, ResponseSHCB_LocalAreaBattleResult, ResponseSHCB_StrongholdBattleSession,
      StrongHoldAreaData, StrongholdBattleResult, StrongholdFightingUnit, StrongholdLeavingUnit,
      StrongholdPlayerInfo, StrongholdPopulation, StrongholdTeamData, StrongholdTeamDataList, StrongholdUnit,
      WarStrongholdDS, WorldWarWeekInfo, ResponseSHCB_FullMapData, StoryDS, ResponseStoryContent,
      RequestStoryContent, RequestItemUse, ResponseItemUse, ChannelMsg, StrongholdSingleBattleReport,
      ResponseSHCB_WarReport, MissionDS, MissionRecord, MissionRecordList, RequestMissionGift,
      ResponseMissionGift, ResponseSHCB_Ranking, ResponseWarExpeditionResult, RequestInputInviteCode,
      RequestShareInc, EventReward, RankingData, RequestRanking, RankPrizeScore, ResponseRanking,
      RequestHeartbeat, ResponseHeartbeat, ResponseSyncBattleSendCommand, RequestSyncBattleSendCommand,
      ResponseStartSyncBattle, RequestStartSyncBattle, ResponseReadyCommand, RequestReadyCommand,
      ResponseLockCard, RequestLockCard, ResponseSellItem, RequestSellItem, ResponsePreFightInfo,
      RequestPreFightInfo, HelpingFriendGainReport, GVariable, StrongEnemyBattleInfo, StrongEnemyData,
      EventBossDS, EventChapterDS, RequestStrongEnemyAction, ResponseStrongEnemy, StrongEnemyBattleInfoList,
      StrongEnemyDataList, ResponseStrongEnemyPrize, StrongEnemyBattleReport, StrongEnemyBattleReportList,
      EventStatusDS, RequestSyncBattleData, InhertTestDS, InhertTestSDS, ResponseStrongEnemyList,
      ListOfInteger, RequestSyncTime, ResponseSyncTime, ResponeSHTopInfo, FinalBattleStateInfo,
      CurBattleUnitInfo, CurStatus, PartsCreateInfo, PostDSData, RequestGetPostDS, ResponseGetPostDS,
      StrongEnemyMVPRank, StrongEnemyMVPRankList, RobotSettingSave, RequestSaveRobotSet, ResponseSaveRobotSet,
      TeamSettingSave, RobotSettingSaveList, TeamSettingSaveList, RequestSaveTeamSet, ResponseSaveTeamSet,
      JAlarm, QuestExtraInfo, EventBossExtraInfo, JSONPacket, ItemExtraInfo, ExpeditionDS,
      ExpeditionChapterDS, NormalExpeditionData, NormalExpeditionDataList, LogBattleD, ResponseBattleDLog,
      DSHash, DSHashList, RequestCreateInherit, ResponseCreateInherit, RequestInheritAcct,
      ResponseInheritAcct, DropItem, QuestChapterDSData, PilotQuestDSData, ItemDSData,
      ClientBattleRecordList>();
}

int32_t GameDataSerializer::GetKeyImpl(const engine::RecordType& type) {
  // Built once, on the first call, and only read afterwards.
  static const auto keys = [] {
    std::unordered_map<const engine::RecordType*, int32_t> made;
    // The size is taken before the insertion, so the first type gets 0 and each further one its
    // index in the list. A repeated type would not be inserted and would leave the later keys one
    // too low for typeOf.
    for (const engine::RecordType* known : knownTypes())
      made.emplace(known, static_cast<int32_t>(made.size()));
    return made;
  }();
  // The search is by address, so the type must be the very object that recordType returns for its
  // class; another description with the same content would give -1.
  auto found = keys.find(&type);
  return found == keys.end() ? -1 : found->second;
}

// The -1 that GetKeyImpl gives for an unlisted type comes out as null here, as does a key at or
// past the end, so a result of GetKeyImpl can be passed on without a test.
const engine::RecordType* GameDataSerializer::typeOf(int32_t key) {
  const auto types = knownTypes();
  return key >= 0 && static_cast<size_t>(key) < types.size() ? types[static_cast<size_t>(key)] : nullptr;
}

void GameDataSerializer::Serialize(int32_t key, const AnyRecord& object, std::string& writer) {
  const engine::RecordType* type = typeOf(key);
  // The message is encoded in full before it is appended, so writer keeps its old content if
  // encode throws, as it does for a null record. No length or separator is added between messages
  // appended one after another.
  if (type) writer += encode(*type, object.as(*type));
}

engine::AnyRecord GameDataSerializer::Deserialize(int32_t key, const AnyRecord& object,
                                                  std::string_view reader) {
  const engine::RecordType* type = typeOf(key);
  // An unknown key gives an empty AnyRecord even when the caller passed a record in.
  if (!type) return {};
  const engine::Handle& held = object.as(*type);
  // With no record to fill, the new one is returned together with its type; the caller's object
  // stays empty, so only the return value leads to the result.
  if (!held) return {*type, decode(*type, reader)};
  // Fills the caller's record in place, so fields that the message does not mention keep their
  // values. If the bytes are malformed, the WireError passes through to the caller.
  decode(*type, reader, held.address());
  return object;
}
