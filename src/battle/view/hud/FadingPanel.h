// A panel that fades in and out, and is switched off while it is away. What it shows goes at once when it
// begins to fade out.
#pragma once

#include "core/prelude.h"

namespace engine {
class TweenAlpha;
}

class FadingPanel : public Component {
 public:
  Maybe<Object> content;  // none: everything fades along

  Event<bool> ended;  // true: it is in

  void open();
  void close();

  void onCreated() override;

 private:
  Ref<engine::TweenAlpha> tweener;  // of the same object
};
