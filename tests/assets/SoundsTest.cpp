// Whatever sound the development server's rows name can be heard.
#include "engine/json/Json.h"
#include "engine/sound/AudioClip.h"
#include "engine/system/files.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

class Sounds : public EngineTest {
 protected:
  // Tries to load the sound that each row names in the column. A missing name or "0" means no
  // sound and is passed over. With the suffix "_001", a CVID of 12 would load "Sounds/CV/12_001".
  void expectAll(const std::string& rows, const std::string& column, const std::string& folder,
                 const std::string& suffix = {}) {
    // A file that cannot be read counts as an empty table. The check that at least one row named a
    // sound then fails, where the loop alone would pass.
    const Json table = Json::parse(readFile("devserver/world/" + rows + ".json").value_or("[]"));
    int named = 0;
    for (const Json& row : table.items()) {
      const Json* name = row.find(column);
      if (!name || name->asText() == "0") continue;
      ++named;
      EXPECT_TRUE(AudioClip::load("Sounds/" + folder + "/" + name->asText() + suffix)) << name->asText();
    }
    EXPECT_GT(named, 0) << rows;
  }
};

TEST_F(Sounds, RowsNameOnlySoundsThatAreThere) {
  expectAll("BattleActionDSDataList", "AsoundID", "SE");
  expectAll("BattleActionDSDataList", "DsoundID", "SE");
  expectAll("battleDetailDSList", "BGM", "BGM");
  // Each pilot with a voice needs all five of these lines.
  for (const char* line : {"_001", "_005", "_007", "_008", "_010"})
    expectAll("PilotDSDataList", "CVID", "CV", line);
}

// A sound never plays over itself: a longer one would swallow the next tap.
TEST_F(Sounds, TapsAreShort) {
  for (const char* tap : {"S02", "S02B", "S03", "S04"}) {
    const AudioClipHandle clip = AudioClip::load(std::string("Sounds/SE/") + tap);
    ASSERT_TRUE(clip) << tap;
    // A tenth of a second, with a little room for rounding.
    EXPECT_LE(clip->length(), 0.101f) << tap;
  }
}

}  // namespace
}  // namespace engine
