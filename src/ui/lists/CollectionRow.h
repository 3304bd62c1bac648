// Three things of the collection side by side.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Button;
}

class CollectionRow : public BaseCreatable<CollectionRow> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/CollectionRow";
  Ref<engine::Button> btn1, btn2, btn3;
};
