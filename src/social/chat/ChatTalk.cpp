/*
 * Moves lines between a channel's store and the window, marking as read whatever it takes over.
 * join must come first, then begin lists everything; after that takeNews adds only unread lines.
 * sending_ is true from send until the player's own line or the server's reply arrives, whichever
 * is first, and the send button is off for that time.
 */
#include "social/chat/ChatTalk.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/containers/Pair.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "engine/view/Collider.h"
#include "social/chat/ChatCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

void ChatTalk::join(Channel channel, Widgets widgets) {
  channel_ = std::move(channel);
  widgets_ = std::move(widgets);
  log_.showIn(widgets_.list);
  widgets_.input->limit = ChatCommon::CHAT_MSG_MAX;
  widgets_.input->submitted.add(this, [this](const std::string&) { send(); });
  ButtonAddSound::addNormalBtnSound(widgets_.send)->clicked.add(this, &ChatTalk::send);
}

void ChatTalk::begin() {
  log_.clear();
  for (auto& [isRead, line] : *channel_.lines) {
    log_.add(line);
    isRead = true;
  }
  log_.jumpToEnd();
  sending_ = false;  // an answer that was due went with the connection
  // What he has typed is kept, as it is unknown whether it arrived.
  finishSending(false);
}

bool ChatTalk::takeUnread() {
  const auto account = DataManager::instance()->accountData();
  bool hasOwn = false;
  for (auto& [isRead, line] : *channel_.lines) {
    // The exchange marks the line as read and skips it if it already was, so no line is added
    // twice.
    if (std::exchange(isRead, true)) continue;
    // His own lines are known by the nickname alone.
    hasOwn |= account && line->sender == account->nickName;
    log_.add(line);
  }
  return hasOwn;
}

void ChatTalk::takeNews() {
  const bool hasOwn = takeUnread();
  if (hasOwn && std::exchange(sending_, false)) finishSending(true);
  log_.refresh();
}

void ChatTalk::send() {
  const std::string text = widgets_.input->text;
  const auto touchArea = widgets_.send->component<engine::Collider>();
  // The input's submit also leads here, past the button, so the disabled button has to be checked.
  if (text.empty() || (touchArea && !touchArea->isEnabled())) return;
  GetOrAddComponent<ButtonEnDisable>(*widgets_.send)->setEnable(false, false, channel_.returnWaits);
  // Set before the line goes out, so that an answer finds it already true.
  sending_ = true;
  channel_.say(text);
}

void ChatTalk::onReply(int64_t result) {
  if (const auto refusal = channel_.refusals.find(result); refusal != channel_.refusals.end())
    log_.addSystem(Localize::Get(refusal->second));
  log_.refresh();
  // After his line has come back he may be writing the next one.
  const bool isStillDue = std::exchange(sending_, false);
  // Result 0 clears the input only if his line has not done so already; a refused text stays for
  // another try.
  finishSending(isStillDue && result == 0);
}

void ChatTalk::finishSending(bool clears) {
  if (clears) widgets_.input->text = "";
  GetOrAddComponent<ButtonEnDisable>(*widgets_.send)->setEnable(true, false, channel_.returnWaits);
}
