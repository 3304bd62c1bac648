// Texts for the server's times, and whether the server's clock lies in a time window.
//
// Times of the server are seconds since 1970. All words come from the text table.
#pragma once

#include "engine/text/DateTime.h"

#include <cstdint>
#include <string>
#include <string_view>

class TimeCommon {
 public:
  static std::string Date2String(engine::DateTime dt);  // date and time in full
  static std::string getAbsTimeStr(engine::DateTime ttime, std::string_view timeString);  // by a pattern
  static std::string getAbsTimeStr(int64_t stime, std::string_view timeString);

  // "2 days", or with `fullInfo` all units that apply; a negative span lies in the future. `dir` adds the
  // words for "ago" and "from now". `subLocation` names a variant of the unit texts.
  static std::string GetTimeStr(engine::TimeSpan diff, bool dir, bool fullInfo, std::string_view subLocation,
                                bool showSecond);
  static std::string GetLastTimeStr(int64_t lastTime, bool dir);  // how long ago that was

  // Countdowns: days, or under a day hours, minutes and seconds.
  static std::string GetTimeRemain(engine::TimeSpan span);
  static std::string GetTimeRemain(engine::DateTime dateTime);
  static std::string GetTimeRemain(int64_t remainTime);

  // The start belongs to the window, the end does not.
  static bool WithInTime_DS(int64_t stTime, int64_t edTime);

  // Daily windows between two times of day, "HH:mm"; "0" stands for none, and the window is always open. One
  // that ends before it starts is never open.
  static bool WithInIndeedTime_DS(std::string_view stTime, std::string_view edTime);
  static engine::DateTime InIndeedTimeToDateTime(std::string_view edTime);  // today; now for any other text
};
