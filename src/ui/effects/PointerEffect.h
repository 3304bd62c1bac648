// Marks every new touch on the screen, and tells where it is. The title screen makes it; it stays for the
// whole run.
#pragma once

#include "core/async/Singleton.h"

namespace engine {
struct Touch;
}

class PointerEffect : public Singleton<PointerEffect> {
 public:
  static inline Event<engine::Vec2> OnTouchOrClick;  // in pixels

  void onCreated() override;

 private:
  void onTouch(const engine::Touch& touch);
  static void createPointer(engine::Vec2 position);
};
