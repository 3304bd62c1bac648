// Stands on the battle's panels, for whoever opens another one among them.
#pragma once

#include "core/async/OnePerScene.h"

class BattleSceneUIRootLocater : public OnePerScene<BattleSceneUIRootLocater> {};
