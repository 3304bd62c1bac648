/*
 * Registers the locater component, whose behaviour comes entirely from its OnePerScene base.
 */
#include "ui/panels/BattleSceneUIRootLocater.h"

COMPONENT(BattleSceneUIRootLocater)
