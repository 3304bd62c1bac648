// The whole client and a development server in one process, over real sockets. The test plays the player, and
// whatever screens and controllers would do.
#pragma once

#include "core/Common.h"
#include "data/store/DataManager.h"
#include "devserver/Sockets.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "tests/data/persist/fixture.h"
#include "tests/devserver/fixture.h"
#include "tests/engine/sockets/eventually.h"
#include "wire/player/session.h"

#include <optional>

class JourneyTest : public PersistTest {
 protected:
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::Sockets sockets{server};
  std::vector<std::string> requests;  // that the server has heard
  std::vector<std::string> events;    // that the application has heard since the last `await`
  std::optional<engine::Engine> engine;

  JourneyTest() {
    server.onRequest = [this](const WireRecord& request) { requests.push_back(request.name); };
    const auto note = [this](const char* event) {
      return [this, event](auto...) { events.emplace_back(event); };
    };
    NetworkManager::loginReplyEvent.add(&ears, note("login"));
    NetworkManager::syncFinishedEvent.add(&ears, note("assets"));
    NetworkManager::DisconnectEvent.add(&ears, note("failure"));
    DataManager::AccountDataUdatedEvent.add(&ears, note("account"));
    startClient();
  }

  // Also starts it again: what was not saved is forgotten.
  void startClient(bool isWebSocket = false) {
    engine.reset();
    engine.emplace(CONTENT_DIR);
    Common::serverIP = isWebSocket ? "ws://127.0.0.1" : "127.0.0.1";
    Common::serverPort = isWebSocket ? sockets.webSocketPort() : sockets.tcpPort();
  }

  void frame() {
    sockets.poll();
    engine->step(0.02f);
  }
  void await(std::vector<std::string> expected) {
    const auto isMissing = [&](const std::string& event) {
      return std::find(events.begin(), events.end(), event) == events.end();
    };
    EXPECT_TRUE(eventually([&] {
      frame();
      return std::none_of(expected.begin(), expected.end(), isMissing);
    })) << "only heard "
        << testing::PrintToString(events);
    events.clear();
  }

  void connect() {
    NetworkManager::StartConnectionAsyn(
        [this](bool isOpen) { events.emplace_back(isOpen ? "open" : "closed"); });
    await({"open"});
  }
  // The first time as a new device, then with the password that it was given.
  void logIn() {
    connect();
    NetworkManager::instance()->addRequest(
        make<RequestJPLogin>({.password = password, .loginName = "a device"}));
    await({"login", "assets", "account"});
    password = account()->password;
  }
  void fetchAssets() {
    DataManager::instance()->RequestMyAssets();
    await({"assets"});
  }
  static Ptr<AccountData> account() { return DataManager::instance()->accountData(); }

 private:
  std::string password;
  struct : engine::Tracked {
  } ears;  // owns the handlers of this test
};
