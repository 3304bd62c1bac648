#include "tests/net/NetTest.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

namespace {

using Cover = Asking::Cover;

struct AskingTest : ConnectedTest {
  Ref<PanelLoading> overlay = ScreenManager::instance()->getLoading();
  std::string heard;

  static void ask(Asking& asking, Cover cover = Cover::dark) { asking.send(make<RequestHeartbeat>(), cover); }
};

TEST_F(AskingTest, CoversTheScreenUntilTheLastAnswer) {
  auto prizes = std::make_unique<Asking>(), mail = std::make_unique<Asking>();
  ask(*prizes);
  ask(*prizes);
  ask(*mail, Cover::small);
  BlockerScripts::hideBlocker();  // somebody else's
  EXPECT_TRUE(prizes->answered());
  EXPECT_TRUE(BlockerScripts::isBlocking());
  EXPECT_TRUE(prizes->answered());
  EXPECT_FALSE(prizes->answered());  // the reply to another screen
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_TRUE(overlay->isActive());
  mail.reset();  // its screen has closed
  EXPECT_FALSE(overlay->isActive());
  EXPECT_TRUE(eventually([&] { return peer.socket->available() > 0; }));

  Asking shop;
  ask(shop, Cover::small);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  ask(shop);  // the thicker cover counts
  EXPECT_TRUE(BlockerScripts::isBlocking());
}

// Answers of others, and to what was asked for before, come as well.
TEST_F(AskingTest, KnowsItsAnswerByWhatItIsAbout) {
  Asking selling, locking;
  selling.send(make<RequestSellPilot>({.sellUIDList = {3, 4}}));
  selling.send(make<RequestSellPilot>({.sellUIDList = {5}}));
  locking.send(make<RequestLockCard>({.pilotIns = make<PilotInstance>({.UID = 6})}));
  EXPECT_FALSE(selling.answered(6));
  EXPECT_TRUE(selling.answered(4));
  EXPECT_FALSE(selling.answered(3));
  EXPECT_TRUE(selling.answered());  // whoever names nothing is believed
  EXPECT_FALSE(locking.answered(5));
  EXPECT_TRUE(locking.answered(6));
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(AskingTest, FailsWithAnErrorRecordOrWithoutAnyAnswer) {
  Asking asking, idle;
  asking.failed = [&] { heard += "failed "; };
  idle.failed = [&] { heard += "idle "; };
  ask(asking);
  NetworkManager::ErrorHandle(5, "no");
  EXPECT_EQ(heard, "failed ");
  EXPECT_FALSE(BlockerScripts::isBlocking() || asking.answered());

  engine.clock.scale = 0;  // a paused battle
  ask(asking);
  frame(20);
  ask(asking);
  frame(20);
  EXPECT_TRUE(asking.isWaiting());
  frame(20);
  frame();
  EXPECT_EQ(heard, "failed failed ");
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_TRUE(MessageBoxPanel::instance);

  ask(asking);
  Asking::endAll();
  EXPECT_FALSE(asking.isWaiting() || BlockerScripts::isBlocking());
  EXPECT_EQ(heard, "failed failed ");
}

// As on the title, where nobody could log in again.
TEST_F(AskingTest, EndsWithAConnectionThatIsFoundToBeGone) {
  NetworkManager::DisconnectEvent.add(&ears,
                                      [](DISCONNECTION_TYPE, const std::string&) { Asking::endAll(); });
  NetClient::instance()->CloseSocket();
  Asking asking;
  asking.send(make<Nickname>());
  EXPECT_FALSE(asking.isWaiting() || BlockerScripts::isBlocking());
}

// What was silent may answer all the same. Nobody can tell that from the answer to what is asked next, so
// that leaves over a new connection.
TEST_F(AskingTest, ALateAnswerIsKnownAndPassesForNoOther) {
  listenForFailures();
  events.clear();
  Asking buying, idle;
  const auto waitInVain = [&] {
    ask(buying);
    frame(31);
    frame();
    EXPECT_FALSE(buying.isWaiting());
  };
  waitInVain();
  EXPECT_FALSE(idle.answered() || idle.cameLate());
  EXPECT_FALSE(buying.answered());
  EXPECT_TRUE(buying.cameLate());
  EXPECT_FALSE(buying.answered() || buying.cameLate());  // the same once more
  waitInVain();
  buying.stop();
  EXPECT_FALSE(buying.answered() || buying.cameLate());
  waitInVain();
  EXPECT_THAT(events, testing::IsEmpty());
  ask(buying);
  EXPECT_THAT(events, testing::ElementsAre("send failure 0"));
  NetworkManager::PreLoginEvent();
  buying.answered();
  EXPECT_FALSE(buying.answered() || buying.cameLate());
}

// Whoever is told that no answer came closes the screen, opens it again, and asks once more.
TEST_F(AskingTest, ALateAnswerPassesForNobodysWhoAsksTheSame) {
  listenForFailures();
  events.clear();
  auto screen = std::make_unique<Asking>();
  ask(*screen);
  frame(31);
  frame();
  EXPECT_FALSE(screen->isWaiting());
  screen.reset();
  Asking other, again;
  other.send(make<RequestSellPilot>({.sellUIDList = {3}}));
  EXPECT_THAT(events, testing::IsEmpty());
  ask(again);
  EXPECT_THAT(events, testing::ElementsAre("send failure 0"));
}

}  // namespace
