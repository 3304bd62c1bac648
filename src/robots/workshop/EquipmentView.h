// Shows a part or weapon: its picture in the frame of its grade, its name and its marks. A template leaves
// out what it has no room for.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rules/Equipment.h"

class EquipmentView : public Component {
 public:
  Ref<engine::Picture> Icon;
  Maybe<engine::Sprite> BG, rankSprite, LevelSprite, ReformSprite;
  Maybe<engine::Label> NameLabel;

  void show(const Equipment& item, int32_t level);
  void show(const Equipment& item) { show(item, item.LV); }
};
