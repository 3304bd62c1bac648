// The account moves to another device, or its player logs out, while the client is busy.
#include "assets/SoundManager.h"
#include "battle/sync/dev/FightRecordPanel.h"
#include "tests/play/BattleByTouch.h"
#include "ui/panels/Asking.h"
#include "war/battlefield/BattlefieldMain.h"
#include "wire/player/account.h"
#include "wire/player/purchases.h"
#include "wire/player/session.h"

#include <map>

namespace {

using devserver::Fault;

// The helpers that open something leave the client in the middle of it. `goToWar` and
// `beginSyncBattle` return before their scene is reached, so that one test can wait for the
// arrival and the other can interrupt the way there.
class MovedAccount : public BattleByTouch {
 protected:
  // Offer and claim must carry the same password. No frame is run here, so the player's client
  // learns of the move only in the frames that the caller runs next.
  void moveAway() {
    const AccountData moved = *account();
    devserver::Accounts::offerTransfer(*server.accounts.find(moved.UID), "secret77");
    devserver::TinyClient newDevice(server);
    newDevice.ask<ResponseInheritAcct>(RequestInheritAcct{moved.inheritID, "secret77"});
  }
  void watchOpening() {
    // A login greets the player, so the step must be replaced before it. The former greeting is
    // put back afterwards, or the players of later moments would start in the opening too.
    const auto greet = std::exchange(server.accounts.greet,
                                     [](devserver::Player& player) { player.account->newbieStep = 0; });
    agreeAndLogIn();
    reach(Scenes::Openning);
    server.accounts.greet = greet;
  }
  void goToWar() {
    comeHome();
    server.war.campaign.book(account()->UID);
    server.war.turnTo(5);
    pass(1);
    BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
  }
  void beginSyncBattle() {
    comeHome();
    const auto panel = FightRecordPanel::Create();
    panel->NmaeInput->text = "sb 1 1 0 0 0 100";
    pressButton(panel->ButtonChange);
  }
  // Nothing of what he did has followed him there.
  void expectQuietTitle() {
    reach(Scenes::Title);
    // Forgotten only now, since requests on the way to the title are allowed. The second that
    // follows gives a leftover timer or repeated request the time to show itself.
    requests.clear();
    pass(1);
    EXPECT_FALSE(isAsked()) << (MessageBoxPanel::instance ? *MessageBoxPanel::instance->contentLabel->text
                                                          : "");
    EXPECT_FALSE(isCovered() || BlockerScripts::isBlocking());
    EXPECT_FALSE(BattleBase::instance);
    EXPECT_THAT(requests, testing::IsEmpty());
    for (int32_t layer = 0; layer < SoundManager::SE_LAYER_MAX; ++layer)
      EXPECT_FALSE(SoundManager::IsPlaySE(layer)) << layer;
  }
};

TEST_F(MovedAccount, IsToldOnceAndLeadsToAUsableTitle) {
  // A map runs through its keys in alphabetical order, not as written: "a battle that the server
  // decides" comes first and "the war" last. All share one server, so no moment may count on
  // another.
  const std::map<std::string, std::function<void()>> moments{
      {"the opening", [this] { watchOpening(); }},
      {"a walk in a battle",
       [this] {
         enter(1002);
         until(isMyTurn, "his turn");
         // He walks without being touched, and the account moves while the unit is between two
         // tiles.
         battle()->SwitchAutoMode(true);
         until([] { return BattleBase::instance->activeUnit->IsMoving(); }, "a walk");
       }},
      {"a battle that the server decides",
       [this] {
         beginSyncBattle();
         reach(Scenes::SyncBattle);
         // The scene can be reached before its battle exists, so the instance is checked first.
         until([] { return BattleBase::instance && isMyTurn(); }, "his turn");
       }},
      {"the war",
       [this] {
         goToWar();
         reach(Scenes::Battlefield);
         pass(2);
       }},
      {"a story",
       [this] {
         comeHome();
         GameMain::instance()->StartQuest(1001, 1, 0);
         until([] { return GameManager::CurrentScene() == Scenes::Novel && !isCovered(); }, "the story");
       }},
      {"a purchase",
       [this] {
         comeHome();
         // Static, because the request is still unanswered when this function returns.
         static Asking asking;
         server.faults.push_back({.request = "RequestPurchase", .kind = Fault::drop});
         asking.send(make<RequestPurchase>({.shopItemID = 312}));
         // The server takes a fault off its list when it applies it, so an empty list means that
         // the purchase has arrived and stays without an answer.
         until([&] { return server.faults.empty(); }, "the request");
       }},
      {"a new login", [this] {
         comeHome();
         // Returns without waiting, so the move falls into the login that follows the failure.
         NetworkManager::DisconnectHandle(DISCONNECTION_TYPE::SEND_FAIL, "10060");
       }}};
  for (const auto& [moment, begin] : moments) {
    SCOPED_TRACE(moment);
    open();
    begin();
    // Kept now, because `account()` is somebody else after the new game.
    const int64_t moved = account()->UID;
    moveAway();
    answerBox();
    EXPECT_EQ(said, "This account has moved to another device.");
    expectQuietTitle();
    press(title + "buttonTouch");
    answerBox();
    EXPECT_THAT(said, testing::HasSubstr("begin a new game"));
    comeHome();
    EXPECT_FALSE(isAsked());
    EXPECT_NE(account()->UID, moved);
  }
}

// The scene is on its way already, and finds nothing to show.
TEST_F(MovedAccount, ALogoutOvertakesTheWayIntoABattle) {
  const std::pair<Scenes, std::function<void()>> ways[] = {
      {Scenes::Battle, [this] { comeHome(), GameMain::instance()->StartQuest(1002, 1, 0); }},
      {Scenes::SyncBattle, [this] { beginSyncBattle(); }},
      {Scenes::Battlefield, [this] { goToWar(); }}};
  for (const auto& [scene, setOut] : ways) {
    SCOPED_TRACE(static_cast<int>(scene));
    open();
    setOut();
    // The comma drops the result of `isAt`: only the next scene decides. Waiting for the current
    // one would be too late, as the logout has to come before the arrival.
    until([scene = scene] { return isAt(scene), GameManager::NextScene() == scene; }, "the way");
    frame();
    GameMain::Logout(nullptr, true);
    expectQuietTitle();
  }
}

}  // namespace
