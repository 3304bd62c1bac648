/*
 * Fills a drop-down row from one item and hands that item back when the row is clicked. The click
 * handler is attached once and reads the stored item at click time, so a row set up again reports
 * its newest data.
 */
#include "ui/lists/OneCommonDropDown.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "ui/buttons/ButtonEnDisable.h"

COMPONENT(OneCommonDropDown, idLabel, selfButton, bgSprite, coverSprite)

void OneCommonDropDown::setup(const CommonDropDownPanelItem& data, float nWidth, float nHeight) {
  gData = data;
  idLabel->text = data.displayName;
  GetOrAddComponent<ButtonEnDisable>(*this)->setEnable(data.enable, false);
  // Without a width the height is ignored too, and the sprites keep their present sizes.
  if (nWidth <= 0) return;
  const int width = static_cast<int>(nWidth);
  idLabel->width = width;
  bgSprite->resize(width, static_cast<int>(nHeight));
  // The cover stands 5% over the background, with fractions cut off: a width of 110 gives 115.
  if (coverSprite) coverSprite->resize(static_cast<int>(nWidth * 1.05f), static_cast<int>(nHeight * 1.05f));
}

void OneCommonDropDown::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(selfButton)->clicked.add(this, [this] {
    // The callback is copied before the call, so it may replace or clear onClickCB while it runs.
    // An empty one makes the click do nothing.
    if (const auto chosen = onClickCB) chosen(gData);
  });
}
