// The base of the two transports: the session key, the reporting of failures, and the records to send again.
//
// A connection is ready once the server has sent its session key. The first failure of a connection is
// reported; later ones only keep their records. The application then connects again, logs in, and has what
// was kept sent once more. Everything here runs on the main thread.
#pragma once

#include "core/prelude.h"
#include "engine/fields/AnyRecord.h"
#include "net/Framing.h"
#include "net/ReplyEvents.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Takes in a payload and its message key.
using OnRevMsg = std::function<void(std::string_view msg, const std::string& headerNo)>;

// A record kept for sending again.
struct FailPackage {
  std::string data;      // as it was before framing and encryption
  std::string callName;  // the class of the record
  std::string identify;  // what names it in logs and when it is sent again
};

class NetClientBase : public Component, public Framing {
 public:
  static constexpr int64_t renewed = 0;  // the code of what has not failed

  using ConnectCallback = std::function<void(bool)>;

  // Begins a new connection and drops the old one. With `asyn` the result is true at once and the callback
  // tells how it ended; otherwise it waits and the result tells.
  virtual bool Init(bool asyn, ConnectCallback cb = {});
  bool isReady() const { return !encryKey.empty(); }
  virtual bool isSocketReady() const { return false; }
  bool hasFailed() const { return disconnectHandled; }  // and no other connection has begun

  void SendMsg(const engine::AnyRecord& aClass);
  virtual void SendMsg(const std::string& msg, const std::string& handleFunc, const std::string& pkgID) = 0;
  virtual void ReceiveMsg() {}  // takes in at most one record
  virtual int64_t getAvailable() const { return 0; }
  virtual bool hasEnded() const { return false; }  // nothing more will come, and nobody has been told yet
  virtual void CloseSocket() {}

  // For who has waited too long for an answer although the connection stands: it counts as a request that
  // could not be sent in time.
  void giveUp();
  // For who asks for something new, and must not take a late answer to something else for his own: none comes
  // over another connection. Nothing has failed, so the player is not asked. Nothing happens if a new login
  // is due anyway.
  void renew();

  void expectLogin();      // of a reconnection: other records are kept until it has succeeded
  void sendFailedMsg();    // once the login after a reconnection has succeeded; logins are not sent again
  void forgetFailedMsg();  // at a logout: one account's requests must not go out under the next

  OnRevMsg onRecMsg;

 protected:
  // An error code is a number in the numbering of Windows sockets, or a negative one: see failureCodes.h.
  void onConnectFail(int64_t errcode);
  // What the server has said before is handled first: it may tell why, or answer what would be sent again.
  void onSendFail(FailPackage failed, int64_t errcode);
  void onReceiveFail(int64_t errorCode);
  void rememberSent(FailPackage packet);
  void I_onRecMsg(std::string msg, std::string headerNo);  // passes a record on
  // Runs the action when the main thread's runner comes to it, unless a new connection has begun by then.
  void later(std::function<void()> action);

  std::string encryKey;  // empty until the server's greeting

 private:
  void end(int64_t errcode);
  void report(DISCONNECTION_TYPE type, int64_t errcode);

  int32_t connections = 0;  // begun so far
  int32_t unhandled = 0;    // records that have been passed on
  FailPackage lastSentPacket;
  bool lastSentPacketFlag = false;  // nothing has been received since it was sent
  std::vector<FailPackage> failSentPacket;
  DISCONNECTION_TYPE lastDisconnectType = DISCONNECTION_TYPE::RECV_FAIL;
  bool loginIsDue = false;
  bool disconnectHandled = false;  // somebody has taken care of this connection's failure
  bool reportIsDue = false;        // of a failure to send, once the last records are handled
};
