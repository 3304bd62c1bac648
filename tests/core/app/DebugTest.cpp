/*
 * Logs with and without a listener to show that a callable argument runs only when somebody hears
 * its message. The test's sink writes the level's number before each text, so "1007" is level 1
 * and "007".
 */
#include "core/app/Debug.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <vector>

namespace {

TEST(Debug, PutsMessagesTogetherOnlyForAListener) {
  int built = 0;
  auto costly = [&] { return "built " + std::to_string(++built); };
  Debug::LogError(costly);
  EXPECT_EQ(built, 0);

  std::vector<std::string> heard;
  auto former = Debug::setSink([&](engine::LogLevel level, std::string_view message) {
    heard.push_back(std::to_string(static_cast<int>(level)) + std::string(message));
  });
  Debug::Log("Loop:", std::string("cat"), ":", 3, true);
  Debug::LogFormat("{0:000}", 7);
  Debug::LogWarning(costly);
  try {
    throw std::runtime_error("lost");
  } catch (...) {
    // Takes the exception from the running handler, so it has to be called inside a catch block.
    Debug::LogException();
  }
  Debug::setSink(std::move(former));
  Debug::LogError(costly);

  EXPECT_EQ(heard, (std::vector<std::string>{"1Loop:cat:3True", "1007", "2built 1", "3lost"}));
}

}  // namespace
