/*
 * Connects the guild's chat window to the talk that does its work. Lines come from the data store
 * through GuildMsgUdatedEvent, and what the player says leaves as a guild request. The server's
 * result returns through GuildRequestReplyEvent and goes on to the talk, which shows a refusal as
 * a line of text.
 */
#include "social/chat/ChatPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/Pair.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "home/HomeStatus.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "rules/GuildProtocol.h"
#include "social/chat/ChatCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(ChatPanel, TitleLabel, ButtonSend, ButtonClose, MsgInput, dragPanel)
SCREEN(ChatPanel)

namespace {

using Reply = CBHandleGuildDataSync::RequestType;

void say(const std::string& text) {
  NetClient::instance()->SendMsg(
      make<RequestGuildAction>({.actionType = GuildProtocol::GuildChannel, .annoncement = text}));
}

}  // namespace

void ChatPanel::HidePanel_Ins() {
  // The instance is cleared before the panel goes back and is destroyed, so a further call
  // meanwhile finds nothing to close.
  const Ref<ChatPanel> closing = std::exchange(instance, nullptr);
  if (!closing) return;
  closing->goBack();
  closing->object().destroy();
}

void ChatPanel::OninitDo() {
  caption(TitleLabel, "[20353]");
  caption(ButtonSend, "[20354]");
  using Result = ChatCommon::GuildChannelResult;
  talk.join({.lines = DataManager::instance()->GetGuildChatMsgList(),
             .say = &say,
             .refusals = {{Result::Msg_Too_Long, "[20425]"},
                          {Result::Speak_Too_Often, "[20424]"},
                          {Result::Invalid_Speaker, "[20423]"}}},
            {dragPanel, MsgInput, ButtonSend});
  // This has to follow join, which sets the usual text for an empty list and would overwrite this
  // one.
  if (!GuildCommon::IsInGuild()) dragPanel->sayWhenEmpty(Localize::Get("[20423]"));
  talk.begin();
}

void ChatPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &ChatPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &ChatPanel::HidePanelM);
  DataManager::GuildMsgUdatedEvent.add(this, [this] { talk.takeNews(); });
  NetworkManager::GuildRequestReplyEvent.add(this, &ChatPanel::onRequestReply);
  // After a new login all lines are listed afresh and the send button is freed, as the old answer
  // will not come.
  NetworkManager::loginReplyEvent.add(this, [this](int64_t) { talk.begin(); });
}

void ChatPanel::onRequestReply(int64_t requestType, int64_t result, int64_t) {
  // Replies to other guild requests arrive by the same event and are not for the talk.
  if (requestType == static_cast<int64_t>(Reply::GuildChannel)) talk.onReply(result);
}
