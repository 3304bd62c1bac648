/*
 * Puts a question with two buttons, or three, and runs the callback that belongs to the answer.
 * `Show` has to come first, because it brings the box back to its plain form; `ShowIcon` and
 * `ShowButton3` then add to it. The first and third buttons share one callback and differ by the
 * number they pass.
 */
#include "war/battlefield/popups/BFMessagePanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/view/hud/FadingPanel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/widgets/captions.h"

COMPONENT(BFMessagePanel, labelContent, IconLabel, buttonConfirm, buttonCancel, button3, BtnsPar, window,
          IconGridPart, IconPar, fading)

namespace {
constexpr int width = 660, height = 180, heightWithIcon = 290;
}

void BFMessagePanel::onCreated() {
  OnePerScene::onCreated();
  ButtonAddSound::addNormalBtnSound(buttonConfirm)->clicked.add(this, [this] { answer(0); });
  ButtonAddSound::addNormalBtnSound(button3)->clicked.add(this, [this] { answer(1); });
  ButtonAddSound::addCancelBtnSound(buttonCancel)->clicked.add(this, &BFMessagePanel::cancel);
}

void BFMessagePanel::Show(const std::string& content, const std::string& lblConfirm,
                          std::function<void(int32_t)> confirmCB, const std::string& lblCancel,
                          std::function<void()> cancelCB) {
  onConfirm = std::move(confirmCB);
  onCancel = std::move(cancelCB);
  writeOn(labelContent, content);
  writeOn(buttonConfirm, lblConfirm);
  writeOn(buttonCancel, lblCancel);
  // The box may still have the height of 290 from a question with an icon, so it goes back to 180.
  window->resize(width, height);
  IconGridPart->setActive(false);
  button3->object().setActive(false);
  BtnsPar->place();
  fading->open();
}

void BFMessagePanel::ShowIcon(int64_t type, int64_t id, int64_t count, const std::string& iconTitle) {
  // One icon serves all questions; later calls only change its content. On a long press it is
  // handed two callbacks, one that hides this box and one that brings it back.
  if (!GIcon) {
    GIcon = ButtonGiftItem::create(*IconPar, 0.8f);
    GIcon->onLongPressCB = [this] {
      GIcon->CommonLongPressAction(
          *object().parent(), [this] { object().setActive(false); }, [this] { object().setActive(true); },
          nullptr, true);
    };
  }
  GIcon->SetIcon(type, id, count, true, false);
  writeOn(IconLabel, iconTitle);
  window->resize(width, heightWithIcon);
  IconGridPart->setActive(true);
}

void BFMessagePanel::ShowButton3(const std::string& Caption) {
  writeOn(button3, Caption);
  button3->object().setActive(true);
  // The row was laid out for two buttons in `Show` and has to be laid out again for three.
  BtnsPar->place();
}

void BFMessagePanel::answer(int32_t button) {
  fading->close();
  // Taken out before the call, so a second press during the fade finds nothing to run, and a
  // callback that calls `Show` keeps its new question.
  if (const auto confirmed = std::exchange(onConfirm, nullptr)) confirmed(button);
}

void BFMessagePanel::cancel() {
  fading->close();
  if (const auto cancelled = std::exchange(onCancel, nullptr)) cancelled();
}
