/*
 * Keeps the device's reminders in step with the game: recovered points, finished expeditions and
 * the booked stronghold session. Data events lead to handlers that work out a target time, and
 * shotNotification() schedules it under a name. lastTargetTime holds the target last handled for
 * each name, so repeated events cause no new scheduling. It must be cleared whenever the reminders
 * have been called off elsewhere, or they would be taken for still standing.
 */
#include "device/reminders/GameNotificationTrigger.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "device/reminders/NotificatonService.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/teams/GroupCommon.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "wire/battle/expeditions.h"

#include <set>

COMPONENT(GameNotificationTrigger)

static std::string kindOf(int32_t slot) { return "Expedition" + std::to_string(slot); }

// With every login, which has called all reminders off. What the server tells before the tables are there is
// looked at when they are.
void GameNotificationTrigger::init() {
  lastTargetTime.clear();
  // This runs with every login, so old subscriptions go first; otherwise each handler would run
  // once more per login.
  DataManager::AccountDataUdatedEvent.removeAll(this);
  DataManager::AccountDataUdatedEvent.add(this, &GameNotificationTrigger::OnAccountDataUpdate);
  // Both kinds of expedition share one handler, because a team is free only if neither list has
  // it.
  for (Event<>* const event :
       {&DataManager::ExpeditionDataListUpdateEvent, &DataManager::NormalExpeditionDataListUpdatedEvent}) {
    event->removeAll(this);
    event->add(this, &GameNotificationTrigger::OnExpeditionUpdate);
  }
  DataManager::WarParticipantListUpdateEvent.removeAll(this);
  DataManager::WarParticipantListUpdateEvent.add(this, &GameNotificationTrigger::OnStrongHoldUpdate);
  NotificatonService::OnNotificationStatusChangeEvent.removeAll(this);
  NotificatonService::OnNotificationStatusChangeEvent.add(this, &GameNotificationTrigger::onoffNotification);
}

void GameNotificationTrigger::OnAccountDataUpdate() {
  // Until the tables are there the update is skipped without noting a target, so a later one is
  // handled in full.
  if (!DataManager::instance()->DataPatched()) return;
  shotNotification(AutoReCoverCommon::getAPMaxRecoverTime(), "APRecover", Localize::Get("[APRECOVERED_MSG]"));
  shotNotification(AutoReCoverCommon::getBattleAPMaxRecoverTime(), "PPRecover",
                   Localize::Get("[PVPRECOVERED_MSG]"));
}

// Each of the four teams is on one expedition at most.
void GameNotificationTrigger::OnExpeditionUpdate() {
  const auto store = DataManager::instance();
  if (!store->DataPatched()) return;
  // Starts with all teams and loses those found on an expedition. With teams 1 and 3 away, 2 and 4
  // remain and have their reminders cancelled.
  std::set<int32_t> free{1, 2, 3, 4};
  const auto remind = [&](int32_t slot, engine::DateTime end, const std::string& expedition) {
    free.erase(slot);
    shotNotification(end, kindOf(slot),
                     Localize::Get("[EXPEDITION_FINISH_MSG]", GroupCommon::teamLabel(slot), expedition));
  };
  for (const auto& row : store->GetExpeditionDataList())
    remind(row->teamslotNumber, NationWarCommon::getExpeditionFinishTime(row),
           NationWarCommon::getExpeditionName(NationWarCommon::getDS(*row)));
  for (const auto& row : ExpeditionCommon::getAllRunningExpedition())
    remind(row->TeamID, DataManager::getServerTime(row->FinishTime),
           Localize::Get("[NorExpeditionName]", row->ExpeditionID));
  for (const int32_t slot : free) CancelExpeditionMsg(slot);
}

void GameNotificationTrigger::CancelExpeditionMsg(int32_t slot) {
  // Erasing tells whether a target was noted, so the service is not troubled for teams without
  // one. It also lets the same target be scheduled again later.
  if (lastTargetTime.erase(kindOf(slot)))
    NotificatonService::Instance()->CancelNotifycationByName(kindOf(slot));
}

// Of the session that he has booked, unless it goes on already.
void GameNotificationTrigger::OnStrongHoldUpdate() {
  // Only the types from the first to the third stronghold warrior have a session to wake for; any
  // other choice leaves the reminders untouched.
  const int32_t warrior = NationWarCommon::getNowSelectWarriorType();
  if (!DataManager::instance()->DataPatched() || warrior < NationWarCommon::firstStrongHoldWarrior ||
      warrior > NationWarCommon::thirdStrongHoldWarrior || NationWarCommon::isYourStrongHoldWarHappening())
    return;
  shotNotification(NationWarCommon::getTime2StrongHoldEvent(warrior), "StrongHoldWake",
                   Localize::Get("[STRONGHOLD_MSG]"));
}

void GameNotificationTrigger::remindAnew() {
  // Without this, unchanged targets would count as known and nothing would be scheduled again.
  lastTargetTime.clear();
  OnAccountDataUpdate();
  OnExpeditionUpdate();
  OnStrongHoldUpdate();
}

// Switching them off has called all of them off.
void GameNotificationTrigger::onoffNotification(bool flag) {
  if (flag) remindAnew();
}

void GameNotificationTrigger::shotNotification(engine::DateTime target, const std::string& name,
                                               const std::string& text) {
  const auto known = lastTargetTime.find(name);
  // The same target is left alone, even if the text is a different one.
  if (known != lastTargetTime.end() && known->second == target) return;
  const double ahead = (target - DataManager::CurrentDateTime()).totalSeconds();
  const auto& service = NotificatonService::Instance();
  // A changed target replaces the old reminder, which would otherwise still go off at the former
  // time.
  service->CancelNotifycationByName(name);
  // The service takes seconds from now: a target of 12:30 at 12:00 gives 1800. For one that is due
  // or past, the old reminder is cancelled and no new one made.
  if (ahead > 0) service->ScheduleLocalNotification(ahead, text, name);
  // Noted for past targets too, so that further events with the same time end at the check above.
  lastTargetTime[name] = target;
}
