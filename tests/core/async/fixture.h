// Frames stepped by hand, and a diary of what ran in which frame: "1:a" is a in the first frame after the
// start.
#pragma once

#include "core/async/HelpDelayer.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "tests/core/DebugLines.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

class AsyncTest : public testing::Test {
 protected:
  DebugLines debug;
  engine::Engine engine{CONTENT_DIR};
  std::vector<std::string> diary;
  std::vector<std::string> failures;  // what the game has caught and gone on from

  AsyncTest()
      : formerSink(engine::setLogSink([this](engine::LogLevel level, std::string_view line) {
          if (level == engine::LogLevel::error) failures.emplace_back(line);
        })) {}
  ~AsyncTest() override { engine::setLogSink(std::move(formerSink)); }

  void note(const std::string& what) { diary.push_back(std::to_string(engine.clock.frame) + ":" + what); }
  auto noting(std::string what) {
    return [this, what] { note(what); };
  }
  void frames(int count, float seconds = 0.02f) {
    for (int i = 0; i < count; ++i) engine.step(seconds);
  }

 private:
  engine::LogSink formerSink;
};
