/*
 * Counts the teams in one stronghold by country and gives each row of robots its number. Create
 * sets the area and counts once; after that, each population update for the same area counts
 * everything anew from BattlefieldMain. A stronghold without a record gives two zeros.
 */
#include "war/battlefield/map/BFFighting.h"

#include "rules/war/NationWarCommon.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFFightingCorps.h"
#include "war/battlefield/map/made.h"

#include <algorithm>

COMPONENT(BFFighting, pku, ush)

Ref<BFFighting> BFFighting::Create(Object& parent, int32_t shID) {
  const auto made = makeOn<BFFighting>(parent);
  // Set before the first count, which looks the stronghold up by it.
  made->areaID = shID;
  made->UpdateFightingCrops();
  return made;
}

void BFFighting::onCreated() {
  const auto follow = [this](int32_t shID) {
    if (shID == areaID) UpdateFightingCrops();
  };
  BattlefieldMain::StrongholdPopulationUpdateEvent.add(this, follow);
}

// Those whose player is not known are not counted.
void BFFighting::UpdateFightingCrops() {
  const BattlefieldMain& main = *BattlefieldMain::instance;
  const auto& players = main.playerInfos();
  int32_t teams[3] = {};  // by country
  if (const BFStrongholdInfo* info = main.strongholdInfos().find(areaID))
    for (const auto& [account, count] : info->residents) {
      const auto player = std::ranges::find(players, account, [](const auto& each) { return each->acctID; });
      if (player == players.end()) continue;
      const int32_t country = (*player)->country;
      // The check also keeps the index within the array. Two PKU players with 2 and 3 teams make
      // 5.
      if (country == NationWarCommon::PKU || country == NationWarCommon::USH) teams[country] += count;
    }
  pku->Setup(teams[NationWarCommon::PKU]);
  ush->Setup(teams[NationWarCommon::USH]);
}
