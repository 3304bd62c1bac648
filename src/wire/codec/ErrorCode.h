// The server's result codes that the client tells apart. Any other code is valid too and is shown with its
// description. The client raises the negative ones itself, for faults that it finds in a synchronous battle.
#pragma once

#include <cstdint>

struct ErrorCode {
  enum : int32_t {
    QUEST_RECORD_NOT_FOUND = 806,  // the quest record that the request refers to does not exist
    TEAM_NOT_FOUND = 601,          // no team with the id that the request names exists

    VERSION_MISS_MATCH = 3,  // the client's version does not match the server's
    SERVER_MAINTAIN = 4,     // the server is under maintenance
    FORCE_LOGOUT_WRONG_PASSWORD = 2,
    FORCE_LOGOUT_ACCOUNT_BANNED = 5,
    FORCE_LOGOUT_ACCOUNT_INHERITED = 6,  // the account has moved to another device
    SDK_TOKEN_VERIFY_ERROR = 1501,       // the login token of a publisher SDK failed verification

    SYNC_BATTLE_FAIL_NO_BATTLE = 2001,
    SYNC_BATTLE_FAIL_MOVE_INVALD = 2002,
    SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE = 2003,
    SYNC_BATTLE_FAIL_WEAPON_NO_AMMO = 2004,
    SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE = 2005,
    SYNC_BATTLE_NOT_CONTROL_BY_YOU = 2006,  // the unit is not this player's to command
    SYNC_BATTLE_FAIL_NO_THIS_WEAPON = 2007,
    SYNC_BATTLE_FAIL_TARGET_INVALID = 2008,
    SYNC_BATTLE_FAIL_UNIT_INVAILD = 2009,
    SYNC_BATTLE_FAIL_MOVE_INVALD_Client = -2002,
    SYNC_BATTLE_FAIL_TARGET_INVALID_Client = -2008,   // a unit of the next replayed step is missing or dead
    SYNC_BATTLE_FAIL_DamArea_INVALID_Client = -2011,  // the fight preview failed to prepare the fight

    // Setting up an account transfer; PW is the password that the player chose for it.
    CREATE_INHERIT_ERROR = 2200,
    CREATE_INHERIT_PW_NULL = 2201,
    CREATE_INHERIT_PW_FORMAT_ERROR = 2202,
    // Taking an account over.
    INHERIT_ACCOUNT_ERROR = 2203,
    INHERIT_ACCOUNT_PW_NULL = 2204,
    INHERIT_ACCOUNT_FAILED = 2205,
    INHERIT_ACCOUNT_NOT_RDY_OR_USED = 2206
  };
};
