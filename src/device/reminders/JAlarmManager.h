// Shows what the server has to tell everybody, whatever screen is open.
#pragma once

#include "core/async/Singleton.h"

struct JAlarm;

class JAlarmManager : public Singleton<JAlarmManager> {
 public:
  void onFirstActive() override;

 private:
  void ONJAlarmEvent(Ptr<JAlarm> alarm);
};
