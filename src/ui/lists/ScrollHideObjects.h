// Hides arrows and hints while a list is dragged.
#pragma once

#include "core/prelude.h"

namespace engine {
class ScrollView;
}

class ScrollHideObjects : public Component {
 public:
  Ref<engine::ScrollView> infList;
  std::vector<Ref<Object>> GOsNeedToHide;

  void onFirstActive() override;

 private:
  void show(bool shown);
};
