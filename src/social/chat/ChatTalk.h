// What stands behind the window of a chat channel: it takes over the lines that the store gets, and sends
// what the player says.
//
//   talk.join({.lines = store->GetGuildChatMsgList(), .say = [](const std::string& text) { ... }},
//              {dragPanel, MsgInput, ButtonSend});
//   talk.begin();
//   DataManager::GuildMsgUdatedEvent.add(this, [this] { talk.takeNews(); });
//   ChatTalk talk;  // a member of the window
//
// Until the server has answered, the send button is off; his own line in the channel counts as an answer,
// too.
#pragma once

#include "data/store/Live.h"
#include "social/chat/ChatLog.h"

#include <functional>
#include <map>

namespace engine {
class Button;
class TextInput;
}  // namespace engine
template <class, class>
struct Pair;

class ChatTalk : public engine::Tracked {
 public:
  struct Channel {
    Live<std::vector<Pair<bool, Ptr<ChatMsg>>>> lines;  // with whether they have been read
    std::function<void(const std::string&)> say;        // sends a line
    std::map<int64_t, std::string> refusals;            // the keys of the texts for the server's results
    bool returnWaits = false;  // the Return key is off as well while an answer is due
  };
  struct Widgets {
    Ref<InfiniteListPopulator> list;
    Ref<engine::TextInput> input;
    Ref<engine::Button> send;
  };

  void join(Channel channel, Widgets widgets);
  void begin();                  // with all lines; again after a reconnection, which may have lost some
  void takeNews();               // the store has got lines
  void onReply(int64_t result);  // to what he said

 private:
  void send();
  bool takeUnread();  // whether the player's own were among them
  void finishSending(bool clears);

  Channel channel_;
  Widgets widgets_;
  ChatLog log_;
  bool sending_ = false;
};
