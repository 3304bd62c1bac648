#include "robots/models/UnitModel.h"

COMPONENT(UnitModel)

void UnitModel::UpdateModel(Ref<Object>, int32_t, const std::string&) {}
void UnitModel::SetupForPreview() {}
void UnitModel::EquipWeapon(Object& weaponGO, bool, bool) {
  weaponGO.setParent(&object(), Object::Keep::local);
}
void UnitModel::UpdateHolderPos(engine::Vec3) {}

void UnitModel::ShowEngineEffect(bool) {}
void UnitModel::ShowShadow(bool) {}
