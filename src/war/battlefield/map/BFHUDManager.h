// The badges that hang over the strongholds.
#pragma once

#include "core/async/OnePerScene.h"
#include "war/battlefield/map/BFStrongholdIcon.h"

#include <map>

class BFHUDManager : public OnePerScene<BFHUDManager> {
 public:
  using OnEffectShown = BFStrongholdIcon::OnEffectShown;

  void Init();
  // False when the area has no badge: then nobody is called back.
  bool ShowAttackEffect(int32_t areaID, OnEffectShown callback);
  void ShowDefendEffect(int32_t areaID);

 private:
  std::map<int32_t, Ref<BFStrongholdIcon>> strongholdIcons;  // by area
};
