/*
 * Fills a fresh stat sheet with fixed values, 1000 HP on normal ground for a humanoid, and adds
 * one weapon for each row in the order given.
 */
#include "tests/battle/armedSheet.h"

Ptr<UnitInfo> armedSheet(const std::vector<WeaponDSData>& weapons, int32_t move) {
  const auto sheet = make<UnitInfo>();
  sheet->baseHp = sheet->hp = 1000;
  sheet->baseMove = sheet->move = move;
  sheet->landform = static_cast<int32_t>(Common::Landform::Normal);
  sheet->actionType = static_cast<int32_t>(Common::ActionType::Humanoid);
  for (const WeaponDSData& row : weapons) {
    const auto& weapon = sheet->weaponInfos.emplace_back(make<WeaponInfo>());
    weapon->dsData = make(row);
    // Counted after the weapon was added, so the first has index 0.
    weapon->wIndex = static_cast<int32_t>(sheet->weaponInfos.size() - 1);
    weapon->wID = row.ID;
    weapon->isHeal = row.Type03 == Common::DamageType::Heal;
    weapon->isCombat = row.Type02 == Common::WeaponType::Combat;
  }
  return sheet;
}
