/*
 * Shows the terms and runs the caller's action once the player agrees. Create stores the action,
 * and the agree button takes it out and calls it.
 */
#include "title/account/TermsConditionPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "engine/system/device.h"

COMPONENT(TermsConditionPanel, ButtonClose, ButtonAgree, ButtonDisagree, ButtonTermsCond, titleLabel,
          DescriptionLabel)
SCREEN(TermsConditionPanel, OwnedAction)

Ref<TermsConditionPanel> TermsConditionPanel::Create(Object& parent, OwnedAction onAgreeDo) {
  const auto panel = BaseUIPanel::Create(parent);
  // The action is set after the panel is made, so nothing that runs during its creation can use it
  // yet.
  panel->onAgreeDo = std::move(onAgreeDo);
  return panel;
}

void TermsConditionPanel::OninitDo() {
  caption(ButtonAgree, "[TermsConditionPanel0001]");
  caption(ButtonDisagree, "[TermsConditionPanel0002]");
  caption(ButtonTermsCond, "[TermsConditionPanel0003]");
  caption(titleLabel, "[TermsConditionPanel0004]");
  caption(DescriptionLabel, "[TermsConditionPanel0005]");
}

void TermsConditionPanel::onFirstActive() {
  // The panel is removed first, then the action runs. It is moved out of the member, so what it
  // holds is released right after the call.
  ButtonAddSound::addNormalBtnSound(ButtonAgree)->clicked.add(this, [this] {
    removeThis();
    std::exchange(onAgreeDo, nullptr)();
  });
  // Both ways out leave the action uncalled.
  for (const auto& button : {ButtonClose, ButtonDisagree})
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, &TermsConditionPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(ButtonTermsCond)->clicked.add(this, [] {
    engine::openAddress(ConfigData::Instance()->Get("[TERMS_URL]"));
  });
}
