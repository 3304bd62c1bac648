// The arena's page of what was fought last, by the player and against him. He can watch it again.
#pragma once

#include "core/prelude.h"

class InfiniteListPopulator;

class ArenaRecordPart : public Component {
 public:
  Ref<InfiniteListPopulator> dragPanel;

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void updateList();
};
