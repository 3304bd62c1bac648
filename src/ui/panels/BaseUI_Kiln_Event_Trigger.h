// Tells what `Create` has made that its object is gone. It is a component of its own, so that screens may
// have their own `onDestroyed`.
#pragma once

#include "ui/panels/BaseCreatable.h"

class BaseUI_Kiln_Event_Trigger : public Component {
 public:
  void setBase(Creatable& obj) { base = &obj; }
  void forget() { base = nullptr; }

  void onDestroyed() override {
    if (base) base->OnDestroyDo();
  }

 private:
  Creatable* base = nullptr;  // no Ref, which reads null by then
};
