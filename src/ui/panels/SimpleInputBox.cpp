/*
 * Asks for a line of text and hands it to the handler in retCB. A new box enters
 * TopMessageBoxQueue, which may hide it until its turn. Confirming calls the handler and then
 * closes, the other button just closes, and destruction frees the place in the queue.
 */
#include "ui/panels/SimpleInputBox.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "engine/core/log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"

COMPONENT(SimpleInputBox, TitleLabel, ButtonChange, ButtonClose, NmaeInput)
SCREEN(SimpleInputBox)

SimpleInputBox::Self SimpleInputBox::Create() {
  return BaseUIPanel::Create(*ScreenManager::instance()->getTopUI());
}

void SimpleInputBox::OninitDo() {
  TopMessageBoxQueue::Instance()->Qin(*this);
  setButtonLabel(Localize::Get("[10032]"));
}

SimpleInputBox::Self SimpleInputBox::setTitle(const std::string& text) {
  writeOn(TitleLabel, text);
  return this;
}
SimpleInputBox::Self SimpleInputBox::setName(const std::string& text) {
  NmaeInput->text = text;
  return this;
}
SimpleInputBox::Self SimpleInputBox::setDisplayWord(const std::string& text) {
  writeOn(NmaeInput, text);
  return this;
}
SimpleInputBox::Self SimpleInputBox::setButtonLabel(const std::string& text) {
  writeOn(ButtonChange, text);
  return this;
}

void SimpleInputBox::SetActive(bool shown) {
  object().setActive(shown);
  if (!instance) instance = this;
}

void SimpleInputBox::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonChange)->clicked.add(this, [this] {
    // Both buttons go dead before the handler runs, so a second tap cannot answer twice. The text
    // is passed on as it stands, even when empty.
    setTouchable({ButtonChange, ButtonClose}, false);
    engine::guarded("the answer to a box", [this] { retCB(*NmaeInput->text); });
    close();
  });
  ButtonAddSound::addNormalBtnSound(ButtonClose)->clicked.add(this, &SimpleInputBox::close);
}

void SimpleInputBox::close() {
  setTouchable({ButtonChange, ButtonClose}, false);
  removeThis();
}

// Reporting here, not in close, also covers a box that is destroyed from outside. The queue may
// already be gone by then.
void SimpleInputBox::onDestroyed() {
  if (const auto& queue = TopMessageBoxQueue::Instance()) queue->popQ(this);
}
