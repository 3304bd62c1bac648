// Letters: their list, one to read, one to write, and what the server says to it.
#include "social/mail/MailPanel.h"
#include "social/mail/OneMail.h"
#include "tests/social/SocialTest.h"
#include "wire/player/mail.h"

namespace {

using testing::ElementsAre;

// Drives the letter box from both sides: the test pushes letters in and out of the store, taps and
// ticks rows, and gives the server's verdicts. A letter's changes, such as being read or deleted,
// arrive as pushes, while the answer only settles the request. The row and writing helpers go
// through MailPanel::instance, so the panel has to be open before they are called.
struct Letters : SocialTest {
  // A giftStatus of 1 marks a letter as read. The default mailType of 1 puts it in the list.
  static Ptr<MailBox> letter(int64_t uid, const char* title, int64_t time, int32_t status = 0) {
    return make<MailBox>({.UID = uid,
                          .senderName = "Sister Argent",
                          .mailType = 1,
                          .title = title,
                          .msg = "Text",
                          .createTime = time,
                          .giftStatus = status});
  }
  // New letters and removals go in one push; a letter with a known UID replaces the old one.
  void arrive(List<MailBox> mails, std::vector<int64_t> gone = {}) {
    store->UpdateMailBoxDataSync(
        make<MailDataSync>({.mailRemoveList = std::move(gone), .newMailList = mails}));
    wait(0.3f);
  }
  MailPanel& open() {
    MailPanel::Create(*root);
    wait(0.3f);
    return *MailPanel::instance;
  }
  static std::vector<Ref<OneMail>> rows() { return rowsOf<OneMail>(*MailPanel::instance->EmailList); }
  // An empty list still has one row without data, which is reported here as "none".
  static std::vector<std::string> titles() {
    std::vector<std::string> all;
    for (const auto& row : rows()) all.push_back(row->gData ? std::string(row->gData->title) : "none");
    return all;
  }
  void tap(const char* title) {
    for (const auto& row : rows())
      if (row->gData->title == title) row->selfButton->click();
  }
  // The row counts from the top of the list as it stands now, and a newer letter shifts it.
  void tick(size_t row) { rows()[row]->checkBox->component<engine::Button>()->click(); }
  static bool isWriting() { return MailPanel::instance->titleLabel->isEnabled(); }
};

TEST_F(Letters, AreListedFromTheNewestWithoutTheGifts) {
  MailPanel& panel = open();
  EXPECT_THAT(titles(), ElementsAre("none"));
  const auto gift = letter(9, "gift", 50);
  // Type 2 is left out of the list and of the count, although this letter would be the newest.
  gift->mailType = 2;
  arrive({letter(1, "old", 10, 1), letter(2, "new", 30), gift, letter(3, "middle", 20)});
  EXPECT_THAT(titles(), ElementsAre("new", "middle", "old"));
  EXPECT_TRUE(rows()[2]->ReadedIcon->isActive());
  EXPECT_FALSE(rows()[0]->ReadedIcon->isActive());
  EXPECT_EQ(*panel.CountTabButton->object().componentInChildren<engine::Label>(true)->text, "3 / 100");
}

TEST_F(Letters, AreReadOnceAndAnswered) {
  arrive({letter(1, "Ore", 10), letter(2, "A title with no room left", 20)});
  MailPanel& panel = open();
  tap("Ore");
  const auto read = heard<RequestMailAction>();
  EXPECT_EQ(read.actionType, 4);
  // Opening an unread letter tells the server its UID.
  EXPECT_THAT(read.mailList, ElementsAre(1));
  EXPECT_EQ(*panel.contextInput->text, "Text");
  EXPECT_FALSE(isWriting());

  panel.ReceiveTabButton->click();
  EXPECT_TRUE(panel.mailListPart->isActive());
  // The same letter comes back as read, so opening it again must send nothing.
  arrive({letter(1, "Ore", 10, 1)});
  tap("Ore");
  expectSilence();
  panel.sendButton->click();
  EXPECT_TRUE(isWriting());
  EXPECT_EQ(*panel.titleLabel->text, "Re: Ore");
  EXPECT_EQ(*panel.recvLabel->text, "Sister Argent");
  EXPECT_EQ(*panel.contextInput->text, "");

  panel.ReceiveTabButton->click();
  wait(0.3f);
  // The title fills all 25 places, so there is no room for "Re: " and the answer keeps the bare
  // title.
  panel.titleLabel->limit = 25;
  tap("A title with no room left");
  heard<RequestMailAction>();
  panel.sendButton->click();
  EXPECT_EQ(*panel.titleLabel->text, "A title with no room left");
}

TEST_F(Letters, StayToBeMendedUntilTheServerTakesThem) {
  MailPanel& panel = open();
  panel.SendTabButton->click();
  panel.recvLabel->text = "Mags";
  panel.contextInput->text = "Hello";
  // The letter is typed once, before the loop, so the second pass proves that the refusal with 5
  // left it in place. Only 0 ends the writing.
  for (const int64_t result : {5, 0}) {
    panel.sendButton->click();
    const auto sent = heard<RequestMailAction>();
    EXPECT_EQ(sent.actionType, 1);
    EXPECT_EQ(sent.targetName, "Mags");
    EXPECT_EQ(sent.msg, "Hello");
    EXPECT_TRUE(BlockerScripts::isBlocking());
    NetworkManager::MailSentRequestReplyHandle(result);
    EXPECT_EQ(answerBox(), Localize::Get("[M21055RES000" + std::to_string(result) + "]"));
    EXPECT_EQ(isWriting(), result != 0);
  }
  NetworkManager::MailSentRequestReplyHandle(0);  // not for this screen
  frames(2);
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);
}

TEST_F(Letters, TickedOnesAreDeletedTogether) {
  arrive({letter(1, "a", 10), letter(2, "b", 20), letter(3, "c", 30)});
  MailPanel& panel = open();
  panel.DeleteButton->click();
  expectSilence();
  tick(0);
  tick(1);
  tick(2);
  // The rows are c, b, a, so 3 and 1 stay ticked. The new letter then moves them all down by one,
  // and the ticks must follow the letters and not the row numbers.
  tick(1);  // not this one after all
  arrive({letter(4, "d", 40)});
  panel.DeleteButton->click();
  const auto request = heard<RequestMailAction>();
  EXPECT_EQ(request.actionType, 2);
  EXPECT_THAT(request.mailList, ElementsAre(3, 1));
  // The letters leave by this push, not by the answer. Their ticks go with them, so the last press
  // finds nothing to delete.
  arrive({}, {3, 1});
  NetworkManager::MailSentRequestReplyHandle(0);
  answerBox();
  EXPECT_THAT(titles(), ElementsAre("d", "b"));
  panel.DeleteButton->click();
  expectSilence();
}

TEST_F(Letters, StrangersAreTurnedAwayWhileTheBoxIsLit) {
  MailPanel& panel = open();
  const auto tap = [&] { panel.rejectCheckbox->component<engine::Button>()->click(); };
  EXPECT_FALSE(panel.rejectCheckbox->lastEnableSetting);
  tap();
  // Turning the box on asks for 3 and turning it off for -1.
  EXPECT_THAT(heard<RequestMailAction>().mailList, ElementsAre(3));
  // The player's record comes with the new value before the answer. The box lights without any
  // message, unlike after sending a letter.
  logIn(0, 3);
  NetworkManager::MailSentRequestReplyHandle(0);
  frames(2);
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);
  EXPECT_TRUE(panel.rejectCheckbox->lastEnableSetting);
  tap();
  EXPECT_THAT(heard<RequestMailAction>().mailList, ElementsAre(-1));
  NetworkManager::ErrorHandle(1, "no");  // it stays as it was
  EXPECT_TRUE(panel.rejectCheckbox->lastEnableSetting);
}

}  // namespace
