// What the plain rows of a part and of a weapon have in common: a name, a grade, and the number of the robot
// that carries the thing.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class PlainItem {
 public:
  static constexpr int32_t unused = -1;

  Ref<engine::Label> nameLabel, UnitNo;
  Ref<engine::Sprite> statusSprite, RareBG;

  virtual ~PlainItem() = default;
  void setUsed(bool isUsed, int32_t robot);

 protected:
  void show(const std::string& name, int32_t rare, int32_t robot);
};
