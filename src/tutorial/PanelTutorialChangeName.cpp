/*
 * Asks the player for a nickname and sends it to the server. The panel hides itself once created;
 * Show opens it, and Hide closes it and stops a request that is still under way. An accepted name
 * does not close it from here, so whoever leads the player on must call Hide.
 */
#include "tutorial/PanelTutorialChangeName.h"

#include "assets/SoundManager.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/logOut.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"

COMPONENT(PanelTutorialChangeName, buttonConfirm, buttonClose, inputName, tipsLabel)

using engine::equalIgnoringCase;

Ref<PanelTutorialChangeName> PanelTutorialChangeName::Create(Object& parent) {
  return engine::Engine::get()
      .templates.instantiate("prefabs/Tutorial/Change Name Panel", &parent)
      ->component<PanelTutorialChangeName>();
}

void PanelTutorialChangeName::onCreated() {
  OnePerScene::onCreated();
  caption(inputName, "[00090]");
  caption(tipsLabel, equalIgnoringCase(Common::location, "jp") ? "[10242A]" : "[10242]");
  buttonConfirm->clicked.add(this, &PanelTutorialChangeName::confirm);
  buttonClose->clicked.add(this, &PanelTutorialChangeName::close);
  object().setActive(false);
}

void PanelTutorialChangeName::Show() {
  // This goes by locationFunctionControl, while the hint above goes by location; the two are
  // separate values and need not agree.
  if (equalIgnoringCase(Common::locationFunctionControl, "jp")) {
    Object& bar = *ScreenManager::instance()->getDownLoading();
    // Only the height changes; x and z are kept.
    bar.setLocalPosition({bar.localPosition().x, 0, bar.localPosition().z});
  }
  object().setActive(true);
}

void PanelTutorialChangeName::Hide() {
  asking.stop();
  object().setActive(false);
}

void PanelTutorialChangeName::confirm() {
  // While an answer is awaited, a further press neither sends the name again nor makes a sound.
  if (asking.isWaiting()) return;
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  asking.send(make<Nickname>({.name = *inputName->text}), Asking::Cover::small);
}

// He is logged in by now, so the title alone would not do.
void PanelTutorialChangeName::close() {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  logOut(nullptr, true);
}
