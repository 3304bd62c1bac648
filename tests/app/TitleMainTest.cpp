/*
 * Runs the title screen's gateway request against a real local server, over HTTP on a port of this
 * machine. The test asks for the server list, then looks at what the client kept, chose or showed.
 * Client and server share one thread, so both must be driven in turn until the answer has gone
 * out.
 */
#include "app/TitleMain.h"
#include "core/Common.h"
#include "devserver/Sockets.h"
#include "engine/system/Preferences.h"
#include "tests/devserver/fixture.h"
#include "tests/engine/sockets/eventually.h"
#include "tests/ui/fixture.h"
#include "ui/panels/MessageBoxPanel.h"

namespace {

class TitleMainTest : public UiTest {
 protected:
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::Sockets sockets{server};
  const Ref<TitleMain> title = TitleMain::Instance();
  std::string query;

  TitleMainTest() {
    // The gateway is static and would otherwise carry a former test's answer into this one.
    TitleMain::gateway.reset();
    title->gatewayURL = "http://127.0.0.1:" + std::to_string(sockets.httpPort()) + "/Cindergate_Gateway.php";
  }
  void ask() {
    bool isOver = false;
    auto& page = server.pages.byPath["/Cindergate_Gateway.php"];
    const auto answer = page;
    // Wraps the page to note the query and the moment of the request, while the former page still
    // gives the answer.
    page = [&](const devserver::PageRequest& request) {
      query = request.query;
      isOver = true;
      return answer(request);
    };
    title->LoadGatewayMaintain();
    // Waits until the request was served and the connection is gone; without poll the server would
    // never answer.
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      frames(1);
      return isOver && sockets.clients() == 0;
    }));
    // The wrapper refers to locals of this method, so it must be gone before they are.
    page = answer;
    for (int i = 0; i < 100; ++i) frames(1);
  }
  // The answer may still be on its way through the system.
  bool comes(const std::function<bool()>& effect) {
    return eventually([&] { return frames(1), effect(); });
  }
};

TEST_F(TitleMainTest, TheChosenServerIsWhereTheClientConnects) {
  title->SetupServer(2);  // nothing is known yet
  ask();
  ASSERT_TRUE(comes([] { return TitleMain::gateway.has_value(); }));
  EXPECT_EQ(query, "location=JP&platform=android&ver=68&specialPara=");
  EXPECT_FALSE(MessageBoxPanel::instance);
  title->SetupServer(2);
  // There is no server 99, so the choice of 2 must stand, as the saved preference below shows.
  title->SetupServer(99);
  EXPECT_EQ(Common::serverIP, "ws://127.0.0.1");
  EXPECT_EQ(Common::serverPort, sockets.webSocketPort());
  EXPECT_EQ(engine::preferences().getInt("LastSelectedServer"), 2);
}

TEST_F(TitleMainTest, AClosedServiceLeavesOnlyTheWayOut) {
  server.maintenance = "Back at noon.";
  ask();
  ASSERT_TRUE(comes([] { return static_cast<bool>(MessageBoxPanel::instance); }));
  EXPECT_EQ(*MessageBoxPanel::instance->contentLabel->text, "Back at noon.");
  tap(MessageBoxPanel::instance->ButtonConfirm);
  for (int i = 0; i < 60; ++i) frames(1);
  EXPECT_TRUE(engine.quitRequested());
}

TEST_F(TitleMainTest, AnAnswerWithoutSenseLeavesTheServersAsTheyWere) {
  ask();
  ASSERT_TRUE(comes([] { return TitleMain::gateway.has_value(); }));
  // Four kinds of nonsense: no JSON, the wrong outermost type, and two fields of the wrong type.
  // The two servers of the first good answer must outlast each of them.
  for (const char* body : {"<html>", "[]", R"({"AssetVersion": "new"})", R"({"GameServerList": 7})"}) {
    server.pages.byPath["/Cindergate_Gateway.php"] = [body](const auto&) { return body; };
    ask();
    EXPECT_EQ(TitleMain::gateway->GameServerList.size(), 2) << body;
  }
}

}  // namespace
