// A choice in the list of places to which expeditions go: a zone at war, or a chapter of those that have
// nothing to do with it.
#pragma once

#include "core/containers/Pair.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

namespace engine {
class Button;
}
struct ExpeditionChapterDS;
struct WarLocalDS;

class OneAreaSelect : public BaseCreatable<OneAreaSelect> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneAreaSelect";
  using Place = Pair<Ptr<WarLocalDS>, Ptr<ExpeditionChapterDS>>;  // either may be null

  Ref<engine::Button> SelectButton;

  Place gData;
  std::function<void(const Place&)> onClickCB;

  void setup(const Place& place);

  void onFirstActive() override;
};
