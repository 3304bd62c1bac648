// Runs a pilot's experience from what it was to what he has after a gain, level by level. His card shows each
// new level at once, under a cover that says so.
#pragma once

#include "core/containers/Pair.h"
#include "core/prelude.h"
#include "engine/ui/ProgressBar.h"

class ButtonGroupPilot;
struct PilotDSData;
struct PilotInstance;

class EXPUPlevelAni : public Component {
 public:
  void Init(Ref<engine::ProgressBar> bar, Ref<ButtonGroupPilot> card);
  void setGotExp(const PilotInstance& pilot, int32_t expgot);  // as he is before the gain
  void setGotExp(Ptr<PilotDSData> ds, int32_t lv, float exp, int32_t ReinNum, int32_t expgot);

 private:
  void loadUpExp();
  void updateNowLVEXP() const;
  bool isThere() const;

  Ref<engine::ProgressBar> expBar;
  Ref<ButtonGroupPilot> BGP;
  Ptr<PilotDSData> PDS;
  Pair<int32_t, float> nowLvExp{}, targetLvExp{};
};
