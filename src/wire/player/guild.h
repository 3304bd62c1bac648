// Message records.
#pragma once

#include "wire/record.h"

struct GuildData {
  int64_t UID{};     // guild id; key of the guild list
  Text guildName{};  // name
  Text description{};
  Text announcement{};
  int64_t chairmanAcct{};              // chairman's account id
  int64_t viceChairmanAcct{};          // deputy chairman's account id
  int32_t lv{};                        // guild level
  int64_t exp{};                       // guild experience
  int64_t money{};                     // guild money
  int64_t resourceC{};                 // resource C stock
  int64_t resourceS{};                 // resource S stock
  Text mainbuildingIndexList{};        // building ids of the main map, separated by ","
  Text mainbuildingLvList{};           // their levels, same order
  Text guildWarbuildingIndexList{};    // building ids of the war map, separated by ","
  Text guildWarbuildingLvList{};       // their levels, same order
  int64_t guildBuildingExpiredTime{};  // server time at which the guild's buildings expire
  int64_t buildingCDTime{};            // server time until which building is cooling down
  int32_t memberRecruitmentPolicy{};   // GuildRecruitmentPolicy
  int32_t publicRecruitMember{};       // GuildOpenRecruitmentStatus
  int32_t country{};                   // the guild's country
};
RECORD(GuildData, UID, guildName, description, announcement, chairmanAcct, viceChairmanAcct, lv, exp, money,
       resourceC, resourceS, mainbuildingIndexList, mainbuildingLvList, guildWarbuildingIndexList,
       guildWarbuildingLvList, guildBuildingExpiredTime, buildingCDTime, memberRecruitmentPolicy,
       publicRecruitMember, country)

struct GuildMemberData {
  int64_t UID{};                // row id
  int64_t acctID{};             // the member's account id; key within the guild's group
  int64_t guildUID{};           // the guild; group key
  Text name{};                  // nickname
  int32_t position{};           // GuildMemberPosition
  int32_t status{};             // GuildMemberStatus
  int64_t expiryDate{};         // server time at which the entry expires
  int64_t guildContribution{};  // contribution, shown on the member row
  int32_t lv{};                 // account level
  int64_t accumWarScore{};      // accumulated war score
  int64_t lastUpdateTime{};     // server time of the member's last activity, shown as the last login
};
RECORD(GuildMemberData, UID, acctID, guildUID, name, position, status, expiryDate, guildContribution, lv,
       accumWarScore, lastUpdateTime)

struct ChatMsg {
  Text sender{};
  Text msg{};
};
RECORD(ChatMsg, sender, msg)

struct GuildDataSync {
  int32_t result{};        // result code of the answered operation; 0 is success
  int64_t targetAcctID{};  // the account the operation concerned, passed on with the reply
  Text guildName{};        // a guild name
  int32_t version{};
  std::vector<int64_t> guildUIDList{};
  List<GuildData> guildInfoList{};              // guilds (pushed rows, or one page of search results)
  List<GuildMemberData> guildMemberInfoList{};  // members
  List<ChatMsg> channelMsgList{};               // chat lines
};
RECORD(GuildDataSync, result, targetAcctID, guildName, version, guildUIDList, guildInfoList,
       guildMemberInfoList, channelMsgList)

struct RequestGuildAction {
  int32_t actionType{};
  int64_t guildID{};
  int64_t acctID{};
  Text applicantName{};
  Text guildName{};
  Text desc{};
  Text annoncement{};
  int32_t memberRecruitmentPolicy{};
  int32_t publicRecruitMember{};
  int32_t version{};
};
RECORD(RequestGuildAction, actionType, guildID, acctID, applicantName, guildName, desc, annoncement,
       memberRecruitmentPolicy, publicRecruitMember, version)
