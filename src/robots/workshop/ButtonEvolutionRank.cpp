/*
 * Turns a long press on the button into a request to the workshop panel, which must exist by then,
 * to show this item's details.
 */
#include "robots/workshop/ButtonEvolutionRank.h"

#include "core/async/GetOrAddComponent.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "ui/buttons/LongPressDetection.h"

COMPONENT(ButtonEvolutionRank, button, selected)

void ButtonEvolutionRank::onFirstActive() {
  const auto hold = GetOrAddComponent<LongPressDetection>(*button);
  hold->pressWaitTime = WAIT_TIME;
  hold->OnLongPress.add(this, &ButtonEvolutionRank::showDetails);
}

void ButtonEvolutionRank::showDetails() {
  UpgradePartsPanel& workshop = *UpgradePartsPanel::instance;
  const bool isPart = workshop.isOnParts();
  (isPart ? workshop.detailPartsID : workshop.detailWeaponID) = itemID;
  // itemID names a master row, not an owned item. This and the fields around it must be set before
  // changePart switches the page.
  workshop.isDetailUID = false;
  workshop.m_action = UpgradePartsPanel::curAction::detail;  // the preview comes back as it was
  workshop.changePart(
      isPart ? UpgradePartsPanel::nextPanel::PartsPart : UpgradePartsPanel::nextPanel::WeaponPart, false);
}
