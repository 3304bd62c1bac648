// A plain row for one of the player's parts; a tap chooses it in the garage's list of parts.
#pragma once

#include "robots/garage/PlainItem.h"
#include "ui/panels/BaseCreatable.h"

class ButtonParts : public BaseCreatable<ButtonParts>, public PlainItem {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Button Parts";

  int64_t PartsID = 0;

  static Ref<ButtonParts> Create(Object& parent, int64_t uid, int32_t robot);  // its number, or `unused`
  void onFirstActive() override;
};
