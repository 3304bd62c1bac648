// The window of the guild's chat. Home and the guild's base open it beside what they show, and again close
// it.
//
// Which lines the player has read is noted in the store: all that this window has shown.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "social/chat/ChatTalk.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BaseUIPanel.h"

class ChatPanel : public BaseUIPanel<ChatPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Chat/ChatPanel";

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonSend, ButtonClose;
  Ref<engine::TextInput> MsgInput;
  Ref<InfiniteListPopulator> dragPanel;

  static void HidePanel() { RemovePanel(); }  // it does not come back: the next one is new
  static void HidePanel_Ins();                // at once

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onRequestReply(int64_t requestType, int64_t result, int64_t acctID);

  ChatTalk talk;
};
