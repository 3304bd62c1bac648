// One kind of item that an enhancement uses up: how many it takes, and how many the player has. A tap tells
// more about it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

class NeededItem : public Component {
 public:
  Ref<engine::Picture> Icon;
  Ref<engine::Label> NameLabel, CountLabel;
  Event<int32_t> tapped;  // by the item's id

  void show(int32_t itemID, int32_t needed);  // an unknown item, or none, is not shown

  void onFirstActive() override;

 private:
  int32_t itemID_ = 0;
};

// Writes how much is needed of how much there is, in red when that is not enough.
void writeNeed(const Ref<engine::Label>& label, int64_t needed, int64_t owned);
