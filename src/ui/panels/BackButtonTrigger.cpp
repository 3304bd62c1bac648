/*
 * Answers the back key by pressing a button that is on the screen, or by asking whether to leave.
 * whenBackButtonPress first deals with loading screens, message boxes and top panels, then hands
 * over to the function for the current scene. Those functions find the open panel in the object
 * tree by its name and place, so renaming an object there changes what the key does. The pressing
 * itself is left to KilnInternalAuto.
 */
#include "ui/panels/BackButtonTrigger.h"

#include "core/Common.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "ui/panels/BattleSceneUIRootLocater.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/KilnInternalAuto.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/scenes/logOut.h"

#include <algorithm>

COMPONENT(BackButtonTrigger)

namespace {

bool isShown(const Ref<Object>& object) { return object && object->isActive(); }

bool isLoading() {
  const auto screen = ScreenManager::instance();
  return screen->getLoading()->isActive() || screen->getTipsLoading()->isActive() ||
         isShown(screen->getDownLoading());
}

// The panels of a root stand below its camera, the latest last.
Object* topPanel(const std::string& root) {
  const auto camera = engine::Engine::get().world.find(root + "/Camera");
  // The count runs down from the last child: with three children it looks at 2, 1 and 0. Without a
  // camera it starts at 0, and the loop does not run.
  for (size_t i = camera ? camera->childCount() : 0; i-- > 0;)
    if (camera->child(i).isActiveSelf()) return &camera->child(i);
  return nullptr;
}

bool isIn(std::string_view name, std::span<const std::string_view> names) {
  return std::ranges::any_of(names, [&](auto other) { return engine::equalIgnoringCase(name, other); });
}

}  // namespace

void BackButtonTrigger::onCreated() {
  engine::module<engine::Input>().backPressed.add(this, &BackButtonTrigger::whenBackButtonPress);
}

void BackButtonTrigger::whenBackButtonPress() {
  // The order counts, as the first true ends the press: while something loads, no box is closed,
  // and after a box has been dealt with the panel under it stays.
  if (isLoading() || KilnInternalAuto::killMsgbox() || KilnInternalAuto::killTopUI()) return;
  const Scene scene = currentScene ? currentScene() : Scene::other;
  // The title comes before the test of the lessons, so the player can leave from there even with
  // lessons unfinished. In the other scenes the key does nothing until they are finished.
  if (scene == Scene::title) return onTitle();
  if (!Lessons::now().isFinished) return;
  if (scene == Scene::home) onHome();
  if (scene == Scene::battle) onBattle();
  if (scene == Scene::result) onResult();
}

void BackButtonTrigger::onTitle() {
  if (const auto settings = screens::shown("SettingPanel")) {
    KilnInternalAuto::commonOKCancelClick(settings->object());
    return;
  }
  SimpleMessageBoxPanel::Create(Localize::Get("[MSG_Title_Quit]"), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo([] { engine::Engine::get().quit(); });
}

void BackButtonTrigger::onHome() {
  if (BlockerScripts::isBlocking()) return;
  const Object* flat = topPanel("UI Root (2D)");
  // These two do not count as open panels; with one of them on top, the search goes on in the 3D
  // root.
  if (flat && flat->name() != "Skill Detail Panel" && flat->name() != "Home Scene") {
    KilnInternalAuto::commonOKCancelClick(*flat);
    return;
  }
  const Object* space = topPanel("UI Root (3D)");
  // Only when neither root has anything to close does the key offer to log out.
  if (space && !(space->name() == "3DMenuPanel" && space->isActive())) {  // home's banner: nothing is open
    KilnInternalAuto::commonOKCancelClick(*space);
    return;
  }
  SimpleMessageBoxPanel::Create(Localize::Get("[MSG_Home_Quit]"), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo([] { logOut(nullptr, true); });
}

// What closes an open panel, or else the menu's button: a panel covers it.
void BackButtonTrigger::onBattle() {
  constexpr std::string_view others[] = {"buttonMenu", "FullScreenSkip"};
  const auto panels = BattleSceneUIRootLocater::instance;
  if (!panels) return;
  // The buttons are gathered before the first is pressed, since a press may change the tree that
  // is being walked.
  std::vector<Ref<Object>> found;
  for (const auto& button : panels->object().componentsInChildren<engine::Button>())
    if (isIn(button->name(), KilnInternalAuto::cancelBtnNames) || isIn(button->name(), others))
      found.emplace_back(&button->object());
  // Each match is tried in the order found, the menu's button included.
  for (const auto& object : found) KilnInternalAuto::simButtonTrigger(object.get());
}

// The page that is open, and only then the end, which lies above all of them.
void BackButtonTrigger::onResult() {
  constexpr std::string_view waysOn[] = {"Button close", "buttonClose", "buttonConfirm", "buttonCancel",
                                         "buttonEnd"};
  const auto camera = engine::Engine::get().world.find("UI Root (2D)/Camera");
  if (!camera) return;
  // The search stops at the first name that could be clicked, so one press of the key turns one
  // page. Handing over one name at a time makes the order of waysOn decide: if both buttonClose
  // and buttonEnd can be clicked, only buttonClose is.
  const bool isAnswered = std::ranges::any_of(waysOn, [&](const auto& name) {
    return KilnInternalAuto::clickBtnInc(*camera, {&name, 1});
  });
  if (!isAnswered) KilnInternalAuto::commonOKCancelClick(*camera);
}
