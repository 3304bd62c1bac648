#include "battle/view/actions/AttackAction.h"

#include "battle/combat/DamageArea.h"

COMPONENT(AttackAction)

Ref<AttackAction> AttackAction::Create(int32_t, Unit&, const std::vector<Ref<Object>>&) { return nullptr; }

void AttackAction::Aim() {}
void AttackAction::Fire(int32_t, Ptr<DamageArea>, OnActionCompleted) {}
void AttackAction::Fire(int32_t, Ptr<DamageArea>, OnTargetHit, OnActionCompleted) {}
void AttackAction::Stop() {}
void AttackAction::Reset() {}
