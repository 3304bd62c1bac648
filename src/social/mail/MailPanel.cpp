/*
 * Lists the player's letters, opens one to read or answer, and lets him write a new one, all on
 * one panel that setMode switches between List, Detail and Send. The tabs of tabman lead into List
 * and Send, a tap on a row into Detail. Requests go through MailCommon, and onReply tells them
 * apart by lastAction. The list is rebuilt from DataManager after a short delay, while ticks are
 * kept apart from the rows in selectedMails.
 */
#include "social/mail/MailPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rules/TimeCommon.h"
#include "social/mail/MailCommon.h"
#include "social/mail/OneMail.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"

#include <algorithm>

COMPONENT(MailPanel, BackButton, ReceiveTabButton, SendTabButton, CountTabButton, EmailList, mailListPart,
          DetailPart, recvCaption, dateLabel, rejectCaption, recvLabel, titleLabel, contextInput, sendButton,
          DeleteButton, rejectCheckbox)
SCREEN(MailPanel)

namespace {

constexpr auto receiving = "ReceiveTabButton", sending = "SendTabButton";

auto sameAs(const MailBox& mail) {
  // Compares UIDs and not pointers, so a letter is recognised even when the list holds a different
  // object for it.
  return [uid = mail.UID](const Ptr<MailBox>& other) { return other->UID == uid; };
}

List<MailBox> letters() {  // the newest first
  List<MailBox> all;
  for (const Ptr<MailBox>& mail : DataManager::instance()->GetMailList())
    if (mail->mailType == static_cast<int32_t>(GiftRelatedStaticFunc::MailType::Text_Msg_Mail))
      all.push_back(mail);
  // Stable, so letters with the same createTime keep the order they have in the store.
  std::ranges::stable_sort(all, std::greater(), [](const Ptr<MailBox>& mail) { return mail->createTime; });
  return all;
}

}  // namespace

void MailPanel::OninitDo() {
  caption(rejectCaption, "[20643]");
  caption(recvCaption, "[20645]");
  for (const auto& [input, key] :
       {std::pair{titleLabel, "[20652]"}, {contextInput, "[20651]"}, {recvLabel, "[20653]"}})
    input->hint = Localize::Get(key);
  EmailList->rows<OneMail>([this](OneMail& row, const Ptr<MailBox>& mail) {
    row.onClickCB = [this](const Ptr<MailBox>& chosen) { OnItemClick(chosen); };
    row.onSelectChangeCB = [this](const Ptr<MailBox>& chosen, bool state) { OnItemSelect(chosen, state); };
    // The tick comes from selectedMails each time a row is filled, so it survives a rebuilt list.
    // A null mail stands for the row of an empty list and is never ticked.
    row.setup(mail, mail && isTicked(*mail));
  });
  setupTabs();
  showAllowedSenders();
}

// A tap on the tab of the list leads back there from a letter, too.
void MailPanel::setupTabs() {
  for (const auto& [tab, key] : {std::pair{ReceiveTabButton, "[20640]"}, {SendTabButton, "[20641]"}})
    for (const auto& label : tab->object().componentsInChildren<engine::Label>(true)) caption(label, key);
  const auto showList = [this] { setMode(List); };
  tabman.addPage(receiving, ReceiveTabButton, nullptr, showList, {}, showList);
  tabman.addPage(sending, SendTabButton, nullptr, [this] {
    // setMode(Send) resets the title and empties the text and the recipient; a second tap on the
    // tab must not wipe what is being written.
    if (nowMode != Send) setMode(Send);
  });
  tabman.ChangePage(tabman.getPageByName(receiving));
}

void MailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &MailPanel::removeThis);
  ButtonAddSound::addCancelBtnSound(sendButton)->clicked.add(this, &MailPanel::onSendClick);
  ButtonAddSound::addCancelBtnSound(DeleteButton)->clicked.add(this, &MailPanel::onDeleteClick);
  rejectCheckbox->onChange.add(this, [](bool rejects) {
    // Lit sends 1 | 2 = 3, which lacks the bit 4 for strangers; unlit sends -1, which has every
    // bit set.
    MailCommon::SetAllowCode(rejects ? MailCommon::AllowMailType_Friend | MailCommon::AllowMailType_Guild
                                     : MailCommon::AllowMailType_All);
  });
  // asking is static and can outlive the panel, hence the Ref that is tested before use.
  MailCommon::asking.failed = [self = Ref<MailPanel>(this)] {
    if (self) self->showAllowedSenders();  // as they still are
  };
  DataManager::MailUdatedEvent.add(this, &MailPanel::DelaySetupMailList);
  DataManager::AccountDataUdatedEvent.add(this, &MailPanel::showAllowedSenders);
  NetworkManager::MailSendRequestReplyEvent.add(this, &MailPanel::onReply);
  HomeStatus::MenuEvent.add(this, &MailPanel::HidePanelM);
}

void MailPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void MailPanel::setMode(pageMode mode) {
  nowMode = mode;
  mailListPart->setActive(mode == List);
  DetailPart->setActive(mode != List);
  // The same three fields show a received letter and take a new one, so they accept input only in
  // Send.
  for (const auto& input : {recvLabel, titleLabel, contextInput}) input->setEnabled(mode == Send);
  DeleteButton->object().setActive(mode != Send);
  if (mode == List) {
    caption(DeleteButton, "[20644]");
    DelaySetupMailList();
  } else if (mode == Detail) {
    caption(DeleteButton, "[20647]");
    caption(sendButton, "[20646]");
    caption(recvCaption, "[20645]");
  } else {
    caption(sendButton, "[20649]");
    caption(recvCaption, "[20654]");
    writeOn(dateLabel,
            TimeCommon::getAbsTimeStr(DataManager::CurrentDateTime(), Localize::Get("[20105C006]")));
    titleLabel->text = Localize::Get("[20650]");
    contextInput->text = recvLabel->text = "";
  }
}

// --- the list ---

void MailPanel::DelaySetupMailList() {
  DelayDoActivOnlyFunc(
      [this] {
        // Looked up when the delay ends, as the player may have opened a letter by then. Nothing
        // is lost: setMode(List) schedules the rebuild again.
        if (nowMode == List) setupMailList();
      },
      0.25f);
}

void MailPanel::setupMailList() {
  // Needs the leading `::`, because inside this class List is the value of pageMode.
  const ::List<MailBox> all = letters();
  // Drops ticks on letters that have gone, so that a later deletion does not name them.
  erase_if(selectedMails, [&](const Ptr<MailBox>& mail) { return std::ranges::none_of(all, sameAs(*mail)); });
  EmailList->InitTableViewShortCut(all);
  caption(CountTabButton, "[20642]", all.size(), MailCommon::MAX_MAIL);
}

void MailPanel::OnItemClick(const Ptr<MailBox>& mail) {
  if (!mail) return;
  setMode(Detail);
  SelectedData = mail;
  recvLabel->text = mail->senderName;
  writeOn(dateLabel, TimeCommon::getAbsTimeStr(mail->createTime, Localize::Get("[20105C006]")));
  titleLabel->text = mail->title;
  contextInput->text = mail->msg;
  MailCommon::ReadMail(mail);
}

bool MailPanel::isTicked(const MailBox& mail) const {
  return std::ranges::any_of(selectedMails, sameAs(mail));
}

void MailPanel::OnItemSelect(const Ptr<MailBox>& mail, bool isTicked) {
  // Removed first in either case, so a letter ticked twice is still held once.
  erase_if(selectedMails, sameAs(*mail));
  if (isTicked) selectedMails.push_back(mail);
}

// --- what the player does ---

void MailPanel::onSendClick() {
  // The button serves two modes: it sends what is being written, and in Detail it starts an
  // answer.
  if (nowMode == Send)
    MailCommon::SendMail(titleLabel->text, contextInput->text, recvLabel->text);
  else
    answer();
}

void MailPanel::answer() {
  const std::string title = Localize::Get("[20655]", std::string(SelectedData->title));
  // Must come before the fields are filled, since changing to this page runs setMode(Send), which
  // clears them.
  tabman.ChangePage(tabman.getPageByName(sending));
  // Length is counted in code points. With a limit of 20, an 18-character title that grows to 22
  // is used without the addition. A negative limit counts as 0 and so does not turn into a huge
  // unsigned number.
  const bool fits = engine::codePoints(title) <= static_cast<size_t>(std::max(0, titleLabel->limit));
  titleLabel->text = fits ? title : std::string(SelectedData->title);
  recvLabel->text = SelectedData->senderName;
}

void MailPanel::onDeleteClick() {
  // In Detail the open letter goes, otherwise the ticked ones; with none ticked, DeleteMail sends
  // nothing.
  MailCommon::DeleteMail(nowMode == Detail ? ::List<MailBox>{SelectedData} : selectedMails);
}

void MailPanel::onReply(int64_t result) {
  if (!MailCommon::asking.answered()) return;
  // A change of the allowed senders matches neither branch and so shows no message.
  if (MailCommon::lastAction == MailCommon::Action::MailSend) {
    const auto box = SimpleMessageBoxPanel::Create(
        Localize::Get("[M21055RES" + engine::toText(static_cast<int32_t>(result), "0000") + "]"),
        SimpleMessageBoxPanel::OK_ONLY);
    // Only success leads back to the list; after a failure the letter stays as written and can be
    // corrected.
    if (result == MailCommon::Send_Success)
      box->setOKDo(this, [this] { tabman.ChangePage(tabman.getPageByName(receiving)); });
  } else if (MailCommon::lastAction == MailCommon::Action::DeleteMail) {
    SimpleMessageBoxPanel::Create(Localize::Get(result == 0 ? "[M21056]" : "[M21056E]", result),
                                  SimpleMessageBoxPanel::OK_ONLY)
        ->setOKDo(this, [this] { setMode(List); });
  }
}

void MailPanel::showAllowedSenders() {
  // Lit when the bit for strangers is missing: 3 & 4 is 0, so lit; -1 & 4 is 4, so unlit.
  if (const auto account = DataManager::instance()->accountData())
    rejectCheckbox->setEnable(!(account->AllowMail & MailCommon::AllowMailType_Normal));
}
