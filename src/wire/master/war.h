// Design tables of the regions of the nation war and of the strongholds in them. PKU is nation 1, USH nation
// 2.
#pragma once

#include "wire/record.h"

// A region of the war map.
struct WarLocalDS {
  int32_t ID{};  // region number, from 1: the war's messages and the map's points go by it
  Text Name{};   // display name
  int32_t GroundType{};
  int32_t StartingCountry{};       // nation that holds it until the map's push says otherwise
  int32_t WarType{};               // NationWarCommon::WarType: front or back
  int32_t SupportLocal{};          // supporting region
  int32_t PKUWINLocals{};          // region tied to a win of nation 1
  int32_t USHWINLocal{};           // region tied to a win of nation 2
  int32_t StrongholdDistriType{};  // layout: the WarStrongholdDS rows with this localID
  Text StrongholdPIN{};            // scene of the battlefield, from the bundle or built in
  int32_t XaxisSet{};              // horizontal map position
  int32_t YaxisSet{};              // vertical map position
  Text GroundDesc{};               // ground text
  Text Description{};
  int64_t update_time{};      // change stamp
  int32_t battleGoundType{};  // battle ground type
};
RECORD(WarLocalDS, ID, Name, GroundType, StartingCountry, WarType, SupportLocal, PKUWINLocals, USHWINLocal,
       StrongholdDistriType, StrongholdPIN, XaxisSet, YaxisSet, GroundDesc, Description, update_time,
       battleGoundType)

// A stronghold within a layout; other layouts have the same areaIDs.
struct WarStrongholdDS {
  int32_t localID{};           // layout, as StrongholdDistriType of the regions
  int32_t areaID{};            // number within the layout, from 1, as in the war's messages
  int32_t areaDistriType{};    // owner at the start of the war: 1 PKU, 2 USH
  int32_t areaFunctionType{};  // kind of stronghold (BFStronghold::Type)
  Text areaRoute{};            // neighbours' numbers, separated by "|"
  int32_t PCBattleGroup{};
  int32_t PKUNPCBattleGroupID{};   // NPC battle group id for nation 1
  int32_t PKUEVBattleGroupID{};    // EV battle group id for nation 1
  int32_t PKUEVBattleGroupRate{};  // rate of the EV battle group for nation 1
  int32_t USHNPCBattleGroupID{};   // NPC battle group id for nation 2
  int32_t USHEVBattleGroupID{};    // EV battle group id for nation 2
  int32_t USHEVBattleGroupRate{};  // rate of the EV battle group for nation 2
  int32_t XaxisSet{};              // not read: the scene places the strongholds
  int32_t YaxisSet{};              // vertical map position
  Text Description{};              // the stronghold's text
  int64_t update_time{};           // change stamp
  int32_t pkuPCBattleGroup{};      // PC battle group for nation 1
  int32_t ushPCBattleGroup{};      // PC battle group for nation 2
};
RECORD(WarStrongholdDS, localID, areaID, areaDistriType, areaFunctionType, areaRoute, PCBattleGroup,
       PKUNPCBattleGroupID, PKUEVBattleGroupID, PKUEVBattleGroupRate, USHNPCBattleGroupID, USHEVBattleGroupID,
       USHEVBattleGroupRate, XaxisSet, YaxisSet, Description, update_time, pkuPCBattleGroup, ushPCBattleGroup)
