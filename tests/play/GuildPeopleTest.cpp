// Players with each other: they talk in their guild, run it, and write letters.
#include "core/texts/Localize.h"
#include "devserver/Guilds.h"
#include "menu/FunctionPanel.h"
#include "menu/MenuPanel.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/guild/GuildMapPanel.h"
#include "social/mail/MailPanel.h"
#include "social/mail/OneMail.h"
#include "social/members/GuildFullFunctionPanel.h"
#include "social/members/GuildFunctionPanel.h"
#include "social/members/GuildMemberDetailPanel.h"
#include "social/members/OneGuildMember.h"
#include "social/members/OneGuildWaitMember.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/guild.h"

#include <deque>
#include <gmock/gmock.h>

namespace {

using Guild = GuildCommon;

// Lets the player at the real screens meet Anna, a small client that speaks to the same server by
// messages alone. He acts through buttons and she through requests; what reaches her is kept in
// letterbox and read by name with heardByAnna. The guild tests begin with join, which needs a
// finished login because it uses his account's UID. Many steps are checked on both sides, first in
// the server's records or Anna's mail and then on his screen, which follows a little later.
class GuildPeople : public GameJourney {
 protected:
  // Anna logs in before he does, so the server knows her when a test founds a guild or writes to
  // her. Her name is set in the server's record, and the letters and messages below rely on it.
  GuildPeople() {
    server.isQuiet = true;
    anna.send(RequestJPLogin{.loginName = "anna"});
    anna.session->changePlayer().account->nickName = "Anna";
  }
  // Puts back the global setting that the letter test empties. As this runs after every test,
  // whether it passed or not, the change cannot reach the next one.
  ~GuildPeople() override { Common::locationFunctionControl = edition; }

  void awaitHome() {
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  }
  // Builds the guild directly on the server, with him as founder, and adds Anna as a plain member.
  // It returns only when the news has reached the game, so callers may open guild screens at once.
  void join() {  // him as the chairman, and Anna
    const auto guild = devserver::found(server, {.guildName = "Ash"}, account()->UID);
    devserver::setPerson(server, *guild, anna.session->player().id(), Guild::ENUM_MEMBER);
    until([] { return Guild::IsInGuild(); }, "the guild");
  }
  // In a row that is made anew with each news.
  template <class Row>
  void pressIn(const std::function<Ref<Row>()>& row, Ref<engine::Button> Row::*button) {
    // The row is fetched anew with each look, since one kept from before may have been replaced. A
    // missing row and a press that was not taken both lead to another try.
    until(
        [&] {
          const Ref<Row> now = row();
          return now && KilnInternalAuto::simButtonTrigger(&((*now).*button)->object());
        },
        "a row's button");
  }
  // Reads Anna's messages in the order they came and returns the first with this name. Messages
  // with other names on the way are dropped for good, while later ones stay in letterbox for the
  // next call. A test must therefore ask in the order of arrival.
  template <class Record>
  Record heardByAnna(std::string_view key) {
    Record record;
    until(
        [&] {
          // New messages go to the end, behind those an earlier call has left, so the order holds
          // across calls.
          std::ranges::move(anna.receive(), std::back_inserter(letterbox));
          while (!letterbox.empty()) {
            const WireRecord next = std::move(letterbox.front());
            letterbox.pop_front();
            // The message was already taken out of the queue, so passing over it also discards it.
            if (next.name != key) continue;
            decode(next.body, record);
            return true;
          }
          return false;
        },
        std::string(key) + " for Anna");
    return record;
  }

  // Read when the fixture is made, before a test can change the setting.
  const std::string edition = Common::locationFunctionControl;
  devserver::TinyClient anna{server};
  std::deque<WireRecord> letterbox;  // hers
};

TEST_F(GuildPeople, TalkToEachOther) {
  comeHome();
  awaitHome();
  join();
  const auto say = [&](const char* text) {
    anna.send(RequestGuildAction{.actionType = Guild::GuildChannel, .annoncement = text});
  };
  // Reads the label inside the chat button. Nothing unread is an empty text and not "0".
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
  // The server sends a line to its writer too, so her own comes first and his second. Two calls
  // with the same name read them one after the other.
  const auto heard = heardByAnna<GuildDataSync>("CB_GuildChannelMsg");
  EXPECT_EQ(heard.channelMsgList.at(0)->msg, "Who has ore?");
  EXPECT_EQ(heardByAnna<GuildDataSync>("CB_GuildChannelMsg").channelMsgList.at(0)->msg, "Two crates.");
  until([] { return ChatPanel::instance->MsgInput->text->empty(); }, "the empty line");
  EXPECT_EQ(ChatPanel::instance->dragPanel->Data().size(), 2);

  engine::module<engine::Input>().key(engine::Key::back);
  until([] { return MenuPanel::instance->ButtonChat->object().isActive(); }, "the button again");
  EXPECT_EQ(unread(), "");

  // A fresh start has to bring back both lines from the server.
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  awaitHome();
  pressButton(MenuPanel::instance->ButtonChat);
  until([] { return ChatPanel::instance && ChatPanel::instance->dragPanel->Data().size() == 2; },
        "both lines");
}

TEST_F(GuildPeople, TalkOnAfterTheConnectionWasCut) {
  comeHome();
  awaitHome();
  join();
  pressButton(MenuPanel::instance->ButtonChat);
  until([] { return ChatPanel::instance != nullptr; }, "the chat");
  const auto say = [this](const char* text) {
    ChatPanel::instance->MsgInput->text = text;
    pressButton(ChatPanel::instance->ButtonSend);
  };
  const auto count = [] { return ChatPanel::instance->dragPanel->Data().size(); };
  say("First");
  until([&] { return count() == 1 && ChatPanel::instance->ButtonSend->isEnabled(); }, "the first line");
  for (int i = 0; i < 20; ++i) frame();  // its answer comes after it, and empties the input again
  // The time is taken before the clock is replaced, since the lambda would otherwise call itself.
  // The second line is then sent at least two seconds after the first.
  const auto now = server.utcNow();
  server.utcNow = [=] { return now + engine::TimeSpan(0, 0, 2); };
  server.faults.push_back({.request = "RequestGuildAction", .kind = devserver::Fault::cut});
  say("Second");
  // The list of faults is empty once the fault has struck, so this proves that the request met the
  // cut.
  until([&] { return server.faults.empty(); }, "the cut");
  answerBox();  // he wants to go on
  until([&] { return count() == 2; }, "both lines");
  until([] { return ChatPanel::instance->ButtonSend->isEnabled() && !BlockerScripts::isBlocking(); },
        "an end");
  // Counted again after everything has settled: a line sent twice could come late and make three.
  EXPECT_EQ(count(), 2);
}

TEST_F(GuildPeople, AreChosenAndSentAwayByTheirChairman) {
  // This replaces the usual hook, so it must mark today as seen itself, besides giving him level
  // 12. It has to be set before comeHome, because it is applied at login.
  server.accounts.greet = [this](devserver::Player& player) {
    player.lastDay = server.utcNow().toUnixSeconds();
    player.account->LV = 12;
  };
  comeHome();
  awaitHome();
  join();
  const auto guild = devserver::guildNamed(server, "Ash");
  const int64_t annaID = anna.session->player().id(), stranger = 505;
  // The stranger is put straight among the applicants, without a client of his own.
  devserver::setPerson(server, *guild, stranger, Guild::ENUM_PENDING);

  pressButton(MenuPanel::instance->ButtonGuild);
  until([] { return GuildMapPanel::instance != nullptr; }, "the guild");
  // Kept as a Ref, because it turns null when the screen is destroyed, and the end of this test
  // waits for that.
  const Ref<GuildMapPanel> map = GuildMapPanel::instance;
  pressButton(map->MainGuildButton);
  pressButton(map->MemberButton);
  // Finds her by account, not by place, since the order of rows may change. It has to be a
  // std::function and not a bare lambda, or pressIn could not deduce its row type.
  const std::function herRow = [&]() -> Ref<OneGuildMember> {
    for (const auto& row : map->MemberPart->componentsInChildren<OneGuildMember>())
      if (row->gData->acctID == annaID) return row;
    return nullptr;
  };
  pressIn(herRow, &OneGuildMember::ButtonFunction);
  until([] { return GuildFunctionPanel::instance != nullptr; }, "her positions");
  pressButton(GuildFunctionPanel::instance->ButtonChangePosConfirm);
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20420]"));
  // The server has the new position as soon as the answer is shown, while the row on the screen
  // may need a moment longer.
  EXPECT_EQ(devserver::personIn(*guild, annaID)->position, Guild::ENUM_DEPUTY_CHAIRMAN);
  until([&] { return herRow() && herRow()->gData->position == Guild::ENUM_DEPUTY_CHAIRMAN; },
        "her new position");

  pressIn(herRow, &OneGuildMember::ButtonRemove);
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20368]", "Anna"));
  // The news of her first steps in the guild comes before this and is dropped on the way. The
  // removal names the guild by its UID.
  EXPECT_THAT(heardByAnna<GuildDataSync>("CB_RemoveGuild").guildUIDList,
              testing::ElementsAre(guild->data->UID));
  until([&] { return herRow() == nullptr; }, "the end of her row");

  pressButton(map->WaitMemberButton);
  const std::function applicant = [&] { return map->MemberPart->componentInChildren<OneGuildWaitMember>(); };
  pressIn(applicant, &OneGuildWaitMember::ButtonFunction);
  // The panel opens before the data of his robot is there, so both are awaited before he is
  // rejected.
  until([] { return GuildMemberDetailPanel::instance && GuildMemberDetailPanel::instance->mainGMData; },
        "his robot");
  pressButton(GuildMemberDetailPanel::instance->ButtonReject);
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20377]", "Sister Argent"));
  EXPECT_FALSE(devserver::personIn(*guild, stranger));

  pressButton(map->SettingButton);
  pressButton(GuildFullFunctionPanel::instance->DestoryButton);
  // Ending a guild asks twice, and only the third box reports that it is done.
  answerSmallBox();
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20358]"));
  until([&] { return !map; }, "the end of the guild's screen");
  awaitHome();
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);  // nobody tells him that he is out
  EXPECT_FALSE(Guild::getMyGuildStatus());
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
  // The reference holds only while the mail stays open, so the back button is the last thing
  // pressed through it.
  MailPanel& mail = *MailPanel::instance;
  pressButton(mail.SendTabButton);
  mail.recvLabel->text = "Anna";
  mail.contextInput->text = "Is there a place for me?";
  pressButton(mail.sendButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21055RES0000]"));
  // She receives the letter under the same message name as a gift, since both are mail.
  const auto letter = heardByAnna<MailDataSync>("CB_AddMail").newMailList.at(0);
  EXPECT_EQ(letter->msg, "Is there a place for me?");

  // The answer goes to the sender named in the letter, so the test need not know what he is
  // called.
  anna.send(RequestMailAction{
      .actionType = 1, .name = "Re: " + letter->title, .msg = "Always.", .targetName = letter->senderName});
  // Rows without data are passed over before the sender is compared. It gives null when no letter
  // from her is shown, which is what the last wait looks for.
  const auto row = [&mail]() -> Ref<OneMail> {
    for (const auto& each : mail.EmailList->getAllChild())
      if (const auto shown = each->component<OneMail>(); shown->gData && shown->gData->senderName == "Anna")
        return shown;
    return nullptr;
  };
  until([&] { return row() != nullptr; }, "her answer");
  pressButton(row()->selfButton);
  // The field he wrote in also shows the letter he opens, so its text must change from his words
  // to hers.
  until([&] { return *mail.contextInput->text == "Always."; }, "her words");
  pressButton(mail.DeleteButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21056]"));
  until([&] { return row() == nullptr; }, "the end of her letter");
  pressButton(mail.BackButton);
  awaitHome();
}

}  // namespace
