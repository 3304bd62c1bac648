// A player hires pilots: with a letter, then ten at once, for diamonds that he has to get first.
#include "core/texts/Localize.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/DrawHanashiiPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "rewards/purchase/purchase.h"
#include "shop/draw/GachaPanel.h"
#include "shop/draw/drawcontrol.h"
#include "shop/screens/ShopSetPanel.h"
#include "shop/store/ChargeShopPanel.h"
#include "shop/store/OneGoldItem.h"
#include "tests/play/GameJourney.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/screens.h"
#include "wire/player/mail.h"

namespace {

// Plays the draw screen and the bundle shop from the home page against a server in the same
// process, and checks what the client shows and what the player then owns. The constructor brings
// him home; draw() leads from an offer to the results, and confirmReceived() from the box of
// received things back to the draw screen, so the two are called in that order. Between them a
// journey has to get past the cards in its own way. Several journeys leave that path on purpose:
// by going home, by a late answer, by a second press or by long waiting.
class Draw : public GameJourney {
 protected:
  const std::string ring = "riftborns_draw/Ring/Touch";

  // The luck is seeded once home is reached, so that what the way there has used up does not
  // change the cards.
  Draw() {
    comeHome();
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
    server.luck.seed(1);
  }
  // Both purses together, so a check on the price holds whichever of the two has paid.
  static int32_t diamonds() {
    const auto purse = DataManager::instance()->tmMoneyData();
    return purse->TMoney + purse->TFreeMoney;
  }

  // As far as the ring, which waits for a tap.
  void draw(const Ref<OfferButton>& offer) {
    // One box is answered and then the ring is expected, so he must be able to pay for the offer.
    // Where he can't, the box leads to the store instead, and the journey has to press the button
    // itself.
    pressButton(&offer->button());
    answerSmallBox();
    press(ring);
    until([] { return AniDrawResultPanel::instance && AniDrawResultPanel::instance->isActive(); },
          "the results");
  }
  // It ends on GachaPanel and reads its instance unasked, so it serves the journeys that still
  // have the draw screen. Those that have left it press ConfirmButton themselves.
  void confirmReceived(size_t count) {
    until([] { return ItemGotPanel::instance != nullptr; }, "what was received");
    EXPECT_EQ(ItemGotPanel::instance->gridObject->object().childCount(), count);
    pressButton(ItemGotPanel::instance->ConfirmButton);
    until([] { return GachaPanel::instance->isActive(); }, "the draw screen");
  }
};

TEST_F(Draw, WithALetterAndThenTenTimes) {
  pressButton(MenuPanel::instance->ButtonDraw);
  until([] { return ShopSetPanel::instance != nullptr; }, "the bundles, which open once by themselves");
  pressButton(ShopSetPanel::instance->BackButton);
  until([] { return !ShopSetPanel::instance; }, "the end of the bundles");

  const size_t pilots = DataManager::instance()->GetPilotInsList().size();
  const int32_t before = diamonds();
  draw(GachaPanel::instance->OneDraw);
  until([] { return ItemGotPanel::instance || DrawHanashiiPanel::instance; }, "the only card");
  // A pilot's letter may lie over the card or not. Each click is given a frame to work, and the
  // loop ends when no further letter is there.
  while (DrawHanashiiPanel::instance) {
    DrawHanashiiPanel::instance->fullscreenBtn->click();
    frame();
  }
  confirmReceived(1);
  EXPECT_EQ(DataManager::instance()->GetPilotInsList().size(), pilots + 1);
  EXPECT_EQ(diamonds(), before) << "the letter has paid";

  pressButton(&GachaPanel::instance->TenDraw->button());
  answerSmallBox();  // too few diamonds: to the store
  until([] { return ChargeShopPanel::instance && !isCovered(); }, "the store");
  pressButton(ChargeShopPanel::instance->object().componentsInChildren<OneGoldItem>()[1]->buyButton);
  answerSmallBox();
  // How many he gets is left open here. They must cover the ten draws, though, since draw() can't
  // deal with a refusal for want of diamonds.
  until([&] { return diamonds() > before; }, "diamonds");
  pressButton(ChargeShopPanel::instance->BackButton);
  until([] { return !ChargeShopPanel::instance; }, "the way back");

  // Counted anew after the purchase, so that the price of 280 is checked whatever the store has
  // added.
  const int32_t bought = diamonds();
  draw(GachaPanel::instance->TenDraw);
  // One skip may be enough. The box is looked for before each press, because the results may be
  // gone once it is there.
  for (int skips = 0; skips < 2 && !ItemGotPanel::instance; ++skips) {  // the cards, then the talks
    pressButton(AniDrawResultPanel::instance->skipBtn);
    frame();
  }
  confirmReceived(11);
  // Eleven things are received, but ten of them are pilots: with the one from the letter that
  // makes pilots + 1 + 10.
  EXPECT_EQ(DataManager::instance()->GetPilotInsList().size(), pilots + 11);
  EXPECT_EQ(diamonds(), bought - 280);
  pressButton(GachaPanel::instance->BackButton);
  until([] { return MenuPanel::isShown(); }, "home");
}

// As the gift box shows what it holds.
TEST_F(Draw, WhoGoesHomeMeanwhileStillSeesWhatHeDrew) {
  pressButton(MenuPanel::instance->ButtonDraw);
  until([] { return ShopSetPanel::instance != nullptr; }, "the bundles");
  pressButton(ShopSetPanel::instance->BackButton);
  draw(GachaPanel::instance->OneDraw);
  // Called while the cards still lie open, so the draw screen goes away beneath them and the
  // results have to live on without it.
  HomeStatus::CallMenuEvent();
  until([] { return !GachaPanel::instance; }, "home");
  until(
      [] {
        // Whether a press has worked is not asked: the condition is tested again and again until
        // the box comes, and a button that was not ready gets its next press then.
        if (const auto& letter = DrawHanashiiPanel::instance)
          KilnInternalAuto::simButtonTrigger(&letter->fullscreenBtn->object());
        if (const auto& show = AniDrawResultPanel::instance)
          KilnInternalAuto::simButtonTrigger(&show->fullscreenBtn->object());
        return ItemGotPanel::instance != nullptr;
      },
      "what was received");
  pressButton(ItemGotPanel::instance->ConfirmButton);
  // The ring and its scenery hang below riftborns_draw, the first part of the path in `ring`. They
  // have to go too, not just the panel.
  until([this] { return !AniDrawResultPanel::instance && !engine->world.find("riftborns_draw"); },
        "the end of the draw");
  EXPECT_TRUE(MenuPanel::isShown());
  EXPECT_THAT(failures, testing::IsEmpty());
}

// The player has been told that there is no answer. What he has paid for is shown all the same.
TEST_F(Draw, AnAnswerThatComesTooLateIsShown) {
  server.faults.push_back({.request = "RequestPurchase",
                           .kind = devserver::Fault::delay,
                           .by = engine::TimeSpan::fromSeconds(40)});
  const size_t pilots = DataManager::instance()->GetPilotInsList().size();
  // The clock moves on before the end is tested, by 0.02 s at a time, so these steps cover the 40
  // s of delay in 2000 tests.
  const auto wait = [&](const auto& end, const char* what) {
    until([&] { return clock.advance(engine::TimeSpan::fromSeconds(0.02)), end(); }, what);
  };
  ChargeShopCommon::purchase(601);
  wait([] { return MessageBoxPanel::instance != nullptr; }, "the end of patience");
  // The message must come before the answer does, or the delay would have been too short to try
  // the client's patience.
  EXPECT_FALSE(ItemGotPanel::instance);
  answerBox();
  wait([] { return ItemGotPanel::instance != nullptr; }, "the pilot");
  EXPECT_EQ(ItemGotPanel::instance->gridObject->object().childCount(), 1U);
  EXPECT_EQ(DataManager::instance()->GetPilotInsList().size(), pilots + 1);
}

// Such as what the player had bought before, and was told had not come.
TEST_F(Draw, WhatArrivesMeanwhileDoesNotHoldItUp) {
  // With this set the bundles do not open by themselves, and the way leads straight to the draw
  // screen.
  DataManager::instance()->ChangeShopVIPSeen = true;
  pressButton(MenuPanel::instance->ButtonDraw);
  until([] { return GachaPanel::instance && !isCovered(); }, "the draw screen");
  draw(GachaPanel::instance->OneDraw);
  until(
      [] {
        if (DrawHanashiiPanel::instance) DrawHanashiiPanel::instance->fullscreenBtn->click();
        return ItemGotPanel::instance != nullptr;
      },
      "what was received");
  // A second box comes while the first is still unconfirmed. Nobody confirms either, and the draw
  // screen has to return all the same.
  ItemGotPanel::Create(*screens::home());
  until([] { return GachaPanel::instance->isActive(); }, "the draw screen");
  EXPECT_TRUE(ItemGotPanel::instance);
}

// Both fingers were on the button, so he is asked twice.
TEST_F(Draw, NothingIsDrawnWhileSomethingIsRevealed) {
  pressButton(MenuPanel::instance->ButtonDraw);
  until([] { return ShopSetPanel::instance != nullptr; }, "the bundles");
  pressButton(ShopSetPanel::instance->BackButton);
  until([] { return !ShopSetPanel::instance; }, "the end of the bundles");
  engine::Button& button = GachaPanel::instance->OneDraw->button();
  until([&] { return KilnInternalAuto::simButtonTrigger(&button.object()); }, "the draw");
  // The first press goes the way of a finger, which a covered button may refuse. This one goes
  // straight to the button and so gets through although the first has already worked.
  button.click();
  answerSmallBox();
  until([] { return SimpleMessageBoxPanel::instance != nullptr; }, "the second question");
  // The second question is kept open until the first draw is being revealed. Answered sooner, it
  // would not show what happens to a draw in the midst of another.
  until([&] { return !GachaPanel::instance->isActive(); }, "the ring");
  answerSmallBox();
  // There is nothing to wait for when nothing should happen, so a second request gets 100 frames
  // in which to show itself.
  for (int i = 0; i < 100; ++i) frame();
  EXPECT_EQ(asked("RequestPurchase"), 1U);
}

TEST_F(Draw, GiftsAreRevealedByCardsAlone) {
  int begun = 0, over = 0;
  const List<GiftData> gifts{make<GiftData>(
      {.giftType = GiftRelatedStaticFunc::StackItem, .giftIDList = {104, 101}, .giftCountList = {2}})};
  const auto reveal = [&](const List<GiftData>& what) {
    GiftRelatedStaticFunc::playGetItemEffect(
        *screens::home(), {}, what, [&] { ++begun; }, [&] { ++over; });
  };
  // With no gifts there is no beginning, and the end is reported before the call returns. That one
  // stays in the count, which is why the real gifts end at over == 2.
  reveal({});
  EXPECT_EQ(std::pair(begun, over), std::pair(0, 1));
  reveal(gifts);
  EXPECT_TRUE(BlockerScripts::isBlocking()) << "the player stays until it begins";
  until([&] { return begun == 1; }, "the first card");
  EXPECT_FALSE(AniDrawResultPanel::instance->Pilots[0]->isActive());
  until([&] { return over == 2; }, "the last card");
  EXPECT_FALSE(AniDrawResultPanel::instance || ItemGotPanel::instance);
}

TEST_F(Draw, BundlesAreBoughtAndNeedNotOpenByThemselves) {
  const devserver::Player& player = *server.accounts.find(account()->UID);
  player.crystals->TMoney = 150;
  // The record was changed on the server alone. The client learns of it by this push, and the
  // bundle must not be bought before it has.
  server.push(*player.crystals);
  until([] { return DataManager::instance()->tmMoneyData()->TMoney == 150; }, "bought diamonds");
  ShopSetPanel::Create(*screens::home());
  EXPECT_TRUE(ShopSetPanel::isWanted());
  pressButton(ShopSetPanel::instance->rejectCheckBox->component<engine::Button>());
  EXPECT_FALSE(ShopSetPanel::isWanted());
  EXPECT_FALSE(HomeStatus::instance->isActive());
  pressButton(&ShopSetPanel::instance->buyButton->button());
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21064]", "Quartermaster's Bundle"));
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21065]"));
  // The first bundle costs 100 of the 150.
  EXPECT_EQ(DataManager::instance()->tmMoneyData()->TMoney, 50);

  pressButton(&ShopSetPanel::instance->buyButton->button());  // the other one, which the store sells
  // The store puts a box of its own between the question and the thanks, so this purchase has four
  // boxes where the first had two.
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21064]", "Commander's Pass"));
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21065]"));
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21063]")) << "nothing is left";
  until([] { return !ShopSetPanel::instance && HomeStatus::instance->isActive(); }, "home");
}

TEST_F(Draw, ThePlayerIsThankedForTheLastBundleFirst) {
  const devserver::Player& player = *server.accounts.find(account()->UID);
  player.crystals->TMoney = 150;
  server.push(*player.crystals);
  ShopSetPanel::Create(*screens::home());
  // Starts on the second page, so the bundle that needs no store is bought last. Its thanks must
  // still come before the news that nothing is left.
  ShopSetPanel::instance->pages->jumpTo(1);
  const auto buy = [this](const std::string& bundle) {
    // One button sells whichever bundle is in front, so the pages get 50 frames to settle first.
    // The name in the question shows that the right one was pressed.
    for (int i = 0; i < 50; ++i) frame();
    pressButton(&ShopSetPanel::instance->buyButton->button());
    EXPECT_EQ(answerSmallBox(), Localize::Get("[M21064]", bundle));
  };
  buy("Commander's Pass");
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21065]"));
  buy("Quartermaster's Bundle");
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21065]"));
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21063]"));
}

// Whoever leaves the device comes back to the main menu, unless something is still to come.
TEST_F(Draw, TheScreenClosesByItselfWhereNobodyWaits) {
  constexpr float aWhile = 200;
  DataManager::instance()->ChangeShopVIPSeen = true;
  pressButton(MenuPanel::instance->ButtonDraw);
  until([] { return GachaPanel::instance && !isCovered(); }, "the draw screen");
  const size_t pilots = DataManager::instance()->GetPilotInsList().size();
  pressButton(&GachaPanel::instance->OneDraw->button());
  answerSmallBox();
  until([&] { return DataManager::instance()->GetPilotInsList().size() > pilots; }, "the pilot");
  // The pilot is his but the ring has not been tapped, so something is still to come and the
  // screen has to outlast these 200 seconds.
  engine->step(aWhile);  // while his picture and the music come
  press(ring);
  until([] { return ItemGotPanel::instance || DrawHanashiiPanel::instance; }, "the card");
  while (DrawHanashiiPanel::instance) {
    DrawHanashiiPanel::instance->fullscreenBtn->click();
    frame();
  }
  // The same wait is made twice, first with the tutorial unfinished and then finished, so that
  // nothing but this flag decides whether the screen closes.
  TutorialManager::Instance()->isFinished = false;
  confirmReceived(1);
  engine->step(aWhile);
  EXPECT_TRUE(GachaPanel::instance) << "the tutorial goes on here";
  TutorialManager::Instance()->isFinished = true;
  engine->step(aWhile);
  until([] { return !GachaPanel::instance && MenuPanel::isShown(); }, "home");
}

}  // namespace
