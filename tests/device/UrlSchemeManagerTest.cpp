/*
 * Hands links to UrlSchemeManager one after the other and compares the path and the pairs its
 * launch event passes on with those expected, where an empty result stands for a link that leads
 * nowhere.
 */
#include "device/UrlSchemeManager.h"
#include "tests/engine/core/fixture.h"

namespace {

using Pairs = UrlSchemeManager::Pairs;

struct UrlSchemeManagerTest : engine::EngineTest {
  struct : engine::Tracked {
  } ears;
};

TEST_F(UrlSchemeManagerTest, TakesApartWhatHasStartedTheClient) {
  const std::pair<std::string, Pairs> nothing;
  // In the third link one pair is left: the later a wins over a=1=2, b has no value, what follows
  // # is cut off, %20 stays as written and the path becomes a slash.
  const struct {
    const char* link;
    std::pair<std::string, Pairs> heard;
  } cases[] = {
      {"cindergate://play/invite?inviteCode=AB12&lastSer=3",
       {"/invite", {{"inviteCode", "AB12"}, {"lastSer", "3"}}}},
      {"cindergate:invite?inviteCode=AB12", {"invite", {{"inviteCode", "AB12"}}}},
      {"cindergate://play?a=1=2&b&a=%20#c=3", {"/", {{"a", "%20"}}}},
      {"cindergate://play/invite", nothing},
      {"cindergate://play/invite?inviteCode", nothing},
      {"/invite?inviteCode=1", nothing},
      {"cinder gate://play?a=1", nothing},
      {"", nothing},
  };
  for (const auto& each : cases) {
    std::pair<std::string, Pairs> heard;
    // The listener of the last round writes to a variable that is gone by now, so it has to leave
    // before another link comes in.
    UrlSchemeManager::LaunchOptionReceiveEvent.removeAll(&ears);
    UrlSchemeManager::LaunchOptionReceiveEvent.add(&ears, [&](const std::string& path, const Pairs& pairs) {
      heard = {path, pairs};
    });
    UrlSchemeManager::Instance()->OnOptionIn(each.link);
    EXPECT_EQ(heard, each.heard) << each.link;
  }
}

}  // namespace
