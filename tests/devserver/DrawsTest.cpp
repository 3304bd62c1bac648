// What draws bring, and how often.
#include "devserver/draws.h"
#include "tests/devserver/fixture.h"
#include "wire/master/shop.h"

#include <map>

namespace devserver {
namespace {

struct Draws : testing::Test {
  Server server{{.world = worldFolder}};
  static ChargeShopDS offer(int32_t group, int32_t count) {
    return {.ItemType = 1, .Item01GroupID = group, .Item01Count = count};
  }
  // Draws as many times as asked in a single offer and counts how often each item came.
  std::map<int32_t, int> drawn(int32_t group, int times) {
    std::map<int32_t, int> counts;
    for (const auto& one : draw(server, offer(group, times)).items) ++counts[one->dropItemID];
    return counts;
  }
};

TEST_F(Draws, RareOnesComeRarely) {
  // With a fixed seed the numbers are the same in each run, so the comparison of frequencies
  // cannot fail by chance.
  server.luck.seed(1);
  auto pilots = drawn(1, 3000);
  constexpr int32_t common = 1002, rarest = 1011;
  EXPECT_GT(pilots[rarest], 0);
  EXPECT_GT(pilots[common], 10 * pilots[rarest]);
  EXPECT_FALSE(drawn(2, 3000).contains(common)) << "of rank B or better";
  // The draws before have moved the luck on; the same seed takes it back to the start, and the
  // same 3000 draws must follow.
  server.luck.seed(1);
  EXPECT_EQ(drawn(1, 3000), pilots);
}

TEST_F(Draws, TenAtOnceComeWithALetter) {
  // Nine are one too few for the letter.
  EXPECT_TRUE(draw(server, offer(1, 9)).specials.empty());
  const Drawn ten = draw(server, offer(1, 10));
  ASSERT_EQ(ten.specials.size(), 1u);
  EXPECT_EQ(ten.specials[0]->dropItemID, 301);
  // The ten items and the letter.
  EXPECT_EQ(ten.all().size(), 11u);
  EXPECT_TRUE(draw(server, offer(99, 10)).all().empty()) << "nothing comes from an unknown group";
}

}  // namespace
}  // namespace devserver
