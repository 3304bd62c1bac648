// The ways to log in, the heartbeat and the clock, moving an account to another device, and the envelope of
// the JSON messages.
#pragma once

#include "wire/record.h"

struct StoryDS;

// Logs in with the name and password that this device made up.
struct RequestJPLogin {
  Text password{};  // the stored device-login password
  Text userFrom{};
  Text loginName{};       // the stored device-login name (stored under the key "JPLoginName")
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestJPLogin, password, userFrom, loginName, platform, version_num)

// Logs in through the publisher.
struct RequestTMSDKLogin {
  Text token{};
  Text userFrom{};        // the source that the SDK reports
  Text uid{};             // the publisher's user id
  Text mtlmracc{};        // the publisher's account name
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestTMSDKLogin, token, userFrom, uid, mtlmracc, platform, version_num)

// Logs in through the second publishing platform.
struct RequestKOVASDKLogin {
  Text token{};
  Text userFrom{};        // the source that the platform reports
  Text uid{};             // the platform's user id
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestKOVASDKLogin, token, userFrom, uid, platform, version_num)

// Asks for the account again, after a purchase with real money.
struct RequestRefreshAccount {
  int64_t uid{};  // the account's UID
};
RECORD(RequestRefreshAccount, uid)

// A step of the tutorial is finished.
struct RequestNewbieStepInc {
  int32_t stepID{};  // never set
};
RECORD(RequestNewbieStepInc, stepID)

// Redeems a promotion code.
struct RequestSerialCode {
  Text serial_code{};  // as typed
};
RECORD(RequestSerialCode, serial_code)

// Names the player who invited this one.
struct RequestInputInviteCode {
  Text friendID{};  // the invite code (friend id) of the player who invited this one
};
RECORD(RequestInputInviteCode, friendID)

// The player shared the game or opened its rating page.
struct RequestShareInc {
  int32_t type{};  // 0 shared, 1 rating page
};
RECORD(RequestShareInc, type)

// Prepares moving the account to another device.
struct RequestCreateInherit {
  Text inheritPW{};  // the transfer password that the player chose
};
RECORD(RequestCreateInherit, inheritPW)

struct ResponseCreateInherit {
  int32_t code{};  // result code
};
RECORD(ResponseCreateInherit, code)

// Takes over an account from another device.
struct RequestInheritAcct {
  Text inheritID{};  // the transfer id that the player typed
  Text inheritPW{};  // the transfer password that the player typed
};
RECORD(RequestInheritAcct, inheritID, inheritPW)

// What this device logs in with from now on.
struct ResponseInheritAcct {
  Text loginName{};  // login name of the account taken over
  Text password{};   // password of the account taken over
};
RECORD(ResponseInheritAcct, loginName, password)

// A notice of the server.
struct JAlarm {
  Text title{};    // title of a server notice
  Text Message{};  // text of the notice
};
RECORD(JAlarm, title, Message)

// A JSON message with its name.
struct JSONPacket {
  Text FuncName{};    // name of the JSON function
  Text JSONString{};  // the JSON text
};
RECORD(JSONPacket, FuncName, JSONString)

// Asks for the script of a story if it is newer than the one held.
struct RequestStoryContent {
  int32_t story_ID{};        // id of the story script wanted
  int64_t lastUpdateTime{};  // update_time of the cached copy of that story
};
RECORD(RequestStoryContent, story_ID, lastUpdateTime)

struct ResponseStoryContent {
  Ptr<StoryDS> story_content{};  // the story script row
};
RECORD(ResponseStoryContent, story_content)

// Logs in through a payment service; nothing sends it.
struct RequestPAYSDKLogin {
  Text token{};           // the platform's login token
  Text userFrom{};        // the source that the platform reports
  Text uid{};             // the platform's user id
  Text platform{};        // "AN"
  int32_t version_num{};  // build number
};
RECORD(RequestPAYSDKLogin, token, userFrom, uid, platform, version_num)

struct RequestHeartbeat {
  uint8_t heart{};  // never set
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
