// Stands where the battlefield's scene has its controller: it keeps the records, and leaves the scene alone.
#pragma once

#include "data/store/DataManager.h"
#include "war/battlefield/BattlefieldMain.h"
#include "wire/master/war.h"

struct MapController : BattlefieldMain {
  void onFirstActive() override {}
  void onFixedStep() override {}
  void step() {  // the part of a fixed step that is about the records
    UpdateTeamInfoTimer();
    updateStart();
  }

  void prepare(int32_t layout) {
    dsData = make<WarLocalDS>({.StrongholdDistriType = layout});
    PrepareTeamInfoList();
    PrepareStrongholdInfoList();
    followStore();
  }
};
