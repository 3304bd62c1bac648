/*
 * Fills one place of the feeding page with a pilot and marks him if he would raise the target's
 * rank. The target comes from the shared UpgradePilotPanel, and the level goes back to the caller,
 * who works out the price with it. A click leads to the page where the pilots are selected.
 */
#include "pilots/ButtonFeedingPilot.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "pilots/UpgradePilotPanel.h"
#include "rules/feeding.h"
#include "rules/robots/ownedItems.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonFeedingPilot, TargetIcon, TargetRank, TargetBG, TargetRein, TargetLimited)

void ButtonFeedingPilot::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(component<engine::Button>())->clicked.add(this, [] {
    UpgradePilotPanel::instance->changePart(UpgradePilotPanel::nextPanel::SelectedPart, false);
  });
}

void ButtonFeedingPilot::init() {
  showNobody(marks());
  TargetLimited->object().setActive(false);
}

int32_t ButtonFeedingPilot::setButton(int64_t pilotUID) {
  const auto fed = ownedPilot(pilotUID);
  // Leaves the place as it was, so init() has to empty it beforehand.
  if (!fed) return 0;
  showPilot(*fed.row, fed.item->GrowType, fed.item->ReinNum, marks());
  const auto target = ownedPilot(UpgradePilotPanel::instance->targetUID);
  // At highestRank the mark stays off even for a pilot who would otherwise raise the rank.
  TargetLimited->object().setActive(target && target.item->ReinNum < Feeding::highestRank &&
                                    Feeding::raisesRank(*target.item, *fed.item, *fed.row));
  return fed.item->LV;
}
