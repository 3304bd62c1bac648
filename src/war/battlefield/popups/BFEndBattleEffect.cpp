/*
 * Both calls have empty bodies, so no callback is run.
 */
#include "war/battlefield/popups/BFEndBattleEffect.h"

COMPONENT(BFEndBattleEffect)

void BFEndBattleEffect::ShowEffect(bool, OnEffectFinished) {}
void BFEndBattleEffect::HideEffect() {}
