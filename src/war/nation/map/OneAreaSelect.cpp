/*
 * Shows one place as a button and hands the whole pair back on a click. A chapter's name goes
 * before the zone's, and question marks stand in if both are null.
 */
#include "war/nation/map/OneAreaSelect.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "ui/widgets/captions.h"
#include "wire/master/expeditions.h"
#include "wire/master/war.h"

COMPONENT(OneAreaSelect, SelectButton)

void OneAreaSelect::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
}

void OneAreaSelect::setup(const Place& place) {
  gData = place;
  const auto& [zone, chapter] = place;
  writeOn(SelectButton, chapter ? std::string(chapter->Name) : zone ? std::string(zone->Name) : "???");
}
