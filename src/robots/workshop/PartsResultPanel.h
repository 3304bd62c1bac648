// What has become of a part or weapon: its figures before and after an enhancement, with a stamp for success
// or failure, or those of what was built.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

class AssemblyDetail;
class AssemblyWeaponDetail;
class EquipmentView;
struct Equipment;

class PartsResultPanel : public Component {
 public:
  enum Result : uint8_t { failure = 0, success = 1, production = 11 };

  Ref<engine::Label> Title;
  Ref<EquipmentView> Result;
  Ref<engine::Grid> PartArea, WeaponArea;  // the figures; one of them is seen
  Ref<AssemblyDetail> oldPartDetail, newPartDetail;
  Ref<AssemblyWeaponDetail> oldWeaponDetail, newWeaponDetail;
  Ref<engine::Picture> ResultTexture;                 // the stamp; its tweens bring it in
  Ref<engine::Button> buttonConfirm, buttonBackward;  // both lead on

  void setDetail(const Equipment& item, int32_t levelBefore, uint8_t result);

  void onFirstActive() override;

 private:
  void leave();
  void showStamp(uint8_t result) const;
};
