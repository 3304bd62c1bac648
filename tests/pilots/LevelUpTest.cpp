// The bar that shows what a pilot has learned, step by step.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "pilots/LevelUpCover.h"
#include "rules/formulas.h"
#include "teams/ButtonGroupPilot.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "war/expeditions/EXPUPlevelAni.h"
#include "wire/player/inventory.h"

namespace {

struct LevelUp : UiTest {
  Newcomer newcomer;

  LevelUp() {
    Object::make("texts")->add<Localize>();
    // The label is built from this text, so level 7 must read "Lv. 7". The table is shared state,
    // which is why the destructor clears it.
    Localization::LoadCSV("KEY,zhTW\n[10085],Lv. {0}\n");
  }
  ~LevelUp() override { Localization::Clear(); }
};

TEST_F(LevelUp, FillsLevelByLevelAndStopsWhereThePilotStands) {
  constexpr int64_t ilsa = 1001'000'001;
  const auto pilot = DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, ilsa);
  const int32_t toSix = Common::GetPilotNextExp(5, 1), toSeven = Common::GetPilotNextExp(6, 1);
  const struct {
    int32_t gain, level;
    float rest;
    int covers;
  } cases[] = {{0, 5, 0, 0}, {100, 5, 100, 0}, {toSix + toSeven + 300, 7, 300, 2}, {toSix, 6, 0, 1}};
  for (const auto& test : cases) {
    const auto card = ButtonGroupPilot::Create(*root, ilsa);
    const auto bar =
        engine.templates.instantiate("ui/ProgressBar", root.get())->component<engine::ProgressBar>();
    const auto animation = card->object().add<EXPUPlevelAni>();
    animation->Init(bar, card);
    animation->setGotExp(*pilot, test.gain);
    int covers = 0;
    Ref<LevelUpCover> last;
    // 200 steps of 0.025 are five seconds, time for the animation and for the last cover to leave.
    for (int i = 0; i < 200; ++i) {
      engine.step(0.025f);
      const auto shown = card->object().componentsInChildren<LevelUpCover>(true);
      // A cover stays for many steps, so it is counted just when it differs from the last one
      // seen.
      if (!shown.empty() && shown.back() != last) last = shown.back(), ++covers;
    }
    EXPECT_EQ(covers, test.covers) << test.gain;
    EXPECT_EQ(*card->pilotLevelLabel->text, "Lv. " + std::to_string(test.level));
    // The bar shows the rest as a share of what the reached level needs, not of the starting
    // level.
    EXPECT_FLOAT_EQ(bar->value, test.rest / static_cast<float>(Common::GetPilotNextExp(test.level, 1)));
    EXPECT_FALSE(last) << "covers leave after a second";
    card->object().destroyNow();
  }
}

}  // namespace
