// A player spends what he has earned, and gets diamonds where they cost nothing.
#include "data/persist/Credentials.h"
#include "data/store/DataManager.h"
#include "menu/MenuPanel.h"
#include "shop/screens/NewShopPanel.h"
#include "shop/screens/NewShopPopUpPanel.h"
#include "shop/screens/OneNewShopItem.h"
#include "shop/screens/ShoppingMallPanel.h"
#include "shop/screens/SpaceExpandPanel.h"
#include "shop/store/ChargeShopPanel.h"
#include "shop/store/OneGoldItem.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/DraggableCountSelectInnerPanel.h"
#include "wire/master/DSStuff.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"

namespace {

// Drives the real shop panels by button paths and checks the outcome on the player's account and
// on the development server. The tests share that server, its page table and the game clock, which
// they alter before or between the player's steps: prices and offers in the tables, the greeting
// that fills a purse, faults, a billing page taken away. Since the client answers over several
// frames, a step is followed by a wait for a panel, a box or a balance before the next one reads
// anything.
class Shopping : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/", hub = ui + "Shopping Mail Panel/";

  // Waits for the store to be open with nothing covering it, then presses the buy button of the
  // given position in the list. It leaves the purchase box open, so the caller decides with
  // answerSmallBox whether to pay or cancel. A missing product ends this helper alone, not the
  // test that called it.
  void buyDiamonds(size_t product) {
    until([] { return ChargeShopPanel::instance && !isCovered(); }, "the store");
    const auto products = ChargeShopPanel::instance->object().componentsInChildren<OneGoldItem>();
    ASSERT_GT(products.size(), product);
    pressButton(products[product]->buyButton);
  }
  // Paid and free diamonds count together, so a test need not know from which of the two a price
  // was taken.
  static int32_t diamonds() {
    const auto purse = DataManager::instance()->tmMoneyData();
    return purse->TMoney + purse->TFreeMoney;
  }
};

TEST_F(Shopping, GoodsAreBoughtByTheCount) {
  comeHome();
  press(ui + "Home Scene/Right/ButtonShoppingMall");
  press(hub + "Tiles/Goods");
  press(ui + "New Shop Panel/Goods/List/View/Rows/item0/Button Buy");
  until([] { return static_cast<bool>(NewShopPopUpPanel::instance); }, "the dialog");
  const auto dialog = NewShopPopUpPanel::instance;
  EXPECT_EQ(dialog->DragCnt->getValue(), 1);
  // The count starts at 1, so two taps make 3. At 500 a pack that is the 1,500 in the question,
  // and 3,500 is left of 5,000.
  for (int i = 0; i < 2; ++i) pressButton(dialog->DragCnt->buttonUp);
  pressButton(dialog->BuyButton);
  EXPECT_EQ(answerSmallBox(), "Do you want to buy 3 x Pack of 10 Alloy Plates for 1,500 Money?");
  answerSmallBox();
  EXPECT_EQ(account()->Money, 3500);
  until([] { return !NewShopPopUpPanel::instance; }, "the dialog's end");
  press(ui + "New Shop Panel/TitleBar/Button Backward");
  press(hub + "TitleBar/Button Backward");
  until([] { return MenuPanel::isShown(); }, "home");
}

TEST_F(Shopping, OffersBeginAndEndWhileThePlayerLooks) {
  constexpr int32_t plates = 21, gears = 22;
  // In seconds, an hour from the server's present; the tables hold milliseconds, hence the factor
  // of 1000 below.
  const int64_t soon = server.utcNow().toUnixSeconds() + 3600;
  server.world.change([=](DSStuff& tables) {
    for (const auto& row : tables.chargeShopList) {
      if (row->ID == plates) row->Starttime = soon * 1000;
      // The gears have been on offer since one second after the epoch and end at the very moment
      // the plates begin, so the first row has to change from one to the other.
      if (row->ID == gears) row->Starttime = 1000, row->Endtime = soon * 1000;
    }
  });
  // Gives 0 while the list has no rows, which matches neither offer, so the waits below keep
  // polling until it is filled.
  const auto firstGoods = [] {
    const auto rows = NewShopPanel::instance->ShopItemInf->getAllChild();
    return rows.empty() ? 0 : rows.front()->component<OneNewShopItem>()->gData->ID;
  };
  comeHome();
  press(ui + "Home Scene/Right/ButtonShoppingMall");
  press(hub + "Tiles/Goods");
  until([&] { return firstGoods() == gears; }, "the gears");
  // One hour and five seconds, 3605 s against the 3600 s of the change, puts the clock past both
  // the end and the beginning.
  clock.advance(engine::TimeSpan(1, 0, 5));
  until([&] { return firstGoods() == plates; }, "the plates");
}

// The store opens over the bags, and the player goes on where he was.
TEST_F(Shopping, WhoLacksDiamondsGetsThemAndGoesOn) {
  // The capture copies the old greeting before the assignment replaces it. The old one runs first,
  // so the 3 diamonds overwrite what it has put into the purse.
  server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
    greet(player);
    player.crystals->TFreeMoney = 3;
  };
  comeHome();
  press(ui + "Home Scene/Right/ButtonShoppingMall");
  press(hub + "Tiles/Room");
  press(ui + "Expand Panel/Window/Parts");
  answerSmallBox();
  answerSmallBox();  // too few diamonds: to the store
  buyDiamonds(0);
  // Declining must leave the store usable and the balance at 3, since the same product is bought
  // right afterwards: 3 + 60 = 63.
  answerSmallBox(false);
  until([] { return !isCovered(); }, "the end of a cancelled purchase");
  EXPECT_EQ(diamonds(), 3);
  buyDiamonds(0);
  answerSmallBox();
  until([] { return diamonds() == 63; }, "the diamonds");
  pressButton(ChargeShopPanel::instance->BackButton);
  until([] { return !ChargeShopPanel::instance && SpaceExpandPanel::instance; }, "the bags");
  // The purchase is asked for again by hand once the store is closed. It costs 10 diamonds, 63 -
  // 10 = 53, and brings the bag to 110.
  press(ui + "Expand Panel/Window/Parts");
  answerSmallBox();
  EXPECT_THAT(answerSmallBox(), testing::HasSubstr("110"));
  EXPECT_EQ(account()->robotPartsBagSize, 110);
  EXPECT_EQ(diamonds(), 53);
}

// Nothing may have been asked for since the first one. By TCP the client notices the end when it sends the
// second one, and does so again; by WebSocket there is silence, and the player asks again.
TEST_F(Shopping, TwoEqualPurchasesArePaidTwiceAlthoughTheConnectionEndedInBetween) {
  // Answers the question but leaves the next box open, because its text tells the caller how the
  // purchase went.
  const auto buyRoom = [this] {
    press(ui + "Expand Panel/Window/Parts");
    answerSmallBox();
  };
  for (const Servers kind : {byTcp, byWebSocket}) {
    SCOPED_TRACE(kind);
    open(kind);
    comeHome();
    press(ui + "Home Scene/Right/ButtonShoppingMall");
    press(hub + "Tiles/Room");
    buyRoom();
    EXPECT_THAT(answerSmallBox(), testing::HasSubstr("110"));
    // The second purchase is the same request as the first. Going on before the server's
    // remembered request is empty would test a different case from the one meant here.
    until([&] { return server.lastAnswers[account()->UID].request.empty(); }, "what tells that he has heard");

    // Either the next purchase request is lost on its way, or the sessions themselves are closed
    // under the client.
    if (kind == byWebSocket)
      server.faults.push_back({.request = "RequestPurchase", .kind = devserver::Fault::drop});
    else
      for (const auto& session : server.playing()) session->close();
    clock.advance(engine::TimeSpan(1, 0, 0));
    buyRoom();
    answerBox();
    // The dropped request bought nothing, so it has to be made anew. By TCP the client repeats it,
    // and pressing here as well would ask once too often. Both ways end at 100 - 10 - 10 = 80
    // diamonds.
    if (kind == byWebSocket) buyRoom();
    EXPECT_THAT(answerSmallBox(), testing::HasSubstr("120"));
    EXPECT_EQ(account()->robotPartsBagSize, 120);
    EXPECT_EQ(diamonds(), 80);
  }
}

// The billing server is down when the player has paid. The next run makes up for it.
TEST_F(Shopping, WhatWasPaidForArrivesInTheNextRun) {
  comeHome();
  // Taking the node out makes the page unknown to the server while keeping it whole, so that it
  // can be put back later.
  auto page = server.pages.byPath.extract("/Billing/purchaseVerify.php");
  press(ui + "Status bar/Top/ButtonCharge");
  buyDiamonds(0);
  answerSmallBox();
  until([] { return !isCovered(); }, "the failure");
  EXPECT_EQ(diamonds(), 100);
  restart();
  // The page returns before the player logs in again. Nothing is bought in this run, so the step
  // from 100 to 160 can come only from the earlier payment.
  server.pages.byPath.insert(std::move(page));
  press(title + "buttonTouch");
  reach(Scenes::Home);
  press(ui + "Status bar/Top/ButtonCharge");
  until([] { return diamonds() == 160; }, "the diamonds");
}

// Two share the device.
TEST_F(Shopping, WhatSomebodyElseHasPaidForWaitsForHim) {
  comeHome();
  // Read before the guest's credentials are stored over them; they are needed to come back as the
  // buyer.
  const Credentials buyer = Credentials::load();
  auto page = server.pages.byPath.extract("/Billing/purchaseVerify.php");
  press(ui + "Status bar/Top/ButtonCharge");
  buyDiamonds(0);
  answerSmallBox();
  until([] { return !isCovered(); }, "the failure");
  // Billing works again before the guest arrives, so his unchanged balance cannot be put down to a
  // missing page.
  server.pages.byPath.insert(std::move(page));

  devserver::TinyClient guest(server);
  const auto other = guest.ask<AccountData>(RequestJPLogin{.loginName = "a guest"});
  // The credentials must be stored before the title is touched, as they decide who is logged in.
  const auto comeToShop = [&](const Credentials& player) {
    player.store();
    press(title + "buttonTouch");
    reach(Scenes::Home);
    press(ui + "Status bar/Top/ButtonCharge");
    until([] { return ChargeShopPanel::instance && !isCovered(); }, "the store");
  };
  restart();
  comeToShop({other.loginName, other.password});
  // That nothing arrives cannot be waited for, so a hundred frames give a wrong delivery the time
  // to show.
  for (int i = 0; i < 100; ++i) frame();
  EXPECT_EQ(account()->UID, other.UID);
  EXPECT_EQ(diamonds(), 100);
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  comeToShop(buyer);
  until([] { return diamonds() == 160; }, "the diamonds");
}

}  // namespace
