// What the battle's controls share: their sounds, and the tutorial that follows what the player does.
#pragma once

namespace controls {

void playSound(const char* id);  // one of SoundDefine

bool isTutorialFinished();  // that of the battle
bool isTutorialOver();      // all of it
void nextTutorialStep();    // while the battle's runs

}  // namespace controls
