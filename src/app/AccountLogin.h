// Every login of the client: the first one from the title, and the silent one after a lost connection.
//
// A first login leads into the preparation once its reply and the account have both come.
#pragma once

#include "core/async/Waiting.h"
#include "net/Inquiry.h"

class waitGroupObj;

class AccountLogin : protected virtual Waiting {
 public:
  enum class loginStatus : int32_t { None, Logining, Logined };
  static inline loginStatus logining = loginStatus::None;  // no attempt begins unless it is None
  void setStatus(loginStatus status);
  static const char* const platform;
  int32_t sendDisconnectCnt = 0;  // requests that could not be sent since the last first login

  void Login();                   // the title's tap
  void SDKLogin(bool isSuccess);  // what has become of the publisher's own login
  void reLogin();                 // after which the requests that got lost are sent again
  void ChangeAcc();               // to the test account, in editions whose title offers that
  void RequestSerialCode(const std::string& serialCode);

 protected:
  AccountLogin() { loggingIn.whenRefused = loggingIn.afterLogin = nullptr; }
  void OnPreLogin();
  void OnLoginReplyEvent(int64_t code);

 private:
  void followInvite();
  void connectThen(std::function<void()> login);
  void logInAgain();

  // From the connection to the last thing that a login brings: the server may fall silent at any moment of
  // it.
  Inquiry loggingIn;

  std::shared_ptr<waitGroupObj> LOGIN_ACCOUNT_WAIT_OBJ;
};
