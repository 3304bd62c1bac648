// A stronghold from near: who holds it and who stays there, and which teams can be sent or attack.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class BFStronghold;

class BFStrongholdControlPanel : public OnePerScene<BFStrongholdControlPanel> {
 public:
  using OnStrongholdControlHide = std::function<void()>;

  bool isShow = false;  // also while it closes

  void Show(bool preview, const Ref<BFStronghold>& sh,
            OnStrongholdControlHide cb);  // when the player closes it
  void Hide();                            // nobody is called back
};
