// A marker that a scene can put at a point, or hang under an object.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

class SelectionIndicator : public Component {
 public:
  engine::Vec3 offset{0, 0, 0};

  void Show(engine::Vec3 pos);
  void Show(Object& follow);
  void Hide(bool unlink = true);

  void onCreated() override { Hide(); }
};
