// A player on the battlefield buys what his teams need, and talks to the others of the war.
#include "data/store/DataManager.h"
#include "devserver/war/War.h"
#include "rules/war/NationWarCommon.h"
#include "shop/store/ChargeShopPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/panels/BFChatPanel.h"
#include "war/battlefield/popups/BFStorePanel.h"
#include "wire/player/account.h"

namespace {

class BattlefieldPanelsTest : public GameJourney {
 protected:
  const std::string ui = "Battlefield Scene/UI/", chat = ui + "BFChatPanel/Edge/Slide/Window/";

  // The order matters: the client must know of his booking before the war is turned to its battle,
  // one second after the freeze, and the scene is opened only then.
  BattlefieldPanelsTest() {
    server.isQuiet = true;
    engine::preferences().setInt("isShowStrongholdTutorial", 1);
    comeHome();
    server.war.campaign.book(account()->UID);
    until([] { return NationWarCommon::isYourStrongHoldWarHappening(); }, "his session");
    server.war.turnTo(devserver::War::freeze + 1);
    BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
    until([] { return BattlefieldMain::instance && !isCovered(); }, "the battlefield");
  }
  static int lines() { return BFChatPanel::instance->dragChat->Data().size(); }
  // The text is set directly, and only the sending goes through a button.
  void say(const char* words) {
    BFChatPanel::instance->MsgInput->text = words;
    press(chat + "Button Send");
  }
};

TEST_F(BattlefieldPanelsTest, FuelIsBoughtAndUsedAtOnce) {
  press(ui + "BFInfoPanel/spriteBG/Resources/buttonResourceB");
  const auto& store = *BFStorePanel::instance;
  until([&] { return store.isActive(); }, "the store");
  EXPECT_FALSE(store.buttonUse->isEnabled()) << "he has none";
  pressButton(store.buttonBuy);
  answerBox();
  EXPECT_EQ(said, "Buy 1 x Fuel Drum for 5 diamonds?");
  // The button comes alive when the purchase has arrived, so this waits for the answer of the
  // server.
  until([&] { return store.buttonUse->isEnabled(); }, "a drum of fuel");

  // Read after the purchase, so that the difference comes from using the drum.
  const int32_t before = account()->ResourceC;
  pressButton(store.buttonUse);
  answerBox();
  EXPECT_EQ(answerSmallBox(), "The item was used.");
  // A lower bound: the drum brings 500, and more than that is no failure.
  EXPECT_GE(account()->ResourceC, before + 500);
  EXPECT_FALSE(store.isActive());
}

TEST_F(BattlefieldPanelsTest, WhoeverIsShortOfDiamondsIsLedToTheStoreAndBack) {
  // Both kinds of diamonds are changed in the server's own data. The client learns of it only
  // through the push, so its purse is awaited before he buys.
  auto& player = server.sessionOf(account()->UID)->changePlayer();
  player.crystals->TMoney = 0;
  player.crystals->TFreeMoney = 4;
  server.push(*player.crystals);
  until([] { return DataManager::instance()->tmMoneyData()->TFreeMoney == 4; }, "too few diamonds");
  press(ui + "BFInfoPanel/spriteBG/Resources/buttonResourceA");
  pressButton(BFStorePanel::instance->buttonBuy);
  answerBox();
  until([] { return ChargeShopPanel::instance && !isCovered(); }, "the store");
  pressButton(ChargeShopPanel::instance->BackButton);
  // The shop is gone only when its instance is, and the panel beneath can be pressed again after
  // that.
  until([] { return !ChargeShopPanel::instance; }, "the way back");
  pressButton(BFStorePanel::instance->buttonClose);
  // Shows that the battlefield takes touches again once both stores are closed.
  press(ui + "BFControlPanel/Chat/Slide/buttonChatRoom");
}

TEST_F(BattlefieldPanelsTest, WhatIsSaidComesBackAndALostAnswerSilencesNobody) {
  press(ui + "BFControlPanel/Chat/Slide/buttonChatRoom");
  say("To the gate!");
  // His line must have come back and the field must be empty, as a refused message would leave his
  // words standing.
  until([] { return lines() == 1 && BFChatPanel::instance->MsgInput->text->empty(); }, "his own words");
  say("Now!");
  // The second line is the reply to his haste, not his words.
  until([] { return lines() == 2; }, "the answer that he speaks too often");

  server.sessionOf(account()->UID)->close();
  press(chat + "Button Send");
  answerBox();  // that the connection is lost
  until([] { return !isCovered(); }, "a new connection");
  // Moves past the limit that he ran into above, so that it does not swallow his next words.
  clock.advance(engine::TimeSpan(0, 0, 2));
  BFChatPanel::instance->MsgInput->text = "Still here!";
  // He presses again until the field is empty. A press that comes to nothing, as after a lost
  // connection, is simply repeated.
  until(
      [&] {
        KilnInternalAuto::ClickIfExist(chat + "Button Send");
        return BFChatPanel::instance->MsgInput->text->empty();
      },
      "his words");
}

}  // namespace
