#include "tutorial/TutorialBattleStep.h"

COMPONENT(TutorialBattleStep)
