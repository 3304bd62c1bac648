// The server's result codes that the client tells apart. Any other code is valid too and is shown with its
// description. The client raises the negative ones itself, for faults that it finds in a synchronous battle.
#pragma once

#include <cstdint>

struct ErrorCode {
  static constexpr int32_t QUEST_RECORD_NOT_FOUND =
      806;  // the quest record that the request refers to does not exist
  static constexpr int32_t TEAM_NOT_FOUND = 601;    // no team with the id that the request names exists
  static constexpr int32_t VERSION_MISS_MATCH = 3;  // the client's version does not match the server's
  static constexpr int32_t SERVER_MAINTAIN = 4;     // the server is under maintenance
  static constexpr int32_t FORCE_LOGOUT_WRONG_PASSWORD = 2;  // forced logout: wrong password
  static constexpr int32_t FORCE_LOGOUT_ACCOUNT_BANNED = 5;  // forced logout: the account is banned
  static constexpr int32_t FORCE_LOGOUT_ACCOUNT_INHERITED =
      6;  // forced logout: the account has moved to another device
  static constexpr int32_t SDK_TOKEN_VERIFY_ERROR =
      1501;  // the login token of a publisher SDK failed verification
  static constexpr int32_t SYNC_BATTLE_FAIL_NO_BATTLE = 2001;          // no such battle
  static constexpr int32_t SYNC_BATTLE_FAIL_MOVE_INVALD = 2002;        // the move is invalid
  static constexpr int32_t SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE = 2003;  // the weapon cannot be used
  static constexpr int32_t SYNC_BATTLE_FAIL_WEAPON_NO_AMMO = 2004;     // the weapon has no ammunition left
  static constexpr int32_t SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE =
      2005;                                                        // the target is out of the weapon's range
  static constexpr int32_t SYNC_BATTLE_NOT_CONTROL_BY_YOU = 2006;  // the unit is not this player's to command
  static constexpr int32_t SYNC_BATTLE_FAIL_NO_THIS_WEAPON = 2007;       // the unit has no such weapon
  static constexpr int32_t SYNC_BATTLE_FAIL_TARGET_INVALID = 2008;       // the target is invalid
  static constexpr int32_t SYNC_BATTLE_FAIL_UNIT_INVAILD = 2009;         // the unit is invalid
  static constexpr int32_t SYNC_BATTLE_FAIL_MOVE_INVALD_Client = -2002;  // the client found the move invalid
  static constexpr int32_t SYNC_BATTLE_FAIL_TARGET_INVALID_Client =
      -2008;  // the unit of the next replayed step is missing or already dead
  static constexpr int32_t SYNC_BATTLE_FAIL_DamArea_INVALID_Client =
      -2011;                                               // the fight preview failed to prepare the fight
  static constexpr int32_t CREATE_INHERIT_ERROR = 2200;    // setting up an account transfer failed
  static constexpr int32_t CREATE_INHERIT_PW_NULL = 2201;  // the transfer password is empty
  static constexpr int32_t CREATE_INHERIT_PW_FORMAT_ERROR =
      2202;                                                 // the transfer password has the wrong format
  static constexpr int32_t INHERIT_ACCOUNT_ERROR = 2203;    // error
  static constexpr int32_t INHERIT_ACCOUNT_PW_NULL = 2204;  // the transfer password is empty
  static constexpr int32_t INHERIT_ACCOUNT_FAILED = 2205;   // taking over an account failed
  static constexpr int32_t INHERIT_ACCOUNT_NOT_RDY_OR_USED =
      2206;  // the transfer is not ready or has been used already
};
