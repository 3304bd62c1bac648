// What the battle's full-width banners share: the map darkens, a bar opens between two thin ones that slide
// apart, and its content appears.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"

#include <string>

namespace engine {
class Label;
class Panel;
class Sprite;
class TweenAlpha;
class Widget;
}  // namespace engine

class BannerFrame : public Component {
 public:
  static constexpr float BAR_POS_Y_OFFSET = 121;
  static constexpr float closingTime = 0.6f;

  Ref<engine::Widget> spriteMask;  // over the whole screen
  Ref<engine::Panel> panelMain, panelContent;
  Ref<engine::Sprite> spriteTopBar, spriteBottomBar, spriteMainBar, spriteContentBar;
  Ref<Object> bgBarGO;
  Ref<engine::TweenScale> mainBarTweener;
  Ref<engine::TweenPosition> topBarTweener, bottomBarTweener;
  Ref<engine::TweenAlpha> maskTweener, contentPanelTweener, mainPanelTweener;

  void open();  // from 0.3 s on the content is there
  void close();
  void Reset();  // hidden, with the end of all that it runs

  // From the first to the second value, in game time, as all of a banner.
  template <class Tween, class T>
  static void play(Tween& tween, T from, T to, float duration, float delay) {
    tween.gameTime = true;
    tween.from = from;
    tween.to = to;
    tween.duration = duration;
    tween.delay = delay;
    tween.restart(true);
  }
  // Letter by letter.
  static Task ShowString(Ref<engine::Label> label, std::string str, float delay);

 private:
  void Init();  // as wide as the screen
};
