// What refills by itself: action points, the arena's, the raids' and two resources.
//
// The server sends each value with the time of its last update; between updates these operations estimate
// what it is now, when the next point comes and when it will be full. Times of an update are the server's
// seconds since 1970.
#pragma once

#include "engine/text/DateTime.h"

#include <cstdint>
#include <string>

class AutoReCoverCommon {
 public:
  // How often each grows, and by how much.
  static constexpr engine::TimeSpan STDAPReCoverTime{0, 3, 0};
  static constexpr engine::TimeSpan STD_BATTLE_APReCoverTime{0, 30, 0};
  static constexpr engine::TimeSpan STDBPReCoverTime{0, 30, 0};
  static constexpr engine::TimeSpan STDResourceReCoverTime{0, 1, 0};
  static constexpr int32_t STDAPReCoverCount = 1;
  static constexpr int32_t STD_BATTLE_APReCoverCount = 1;
  static constexpr int32_t STDBPReCoverCount = 1;
  static constexpr int32_t STDResourceReCoverCount = 1;

  // Maxima, as the server computes them for the account, else by its level. 0 without an account.
  static int32_t getMaxAP();
  static int32_t getMaxResource();
  static int32_t STD_BATTLE_AP_MAX();
  static int32_t STD_BATTLE_BP_MAX();

  // What the account has now; 0 without one.
  static int32_t getEstimatedAP();
  static int32_t getEstimatedBattleAP();
  static int32_t getEstimatedBP();
  static int32_t getEstimatedResourceC();
  static int32_t getEstimatedResourceS();

  // When each is full, in the device's local time; now without an account.
  static engine::DateTime getAPMaxRecoverTime();
  static engine::DateTime getBattleAPMaxRecoverTime();
  static engine::DateTime getBPMaxRecoverTime();

  static int32_t estimatedTimeRecoverAmount(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                            engine::TimeSpan interval, int32_t incVal);
  static engine::DateTime estimatedTimeRecoverFinishTime(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                                         engine::TimeSpan interval, int32_t incVal);
  static engine::TimeSpan getNextRecoverTime(int64_t lastupdate, engine::TimeSpan interval);
  // That as minutes and seconds; dashes when nothing more comes.
  static std::string getNextRecoverStr(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                       engine::TimeSpan interval);
};
