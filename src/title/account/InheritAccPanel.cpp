/*
 * Collects the id and password of an account and passes them to InheritManager, which connects,
 * sends the request and closes this panel when the account arrives. A device that already has a
 * login stored asks the player first, because the new login replaces the stored one.
 */
#include "title/account/InheritAccPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localization.h"
#include "data/persist/Credentials.h"
#include "title/account/InheritManager.h"
#include "ui/panels/ScreenManager.h"

COMPONENT(InheritAccPanel, ButtonClose, ButtonInherit, ButtonBack, titleLabel, inheritIDLabel, inheritIDInput,
          inheritPWLabel, inheritPWInput)
SCREEN(InheritAccPanel)

void InheritAccPanel::OninitDo() {
  caption(ButtonInherit, "[InheritAccountPanel0006]");
  caption(ButtonBack, "[InheritAccountPanel0007]");
  caption(titleLabel, "[InheritAccountPanel0001]");
  caption(inheritIDLabel, "[InheritAccountPanel0002]");
  caption(inheritIDInput, "[InheritAccountPanel0004]");
  caption(inheritPWLabel, "[InheritAccountPanel0003]");
  caption(inheritPWInput, "[InheritAccountPanel0005]");
}

void InheritAccPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonInherit)->clicked.add(this, &InheritAccPanel::onInheritClick);
  for (const auto& button : {ButtonClose, ButtonBack})
    ButtonAddSound::addCancelBtnSound(button)->clicked.add(this, &InheritAccPanel::removeThis);
}

void InheritAccPanel::onInheritClick() {
  const auto tell = [](const char* content) {
    ScreenManager::instance()->ShowError("", Localization::Get(content));
  };
  // An empty field ends the attempt with a message, the id being checked first. With no stored
  // login name takeOver runs at once; otherwise it is handed to the question as its action, and
  // nothing is sent until that runs.
  if (inheritIDInput->text->empty())
    tell("[InheritAccountPanelMsgContent0001]");
  else if (inheritPWInput->text->empty())
    tell("[InheritAccountPanelMsgContent0002]");
  else if (Credentials::load().loginName.empty())
    takeOver();
  else
    ScreenManager::instance()->ShowMessage(Localization::Get("[InheritManagerMsgTitle0001]"),
                                           Localization::Get("[InheritAccountPanelMsgContent0003]"),
                                           {this, &InheritAccPanel::takeOver}, nullptr);
}

void InheritAccPanel::takeOver() {
  // Reads the fields when it runs, not when the button was clicked, so after the question it sends
  // what they hold by then. A call during a running takeover is ignored by InheritManager.
  InheritManager::Instance()->InheritAccount(*inheritIDInput->text, *inheritPWInput->text);
}
