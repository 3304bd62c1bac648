// Letters between players: the list of those that came, one of them to read and answer, and one to write.
//
// The gifts in the same mail box are the gift box's.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

struct MailBox;

class MailPanel : public BaseUIPanel<MailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Mail/MailPanel";
  enum pageMode : int32_t { List, Detail, Send };

  Ref<engine::Button> BackButton, ReceiveTabButton, SendTabButton, CountTabButton;
  Ref<InfiniteListPopulator> EmailList;
  Ref<Object> mailListPart, DetailPart;
  Ref<engine::Label> recvCaption, dateLabel, rejectCaption;
  Ref<engine::TextInput> recvLabel, titleLabel, contextInput;  // who, title and text
  Ref<engine::Button> sendButton, DeleteButton;
  Ref<ButtonEnDisable> rejectCheckbox;  // lit while strangers are turned away

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setMode(pageMode mode);
  void setupTabs();

  void setupMailList();
  void DelaySetupMailList();
  void OnItemClick(const Ptr<MailBox>& mail);
  void OnItemSelect(const Ptr<MailBox>& mail, bool isTicked);
  bool isTicked(const MailBox& mail) const;

  void onSendClick();
  void answer();
  void onDeleteClick();
  void onReply(int64_t result);
  void showAllowedSenders();

  TabManager tabman;
  pageMode nowMode = List;
  Ptr<MailBox> SelectedData;      // the one opened last
  ::List<MailBox> selectedMails;  // ticked in the list
};
