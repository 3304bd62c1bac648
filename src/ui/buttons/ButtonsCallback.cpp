/*
 * Binds a row of buttons to one shared handler, which gets the button and its index, counted from
 * 0.
 */
#include "ui/buttons/ButtonsCallback.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"

COMPONENT(ButtonsCallback)

void ButtonsCallback::setDeletegates(const std::vector<Ref<engine::Button>>& buttons, Callback cb) {
  mainCB = std::move(cb);
  int32_t index = 0;
  for (const auto& button : buttons) AddSingleButton(button, index++);
}

void ButtonsCallback::AddSingleButton(const Ref<engine::Button>& button, int32_t index) {
  // `mainCB` is read at the click, so a later handler also serves buttons added earlier.
  ButtonAddSound::addNormalBtnSound(button)->clicked.add(this,
                                                         [this, button, index] { mainCB(button, index); });
}
