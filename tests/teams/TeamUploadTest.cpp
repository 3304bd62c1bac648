// What the team screen does with the server's answers.
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "teams/GroupPanel.h"
#include "teams/GroupSelectPart.h"
#include "tests/net/NetTest.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/account.h"
#include "wire/player/teams.h"

namespace {

class TeamUpload : public ConnectedTest {
 protected:
  Ref<Object> root = engine.templates.instantiate("ui/Root");
  Ref<DataManager> store = DataManager::instance();

  TeamUpload() {
    store->UpdateAccountData(make<AccountData>({.UID = 1}));
    GroupPanel::Create(*root, 1);
    steps(5);
  }
  void steps(int count) {
    for (int i = 0; i < count; ++i) frame(0.02f);
  }
  // Waits for bytes to reach the peer before counting, as an upload takes a while to arrive. The
  // refusal test expects 1 twice in a row, so a count must cover only the requests that came since
  // the one before.
  size_t uploads() {
    eventually([&] { return peer.socket->available() > 0; });
    return peer.requestNames().size();
  }
  // Plays the server by sending the panel's own list back for UID 1. It reads the open panel, so
  // one has to exist when this is called.
  void answer() { store->UpdateTeamSlotList(1, GroupPanel::instance->m_TeamList); }
};

TEST_F(TeamUpload, ARefusalKeepsThePlayerHereUntilHeLeavesAgain) {
  GroupPanel::instance->OnConfirmClick();
  // The first request is still unanswered, so this click must not send another: the count below
  // stays at 1.
  GroupPanel::instance->OnConfirmClick();
  EXPECT_TRUE(BlockerScripts::isBlocking());
  EXPECT_EQ(uploads(), 1u);
  NetworkManager::errorReplyEvent(102, "no");
  EXPECT_FALSE(BlockerScripts::isBlocking());

  // A chosen robot is saved, too, but closes nothing.
  GroupPanel::instance->OnUnitClick(0);
  steps(20);
  GroupPanel::instance->m_selectPart->onConfirmClick();
  EXPECT_EQ(uploads(), 1u);
  answer();
  steps(40);
  ASSERT_TRUE(GroupPanel::instance);

  // Unlike the robot's save, this click asks to leave, so the same answer now takes the panel
  // away.
  GroupPanel::instance->OnConfirmClick();
  answer();
  steps(40);
  EXPECT_FALSE(GroupPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(TeamUpload, APushThatNobodyAskedForClosesNothing) {
  GroupPanel::HidePanel();  // asks, as the places are new
  answer();
  steps(40);
  EXPECT_TRUE(GroupPanel::instance);
}

}  // namespace
