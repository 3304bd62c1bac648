/*
 * A write to `isOn` lands in take(), which stores the value, shows it, switches off the rest of
 * the group and then tells the handlers. The group is found through the list of active toggles, so
 * a disabled one neither counts nor is switched off.
 */
#include "engine/ui/Toggle.h"

#include "engine/core/ActiveList.h"

namespace engine {
COMPONENT(Toggle, group, canBeNone, mark, tinted, onColor, offColor, onChangeCalls, isOn)

void Toggle::onEnabled() { module<ActiveList<Toggle>>().add(*this); }
void Toggle::onDisabled() { module<ActiveList<Toggle>>().remove(*this); }

Ref<Toggle> Toggle::active(int group) {
  for (const auto& toggle : module<ActiveList<Toggle>>().all())
    if (toggle->group == group && toggle->isOn) return toggle;
  return {};
}

std::vector<Ref<Toggle>> Toggle::others() const {
  std::vector<Ref<Toggle>> others;
  for (const auto& toggle : module<ActiveList<Toggle>>().all())
    if (group != 0 && toggle != this && toggle->group == group && toggle->isOn) others.push_back(toggle);
  return others;
}

void Toggle::take(bool& held, bool wanted) {
  const bool staysOn = !wanted && group != 0 && !canBeNone && others().empty();
  // Before creation a value is only stored, without group rules or handlers.
  if (isCreated() && (wanted == held || staysOn)) return;
  // Must precede the loop over others(): each of them then finds this one on, and so may go off
  // even without `canBeNone`.
  held = wanted;
  if (!isCreated()) return;
  show();
  const Ref<Toggle> self = this;  // a handler may close the screen
  if (wanted)
    for (const auto& other : others())
      if (other) other->isOn = false;
  if (self)
    for (const Call& call : std::vector(onChangeCalls)) call.run();
  if (self) toggled.raise(wanted);
}

void Toggle::show() {
  if (mark) mark->setAlpha(isOn ? 1 : 0);
  for (const Ref<Widget>& part : tinted)
    if (part) part->color = isOn ? onColor : offColor;
}

}  // namespace engine
