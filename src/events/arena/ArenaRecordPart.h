// The arena's page of what was fought last, by the player and against him. He can watch it again.
#pragma once

#include "events/arena/ArenaPage.h"

class InfiniteListPopulator;

class ArenaRecordPart : public ArenaPage {
 public:
  Ref<InfiniteListPopulator> dragPanel;

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void updateList();
};
