// What the battle asks of the application, its sounds and the tutorial. The last one has no steps for battles
// yet.
#pragma once

#include "app/GameMain.h"
#include "app/GameManager.h"
#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "core/prelude.h"
#include "tutorial/TutorialManager.h"

struct TutorialBattleStep : engine::Tracked {
  static inline Ref<TutorialBattleStep> instance;
  int32_t aiTargetNode = -1;
};
