// A plain button for one of the player's robots; a tap chooses it in the garage's list of robots.
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

class ButtonUnit : public BaseCreatable<ButtonUnit> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Button Unit";

  Ref<engine::Label> nameLabel;

  static Ref<ButtonUnit> Create(Object& parent, int64_t uid);
  void onFirstActive() override;

 private:
  int64_t id = 0;
};
