/*
 * Replaces the click handlers of one owner; removing them first keeps a reused button from running
 * old actions too.
 */
#include "ui/buttons/setClick.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"

void setClick(const engine::Ref<engine::Button>& button, engine::Tracked* owner,
              std::function<void()> action) {
  button->clicked.removeAll(owner);
  ButtonAddSound::addNormalBtnSound(button)->clicked.add(owner, std::move(action));
}
