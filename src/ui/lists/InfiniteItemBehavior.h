// Stands on every row of an InfiniteListPopulator and says what it shows.
#pragma once

#include "core/prelude.h"

namespace engine {
class Collider;
class Widget;
}  // namespace engine
class InfiniteListPopulator;

class InfiniteItemBehavior : public Component {
 public:
  Maybe<engine::Widget> backgroundSprite;  // covers the row; none: the first widget
  Ref<InfiniteListPopulator> listPopulator;
  int32_t itemNumber = 0;     // its place among the list's rows
  int32_t itemDataIndex = 0;  // of what it shows; in an endless list it may lie beyond the count
  int32_t realDataIndex = 0;  // within the count
  Ref<engine::Collider> thisCollider;
  bool isVisible = false;  // when it was last checked
  bool Inited = false;     // it has been filled before

  void CheckVisibilty() { isVisible = verifyVisibility(); }
  bool verifyVisibility() const;

  void onFirstActive() override;
};
