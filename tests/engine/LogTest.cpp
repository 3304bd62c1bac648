/*
 * Checks that a guarded call turns an exception into a log line and a false result, and that
 * control characters in a message do not reach the terminal.
 */
#include "engine/core/log.h"

#include <stdexcept>

namespace engine {
namespace {

TEST(Log, GuardLogsTheFailureAndGoesOn) {
  std::vector<std::string> lines;
  LogSink former = setLogSink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
  EXPECT_FALSE(guarded("opening", [] { throw std::runtime_error("no such file"); }));
  EXPECT_TRUE(guarded("closing", [] {}));
  // The sink writes into the local lines, so the former one must be back before this function
  // ends.
  setLogSink(std::move(former));
  EXPECT_EQ(lines, std::vector<std::string>{"opening: no such file"});
}

TEST(Log, ATerminalGetsNoOrdersFromServers) {
  testing::internal::CaptureStderr();
  // The two bytes C2 9B are one control character and become one replacement sign. Line break and
  // tab stay.
  logWarning("no route for \x1B]0;mine\x07 or \xC2\x9B!p\n\tat home");
  EXPECT_EQ(testing::internal::GetCapturedStderr(),
            "warning: no route for \uFFFD]0;mine\uFFFD or \uFFFD!p\n\tat home\n");
}

}  // namespace
}  // namespace engine
