/*
 * Flips the ButtonEnDisable beside it at each click, away from its last setting, and asks for
 * `onChange` each time.
 */
#include "ui/buttons/CheckBoxs.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "ui/buttons/ButtonEnDisable.h"

COMPONENT(CheckBoxs, displayOnly, boxColiserEff)

void CheckBoxs::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(component<engine::Button>())->clicked.add(this, [this] {
    const auto state = component<ButtonEnDisable>();
    state->setEnable(!state->lastEnableSetting, displayOnly, boxColiserEff, true);
  });
}
