// Three rewards side by side, each with its name. The whole tile answers a tap.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/panels/BaseCreatable.h"

#include <array>

class VecButtonItem : public BaseCreatable<VecButtonItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/VecButtonItem";
  static constexpr size_t perRow = 3;

  std::vector<Ref<engine::Button>> tiles;
  std::vector<Ref<ButtonGiftItem>> icons;
  std::vector<Ref<engine::Label>> names;

  // The tiles without a reward are not seen.
  void show(const std::array<Vector3L, perRow>& rewards, const std::function<void(const Vector3L&)>& onClick);

  void OninitDo() override;
};
