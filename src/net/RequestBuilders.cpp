/*
 * Turns plain arguments into wire records and hands them to the NetworkManager's queue; nothing is
 * written to a socket here, and no answer is returned. Most requests pass through one helper,
 * logins through a second that first runs the pre-login step, and the end of a quest arrives as a
 * finished record. The two function pointers of the class must be set before an account refresh,
 * an asset request or a quest start, since these call them without a check.
 */
#include "net/RequestBuilders.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "net/NetworkManager.h"
#include "wire/battle/replays.h"
#include "wire/battle/war.h"
#include "wire/master/DSStuff.h"
#include "wire/master/postData.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"
#include "wire/player/session.h"

namespace {

constexpr const char* platform = "AN";

// Takes the record by value and moves it into a shared one, so a caller can write it out in place.
// Fields that a caller does not name keep the defaults of their record.
template <class T>
void queue(T request) {
  NetworkManager::instance()->addRequest(make(std::move(request)));
}

template <class T>
void queueLogin(T request) {
  // Has to run before the record enters the queue, because what it prepares must be done before
  // the login can leave.
  NetworkManager::instance()->preLoginAction();
  queue(std::move(request));
}

// The master data time is read now and not when the record leaves, so an update in between does
// not change a start that is already queued.
void startQuest(int32_t questID, int32_t teamID, int64_t helperID, uint8_t questType) {
  Debug::Log("RequestStartQuest (", questID, ", ", teamID, ", ", helperID, ")");
  queue(RequestStartQuest{.quest_id = questID,
                          .team_id = teamID,
                          .version_updatetim = RequestBuilders::masterDataTime(),
                          .questType = questType,
                          .helperAcctID = helperID});
}

}  // namespace

void RequestBuilders::Login(const std::string& ac, const std::string& pw) {
  Debug::Log("Request login ac = ", ac);
  queueLogin(LoginRequest{
      .loginName = ac, .password = pw, .platform = platform, .version_num = Common::buildVersion});
}

void RequestBuilders::TMLogin(const std::string& uid, const std::string& acc, const std::string& token,
                              const std::string& source) {
  Debug::Log("RequestTMLogin = RequestTMSDKLogin");
  queueLogin(RequestTMSDKLogin{.token = token,
                               .userFrom = source,
                               .uid = uid,
                               .mtlmracc = acc,
                               .platform = platform,
                               .version_num = Common::buildVersion});
}

void RequestBuilders::RefreshAccount() { queue(RequestRefreshAccount{.uid = accountUID()}); }
void RequestBuilders::RequestAsset() { queue(RequestMyAssets{.ownerUID = accountUID()}); }

// The time comes from the caller, not from masterDataTime(), so the caller decides how far back
// the update reaches.
void RequestBuilders::RequestData(int64_t lastUpdateTime) {
  Debug::Log("RequestData");
  queue(UpdateDSDataRequest{.lastUpdateTime = lastUpdateTime});
}

void RequestBuilders::RequestPostDSData(const Ptr<PostDSData>& pds, int32_t action) {
  Debug::Log("RequestPostData");
  // Action 0 sends the big hash alone and leaves the action at its default. Any other value sends
  // the list with its id and action, without the big hash. Both ways read pds, so it must not be
  // null.
  if (action == 0)
    queue(RequestGetPostDS{.bigHash = pds->BigHash});
  else
    queue(RequestGetPostDS{.hashListID = pds->hashListID, .hashList = pds->hashList, .action = action});
}

void RequestBuilders::StartQuest(int32_t questID, int32_t teamID, int64_t helperID) {
  startQuest(questID, teamID, helperID, 0);
}
void RequestBuilders::StartPilotQuest(int32_t questID, int32_t teamID, int64_t helperID) {
  startQuest(questID, teamID, helperID, 1);
}

void RequestBuilders::EndQuest(Ptr<RequestEndQuest> request) {
  Debug::Log("RequestEndQuest (", request->quest_id, ")");
  // The record is shared already and skips queue(), which would wrap it once more. The log line
  // has to stay above, since the pointer is empty after the move.
  NetworkManager::instance()->addRequest(std::move(request));
}

void RequestBuilders::RequestReplay(int32_t replayUID) { queue(RequestBattleReplay{.UID = replayUID}); }

void RequestBuilders::RequestNationWarAction(int32_t action, int32_t teamSlot, int32_t expeditionID,
                                             int32_t country, const std::string& msg) {
  queue(RequestWorldWarAction{
      .action = action, .teamslot = teamSlot, .expeditionID = expeditionID, .country = country, .msg = msg});
}

void RequestBuilders::SyncBattlefieldData() { RequestNationWarAction(6, 0, 0, 0, ""); }

void RequestBuilders::serialCodeRequest(const std::string& serialCode) {
  queue(RequestSerialCode{.serial_code = serialCode});
}
void RequestBuilders::NewbieStepFinished() { queue(RequestNewbieStepInc{}); }
void RequestBuilders::RequestShareAction() { queue(RequestShareInc{}); }

void RequestBuilders::Cheat(int32_t cheatNo) {
  Debug::Log("RequestCheat (", cheatNo, ")");
  queue(RequestCheat{.cheatNo = cheatNo});
}
