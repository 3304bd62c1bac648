/*
 * Forwards each call to the sound manager or the current lessons, both looked up anew, so nothing
 * is kept here.
 */
#include "battle/view/hud/controls.h"

#include "assets/SoundManager.h"
#include "ui/panels/Lessons.h"

namespace controls {

void playSound(const char* id) { SoundManager::Instance()->PlaySE(id); }

bool isTutorialFinished() { return Lessons::now().IsBattleTutorialFinished(); }
bool isTutorialOver() { return Lessons::now().isFinished; }
void nextTutorialStep() { Lessons::now().ShowBattleTutorial(); }

}  // namespace controls
