#include "battle/flow/BattleBase.h"
#include "core/Common.h"
#include "data/persist/SaveKeys.h"
#include "data/store/ServerClock.h"
#include "engine/core/rehearsal.h"
#include "engine/math/Random.h"
#include "engine/text/deviceTime.h"

#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

// Each test meets a device on which nobody has played, the same day and the same chance, whatever ran before
// it. `CINDERGATE_NOW=$(date -d 2028-02-29 +%s)` plays them all on another day.
class NewDevice : public testing::EmptyTestEventListener {
 public:
  explicit NewDevice(std::string folder) : folder_(std::move(folder)) {}

  void OnTestStart(const testing::TestInfo&) override {
    engine::isRehearsal = true;
    std::filesystem::remove_all(folder_);
    std::filesystem::create_directory(folder_);
    for (const char* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "XDG_CONFIG_HOME"})
      setenv(variable, (folder_ + "/" + variable).c_str(), true);
    SaveKeys::use(std::nullopt);
    Common::location = Common::locationFunctionControl = "JP";
    Common::serverID = 0;
    Common::helper = nullptr;
    BattleBase::lastAutoSetting = false;
    BattleBase::lastSpeedSetting = 0;
    const char* asked = std::getenv("CINDERGATE_NOW");
    clock_.emplace(asked ? engine::DateTime::fromUnixSeconds(std::atoll(asked))
                         : engine::DateTime(2024, 6, 1, 12, 0, 0));
    ServerClock::SetServerTime(engine::utcNow().toUnixSeconds());
    engine::Random::game() = engine::Random::presentation() = engine::Random();
  }

 private:
  const std::string folder_;
  std::optional<engine::ManualClock> clock_;
};

}  // namespace

// Tests save into folders of their own: neither the developer's nor those of another run.
int main(int argc, char** argv) {
  std::filesystem::current_path(ROOT);  // the tests name files from here
  testing::InitGoogleTest(&argc, argv);
  std::string folder = std::filesystem::temp_directory_path() / "cindergate-tests-XXXXXX";
  if (!mkdtemp(folder.data())) return 1;
  setenv("TEST_TMPDIR", folder.c_str(), true);        // testing::TempDir()
  setenv("MESA_SHADER_CACHE_DISABLE", "true", true);  // each test would take its folder away
  testing::UnitTest::GetInstance()->listeners().Append(new NewDevice(folder));
  const int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(folder);
  return result;
}
