/*
 * Makes a row from an owned weapon: PlainItem::show fills what it shares with parts, and Create
 * adds the level and the group icon in the colour of its damage type. Taps go to the
 * AssemblyWeapon of the open garage.
 */
#include "robots/garage/ButtonWeapon.h"

#include "engine/ui/Button.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyWeapon.h"
#include "rules/formulas.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonWeapon, nameLabel, UnitNo, statusSprite, RareBG, LevelSprite, groupSprite)

Ref<ButtonWeapon> ButtonWeapon::Create(Object& parent, int64_t uid, int32_t robot) {
  const auto row = BaseCreatable::Create(parent);
  row->weaponID = uid;
  const auto weapon = ownedWeapon(uid);
  // The row is returned even when the weapon is not found; it then carries only its id.
  if (!weapon) return row;
  row->show(weapon.row->Name, weapon.row->Rare, robot);
  showSprite(row->LevelSprite, levelSprite(weapon.item->LV));
  showSprite(row->groupSprite, Common::GetWeaponIcon(weapon.row->WGroup));
  row->groupSprite->color = Common::GetWeaponDamageTypeColor(weapon.row->Type03);
  return row;
}

void ButtonWeapon::onFirstActive() {
  component<engine::Button>()->clicked.add(
      this, [this] { AssemblyPanel::instance->m_assemblyWeapon->onItemClick(weaponID); });
}
