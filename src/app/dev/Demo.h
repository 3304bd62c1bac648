// Lets a developer look through a list of effects.
#pragma once

#include "core/prelude.h"

#include <string>
#include <vector>

namespace engine {
class Button;
class Label;
}  // namespace engine

class Demo : public Component {
 public:
  std::vector<std::string> listEffect;  // templates
  Ref<engine::Button> PRE, NEXT;
  Ref<engine::Label> nameLabel;
  Ref<Object> currentEffect;

  void onFirstActive() override;

 private:
  void show(int32_t step);

  int32_t index = 0;
};
