// What a bracket of ranks earns, and the score that it takes by now. It stands on the arena's row.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Label;
}
struct EventReward;

class OneRankReward : public BaseCreatable<OneRankReward> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneRankReward";

  Ref<engine::Label> SCRCaption, SCRLabel;

  void setup(const Ptr<EventReward>& bracket);  // null: nothing is paid

  void OninitDo() override;
};
