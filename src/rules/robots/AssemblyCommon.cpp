/*
 * Works out from the store's lists how much weapon load a build has against its capacity, and
 * which robot holds a given part or weapon. The searches run over the member pointers of
 * robotSlots.h, so the same templates serve parts and weapons. A check goes from a slot's uid to
 * the first robot that holds it, then to a PartsUseCase with name and war status, and at last to a
 * warning text. Nothing is kept between calls, so the lists must be filled before.
 */
#include "rules/robots/AssemblyCommon.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rules/robots/RobotChecking.h"
#include "rules/robots/robotSlots.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/parts.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace AssemblyCommon {
namespace {

template <size_t N>
using Slots = std::array<int64_t RobotInstance::*, N>;

// Gives the index of the first slot that holds the uid, in the order of the slot array: a backpack
// is 3. A uid of 0 would match the first empty slot, so callers that mean a real thing must rule
// it out.
template <size_t N>
int32_t slotOf(int64_t uid, const RobotInstance& robot, const Slots<N>& slots) {
  for (size_t i = 0; i < N; ++i)
    if (robot.*slots[i] == uid) return static_cast<int32_t>(i);
  return -1;
}

template <size_t N>
Ptr<RobotInstance> robotWith(int64_t uid, const Slots<N>& slots) {
  // Without this, 0 would match the first robot that has any slot free.
  if (uid == 0) return nullptr;  // an empty slot
  return DataManager::instance()->GetRobotInsList().first(
      [&](const RobotInstance& robot) { return slotOf(uid, robot, slots) >= 0; });
}

Ptr<RobotPartsDSData> rowOf(const RobotPartsInstance& part) {
  return DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, part.robotPartsID);
}
Ptr<WeaponDSData> rowOf(const WeaponInstance& weapon) {
  return DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, weapon.weaponID);
}

// A case is made and listed even when nobody else holds the thing; its `Robot` is then null and
// `SolvedID` stays the uid. That also happens when the holder is the asking robot itself, or when
// the thing is not in the owned list.
template <class Instance>
PartsUseCase useCase(int64_t uid, int64_t robotUID, const Ptr<RobotInstance>& user, RobotPri usedIn,
                     const Rows<Instance>& owned, PartsUseCases* refaddList) {
  PartsUseCase result{.SolvedID = uid};
  const Ptr<Instance> thing = user && user->UID != robotUID ? owned.first(&Instance::UID, uid) : nullptr;
  if (thing) {
    result.Robot = user;
    result.usedIn = usedIn;
    if (const auto row = rowOf(*thing)) result.dsName = row->Name;
    result.warInUse = GroupCommon::isInExpeditionOrSHProcessing(user->UID);
    // A thing that is merely built into another robot keeps its uid here; only one that is away
    // loses it.
    if (result.warInUse != NationWarCommon::WarInUseStatus::None) result.SolvedID = 0;
  }
  if (refaddList) refaddList->push_back(result);
  return result;
}

// As many rows are shown, whatever the server says.
int32_t limit(std::string_view key) {
  // The clamp works on 64 bits before the value is narrowed, so the cast can't overflow: -5
  // becomes 0 and 5000 becomes 1000.
  constexpr int64_t usual = 10, most = 1000;
  return static_cast<int32_t>(
      std::clamp<int64_t>(DataManager::instance()->getGvarIntDef(key, usual), 0, most));
}

}  // namespace

// Slots whose item or master row is not found add nothing. With parts that carry 280 and one
// weapon of load 120 whose additional part carries 30, `W_Load` is 120 and `T_Load` 310.
void getLoad(const RobotInstance& Temp_RI, int32_t& W_Load, int32_t& T_Load) {
  W_Load = T_Load = 0;
  const auto store = DataManager::instance();
  for (const auto slot : robotPartSlots) {
    const auto part = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, Temp_RI.*slot);
    if (!part) continue;
    if (const auto row = rowOf(*part)) T_Load += row->WeaponLoad;
  }
  for (const auto slot : robotWeaponSlots) {
    const auto weapon = store->GetWeaponInsList().first(&WeaponInstance::UID, Temp_RI.*slot);
    const auto row = weapon ? rowOf(*weapon) : nullptr;
    if (!row) continue;
    W_Load += row->Loading;
    if (row->AdditionalPartID == 0) continue;
    // `AdditionalPartID` is a master id, so the part is looked up in the table and need not be
    // owned.
    const auto part = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, row->AdditionalPartID);
    if (part) T_Load += part->WeaponLoad;
  }
}

// `Key` is the weapons' load, `Value` the capacity.
Pair<int32_t, int32_t> RobotgetLoad(const RobotInstance& Temp_RI) {
  Pair<int32_t, int32_t> load;
  getLoad(Temp_RI, load.Key, load.Value);
  return load;
}

Ptr<RobotInstance> CheckPartUsingRobot(int64_t uid) { return robotWith(uid, robotPartSlots); }
Ptr<RobotInstance> CheckWeaponUsingRobot(int64_t uid) { return robotWith(uid, robotWeaponSlots); }

PartsUseCase checkPartSave(int64_t uid, int64_t robotUID, PartsUseCases* refaddList) {
  return useCase(uid, robotUID, CheckPartUsingRobot(uid), RobotPri::Head,
                 DataManager::instance()->GetRobotPartInsList(), refaddList);
}

PartsUseCase checkWeaponSave(int64_t uid, int64_t robotUID, PartsUseCases* refaddList) {
  return useCase(uid, robotUID, CheckWeaponUsingRobot(uid), RobotPri::Weapon1,
                 DataManager::instance()->GetWeaponInsList(), refaddList);
}

// Parts come before weapons, so the index of a case equals its slot's RobotPri value.
PartsUseCases checkRobotPartIsUsedByOtherRobot_UC(const RobotInstance& RI) {
  PartsUseCases cases;
  for (const auto slot : robotPartSlots) checkPartSave(RI.*slot, RI.UID, &cases);
  for (const auto slot : robotWeaponSlots) checkWeaponSave(RI.*slot, RI.UID, &cases);
  return cases;
}

std::string GetMsgFromUseCase(const PartsUseCases& ucs, int64_t robotUID, bool force) {
  std::string message;
  for (const PartsUseCase& uc : ucs) {
    // The list may have been gathered with another id, such as -1, and then it can name this robot
    // too.
    if (!uc.Robot || uc.Robot->UID == robotUID) continue;
    if (force || uc.warInUse != NationWarCommon::WarInUseStatus::None)
      message += Localize::Get("[M21068]", uc.dsName, uc.Robot->GroupName);
  }
  return message;
}

std::string checkRobotPartIsUsedByOtherRobot(const RobotInstance& RI, bool force) {
  return GetMsgFromUseCase(checkRobotPartIsUsedByOtherRobot_UC(RI), RI.UID, force);
}

// The part slots stand in the order of RobotPri from `Head` on, so the index needs no conversion.
int32_t FindPartPos(int64_t uid, const Ptr<RobotInstance>& robot) {
  return robot ? slotOf(uid, *robot, robotPartSlots) : -1;
}

int32_t FindWeaponPos(int64_t uid, const Ptr<RobotInstance>& robot) {
  const int32_t slot = robot ? slotOf(uid, *robot, robotWeaponSlots) : -1;
  // Weapons start at `Weapon1`, which is 4, so index 1 becomes 5. The -1 must pass unshifted, or
  // it would turn into 3, the `BackPack`.
  return slot < 0 ? slot : slot + static_cast<int32_t>(RobotPri::Weapon1);
}

int32_t getRobotSaveSettingMax() { return limit("RobotSaveSettingMax"); }
int32_t getTeamSaveSettingMax() { return limit("TeamSaveSettingMax"); }

bool isSaveRobotEmpty(const Ptr<RobotSettingSave>& save) {
  return !save ||
         (save->BodyUID == 0 && save->LowerBodyUID == 0 && save->HandUID == 0 && save->BackpackUID == 0);
}

int32_t RobotGetNation(const Ptr<RobotInstance>& RI) {
  return RI ? RobotChecking::FromRobotInstance(RI).getCountry() : 0;
}
int32_t RobotGetLandform(const Ptr<RobotInstance>& RI) {
  return RI ? RobotChecking::FromRobotInstance(RI).getLandform() : 0;
}

}  // namespace AssemblyCommon
