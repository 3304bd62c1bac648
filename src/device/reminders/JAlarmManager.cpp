/*
 * Subscribes to the network layer's alarm event when the component first becomes active, and puts
 * an alarm's title and message on screen as an error.
 */
#include "device/reminders/JAlarmManager.h"

#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/session.h"

COMPONENT(JAlarmManager)

void JAlarmManager::onFirstActive() { NetworkManager::JAlarmEvent.add(this, &JAlarmManager::ONJAlarmEvent); }

void JAlarmManager::ONJAlarmEvent(Ptr<JAlarm> alarm) {
  ScreenManager::instance()->ShowError(alarm->title, alarm->Message);
}
