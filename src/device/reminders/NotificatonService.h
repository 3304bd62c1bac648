// Schedules reminders in the device's notification area, and keeps the player's switch for them.
//
// The edition "jp" has the switch and nothing else. The ids of what is scheduled are kept in a file, so that
// the next run can call it off.
#pragma once

#include "core/async/Singleton.h"
#include "core/enumerations.h"
#include "data/persist/FileSerializer.h"
#include "engine/text/DateTime.h"

#include <string>
#include <vector>

class NotificatonService : public Singleton<NotificatonService> {
 public:
  struct NoticeStruct {
    engine::DateTime triggerTime;  // as the device reads its clock
    int32_t androidID;
    std::string name;
  };

  static inline Event<std::string> LocalnotificationReceivedEvent;
  static inline Event<bool> OnNotificationStatusChangeEvent;
  static inline std::string NoticationURL = "http://127.0.0.1:9002/notice_svr/RODOR_API.php";
  std::string storedIOSToken;

  void Init();
  void InitEnableNotifaction();  // as the player has switched them, once he is logged in

  Common::NotificationOnOff GLOBAL_NoticfationOnOff();
  void setGLOBAL_NoticfationOnOff(Common::NotificationOnOff value);
  void SetEnableNotifation(bool enabled);
  bool IsEnable() const { return _enable_Local; }

  // By the name of their kind, of which one is due at a time.
  void ScheduleLocalNotification(double sec, const std::string& mesg, const std::string& name);
  void CancelNotifycationByName(const std::string& name);
  void CancelNotifycation();              // also those of earlier runs
  void DisableOnlineNotificationInSec();  // those that are due in a moment
  void ShowLocalNotification(const std::string& text);

  const std::vector<NoticeStruct>& scheduled() const { return m_OnlineNotices; }

 private:
  void RegisterForRemoteNotificationTypes();
  void UnRegisterForRemoteNotificationTypes();
  template <class Condition>
  void cancelWhere(Condition condition);

  bool _enable_Local = true;
  Common::NotificationOnOff _GLOBAL_NoticfationOnOff = Common::NotificationOnOff::None;
  FileSerializer<std::vector<int32_t>> m_LocalNotifications;
  std::vector<NoticeStruct> m_OnlineNotices;  // of this run
};
