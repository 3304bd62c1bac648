// How auto-assembly chooses: what may be used is sorted, then taken slot by slot.
#include "data/store/DataManager.h"
#include "robots/rules/AutoAssembly.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "wire/master/parts.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

// An owned part that passed the filters. The value is worked out once, before sorting, so that
// comparing stays cheap.
struct PartCandidate {
  int64_t uid;
  Ptr<RobotPartsDSData> row;
  int32_t value;  // by which it is sorted
};

namespace {

struct WeaponCandidate {
  int64_t uid;
  Ptr<WeaponDSData> row;
  int32_t value;
};

// What a criterion compares: a column and its growth with each level. The first one is combat power.
template <class Row>
struct Criterion {
  // Pointers to members; growth is null for a column that stays the same at every level.
  int32_t Row::*base, Row::*growth;
};
using Part = RobotPartsDSData;
// RiftbornsCondition is the index here. As that choice is kept on the device, moving a row would
// change what a saved choice means. Row 0 only holds the place.
constexpr Criterion<Part> partCriteria[] = {{nullptr, nullptr},
                                            {&Part::HP, &Part::HPUP},
                                            {&Part::HEDEF, &Part::HEDEFUP},
                                            {&Part::CSDEF, &Part::CSDEFUP},
                                            {&Part::APDEF, &Part::APDEFUP},
                                            {&Part::Maneuvering, &Part::ManeuveringUP},
                                            {&Part::Operation, &Part::OperationUP},
                                            {&Part::WeaponLoad, nullptr}};
using Arm = WeaponDSData;
// Indexed by WeaponCondition in the same way; both ranges have no growth.
constexpr Criterion<Arm> weaponCriteria[] = {{nullptr, nullptr},
                                             {&Arm::Attack, &Arm::AttackUP},
                                             {&Arm::Hit, &Arm::HitUP},
                                             {&Arm::MinRange, nullptr},
                                             {&Arm::MaxRange, nullptr}};

template <class Row>
int32_t valueOf(const Criterion<Row>& criterion, const Row& row, int32_t level) {
  // The base is dereferenced unchecked, so condition 0 must be dealt with before coming here.
  return Common::levelValuePartsWeapon(row.*criterion.base, criterion.growth ? row.*criterion.growth : 0,
                                       level);
}

template <class Candidate>
void sortingList(std::vector<Candidate>& list, bool highestFirst) {
  // Stable, so equal values keep the order of the player's list in both directions. Both
  // comparisons are strict, as sorting requires.
  std::ranges::stable_sort(list, [=](const Candidate& a, const Candidate& b) {
    return highestFirst ? b.value < a.value : a.value < b.value;
  });
}

template <class Row>
std::unordered_map<int32_t, Ptr<Row>> byID(const Rows<Row>& rows) {
  // An index spares a search through the whole table for each owned item. Of rows with the same ID
  // the first is kept.
  std::unordered_map<int32_t, Ptr<Row>> all;
  for (const auto& row : rows) all.try_emplace(row->ID, row);
  return all;
}

// The digit of a value, counted from 1; values without one are always admitted.
bool admits(int32_t mask, int32_t value, int32_t digits) {
  if (value < 1 || value > digits) return true;
  int32_t worth = 1;
  for (int32_t i = 1; i < value; ++i) worth *= 10;
  // The remainder drops the higher digits. With mask 101, value 2 gives 101 % 100 = 1, below 10,
  // so it is refused; value 3 gives 101 % 1000 = 101, at least 100, so it is admitted.
  return mask % (worth * 10) >= worth;
}

}  // namespace

bool AutoAssembly::checkRiftborns(const RobotPartsDSData& RPData) const {
  return admits(Country, RPData.Country, 3) && admits(Landform, RPData.Landform, 3);
}

bool AutoAssembly::checkWeapon(const WeaponDSData& row) const {
  // Without the folding, 5 would lie beyond the four digits and so be admitted whatever the mask
  // says.
  return admits(Type01, row.Type01, 2) && admits(Type03, row.Type03 == 5 ? 4 : row.Type03, 4);
}

Ptr<RobotInstance> AutoAssembly::propose(const RobotInstance& edited, const RobotInstance& original,
                                         const List<RobotInstance>& robots) {
  // These last from one run to the next, so old limits and load would distort this one if they
  // were not cleared.
  LimitCountry = LimitGroupID = LimitLandform = WeaponLoad = 0;
  std::unordered_set<int64_t> partsInUse, weaponsInUse;
  for (const auto& robot : robots) {
    // What the edited robot carries stays free for its own new build.
    if (robot->UID == edited.UID) continue;
    for (const auto slot : robotPartSlots) partsInUse.insert((*robot).*slot);
    for (const auto slot : robotWeaponSlots) weaponsInUse.insert((*robot).*slot);
  }

  const auto store = DataManager::instance();
  const auto partRows = byID(store->GetRobotPartDataList());
  std::vector<PartCandidate> parts[4];
  for (const auto& part : store->GetRobotPartInsList()) {
    const auto found = partRows.find(part->robotPartsID);
    if (found == partRows.end()) continue;
    const RobotPartsDSData& row = *found->second;
    // Place picks one of the four lists, so the range check also guards the index below.
    if (row.Place < 1 || row.Place > 4 || row.Adom == 2 || !checkRiftborns(row)) continue;
    const auto place = static_cast<size_t>(row.Place - 1);
    // A part that another robot uses is still allowed if the edited one had it in this very slot
    // to begin with. Weapons have no such exception.
    if (partsInUse.contains(part->UID) && original.*robotPartSlots[place] != part->UID) continue;
    const int32_t value = RiftbornsCondition == 0 ? Common::GetPartsCP(part->LV, &row)
                                                  : valueOf(partCriteria[RiftbornsCondition], row, part->LV);
    parts[place].push_back({part->UID, found->second, value});
  }

  const auto weaponRows = byID(store->GetWeaponDataList());
  std::vector<WeaponCandidate> weapons;
  for (const auto& weapon : store->GetWeaponInsList()) {
    const auto found = weaponRows.find(weapon->weaponID);
    if (found == weaponRows.end() || weaponsInUse.contains(weapon->UID)) continue;
    const WeaponDSData& row = *found->second;
    if (row.List == 2 || !checkWeapon(row)) continue;
    const int32_t value = WeaponCondition == 0 ? Common::GetWeaponCP(weapon->LV, &row)
                                               : valueOf(weaponCriteria[WeaponCondition], row, weapon->LV);
    weapons.push_back({weapon->UID, found->second, value});
  }

  // Only the identity is carried over; the slots are filled below.
  auto build = make<RobotInstance>({.UID = edited.UID, .GroupName = edited.GroupName});
  // Parts come before weapons because each chosen part adds to WeaponLoad. The order of the slots
  // matters too: an earlier choice can limit the later ones.
  for (size_t i = 0; i < robotPartSlots.size(); ++i) {
    sortingList(parts[i], RiftbornsMax);
    (*build).*robotPartSlots[i] = assignRobot(parts[i]);
  }
  sortingList(weapons, WeaponMax);
  for (size_t slot = 0; const WeaponCandidate& weapon : weapons) {
    if (slot == robotWeaponSlots.size()) break;
    // A weapon that is too heavy is passed over, not the end of the search. With 10 free and
    // loadings 6, 5 and 4, the first and third are taken. The slot advances only on a hit, so no
    // gaps arise.
    if (WeaponLoad < weapon.row->Loading) continue;
    WeaponLoad -= weapon.row->Loading;
    (*build).*robotWeaponSlots[slot++] = weapon.uid;
  }
  return build;
}

int64_t AutoAssembly::assignRobot(const std::vector<PartCandidate>& sorted) {
  // The best part that fits what is already chosen. Earlier slots are not reconsidered, even if
  // their limits leave nothing for this one.
  const auto chosen =
      std::ranges::find_if(sorted, [&](const PartCandidate& part) { return checkLimited(*part.row); });
  if (chosen == sorted.end()) return 0;
  addLimited(*chosen->row);
  WeaponLoad += chosen->row->WeaponLoad;
  return chosen->uid;
}

// Zero is no limit.
bool AutoAssembly::checkLimited(const RobotPartsDSData& RPData) const {
  // The match is exact: once a limit is set, a part whose own value is 0 does not fit it.
  const auto fits = [](int32_t limit, int32_t value) { return limit == 0 || limit == value; };
  return fits(LimitCountry, RPData.Country) && fits(LimitGroupID, RPData.GroupID) &&
         fits(LimitLandform, RPData.Landform);
}

void AutoAssembly::addLimited(const RobotPartsDSData& RPData) {
  // Ban says which of its own traits a part demands of the others; further values demand nothing.
  // Limits are checked only when a part is chosen, so they bind the slots filled afterwards.
  if (RPData.Ban == 3) LimitLandform = RPData.Landform;
  if (RPData.Ban == 2) LimitGroupID = RPData.GroupID;
  if (RPData.Ban == 1) LimitCountry = RPData.Country;
}
