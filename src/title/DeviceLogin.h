// Connects to the game server and logs in with the account of this device. The first time the server makes
// one; its name and password are kept, encrypted, for the next start.
#pragma once

#include "core/prelude.h"

class DeviceLogin : public Component {
 public:
  Event<std::string> reported;  // how it is going, in words for the player

  void onFirstActive() override;

 private:
  void onConnected(bool isOpen);
  void onAccount();
};
