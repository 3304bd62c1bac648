// One of the boxes of a blueprint: which kind of part, or weapon, comes out of it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class ButtonGiftItem;
struct DropItem;

class PartBox : public Component {
 public:
  Ref<engine::Sprite> ground, Placeholder;
  Ref<engine::Label> NameLabel;
  Ref<Object> selected;      // the tick
  Ref<ButtonGiftItem> Item;  // what is sure to come, where that is known
  Event<> tapped;

  void show(const std::string& name, const char* placeholder, const Ptr<DropItem>& sure);
  void select(bool isChosen) const;

  void onFirstActive() override;
};
