// The top of a tree of widgets. It scales them so that the height of the screen is always the same number of
// UI units; the width follows the screen's shape. Its camera is orthographic, with a size of 1.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class UiRoot : public Component {
 public:
  static constexpr float standardHeight = 640;

  float height = standardHeight;  // UI units from the bottom of the screen to its top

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
