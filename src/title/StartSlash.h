// The logos that cover the title until it can be shown.
#pragma once

#include "ui/panels/BaseCreatable.h"

class TweenSqueen;

class StartSlash : public BaseCreatable<StartSlash> {
 public:
  static constexpr auto prefabPath = "prefabs/Title/SuperTalmar";
  Ref<TweenSqueen> tws;  // the sequence; each group of its switcher is a logo

  void onFirstActive() override;
};
