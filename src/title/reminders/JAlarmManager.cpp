/*
 * Shows each alarm that the network layer raises as an error box, with the alarm's own title and
 * message.
 */
#include "title/reminders/JAlarmManager.h"

#include "app/ScreenManager.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

COMPONENT(JAlarmManager)

void JAlarmManager::onFirstActive() { NetworkManager::JAlarmEvent.add(this, &JAlarmManager::ONJAlarmEvent); }

void JAlarmManager::ONJAlarmEvent(Ptr<JAlarm> alarm) {
  ScreenManager::instance()->ShowError(alarm->title, alarm->Message);
}
