// The base of what a scene has one of: a manager, a panel, a banner.
//
//   class CameraControl : public OnePerScene<CameraControl> { ... };
//   CameraControl::instance->Shake();
//
// `instance` reads null before the scene has made it, and again once it is gone.
#pragma once

#include "core/prelude.h"

template <class T>
class OnePerScene : public Component {
 public:
  static inline Ref<T> instance;

  void onCreated() override { instance = static_cast<T*>(this); }
};
