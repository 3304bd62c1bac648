// A battle from its first turn to its end, by touch.
#include "assets/SoundManager.h"
#include "battle/view/hud/BattleMenuPopup.h"
#include "tests/battle/setHP.h"
#include "tests/play/BattleByTouch.h"
#include "wire/player/account.h"

namespace {

using Common::Side;

TEST_F(BattleByTouch, WinsTheFirstQuest) {
  enter(1001);
  until(isMyTurn, "the first turn");
  const Ref<Unit> active = BattleBase::instance->activeUnit;

  // Looks at the next one in the order, and comes back.
  press(ui + "ActionOrderPanel/Top/setContent/iconRoot/icon1/spriteBG");
  press(ui + "ActionPanel/Corner/setUnitRelease/buttonBack");
  until([&] { return isMyTurn() && BattleBase::instance->selectedUnit == active; }, "the way back");

  for (const bool isOpen : {true, false}) {  // the menu, by the back key
    engine::module<engine::Input>().backPressed.raise();
    until([&] { return BattleMenuPopup::instance->isActive() == isOpen; }, "the menu");
    EXPECT_EQ(engine->clock.scale == 0, isOpen);
    BattleMenuPopup::instance->sliderMusic->value = 0.25f;
    pass(0.5f);
  }

  EXPECT_EQ(SoundManager::Instance()->GLOBAL_BGM_VOLUME, 0.25f);
  EXPECT_EQ(*BattleMenuPopup::instance->labelMusic->text, "25%");

  const float before = CameraControl::instance->pivotTr()->localAngles().y;
  press(menu + "buttonRotate");
  pass(2);
  EXPECT_NEAR(std::remainder(CameraControl::instance->pivotTr()->localAngles().y - before, 360), 90, 1);

  bool hasCancelled = false;
  for (int actions = 0; actions < 100 && !isOver(); ++actions) {
    if (!hasCancelled && (aim() || (approach(), aim()))) {
      touch(*markedEnemy());
      press(preview + "buttonBack");
      until(isMyTurn, "the commands");
      hasCancelled = true;
    }
    act();
    pass(0.2f);
    until([] { return isMyTurn() || isOver(); }, "the next turn");
  }
  EXPECT_TRUE(hasCancelled);
  EXPECT_TRUE(battle()->isWin);
  KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
  reach(Scenes::Result);
}

// Also when he has been told by then that no answer comes.
TEST_F(BattleByTouch, GoesOnForDiamondsAfterADefeat) {
  const auto purse = [] {
    const auto money = DataManager::instance()->tmMoneyData();
    return money->TFreeMoney + money->TMoney;
  };
  enter(1001);
  for (const bool isLate : {false, true}) {
    until(isMyTurn, "the first turn");
    for (const auto& unit : BattleBase::instance->units())
      if (unit->side == Side::Player) setHP(*unit, 1);
    until(
        [&] {
          if (isMyTurn()) KilnInternalAuto::ClickIfExist(commands + "buttonConfirm");
          return endButton();
        },
        "the defeat");
    const auto before = purse();
    KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
    const auto delay = engine::TimeSpan::fromSeconds(60);
    if (isLate)
      server.faults.push_back({.request = "RequestPurchase", .kind = devserver::Fault::delay, .by = delay});
    press(ui + "BattleContinuePanel/Window/buttonContinue");
    answerBox();
    if (isLate) {
      answerBox();
      clock.advance(delay);
    }
    until([] { return isMyTurn(); }, "the next turn");
    EXPECT_EQ(before - purse(), 10);
    EXPECT_EQ(asked("RequestPurchase"), isLate ? 2u : 1u);
    for (const auto& unit : BattleBase::instance->units())
      EXPECT_TRUE(unit->side != Side::Player || unit->curHP > 1);
  }
}

}  // namespace
