/*
 * Fills the box, fits its background and panel to the text, and moves it into the window. showText
 * comes before place, which relies on the size that showText gives the panel.
 */
#include "ui/widgets/DetailPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "ui/widgets/panelLayout.h"
#include "ui/widgets/skillSign.h"

using engine::Vec2, engine::Vec3;

void DetailPopup::showIcon(const std::string& ground, const std::string& icon1, const std::string& icon2) {
  showSign({spriteIconBG, spriteIcon1, spriteIcon2}, ground, icon1, icon2);
}

void DetailPopup::showText(const std::string& text) {
  labelContent->text = text;
  labelContent->object().setLocalPosition(
      {labelContent->object().localPosition().x, LABEL_CONTENT_Y_OFFSET, 0});
  // The label's height follows from its new text, so this comes after it. A text 100 high gives a
  // box of 172, with its centre at 86.
  spriteBG->height = *labelContent->height + BG_HEIGHT_OFFSET;
  const auto width = static_cast<float>(*spriteBG->width), height = static_cast<float>(*spriteBG->height);
  panelMain->region = {0, height / 2, width, height};  // it stands on its foot
}

namespace {

// How far to go so that the stretch lies within ± half the window. Its beginning counts most.
float wayInto(float half, float from, float length) {
  // With half = 100, a stretch of 50 from -120 moves by 20, and one from 80 by -30.
  return from < -half ? -half - from : std::min(0.0f, half - (from + length));
}

Vec2 windowAround(const engine::Panel& panel) {
  const auto clipped = panel.componentInParents<HardClipPanelMod>();
  const auto frame = clipped ? clipped->component<engine::Panel>() : nullptr;
  return frame ? Vec2(frame->region.width, frame->region.height) : engine::UiRoot::sizeAbove(panel.object());
}

}  // namespace

void DetailPopup::place(Vec3 position, float lift) {
  Object& box = panelMain->object();
  // Set in the world first, then read back as a local position, in which the lift and the window
  // are measured.
  box.setPosition(position);
  const Vec3 at = box.localPosition() + Vec3(0, lift, 0);
  const Vec2 half = windowAround(*panelMain) / 2.0f, size(panelMain->region.width, panelMain->region.height);
  // Across, the box is centred on the point; upwards, it begins there.
  box.setLocalPosition(at +
                       Vec3(wayInto(half.x, at.x - size.x / 2, size.x), wayInto(half.y, at.y, size.y), 0));
}
