// What the battlefield knows of the war, as plain records. The controller keeps them in step with the server;
// the map and the panels read them. Countries are 0 for none, 1 PKU, 2 USH; times are server seconds.
#pragma once

#include "war/battlefield/BattlefieldCommon.h"
#include "wire/record.h"

#include <map>
#include <string>

struct StrongholdSingleBattleReport;

// How the war stands.
struct BattlefieldInfo {
  int64_t PKUPoint = 0, USHPoint = 0;
  int32_t PKUStronghold = 0, USHStronghold = 0;  // how many each country holds
  int32_t PKUPeopleNum = 0, USHPeopleNum = 0;    // players on the map
};

struct BFStrongholdInfo {
  int32_t regionID = 0;  // its number in the zone, from 1
  int32_t owner = 0;
  int32_t type = 0;       // a BFStronghold::Type
  int32_t PKUPoints = 0;  // of `maxHP`; the rest are USH's
  std::string desc;
  int64_t maxHP = 0;                     // 0 until the server has told
  std::map<int64_t, int32_t> residents;  // account to the number of its teams that stay here
};

// One of the player's own teams.
struct BFTeamInfo {
  int32_t team = 0;     // slot, 1 to 4
  int32_t pilotID = 0;  // its leader's row; 0 without one
  BattlefieldCommon::ServerTeamStatus serverStatus{};
  BattlefieldCommon::ClientTeamStatus clientStatus{};
  int32_t regionID = -1;  // where it stands; below 1: not on the map
  int32_t destinationID = -1;
  int64_t expiryTime = 0;  // when its move, fight or repair ends
  int32_t hp = 100;        // percent

  bool operator==(const BFTeamInfo&) const = default;
};

struct BFPlayerInfo {
  int64_t acctID = 0;
  std::string name;
  int32_t level = 0;
  int32_t country = 0;
  std::string guildName;
  int32_t warrating = 0;
};

// A team of any player on its way.
struct BFTransportInfo {
  int64_t acctID = 0;
  int32_t teamSlot = 0;
  int32_t regionID = 0, destinationID = 0;
  int64_t expiryTime = 0;  // arrival
};

// How many teams of others a country has on one route, in one direction.
struct BFTransportLineInfo {
  int32_t startID = 0, goalID = 0;
  int32_t user = 0;  // the country
  int32_t usage = 0, lastUsage = 0;
};

// A fight of one of the player's teams that is yet to be shown.
struct LocalBattleResult {
  int32_t team = 0;
  int32_t areaID = 0;
  bool isWin = false;
  int32_t pointAdded = 0;
  Ptr<StrongholdSingleBattleReport> report;
};

// A row in a stronghold's list of players.
struct PlayerRecordContent {
  int64_t acctID = 0;
  Ptr<BFPlayerInfo> info;
  int32_t teamNum = 0;  // that he has there
};
