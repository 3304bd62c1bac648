/*
 * Fills a line of three buttons from a list of pilot ids and hides the places left over.
 */
#include "quests/VecBtnPilotQuest.h"

#include "quests/ButtonPilotQuest.h"

COMPONENT(VecBtnPilotQuest, btn1, btn2, btn3)

void VecBtnPilotQuest::init(const std::vector<int32_t>& pilots) const {
  const Ref<ButtonPilotQuest> places[] = {btn1, btn2, btn3};
  for (size_t i = 0; i < perLine; ++i) {
    // With ids 7 and 9, the third place gets 0 and is hidden.
    const int32_t pilot = i < pilots.size() ? pilots[i] : 0;
    places[i]->object().setActive(pilot != 0);
    if (pilot != 0) places[i]->init(pilot);
  }
}
