// What selling and feeding would bring and cost, as the screens show it before they ask the server.
#include "data/store/DataManager.h"
#include "rules/Equipment.h"
#include "rules/enhancing.h"
#include "rules/formulas.h"
#include "wire/master/pilots.h"
#include "wire/master/workshop.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"

#include <algorithm>

namespace Common {
namespace {

// An owned pilot with its master row; both or neither.
struct OwnedPilot {
  Ptr<PilotInstance> pilot;
  Ptr<PilotDSData> row;
};

// The master row hangs on the pilot's `pilotID`, so a pilot whose row is missing comes back empty
// as well. Callers may therefore test either half and then dereference the other.
OwnedPilot ownedPilot(int64_t uid) {
  auto store = DataManager::instance();
  auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, uid);
  if (!pilot) return {};
  auto row = store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID);
  return row ? OwnedPilot{pilot, row} : OwnedPilot{};
}

// The member pointer picks the resource column, so one lookup serves both resources. The cost row
// comes from the item's `UpLVCostID`, and its amount goes through `saleReturns` with the rarity. A
// missing item or cost row gives 0.
int32_t returnedResource(int64_t itemUID, bool isPart, int32_t PartUpLvDS::*resource) {
  auto item = equipment(isPart, itemUID);
  if (!item) return 0;
  auto cost = DataManager::instance()->GetPartUpLvDataList().first(&PartUpLvDS::ID, item->UpLVCostID);
  return cost ? saleReturns((*cost).*resource, item->Rare) : 0;
}

}  // namespace

int32_t GetSellPilotPrice(int64_t pilotUID) {
  auto [pilot, row] = ownedPilot(pilotUID);
  return pilot ? GetSellPilotPrice(*pilot, *row) : 0;
}

// Only a normal pilot's price depends on his level: LV 10 at rarity 3 gives (100 + 100) * (18 + 2)
// = 4000. At the same rarity an exp pilot brings 19 * 250 = 4750 and an overLimit one 16000.
int32_t GetSellPilotPrice(const PilotInstance& pilot, const PilotDSData& row) {
  int32_t rare = row.Rare;
  switch (PilotType{row.Type}) {
    case PilotType::normal:
      return (10 * pilot.LV + 100) * (2 * rare * rare + 2);
    case PilotType::exp:
      return (2 * rare * rare + 1) * 250;
    case PilotType::overLimit:
      return 4000 * rare + 4000;
    case PilotType::GrowWash:
      return 1;
    default:
      return 0;
  }
}

int32_t GetSellPilotItemCnt(int64_t pilotUID) {
  auto [pilot, row] = ownedPilot(pilotUID);
  return row ? row->SellItemCount : 0;
}

int32_t GetSellItemItemCnt(int64_t itemUID, bool isPart) {
  auto item = equipment(isPart, itemUID);
  return item ? item->SellItemCount : 0;
}

int32_t GetSellItemResourceC(int64_t itemUID, bool isPart) {
  return returnedResource(itemUID, isPart, &PartUpLvDS::ResourceC);
}

int32_t GetSellItemResourceS(int64_t itemUID, bool isPart) {
  return returnedResource(itemUID, isPart, &PartUpLvDS::ResourceS);
}

// Dividing last keeps the rounding to one step: rarity 3, level 20 and material level 10 give 365
// * 30 * 150 / 1000 = 1642.
int32_t GetUpgradePilotPrice(int32_t targetRare, int32_t targetLv, int32_t materialLv) {
  return (80 * targetRare + 125) * (targetLv + 10) * (5 * materialLv + 100) / 1000;
}

// Level and rating add at most 50 each to the base of 50. LV 37 with a rating of 4 gives 15 + 20 +
// 50 = 85.
int32_t GetTeamCostLimited() {
  auto account = DataManager::instance()->accountData();
  float rating = std::min(5 * static_cast<float>(account->WarRatings), 50.0f);
  return std::min(5 * (account->LV / 10), 50) + static_cast<int32_t>(rating) + 50;
}

// Halving first drops the odd level, so LV 7 gives 26, just like LV 6. `actionPointsAt` holds the
// same formula, and the two have to agree.
int32_t GetAcctAPMax() { return DataManager::instance()->accountData()->LV / 2 * 2 + 20; }

}  // namespace Common
