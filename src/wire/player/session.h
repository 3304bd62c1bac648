// Message records.
#pragma once

#include "wire/record.h"

struct StoryDS;

struct RequestJPLogin {
  Text password{};  // the stored device-login password
  Text userFrom{};
  Text loginName{};       // the stored device-login name (stored under the key "JPLoginName")
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestJPLogin, password, userFrom, loginName, platform, version_num)

struct RequestTMSDKLogin {
  Text token{};           // the SDK's login token
  Text userFrom{};        // the source that the SDK reports
  Text uid{};             // the publisher's user id
  Text mtlmracc{};        // the publisher's account name
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestTMSDKLogin, token, userFrom, uid, mtlmracc, platform, version_num)

struct RequestKOVASDKLogin {
  Text token{};           // the platform's login token
  Text userFrom{};        // the source that the platform reports
  Text uid{};             // the platform's user id
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestKOVASDKLogin, token, userFrom, uid, platform, version_num)

struct RequestRefreshAccount {
  int64_t uid{};  // the account's UID
};
RECORD(RequestRefreshAccount, uid)

struct RequestNewbieStepInc {
  int32_t stepID{};  // never filled
};
RECORD(RequestNewbieStepInc, stepID)

struct RequestSerialCode {
  Text serial_code{};  // the promotion code as the player typed it (not trimmed)
};
RECORD(RequestSerialCode, serial_code)

struct RequestInputInviteCode {
  Text friendID{};  // the invite code (friend id) of the player who invited this one
};
RECORD(RequestInputInviteCode, friendID)

struct RequestShareInc {
  int32_t type{};  // 1 = the player opened the store's rating page from home
};
RECORD(RequestShareInc, type)

struct RequestCreateInherit {
  Text inheritPW{};  // the transfer password that the player chose
};
RECORD(RequestCreateInherit, inheritPW)

struct ResponseCreateInherit {
  int32_t code{};  // result code
};
RECORD(ResponseCreateInherit, code)

struct RequestInheritAcct {
  Text inheritID{};  // the transfer id that the player typed
  Text inheritPW{};  // the transfer password that the player typed
};
RECORD(RequestInheritAcct, inheritID, inheritPW)

struct ResponseInheritAcct {
  Text loginName{};  // login name of the account taken over
  Text password{};   // password of the account taken over
};
RECORD(ResponseInheritAcct, loginName, password)

struct JAlarm {
  Text title{};    // title of a server notice
  Text Message{};  // text of the notice
};
RECORD(JAlarm, title, Message)

struct JSONPacket {
  Text FuncName{};    // name of the JSON function
  Text JSONString{};  // the JSON text
};
RECORD(JSONPacket, FuncName, JSONString)

struct RequestStoryContent {
  int32_t story_ID{};        // id of the story script wanted
  int64_t lastUpdateTime{};  // update_time of the cached copy of that story
};
RECORD(RequestStoryContent, story_ID, lastUpdateTime)

struct ResponseStoryContent {
  Ptr<StoryDS> story_content{};  // the story script row
};
RECORD(ResponseStoryContent, story_content)

struct RequestPAYSDKLogin {
  Text token{};           // the platform's login token
  Text userFrom{};        // the source that the platform reports
  Text uid{};             // the platform's user id
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestPAYSDKLogin, token, userFrom, uid, platform, version_num)

struct RequestHeartbeat {
  uint8_t heart{};
};
RECORD(RequestHeartbeat, heart)

struct ResponseHeartbeat {
  uint8_t response{};
};
RECORD(ResponseHeartbeat, response)

struct RequestSyncTime {
  int64_t ClientTime{};  // the device's local time in seconds since 1970
};
RECORD(RequestSyncTime, ClientTime)

struct ResponseSyncTime {
  int64_t ServerTime{};  // seconds since 1970
};
RECORD(ResponseSyncTime, ServerTime)
