// Marks one unit on the ground that a weapon can reach or will hit, and lets its tile take taps.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Material.h"

#include <string>

class GroundMark;
class TileNode;
struct ValidTarget;

class ActionTarget : public Component {
 public:
  static constexpr float OFFSET_Y = 0.09f;  // above the unit's place
  static Ref<ActionTarget> Create(Object& parent);

  Ref<GroundMark> targetGO;
  Ref<TileNode> location;  // whose taps it switches

  // All markers are drawn with one `material`, over the other marks on the ground; the first one makes it.
  void Setup(const ValidTarget& tgt, const std::string& texture, engine::MaterialPtr& material);
  void Show(bool isShow);
};
