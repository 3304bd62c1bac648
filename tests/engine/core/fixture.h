// An engine that is stepped by hand, with its log kept.
#pragma once

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <gtest/gtest.h>

namespace engine {

class EngineTest : public testing::Test {
 protected:
  std::vector<std::string> log;  // warnings and errors
  Engine engine{CONTENT_DIR};

  EngineTest() {
    former_ = setLogSink([this](LogLevel level, std::string_view line) {
      if (level >= LogLevel::warning) log.emplace_back(line);
    });
  }
  ~EngineTest() override { setLogSink(std::move(former_)); }

  void frames(int count, float seconds = 0.02f) {
    for (int i = 0; i < count; ++i) engine.step(seconds);
  }

 private:
  LogSink former_;
};

}  // namespace engine
