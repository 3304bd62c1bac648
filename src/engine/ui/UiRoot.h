// The top of a tree of widgets. It scales them so that every screen has room for the same picture: at least
// 1136 UI units wide and 640 high. A wider screen shows more at its sides, a narrower one above and below.
// Its camera is orthographic, with a size of 1.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class UiRoot : public Component {
 public:
  static constexpr Vec2 standardRoom{1136, 640};

  Vec2 room = standardRoom;  // in UI units: the screen has no less of either

  Vec2 size() const;  // of the screen, in UI units
  float unitsPerPixel() const;
  static Vec2 sizeAbove(const Object& object);  // of the root above it, or of a standard one
  static float unitsPerPixelAbove(const Object& object);

  Event<> resized;

  void onCreated() override;

 private:
  void fit();
};

}  // namespace engine
