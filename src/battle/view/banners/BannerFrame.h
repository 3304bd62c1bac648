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
  // What sets one banner apart from the others.
  float barOffset = 121;       // how far the thin bars slide apart
  float barHeight = 0;         // of the bars' middle over that of the screen
  float shade = 70 / 255.0f;   // over the map
  float contentDelay = 0.3f;   // after which the content appears
  float closingDelay = 0.15f;  // after which the bars close; 0: all of it goes together
  float closingTime() const;

  Ref<engine::Widget> spriteMask;  // over the whole screen
  Ref<engine::Panel> panelMain, panelContent;
  Ref<engine::Sprite> spriteTopBar, spriteBottomBar, spriteMainBar, spriteContentBar;
  Ref<Object> bgBarGO;
  Ref<engine::TweenScale> mainBarTweener;
  Ref<engine::TweenPosition> topBarTweener, bottomBarTweener;
  Ref<engine::TweenAlpha> maskTweener, contentPanelTweener, mainPanelTweener;

  void open();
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
