// One handler for a row of buttons, which is told which of them was clicked.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <vector>

namespace engine {
class Button;
}

class ButtonsCallback : public Component {
 public:
  using Callback = std::function<void(const Ref<engine::Button>& button, int32_t index)>;

  void setDeletegates(const std::vector<Ref<engine::Button>>& buttons, Callback cb);
  void AddSingleButton(const Ref<engine::Button>& button, int32_t index);

 private:
  Callback mainCB;  // the last one given holds for all
};
