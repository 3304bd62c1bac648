/*
 * Scales a label's font and place by one ratio, taken from the screen's width if it is upright and
 * from its height if not. Both start from the values kept at construction, so repeated calls do
 * not add up.
 */
#include "story/stage/GuiScaler.h"

#include "engine/core/Engine.h"
#include "engine/view/Screen.h"
#include "story/NovelManager.h"
#include "story/scene/MarlowSetting.h"

namespace Novel {

GuiScaler::GuiScaler(engine::Ref<engine::Label> text)
    : guiText(std::move(text)), fixFontSize(guiText->fontSize), pix(guiText->object().localPosition()) {
  const auto& setting = NovelManager::instance().marlowSetting;
  if (setting && setting->isPortrait()) std::swap(fixWidth, fixHeight);
}

void GuiScaler::fontResize() {
  if (guiText) fontResizeButton();
}

void GuiScaler::fontResizeButton() {
  const engine::Vec2 screen = engine::module<engine::Screen>().size();
  const bool isUpright = screen.x < screen.y;
  // A screen of 1920 × 1080 gives 100 / (720 / 1080) = 150 percent, so a font of 25 becomes 37.
  ratio = 100 / (isUpright ? fixWidth / screen.x : fixHeight / screen.y) * (isUpright ? corTall : corWide);
  guiText->fontSize = std::trunc(fixFontSize * ratio / 100);
  guiText->object().setLocalPosition({pix * ratio / 100.0f, guiText->object().localPosition().z});
}

}  // namespace Novel
