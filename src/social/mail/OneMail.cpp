/*
 * Shows one letter as a row, or a notice when there is none. The handlers are attached once and
 * read gData at the moment of the tap, so a row that is filled again reports its present letter;
 * what follows is up to the owner's callbacks.
 */
#include "social/mail/OneMail.h"

#include "assets/ButtonAddSound.h"
#include "rules/TimeCommon.h"
#include "social/mail/MailCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/mail.h"

COMPONENT(OneMail, comeCaption, comeLabel, dateLabel, titleLabel, checkBox, ReadedIcon, selfButton, NoPart,
          NorPart)

void OneMail::OninitDo() {
  caption(comeCaption, "[20645]");
  caption(NoPart->componentInChildren<engine::Label>(true), "[20648]");
}

void OneMail::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(selfButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
  checkBox->onChange.add(this, [this](bool isTicked) {
    if (onSelectChangeCB) onSelectChangeCB(gData, isTicked);
  });
}

void OneMail::setup(const Ptr<MailBox>& mail, bool isTicked) {
  gData = mail;
  NoPart->setActive(!mail);
  NorPart->setActive(mail != nullptr);
  // The labels keep their old text, which does not show because NorPart is hidden.
  if (!mail) return;
  writeOn(comeLabel, mail->senderName);
  writeOn(dateLabel, TimeCommon::getAbsTimeStr(mail->createTime, Localize::Get("[20105C005T]")));
  writeOn(titleLabel, mail->title);
  ReadedIcon->setActive(MailCommon::isRead(*mail));
  checkBox->setEnable(isTicked);
}
