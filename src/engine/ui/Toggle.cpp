#include "engine/ui/Toggle.h"

#include "engine/core/Engine.h"

namespace engine {
namespace {

struct Toggles {
  std::vector<Ref<Toggle>> enabled;
};

}  // namespace

COMPONENT(Toggle, group, canBeNone, startsOn, mark, onChangeCalls, set)

void Toggle::onCreated() {
  on_ = startsOn;
  show();
}
void Toggle::onEnabled() { module<Toggles>().enabled.emplace_back(this); }
void Toggle::onDisabled() { std::erase(module<Toggles>().enabled, Ref<Toggle>(this)); }

Ref<Toggle> Toggle::active(int group) {
  for (const auto& toggle : module<Toggles>().enabled)
    if (toggle->group == group && toggle->on_) return toggle;
  return {};
}

void Toggle::set(bool on) {
  if (on == on_ || (!on && group != 0 && !canBeNone)) return;
  if (on && group != 0)
    for (const auto& other : std::vector(module<Toggles>().enabled))
      if (other && other != this && other->group == group && std::exchange(other->on_, false)) {
        other->show();
        other->toggled.raise(false);
      }
  on_ = on;
  show();
  for (const Call& call : std::vector(onChangeCalls)) call.run();
  toggled.raise(on);
}

void Toggle::show() {
  if (mark) mark->setAlpha(on_ ? 1 : 0);
}

}  // namespace engine
