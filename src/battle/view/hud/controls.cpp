#include "battle/view/hud/controls.h"

#include "assets/SoundManager.h"
#include "tutorial/TutorialManager.h"

namespace controls {

void playSound(const char* id) { SoundManager::Instance()->PlaySE(id); }

bool isTutorialFinished() {
  return !TutorialManager::instance || TutorialManager::instance->IsBattleTutorialFinished();
}
bool isTutorialOver() { return !TutorialManager::instance || TutorialManager::instance->isFinished; }
void nextTutorialStep() {
  if (!isTutorialFinished()) TutorialManager::instance->ShowBattleTutorial();
}

}  // namespace controls
