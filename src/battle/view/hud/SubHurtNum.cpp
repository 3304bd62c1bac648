/*
 * Pops up the result of one hit as a label and lifts it by growing steps. Create hands it over
 * hidden, Display starts it, and onFixedStep raises it until it calls back and hides itself again.
 */
#include "battle/view/hud/SubHurtNum.h"

#include "battle/view/hud/HurtNum.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"

COMPONENT(SubHurtNum, labelNum)

Ref<SubHurtNum> SubHurtNum::Create(Object& parent, std::function<void(SubHurtNum&)> completed) {
  const auto one = GetOrAddComponent<SubHurtNum>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/HurtNum/Hurt Sub Num", &parent));
  one->callback = std::move(completed);
  one->Reset();
  return one;
}

void SubHurtNum::Reset() {
  upFloat = 0;
  object().setLocalPosition({0, 0, 0});
  object().setActive(false);
}

void SubHurtNum::Display(const HitResult& hit, bool isHeal, engine::Vec3 position) {
  constexpr engine::Color white{}, green{0, 1, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1};
  upFloat = 0;
  object().setActive(true);
  object().setLocalPosition(position);
  labelNum->text =
      hit.isMiss ? Localize::Get("[MISS]") : std::to_string(hit.realDamage) + (hit.isCri ? "!" : "");
  // A miss outranks a critical, which outranks a heal, so a critical heal is yellow.
  labelNum->color = hit.isMiss ? white : hit.isCri ? yellow : isHeal ? green : white;
  HurtNum::pop(&object());
}

// Ever faster.
void SubHurtNum::onFixedStep() {
  // Reached after 50 moves (50 * 0.000375 = 0.01875), about 0.46 units up. Reset follows the
  // callback, so a Display from within it would be undone.
  if (upFloat >= FLOAT_LIMIT) {
    callback(*this);
    return Reset();
  }
  object().setPosition(object().position() + engine::Vec3(0, upFloat, 0));
  upFloat += 0.000375f;
}
