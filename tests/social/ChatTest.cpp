// The guild's chat, in its window and on the buttons that open it.
#include "core/containers/Pair.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "social/chat/ChatCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/chat/OneChat.h"
#include "tests/social/SocialTest.h"
#include "wire/player/guild.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Plays the guild's chat against a server that the test acts out. Lines pushed into the store
// reach the button's count and the open panel, while typed lines leave as requests and stay
// pending until an answer or the player's own line comes back. Reading rows, typing and sending
// all go through ChatPanel::instance, so the panel has to be opened first. Pushing needs no panel,
// which is how unread lines gather.
struct GuildChat : SocialTest {
  void hear(const std::vector<std::pair<const char*, const char*>>& lines) const {
    const auto news = make<GuildDataSync>();
    for (const auto& [sender, text] : lines) news->channelMsgList.push_back(make<ChatMsg>({sender, text}));
    store->UpdateGuildMsgDataSync(news);
  }
  // Each text is its own index and comes in its own push, so hearMany(40) ends with "39".
  void hearMany(int count) const {
    for (int i = 0; i < count; ++i) hear({{"Mags", std::to_string(i).c_str()}});
  }
  ChatPanel& open() {
    const auto panel = ChatPanel::Create(*root);
    wait(0.5f);
    return *panel;
  }
  // Sender and text are joined as they stand, so the colon in the expected lines belongs to the
  // labels.
  std::vector<std::string> shown() const {
    std::vector<std::string> lines;
    for (const auto& row : rowsOf<OneChat>(*ChatPanel::instance->dragPanel))
      lines.push_back(*row->NameLabel->text + *row->MsgLabel->text);
    return lines;
  }
  void say(const std::string& text) const {
    ChatPanel::instance->MsgInput->text = text;
    ChatPanel::instance->ButtonSend->click();
  }
  static void answer(int64_t result) {
    NetworkManager::GuildRequestReplyHandle(
        static_cast<int64_t>(CBHandleGuildDataSync::RequestType::GuildChannel), result, 0);
  }
  bool canSend() const { return ChatPanel::instance->ButtonSend->isEnabled(); }
  std::string typed() const { return ChatPanel::instance->MsgInput->text; }
};

TEST_F(GuildChat, ButtonsCountWhatNobodyHasRead) {
  const auto button = engine.templates.instantiate("ui/Button", &*root)->component<engine::Button>();
  const auto lamp = button->object().component<engine::Sprite>();
  lamp->sprite = ChatCommon::noMsg_sprite;
  // Joins sprite name and label, so that one comparison covers both: "Guild_chat_green2" is the
  // green sprite with a count of 2.
  const auto count = [&] {
    ChatCommon::updateChatButton(*button);
    return *lamp->sprite + *button->object().componentInChildren<engine::Label>(true)->text;
  };
  EXPECT_EQ(count(), "Guild_chat_white");
  hear({{"Mags", "Who has ore?"}, {"Vesper", "Two crates."}});
  // An empty push must neither raise the count nor clear it.
  hear({});
  EXPECT_EQ(count(), "Guild_chat_green2");
  open();
  EXPECT_THAT(shown(), ElementsAre("Mags:Who has ore?", "Vesper:Two crates."));
  // This line arrives while the panel is open, so it counts as read and the button stays white.
  hear({{"Mags", "[FF0000]Thanks"}});
  EXPECT_EQ(shown().back(), "Mags:[FF0000]Thanks");  // as he wrote it
  EXPECT_EQ(rowsOf<OneChat>(*ChatPanel::instance->dragPanel)[2]->MsgLabel->shownText(), "[FF0000]Thanks");
  EXPECT_EQ(count(), "Guild_chat_white");
}

TEST_F(GuildChat, SendsOneLineAtATime) {
  open();
  say("");
  expectSilence();
  say("Nine it is");
  const auto request = heard<RequestGuildAction>();
  EXPECT_EQ(request.actionType, 19);
  EXPECT_EQ(request.annoncement, "Nine it is");
  EXPECT_FALSE(canSend());
  // Somebody else's line must not release the button while the player's own is still pending.
  hear({{"Mags", "Hm."}});
  EXPECT_FALSE(canSend());
  answer(0);
  EXPECT_TRUE(canSend());
  EXPECT_EQ(typed(), "");

  say("Nine!");
  heard<RequestGuildAction>();
  hear({{"Recruit", "Nine!"}});  // his own line may be faster than the answer
  EXPECT_TRUE(canSend());
  EXPECT_EQ(typed(), "");
}

TEST_F(GuildChat, ARefusedLineStaysToBeMended) {
  open();
  // A refusal adds a system row but keeps the typed text, and the button works again at once.
  for (const auto& [result, text] : {std::pair{1, "[20425]"}, {2, "[20424]"}, {3, "[20423]"}}) {
    say("Hello");
    heard<RequestGuildAction>();
    answer(result);
    EXPECT_EQ(shown().back(), "[SYSTEM]:" + Localize::Get(text));
    EXPECT_EQ(typed(), "Hello");
    EXPECT_TRUE(canSend());
  }
  // The refusals are rows of the panel alone; the store never holds them.
  EXPECT_THAT(store->GetGuildChatMsgList(), IsEmpty());
}

TEST_F(GuildChat, ItsReaderKeepsHisPlace) {
  hearMany(40);
  open();
  const auto& list = *ChatPanel::instance->dragPanel;
  // Finds the row by its text, then asks whether it is in view; a text that is not in the list
  // also gives false.
  const auto isSeen = [&](const char* text) {
    for (int i = 0; i < list.Data().size(); ++i)
      if (std::any_cast<Ptr<ChatMsg>>(list.Data()[i])->msg == text) return list.IsIndexShowing(i);
    return false;
  };
  EXPECT_TRUE(isSeen("39"));
  hear({{"Mags", "at the end"}});
  EXPECT_TRUE(isSeen("at the end"));
  // Scrolled away from the end, the list must stay put when a line arrives, whereas before it
  // followed.
  ChatPanel::instance->dragPanel->moveToIndex(10);
  frame();
  hear({{"Mags", "far below"}});
  EXPECT_TRUE(isSeen("10"));
  EXPECT_FALSE(isSeen("far below"));
}

TEST_F(GuildChat, ComesBackOnceAfterAReconnection) {
  hear({{"Mags", "one"}, {"Mags", "two"}});
  open();
  say("lost");
  heard<RequestGuildAction>();
  NetworkManager::PreLoginEvent();
  store->ResetGuildMsgData();
  // The server sends "two" again after the reset: it must appear once, and "one" must go. The line
  // sent before the break gets no answer, so the login has to free the button and leave the text.
  hear({{"Mags", "two"}, {"Mags", "three"}});
  NetworkManager::LoginHandle(0);
  EXPECT_THAT(shown(), ElementsAre("Mags:two", "Mags:three"));
  EXPECT_TRUE(canSend());
  EXPECT_EQ(typed(), "lost");
}

TEST_F(GuildChat, TellsItsOpenerOnceThatItHasClosed) {
  int closed = 0;
  open().returnAction = [&] { ++closed; };
  ChatPanel::instance->ButtonClose->click();
  wait(0.5f);
  EXPECT_EQ(closed, 1);
  open().returnAction = [&] { ++closed; };
  // Closes within the call: the count and the instance are checked without any wait.
  ChatPanel::HidePanel_Ins();
  EXPECT_EQ(closed, 2);
  EXPECT_FALSE(ChatPanel::instance);
}

}  // namespace
