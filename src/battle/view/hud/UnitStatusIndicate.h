// A status that a unit gains or loses, as it rises from the unit's tile: icon and name.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <functional>

class Status;
class Unit;

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class UnitStatusIndicate : public Component {
 public:
  static constexpr float FLOAT_LIMIT = 1;
  static constexpr int32_t ICON_SIZE = 40;  // in UI units, beside the name
  static Ref<UnitStatusIndicate> Create(Object& parent);

  Ref<Object> tranIcon, tranContent;  // `tranContent` rises
  Ref<engine::Sprite> spriteBG, spriteIcon1, spriteIcon2;
  Ref<engine::Label> labelName;

  // False without a status or a tile; nothing is to be seen then, and nothing follows.
  bool Show(const Status& src, bool isRemove, const Unit& unit, std::function<void()> completeCB);

  void onFixedStep() override;
  void onLateStep() override;

 private:
  void Reset();

  float upFloat = 0;  // the next step upward
  engine::Vec3 anchorPos{0, 0, 0};
  std::function<void()> onCompleted;
};
