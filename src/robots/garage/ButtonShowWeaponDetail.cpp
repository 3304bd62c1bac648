/*
 * Shows one weapon with its name, icon and level, and opens the tips while it is pressed. Both
 * forms of init end in RealInit: one looks the weapon up among the player's own, the other is
 * handed the instance.
 */
#include "robots/garage/ButtonShowWeaponDetail.h"

#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "robots/garage/WeaponTips.h"
#include "rules/formulas.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonShowWeaponDetail, Weapon1Title, Weapon1Label, Weapon1Icon, lvIcon, pos)

void ButtonShowWeaponDetail::init(int64_t m_weaponID, int32_t m_pos) {
  weaponID = m_weaponID;
  pos = m_pos;
  WI = DataManager::instance()->GetWeaponInsList().first(&WeaponInstance::UID, weaponID);
  RealInit();
}

// Leaves weaponID and pos as they were; the display rests on WI alone.
void ButtonShowWeaponDetail::init(Ptr<WeaponInstance> m_WI) {
  WI = std::move(m_WI);
  RealInit();
}

void ButtonShowWeaponDetail::RealInit() {
  const auto row =
      WI ? DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, WI->weaponID) : nullptr;
  if (Weapon1Label) Weapon1Label->object().setActive(row != nullptr);
  if (Weapon1Icon) Weapon1Icon->object().setActive(row != nullptr);
  // Cleared before the early return, so that an emptied slot does not keep the level of its last
  // weapon.
  showSprite(lvIcon, "");
  if (!row) return;
  // A Loading of 12 puts "(12)" behind the name.
  if (Weapon1Label) Weapon1Label->text = row->Name + "(" + std::to_string(row->Loading) + ")";
  if (Weapon1Icon) {
    Weapon1Icon->sprite = Common::GetWeaponIcon(row->WGroup);
    Weapon1Icon->color = Common::GetWeaponDamageTypeColor(row->Type03);
  }
  showSprite(lvIcon, levelSprite(WI->LV));
}

void ButtonShowWeaponDetail::onPress(bool isPressed) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // Without WeaponTips among the parents, a press makes only the sound.
  const auto tips = componentInParents<WeaponTips>();
  if (tips) isPressed ? tips->show(WI, pos, object().position()) : tips->hide();
}
