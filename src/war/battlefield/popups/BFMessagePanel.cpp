#include "war/battlefield/popups/BFMessagePanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/widgets/captions.h"

COMPONENT(BFMessagePanel, labelContent, labelConfirm, labelCancel, IconLabel, buttonConfirm, buttonCancel,
          button3, BtnsPar, IconPar, IconGridPart)

void BFMessagePanel::onCreated() {
  OnePerScene::onCreated();
  ButtonAddSound::addOKBtnSound(buttonConfirm)->clicked.add(this, [this] { confirm(0); });
  ButtonAddSound::addOKBtnSound(button3)->clicked.add(this, [this] { confirm(1); });
  ButtonAddSound::addCancelBtnSound(buttonCancel)->clicked.add(this, [this] {
    SetActive(false);
    if (onCancel) onCancel();
  });
  SetActive(false);
}

void BFMessagePanel::Show(const std::string& content, const std::string& lblConfirm,
                          std::function<void(int32_t)> confirmCB, const std::string& lblCancel,
                          std::function<void()> cancelCB) {
  onConfirm = std::move(confirmCB);
  onCancel = std::move(cancelCB);
  writeOn(labelContent, content);
  writeOn(labelConfirm, lblConfirm);
  writeOn(labelCancel, lblCancel);
  SetActive(true);
  IconGridPart->setActive(false);
  button3->object().setActive(false);
  BtnsPar->place();
}

// The answer may bring the next question, which stays.
void BFMessagePanel::confirm(int32_t button) {
  SetActive(false);
  if (onConfirm) onConfirm(button);
}

void BFMessagePanel::ShowIcon(int64_t type, int64_t id, int64_t count, const std::string& iconTitle) {
  if (!GIcon) {
    GIcon = ButtonGiftItem::create(*IconPar, 1.2f);
    GIcon->onLongPressCB = [this] { showDetail(); };
  }
  GIcon->SetIcon(type, id, count, true, false);
  IconGridPart->setActive(true);
  writeOn(IconLabel, iconTitle);
}

void BFMessagePanel::showDetail() {
  GIcon->CommonLongPressAction(
      *object().parent(), [this] { SetActive(false); }, [this] { SetActive(true); }, nullptr, true);
}

void BFMessagePanel::ShowButton3(const std::string& Caption) {
  button3->object().setActive(true);
  BtnsPar->place();
  writeOn(button3, Caption);
}
