/*
 * Shows a session's start as a clock time, marks the one the player has booked, and passes a tap
 * on with the session set last. The light of a row is set by the list's owner through setSelected.
 */
#include "war/nation/joining/OneStrongHoldTimeSlot.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/TabManager.h"
#include "ui/widgets/captions.h"

COMPONENT(OneStrongHoldTimeSlot, NameLabel, SelectButton)

using Rules = NationWarCommon;

void OneStrongHoldTimeSlot::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
}

void OneStrongHoldTimeSlot::setup(const Session& data) {
  gData = data;
  updateAsData(true);
}

void OneStrongHoldTimeSlot::updateAsData(bool setLighten) {
  const bool isBooked = Rules::getNowSelectWarriorType() == gData.Key + Rules::firstStrongHoldWarrior;
  // Minutes of the day become hours and minutes: 1230 gives 20:30.
  writeOn(NameLabel, engine::formatText("{0:00}:{1:00}", gData.Value / 60, gData.Value % 60) +
                         (isBooked ? Localize::Get("[20515]") : ""));
  if (isBooked) return;
  // setup clears the light of a row; the panel passes false because it has just set the light
  // itself.
  if (setLighten) setSelected(false);
  GetOrAddComponent<ButtonEnDisable>(*SelectButton)->setEnable(Rules::isAbleToSelectStrongHold(), false);
}

void OneStrongHoldTimeSlot::setSelected(bool selected) { TabManager::lightingButton(SelectButton, selected); }
