/*
 * Hangs a loaded part whole below the model, with no stitching to joints, then lists the objects
 * that carry its skinned meshes and looks up the control that does the aiming. Points to aim at
 * are passed on to that control, which turns the joints in its own step.
 */
#include "robots/models/TurretModel.h"

#include "core/Common.h"
#include "engine/view/SkinView.h"
#include "robots/models/TurretControl.h"

COMPONENT(TurretModel)

Ref<TurretModel> TurretModel::Create(Object& parent, const std::string& modelName) {
  const Ref<Object> made = Object::make(modelName, &parent);
  made->layer = Common::LAYER_UNIT;
  return made->add<TurretModel>();
}

void TurretModel::UpdateModel(Ref<Object> part, int32_t, const std::string&) {
  if (!part) return;
  part->setParent(&object(), Object::Keep::local);
  part->setLayer(Common::LAYER_UNIT);
  UpdateParts(*part);
  turret = object().componentInChildren<TurretControl>(true);
}

void TurretModel::UpdateParts(const Object& part) {
  parts.clear();
  for (const auto& view : part.componentsInChildren<engine::SkinView>(true)) parts.push_back(&view->object());
}

// The new parent comes first, because the base class then zeroes position and rotation relative to
// it.
void TurretModel::EquipWeapon(Object& weaponGO, bool isLeft, bool isShield) {
  weaponGO.setParent(&object());
  UnitModel::EquipWeapon(weaponGO, isLeft, isShield);
}

void TurretModel::UpdateHolderPos(engine::Vec3 tgtPos) {
  if (turret) turret->SetupTargetPosition(tgtPos);
}
