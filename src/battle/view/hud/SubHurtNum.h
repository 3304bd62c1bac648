// What one hit did, as it pops off the unit and rises.
#pragma once

#include "battle/combat/HitResult.h"
#include "core/prelude.h"
#include "engine/math/vector.h"

#include <functional>

namespace engine {
class Label;
}

class SubHurtNum : public Component {
 public:
  static constexpr float FLOAT_LIMIT = 0.0185f;
  static Ref<SubHurtNum> Create(Object& parent, std::function<void(SubHurtNum&)> completed);

  Ref<engine::Label> labelNum;

  void Display(const HitResult& hit, bool isHeal, engine::Vec3 position);
  void Reset();

  void onFixedStep() override;

 private:
  float upFloat = 0;  // the next step upward, in the world
  std::function<void(SubHurtNum&)> callback;
};
