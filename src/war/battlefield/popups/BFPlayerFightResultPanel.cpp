#include "war/battlefield/popups/BFPlayerFightResultPanel.h"

#include "wire/battle/strongholdResults.h"

COMPONENT(BFPlayerFightResultPanel)

void BFPlayerFightResultPanel::Show(const Ptr<StrongholdSingleBattleReport>&, OnFinished) {}
