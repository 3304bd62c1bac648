/*
 * Finds one of the player's point rows in the store's list and reads its value.
 */
#include "data/store/PointCommon.h"

#include "data/store/DataManager.h"
#include "wire/battle/rankings.h"
#include "wire/player/account.h"

Ptr<Point> PointCommon::getPointByID(PointIDType ptype, PointOwnerType ownerTp) {
  auto store = DataManager::instance();
  auto account = store->accountData();
  if (!store->DataPatched() || !account) return nullptr;
  return store->GetPointInsList().first([&](const Point& point) {
    return point.ID == ptype && point.OwnerUID == account->UID && point.OwnerType == ownerTp;
  });
}

// `def` covers unpatched data and a missing account as well as a missing row; a row holding 0
// gives 0.
int64_t PointCommon::getPointByIdDef(int64_t def, PointIDType ptype, PointOwnerType ownerTp) {
  auto point = getPointByID(ptype, ownerTp);
  return point ? point->Value : def;
}
