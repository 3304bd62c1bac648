// A flash that a template can lay over one of its pictures: it grows and fades.
#pragma once

#include "core/prelude.h"

class OrderIconEffect : public Component {
 public:
  void PlayEffect();
  void StopEffect();

  void onCreated() override { StopEffect(); }
};
