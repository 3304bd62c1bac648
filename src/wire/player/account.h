// Logging in, and the account that every other record of the player belongs to.
#pragma once

#include "wire/record.h"

// Logs in with a name and a password.
struct LoginRequest {
  Text loginName{};  // the stored account's, or the device id
  Text password{};
  Text acctNameRef{};     // never set
  Text platform{};        // always "AN"
  int32_t version_num{};  // build number
};
RECORD(LoginRequest, loginName, password, acctNameRef, platform, version_num)

// The login succeeded. Arrives as "CB_LoginSuccess".
struct LoginResponse {
  int64_t server_time{};    // server time, seconds since 1970-01-01
  int32_t versionNumber{};  // server version number
};
RECORD(LoginResponse, server_time, versionNumber)

// All of the player's assets were sent. Arrives as "CB_FinishAssetsSync".
struct ReturnCode {
  int64_t code{};  // 0 is success
};
RECORD(ReturnCode, code)

// Asks for everything that the player owns.
struct RequestMyAssets {
  int64_t ownerUID{};  // the logged-in account's UID
};
RECORD(RequestMyAssets, ownerUID)

// The limits that the server derives from the account.
struct AccountCalcAttri {
  int32_t APMax{};         // maximum action points
  int32_t CostMax{};       // decoded and kept
  int32_t ResourcesMax{};  // maximum of resources C and S
  int32_t PvpAPMax{};      // maximum arena action points
  int32_t PvpRank{};       // the player's arena rank
  int32_t BPMax{};         // maximum battle points
};
RECORD(AccountCalcAttri, APMax, CostMax, ResourcesMax, PvpAPMax, PvpRank, BPMax)

// The player's account. What regenerates is given as a value and the time at which it held.
struct AccountData {
  int64_t UID{};     // account id; owner id of the player's rows
  Text loginName{};  // login name, used for the next login
  Text password{};   // login password, used for the next login
  Text nickName{};   // display name, set through Nickname
  int32_t LV{};      // account level
  int32_t EXP{};     // account experience
  int32_t Money{};
  int32_t Renown{};  // shown by the arena and the account screens
  int64_t UpdateTime{};
  int64_t CreateTime{};  // offers for newcomers count their days from it
  int64_t InviationID{};
  int32_t ResourceC{};  // resource C at ResourceCUpdateTime; regenerates up to ResourcesMax
  int32_t ResourceS{};  // resource S at ResourceSUpdateTime; regenerates up to ResourcesMax
  int32_t AP{};         // action points at APUpdateTime; regenerate up to APMax
  int32_t Position{};
  Ptr<AccountCalcAttri> attri{};  // a copy; the limits that count come alone
  Text QuestOngoing{};
  int64_t WarRatings{};
  int64_t GuildID{};
  int64_t AdjutantID{};
  int64_t APUpdateTime{};  // time of the AP value
  Text friendID{};         // the player's own friend code
  int32_t pilotBagSize{};  // capacity of the pilot bag
  int32_t robotPartsBagSize{};
  int32_t weaponBagSize{};  // capacity of the weapon bag
  int32_t friendPoint{};    // pays for draws that are priced in friend points
  int32_t newbieStep{};     // step at which the tutorial goes on; 0 in an unfinished one is a first play
  int32_t helpRecordByte{};
  int32_t loginBonusCount{};
  int64_t lastLoginTime{};
  int64_t ResourceCUpdateTime{};  // time of the ResourceC value
  int64_t ResourceSUpdateTime{};  // time of the ResourceS value
  int32_t PvpAP{};                // arena action points at PvpAPUpdateTime; regenerate up to PvpAPMax
  int64_t PvpAPUpdateTime{};      // time of the PvpAP value
  Text TeamName{};                // stories put it in place of the word "TeamName"
  int32_t hasDoublePurReward{};   // for the rows of the premium shop
  int64_t WarratingEXP{};
  Text inviterFriendID{};  // absent, empty or "0": an invite code can still be entered
  Text acctNameRef{};
  int32_t helpingFriendFPtsGain{};    // friend points gained when a friend uses the player's helper
  int32_t helpingStrangerFPtsGain{};  // friend points gained when another player uses the player's helper
  int64_t lastFPtsTakenTime{};
  int32_t BP{};            // battle points at BPUpdateTime; regenerate up to BPMax
  int64_t BPUpdateTime{};  // time of the BP value
  int32_t AllowMail{};     // bits of whose mail is accepted: friends 1, guild 2, others 4
  int64_t SyncBattleUID{};
  int64_t PostAssetLastLoginTime{};
  int64_t preLastLoginTime{};
  Text inheritID{};  // account-transfer id
  Text inheritPW{};  // account-transfer password
  int32_t inheritStatus{};
};
RECORD(AccountData, UID, loginName, password, nickName, LV, EXP, Money, Renown, UpdateTime, CreateTime,
       InviationID, ResourceC, ResourceS, AP, Position, attri, QuestOngoing, WarRatings, GuildID, AdjutantID,
       APUpdateTime, friendID, pilotBagSize, robotPartsBagSize, weaponBagSize, friendPoint, newbieStep,
       helpRecordByte, loginBonusCount, lastLoginTime, ResourceCUpdateTime, ResourceSUpdateTime, PvpAP,
       PvpAPUpdateTime, TeamName, hasDoublePurReward, WarratingEXP, inviterFriendID, acctNameRef,
       helpingFriendFPtsGain, helpingStrangerFPtsGain, lastFPtsTakenTime, BP, BPUpdateTime, AllowMail,
       SyncBattleUID, PostAssetLastLoginTime, preLastLoginTime, inheritID, inheritPW, inheritStatus)

// The balance of premium currency.
struct TMoneyData {
  int64_t UID{};  // account id
  int32_t TMoney{};
  int32_t TFreeMoney{};
};
RECORD(TMoneyData, UID, TMoney, TFreeMoney)

// Sets the player's display name.
struct Nickname {
  Text name{};  // the requested display name
};
RECORD(Nickname, name)

// A request failed; see ErrorCode.
struct ErrorCodeData {
  int32_t code{};      // server result code
  Text description{};  // the server's text for the failure
};
RECORD(ErrorCodeData, code, description)

// What became of a promotion code.
struct ResponseSerialCode {
  int32_t returnCode{};
};
RECORD(ResponseSerialCode, returnCode)

// A developer's command.
struct RequestCheat {
  int32_t cheatNo{};  // number of the command
};
RECORD(RequestCheat, cheatNo)
