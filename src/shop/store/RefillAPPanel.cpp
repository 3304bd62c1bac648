/*
 * Asks whether to refill action points, with at most one panel held in instance. Confirming opens
 * the purchase panel with the needed points and the callback. Confirm, cancel and the menu event
 * all end in HidePanel, which plays the scale backwards, and the object is destroyed once that has
 * finished.
 */
#include "shop/store/RefillAPPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "home/HomeStatus.h"
#include "rewards/purchase/ChargeShopCommon.h"

COMPONENT(RefillAPPanel, ButtonConfirm, ButtonCancel, TitleLabel, ContentLabel, scaleTweener)

Ref<RefillAPPanel> RefillAPPanel::Create(Object& parent, int32_t ap, std::function<void()> cbAction) {
  if (instance) instance->object().destroy();  // a second tap
  const auto panel =
      GetOrAddComponent<RefillAPPanel>(*engine::Engine::get().templates.instantiate(prefabPath, &parent));
  instance = panel;
  panel->needAP = ap;
  panel->returnAction = std::move(cbAction);
  return panel;
}

void RefillAPPanel::onFirstActive() {
  TitleLabel->text = Localize::Get("[10243]");
  ContentLabel->text = Localize::Get("[10244]");
  ButtonConfirm->object().componentInChildren<engine::Label>(true)->text = Localize::Get("[10245]");
  ButtonCancel->object().componentInChildren<engine::Label>(true)->text = Localize::Get("[10246]");
  ButtonAddSound::addOKBtnSound(ButtonConfirm)->clicked.add(this, &RefillAPPanel::onConfirm);
  ButtonAddSound::addCancelBtnSound(ButtonCancel)->clicked.add(&HidePanel);
  HomeStatus::MenuEvent.add(this, &HidePanel);
  scaleTweener->finished.add(this, [this] {
    // The direction check keeps a forward run from destroying the panel when it ends.
    if (scaleTweener->direction() < 0) object().destroy();
  });
}

void RefillAPPanel::onConfirm() {
  // The callback is handed to the purchase panel, so cancelling does not run it.
  ChargeShopCommon::MakeBuyAPPanel(ChargeShopCommon::APRecover, needAP, returnAction);
  HidePanel();
}

void RefillAPPanel::HidePanel() {
  if (instance) instance->scaleTweener->playReverse();
}
