/*
 * Presses the back key in prepared scenes and checks which button answers, by the names that the
 * buttons add to the heard text. The fixture puts its own scene into BackButtonTrigger, so a test
 * can switch from home to battle. An open box is answered before a panel, a newer panel before an
 * older one, and with nothing left to close home asks whether to log out, while a battle opens its
 * menu.
 */
#include "tests/ui/fixture.h"
#include "ui/panels/BackButtonTrigger.h"
#include "ui/panels/BattleSceneUIRootLocater.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/scenes/logOut.h"

using namespace engine;

namespace {

class BackKey : public UiTest {
 protected:
  // Static, since the lambda given to currentScene captures nothing; a test may change it after
  // construction.
  static inline BackButtonTrigger::Scene scene;
  Ref<Object> camera;

  BackKey() {
    BackButtonTrigger::Instance();
    BackButtonTrigger::currentScene = [] { return scene; };
    scene = BackButtonTrigger::Scene::home;
    root->rename("UI Root (2D)");
    camera = root->find("Camera");
    camera->component<Camera>()->near = -1000;
    frames(2);
  }
  // currentScene outlives the fixture, so it is cleared here.
  ~BackKey() override { BackButtonTrigger::currentScene = nullptr; }

  Ref<Button> button(const Ref<Object>& panel, const std::string& name, Vec2 at) {
    const auto made = engine.templates.instantiate("ui/Button", panel.get())->component<Button>();
    made->object().rename(name);
    made->object().setLocalPosition({at, 0});
    made->clicked.add(&ears, hear(name));
    return made;
  }
  // Returns only what this press has caused, as taken() also empties the text; the 30 frames let a
  // box close and the next one open.
  std::string press() {
    input.key(Key::back);
    frames(30);
    return taken();
  }
};

TEST_F(BackKey, AnswersTheOpenBoxFirst) {
  button(Object::make("panel", camera.get()), "Button close", {0, 200});
  SimpleMessageBoxPanel::Create("?", SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(&ears, hear("ok"))
      ->setCancelDo(&ears, hear("cancel"));
  // A box with OK only has nothing to cancel, so the back key presses its OK: "read", not
  // "cancel".
  SimpleMessageBoxPanel::Create("!", SimpleMessageBoxPanel::OK_ONLY)->setOKDo(&ears, hear("read"));
  frames(20);
  ScreenManager::instance()->ShowError("", "lost", {&ears, hear("understood")});  // above the open box
  frames(20);
  EXPECT_EQ(press(), "understood ");
  EXPECT_EQ(press(), "cancel ");
  EXPECT_EQ(press(), "read ");
  EXPECT_EQ(press(), "Button close ");
}

TEST_F(BackKey, ClosesTheNewestPanel) {
  const auto older = Object::make("older", camera.get()), panel = Object::make("panel", camera.get());
  button(older, "Button close", {0, 0});
  button(panel, "Button Confirm", {-200, 0});
  // Written in capitals and made after "Button Confirm": a close button is found whatever its
  // case, and goes before a confirm button of the same panel.
  const auto close = button(panel, "BUTTON CLOSE", {200, 0});
  frames(2);
  EXPECT_EQ(press(), "BUTTON CLOSE ");
  close->object().setActive(false);
  EXPECT_EQ(press(), "Button Confirm ");
  panel->setActive(false);
  const auto cover = engine.templates.instantiate("ui/Mask", root.get());
  cover->component<Widget>()->depth = 50;
  frames(2);
  EXPECT_EQ(press(), "");  // a tap would not reach it
  cover->destroyNow();
  BlockerScripts::showLayeredBlocker(BlockerScripts::CONNECTING, true);
  EXPECT_EQ(press(), "");
  BlockerScripts::hideLayeredBlocker(BlockerScripts::CONNECTING);
  EXPECT_EQ(press(), "Button close ");
}

TEST_F(BackKey, AsksBeforeItLeadsOut) {
  static bool isOut;
  isOut = false;
  // Stands in for the real log out and keeps only whether it leads to the title.
  logOut = [](OwnedAction, bool toTitle) { isOut = toTitle; };
  const auto space = Object::make("UI Root (3D)");
  Object::make("3DMenuPanel", Object::make("Camera", space.get()).get());  // home's banner is no open panel
  press();
  ASSERT_TRUE(SimpleMessageBoxPanel::instance);
  press();  // the box's cancel button
  EXPECT_FALSE(SimpleMessageBoxPanel::instance || isOut);
  press();
  tap(SimpleMessageBoxPanel::instance->ButtonOK);
  EXPECT_TRUE(isOut);
  logOut = nullptr;
}

// A panel covers the menu's button: one press closes it, the next one opens the menu.
TEST_F(BackKey, ClosesPanelsAndOpensTheMenuInABattle) {
  scene = BackButtonTrigger::Scene::battle;
  const auto battle = Object::make("Battle UI", root.get());
  battle->add<BattleSceneUIRootLocater>();
  button(battle, "buttonMenu", {-200, 0});
  const auto cover = engine.templates.instantiate("ui/Mask", battle.get());
  cover->component<Widget>()->depth = 50;
  const auto close = button(battle, "Button close", {200, 0});
  // Above the cover's 50, while buttonMenu lies below it; that is why the first press reaches only
  // the close button.
  close->component<Widget>()->depth = 60;
  frames(2);
  EXPECT_EQ(press(), "Button close ");
  cover->setActive(false);
  close->object().setActive(false);
  EXPECT_EQ(press(), "buttonMenu ");
}

}  // namespace
