// What the player finds on the title.
#include "engine/json/Json.h"
#include "tests/play/GameJourney.h"
#include "title/TitleScene.h"
#include "ui/lists/CommonDropDownPanel.h"
#include "ui/lists/OneCommonDropDown.h"

// Checks which server the title takes and which it offers, that a login in progress keeps the list
// closed, and that a low frame rate stays. The gateway's answer is rewritten on the server's side,
// so the client reads the made-up list in the usual way.
class Title : public GameJourney {
 protected:
  void list(const std::vector<std::string>& names) {
    auto& page = server.pages.byPath["/Cindergate_Gateway.php"];
    // The former handler is copied into the lambda before the assignment replaces it; a reference
    // to page would make the lambda call itself.
    page = [answer = page, names](const devserver::PageRequest& request) {
      engine::Json document = engine::Json::parse(answer(request)), servers = engine::Json::array();
      // The IDs count from 1, so Birch at index 1 has ID 2.
      for (size_t i = 0; i < names.size(); ++i)
        servers.push(engine::Json::object({{"Server_ID", i + 1}, {"Server_Name", names[i]}}));
      return engine::Json::object({{"AssetVersion", document["AssetVersion"]},
                                   {"AssetLink", document["AssetLink"]},
                                   {"GameServerList", servers}})
          .write();
    };
  }
  // Those that can be chosen in place of the present one, with a mark at the one that is offered first.
  std::string others() {
    press(title + "Servers/popupListServerList2");
    std::string names;
    // The evaluation that finds rows also ends the wait, so no row is written down twice.
    until(
        [&] {
          for (const auto& row : engine->world.findComponents<OneCommonDropDown>())
            names += *row->idLabel->text +
                     (row->coverSprite && row->coverSprite->object().isActive() ? "! " : " ");
          return !names.empty();
        },
        "the list of servers");
    return names;
  }
};

TEST_F(Title, TheLastServerIsChosenAgainAndTheOneAfterItIsOfferedFirst) {
  list({"Ash", "Birch", "Cedar"});
  // With 2, Birch is chosen and Cedar after it is marked. With 3 nothing follows Cedar, and the
  // mark goes to Birch, the last of the rest. No server has ID 9, so the first is chosen and the
  // next one marked.
  const struct {
    int last;
    const char *chosen, *others;
  } cases[] = {{2, "Birch", "Ash Cedar! "}, {3, "Cedar", "Ash Birch! "}, {9, "Ash", "Birch! Cedar "}};
  for (const auto& [last, chosen, expected] : cases) {
    open();
    engine::preferences().setInt("LastSelectedServer", last);
    EXPECT_EQ(others(), expected);
    EXPECT_EQ(Common::serverName, chosen);
    EXPECT_EQ(*TitleScene::instance->popupListServerList2->componentInChildren<engine::Label>()->text,
              chosen);
  }
}

TEST_F(Title, ALoginIsNotLeftForAnotherServer) {
  agreeAndLogIn();
  press(title + "Servers/popupListServerList2");
  frame();
  EXPECT_FALSE(engine->world.findComponent<OneCommonDropDown>());
  reach(Scenes::Home);
}

TEST_F(Title, TheFrameRateThatTheDeviceCanKeepUpHolds) {
  open();
  startClient();
  // Set between startClient and start, so that whatever the start and the title do to the rate
  // comes after it.
  engine->clock.frameRate = 30;
  start();
  press(title + "buttonTouch");
  EXPECT_EQ(engine->clock.frameRate, 30);
}
