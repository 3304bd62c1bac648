#include "title/reminders/GameNotificationTrigger.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rules/AutoReCoverCommon.h"
#include "title/reminders/NotificatonService.h"

COMPONENT(GameNotificationTrigger)

// With every login.
void GameNotificationTrigger::init() {
  DataManager::AccountDataUdatedEvent.removeAll(this);
  DataManager::AccountDataUdatedEvent.add(this, &GameNotificationTrigger::OnAccountDataUpdate);
  NotificatonService::OnNotificationStatusChangeEvent.removeAll(this);
  NotificatonService::OnNotificationStatusChangeEvent.add(this, &GameNotificationTrigger::onoffNotification);
}

void GameNotificationTrigger::OnAccountDataUpdate() {
  if (!DataManager::instance()->DataPatched()) return;
  shotNotification(AutoReCoverCommon::getAPMaxRecoverTime(), "APRecover", Localize::Get("[APRECOVERED_MSG]"));
  shotNotification(AutoReCoverCommon::getBattleAPMaxRecoverTime(), "PPRecover",
                   Localize::Get("[PVPRECOVERED_MSG]"));
}

// Switching them off has called all of them off.
void GameNotificationTrigger::onoffNotification(bool flag) {
  if (flag) OnAccountDataUpdate();
}

void GameNotificationTrigger::shotNotification(engine::DateTime target, const std::string& name,
                                               const std::string& text) {
  const auto known = lastTargetTime.find(name);
  if (known != lastTargetTime.end() && known->second == target) return;
  const double ahead = (target - DataManager::CurrentDateTime()).totalSeconds();
  const auto& service = NotificatonService::Instance();
  service->CancelNotifycationByName(name);
  if (ahead > 0) service->ScheduleLocalNotification(ahead, text, name);
  lastTargetTime[name] = target;
}
