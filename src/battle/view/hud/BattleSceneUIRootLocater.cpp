/*
 * Only declares the component; no behaviour is added to it here.
 */
#include "battle/view/hud/BattleSceneUIRootLocater.h"

COMPONENT(BattleSceneUIRootLocater)
