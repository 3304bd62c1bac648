/*
 * Schedules local notifications for the moment when points are full again or a booked stronghold
 * war begins. The handlers of DataManager's events work out a target time and give it to
 * shotNotification under a fixed name. That method remembers the last target of each name, so that
 * frequent updates do not schedule the same one again.
 */
#include "title/reminders/GameNotificationTrigger.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rules/AutoReCoverCommon.h"
#include "title/reminders/NotificatonService.h"
#include "war/nation/NationWarCommon.h"

COMPONENT(GameNotificationTrigger)

// With every login.
void GameNotificationTrigger::init() {
  // As init runs repeatedly, each handler is removed before it is added; otherwise one update
  // would call it several times.
  DataManager::AccountDataUdatedEvent.removeAll(this);
  DataManager::AccountDataUdatedEvent.add(this, &GameNotificationTrigger::OnAccountDataUpdate);
  DataManager::WarParticipantListUpdateEvent.removeAll(this);
  DataManager::WarParticipantListUpdateEvent.add(this, &GameNotificationTrigger::OnStrongHoldUpdate);
  NotificatonService::OnNotificationStatusChangeEvent.removeAll(this);
  NotificatonService::OnNotificationStatusChangeEvent.add(this, &GameNotificationTrigger::onoffNotification);
}

void GameNotificationTrigger::OnAccountDataUpdate() {
  if (!DataManager::instance()->DataPatched()) return;
  // The two kinds of points have names of their own, so scheduling one does not cancel the other.
  shotNotification(AutoReCoverCommon::getAPMaxRecoverTime(), "APRecover", Localize::Get("[APRECOVERED_MSG]"));
  shotNotification(AutoReCoverCommon::getBattleAPMaxRecoverTime(), "PPRecover",
                   Localize::Get("[PVPRECOVERED_MSG]"));
}

// Of the session that he has booked, unless it goes on already.
void GameNotificationTrigger::OnStrongHoldUpdate() {
  // A type outside the range from the first to the third means no such session is chosen, and
  // nothing is scheduled.
  const int32_t warrior = NationWarCommon::getNowSelectWarriorType();
  if (!DataManager::instance()->DataPatched() || warrior < NationWarCommon::firstStrongHoldWarrior ||
      warrior > NationWarCommon::thirdStrongHoldWarrior || NationWarCommon::isYourStrongHoldWarHappening())
    return;
  shotNotification(NationWarCommon::getTime2StrongHoldEvent(warrior), "StrongHoldWake",
                   Localize::Get("[STRONGHOLD_MSG]"));
}

// Switching them off has called all of them off.
void GameNotificationTrigger::onoffNotification(bool flag) {
  if (flag) OnAccountDataUpdate();
}

void GameNotificationTrigger::shotNotification(engine::DateTime target, const std::string& name,
                                               const std::string& text) {
  const auto known = lastTargetTime.find(name);
  // Account updates come often and mostly leave the target alone; an equal one ends here.
  if (known != lastTargetTime.end() && known->second == target) return;
  // A target at 12:30 seen at 12:00 gives 1800 seconds. If it has passed, the older notification
  // is still cancelled but no new one is made, and the target is remembered all the same.
  const double ahead = (target - DataManager::CurrentDateTime()).totalSeconds();
  const auto& service = NotificatonService::Instance();
  service->CancelNotifycationByName(name);
  if (ahead > 0) service->ScheduleLocalNotification(ahead, text, name);
  lastTargetTime[name] = target;
}
