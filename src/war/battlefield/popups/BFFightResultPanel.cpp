#include "war/battlefield/popups/BFFightResultPanel.h"

#include "wire/battle/strongholdResults.h"

COMPONENT(BFFightResultPanel)

void BFFightResultPanel::Show(bool, int32_t, const Ptr<StrongholdSingleBattleReport>&, OnFinished) {}
