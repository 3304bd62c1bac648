/*
 * Shows the id of the account and sends a password for it once both entries agree. OninitDo writes
 * the texts and the id, and onFirstActive connects the buttons. onInheritClick checks the input
 * and hands the password to InheritManager, which waits for the answer and closes this panel on
 * success; after a refusal the panel stays for another try.
 */
#include "title/account/CreateInheritPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/system/device.h"
#include "engine/text/text.h"
#include "title/account/InheritManager.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/account.h"

COMPONENT(CreateInheritPanel, ButtonClose, ButtonCopy, ButtonInherit, ButtonBack, titleLabel, inheritIDLabel,
          inheritIDInput, inheritIDInputLabel, inheritPWLabel, inheritPWInput, inheritPWRELabel,
          inheritPWREInput, descriptionLabel, descriptionContentLabel)
SCREEN(CreateInheritPanel)

static void tell(const char* title, const char* content) {
  // Both arguments are text keys, looked up here.
  ScreenManager::instance()->ShowError(Localization::Get(title), Localization::Get(content));
}

void CreateInheritPanel::OninitDo() {
  caption(ButtonInherit, "[CreateInheritPanel0009]");
  caption(ButtonBack, "[CreateInheritPanel0010]");
  caption(ButtonCopy, "[CreateInheritPanel0011]");
  caption(titleLabel, "[CreateInheritPanel0001]");
  caption(inheritIDLabel, "[CreateInheritPanel0002]");
  caption(inheritPWLabel, "[CreateInheritPanel0003]");
  caption(inheritPWInput, "[CreateInheritPanel0005]");
  caption(inheritPWRELabel, "[CreateInheritPanel0004]");
  caption(inheritPWREInput, "[CreateInheritPanel0006]");
  caption(descriptionLabel, "[CreateInheritPanel0007]");
  caption(descriptionContentLabel, "[CreateInheritPanel0008]");
  ButtonCopy->object().setActive(!engine::equalIgnoringCase(Common::locationFunctionControl, "jp"));
  showID();
}

void CreateInheritPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonInherit)->clicked.add(this, &CreateInheritPanel::onInheritClick);
  ButtonAddSound::addCancelBtnSound(ButtonCopy)->clicked.add(this, &CreateInheritPanel::onCopyClick);
  for (const auto& button : {ButtonClose, ButtonBack})
    ButtonAddSound::addCancelBtnSound(button)->clicked.add(this, &CreateInheritPanel::removeThis);
  // The id stands in an input field but is not the player's to change, so every edit puts the
  // account's id back.
  inheritIDInput->changed.add(this, [this](const std::string&) { showID(); });
}

// Whatever the player types over it.
void CreateInheritPanel::showID() {
  // Without an account both fields are empty, and onInheritClick then stops at its first check.
  const auto account = DataManager::instance()->accountData();
  const std::string id = account ? account->inheritID : "";
  inheritIDInput->text = id;
  inheritIDInputLabel->text = id;
}

void CreateInheritPanel::onInheritClick() {
  constexpr auto title = "[CreateInheritPanelMsgTitle0002]";
  // The checks run in order and only the first failure is told: with no id and two different
  // passwords, the player hears about the id. The passwords are compared exactly, so "abc" and
  // "Abc" differ.
  const std::string password = *inheritPWInput->text;
  if (inheritIDInput->text->empty())
    tell(title, "[CreateInheritPanelMsgContect0002]");
  else if (password.empty())
    tell(title, "[CreateInheritPanelMsgContect0003]");
  else if (*inheritPWREInput->text != password)
    tell(title, "[CreateInheritPanelMsgContect0004]");
  else
    InheritManager::Instance()->CreateInherit(password);
}

void CreateInheritPanel::onCopyClick() {
  // Takes the id from the label, which showID keeps equal to the input field.
  engine::setClipboard(*inheritIDInputLabel->text);
  tell("[CreateInheritPanelMsgTitle0001]", "[CreateInheritPanelMsgContect0001]");
}
