// A sight that closes over one unit, and stays over that point of the map while the camera moves.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <functional>

class Unit;

namespace engine {
class Animator;
}

class TargetLock : public Component {
 public:
  using Callback = std::function<void(TargetLock& sight)>;  // it has locked
  static Ref<TargetLock> Create(Object& parent, Callback cb);

  Maybe<engine::Animator> animator;
  Ref<Unit> anchorUnit;  // none while it is idle

  void Show(Unit& u);
  void Hide();
  void OnAnimCompleted();  // called by its clip

  void onLateStep() override;

 private:
  void Init(Callback cb);

  Callback callBack;
  engine::Vec3 anchorPos{0, 0, 0};
};
