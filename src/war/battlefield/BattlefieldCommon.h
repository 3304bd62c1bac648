// The vocabulary of the stronghold battlefield: what teams do, how the server answers, and which sounds tell
// of it.
#pragma once

#include <cstdint>

namespace BattlefieldCommon {

// The commands that a team may be given, as bits of one mask.
inline constexpr int32_t FLAG_DEPLOY = 1, FLAG_MOVE = 16, FLAG_ATTACK = 256;

// The rows of the shop that fill up resources on the battlefield.
inline constexpr int32_t PACKAGE_CRYSTAL = 101, PACKAGE_STEEL = 103;

inline constexpr const char *SE_ATTACK_SUCCESS = "S40", *SE_ATTACK_FAILED = "S41",
                            *SE_STRONGHOLD_STATUS_CHANGE = "S93", *SE_SHOW_STRONGHOLD_INFO = "S06",
                            *SE_BUTTON_TAB = "S02", *SE_TEAM_CD_COMPLETED = "S38", *SE_TEAM_REPAIRED = "S17",
                            *SE_BATTLE_WIN = "S25", *SE_BATTLE_LOSE = "S26";

// What the server says that a team does. A fight or a repair is over once its time has passed.
enum class ServerTeamStatus : int32_t { None, Moving, Fighting, Repairing };

// What the client shows and goes by. None: without a leader, away on an expedition, or not there at all.
enum class ClientTeamStatus : int32_t { None, Idle, Move, Fight, Repair };

// How the server answers an attack, a move or a repair.
enum class StrongholdActionResult : int32_t {
  Action_Complete_Success,
  Not_Stronghold_Stage,
  Do_Not_Have_Stronghold_Participation,
  Instance_Already_Finish,
  Invalid_TeamNumber,
  Have_No_BattleUnit,
  Team_InExpeditionUse,
  Team_InOtherProcess,
  Team_Still_Moving,
  Team_Still_Fighting,
  Team_Still_Repairing,
  No_Fighting_Team,
  HomeCountry_AlreadyFullPoints,
  Invalid_Route,
  Cannot_Go_From_EnemyArea_To_EnemyArea,
  First_Destination_ls_Not_Home_Country,
  Not_Enough_Resource_To_TeamPlacement,
  Not_Enough_Resource_To_Repair,
  Repair_Already_Finish,
  Freeze_Time_ActionHold
};

}  // namespace BattlefieldCommon
