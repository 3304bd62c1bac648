// Guilds, their members and their chat. One request serves every operation; its fields mean what the action
// says.
#pragma once

#include "wire/record.h"

// A guild. Its buildings stand in texts, ids and levels in the same order, separated by commas.
struct GuildData {
  int64_t UID{};  // guild id; key of the guild list
  Text guildName{};
  Text description{};
  Text announcement{};
  int64_t chairmanAcct{};              // chairman's account id
  int64_t viceChairmanAcct{};          // deputy chairman's account id
  int32_t lv{};                        // guild level
  int64_t exp{};                       // guild experience
  int64_t money{};                     // guild money
  int64_t resourceC{};                 // resource C stock
  int64_t resourceS{};                 // resource S stock
  Text mainbuildingIndexList{};        // building ids of the main map, separated by commas
  Text mainbuildingLvList{};           // their levels, same order
  Text guildWarbuildingIndexList{};    // building ids of the war map, separated by commas
  Text guildWarbuildingLvList{};       // their levels, same order
  int64_t guildBuildingExpiredTime{};  // server time at which the guild's buildings expire
  int64_t buildingCDTime{};            // server time until which building is cooling down
  int32_t memberRecruitmentPolicy{};   // 1 if members must be approved
  int32_t publicRecruitMember{};       // 0 if everybody may find it
  int32_t country{};                   // the guild's country
};
RECORD(GuildData, UID, guildName, description, announcement, chairmanAcct, viceChairmanAcct, lv, exp, money,
       resourceC, resourceS, mainbuildingIndexList, mainbuildingLvList, guildWarbuildingIndexList,
       guildWarbuildingLvList, guildBuildingExpiredTime, buildingCDTime, memberRecruitmentPolicy,
       publicRecruitMember, country)

// A member of a guild, or somebody who was invited or applied.
struct GuildMemberData {
  int64_t UID{};       // row id
  int64_t acctID{};    // the member's account id; key within the guild's group
  int64_t guildUID{};  // the guild; group key
  Text name{};
  int32_t position{};    // member 0, deputy 1, chairman 2
  int32_t status{};      // applied 0, invited 1, member 2
  int64_t expiryDate{};  // server time at which the entry expires
  int64_t guildContribution{};
  int32_t lv{};              // account level
  int64_t accumWarScore{};   // accumulated war score
  int64_t lastUpdateTime{};  // server time of the member's last activity
};
RECORD(GuildMemberData, UID, acctID, guildUID, name, position, status, expiryDate, guildContribution, lv,
       accumWarScore, lastUpdateTime)

// A line of a chat.
struct ChatMsg {
  Text sender{};
  Text msg{};
};
RECORD(ChatMsg, sender, msg)

// Every reply and push about guilds.
struct GuildDataSync {
  int32_t result{};        // 0 is success
  int64_t targetAcctID{};  // the account the operation concerned
  Text guildName{};
  int32_t version{};  // of the member list
  std::vector<int64_t> guildUIDList{};
  List<GuildData> guildInfoList{};  // guilds (pushed rows, or one page of search results)
  List<GuildMemberData> guildMemberInfoList{};
  List<ChatMsg> channelMsgList{};  // chat lines
};
RECORD(GuildDataSync, result, targetAcctID, guildName, version, guildUIDList, guildInfoList,
       guildMemberInfoList, channelMsgList)

// Every request about guilds; an action fills only the fields it needs.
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
