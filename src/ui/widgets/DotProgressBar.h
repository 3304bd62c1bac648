// The dots under a paged view: one for each page, the current one marked.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

namespace engine {
class Grid;
}

class DotProgressBar : public Component {
 public:
  static constexpr const char* UI_SELECTED_ICON = "UI_shops_btn04";
  static constexpr const char* UI_UNSELECTED_ICON = "UI_shops_btn03";

  Ref<engine::Grid> grid;

  void Init(int32_t index, int32_t length);
  void setIdx(int32_t index);
  void DestroyGrid();
  static void DestroyChildren(const Object& transform);

 private:
  std::vector<Ref<engine::Sprite>> dotsList;
};
