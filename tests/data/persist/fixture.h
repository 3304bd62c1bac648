// A device of its own: an empty data folder, known keys, a clock and a random generator that stand still.
#pragma once

#include "core/Common.h"
#include "data/persist/SaveKeys.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"
#include "tests/core/DebugLines.h"

#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

// `any` goes in front of all six keys, so a prefix gives a set that differs from testKeys() in
// every key.
inline SaveKeys testKeys(const std::string& any = "") {
  return {any + "AB12CD34EF56GH78IJ90",
          any + "0123456789abcdef0123456789abcdef01234567",
          any + "LOCAL123",
          any + "NOACCOUNT0123456",
          any + "qZ8#mK2!vR5@xT9$wL3%yN6&bH1*cJ4(dF7)gP0+sQ~tU-eW=k",
          any + "a device key"};
}

class PersistTest : public testing::Test {
 protected:
  // The process id keeps test processes that run side by side out of each other's data.
  const std::string folder = testing::TempDir() + "persist-" + std::to_string(getpid());
  engine::ManualClock clock{engine::utcNow(), "Asia/Tokyo"};
  // Members are initialised in the order of their declaration, so `clock` is in place before this
  // date is read.
  const std::string today = engine::localNow().toText("yyyy'-'MM'-'dd");
  DebugLines log;
  std::vector<std::string> failures;  // what the player's log shows

  PersistTest() {
    // A run that was killed never reached the destructor, and process ids come round again, so old
    // saves may lie here.
    std::filesystem::remove_all(folder);
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    SaveKeys::use(testKeys());
    formerSink_ = engine::setLogSink([this](engine::LogLevel level, std::string_view line) {
      if (level == engine::LogLevel::error) failures.emplace_back(line);
    });
  }
  ~PersistTest() override {
    // The sink writes to `failures` through `this`, so it has to go before the members do.
    engine::setLogSink(std::move(formerSink_));
    std::filesystem::remove_all(folder);
    setenv("XDG_DATA_HOME", formerDataHome_.c_str(), 1);
  }

  // Gives bare names without their path, and an empty list for a missing folder. Sorted, as
  // directory_iterator promises no order.
  static std::vector<std::string> filesIn(const std::string& path) {
    std::vector<std::string> names;
    if (std::filesystem::exists(path))
      for (const auto& file : std::filesystem::directory_iterator(path))
        names.push_back(file.path().filename());
    std::sort(names.begin(), names.end());
    return names;
  }

 private:
  const std::string formerDataHome_ = getenv("XDG_DATA_HOME");
  engine::LogSink formerSink_;
};
