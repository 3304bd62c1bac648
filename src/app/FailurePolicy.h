// What the client does when the connection to the game server breaks, and when the server refuses a request.
//
// A request that could not be sent is tried again: the first time silently, then at the player's wish. Other
// failures lead back to the title. A connection that the client itself has ended is replaced without a word.
#pragma once

#include "core/async/Waiting.h"
#include "net/ReplyEvents.h"

class FailurePolicy : protected virtual Waiting {
 public:
  void reLogin_titleScene();        // the way back; on the title itself only the cover goes
  void reSendAction(int64_t code);  // after a silent login, with its answer

 protected:
  void DisconnectHandle(DISCONNECTION_TYPE diconType, std::string errCode);
  void OnErrorReply(int64_t code, std::string desc);

 private:
  void connectAgain();
};
