// Makes ready what a story needs, for a developer who begins with the story scene: it can stand in a scene of
// its own, before that.
#pragma once

#include "core/prelude.h"

class avgloadScene : public Component {
 public:
  void onCreated() override;
};
