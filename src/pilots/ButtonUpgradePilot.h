// A pilot in the list of the pilots' workshop, and a row of three of them.
#pragma once

#include "ui/lists/ChoiceTile.h"
#include "ui/panels/BaseCreatable.h"

class ButtonUpgradePilot : public ChoiceTile {
 public:
  Ref<engine::Label> pilotLevelLabel;
  Ref<engine::Sprite> pilotType, PilotRein;

  // Nobody: the place stays empty. `isVaild`: he serves the page's purpose.
  void init(int64_t uid, bool isVaild);
  int64_t uid() const override { return pilotUID; }

  void onFirstActive() override;
  void onEnabled() override { checkStauts(); }  // his details may have locked him

 private:
  void checkStauts();

  int64_t pilotUID = 0;
};

class VecBtnUpgradePilot : public BaseCreatable<VecBtnUpgradePilot> {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrade Pilot/VecBtnUpgradePilot";
};
