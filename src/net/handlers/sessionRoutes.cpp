/*
 * Ties the message keys of login, time, master data and account matters to the code that takes in
 * their records. A route that both stores data and reports to NetworkManager stores first, so
 * whoever hears the report finds the new data in place. Keys given to reply() name a
 * NetworkManager function directly and have no step of their own here.
 */
#include "core/app/Debug.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "engine/core/Engine.h"
#include "net/JSONPacketRouter.h"
#include "net/handlers/route.h"
#include "net/handlers/routes.h"
#include "wire/battle/stronghold.h"
#include "wire/master/DSStuff.h"
#include "wire/master/hashes.h"
#include "wire/master/older.h"
#include "wire/master/postData.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

void addSessionRoutes() {
  // Time and version are in place before the login is reported. The record's arrival is itself the
  // success, hence the fixed 0.
  route("CB_LoginSuccess", [](const Ptr<LoginResponse>& r) {
    DataManager::instance()->UpdateServerTime(r);
    DataManager::instance()->UpdateServerVersion(r->versionNumber);
    NetworkManager::LoginHandle(0);
  });
  // Unlike the login above, this reports the code that the record carries, so it can tell of a
  // failure.
  route("CB_FinishAssetsSync", [](const Ptr<ReturnCode>& r) {
    Debug::Log("return code is : ", r->code);
    NetworkManager::LoginFinishHandle(r->code);
  });
  route("ErrorCodeData",
        [](const Ptr<ErrorCodeData>& r) { NetworkManager::ErrorHandle(r->code, r->description); });
  // Logs the local clock, not anything from the record.
  route("ResponseHeartbeat", [](const Ptr<ResponseHeartbeat>&) {
    Debug::Log("ResponseHeartbeat time = ", engine::Engine::get().clock.realTime());
  });
  route("ResponseSyncTime",
        [](const Ptr<ResponseSyncTime>& r) { DataManager::SetServerTime_withWeight(r->ServerTime, 0.5f); });

  route("DSStuff", [](const Ptr<DSStuff>& r) {
    DataManager::instance()->UpdateStuffData(r);
    NetworkManager::DataRequestHandle(0);
  });
  route("ResponseGetPostDS", [](const Ptr<ResponseGetPostDS>& r) {
    // Data is taken over only with Diff_RESULT, but the flag is reported in either case, so a
    // request without new data is answered as well.
    if (r->DiffFlag == PostDSCommon::Diff_RESULT) PostDSManager::Instance()->UpdatePostDSData(r->PDSData);
    NetworkManager::PostDataRequestHandle(r->DiffFlag);
  });
  // Updates the hashes without a report to NetworkManager, unlike DSStuff above.
  route("DSHashList", [](const Ptr<DSHashList>& r) { DSHashManager::Instance()->UpdateByHashList(r); });
  reply("MidHashList", &NetworkManager::MidHashListReplyHandle);
  route("ResponseStoryContent", [](const Ptr<ResponseStoryContent>& r) {
    DataManager::instance()->UpdateStoryData(r->story_content);
  });

  // Many kinds of content can share this key: the packet goes on whole to a router of its own, and
  // the log names just its function.
  route("JSONPacket", [](const Ptr<JSONPacket>& r) {
    Debug::Log("OnJSONRecMsg:", r->FuncName);
    JSONPacketRouter::Instance()->HandleJSONPacket(r);
  });
  reply("JAlarm", &NetworkManager::JAlarmHandle);
  route("ResponseSerialCode", [](const Ptr<ResponseSerialCode>& r) {
    Debug::Log("RSC.returnCode = ", r->returnCode);
    NetworkManager::SerialCodeHandle(r->returnCode);
  });
  reply("ResponseCreateInherit", &NetworkManager::CreateInheritHandle);
  reply("ResponseInheritAcct", &NetworkManager::InheritAccountHandle);

  // Logged as an error whatever the result is, and nothing else follows from it.
  route("CB_Diagnosis", [](const Ptr<ResponseSHCB>& r) {
    Debug::LogError("CBHandleDiagnosis ResponseSHCB.result = ", r->result);
  });
  route("InhertTestDS", [](const Ptr<InhertTestDS>&) {});  // the server's own test of inherited records
}
