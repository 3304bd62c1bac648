// For who waits for replies, each once, and for moments to come. At a logout he is to wait for nothing any
// more, or an old answer would open a battle during a later login.
#pragma once

#include "core/async/HelpDelayer.h"
#include "core/prelude.h"

#include <functional>
#include <memory>

class Waiting {
 public:
  // The next raise of the event goes to this handler, and no other one. Who waited for the event before does
  // so no longer.
  template <class... Args>
  void once(Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> handler) {
    event.removeAll(life_.get());
    event.add(life_.get(), [&event, life = life_.get(), handler = std::move(handler)](Args... args) {
      event.removeAll(life);
      handler(args...);
    });
  }
  void after(float seconds, std::function<void()> action, bool inRealTime = false) {
    HelpDelayer::Instance()->SafeDelayDo(life_.get(), seconds, std::move(action), inRealTime);
  }
  engine::Tracked* untilLogout() const { return life_.get(); }  // owns what else is to end then
  void forgetWaits() { life_ = std::make_unique<Life>(); }

 private:
  struct Life final : engine::Tracked {};
  std::unique_ptr<Life> life_ = std::make_unique<Life>();
};
