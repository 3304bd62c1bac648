/*
 * Fills a tabbed panel with the details of one unit and opens it. The tabs are wired once, each to
 * the page of the same index; Show then picks the tab, sets up the pages that the unit's owner
 * allows and colours the frame to match. Opening and closing both advance the tutorial.
 */
#include "battle/view/hud/UnitDetailPanel.h"

#include "assets/SoundDefine.h"
#include "battle/units/Unit.h"
#include "battle/view/details/SetDetailPilot.h"
#include "battle/view/details/SetDetailRobot.h"
#include "battle/view/details/SetDetailSummary.h"
#include "battle/view/details/SetDetailWeapon.h"
#include "battle/view/hud/FadingPanel.h"
#include "battle/view/hud/controls.h"
#include "battle/view/ownerStyle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "ui/widgets/AutoRepositionStackBar.h"

COMPONENT(UnitDetailPanel, toggleList, pages, buttonQuit, setSummary, setPilot, setRobot, setWeapon,
          setAddPart, spriteTabSummaryBG, spriteContentBG, topStackBar, fading)

void UnitDetailPanel::onCreated() {
  OnePerScene::onCreated();
  buttonQuit->clicked.add(this, &UnitDetailPanel::Hide);
  // Each tab needs a page at its index, as at() throws when there are fewer pages than tabs.
  for (size_t i = 0; i < toggleList.size(); ++i)
    toggleList[i]->toggled.add(this, [this, page = pages.at(i)](bool isOn) {
      page->setActive(isOn);
      if (isOn) controls::playSound(SoundDefine::SE_BATTLE_TAB);
    });
}

void UnitDetailPanel::Show(Unit& u, pageName pn) {
  // Units of a friend count as foreign here, like those of the enemy.
  const bool isOwn = u.owner == Common::Owner::Self;
  controls::playSound(SoundDefine::SE_SHOW_INTERFACE);
  fading->open();
  // The page is not checked against the owner, so for a foreign unit the caller must ask for
  // Summary or Weapon.
  toggleList.at(static_cast<size_t>(pn))->isOn = true;  // while the tab that goes off can still be told
  for (const pageName page : {pageName::Pilot, pageName::Robot, pageName::AddPart})
    topStackBar->setOnOffBitByPos(static_cast<int32_t>(page), isOwn);

  setSummary->Setup(u);
  // For a foreign unit these three pages keep what they last showed; their bits in the tab bar
  // were turned off above.
  if (isOwn) {
    setRobot->Setup(u);
    setPilot->Setup(u);
    setAddPart->Setup(u, true, false);
  }
  setWeapon->Setup(u, false, !isOwn);

  const OwnerStyle& style = ownerStyle(u.owner);
  spriteTabSummaryBG->sprite = style.detailTab;
  spriteContentBG->color = style.detailColor;
  controls::nextTutorialStep();
}

void UnitDetailPanel::Hide() {
  controls::playSound(SoundDefine::SE_HIDE_INTERFACE);
  fading->close();
  controls::nextTutorialStep();
}
