/*
 * Counts conversions to show that an unheard log call formats nothing, then compares the texts
 * that a DebugLines listener receives.
 */
#include "core/Debug.h"
#include "tests/core/DebugLines.h"

namespace {

struct CountsConversions {
  mutable int* count;
  operator engine::FormatArg() const { return ++*count, engine::FormatArg("text"); }
};

TEST(Debug, MessagesArePutTogetherOnlyForAListener) {
  int conversions = 0;
  Debug::LogError(CountsConversions{&conversions});
  EXPECT_EQ(conversions, 0);

  DebugLines lines;
  Debug::LogError("no quest ", int64_t{7}, ", found ", false, " ", 0.5f);
  Debug::LogFormat("{0:0000}", 12);
  // Index 1 has no argument, so the pattern itself is logged.
  Debug::LogFormat("{1}", 12);  // a log call never throws
  Debug::LogException(std::runtime_error("broken"));
  EXPECT_THAT(lines.all, testing::ElementsAre("no quest 7, found False 0.5", "0012", "{1}", "broken"));
}

}  // namespace
