/*
 * Lets the player choose a number and hands it to a callback. The setters return the panel so that
 * they can be chained, and the limits and the input go straight to DragCnt, which holds the count.
 * Confirming closes the panel at once or when the continuation fires, going back closes it without
 * calling onOKdo.
 */
#include "rewards/items/ShopCntPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeStatus.h"
#include "ui/widgets/DraggableCountSelectInnerPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(ShopCntPanel, BackButton, buttonComfirm, TitleCaption, DragCnt)

void ShopCntPanel::OninitDo() {
  // Default texts, for callers that use neither setTitle nor setOkBtnText.
  caption(TitleCaption, "[20628]");
  caption(buttonComfirm, "[20629]");
}

void ShopCntPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ShopCntPanel::onBackClick);
  ButtonAddSound::addCancelBtnSound(buttonComfirm)->clicked.add(this, &ShopCntPanel::onOKClick);
  HomeStatus::MenuEvent.add(this, &ShopCntPanel::HidePanelM);
}

ShopCntPanel::Self ShopCntPanel::setTitle(const std::string& text) {
  writeOn(TitleCaption, text);
  return this;
}
ShopCntPanel::Self ShopCntPanel::setOkBtnText(const std::string& text) {
  writeOn(buttonComfirm, text);
  return this;
}
ShopCntPanel::Self ShopCntPanel::setMin(int64_t count) {
  DragCnt->setMin(count);
  return this;
}
ShopCntPanel::Self ShopCntPanel::setMax(int64_t count) {
  DragCnt->setMax(count);
  return this;
}
ShopCntPanel::Self ShopCntPanel::setdefInput(const std::string& text) {
  DragCnt->setdefInput(text);
  return this;
}
ShopCntPanel::Self ShopCntPanel::setOkdo(std::function<LCB(int64_t)> action) {
  onOKdo = std::move(action);
  return this;
}

int64_t ShopCntPanel::getValue() const { return DragCnt->getValue(); }
void ShopCntPanel::setValue(int64_t count) { DragCnt->setValue(count); }

void ShopCntPanel::onOKClick() {
  // An action that was never set counts as one that returned null, so the panel still closes.
  const LCB done = onOKdo ? onOKdo(getValue()) : nullptr;
  if (!done) return removeThis();
  done->SafeSetCB(this, [this] { removeThis(); });
}

void ShopCntPanel::onBackClick() {
  // Runs before the panel is removed, so the callback can still ask it for its value.
  if (onCanceldo) onCanceldo();
  removeThis();
}
