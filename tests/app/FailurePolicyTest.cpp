/*
 * Checks what the client does after a server refusal or a failed connection, by result code. The
 * codes go straight into NetworkManager's handlers, so no server is needed. Frames then run until
 * a message box can open, the test presses one of its buttons, and the outcome is read from the
 * scene, the login status, the quit request or the address opened.
 */
#include "app/GameMain.h"
#include "engine/system/device.h"
#include "net/NetworkManager.h"
#include "tests/ui/fixture.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/scenes/GameManager.h"

namespace {

using Scenes = GameManager::Scenes;

class FailurePolicyTest : public UiTest {
 protected:
  std::string opened;
  // The opener captures this fixture, so the destructor has to put the former one back. An empty
  // address counts as not opened.
  engine::AddressOpener former =
      engine::setAddressOpener([this](const std::string& address) { return !(opened = address).empty(); });

  FailurePolicyTest() {
    GameManager::ChangeScene(Scenes::Home);
    frames(8);
  }
  ~FailurePolicyTest() override { engine::setAddressOpener(former); }

  std::string boxAfter(int64_t code) {
    NetworkManager::ErrorHandle(code, "why");
    frames(20);
    return MessageBoxPanel::instance ? *MessageBoxPanel::instance->contentLabel->text : "no box";
  }
  void answer(bool yes) {
    // Held in a local because the click may close the box.
    const auto box = MessageBoxPanel::instance;
    (yes ? box->ButtonConfirm : box->ButtonCancel)->click();
    frames(30);
  }
};

TEST_F(FailurePolicyTest, AnOldClientIsSentToTheStoreAndEnds) {
  EXPECT_EQ(boxAfter(3), "why");
  answer(true);
  EXPECT_EQ(opened, "https://cindergate.example/store");
  EXPECT_TRUE(engine.quitRequested());
}

TEST_F(FailurePolicyTest, MaintenanceEndsTheClientWhateverThePlayerPresses) {
  EXPECT_EQ(boxAfter(4), "why");
  answer(false);
  EXPECT_EQ(opened, "");
  EXPECT_TRUE(engine.quitRequested());
}

TEST_F(FailurePolicyTest, AForcedLogoutLeadsToTheTitleAndOtherRefusalsLeadNowhere) {
  GameMain::instance()->setStatus(GameMain::loginStatus::Logined);
  EXPECT_EQ(boxAfter(2001), "why");
  answer(true);
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::Home);
  EXPECT_EQ(GameMain::logining, GameMain::loginStatus::Logined);

  boxAfter(6);
  // Code 6 ends the login at once, before the player answers; the change of scene comes after the
  // answer.
  EXPECT_EQ(GameMain::logining, GameMain::loginStatus::None);
  answer(true);
  for (int i = 0; i < 60; ++i) frames(1, 0.1f);  // there is no server to connect to
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::Title);
}

TEST_F(FailurePolicyTest, ALostBattleRecordShowsNoBox) { EXPECT_EQ(boxAfter(806), "no box"); }

// A time-out is forgiven once; then the player decides.
TEST_F(FailurePolicyTest, TheSecondFailureToSendAsksThePlayer) {
  const auto fail = [&] {
    NetworkManager::DisconnectHandle(DISCONNECTION_TYPE::SEND_FAIL, "10060");
    frames(20);
    return static_cast<bool>(MessageBoxPanel::instance);
  };
  // The order matters: the first call uses up the one failure that passes silently.
  EXPECT_FALSE(fail());
  EXPECT_TRUE(fail());
}

}  // namespace
