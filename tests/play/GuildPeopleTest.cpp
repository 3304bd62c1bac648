// Players with each other: they talk in their guild, run it, and write letters.
#include "core/texts/Localize.h"
#include "devserver/Guilds.h"
#include "home/menu/FunctionPanel.h"
#include "home/menu/MenuPanel.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/mail/MailPanel.h"
#include "social/mail/OneMail.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/guild.h"

#include <deque>

namespace {

using Guild = GuildCommon;

class GuildPeople : public GameJourney {
 protected:
  GuildPeople() {
    server.isQuiet = true;
    anna.send(RequestJPLogin{.loginName = "anna"});
    anna.session->changePlayer().account->nickName = "Anna";
  }
  ~GuildPeople() override { Common::locationFunctionControl = edition; }

  void awaitHome() {
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  }
  void joinForces(Guild::GuildMemberPosition position) {
    const auto guild = devserver::found(server, {.guildName = "Ash"}, anna.session->player().id());
    devserver::setPerson(server, *guild, account()->UID, Guild::ENUM_MEMBER, position);
    until([] { return Guild::IsInGuild(); }, "the guild");
    anna.receive();
  }
  template <class Record>
  Record heardByAnna(std::string_view key) {
    Record record;
    until(
        [&] {
          std::ranges::move(anna.receive(), std::back_inserter(letterbox));
          while (!letterbox.empty()) {
            const WireRecord next = std::move(letterbox.front());
            letterbox.pop_front();
            if (next.name != key) continue;
            decode(next.body, record);
            return true;
          }
          return false;
        },
        std::string(key) + " for Anna");
    return record;
  }

  const std::string edition = Common::locationFunctionControl;
  devserver::TinyClient anna{server};
  std::deque<WireRecord> letterbox;  // hers
};

TEST_F(GuildPeople, TalkToEachOther) {
  comeHome();
  awaitHome();
  joinForces(Guild::ENUM_ORDINARY_MEMBER);
  const auto say = [&](const char* text) {
    anna.send(RequestGuildAction{.actionType = Guild::GuildChannel, .annoncement = text});
  };
  const auto unread = [] {
    return *MenuPanel::instance->ButtonChat->object().componentInChildren<engine::Label>(true)->text;
  };
  say("Who has ore?");
  until([&] { return unread() == "1"; }, "the count on the button");
  pressButton(MenuPanel::instance->ButtonChat);
  until([] { return ChatPanel::instance && ChatPanel::instance->dragPanel->Data().size() == 1; }, "her line");
  EXPECT_EQ(unread(), "1");  // counted anew when it is seen again

  ChatPanel::instance->MsgInput->text = "Two crates.";
  pressButton(ChatPanel::instance->ButtonSend);
  const auto heard = heardByAnna<GuildDataSync>("CB_GuildChannelMsg");
  EXPECT_EQ(heard.channelMsgList.at(0)->msg, "Who has ore?");
  EXPECT_EQ(heardByAnna<GuildDataSync>("CB_GuildChannelMsg").channelMsgList.at(0)->msg, "Two crates.");
  until([] { return ChatPanel::instance->MsgInput->text->empty(); }, "the empty line");
  EXPECT_EQ(ChatPanel::instance->dragPanel->Data().size(), 2);

  pressButton(ChatPanel::instance->ButtonClose);
  until([] { return MenuPanel::instance->ButtonChat->object().isActive(); }, "the button again");
  EXPECT_EQ(unread(), "");

  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  awaitHome();
  pressButton(MenuPanel::instance->ButtonChat);
  until([] { return ChatPanel::instance && ChatPanel::instance->dragPanel->Data().size() == 2; }, "both lines");
}

TEST_F(GuildPeople, WriteAndAnswerLetters) {
  comeHome();
  awaitHome();
  Common::locationFunctionControl = "";  // the usual edition has no mail
  const auto openMail = [this] {
    pressButton(MenuPanel::instance->ButtonFunction);
    until([] { return FunctionPanel::instance != nullptr; }, "the function menu");
    pressButton(FunctionPanel::instance->ButtonSetting);
    until([] { return MailPanel::instance != nullptr; }, "the mail");
  };
  openMail();
  MailPanel& mail = *MailPanel::instance;
  pressButton(mail.SendTabButton);
  mail.recvLabel->text = "Anna";
  mail.contextInput->text = "Is there a place for me?";
  pressButton(mail.sendButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21055RES0000]"));
  const auto letter = heardByAnna<MailDataSync>("CB_AddMail").newMailList.at(0);
  EXPECT_EQ(letter->msg, "Is there a place for me?");

  anna.send(RequestMailAction{
      .actionType = 1, .name = "Re: " + letter->title, .msg = "Always.", .targetName = letter->senderName});
  const auto row = [&mail]() -> Ref<OneMail> {
    for (const auto& each : mail.EmailList->getAllChild())
      if (const auto shown = each->component<OneMail>(); shown->gData && shown->gData->senderName == "Anna")
        return shown;
    return nullptr;
  };
  until([&] { return row() != nullptr; }, "her answer");
  pressButton(row()->selfButton);
  until([&] { return *mail.contextInput->text == "Always."; }, "her words");
  pressButton(mail.DeleteButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21056]"));
  until([&] { return row() == nullptr; }, "the end of her letter");
  pressButton(mail.BackButton);
  awaitHome();
}

}  // namespace
