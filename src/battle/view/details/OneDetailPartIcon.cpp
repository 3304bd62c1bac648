/*
 * Shows one part of a robot as an icon with rarity, level and picture, and reports taps on it.
 * Setup fills it and asks for the picture, which may come later. A tap runs Selected, which turns
 * the toggle on and calls back; the toggle's own event handles the sound and the mark.
 */
#include "battle/view/details/OneDetailPartIcon.h"

#include "assets/ImageManager.h"
#include "assets/SoundDefine.h"
#include "battle/view/details/spriteName.h"
#include "battle/view/hud/controls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "wire/master/parts.h"

COMPONENT(OneDetailPartIcon, spriteRareIcon, spriteRareText, spriteLevel, spriteAddition, spritePart,
          textureIcon, toggleIcon, buttonIcon)

void OneDetailPartIcon::onCreated() {
  buttonIcon->clicked.add(this, &OneDetailPartIcon::Selected);
  toggleIcon->toggled.add(this, &OneDetailPartIcon::OnToggleChange);
  spritePart->object().setActive(false);
}

void OneDetailPartIcon::Setup(Ptr<RobotPartsDSData> dsData, int32_t lv, OnSelected cb) {
  onSelected = std::move(cb);
  partLv = lv;
  srcData = std::move(dsData);
  // Without a part the rarity is -1 and the level sprite has no name.
  const int32_t rare = srcData ? srcData->Rare : -1;
  spriteRareIcon->sprite = spriteName(Common::RareFrame, rare);
  spriteRareText->sprite = spriteName(Common::RareText, rare);
  spriteAddition->sprite = spriteName(Common::Reform, srcData ? srcData->Reform : 0);
  // The list counts from 0, so level 1 takes entry 0.
  spriteLevel->sprite = srcData ? spriteName(Common::PlusIcon, lv - 1) : "";
  showPicture();
}

// The placeholder stays until the picture is there, and for a part that nobody has drawn.
void OneDetailPartIcon::showPicture() {
  textureIcon->texture = srcData ? engine::loadPicture("Textures/UnknownIcon/r0000") : nullptr;
  if (!srcData) return;
  ImageManager::Instance()->PerpareRobotPartIcon(
      srcData->PINID, [self = Ref<OneDetailPartIcon>(this), asked = srcData](engine::TexturePtr picture) {
        // By the time the picture comes, the icon may be gone or hold another part. Then it is
        // dropped, so a slow answer can't cover the newer part.
        if (picture && self && self->srcData == asked) self->textureIcon->texture = picture;
      });
}

void OneDetailPartIcon::Selected() {
  toggleIcon->isOn = true;
  IconSelected();
}
void OneDetailPartIcon::Deselected() { toggleIcon->isOn = false; }

void OneDetailPartIcon::IconSelected() const {
  // An empty place reports nothing, though Selected has already turned its toggle on.
  if (srcData && onSelected) onSelected(*srcData, partLv);
}

void OneDetailPartIcon::OnToggleChange(bool isOn) {
  // Only turning on makes a sound, so the icon that gives way stays quiet.
  if (isOn) controls::playSound(SoundDefine::SE_BATTLE_TAB);
  spritePart->object().setActive(isOn);
}
