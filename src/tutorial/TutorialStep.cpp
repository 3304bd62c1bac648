#include "tutorial/TutorialStep.h"

COMPONENT(TutorialStep)

void TutorialStep::LateSetUp() {}
void TutorialStep::setup() {}
