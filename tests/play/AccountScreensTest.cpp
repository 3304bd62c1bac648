// What a player does with his account, and what the server thinks of it.
#include "assets/SoundManager.h"
#include "engine/ui/ClickSound.h"
#include "engine/ui/TextInput.h"
#include "tests/play/GameJourney.h"
#include "title/account/AccountDetailPanel.h"
#include "title/account/CreateInheritPanel.h"
#include "title/account/SerailCodePanel.h"
#include "title/account/UserNamePanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"

// Plays the account's screens with a whole client against the development server. The constructor
// logs in and waits for the home scene, so each test starts with a real account and opens its
// screen under the scene's camera.
class AccountScreens : public GameJourney {
 protected:
  // Filled only after the home scene is reached and uncovered, since the camera is looked up in
  // that scene.
  Ref<Object> root;

  AccountScreens() {
    agreeAndLogIn();
    reach(Scenes::Home);
    until([] { return !isCovered(); }, "the cover");
    root = engine->world.find("UI Root (2D)/Camera");
  }
  // Runs whole frames of the game, for screens that must slide in before they are used. Zero or
  // less does nothing.
  void wait(int frames) {
    while (frames-- > 0) frame();
  }
};

// The screen may close only when the name is accepted. An empty name is refused, and an account
// that arrives for another reason in between must not be taken for the answer.
TEST_F(AccountScreens, ANameCountsAsChangedOnceItHasChanged) {
  const auto screen = UserNamePanel::Create(*root);
  wait(20);
  screen->NameInput->text = "";
  screen->ButtonChange->click();
  answerBox();
  EXPECT_EQ(said, "Please enter a name.");
  NetworkManager::RefreshAccount();
  until([&] { return asked("RequestRefreshAccount") == 1; }, "an account for another reason");
  wait(20);
  ASSERT_TRUE(UserNamePanel::instance);

  screen->NameInput->text = "Ada";
  screen->ButtonChange->click();
  answerBox();
  EXPECT_EQ(said, "Your name was changed.");
  EXPECT_EQ(account()->nickName, "Ada");
  EXPECT_FALSE(UserNamePanel::instance);

  const auto again = UserNamePanel::Create(*root);  // the server leaves the blanks out
  wait(20);
  // Without its blanks this is the name he already has. The account comes back unchanged, and the
  // player must still get his answer.
  again->NameInput->text = " Ada ";
  again->ButtonChange->click();
  answerBox();
  EXPECT_EQ(said, "Your name was changed.");
}

TEST_F(AccountScreens, APasswordForTheTransferIsCheckedHereAndThere) {
  const auto screen = CreateInheritPanel::Create(*root);
  wait(20);
  EXPECT_EQ(*screen->inheritIDInput->text, account()->inheritID);
  EXPECT_FALSE(screen->ButtonCopy->object().isActive());
  // Fills in both fields, confirms, closes the box and gives back what it said. The screen has to
  // be open.
  const auto set = [&](const char* password, const char* again) {
    screen->inheritPWInput->text = password;
    screen->inheritPWREInput->text = again;
    screen->ButtonInherit->click();
    answerBox();
    return said;
  };
  EXPECT_EQ(set("", ""), "Please enter a password.");
  EXPECT_EQ(set("secret77", ""), "The two passwords differ.");
  // The empty password and the differing pair were refused without a request. The count is taken
  // before the next try, which may go to the server.
  EXPECT_EQ(asked("RequestCreateInherit"), 0u);
  EXPECT_EQ(set("no!", "no!"), "This password cannot be used. Take 6 to 16 letters or digits.");
  ASSERT_TRUE(CreateInheritPanel::instance);
  EXPECT_EQ(set("secret77", "secret77"), "The password is set. The account can be taken over now.");
  EXPECT_FALSE(CreateInheritPanel::instance);
}

// The codes 2200 to 2202 leave the screen open for another password, and any other closes it. 2199
// and 2203 test both edges of that range.
TEST_F(AccountScreens, ThreeCodesRefuseAPasswordForTheTransfer) {
  for (const auto& [code, isRefused] :
       {std::pair(2199, false), {2200, true}, {2201, true}, {2202, true}, {2203, false}}) {
    // After a refusal the same screen is used again: the one made for 2200 serves up to 2203,
    // which closes it.
    const auto screen =
        CreateInheritPanel::instance ? CreateInheritPanel::instance : CreateInheritPanel::Create(*root);
    wait(20);
    // The server's own answer would come before the one made up below, so the request is dropped.
    // The list of faults is empty once that has happened, and only then is the client waiting for
    // a reply.
    server.faults.push_back({.request = "RequestCreateInherit", .kind = devserver::Fault::drop});
    screen->inheritPWInput->text = screen->inheritPWREInput->text = "secret77";
    screen->ButtonInherit->click();
    until([this] { return server.faults.empty(); }, "the request");
    server.sessionOf(account()->UID)->send(ResponseCreateInherit{code});
    answerBox();
    EXPECT_EQ(static_cast<bool>(CreateInheritPanel::instance), isRefused) << code;
  }
}

TEST_F(AccountScreens, CodesAreRedeemedAndDevelopersWordsStayHere) {
  const auto screen = SerailCodePanel::Create(*root);
  wait(20);
  for (const char* word : {"  ", "violetHarborKey", "absb x", "My name is Ada", "vm AshRoad 8 8"}) {
    screen->NmaeInput->text = word;
    screen->ButtonChange->click();
  }
  // Leaves time for a request to go out, or the count of zero would prove nothing.
  wait(5);
  EXPECT_EQ(asked("RequestSerialCode"), 0u);
  const std::pair<const char*, const char*> codes[] = {
      {"sb", "This code is not valid."}, {"FIRSTLIGHT", "The code was accepted. Look into your gift box."}};
  for (const auto& [code, answer] : codes) {
    // The first code finds the screen still open from the words above. Each answer closes it, so
    // the next code needs a new one.
    const auto open = SerailCodePanel::instance ? SerailCodePanel::instance : SerailCodePanel::Create(*root);
    wait(20);
    open->NmaeInput->text = code;
    open->ButtonChange->click();
    EXPECT_TRUE(BlockerScripts::isBlocking()) << "he could leave without an answer";
    until([] { return bool(SimpleMessageBoxPanel::instance); }, "an answer");
    EXPECT_EQ(*SimpleMessageBoxPanel::instance->contentLabel->text, answer);
    // Tried on each frame until there was a box that could be closed.
    until([] { return KilnInternalAuto::killMsgbox(); }, "the box");
    until([] { return !SerailCodePanel::instance; }, "the screen's end");
  }
  EXPECT_EQ(DataManager::instance()->tmMoneyData()->TFreeMoney, 150);
}

// A copy of the account is changed and handed to the store, as an update would do it. At level 10,
// 950 experience is half of the way. With no action points and the clock started now, the next
// point is a full three minutes away. A bag of size 1 is full, which colours its label.
TEST_F(AccountScreens, TheDetailsShowWhatRefillsAndWhatIsFull) {
  auto data = make<AccountData>(*account());
  data->LV = 10;
  data->EXP = 950;
  data->AP = 0;
  data->APUpdateTime = DataManager::GetUTCNow();
  data->weaponBagSize = 1;
  DataManager::instance()->UpdateAccountData(data);
  const auto screen = AccountDetailPanel::Create(*root);
  EXPECT_EQ(*screen->ExpLabel->text, "50%");
  EXPECT_EQ(*screen->APLabel->text, "0/20");
  EXPECT_EQ(*screen->APTimeLabel->text, "03:00");
  EXPECT_NE(screen->weaponLabel->text->find("[FF7A8A]"), std::string::npos);
  EXPECT_FALSE(screen->BPProgressBar->object().isActive());

  // Without a maximum there is nothing to divide by or to wait for, so the time shows dashes and
  // the bar stays at 0.
  DataManager::instance()->UpdateAccountCalcAttri(make<AccountCalcAttri>());  // no maximum is known
  screen->updateAPLabel();
  EXPECT_EQ(*screen->APTimeLabel->text, "--:--");
  EXPECT_EQ(*screen->APProgressBar->value, 0);
}

// They stand above the scene, and would cover the title.
TEST_F(AccountScreens, TheDetailsEndWithTheAccount) {
  // The volume is set before the panel opens, and the sound in the scene must have taken it over a
  // few frames later.
  const auto tap = root->componentInChildren<engine::ClickSound>();
  SoundManager::Instance()->GLOBAL_SE_VOLUME = 0.2f;
  screens::open("AccountDetailPanel", *ScreenManager::instance()->getTopUI());
  wait(5);
  EXPECT_EQ(tap->volume, 0.2f);
  // Logging out has to destroy the open panel too, as the change of scenes does not.
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  EXPECT_FALSE(AccountDetailPanel::instance);
}
