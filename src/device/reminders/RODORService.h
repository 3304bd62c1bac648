// The way to the device's notification area. Where there is none, nothing happens and nothing is scheduled.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>

namespace RODORService {

inline Event<std::string>
    notificationReceivedEvent;  // with the extra data of one that came while the client runs

// What the system offers; a platform puts its own in place.
inline std::function<void()> InitService = [] {};
inline std::function<int32_t(int64_t seconds, const std::string& title, const std::string& subtitle,
                             const std::string& ticker, const std::string& extra)>
    scheduleNotification = [](auto&&...) { return -1; };
inline std::function<void(const std::string& text)> showNotification = [](auto&&) {};
inline std::function<void(int32_t id)> cancelNotification = [](int32_t) {};
inline std::function<void()> checkForNotifications = [] {};
// Messages that the server pushes: where to register, and as whom.
inline std::function<void(const std::string& address, const std::string& application,
                          const std::string& version)>
    setNoticationInfo = [](auto&&...) {};
inline std::function<void(const std::string& account, const std::string& server)> registerDevice =
    [](auto&&...) {};
inline std::function<void()> unRegisterDevice = [] {};

}  // namespace RODORService
