#include "battle/view/hud/UnitHPBarManager.h"

COMPONENT(UnitHPBarManager)

void UnitHPBarManager::CreateHPBar(Unit&) {}
void UnitHPBarManager::ShowTargetHP(Unit&, bool) {}
void UnitHPBarManager::ShowHPChangePreview(bool, bool, const FightSituations&) {}
void UnitHPBarManager::HideHPChangePreview() {}
void UnitHPBarManager::StartFightMode(Ref<Unit>, const std::vector<Ref<Unit>>&) {}
void UnitHPBarManager::EndFightMode() {}
