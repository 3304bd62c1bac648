/*
 * Drives a banner's opening and closing with tweens that start together and are set apart by their
 * delays. open fits the bars to the screen and plays them outwards, close plays them back, and
 * Reset puts everything in the hidden state at once. close doesn't hide the object itself;
 * closingTime tells its user how long to wait before doing so.
 */
#include "battle/view/banners/BannerFrame.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/widgetTweens.h"

#include <cmath>

COMPONENT(BannerFrame, spriteMask, panelMain, panelContent, spriteTopBar, spriteBottomBar, spriteMainBar,
          spriteContentBar, bgBarGO, mainBarTweener, topBarTweener, bottomBarTweener, maskTweener,
          contentPanelTweener, mainPanelTweener, barOffset, barHeight, shade, contentDelay, closingDelay)

using engine::Vec3;

namespace {
constexpr float SHOW_TEXT_TIME = 0.3f, MASK_FADE_DURATION = 0.2f, FADE_DURATION = 0.15f, MOVE_DURATION = 0.3f,
                SCALE_DURATION = 0.3f;
// A closed bar keeps its width and loses its height, so it opens from a line.
constexpr Vec3 openBar{1, 1, 1}, closedBar{1, 0, 1}, middle{0, 0, 0};
}  // namespace

void BannerFrame::Init() {
  const float width = engine::UiRoot::sizeAbove(object()).x;
  // The 20 extra units let the bars reach past the screen's edges.
  for (const auto& bar : {spriteTopBar, spriteBottomBar, spriteMainBar, spriteContentBar})
    bar->width = static_cast<int>(std::lround(width + 20));
  bgBarGO->setLocalPosition({-width / 2, barHeight, 0});
}

void BannerFrame::Reset() {
  panelMain->setAlpha(1);
  panelContent->setAlpha(0);
  spriteMask->setAlpha(0);
  mainBarTweener->setValue({0, 0, 0});
  topBarTweener->setValue(middle);
  bottomBarTweener->setValue(middle);
  object().setActive(false);
}

void BannerFrame::open() {
  // Measured at each opening, so a changed screen size is taken up.
  Init();
  object().setActive(true);
  const Vec3 up{0, barOffset, 0};
  play(*mainPanelTweener, 0.0f, 1.0f, FADE_DURATION, 0);
  play(*maskTweener, 0.0f, shade, MASK_FADE_DURATION, 0);
  play(*mainBarTweener, closedBar, openBar, SCALE_DURATION, 0);
  play(*topBarTweener, middle, up, MOVE_DURATION, 0);
  play(*bottomBarTweener, middle, -up, MOVE_DURATION, 0);
  play(*contentPanelTweener, 0.0f, 1.0f, FADE_DURATION, contentDelay);
}

void BannerFrame::close() {
  const Vec3 up{0, barOffset, 0};
  play(*mainBarTweener, openBar, closedBar, SCALE_DURATION, closingDelay);
  play(*topBarTweener, up, middle, MOVE_DURATION, closingDelay);
  play(*bottomBarTweener, -up, middle, MOVE_DURATION, closingDelay);
  play(*contentPanelTweener, 1.0f, 0.0f, FADE_DURATION, 0);
  play(*mainPanelTweener, 1.0f, 0.0f, FADE_DURATION, closingDelay * 3);
}

float BannerFrame::closingTime() const {
  // The bars or the panel may be last: a closingDelay of 0.15 gives max(0.45, 0.6) = 0.6 s, one of
  // 0 gives max(0.3, 0.15) = 0.3 s.
  return std::max(closingDelay + SCALE_DURATION, closingDelay * 3 + FADE_DURATION);
}

Task BannerFrame::ShowString(Ref<engine::Label> label, std::string str, float delay) {
  co_await engine::seconds(delay);
  const auto& clock = engine::Engine::get().clock;
  const double start = clock.time();
  for (size_t shown = 0; shown < str.size();) {
    co_await engine::nextFrame();
    // Goes by time, not by frames: halfway through the 0.3 s, 7 of 15 letters show. The cap at 1
    // makes shown reach the full length, which ends the loop.
    const double part = std::min(1.0, (clock.time() - start) / SHOW_TEXT_TIME);
    shown = static_cast<size_t>(part * static_cast<double>(str.size()));
    label->text = str.substr(0, shown);
  }
}
