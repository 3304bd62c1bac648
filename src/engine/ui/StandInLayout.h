// Arranges what a screen or a row without a template consists of, so that it can be seen and used before
// anybody has drawn it: line by line, on a sheet of its own.
//
// What the game itself moves stays where it put it.
#pragma once

#include "engine/ui/Widget.h"

#include <unordered_map>

namespace engine {

class StandInLayout : public Component {
 public:
  void onLateStep() override;

 private:
  bool isScreen() const;  // and no part of one
  std::vector<Object*> parts() const;
  void arrange(const std::vector<Object*>& parts);
  void layUnder(Vec2 size);
  void liftPanels();

  size_t count_ = 0;   // of parts that can be seen
  int unsettled_ = 0;  // frames in which parts may still arrange themselves
  std::unordered_map<const Object*, Vec3> places_;
  Ref<Widget> sheet_;
};

}  // namespace engine
