/*
 * Checks comparisons of plain numbers with named values, bit tests and the building of save paths.
 */
#include "core/Common.h"
#include "engine/system/folders.h"

namespace {

TEST(Common, NumbersFromDataCompareWithTheVocabulary) {
  int32_t type = 3;
  EXPECT_TRUE(type == Common::PilotType::exp);
  EXPECT_TRUE(Common::PilotType::enemy != type);
  EXPECT_LT(Common::LAYER_MASK_BATTLEFIELD, 0);
}

TEST(Common, EveryBitOfANumberCanBeAskedFor) {
  EXPECT_TRUE(Common::IsBitSet(1 << 9, 9));
  EXPECT_TRUE(Common::IsBitSet(-1, 31));
  // The bit number wraps at 32, so 33 asks for bit 1, which 2 has set.
  EXPECT_TRUE(Common::IsBitSet(2, 33));
  EXPECT_FALSE(Common::IsBitSet(2, 9));
}

TEST(Common, SavePathsUseForwardSlashesOnly) {
  EXPECT_EQ(Common::GetSaveDataPath("works\\one.sav"), engine::dataFolder() + "/works/one.sav");
}

}  // namespace
