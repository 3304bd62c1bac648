// The rules about builds that the garage, the team screens and the expeditions share: what a robot can carry,
// and which other robot holds a part or weapon. Everything is read from the store.
#pragma once

#include "core/containers/Pair.h"
#include "core/prelude.h"
#include "rules/war/NationWarCommon.h"

#include <string>
#include <vector>

struct RobotInstance;
struct RobotSettingSave;
namespace AssemblyCommon {

// A slot of a build.
enum class RobotPri : int32_t { Head, LowerBody, Arm, BackPack, Weapon1, Weapon2, Weapon3 };

// What a part asks of all parts beside it (RobotPartsDSData.Ban).
enum class RobotPartsAssemblyRestrict : int32_t {
  No_restrict,
  Same_Country,
  Same_RobotGroup,
  Same_landscape
};

// The server's answer to saving a build.
enum class ResponseSaveRobotSetResult : int32_t {
  Success,
  NoSpaceForNewSave,
  RobotUID_Zero,
  UID_Not_Found,
  Name_Too_Long,
  Name_With_Ban_Word
};

// Who else holds a part or weapon.
struct PartsUseCase {
  Ptr<RobotInstance> Robot{};        // another robot; null when none does
  RobotPri usedIn = RobotPri::Head;  // `Weapon1` for any weapon, `Head` for any part
  std::string dsName{};              // the thing's name, only with a robot
  int64_t SolvedID = 0;              // the thing, or 0 when it is away with that robot
  NationWarCommon::WarInUseStatus warInUse{};
};
using PartsUseCases = std::vector<PartsUseCase>;

// The load of a build's weapons, and the capacity that its parts and those of its weapons give.
void getLoad(const RobotInstance& Temp_RI, int32_t& W_Load, int32_t& T_Load);
Pair<int32_t, int32_t> RobotgetLoad(const RobotInstance& Temp_RI);

// The first robot that holds it, or null.
Ptr<RobotInstance> CheckPartUsingRobot(int64_t uid);
Ptr<RobotInstance> CheckWeaponUsingRobot(int64_t uid);

// As the robot `robotUID` sees it; with -1 every robot is another one. The case is added to the list, too.
PartsUseCase checkPartSave(int64_t uid, int64_t robotUID, PartsUseCases* refaddList = nullptr);
PartsUseCase checkWeaponSave(int64_t uid, int64_t robotUID, PartsUseCases* refaddList = nullptr);
PartsUseCases checkRobotPartIsUsedByOtherRobot_UC(const RobotInstance& RI);  // one for each slot

// Warns of things that are away with another robot; with `force` also of those that another one merely holds.
std::string GetMsgFromUseCase(const PartsUseCases& ucs, int64_t robotUID, bool force);
std::string checkRobotPartIsUsedByOtherRobot(const RobotInstance& RI, bool force);

// The slot as a RobotPri, or -1.
int32_t FindPartPos(int64_t uid, const Ptr<RobotInstance>& robot);
int32_t FindWeaponPos(int64_t uid, const Ptr<RobotInstance>& robot);

// How many builds and teams can be saved.
int32_t getRobotSaveSettingMax();
int32_t getTeamSaveSettingMax();
bool isSaveRobotEmpty(const Ptr<RobotSettingSave>& save);  // weapons alone do not count

// What all parts share, or 0.
int32_t RobotGetNation(const Ptr<RobotInstance>& RI);
int32_t RobotGetLandform(const Ptr<RobotInstance>& RI);

}  // namespace AssemblyCommon
