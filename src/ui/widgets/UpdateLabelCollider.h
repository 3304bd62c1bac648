// Keeps the touch area of a label as large as the label, whose size may follow its text.
#pragma once

#include "core/prelude.h"

namespace engine {
class BoxCollider;
class Label;
}  // namespace engine

class UpdateLabelCollider : public Component {
 public:
  void onEnabled() override;
  void onStep() override;

 private:
  Ref<engine::BoxCollider> _col;
  Ref<engine::Label> _lab;
};
