/*
 * Puts loading covers and error boxes above every scene, on two prefab roots that survive scene
 * changes. ShowLoading and HideLoading share the set of layers in layerLoadingBlock, and both
 * covers go once it is empty. A timed transition borrows layer 0 and holds a blocker until its
 * work is done. Error boxes pass through MessageBoxList, whose front is the one to show;
 * RemoveMessageBox brings up the next. Notices from the core reach the covers and boxes through
 * handlers added at program start.
 */
#include "ui/panels/ScreenManager.h"

#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/playerNotices.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"

COMPONENT(ScreenManager)

namespace {

Ref<Object> makeRoot(const std::string& prefab, const std::string& name) {
  Ref<Object> root = engine::Engine::get().templates.instantiate(prefab);
  root->rename(name);
  root->surviveSceneChange();
  return root;
}

// Initialising this constant adds the handlers. Those that need the manager call instance() only
// when a notice comes, so it is not made at program start.
[[maybe_unused]] const bool isHearingNotices = [] {
  playerNotices::ask.add(+[](const playerNotices::Question& asked) {
    const auto& [title, text, again, mayQuit, giveUp] = asked;
    // Without mayQuit, cancelling runs giveUp, or `again` if there is no giveUp, so that both
    // buttons then retry. With mayQuit the second button quits instead.
    if (!mayQuit) return ScreenManager::instance()->ShowMessage(title, text, again, giveUp ? giveUp : again);
    ScreenManager::instance()->ShowMessage(title, text, Localize::Get("[BTN00001]"), again,
                                           Localize::Get("[BTN00003]"), [] { engine::Engine::get().quit(); });
  });
  playerNotices::cover.add(+[](int32_t layer, bool isUp) {
    isUp ? ScreenManager::instance()->ShowLoading(true, layer)
         : ScreenManager::instance()->HideLoading(layer);
  });
  playerNotices::block.add(+[](bool isOn) {
    isOn ? BlockerScripts::showLayeredBlocker(BlockerScripts::ASSET_BUNDLE, true)
         : BlockerScripts::hideLayeredBlocker(BlockerScripts::ASSET_BUNDLE);
  });
  return true;
}();

}  // namespace

// Relies on onCreated to set singleton while the component is being added.
Ref<ScreenManager> ScreenManager::instance() {
  if (!singleton) Object::make("ScreenManager")->add<ScreenManager>();
  return singleton;
}

void ScreenManager::onCreated() {
  // A second manager leaves before it makes any roots, so the first one and its panels stay in
  // use.
  if (singleton) return object().destroy();
  singleton = this;
  object().surviveSceneChange();
  const Ref<Object> top = makeRoot("prefabs/UI/TopUIRoot (2D)", "TopUIRoot");
  TopUICenter = top->find("Camera/Panel/Anchor_Center");
  panelDownload = top->find("Camera/Panel/Anchor_BottomLeft/Download Panel");
  panelLoading = top->find("Camera/Panel/Anchor_Center/Loading Panel")->component<PanelLoading>();
  panelTipsLoading = top->find("Camera/Panel/Tips Loading Panel")->component<PanelTipsLoading>();
  TopTouchUICenter = makeRoot("prefabs/UI/TopTouchUIRoot (2D)", "TopTouchUIRoot")->find("Camera");
}

// --- covers ---

void ScreenManager::ShowLoading(bool cover, int32_t layer) {
  Debug::Log("ShowLoading|", layer, "|", cover, "|S:", Debug::callStack);
  layerLoadingBlock.insert(layer);
  // The full cover outranks the small overlay: while it is up, a small request only adds its
  // layer, and a full request takes the small one down.
  const bool isCovered = panelTipsLoading->object().isActiveSelf();
  if (!cover) {
    if (!isCovered) panelLoading->Show(false);
  } else if (isCovered) {
    panelTipsLoading->KeepShow();
  } else {
    panelTipsLoading->Show();
    hideBars();
    panelLoading->Hide();
  }
}

void ScreenManager::HideLoading(int32_t layer) {
  // A layer counts once however often it was shown, so one call releases it. With 0 and 999 held,
  // hiding 0 leaves 999 and the covers stay.
  layerLoadingBlock.erase(layer);
  if (!layerLoadingBlock.empty()) return;
  panelLoading->Hide();
  panelTipsLoading->Hide();
}

// Overlapping transitions share one cover. With two under way, the first to finish takes the count
// from 2 to 1 and returns; the second takes it to 0, lifts the blocker and, dt later, releases
// layer 0.
void ScreenManager::showLoadingTransation_Tips(float dt, std::function<void()> cb, bool half) {
  ShowLoading(half, 0);
  ++showLoadingCnt;
  BlockerScripts::showLayeredBlocker(BlockerScripts::TRANSITION,
                                     false);  // a second tap would open a second screen
  HelpDelayer::Instance()->SafeDelayDo(this, dt, [this, dt, cb = std::move(cb)] {
    // The work runs before the count drops, so a transition started from within it raises the
    // count to 2 and keeps the blocker up.
    engine::guarded("what is done behind the cover", cb);
    if (--showLoadingCnt != 0) return;
    BlockerScripts::hideLayeredBlocker(BlockerScripts::TRANSITION);
    HelpDelayer::Instance()->SafeDelayDo(this, dt, [this] { HideLoading(0); });
  });
}

// --- error boxes ---

void ScreenManager::ShowMessage(const std::string& content) {
  ShowMessage("", content, OwnedAction(), OwnedAction());
}
void ScreenManager::ShowMessage(const std::string& title, const std::string& content,
                                OwnedAction confirmEvent, OwnedAction cancelEvent) {
  AddMessageBox(
      MessageBoxPanel::Create(*TopUICenter, title, content, std::move(confirmEvent), std::move(cancelEvent)));
}
void ScreenManager::ShowMessage(const std::string& title, const std::string& content,
                                const std::string& lblConfirm, OwnedAction confirmCB) {
  AddMessageBox(MessageBoxPanel::Create(*TopUICenter, title, content, lblConfirm, std::move(confirmCB)));
}
void ScreenManager::ShowMessage(const std::string& title, const std::string& content,
                                const std::string& lblConfirm, OwnedAction confirmCB,
                                const std::string& lblCancel, OwnedAction cancelCB) {
  AddMessageBox(MessageBoxPanel::Create(*TopUICenter, title, content, lblConfirm, std::move(confirmCB),
                                        lblCancel, std::move(cancelCB)));
}
void ScreenManager::ShowError(const std::string& title, const std::string& content,
                              OwnedAction confirmEvent) {
  AddMessageBox(MessageBoxPanel::Create(*TopUICenter, title, content, std::move(confirmEvent)));
}

void ScreenManager::AddMessageBox(Ref<MessageBoxPanel> box) {
  // A destroyed box leaves a null reference. It must go before the size is tested, or a new box
  // would wait behind nothing.
  std::erase(MessageBoxList, nullptr);
  MessageBoxList.push_back(std::move(box));
  if (MessageBoxList.size() == 1) showMessageBox();
}

void ScreenManager::RemoveMessageBox(const Ref<MessageBoxPanel>& box) {
  std::erase(MessageBoxList, box);
  showMessageBox();
}

void ScreenManager::showMessageBox() {
  std::erase(MessageBoxList, nullptr);
  if (!MessageBoxList.empty()) MessageBoxList.front()->showMessageBox();
}

// The front box stays, as it may be on show; those behind it go from the back.
void ScreenManager::dropWaitingBoxes() {
  std::erase(MessageBoxList, nullptr);
  while (MessageBoxList.size() > 1) {
    MessageBoxList.back()->object().destroy();
    MessageBoxList.pop_back();
  }
}
