// A player with his prizes, his gifts and items, and his achievements.
#include "core/texts/Localize.h"
#include "devserver/rewards.h"
#include "engine/system/Location.h"
#include "home/HomeSceneLink.h"
#include "menu/FunctionPanel.h"
#include "menu/MenuPanel.h"
#include "quests/MissionPanel.h"
#include "rewards/achievements/AchievementPanel.h"
#include "rewards/giftbox/GiftPanel.h"
#include "rewards/giftbox/LoginPrizePanel.h"
#include "rewards/giftbox/NewbiePrizePanel.h"
#include "rewards/giftbox/OneGift.h"
#include "rewards/items/DropChapterPanel.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/items/OneDropChapter.h"
#include "rewards/items/ShopCntPanel.h"
#include "rewards/items/UseItemPanel.h"
#include "rewards/location/LocationPanel.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "winQuest.h"
#include "wire/master/stories.h"

namespace {

// Plays whole visits of one player against a development server inside the test: a test comes
// home, opens screens through their buttons or links, and waits with until for what the game shows
// next. The game's view is read through account() and the panels, the server's through player(),
// and several tests compare both. A change made to player() is known to the game only once it is
// pushed or comes with a later answer, so the order of changing, pushing and pressing matters.
// Time, lost answers and the device's location are set by hand. Panels are reached through their
// static instance, which is null until they open and again after they close.
class GiftBox : public GameJourney {
 protected:
  // Paths handed to press begin with ui, so a screen that moves in the scene tree breaks the tests
  // that name its buttons by path.
  const std::string ui = "UI Root (2D)/Camera/", rows = "/List/View/Rows/";

  // The menu can be shown while a blocker still lies over it, so both are asked before a test
  // presses anything at home.
  void awaitHome() {
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  }
  // Looks up the server's record by the UID the game has, without a check for null, so it may be
  // called only after the login. It returns a reference: what a test writes there changes the
  // server at once, but not the game.
  devserver::Player& player() { return *server.accounts.find(account()->UID); }

  // Puts one gift into the player's mail on the server and then tells the game of it. Type and ID
  // are text, as is the count, and the type decides which bag the gift needs: "1" with a full
  // parts bag and "3" with a full weapon bag are both refused in the tests below.
  void sendGift(const char* type, const char* id) {
    player().mail.push_back(make<MailBox>({.UID = player().newUID(),
                                           .ownerID = player().id(),
                                           .mailType = 2,
                                           .title = "For you",
                                           .giftType = type,
                                           .giftID = id,
                                           .giftCount = "1"}));
    // Pushes the very record that was stored, so the UID by which the game later asks for the gift
    // is one the server can find.
    server.push(MailDataSync{.newMailList = {player().mail.back()}}, "CB_AddMail");
  }
  void openItems() {
    pressButton(MenuPanel::instance->ButtonFunction);
    until([] { return FunctionPanel::instance != nullptr; }, "the function menu");
    pressButton(FunctionPanel::instance->ButtonItem);
    until([] { return UseItemPanel::instance != nullptr; }, "the items");
  }
  void goHome() {
    press(ui + "Status bar/Top/ButtonMenu");
    awaitHome();
  }
  // Counts the entries in the grid, not amounts: 1000 money is one entry. Confirming closes this
  // panel, after which the callers expect a small box with the same number.
  void confirmReceived(size_t count) {
    until([] { return ItemGotPanel::instance != nullptr; }, "what was received");
    EXPECT_EQ(ItemGotPanel::instance->gridObject->object().childCount(), count);
    pressButton(ItemGotPanel::instance->ConfirmButton);
  }
  // Waits until the list and the label agree on the number. The label holds text, so an empty box
  // must read "0".
  void awaitGifts(size_t count) {
    until(
        [&] {
          return GiftPanel::instance->getSortedList().size() == count &&
                 *GiftPanel::instance->GiftCountLabel->text == std::to_string(count);
        },
        std::to_string(count) + " gifts");
  }
};

TEST_F(GiftBox, FillsWithThePrizesOfEachDay) {
  // Without the greet hook the new account keeps its first-day state, and the newcomer's prizes
  // open at login. Tests that leave the hook in place can go straight to the menu.
  server.accounts.greet = nullptr;
  comeHome();
  until([] { return NewbiePrizePanel::instance != nullptr; }, "the first week");
  // The prize panel may exist while the menu is still shown, so the presses wait until the menu
  // has gone.
  until([] { return !MenuPanel::isShown(); }, "the end of the menu");
  pressButton(NewbiePrizePanel::instance->fullButton);
  pressButton(NewbiePrizePanel::instance->getButton);

  until([] { return LoginPrizePanel::instance != nullptr; }, "the daily prizes");
  // The type counts the days of the login prizes: 1 today, and 2 after the clock has moved on by a
  // day below.
  EXPECT_EQ(DataManager::instance()->loginBounds()->giftType, 1);
  pressButton(LoginPrizePanel::instance->ButtonClose);
  awaitHome();

  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  awaitGifts(3);  // for newcomers, for the first login, and for today
  pressButton(GiftPanel::instance->GetAllButton);
  // Gifts and entries are different counts: the three gifts hold four things, and the message
  // names the four.
  confirmReceived(4);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 4));
  awaitGifts(0);
  pressButton(GiftPanel::instance->BackButton);
  awaitHome();

  // The new time is worked out before the clock is replaced and is captured by value. Calling
  // server.utcNow inside the lambda would make it call itself without end. From here on the
  // server's clock stands still.
  const auto tomorrow = server.utcNow() + engine::TimeSpan::fromDays(1);
  server.utcNow = [=] { return tomorrow; };
  // The day's prizes are handed out at login, so the game has to start anew to see that the date
  // has changed.
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return NewbiePrizePanel::instance != nullptr; }, "the second day of the week");
  // True means that there was a greeting to close, so this also proves that the second day brought
  // one.
  EXPECT_TRUE(passGreetings());
  until([] { return LoginPrizePanel::instance != nullptr; }, "the second day");
  EXPECT_EQ(DataManager::instance()->loginBounds()->giftType, 2);
}

TEST_F(GiftBox, GivesItemsToUseAndToSell) {
  comeHome();
  awaitHome();
  constexpr int32_t fuelDrum = 206, ration = 201;
  // Gives an item on both sides: the record goes into the server's list first, and the same record
  // is then pushed, so the game and the server know it by one UID.
  const auto own = [&](int32_t item) {
    const auto mine = make<ItemInstance>({.UID = player().newUID(), .ItemID = item, .Count = 1});
    player().items.push_back(mine);
    server.push(ItemInsList{player().id(), {mine}});
  };
  own(fuelDrum);
  openItems();
  // Opens the details through the panel's own handler instead of a row, so it does not matter
  // where the item stands in the list. The BuyButton of the details is what uses the item. The
  // result is the text of the box that follows.
  const auto use = [&](int32_t item) {
    UseItemPanel::instance->onShowDetail(item);
    pressButton(ItemDetailPanel::instance->BuyButton);
    return answerSmallBox();
  };
  // Noted before the use, so that the check is on the gain of 500 and not on what a new account
  // starts with.
  const int32_t fuel = account()->ResourceC;
  EXPECT_EQ(use(fuelDrum), Localize::Get("[MSG00013]"));
  EXPECT_EQ(account()->ResourceC, fuel + 500);
  EXPECT_FALSE(ItemDetailPanel::instance->BuyButton->isEnabled());  // it was the only one
  pressButton(ItemDetailPanel::instance->BackButton);
  // The next item is opened only when the old details are gone. Otherwise instance could still be
  // the panel that is closing.
  until([] { return !ItemDetailPanel::instance; }, "the items");

  constexpr int32_t plate = 101;
  const int32_t money = account()->Money;
  UseItemPanel::instance->onShowDetail(plate);
  pressButton(ItemDetailPanel::instance->SellButton);
  until([] { return ShopCntPanel::instance != nullptr; }, "how many");
  // Three plates at 20 each make the 60 in the question, in the answer and in the balance.
  ShopCntPanel::instance->setValue(3);
  pressButton(ShopCntPanel::instance->buttonComfirm);
  // Two boxes follow each other: the first asks and is confirmed, the second reports what was
  // paid.
  EXPECT_EQ(answerSmallBox(), "Do you want to sell 3 x Alloy Plate for 60 money?");
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21045E000]", 60));
  EXPECT_EQ(account()->Money, money + 60);
  pressButton(ItemDetailPanel::instance->BackButton);
  until([] { return !ItemDetailPanel::instance; }, "the items");

  UseItemPanel::instance->onShowDetail(ration);
  pressButton(ItemDetailPanel::instance->BuyButton);
  // This message comes in the large box, whose text answerBox leaves in said.
  answerBox();
  EXPECT_EQ(said, Localize::Get("[MSG00012]"));  // he has all his action points
}

TEST_F(GiftBox, IsNotNeededForWhatPlacesGive) {
  comeHome();
  awaitHome();
  // The link opens the map directly, without the way through the menus.
  HomeSceneLink::LinkTo(HomeSceneLink::GPS, "");
  until([] { return LocationPanel::instance != nullptr; }, "the map");
  const auto map = LocationPanel::instance;
  pressButton(map->buttonConnect);
  answerBox();
  EXPECT_EQ(said, Localize::Get("[M21078]"));  // a desktop does not know where it is

  // The location module belongs to the engine and not to the panel. The test plays the device: it
  // is switched on, waits until the game has started a search, and then reports a place.
  auto& device = engine::module<engine::Location>();
  device.isOn = true;
  pressButton(map->buttonConnect);
  until([&] { return device.isRunning; }, "the search");
  // The result may be set only after the search has begun. Status and position are set with no
  // frame between them, so the game cannot see a found place with an old position.
  device.status = engine::Location::Status::found;
  device.position = {47, 15};
  until([&] { return map->GiftPart->isActive(); }, "the gift");
  // The game has to end the search itself once it has a position.
  EXPECT_FALSE(device.isRunning);
  EXPECT_EQ(*map->nameLabel->text, "Field Ration");
  // The position 47, 15 belongs to the second point, so that one is marked as taken and the first
  // is not.
  EXPECT_TRUE(map->point[1]->geted->isActive());
  EXPECT_FALSE(map->point[0]->geted->isActive());
}

TEST_F(GiftBox, GivesWhatFitsAndKeepsTheRest) {
  comeHome();
  awaitHome();
  // With the size set to the number of parts there is no room for another. Only the server's
  // record is changed and nothing is pushed, so it is the server's answer to the claim that brings
  // up the full bag.
  player().account->robotPartsBagSize = static_cast<int32_t>(player().parts.size());
  sendGift("1", "201");
  const int32_t money = account()->Money;
  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  // One gift was there from the start, with money and diamonds, and one is the part just sent.
  awaitGifts(2);
  pressButton(GiftPanel::instance->GetAllButton);
  confirmReceived(2);  // money and diamonds
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 2));
  // The same panel class shows other small boxes too, so its instance alone proves nothing. The
  // fourth button, which offers more room, tells this box from them.
  const auto isFull = [] {
    return SimpleMessageBoxPanel::instance && SimpleMessageBoxPanel::instance->Button4->object().isActive();
  };
  until(isFull, "the full bag");
  // What fitted is paid although the part was refused, and the refused gift is still in the box.
  EXPECT_EQ(account()->Money, money + 1000);
  awaitGifts(1);

  pressButton(SimpleMessageBoxPanel::instance->Button4);  // more room
  answerSmallBox();                                       // he pays for it
  answerSmallBox();
  // The gift panel is hidden while he buys room, so the row can be pressed only when it is active
  // again.
  until([] { return GiftPanel::instance->object().isActive(); }, "the gift box once more");
  press(ui + "Gift Panel/List/View/Rows/item0/Gift/Button Take");
  confirmReceived(1);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 1));
  awaitGifts(0);
  // With an empty box the button still answers, but with a message instead of prizes.
  pressButton(GiftPanel::instance->GetAllButton);
  answerBox();
  EXPECT_EQ(said, Localize::Get("[20056]"));
  pressButton(GiftPanel::instance->BackButton);
  until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  // An empty box has no button in the menu.
  EXPECT_FALSE(MenuPanel::instance->ButtonGiftBox->object().isActive());
}

TEST_F(GiftBox, TellsWhichBagIsFull) {
  comeHome();
  awaitHome();
  player().account->weaponBagSize = static_cast<int32_t>(player().weapons.size());
  // Here the account is pushed, unlike in the test before, so the game already knows of the full
  // weapon bag when the gift is taken.
  server.push(*player().account);
  sendGift("3", "9");
  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  press(ui + "Gift Panel/List/View/Rows/item0/Gift/Button Take");
  EXPECT_EQ(answerSmallBox(false), Localize::Get("[20092]"));
}

TEST_F(GiftBox, RevealsWhatIsNew) {
  comeHome();
  awaitHome();
  sendGift("1", "301");
  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  awaitGifts(2);
  press(ui + "Gift Panel/List/View/Rows/item0/Gift/Button Take");
  until(
      [] {
        // An instance is not enough: the reveal must be active and the gift box hidden behind it.
        const auto reveal = AniDrawResultPanel::instance;
        return reveal && reveal->object().isActive() && !GiftPanel::instance->object().isActive();
      },
      "the reveal");
  until(
      [] {
        // The skip button is tried again with each look, because the reveal may not take the first
        // press. The wait ends only when the list of what was received is there.
        if (const auto reveal = AniDrawResultPanel::instance)
          KilnInternalAuto::simButtonTrigger(&reveal->skipBtn->object());
        return ItemGotPanel::instance != nullptr;
      },
      "the end of the reveal");
  confirmReceived(1);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 1));
  awaitGifts(1);  // although the news came while nobody could see the box
  goHome();
  EXPECT_FALSE(GiftPanel::instance);
}

// The answers go down with the connection, and the client asks again.
TEST_F(GiftBox, GivesAndTakesOnceWhateverTheLineDoes) {
  comeHome();
  awaitHome();
  // Adds a fault that the server applies to a request of this name: the request is carried out,
  // but its answer never arrives.
  const auto loseAnswer = [&](const char* request) {
    server.faults.push_back({.request = request, .kind = devserver::Fault::lose});
  };
  // The game learns of a dead line only when it sends something, so a heartbeat goes out with each
  // look until the login state falls back to None. Confirming the box then connects again.
  const auto connectAgain = [&] {
    until(
        [] {
          NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
          return GameMain::logining == GameMain::loginStatus::None;
        },
        "the failure");
    answerBox();
  };
  const int32_t money = account()->Money;
  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  loseAnswer("RequestMailAction");
  pressButton(GiftPanel::instance->GetAllButton);
  connectAgain();
  confirmReceived(2);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 2));
  // A gift paid twice would show here as 2000.
  EXPECT_EQ(account()->Money, money + 1000);
  goHome();

  constexpr int32_t plate = 101;
  openItems();
  UseItemPanel::instance->onShowDetail(plate);
  pressButton(ItemDetailPanel::instance->SellButton);
  until([] { return ShopCntPanel::instance != nullptr; }, "how many");
  loseAnswer("RequestSellItem");
  pressButton(ShopCntPanel::instance->buttonComfirm);
  // The number was left as it stood, which is one plate, so the sale brings 20.
  answerSmallBox();
  connectAgain();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21045E000]", 20));
  // 1000 from the gift and 20 from the plate. A sale carried out for both requests would make it
  // 1040.
  EXPECT_EQ(player().account->Money, money + 1020);
  // Shows that the request did reach the server twice, so the single payment is not due to a
  // missing repeat.
  EXPECT_EQ(asked("RequestSellItem"), 2u);
}

TEST_F(GiftBox, HasWhatCameWhileTheLineWasDown) {
  comeHome();
  awaitHome();
  // The server closes the sessions first, so the gift can only be stored and not pushed to anyone.
  for (const auto& session : server.playing()) session->close();
  // The namespace is needed: without it the name would find the fixture's own sendGift, which
  // takes other arguments.
  devserver::sendGift(server, player(), "For you",
                      {make<GiftData>({.giftType = 5, .giftIDList = {0}, .giftCountList = {7}})});
  const int64_t gift = player().mail.back()->UID;
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  // Looks for the gift by its UID in the game's own mail list, which can have it only from the new
  // login.
  until([&] { return DataManager::instance()->GetMailList().first(&MailBox::UID, gift) != nullptr; },
        "the gift");
}

// Nobody is left between two screens, whichever way he takes.
TEST_F(GiftBox, IsNotTheOnlyPlaceWhereItemsAreFound) {
  comeHome();
  awaitHome();
  const auto openSources = [&] {
    constexpr int32_t plate = 101;
    openItems();
    UseItemPanel::instance->onShowDetail(plate);
    pressButton(ItemDetailPanel::instance->DropButton);
    until([] { return DropChapterPanel::instance != nullptr; }, "the chapters");
  };
  // True as long as at least one of the three screens stands, so its negation means that the whole
  // stack is closed.
  const auto isOpen = [] {
    return UseItemPanel::instance || ItemDetailPanel::instance || DropChapterPanel::instance;
  };
  openSources();
  goHome();
  EXPECT_FALSE(isOpen());

  openSources();
  // The rows are collected after the chapters are open. Chapters he cannot enter have a disabled
  // button, so the first enabled one is taken.
  const auto chapters = DropChapterPanel::instance->object().componentsInChildren<OneDropChapter>();
  const auto open =
      std::ranges::find_if(chapters, [](const auto& row) { return row->selfButton->isEnabled(); });
  // Stops the test here, since the end iterator must not be dereferenced below.
  ASSERT_NE(open, chapters.end());
  pressButton((*open)->selfButton);
  until([] { return MissionPanel::instance != nullptr; }, "the quests");
  // The quests open before the item screens are gone, so their end is waited for separately.
  until([&] { return !isOpen(); }, "the end of the items");
  EXPECT_FALSE(MenuPanel::isShown());
}

TEST_F(GiftBox, GetsWhatAnAchievementPays) {
  server.accounts.greet = nullptr;
  comeHome();
  // Each look closes one more greeting, if there is one. The wait ends when none is left and the
  // menu is not in the middle of appearing.
  until([] { return !passGreetings() && !MenuPanel::RealShowingAction; }, "the end of all greetings");
  awaitHome();
  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  winQuest(1);
  reach(Scenes::Result);
  until(
      [&] {
        // Which of these result screens come, and when, depends on the fight, so with each look
        // all are tried and the missing ones are passed over.
        for (const char* way : {"Level Up Effect/Button close", "panelReward/band/buttonConfirm",
                                "panelClear/buttonClose", "panelMain/Side/Page/buttonEnd"})
          KilnInternalAuto::ClickIfExist(ui + "Result Scene/" + way);
        return isAt(Scenes::Home);
      },
      "the way home");
  until([] { return MissionPanel::instance && !isCovered(); }, "the quests");
  goHome();
  pressButton(MenuPanel::instance->ButtonAchievement);
  until([] { return AchievementPanel::instance != nullptr; }, "the achievements");
  // The first row is what the player can press, so the test follows the ID at the front of the
  // sorted list: 1 before the claim, 2 after it.
  const auto shown = [] { return AchievementPanel::instance->getSortedList().front()->ID; };
  EXPECT_EQ(shown(), 1);
  const std::string first = ui + "Achievement Panel/List/View/Rows/item0/Button Claim";
  press(first);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21029]"));
  until([&] { return shown() == 2; }, "what comes next");
  // Three gifts from the first day and one from the achievement make four.
  EXPECT_EQ(GiftRelatedStaticFunc::getGiftBoxList("AllButtonTab").size(),
            4u);  // with what his first day brought

  frame();
  press(first);  // which leads to the quest that is still to be won
  until([] { return !AchievementPanel::instance && MissionPanel::instance; }, "the quests");
  EXPECT_FALSE(MenuPanel::isShown());
}

}  // namespace
