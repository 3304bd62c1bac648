// One thing to do later, for somebody: it is skipped once he is gone.
//
// It is written as the handlers of an `Event` are: {this, &Shop::buy}, {this, [this] { buy(); }} or
// &GameMain::killApp. Boxes and dialogs take such ones, since they outlive the screens that open them.
#pragma once

#include "engine/core/Event.h"

class OwnedAction {
 public:
  OwnedAction() = default;
  OwnedAction(std::nullptr_t) {}
  template <class... Handler>
  requires(requires(engine::Event<> event, Handler... handler) { event.add(handler...); })
      OwnedAction(Handler... handler) {
    handler_.add(std::move(handler)...);
  }

  void operator()() const { handler_.raise(); }
  explicit operator bool() const { return !handler_.empty(); }

 private:
  engine::Event<> handler_;
};
