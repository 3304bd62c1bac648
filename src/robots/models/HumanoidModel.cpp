/*
 * Builds a robot on a shared skeleton template and fills it part by part. Create makes the
 * skeleton and calls Init, which finds the hand and shield holders that EquipWeapon later hangs
 * weapons on. UpdateModel stitches a part to the skeleton and notes its objects under the part's
 * type. UpdateHolderPos moves the aim target, and onLateStep reads it to lean the spine during an
 * attack.
 */
#include "robots/models/HumanoidModel.h"

#include "core/Common.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/math/angles.h"
#include "engine/view/SkinView.h"
#include "robots/models/RobotAnimDefine.h"

#include <algorithm>
#include <cmath>

COMPONENT(HumanoidModel, holderTarget, holderPin)

Ref<HumanoidModel> HumanoidModel::Create(Object& parent, const std::string& modelName, bool isPreview) {
  const Ref<Object> made = engine::Engine::get().templates.instantiate("FBX/Biped/Robot_Template", &parent);
  made->setLocalScale({1, 1, 1});
  made->setLocalRotation({});
  made->setLocalPosition({0, 0, 0});
  made->rename(modelName);
  made->setLayer(isPreview ? Common::LAYER_DEFAULT : Common::LAYER_UNIT);
  const auto model = made->component<HumanoidModel>();
  model->Init();
  return model;
}

void HumanoidModel::Init() {
  leftWeaponHolder = object().find(WEAPON_HOLDER_L);
  rightWeaponHolder = object().find(WEAPON_HOLDER_R);
  leftShieldHolder = object().find(SHIELD_HOLDER);
}

std::vector<Ref<Object>>* HumanoidModel::GetObjectList(int32_t type) {
  // Types count from 1 and the array from 0: type 2 gives parts[1], while 0 and 5 give null.
  return type >= 1 && type <= 4 ? &parts[static_cast<size_t>(type - 1)] : nullptr;
}

std::vector<Ref<Object>> HumanoidModel::GetAllParts() const {
  std::vector<Ref<Object>> all;
  for (const auto& objects : parts) all.insert(all.end(), objects.begin(), objects.end());
  return all;
}

void HumanoidModel::UpdateModel(Ref<Object> part, int32_t type, const std::string& boostID) {
  auto* objects = GetObjectList(type);
  if (!part || !objects) return;
  Stitch(*part, object(), *objects);
  if (type == Common::RobotPart::Backpack) SetupEngineEffect(*part, boostID);
  // The part goes last, since both the stitching and the boost effect still read from it. The
  // caller's handle is of no use after this.
  part->destroyNow();
}

void HumanoidModel::SetupForPreview() {
  for (const auto& view : object().componentsInChildren<engine::SkinView>(true))
    for (auto& material : view->materials) {
      material = std::make_shared<engine::Material>(*material);  // others share it
      material->useShader("Mobile/Unlit (Supports Lightmap)");
    }
}

void HumanoidModel::EquipWeapon(Object& weaponGO, bool isLeft, bool isShield) {
  // isShield counts only together with isLeft: whatever is not for the left goes to the right
  // hand.
  weaponGO.setParent((isLeft ? isShield ? leftShieldHolder : leftWeaponHolder : rightWeaponHolder).get());
  UnitModel::EquipWeapon(weaponGO, isLeft, isShield);
}

void HumanoidModel::UpdateHolderPos(engine::Vec3 tgtPos) {
  // The world position is set first and the height then changed in local space. If the target
  // lands at a local height of 1, holderTarget ends at 1.35 and holderPin at 0.
  const auto moveTo = [&](Object& pin, auto&& change) {
    pin.setPosition(tgtPos);
    engine::Vec3 local = pin.localPosition();
    change(local.y);
    pin.setLocalPosition(local);
  };
  if (holderPin) moveTo(*holderPin, [](float& height) { height = 0; });
  if (holderTarget) moveTo(*holderTarget, [](float& height) { height += 0.35f; });
}

// Only then: between attacks the target lies anywhere. Every clip sets the spine anew before this.
void HumanoidModel::onLateStep() {
  const auto animator = component<engine::Animator>();
  Object* spine = holderTarget ? object().find(BOOST_ROOT) : nullptr;
  if (!spine || !animator || animator->state() != RobotAnimDefine::ANIM_OVERRIDE_ATTACK) return;
  constexpr float shoulder = 1.16f, most = 35;
  const engine::Vec3 way = holderTarget->localPosition() - engine::Vec3(0, shoulder, 0);
  // The angle above the shoulder's height, in degrees. A target at (0, 2.16, 1) gives the way (0,
  // 1, 1), so 45, which the clamp below cuts to 35; the spine then turns by -35 about x.
  const float up = glm::degrees(std::atan2(way.y, std::hypot(way.x, way.z)));
  spine->setLocalRotation(engine::fromAngles({-std::clamp(up, -most, most), 0, 0}));
}
