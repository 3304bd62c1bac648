/*
 * Hands a question to the system and its answer to whoever asked.
 */
#include "device/publisher/PermissionGranter.h"

COMPONENT(PermissionGranter, permissionRequestCallbackInternal)

void PermissionGranter::GrantPermission(Permission permission, Answer callback) {
  const auto granter = obtain();
  // Kept before asking, as the answer may come during the call.
  granter->pending = std::move(callback);
  if (askSystem)
    askSystem(permission);
  else
    granter->permissionRequestCallbackInternal("PERMISSION_GRANTED");
}

void PermissionGranter::permissionRequestCallbackInternal(std::string message) {
  // Emptied first, so that the callback may ask anew without losing its next answer.
  if (const Answer asked = std::exchange(pending, nullptr)) asked(message);
}
