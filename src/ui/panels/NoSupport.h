// Says over a unit's row why it cannot take part.
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

class NoSupport : public BaseCreatable<NoSupport> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/no Support";
  Ref<engine::Label> titleLabel;

  Ref<NoSupport> setLabel(const std::string& text) {
    titleLabel->text = text;
    return this;
  }
};
