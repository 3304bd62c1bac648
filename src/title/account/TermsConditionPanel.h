// Asks a new player to accept the terms of use. What he agrees to is then done.
#pragma once

#include "core/async/OwnedAction.h"
#include "ui/panels/AccountScreen.h"

class TermsConditionPanel : public AccountScreen<TermsConditionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Title/Terms Condition Panel";

  Ref<engine::Button> ButtonClose, ButtonAgree, ButtonDisagree, ButtonTermsCond;
  Ref<engine::Label> titleLabel, DescriptionLabel;

  static Ref<TermsConditionPanel> Create(Object& parent, OwnedAction onAgreeDo);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  OwnedAction onAgreeDo;
};
