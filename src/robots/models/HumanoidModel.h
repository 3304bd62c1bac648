// A robot of four parts on a skeleton, with weapons in its hands.
//
// While it attacks, its upper body leans to where it aims.
#pragma once

#include "robots/models/UnitModel.h"

#include <array>

#define HUMANOID_SPINE "BoneRoot/Bip01/Bip01 Pelvis/Bip01 Spine/Bip01 Spine1"
#define HUMANOID_ARM(side)                                                                              \
  HUMANOID_SPINE "/Bip01 Spine2/Bip01 Neck/Bip01 " side " Clavicle/Bip01 " side " UpperArm/Bip01 " side \
                 " Forearm"

class HumanoidModel : public UnitModel {
 public:
  static constexpr const char* BOOST_ROOT = HUMANOID_SPINE;
  static constexpr const char* WEAPON_HOLDER_L = HUMANOID_ARM("L") "/Bip01 L Hand";
  static constexpr const char* WEAPON_HOLDER_R = HUMANOID_ARM("R") "/Bip01 R Hand";
  static constexpr const char* SHIELD_HOLDER = HUMANOID_ARM("L");

  static Ref<HumanoidModel> Create(Object& parent, const std::string& modelName, bool isPreview);
  void Init();

  std::vector<Ref<Object>>* GetObjectList(int32_t type);  // of a Common::RobotPart; null for none
  std::vector<Ref<Object>> GetAllParts() const override;
  void UpdateModel(Ref<Object> part, int32_t type, const std::string& boostID) override;
  void SetupForPreview() override;
  void EquipWeapon(Object& weaponGO, bool isLeft, bool isShield) override;
  void UpdateHolderPos(engine::Vec3 tgtPos) override;
  std::string GetBoostRootPath() const override { return BOOST_ROOT; }

  // Where it aims, and the place on the ground below.
  Maybe<Object> holderTarget, holderPin;

  void onLateStep() override;  // after the animator's

 private:
  Ref<Object> leftWeaponHolder, rightWeaponHolder, leftShieldHolder;
  std::array<std::vector<Ref<Object>>, 4> parts;  // upper body, lower body, arms, backpack
};

#undef HUMANOID_SPINE
#undef HUMANOID_ARM
