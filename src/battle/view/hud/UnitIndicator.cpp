#include "battle/view/hud/UnitIndicator.h"

COMPONENT(UnitIndicator)

Ref<UnitIndicator> UnitIndicator::Create(Object& parent, Unit&) {
  return Object::make("Unit Indicator", &parent)->add<UnitIndicator>();
}
void UnitIndicator::SetActive(bool b) { object().setActive(b); }
