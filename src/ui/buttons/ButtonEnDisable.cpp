/*
 * Switches a button between its two looks and, on request, its reaction to touches. The member
 * `setEnable` drops repeats, tells its listeners, switches the touch parts and then repaints
 * through `showState`. The free `setEnable` shares the two helpers but remembers no state, so it
 * does its work at each call.
 */
#include "ui/buttons/ButtonEnDisable.h"

#include "engine/ui/Button.h"
#include "engine/view/Collider.h"
#include "ui/buttons/UIButtonCover.h"

COMPONENT(ButtonEnDisable, btnBackground, btnText, sprEnable, sprDisable, setPixelPerfect, DisableCover,
          enableColor, disableColor, ChangeBGcolor, enableBGColor, disableBGColor, enableKilnObjects,
          disableKilnObjects, offsetTarget, OrgPos, enableOffset)

namespace {

// A button may lack the collider, the click part or the cover; what is absent is passed over.
void switchTouch(Object& button, bool enable, bool alsoCollider) {
  if (auto* area = button.existing<engine::Collider>(); area && alsoCollider) area->setEnabled(enable);
  if (auto* clicks = button.existing<engine::Button>()) clicks->setEnabled(enable);
  if (auto* cover = button.existing<UIButtonCover>()) {
    cover->setEnabled(enable);
    if (!enable && cover->coverGo) cover->coverGo->setActive(false);
  }
}

void switchSprites(Object& button, const Ref<engine::Sprite>& background, const std::string& sprite,
                   bool alsoButton) {
  if (background) background->sprite = sprite;
  if (auto* clicks = button.existing<engine::Button>(); clicks && alsoButton) clicks->normalSprite = sprite;
}

}  // namespace

void ButtonEnDisable::setEnable(bool enable, bool displayOnly, bool offBoxCollider, bool needCB) {
  // The setting starts as true, so a first call with true ends here, with no event and no repaint.
  // It is stored before `onChange` runs, so a handler already reads the new value there.
  if (std::exchange(lastEnableSetting, enable) == enable) return;
  if (needCB) onChange(enable);
  if (!displayOnly) switchTouch(object(), enable, offBoxCollider);
  showState(enable);
}

void ButtonEnDisable::showState(bool enable) {
  if (DisableCover) DisableCover->setActive(!enable);
  switchSprites(object(), btnBackground, enable ? sprEnable : sprDisable, !sprEnable.empty());
  // Must follow the change of sprite, as the natural size is that of the sprite shown.
  if (btnBackground && setPixelPerfect) btnBackground->takeNaturalSize();
  if (btnText) btnText->color = enable ? enableColor : disableColor;
  if (btnBackground && ChangeBGcolor) {
    btnBackground->color = enable ? enableBGColor : disableBGColor;
    if (auto* clicks = object().existing<engine::Button>()) clicks->defaultColor = btnBackground->color;
  }
  // Hiding comes second, so an object that is in both lists ends hidden in either state.
  for (const auto& shown : enable ? enableKilnObjects : disableKilnObjects) shown->setActive(true);
  for (const auto& hidden : enable ? disableKilnObjects : enableKilnObjects) hidden->setActive(false);
  // Counted from `OrgPos` each time, so switching never adds up: with `OrgPos` (10, 0, 0) and
  // `enableOffset` (0, 5, 0) it stands at (10, 5, 0) while on.
  if (offsetTarget) offsetTarget->setLocalPosition(enable ? OrgPos + enableOffset : OrgPos);
}

void setEnable(Object& btn, const Ref<engine::Sprite>& btnBackground, bool enable,
               const std::string& sprEnable, const std::string& sprDisable, bool displayOnly,
               bool offBoxCollider) {
  if (!displayOnly) switchTouch(btn, enable, offBoxCollider);
  switchSprites(btn, btnBackground, enable ? sprEnable : sprDisable, !sprEnable.empty());
}
