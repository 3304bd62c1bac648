// A criterion to choose in the sort dialog.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

class OneSortItem : public BaseCreatable<OneSortItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Sort/OneSortItem";
  Ref<engine::Button> Btn;
  Ref<engine::Label> TitleLabel;
};
