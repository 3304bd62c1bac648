// A battle from its first turn to its end, by touch.
#include "assets/SoundManager.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/BattleMenuPopup.h"
#include "core/texts/Localize.h"
#include "tests/battle/setHP.h"
#include "tests/play/BattleByTouch.h"
#include "wire/player/account.h"

namespace {

using Common::Side;

TEST_F(BattleByTouch, WinsTheFirstQuest) {
  enter(1001);
  until(isMyTurn, "the first turn");
  // Kept to tell later that the selection is back on the same unit, not just on any of his.
  const Ref<Unit> active = BattleBase::instance->activeUnit;

  // Looks at the next one in the order, and comes back.
  press(ui + "ActionOrderPanel/Top/setContent/iconRoot/icon1/spriteBG");
  press(ui + "ActionPanel/Corner/setUnitRelease/buttonBack");
  // Control alone would not show that the view has returned, so the selection is compared too.
  until([&] { return isMyTurn() && BattleBase::instance->selectedUnit == active; }, "the way back");

  for (const bool isOpen : {true, false}) {  // the menu, by the back key
    engine::module<engine::Input>().backPressed.raise();
    until([&] { return BattleMenuPopup::instance->isActive() == isOpen; }, "the menu");
    // Time stands still just while the menu is open. Once it is closed any other speed will do, as
    // the battle was sped up before.
    EXPECT_EQ(engine->clock.scale == 0, isOpen);
    BattleMenuPopup::instance->sliderMusic->value = 0.25f;
    pass(0.5f);
  }

  // A quarter is exact as a float, so it can be compared without a tolerance. Shown as a
  // percentage it is 25.
  EXPECT_EQ(SoundManager::Instance()->GLOBAL_BGM_VOLUME, 0.25f);
  EXPECT_EQ(*BattleMenuPopup::instance->labelMusic->text, "25%");

  const float before = CameraControl::instance->pivotTr()->localAngles().y;
  press(menu + "buttonRotate");
  pass(2);
  // The remainder brings the difference into -180 to 180. A turn from 300 to 30 degrees gives
  // -270, which becomes 90.
  EXPECT_NEAR(std::remainder(CameraControl::instance->pivotTr()->localAngles().y - before, 360), 90, 1);

  bool hasCancelled = false;
  // The limit makes a battle that never ends fail at the checks below instead of running on.
  for (int actions = 0; actions < 100 && !isOver(); ++actions) {
    // Once in the battle he takes aim, moving first if nothing is in reach, and goes back from the
    // preview. The comma runs approach and then yields what the second aim finds. The flag is set
    // only after a real cancel, so it is tried again on later turns until a target turns up.
    if (!hasCancelled && (aim() || (approach(), aim()))) {
      touch(*markedEnemy());
      press(preview + "buttonBack");
      until(isMyTurn, "the commands");
      hasCancelled = true;
    }
    act();
    // Gives the order time to take hold. Asked at once, isMyTurn could still be true from before
    // it.
    pass(0.2f);
    until([] { return isMyTurn() || isOver(); }, "the next turn");
  }
  EXPECT_TRUE(hasCancelled);
  // Has to be asked before the button below leaves the battle.
  EXPECT_TRUE(battle()->isWin);
  KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
  reach(Scenes::Result);
}

// Each test loses on purpose and then answers the offer to go on for diamonds, while faults on the
// server delay, drop or refuse the requests behind it. Several tests lose more than once in the
// same battle, so each round has to leave the team able to fight.
struct Defeated : BattleByTouch {
  const std::string offer = ui + "BattleContinuePanel/Window/";

  // Free and bought diamonds together, so a price shows in full whichever of them it is taken
  // from.
  static int32_t purse() {
    const auto money = DataManager::instance()->tmMoneyData();
    return money->TFreeMoney + money->TMoney;
  }
  void lose() {
    until(isMyTurn, "the first turn");
    // With one point left his units fall at the first hit. It also lets expectTeam tell who has
    // risen, as it wants more than one point.
    for (const auto& unit : BattleBase::instance->units())
      if (unit->side == Side::Player) setHP(*unit, 1);
    seeDefeat();
  }
  // The condition acts as well as asks: in each of his turns it presses confirm and attacks
  // nobody, until the banner can be left. The offer to go on comes after that.
  void seeDefeat() {
    until(
        [&] {
          if (isMyTurn()) KilnInternalAuto::ClickIfExist(commands + "buttonConfirm");
          return endButton();
        },
        "the defeat");
    KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
  }
  void pay() {
    press(offer + "buttonContinue");
    answerBox();
  }
  void decline() {
    press(offer + "buttonCancel");
    answerBox();
  }
  void expectTeam() {
    until(isMyTurn, "the next turn");
    long standing = 0;
    for (const auto& unit : BattleBase::instance->units()) {
      // A unit passes if one of its weapons reaches some tile from where it stands. A weapon that
      // is not ready passes too, without being asked for its range.
      EXPECT_TRUE(std::ranges::any_of(unit->GetWeapons(),
                                      [&](const auto& weapon) {
                                        return !weapon->isReady() ||
                                               !weapon->GetRangeArea(*unit->node).empty();
                                      }))
          << unit->uid << " could not strike back";
      if (unit->side != Side::Player) continue;
      ++standing;
      EXPECT_GT(unit->curHP, 1);
    }
    // At least two of his units must stand, so the revival of a single one is not enough.
    EXPECT_GT(standing, 1);
  }
};

// Also when he has been told by then that no answer comes.
TEST_F(Defeated, GoesOnForDiamonds) {
  enter(1001);
  for (const bool isLate : {false, true}) {
    lose();
    const auto before = purse();
    const auto delay = engine::TimeSpan::fromSeconds(60);
    // The server takes the payment but keeps the answer back until the clock has moved on by the
    // delay.
    if (isLate)
      server.faults.push_back({.request = "RequestPurchase", .kind = devserver::Fault::delay, .by = delay});
    pay();
    if (isLate) {
      // First the notice that no answer comes, then the minute passes and the answer arrives after
      // all.
      answerBox();
      clock.advance(delay);
    }
    expectTeam();
    EXPECT_EQ(before - purse(), 10);
    // The count runs on through both rounds: one after the first, two after the second. A payment
    // sent twice would make it larger.
    EXPECT_EQ(asked("RequestPurchase"), isLate ? 2u : 1u);
  }
}

// The client is killed while he pays: the server has heard it, or it has not and he is asked again.
TEST_F(Defeated, GoesOnAtTheNextStartAndPaysOnce) {
  enter(1001);
  // A paid round follows the unpaid one to show that nothing left over from it disturbs the next
  // payment.
  for (const bool hasPaid : {true, false, true}) {
    lose();
    const auto before = purse();
    const auto delay = engine::TimeSpan::fromSeconds(60);
    server.faults.push_back({.request = "RequestPurchase",
                             .kind = hasPaid ? devserver::Fault::delay : devserver::Fault::drop,
                             .by = delay});
    pay();
    // A fault leaves the list when its request comes. Killing the client earlier could mean that
    // he had never asked.
    until([&] { return server.faults.empty(); }, "the request");
    // Only a paid round starts twice. If the request was dropped, the first start leads back to
    // the defeat and he is offered the choice again.
    for (int starts = 0; starts < 2; ++starts) {  // and killed again, before his team has risen
      restart();
      press(title + "buttonTouch");
      answerBox();
      EXPECT_THAT(said, testing::StartsWith(Localize::Get("[MSG00001]")));
      EXPECT_EQ(said.ends_with(Localize::Get("[PAID_TO_GO_ON]")), hasPaid);
      reach(Scenes::Battle);
      if (!hasPaid) break;
      until(endButton, "the defeat");
    }
    seeDefeat();
    // The fault is used up by now, so this payment goes through.
    if (!hasPaid) pay();
    expectTeam();
    // Ten and not twenty, although the client was restarted after the payment.
    EXPECT_EQ(before - purse(), 10);
    clock.advance(delay);  // or the server takes the next payment for this one
  }
}

// Something else was answered after he had paid, so that the client cannot ask again by itself.
TEST_F(Defeated, WhoIsToldToTryAgainPaysOnce) {
  timePasses = true;
  enter(1001);
  // Once he tries again at once, while the first answer is still held back, and once after ten
  // minutes, long past the delay of one.
  for (const int minutes : {0, 10}) {
    lose();
    const auto before = purse();
    server.faults.push_back({.request = "RequestPurchase",
                             .kind = devserver::Fault::delay,
                             .by = engine::TimeSpan::fromSeconds(60)});
    pay();
    NetworkManager::instance()->addRequest(make<RequestSyncTime>());
    pass(1);
    // Closed from the server's side with the purchase still unanswered, so its answer cannot reach
    // him over this connection.
    for (const auto& session : server.playing()) session->close();
    answerBox();  // the connection broke
    answerBox();
    EXPECT_EQ(said, Localize::Get("[NO_ANSWER]"));
    clock.advance(engine::TimeSpan(0, minutes, 0));
    // He presses again as he was told. The purse must fall by ten over both tries.
    pay();
    expectTeam();
    EXPECT_EQ(before - purse(), 10) << "after minutes: " << minutes;
  }
}

// After a silence his purse still shows what he had before.
TEST_F(Defeated, WhoDeclinesWithoutKnowingThatHeHasPaidGoesOn) {
  enter(1001);
  const auto delay = engine::TimeSpan::fromSeconds(60);
  const auto fail = [&](const char* request, devserver::Fault::Kind kind) {
    server.faults.push_back({.request = request, .kind = kind, .by = delay});
  };
  const auto hearNothing = [&] {
    answerBox();
    EXPECT_EQ(said, Localize::Get("[NO_ANSWER]"));
  };
  // The paid round has to come first, as it goes on in the same battle, while the unpaid one ends
  // at home.
  for (const bool hasPaid : {true, false}) {
    lose();
    const auto before = purse();
    fail("RequestPurchase", hasPaid ? devserver::Fault::delay : devserver::Fault::drop);
    pay();
    hearNothing();
    // The first refusal of the offer asks for his assets and hears nothing, so it decides nothing.
    // The second gets the answer: if that shows a payment his team rises, else the quest ends.
    fail("RequestMyAssets", devserver::Fault::drop);
    decline();
    hearNothing();
    decline();
    if (hasPaid)
      expectTeam();
    else
      reach(Scenes::Home);
    EXPECT_EQ(before - purse(), hasPaid ? 10 : 0);
  }
  // A dropped request is not counted. Of the two purchases only the delayed one reached the
  // server, and only the unpaid round ended the quest.
  EXPECT_EQ(asked("RequestPurchase"), 1u);
  EXPECT_EQ(asked("RequestEndQuest"), 1u);
}

// The question is still open when the late answer lets him go on.
TEST_F(Defeated, AnOldQuestionNeitherEndsTheBattleNorTakesDiamondsAgain) {
  enter(1001);
  const auto delay = engine::TimeSpan::fromSeconds(60);
  // Either button opens a question of its own, and the late answer must make both of them void.
  for (const char* button : {"buttonCancel", "buttonContinue"}) {
    lose();
    const auto before = purse();
    server.faults.push_back({.request = "RequestPurchase", .kind = devserver::Fault::delay, .by = delay});
    pay();
    // Closes the notice that no answer came, after which the offer can be pressed again.
    answerBox();
    press(offer + button);
    until([] { return isAsked(); }, "the question");
    clock.advance(delay);
    // The smaller purse is the sign that the late answer is in. Only then is the old question
    // answered.
    until([&] { return purse() < before; }, "the late answer");
    pass(1);
    answerBox();
    expectTeam();
    EXPECT_EQ(before - purse(), 10);
  }
  EXPECT_EQ(asked("RequestEndQuest"), 0u);
}

TEST_F(Defeated, FindsHomeThoughTheServerRefusesTheEnd) {
  enter(1001);
  lose();
  server.faults.push_back(
      {.request = "RequestEndQuest", .kind = devserver::Fault::refuse, .refusal = {1, "Not now."}});
  press(offer + "buttonCancel");
  // True only when a box was there and took the press, so until keeps trying while none is open.
  const auto agree = [] {
    const auto& box = MessageBoxPanel::instance;
    return box && KilnInternalAuto::simButtonTrigger(&box->ButtonConfirm->object());
  };
  until(agree, "the question");
  pass(1);  // which the refusal's box follows at once
  until(agree, "the refusal");
  reach(Scenes::Home);
  until(&isHome, "home");
}

// The server may not have heard that.
TEST_F(Defeated, WhoDeclinesIsNotAskedAgain) {
  enter(1001);
  lose();
  server.faults.push_back({.request = "RequestEndQuest", .kind = devserver::Fault::drop});
  decline();
  // Makes sure that the request was sent and lost before the client is killed.
  until([&] { return server.faults.empty(); }, "the request");
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  // The lost one is not counted, so this one was sent by the new start, without asking him.
  EXPECT_EQ(asked("RequestEndQuest"), 1u);
}

}  // namespace
