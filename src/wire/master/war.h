// Design tables of the regions of the nation war and of the strongholds in them. PKU is nation 1, USH nation
// 2.
#pragma once

#include "wire/record.h"

// A region of the war map.
struct WarLocalDS {
  int32_t ID{};                    // region number, from 1: the war's messages and the map's points go by it
  Text Name{};                     // in the list of expedition areas and in last week's report
  int32_t GroundType{};            // not read
  int32_t StartingCountry{};       // nation that holds it until the map's push says otherwise
  int32_t WarType{};               // NationWarCommon::WarType: 1 front, 2 back, shown as "[WARFB{0:0000}]"
  int32_t SupportLocal{};          // not read
  int32_t PKUWINLocals{};          // not read
  int32_t USHWINLocal{};           // not read
  int32_t StrongholdDistriType{};  // layout: the WarStrongholdDS rows with this localID
  Text StrongholdPIN{};            // scene of the battlefield, from the bundle or built in
  int32_t XaxisSet{};              // not read
  int32_t YaxisSet{};              // not read
  Text GroundDesc{};               // ground text
  Text Description{};              // not read
  int64_t update_time{};           // change stamp
  int32_t battleGoundType{};       // not read
};
RECORD(WarLocalDS, ID, Name, GroundType, StartingCountry, WarType, SupportLocal, PKUWINLocals, USHWINLocal,
       StrongholdDistriType, StrongholdPIN, XaxisSet, YaxisSet, GroundDesc, Description, update_time,
       battleGoundType)

// A stronghold within a layout; other layouts have the same areaIDs.
struct WarStrongholdDS {
  int32_t localID{};              // layout, as StrongholdDistriType of the regions
  int32_t areaID{};               // number within the layout, from 1, as in the war's messages
  int32_t areaDistriType{};       // owner at the start of the war: 1 PKU, 2 USH
  int32_t areaFunctionType{};     // BFStronghold::Type: 0 normal, 1 base, 2 fortress: its effect in the scene
  Text areaRoute{};               // neighbours' numbers, separated by "|"
  int32_t PCBattleGroup{};        // not read
  int32_t PKUNPCBattleGroupID{};  // not read
  int32_t PKUEVBattleGroupID{};   // not read
  int32_t PKUEVBattleGroupRate{};  // not read
  int32_t USHNPCBattleGroupID{};   // not read
  int32_t USHEVBattleGroupID{};    // not read
  int32_t USHEVBattleGroupRate{};  // not read
  int32_t XaxisSet{};              // not read: the scene places the strongholds
  int32_t YaxisSet{};              // not read
  Text Description{};              // the stronghold's text
  int64_t update_time{};           // change stamp
  int32_t pkuPCBattleGroup{};      // not read
  int32_t ushPCBattleGroup{};      // not read
};
RECORD(WarStrongholdDS, localID, areaID, areaDistriType, areaFunctionType, areaRoute, PCBattleGroup,
       PKUNPCBattleGroupID, PKUEVBattleGroupID, PKUEVBattleGroupRate, USHNPCBattleGroupID, USHEVBattleGroupID,
       USHEVBattleGroupRate, XaxisSet, YaxisSet, Description, update_time, pkuPCBattleGroup, ushPCBattleGroup)
