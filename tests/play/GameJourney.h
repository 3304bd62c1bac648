// A player in front of the whole client, from the splash on, with a development server over real sockets.
#pragma once

#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "battle/view/banners/EndGameEffect.h"
#include "engine/input/Input.h"
#include "engine/system/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "menu/MenuPanel.h"
#include "passGreetings.h"
#include "tests/play/JourneyTest.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/KilnInternalAuto.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleInputBox.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/scenes/GameManager.h"

#include <set>

// Gives a test the hands and eyes of a player: it starts the client, taps, types, answers boxes
// and waits. Nearly everything goes through until(), which runs a frame and then tries its
// condition, so the client moves on only while a helper waits or passes time. The constructor
// opens a fresh device; restart() starts the client again on the same one. From there comeHome()
// leads a new player through title and terms to the home scene. Subclasses steer the frames with
// two flags and find the words of the last big box in `said`.
class GameJourney : public JourneyTest {
 protected:
  using Scenes = GameManager::Scenes;
  // The numbers are stored as the last selected server, so they must stay those the client reads.
  enum Servers { byTcp = 1, byWebSocket = 2 };
  const std::string title = "UI Root (2D)/Camera/Title Scene/";

  // New players do not meet the calendars of prizes, unless a test forgets `greet`, nor the news, unless it
  // wants to read them.
  GameJourney() {
    // Each new player counts as seen today by the server's own clock, which a test may have moved.
    server.accounts.greet = [this](devserver::Player& player) {
      player.lastDay = server.utcNow().toUnixSeconds();
    };
    open();
  }

  // As a device that has never played.
  void open(Servers server = byTcp) {
    // The order matters: the folder goes before the client starts, and the preferences are written
    // before start() loads the first scene.
    std::filesystem::remove_all(folder);
    startClient();
    engine::preferences().removeAll();
    engine::preferences().setInt("LastSelectedServer", server);
    engine::preferences().setText("lastShow1DLVersion", Common::version);  // no invitation to download
    start();
  }
  // The client is killed, whatever it was doing, and the player opens it again.
  void restart() {
    // Folder and preferences stay, so the player is known and the terms do not come again.
    startClient();
    start();
  }
  void start() {
    engine::module<engine::Stage>();
    // onTop() taps the middle of this size: 1136 / 2 = 568 and 640 / 2 = 320.
    engine::module<engine::Screen>().resize(1136, 640);
    // The gateway is static and would outlive the former client. The port is known only at run
    // time, so the address is set on each start.
    TitleMain::gateway.reset();
    TitleMain::Instance()->gatewayURL =
        "http://127.0.0.1:" + std::to_string(sockets.httpPort()) + "/Cindergate_Gateway.php";
    engine->scenes.load("SplashScene");
  }

  void frame() {
    if (!readsNews) MenuPanel::AnnoucementShown = true;
    // Fifty frames make one second. Without the flag the clock stands still however many frames
    // run.
    if (timePasses) clock.advance(engine::TimeSpan::fromSeconds(0.02));
    JourneyTest::frame();
  }
  // One second is about fifty frames; zero or less runs none.
  void pass(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) frame();
  }
  // Runs a frame before the first look, so at least one passes even if the condition already
  // holds. A timeout is recorded as a failure but does not end the test, and the lines after the
  // call still run.
  void until(const std::function<bool()>& condition, const std::string& what) {
    EXPECT_TRUE(eventually([&] {
      frame();
      return condition();
    })) << "for ever: "
        << what << "\nin the player's log: " << testing::PrintToString(failures)
        << "\nbefore him: " << onTop();
  }
  static std::string onTop() {  // what a tap in the middle would reach
    std::string path;
    const auto hit = engine::module<engine::Input>().objectAt({568, 320});
    // Climbs from the object hit to the root and puts each name in front, as in
    // "/Camera/Window/Button". Empty when nothing is hit.
    for (const auto* object = hit.get(); object; object = object->parent())
      path = "/" + object->name() + path;
    return path;
  }
  // Has a side effect: in a story that is not the goal it passes the greetings, so it has to be
  // asked again frame after frame.
  static bool isAt(Scenes scene) {  // stories on the way are passed over
    const Scenes now = GameManager::CurrentScene();
    if (now == Scenes::Novel && scene != now) passGreetings();
    return now == scene;
  }
  // The next scene must agree too, or the client could already be on its way elsewhere.
  void reach(Scenes scene) {
    until([&] { return isAt(scene) && GameManager::NextScene() == scene; },
          "the way to scene " + std::to_string(static_cast<int>(scene)));
  }
  void press(const std::string& path) {  // as soon as a tap reaches it
    until([&] { return KilnInternalAuto::ClickIfExist(path); }, path);
  }
  // For a new device only, since it waits for the terms. After restart() a touch on the title is
  // enough.
  void agreeAndLogIn() {
    press(title + "buttonTouch");
    press(title + "Terms Condition Panel/Window/Button Confirm");
  }
  void comeHome() {
    agreeAndLogIn();
    reach(Scenes::Home);
    until([] { return !isCovered(); }, "the cover");
  }
  // Presses the button at the end effect on every frame until the scene has changed, as a single
  // press might come too early.
  void watchReplay(Scenes after) {
    reach(Scenes::Replay);
    until(
        [&] {
          if (EndGameEffect::instance)
            KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
          return GameManager::CurrentScene() == after;
        },
        "the end of the replay");
  }
  void leaveResult() {  // page after page
    const std::string pages = "UI Root (2D)/Camera/Result Scene/";
    // Which pages appear depends on the battle, so every button is tried on each frame until the
    // scene is left.
    until(
        [&] {
          for (const char* button :
               {"Level Up Effect/Button close", "panelReward/band/buttonConfirm", "panelClear/buttonClose",
                "panelBonus/buttonClose", "panelAddFriend/buttonCancel", "panelMain/Side/Page/buttonEnd"})
            KilnInternalAuto::ClickIfExist(pages + button);
          return GameManager::CurrentScene() != Scenes::Result;
        },
        "the way out of the result");
  }
  void answerBox(bool yes = true) {
    until([] { return MessageBoxPanel::instance && MessageBoxPanel::instance->isActive(); }, "a box");
    // Copied before the press, because the box is gone afterwards.
    said = *MessageBoxPanel::instance->contentLabel->text;
    const auto& box = *MessageBoxPanel::instance;
    until(
        [&] {
          return KilnInternalAuto::simButtonTrigger(&(yes ? box.ButtonConfirm : box.ButtonCancel)->object());
        },
        "an answer to " + said);
    until([] { return !MessageBoxPanel::instance; }, "the end of a box");
  }
  // Box may be any panel with a static instance, `NmaeInput` and `ButtonChange`, such as
  // RobotNamePanel. The text is set at once, not key by key.
  template <class Box = SimpleInputBox>
  void typeName(const std::string& name) {
    until([] { return Box::instance && Box::instance->object().isActive(); }, "a line to type in");
    Box::instance->NmaeInput->text = name;
    until([] { return KilnInternalAuto::simButtonTrigger(&Box::instance->ButtonChange->object()); },
          "its button");
    until([] { return !Box::instance; }, "its end");
  }
  // The same for the small boxes, of which the next one may follow at once. Returns what it said.
  std::string answerSmallBox(bool yes = true) {
    // Holds on to the box that was pressed and waits for its end. Waiting for an empty instance
    // would fail when the next box is already there.
    Ref<SimpleMessageBoxPanel> box;
    std::string text;
    until(
        [&] {
          box = SimpleMessageBoxPanel::instance;
          if (!box) return false;
          text = *box->contentLabel->text;
          return KilnInternalAuto::simButtonTrigger(&(yes ? box->ButtonOK : box->ButtonCancel)->object());
        },
        "a small box");
    until([&] { return !box; }, "the end of " + text);
    return text;
  }
  // The button must exist at the call, as its name is read before the wait begins. Only its being
  // ready to take a tap is waited for.
  void pressButton(const Ref<engine::Button>& button) {
    until([&] { return KilnInternalAuto::simButtonTrigger(&button->object()); }, button->object().name());
  }
  static bool isCovered() {
    const auto screen = ScreenManager::instance();
    return screen->getLoading()->isActive() || screen->getTipsLoading()->isActive();
  }
  static bool isAsked() { return MessageBoxPanel::instance || SimpleMessageBoxPanel::instance; }
  // Names the active pages directly below the two cameras. A camera that is not there is skipped,
  // and pages of the same name count once.
  static std::set<std::string> openPages() {
    std::set<std::string> names;
    for (const char* root : {"UI Root (2D)/Camera", "UI Root (3D)/Camera"})
      if (const auto host = engine::Engine::get().world.find(root))
        for (const auto& page : host->children())
          if (page->isActive()) names.insert(page->name());
    return names;
  }
  static bool isHome() {  // and nothing stands in his way
    return GameManager::CurrentScene() == Scenes::Home && GameManager::NextScene() == Scenes::Home &&
           MenuPanel::isShown() && !MenuPanel::RealShowingAction && TutorialManager::Instance()->isFinished &&
           !isAsked() && !isCovered() && !BlockerScripts::isBlocking();
  }
  // Counts repeated requests too: one that is sent again after a lost answer counts twice.
  size_t asked(std::string_view request) const {
    return static_cast<size_t>(std::count(requests.begin(), requests.end(), request));
  }

  bool readsNews = false;
  bool timePasses = false;  // for the server and the device's clock
  std::string said;         // by the last box
};
