#include "shop/store/RefillAPPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "shop/rules/ChargeShopCommon.h"

COMPONENT(RefillAPPanel, ButtonConfirm, ButtonCancel, TitleLabel, ContentLabel, scaleTweener)

Ref<RefillAPPanel> RefillAPPanel::Create(Object& parent, int32_t ap, std::function<void()> cbAction) {
  const auto panel =
      GetOrAddComponent<RefillAPPanel>(*engine::Engine::get().templates.instantiate(prefabPath, &parent));
  panel->needAP = ap;
  panel->returnAction = std::move(cbAction);
  return panel;
}

void RefillAPPanel::onFirstActive() {
  instance = this;
  TitleLabel->text = Localize::Get("[10243]");
  ContentLabel->text = Localize::Get("[10244]");
  ButtonConfirm->object().componentInChildren<engine::Label>(true)->text = Localize::Get("[10245]");
  ButtonCancel->object().componentInChildren<engine::Label>(true)->text = Localize::Get("[10246]");
  ButtonAddSound::addOKBtnSound(ButtonConfirm)->clicked.add(this, &RefillAPPanel::onConfirm);
  ButtonAddSound::addCancelBtnSound(ButtonCancel)->clicked.add(&HidePanel);
  scaleTweener->finished.add(this, [this] {
    if (scaleTweener->direction() < 0) object().destroy();
  });
}

void RefillAPPanel::onConfirm() {
  ChargeShopCommon::MakeBuyAPPanel(ChargeShopCommon::APRecover, needAP, returnAction);
  HidePanel();
}

void RefillAPPanel::HidePanel() {
  if (instance) instance->scaleTweener->playReverse();
}
