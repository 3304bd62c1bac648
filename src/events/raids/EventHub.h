// What the hubs beside the pages of event chapters have in common: the adjutant, the things that the
// chapter's draw costs, its rewards, and the way back.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"

class AdjutantPanel;
class InfiniteListPopulator;
struct EventChapterDS;

class EventHub {
 public:
  Ref<engine::Button> BackButton, RewardButton;
  Ref<InfiniteListPopulator> GachaItems;
  Ref<Object> MenuMoveChar;  // holds the adjutant
  Ref<AdjutantPanel> adjPanel;
  Ptr<EventChapterDS> gdata;

  void onBackClick() const;
  void onRewardClick() const;

 protected:
  virtual ~EventHub() = default;
  bool leaveForDraw() const;  // that the chapter's prizes pay for; false when there is none to go to
  void begin();
  void listen(engine::Tracked* self);
  // With what the player has of them, or else with their price.
  void showCost(bool asOwned);
};
