/*
 * Shows a zone's owner, number and fighting on the map. Nation and zone arrive through separate
 * setters, so each of them rewrites the label from what is known by then. The fight status picks
 * the icon, and the icon decides whether the button is there at all.
 */
#include "war/nation/map/OneLandMark.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widgets/captions.h"
#include "wire/master/war.h"

COMPONENT(OneLandMark, areaSelect, SelectButton, nationSprite, attackeffObj, Plate)

using Rules = NationWarCommon;

void OneLandMark::OninitDo() {
  setFightStatus(Rules::AreaStatus::None, Rules::WarType::FontEnd);
  onOffEffect(false);
}

void OneLandMark::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
}

void OneLandMark::setup(const Ptr<WarLocalDS>& data) {
  gData = data;
  updateLabel();
}

// The text has the colour of the nation.
void OneLandMark::updateLabel() {
  // `setNation` may run before `setup`; the nation is kept, and the text follows once the zone is
  // known.
  if (!gData) return writeOn(areaSelect, "");
  // Zone 7 of nation 1 is written as 07 in the colour [NationColor0001].
  caption(areaSelect, engine::formatText("[NationColor{0:0000}]", nNation),
          engine::formatText("{0:00}", gData->ID));
}

void OneLandMark::setNation(int32_t country) {
  // The country is an index into the sprite names, so a value outside that table throws before the
  // label changes.
  nationSprite->sprite = Rules::nationStatus2SpriteName.at(static_cast<size_t>(country));
  nNation = country;
  updateLabel();
}

void OneLandMark::setFightStatus(Rules::AreaStatus sta, Rules::WarType wt) {
  const auto& icons =
      wt == Rules::WarType::FontEnd ? Rules::areaStatus2SpriteName_font : Rules::areaStatus2SpriteName_back;
  changeIcon(icons.at(static_cast<size_t>(sta)));
}

// Without an icon there is nothing to touch, and the number has the zone's middle for itself.
void OneLandMark::changeIcon(const std::string& sprName) {
  constexpr float belowIcon = -21;
  // The plate moves 21 down to make room for an icon, and back to the middle without one.
  Plate->setLocalPosition({0, sprName.empty() ? 0 : belowIcon, 0});
  SelectButton->object().setActive(!sprName.empty());
  if (sprName.empty()) return;
  const auto icon = SelectButton->object().component<engine::Sprite>();
  SelectButton->normalSprite = sprName;
  icon->sprite = sprName;
  icon->takeNaturalSize();
}

void OneLandMark::onOffEffect(bool onoff) {
  if (attackeffObj) attackeffObj->setActive(onoff);
}
