/*
 * Asks the server for a new name and takes the next fitting account update as the answer.
 * onSettingClick remembers the former name, and onAccountUpdateChangeName compares with it to tell
 * the answer from other updates.
 */
#include "title/account/UserNamePanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/text/text.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/account.h"

COMPONENT(UserNamePanel, ButtonChange, ButtonBack, ButtonClose, NameInput, DescriptionLabel)
SCREEN(UserNamePanel)

static std::string nickName() {
  const auto account = DataManager::instance()->accountData();
  return account ? account->nickName : "";
}

void UserNamePanel::OninitDo() {
  NameInput->text = nickName();
  caption(DescriptionLabel, engine::equalIgnoringCase(Common::location, "jp") ? "[10242A]" : "[10242]");
}

void UserNamePanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonChange)->clicked.add(this, &UserNamePanel::onSettingClick);
  for (const auto& button : {ButtonBack, ButtonClose})
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, &UserNamePanel::removeThis);
  DataManager::AccountDataUdatedEvent.add(this, &UserNamePanel::onAccountUpdateChangeName);
}

void UserNamePanel::onSettingClick() {
  // A second click while waiting would otherwise overwrite the former name that the answer is
  // compared with.
  if (asking.isWaiting()) return;
  former = nickName();
  asking.send(make<Nickname>({.name = *NameInput->text}), Asking::Cover::small);
}

// The account comes for other reasons, too, as when action points were spent. The server leaves out blanks
// around the name.
void UserNamePanel::onAccountUpdateChangeName() {
  const std::string name = nickName();
  // From "Ann" to " Bob ", an update with "Ann" is passed over and one with "Bob" closes the
  // panel. Asking for "Ann" again also ends, since the name equals the input. answered() comes
  // last, so that an unrelated update does not end the wait.
  if ((name != engine::trim(*NameInput->text) && name == former) || !asking.answered()) return;
  removeThis();
  ScreenManager::instance()->ShowError("", Localization::Get("[SettingPanelChangeNameMsgContent0001]"));
}
