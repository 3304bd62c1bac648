// Players who find each other, and one who finds nobody but the people of the world.
#include "core/texts/Localize.h"
#include "device/WebPage.h"
#include "engine/system/device.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "menu/FunctionPanel.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "social/friends/AddFriendPanel.h"
#include "social/friends/ApplyFriendPanel.h"
#include "social/friends/FriendDetailPanel.h"
#include "social/friends/FriendPanel.h"
#include "social/friends/OneFriend.h"
#include "social/news/AnnouncementPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/friends.h"

namespace {

// Plays the friends list, its requests and the news page through the running client against the
// development server. The fixture's helpers walk from home through the function menu to the
// friends and back, and each waits for its panel before it returns, so a test can chain them but
// must start them from home. Panels are reached through their static instances, rows are found by
// the name they show, and the clock is moved by hand when something has to happen on the server.
// The tests cover one player with the people of the world, a lost answer, two devices, and pages
// of the web.
class FriendsJourney : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/";

  static bool isFree() { return !BlockerScripts::isBlocking(); }
  // Weaker than isHome(): it looks at neither the cover nor open boxes, so a test that has just
  // logged in waits for the cover first.
  void awaitHome() {
    until([] { return MenuPanel::isShown() && isFree(); }, "home");
  }
  void openFunctions() {
    awaitHome();
    pressButton(MenuPanel::instance->ButtonFunction);
    until([] { return FunctionPanel::instance && isFree(); }, "the function menu");
  }
  void openFriends() {
    openFunctions();
    pressButton(FunctionPanel::instance->ButtonFriend);
    until([] { return FriendPanel::instance && isFree(); }, "the friends");
  }
  // Hides the pass() of GameJourney, which runs frames. This one moves the clock in one jump and
  // runs none, so a wait has to follow before the client can notice.
  void pass(int seconds) { clock.advance(engine::TimeSpan(0, 0, seconds)); }
  // Finds the first row in use that shows this name. Inactive rows and those whose normal part is
  // hidden are skipped, since they may still carry a name. Gives null when nobody matches, and
  // needs the friends panel open.
  static Ref<OneFriend> rowOf(const std::string& name) {
    for (const auto& row : FriendPanel::instance->friendList->getAllChild()) {
      const auto entry = row->component<OneFriend>();
      if (row->object().isActive() && entry->normalPart->isActive() && *entry->nicknameLabel->text == name)
        return entry;
    }
    return nullptr;
  }
  Ref<OneFriend> await(const std::string& name) {
    until([&] { return rowOf(name) && isFree(); }, name);
    return rowOf(name);
  }
  // Works only for an ID that somebody has, because it waits for the found player's panel. It ends
  // when that panel is gone again and nothing blocks.
  void apply(const std::string& friendID) {
    pressButton(FriendPanel::instance->AddFriendButton);
    until([] { return AddFriendPanel::instance != nullptr; }, "the search");
    AddFriendPanel::instance->searchIDInput->text = friendID;
    pressButton(AddFriendPanel::instance->ButtonSearch);
    until([] { return ApplyFriendPanel::instance && isFree(); }, "who was found");
    pressButton(ApplyFriendPanel::instance->ButtonApply);
    until([] { return !ApplyFriendPanel::instance && isFree(); }, "the answer");
  }
  void goBack() {
    pressButton(FriendPanel::instance->BackButton);
    awaitHome();
  }
};

TEST_F(FriendsJourney, ALonePlayerIsAskedAndAsksOthers) {
  comeHome();
  openFriends();
  await("Tin Whistle");  // a friend from the beginning
  pass(21);
  // The list counts the pending request as well as the friends. Accepting it adds no entry, so the
  // tally after Ferro has come and gone is 3/10 further down.
  until([] { return DataManager::instance()->GetFriendList().size() == 3; }, "a request");
  pressButton(FriendPanel::instance->InvitedTab);
  const auto request = await("Quartermaster");
  // The two buttons of a row change their meaning with the tab: here they accept and reject, while
  // among the real friends they open the profile and end the friendship.
  EXPECT_EQ(*request->positiveButton->object().componentInChildren<engine::Label>(true)->text, "Accept");
  EXPECT_EQ(*request->negetiveButton->object().componentInChildren<engine::Label>(true)->text, "Reject");
  pressButton(request->positiveButton);
  answerBox();
  // The label counts the tab in view, with a limit of 30 for requests and 10 for friends.
  until([] { return *FriendPanel::instance->CountLabel->text == "0/30"; }, "an empty list");
  pressButton(FriendPanel::instance->RealTab);
  pressButton(await("Quartermaster")->positiveButton);
  until([] { return FriendDetailPanel::instance && isFree(); }, "a profile");
  EXPECT_EQ(*FriendDetailPanel::instance->nameLabel->text, "Quartermaster");
  pressButton(FriendDetailPanel::instance->ButtonClose);
  until([] { return !FriendDetailPanel::instance; }, "its end");

  pressButton(FriendPanel::instance->AddFriendButton);
  until([] { return AddFriendPanel::instance != nullptr; }, "the search");
  // No player has this ID, so a box comes instead of the found player's panel. That is why apply()
  // cannot be used here.
  AddFriendPanel::instance->searchIDInput->text = "nobody";
  pressButton(AddFriendPanel::instance->ButtonSearch);
  answerBox();
  EXPECT_EQ(said, Localize::Get("[20064]"));
  // The search stays open after a failed attempt and has to be closed by hand, as apply() begins
  // by pressing the button beneath it.
  pressButton(AddFriendPanel::instance->ButtonClose);
  until([] { return !AddFriendPanel::instance; }, "its end");
  apply("510");
  pass(6);
  await("Ferro");
  // The row is looked up anew, and ending the friendship asks for a confirmation first.
  pressButton(rowOf("Ferro")->negetiveButton);
  answerBox();
  until([] { return !rowOf("Ferro"); }, "a farewell");
  EXPECT_EQ(*FriendPanel::instance->CountLabel->text, "3/10");
  goBack();
}

// The server has done what he asked, but he does not know: his client asks again, and nothing happens twice.
TEST_F(FriendsJourney, ALostAnswerIsGivenAgain) {
  comeHome();
  awaitHome();
  // The request must have come before the friends are opened, so the clock jumps first.
  pass(21);
  openFriends();
  pressButton(FriendPanel::instance->InvitedTab);
  const auto request = await("Quartermaster");
  // Set just before the press, and bound to this one kind of request, so that the other traffic
  // goes through.
  server.faults.push_back({.request = "RequestFriendAction", .kind = devserver::Fault::lose});
  pressButton(request->positiveButton);
  // answerBox() would wait until no box is left, but the lost connection may bring its own right
  // after this one. So the button is pressed here and the loop below deals with the rest.
  until([] { return MessageBoxPanel::instance != nullptr; }, "the question");
  pressButton(MessageBoxPanel::instance->ButtonConfirm);
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  std::string boxes;  // a slow machine may lose the connection twice
  // Confirms whatever box appears and collects its words, adding them only when the press got
  // through. It ends when no box, blocker or cover is left and player 503 is stored as a friend,
  // which means that the repeated request was answered.
  until(
      [&] {
        if (const auto box = MessageBoxPanel::instance;
            box && KilnInternalAuto::simButtonTrigger(&box->ButtonConfirm->object()))
          boxes += *box->contentLabel->text;
        const auto friendship = DataManager::instance()->GetFriendList().first(&FriendRecord::ownerID, 503);
        return !MessageBoxPanel::instance && isFree() && !isCovered() && friendship &&
               friendship->relationType == FriendRelatedStaticFunc::Friend;
      },
      "the answer");
  // The second request must get the answer of the first. Had the server treated it as new, it
  // would have found no open request and this text would be among the boxes.
  EXPECT_EQ(boxes.find(Localize::Get("[20036]")), std::string::npos) << "no such request";
  pressButton(FriendPanel::instance->RealTab);
  await("Quartermaster");
  goBack();
}

TEST_F(FriendsJourney, WhoeverComesBackHearsWhomHisLeaderHelped) {
  comeHome();
  awaitHome();
  // Seven hours, as the arguments are hours, minutes and seconds.
  clock.advance(engine::TimeSpan(7, 0, 0));
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  // Greetings are passed frame by frame until the box is there. The left side is tested first, so
  // none is passed once it has come.
  until([] { return SimpleMessageBoxPanel::instance || (passGreetings(), false); }, "the news of the night");
  EXPECT_EQ(answerSmallBox(), Localize::Get("[HELP_FRIEND_POINT_MSG]", 2, 0, 10));
  awaitHome();
}

// One after the other, on a device each.
TEST_F(FriendsJourney, TwoPlayersBecomeFriendsAndLendTheirRobots) {
  comeHome();
  awaitHome();
  // Kept now, because account() follows the device in use and will soon mean the other player.
  const Ptr<AccountData> ada = account();
  const std::string hers = folder + "-hers";
  // Exchanges the two devices by way of a third name, since a folder cannot be renamed onto one
  // that has files in it. The client is shut down first, as it works in the folder that moves.
  const auto swapDevices = [&] {
    engine.reset();
    std::filesystem::rename(folder, folder + "-away");
    std::filesystem::rename(hers, folder);
    std::filesystem::rename(folder + "-away", hers);
  };
  // Her device has to be moved away before open(), which deletes the folder to begin as a new
  // player.
  engine.reset();
  std::filesystem::rename(folder, hers);

  open();
  comeHome();
  const Ptr<AccountData> ben = account();
  ASSERT_NE(ben->UID, ada->UID);
  // Named on the server before he applies, so that his request shows up under this name in her
  // list.
  server.accounts.find(ben->UID)->account->nickName = "Ben";
  openFriends();
  apply(ada->friendID);
  goBack();

  swapDevices();
  // restart() and not open(), which would wipe the device that has just been put back. Her terms
  // are already accepted, so one touch on the title is enough.
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  EXPECT_EQ(account()->UID, ada->UID);
  openFriends();
  pressButton(FriendPanel::instance->InvitedTab);
  pressButton(await("Ben")->positiveButton);
  answerBox();
  pressButton(FriendPanel::instance->RealTab);
  await("Ben");
  goBack();
  // Asked directly, without a panel, because the test is after the data: his robot has to be among
  // those that friends lend.
  NetClient::instance()->SendMsg(
      make<RequestFriendAction>({.action = FriendRelatedStaticFunc::RequestFriendReinforcement}));
  until([&] { return FriendRelatedStaticFunc::getFriendDetailByAcctID(ben->UID) != nullptr; },
        "his robot among the helpers");
  // After the swap this folder holds his device, not hers.
  std::filesystem::remove_all(hers);
}

TEST_F(FriendsJourney, TheNewsOpenOnceInEachRun) {
  // Must be set before the first frame at home, as frame() otherwise marks the news as shown.
  readsNews = true;
  comeHome();
  until([] { return AnnouncementPanel::instance != nullptr; }, "the news");
  const auto page = AnnouncementPanel::instance;
  const auto text = [&] { return *page->webView->object().componentInChildren<WebPage>()->Text->text; };
  until([&] { return text().find("Night of Embers") != std::string::npos; }, "what they say");
  until([] { return !HomeStatus::instance->object().isActive(); }, "the status bar to go");
  // The menu lies behind the news and must not take a tap while they are open.
  EXPECT_FALSE(KilnInternalAuto::simButtonTrigger(&MenuPanel::instance->ButtonFunction->object()));
  pressButton(page->ButtonClose);
  until([&] { return !page && HomeStatus::instance->object().isActive(); }, "home");
  openFriends();
  goBack();
  // Twenty frames give the news the chance to open a second time, which they must not take.
  for (int i = 0; i < 20; ++i) frame();
  EXPECT_FALSE(AnnouncementPanel::instance);

  openFunctions();
  pressButton(FunctionPanel::instance->ButtonMail);  // which holds the news
  until([] { return AnnouncementPanel::instance != nullptr; }, "the news again");
  // A box that comes while the news are open must push them aside, or nobody could answer it.
  SimpleMessageBoxPanel::Create("Hear!", SimpleMessageBoxPanel::OK_ONLY);
  until([] { return !AnnouncementPanel::instance; }, "room for a box");
  answerSmallBox();
  awaitHome();
}

TEST_F(FriendsJourney, OtherPagesOpenInTheBrowserAtAPress) {
  comeHome();
  awaitHome();
  std::string opened;
  // The opener is shared by the whole process and this one writes to a local variable, so the
  // former one is put back at the end.
  const auto former = engine::setAddressOpener([&](const std::string& address) {
    opened = address;
    return true;
  });
  const std::string page = TitleMain::Instance()->gatewayURL;
  // The second address has no page behind it, yet the button must still hand over exactly what was
  // asked for.
  for (const std::string& address : {page, page + "/no-such-page"}) {
    HomeSceneLink::LinkTo(HomeSceneLink::WEB, address);
    until([] { return AnnouncementPanel::instance != nullptr; }, "the page");
    pressButton(AnnouncementPanel::instance->object().componentInChildren<WebPage>()->OpenButton);
    EXPECT_EQ(opened, address);
    pressButton(AnnouncementPanel::instance->ButtonClose);
    awaitHome();
  }
  engine::setAddressOpener(former);
}

}  // namespace
