// Asks the player, through the system, for the right to use something of the device. One question at a time:
// a new one takes the place of an unanswered one.
#pragma once

#include "core/async/Registered.h"

#include <functional>
#include <string>

class PermissionGranter : public Registered<PermissionGranter> {
 public:
  enum class Permission : int32_t {
    WRITE_EXTERNAL_STORAGE,
    READ_EXTERNAL_STORAGE,
    ACCESS_FINE_LOCATION,
    ACCESS_COARSE_LOCATION
  };
  using Answer = std::function<void(const std::string& message)>;

  // The answer is "PERMISSION_GRANTED", "PERMISSION_DENIED" or "PERMISSION_ALAWAYS_DENIED".
  static void GrantPermission(Permission permission, Answer callback);
  void permissionRequestCallbackInternal(std::string message);  // called by the system

  // How the system is asked. Where there is nothing to ask, all is granted.
  static inline std::function<void(Permission permission)> askSystem;

 private:
  Answer pending;
};
