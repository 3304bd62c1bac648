// One of the things that a part or weapon can become at a rank-up. Holding it shows its details.
#pragma once

#include "engine/ui/Button.h"
#include "robots/workshop/EquipmentView.h"

class ButtonEvolutionRank : public EquipmentView {
 public:
  static constexpr float WAIT_TIME = 0.5f;  // seconds

  Ref<engine::Button> button;
  Ref<Object> selected;  // the marker
  int32_t itemID = 0;    // of the master row

  void onFirstActive() override;

 private:
  void showDetails();
};
