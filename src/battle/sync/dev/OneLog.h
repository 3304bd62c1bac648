// A row of the battle's trace.
#pragma once

#include "battle/sync/dev/BattleTracer.h"
#include "ui/panels/BaseCreatable.h"

namespace engine {
class Label;
}

class OneLog : public BaseCreatable<OneLog> {
 public:
  static constexpr auto prefabPath = "prefabs/Debug/OneLog";

  Ref<engine::Label> timeLabel, idLabel, unitIdLabel, msgLabel;

  // Writes all four labels each time, so a row can be filled again with another entry and keeps
  // nothing of the last.
  void Setup(const BattleTracer::logins& entry);
};
