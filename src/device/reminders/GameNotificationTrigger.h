// Follows the store and decides what the player is reminded of, and when: that action points, or those of the
// arena, are full again, that a team is back from its expedition, and that his session of the war begins.
#pragma once

#include "core/async/Singleton.h"
#include "engine/text/DateTime.h"

#include <map>
#include <string>

class GameNotificationTrigger : public Singleton<GameNotificationTrigger> {
 public:
  void init();
  void remindAnew();  // of everything: what was due has been called off

 private:
  void OnAccountDataUpdate();
  void OnExpeditionUpdate();
  void OnStrongHoldUpdate();
  void onoffNotification(bool flag);
  void CancelExpeditionMsg(int32_t slot);
  void shotNotification(engine::DateTime target, const std::string& name, const std::string& text);

  std::map<std::string, engine::DateTime> lastTargetTime;  // what each kind was last set to
};
