/*
 * Takes over the chapter and lists what its draw costs, as a price and not as holdings.
 */
#include "events/raids/EventBoss2DGuiPanel.h"

#include "home/adjutant/AdjutantPanel.h"
#include "ui/lists/InfiniteListPopulator.h"

COMPONENT(EventBoss2DGuiPanel, BackButton, RewardButton, GachaItems, MenuMoveChar, helpButton, onGachaClick)

void EventBoss2DGuiPanel::setup(const Ptr<EventChapterDS>& chds) {
  gdata = chds;
  showCost(false);
}
