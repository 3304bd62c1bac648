/*
 * Binds the messages of login, clock, master data, serial codes and accounts to their handlers. A
 * record that changes held data reaches its store or manager first and the network manager's
 * listeners afterwards, so that they find the new values in place. Two messages have handler
 * classes of their own, which work on the raw bytes: both log the length, and one must also report
 * a failed decoding.
 */
#include "core/Debug.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "engine/core/Engine.h"
#include "net/JSONPacketRouter.h"
#include "wire/battle/stronghold.h"
#include "wire/master/DSStuff.h"
#include "wire/master/hashes.h"
#include "wire/master/older.h"
#include "wire/master/postData.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

namespace {

// Master data, asked for or not. Whoever waits for it hears of its loss, too.
class CBHandleDSStuff : public CBHandleBase {
 public:
  // Decoding and storing share the try, so a failure of either reaches those who wait as code
  // -1007 and then goes on to the caller.
  void ReadPacket(std::string_view msg) override {
    try {
      DataManager::instance()->UpdateStuffData(ProtoLoader::deserializeProtoObject<DSStuff>(msg));
    } catch (...) {
      NetworkManager::DataRequestHandle(unreadable);
      throw;
    }
    Debug::Log("CBHandleDSStuff ", msg.size());
    // Stands outside the try: a listener that throws here must not cause a second report, of a
    // loss, for data already stored.
    NetworkManager::DataRequestHandle(0);
  }

 private:
  static constexpr int32_t unreadable = -1007;  // as a transport reports it
};

class CBHandlePostDSData : public CBHandleBase {
 public:
  // Only the flag Diff_RESULT brings data to store; with any other the held data stays, and the
  // listeners get the flag either way.
  void ReadPacket(std::string_view msg) override {
    const auto reply = ProtoLoader::deserializeProtoObject<ResponseGetPostDS>(msg);
    if (reply->DiffFlag == PostDSCommon::Diff_RESULT)
      PostDSManager::Instance()->UpdatePostDSData(reply->PDSData);
    Debug::Log("CBHandlePostDSData Length: ", msg.size());
    NetworkManager::PostDataRequestHandle(reply->DiffFlag);
  }
};

}  // namespace

void addSessionRoutes() {
  // Reports 0 without reading a code from the record; time and version are set before, so
  // listeners can use both.
  route("CB_LoginSuccess", [](const Ptr<LoginResponse>& r) {
    DataManager::instance()->UpdateServerTime(r);
    DataManager::instance()->UpdateServerVersion(r->versionNumber);
    NetworkManager::LoginHandle(0);
  });
  route("CB_FinishAssetsSync", [](const Ptr<ReturnCode>& r) {
    Debug::Log("return code is : ", r->code);
    NetworkManager::LoginFinishHandle(r->code);
  });
  route("ErrorCodeData",
        [](const Ptr<ErrorCodeData>& r) { NetworkManager::ErrorHandle(r->code, r->description); });
  route("ResponseHeartbeat", [](const Ptr<ResponseHeartbeat>&) {
    Debug::Log("ResponseHeartbeat time = ", engine::Engine::get().clock.realTime());
  });
  route("ResponseSyncTime",
        [](const Ptr<ResponseSyncTime>& r) { DataManager::SetServerTime_withWeight(r->ServerTime, 0.5f); });

  NetworkManager::AddPacketCallBack("DSStuff", std::make_unique<CBHandleDSStuff>());
  NetworkManager::AddPacketCallBack("ResponseGetPostDS", std::make_unique<CBHandlePostDSData>());
  route("DSHashList", [](const Ptr<DSHashList>& r) { DSHashManager::Instance()->UpdateByHashList(r); });
  reply("MidHashList", &NetworkManager::MidHashListReplyHandle);
  route("ResponseStoryContent", [](const Ptr<ResponseStoryContent>& r) {
    DataManager::instance()->UpdateStoryData(r->story_content);
  });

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

  // Logged as an error whatever the result is, and nothing else follows.
  route("CB_Diagnosis", [](const Ptr<ResponseSHCB>& r) {
    Debug::LogError("CBHandleDiagnosis ResponseSHCB.result = ", r->result);
  });
  route("InhertTestDS", [](const Ptr<InhertTestDS>&) {});  // the server's own test of inherited records
}
