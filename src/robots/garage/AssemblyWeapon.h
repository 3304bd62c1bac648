// The garage's list of weapons for a robot's three slots, between which its tabs switch.
#pragma once

#include "engine/ui/Label.h"
#include "robots/garage/AssemblyItems.h"

class FloatWeaponDetail;

class AssemblyWeapon : public AssemblyItems {
 public:
  enum class WeaponEnum { None, Weapon1, Weapon2, Weapon3 };

  WeaponEnum m_WEnum = WeaponEnum::Weapon1;
  Ref<Object> LeftDetainPar, _preview_detailPar;  // where the sheets of the chosen and the held weapon stand
  Ref<engine::Label> WeaponLoadLabel;
  Ref<engine::Sprite> WeaponLoadBG;
  std::vector<Ref<Object>> tabMarks;  // the open slot's is seen

  void init(Ptr<RobotInstance> working, WeaponEnum slot);
  void onWeapon1Click() { changeSlot(WeaponEnum::Weapon1); }
  void onWeapon2Click() { changeSlot(WeaponEnum::Weapon2); }
  void onWeapon3Click() { changeSlot(WeaponEnum::Weapon3); }

 protected:
  ButtonAssemblyItem::itemType type() const override { return ButtonAssemblyItem::itemType::weapon; }
  std::vector<int64_t> getSortedList() const override;
  void openSorting() override;
  bool isAway(int64_t uid) const override;
  void showModel() override;
  void showDetail() override;
  void preview(bool isShown, int64_t uid) override;
  void apply() override;

 private:
  void changeSlot(WeaponEnum slot);
  void updateLoad();

  Ref<FloatWeaponDetail> new_detail, preview_detail;
};
