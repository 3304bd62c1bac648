// Keeps what game code logs for as long as it lives.
#pragma once

#include "core/Debug.h"

#include <gmock/gmock.h>

// The sink holds this object's address, so it can't be copied. Nested listeners must go in reverse
// order, as each puts back the sink it found.
class DebugLines {
 public:
  std::vector<std::string> all;
  std::vector<std::string> errors;

  DebugLines()
      : former_(Debug::setSink([this](engine::LogLevel level, std::string_view line) {
          all.emplace_back(line);
          if (level == engine::LogLevel::error) errors.emplace_back(line);
        })) {}
  ~DebugLines() { Debug::setSink(std::move(former_)); }
  DebugLines(const DebugLines&) = delete;
  DebugLines& operator=(const DebugLines&) = delete;

 private:
  // Declared last, so that both lists exist before the sink can write to them.
  engine::LogSink former_;
};
