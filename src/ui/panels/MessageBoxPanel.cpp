/*
 * Builds a message box from a prefab, shows it with a scale tween and destroys it once that tween
 * has run backwards. The overloads of Create all end in the one-button version, which wires the
 * buttons and leaves the box switched off until showMessageBox. Both buttons lead to close(),
 * which only starts the reverse tween; onScaled does the removal when it ends. The static instance
 * is the box shown last, and HidePanel closes that one.
 */
#include "ui/panels/MessageBoxPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/boxes.h"

COMPONENT(MessageBoxPanel, titleLabel, contentLabel, confirmLabel, cancelLabel, scaleTweener, spriteBG,
          ButtonConfirm, ButtonCancel, OnExitClick)

Ref<MessageBoxPanel> MessageBoxPanel::Create(Object& parent, const std::string& title,
                                             const std::string& content, const std::string& lblConfirm,
                                             OwnedAction confirmCB) {
  const Ref<Object> object =
      engine::Engine::get().templates.instantiate("prefabs/UI/Message Box Panel", &parent);
  object->setActive(false);
  const auto box = GetOrAddComponent<MessageBoxPanel>(*object);
  box->titleLabel->text = title.empty() ? Localize::Get("[10082]") : title;
  showText(*box->contentLabel, content);
  // Must follow showText, since the height is read from the filled label: a text 100 high gives a
  // background of 268.
  box->spriteBG->height = BG_HEIGHT_OFFSET + box->contentLabel->height;
  box->confirmLabel->text = lblConfirm;
  // The answer runs under guarded, so that close() still follows if it fails.
  box->ButtonConfirm->clicked.add(box.get(), [box = box.get(), confirmCB = std::move(confirmCB)] {
    engine::guarded("the answer to a box", confirmCB);
    box->close();
  });
  box->ButtonCancel->clicked.add(box.get(), &MessageBoxPanel::close);
  box->ButtonCancel->object().setActive(false);
  return box;
}

Ref<MessageBoxPanel> MessageBoxPanel::Create(Object& parent, const std::string& title,
                                             const std::string& content, const std::string& lblConfirm,
                                             OwnedAction confirmCB, const std::string& lblCancel,
                                             OwnedAction cancelCB) {
  const auto box = Create(parent, title, content, lblConfirm, std::move(confirmCB));
  box->cancelLabel->text = lblCancel;
  // Comes on top of the close() that the one-button Create has already put on this button, so the
  // callback need not close the box.
  box->ButtonCancel->clicked.add(box.get(), [cancelCB = std::move(cancelCB)] { cancelCB(); });
  box->ButtonCancel->object().setActive(true);
  // Two buttons move apart to 122 on either side; y and z stay as they were.
  for (const auto& [button, x] :
       {std::pair(box->ButtonConfirm, 122.0f), std::pair(box->ButtonCancel, -122.0f)}) {
    engine::Vec3 place = button->object().localPosition();
    place.x = x;
    button->object().setLocalPosition(place);
  }
  return box;
}

Ref<MessageBoxPanel> MessageBoxPanel::Create(Object& parent, const std::string& title,
                                             const std::string& content, OwnedAction confirmCB,
                                             OwnedAction cancelCB) {
  return Create(parent, title, content, Localize::Get("[10080]"), std::move(confirmCB),
                Localize::Get("[10081]"), std::move(cancelCB));
}
Ref<MessageBoxPanel> MessageBoxPanel::Create(Object& parent, const std::string& title,
                                             const std::string& content, OwnedAction confirmCB) {
  return Create(parent, title, content, Localize::Get("[10080]"), std::move(confirmCB));
}

void MessageBoxPanel::showMessageBox() {
  // Set here and not in Create, so a box that is made but not yet shown does not count for
  // HidePanel.
  instance = this;
  object().setActive(true);
  scaleTweener->restart(true);  // at once: an answer in the same frame turns it round
}

void MessageBoxPanel::onEnabled() { closeAnnouncement(); }

void MessageBoxPanel::onFirstActive() {
  ButtonAddSound::addOKBtnSound(ButtonConfirm);
  ButtonAddSound::addCancelBtnSound(ButtonCancel);
  scaleTweener->finished.add(this, &MessageBoxPanel::onScaled);
  // Two fingers may have opened and answered it at once.
  scaleTweener->restart(scaleTweener->direction() > 0);
}

void MessageBoxPanel::HidePanel() {
  if (instance) instance->close();
}

// A second tap finds nothing to press.
void MessageBoxPanel::close() {
  setTouchable({ButtonConfirm, ButtonCancel}, false);
  scaleTweener->playReverse();
}

void MessageBoxPanel::onScaled() {
  // The tween also ends after opening, and only the backward end may destroy the box.
  if (scaleTweener->direction() > 0) return;
  object().destroy();
  // A box shown meanwhile has put itself in instance, and the end of an older one must not clear
  // it.
  if (instance == this) instance = nullptr;
  ScreenManager::instance()->RemoveMessageBox(this);
}
