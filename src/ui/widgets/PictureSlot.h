// Stands beside a Picture whose texture comes later: it hides the picture, asks, and shows the newest answer
// alone.
//
//   PictureSlot::of(portrait)->show([pilot](PictureSlot::Answer answer) { loadPortrait(pilot, answer); });
//
// So a row that is filled anew never ends with the picture of the entry before. The answer may come within
// the call.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

#include <functional>

class PictureSlot : public Component {
 public:
  enum class Size {
    fixed,    // that of the widget
    natural,  // that of the texture
    byWidth   // the widget's width; the height follows the texture's shape
  };
  Size size = Size::fixed;

  static Ref<PictureSlot> of(const Ref<engine::Picture>& picture);  // its own, made when it has none

  // Null: there is none, and nothing is shown. Returns whether the slot has still waited for it.
  using Answer = std::function<bool(engine::TexturePtr)>;
  void show(const std::function<void(Answer)>& ask);
  void show(engine::TexturePtr texture);
  void clear();  // nothing, whatever is still on its way

 private:
  int asked_ = 0;
};
