/*
 * Keeps the player's switch for notifications and passes reminders on to RODORService. The stored
 * choice is read once and cached; InitEnableNotifaction applies it after login, and
 * SetEnableNotifation turns reminders and server pushes on or off together. A scheduled reminder
 * is noted twice: with name and time in memory, for cancelling by kind or by time, and as a bare
 * id in a file, for cancelling in a later run. Init has to come first, because it names that file.
 */
#include "device/reminders/NotificatonService.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "device/reminders/RODORService.h"
#include "engine/core/log.h"
#include "engine/system/Preferences.h"
#include "engine/text/deviceTime.h"
#include "engine/text/text.h"
#include "wire/player/account.h"

#include <algorithm>

COMPONENT(NotificatonService)

using Switch = Common::NotificationOnOff;

namespace {

// The player's choice is stored under this exact spelling; with another one, choices already saved
// would no longer be found.
constexpr const char* switchKey = "GLOBAL_NoticfationOnOff";
constexpr const char* productName = "Cindergate";

// Each use of RODORService in this file comes after this test. Case is ignored, so "JP" counts as
// well.
bool hasNotificationArea() { return !engine::equalIgnoringCase(Common::location, "jp"); }

// Has to run before a device is registered or unregistered, and after InitEnableNotifaction has
// replaced the default address with the configured one.
void introduceClient() {
  RODORService::setNoticationInfo(NotificatonService::NoticationURL, productName, Common::version);
}

}  // namespace

void NotificatonService::Init() {
  // Set even where there is no notification area, since CancelNotifycation reads and deletes the
  // file in every edition.
  m_LocalNotifications.Filename = Common::GetSaveDataPath("notification.dat");
  if (!hasNotificationArea()) return;
  // Subscribed before the service starts, so that nothing it reports while starting is missed.
  RODORService::notificationReceivedEvent.add(
      this, [](const std::string& extra) { LocalnotificationReceivedEvent(extra); });
  RODORService::InitService();
}

// --- the switch ---

Switch NotificatonService::GLOBAL_NoticfationOnOff() {
  // None means that nothing has been read yet. If it is still None after reading, no choice was
  // stored, and On is saved as the default.
  if (_GLOBAL_NoticfationOnOff == Switch::None)
    _GLOBAL_NoticfationOnOff = static_cast<Switch>(engine::preferences().getInt(switchKey));
  if (_GLOBAL_NoticfationOnOff == Switch::None) setGLOBAL_NoticfationOnOff(Switch::On);
  return _GLOBAL_NoticfationOnOff;
}

// Only remembers the choice; SetEnableNotifation is what puts it into effect.
void NotificatonService::setGLOBAL_NoticfationOnOff(Switch value) {
  _GLOBAL_NoticfationOnOff = value;
  engine::preferences().setInt(switchKey, static_cast<int32_t>(value));
  engine::preferences().save();
}

void NotificatonService::InitEnableNotifaction() {
  NoticationURL = ConfigData::Instance()->Get("[NOTIFICATION_SERVER_URL]");
  const bool isOn = GLOBAL_NoticfationOnOff() != Switch::Off;
  SetEnableNotifation(isOn);
  // Needed although SetEnableNotifation registers, too: _enable_Local starts as true, so at the
  // first login with the switch on that call returns early, having seen no change.
  if (isOn) RegisterForRemoteNotificationTypes();
}

void NotificatonService::SetEnableNotifation(bool enabled) {
  // Stores the new value and compares the old one in one go; without a change, nobody is notified
  // and nothing is registered again.
  if (std::exchange(_enable_Local, enabled) == enabled) return;
  if (!enabled) {
    CancelNotifycation();
    UnRegisterForRemoteNotificationTypes();
  } else if (DataManager::instance()->DataPatched()) {
    RegisterForRemoteNotificationTypes();
  }
  OnNotificationStatusChangeEvent(enabled);
}

void NotificatonService::RegisterForRemoteNotificationTypes() {
  const auto account = DataManager::instance()->accountData();
  // Registration needs the account's UID, so before login this does nothing, and
  // InitEnableNotifaction makes up for it.
  if (!_enable_Local || !account || !hasNotificationArea()) return;
  introduceClient();
  RODORService::registerDevice(std::to_string(account->UID), std::to_string(Common::serverID));
}

void NotificatonService::UnRegisterForRemoteNotificationTypes() {
  if (!hasNotificationArea()) return;
  introduceClient();
  RODORService::unRegisterDevice();
}

// --- reminders ---

void NotificatonService::ScheduleLocalNotification(double sec, const std::string& mesg,
                                                   const std::string& name) {
  if (!_enable_Local || sec <= 0 || !hasNotificationArea()) return;
  Debug::Log("ScheduleLocalNotification ", sec, " ", mesg, " ", name);
  // The system gets whole seconds: 90.7 is cut to 90.
  const int32_t id =
      RODORService::scheduleNotification(static_cast<int64_t>(sec), productName, mesg, mesg, "");
  m_OnlineNotices.push_back({engine::localNow() + engine::TimeSpan::fromSeconds(sec), id, name});
  m_LocalNotifications.obj.push_back(id);
  // Written after each new reminder, so that the ids are on disk however this run ends.
  engine::guarded("the list of reminders", [&] { m_LocalNotifications.Serialize(); });
}

template <class Condition>
void NotificatonService::cancelWhere(Condition condition) {
  // The predicate also does the cancelling, so a notice leaves the list in the same step in which
  // the system is told to drop it.
  std::erase_if(m_OnlineNotices, [&](const NoticeStruct& notice) {
    if (!condition(notice)) return false;
    if (hasNotificationArea()) RODORService::cancelNotification(notice.androidID);
    return true;
  });
}

void NotificatonService::CancelNotifycationByName(const std::string& name) {
  // The time is taken once for the whole pass. Notices of that name whose time has passed stay in
  // the list, as there is nothing left to call off.
  cancelWhere([&name, now = engine::localNow()](const NoticeStruct& notice) {
    return notice.name == name && notice.triggerTime >= now;
  });
}

void NotificatonService::DisableOnlineNotificationInSec() {
  // With a limit of five seconds, a notice due in 3 seconds is cancelled and one due in 8 stays.
  // Those already past also match and leave the list.
  const auto soon = engine::localNow() + engine::TimeSpan(0, 0, 5);
  cancelWhere([soon](const NoticeStruct& notice) { return notice.triggerTime < soon; });
}

void NotificatonService::CancelNotifycation() {
  // Ids from an earlier run are known only from the file, so it is read before anything is
  // cancelled.
  m_LocalNotifications.Deserialize();
  if (hasNotificationArea())
    for (const int32_t id : m_LocalNotifications.obj) RODORService::cancelNotification(id);
  m_LocalNotifications.obj.clear();
  m_LocalNotifications.DeleteFile();
}

void NotificatonService::ShowLocalNotification(const std::string& text) {
  if (_enable_Local && hasNotificationArea()) RODORService::showNotification(text);
}
