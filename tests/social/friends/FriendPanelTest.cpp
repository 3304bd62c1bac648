// The friend screen, with a server that answers by hand.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "social/friends/AddFriendPanel.h"
#include "social/friends/ApplyFriendPanel.h"
#include "social/friends/FriendDetailPanel.h"
#include "social/friends/FriendInviteCodePanel.h"
#include "social/friends/FriendPanel.h"
#include "social/friends/OneFriend.h"
#include "social/friends/SharePlatformPanel.h"
#include "tests/net/NetTest.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/session.h"

namespace {

using Friends = FriendRelatedStaticFunc;
using testing::ElementsAre;
using testing::IsEmpty;

// Tests the friend screens against a server whose answers the test gives by hand. relate() puts
// the relations into the shared store, open() shows the panel, asked() collects the ids whose
// details the screen requests, and answer() supplies them or leaves them out. What came of it is
// read from names(), from the labels and from the blocker, which stands as long as the screen
// waits. Details grow old by the device's clock, so advancing it makes the screen ask again.
class FriendScreen : public ConnectedTest {
 protected:
  static constexpr int64_t own = 7;
  Ref<Object> root = engine.templates.instantiate("ui/Root");
  Ref<DataManager> store = DataManager::instance();

  FriendScreen() {
    BlockerScripts::hideBlocker();  // the top of the screen stands
    store->UpdateAccountData(make<AccountData>({.UID = own, .LV = 12, .friendID = "7"}));
  }
  // Odd ids are asked by the player and even ones ask him: 13 gives owner 7 and target 13, while
  // 12 gives owner 12 and target 7. Tests choose their ids by this.
  void relate(std::initializer_list<int64_t> others, int32_t type = Friends::Friend) {
    const auto news = make<FriendDataSync>();
    for (const int64_t id : others)
      news->friendList.push_back(make<FriendRecord>(
          {.UID = id, .ownerID = id % 2 ? own : id, .target_id = id % 2 ? id : own, .relationType = type}));
    store->UpdateFriendDataSync(news);
  }
  // Renown falls as the level rises, so the two sortings give opposite orders: level 9 has renown
  // 91, level 20 has 80.
  static Ptr<FriendDetails> details(int64_t id, int32_t level) {
    return make<FriendDetails>({.acctUID = id,
                                .pilotID = 1002,
                                .pilotLV = 3,
                                .acctNickname = "P" + std::to_string(id),
                                .acctLV = level,
                                .acctRenown = 100 - level});
  }
  static void answer(const List<FriendDetails>& found) {
    // The store is filled before the reply is handled, so that whatever the handler wakes can
    // already read the details.
    DataManager::instance()->UpdateFriendDetailsList(make<FriendDataSync>({.fdDetailsList = found}));
    NetworkManager::FriendDetailsRequestReplyHandle(found);
  }
  // Whose details the screen has asked for since the last time.
  std::vector<int64_t> asked() {
    for (int i = 0; i < 4; ++i) frame(0.2f);
    // Once this request has arrived, nothing sent before it can still be on its way. An empty list
    // therefore means that the screen was silent, and not that the wait was too short.
    NetworkManager::instance()->addRequest(make<RequestSyncTime>());  // the last to arrive
    std::vector<int64_t> ids;
    EXPECT_TRUE(eventually([&] {
      frame();
      for (const WireRecord& record : peer.requests()) {
        if (record.name == "RequestSyncTime") return true;
        // Whatever comes before the mark is decoded as this kind, so a test must not cause other
        // requests before it calls asked().
        RequestFriendAction request;
        decode(record.body, request);
        ids.insert(ids.end(), request.friendDetailsList.begin(), request.friendDetailsList.end());
      }
      return false;
    }));
    return ids;
  }
  // The visible names from the top, each with a space behind it, and "?" for a row whose name is
  // not known yet.
  static std::string names() {
    std::map<int32_t, std::string> rows;
    for (const auto& row : FriendPanel::instance->friendList->getAllChild())
      if (row->object().isActive() && row->component<OneFriend>()->normalPart->isActive())
        rows[row->itemDataIndex] = *row->component<OneFriend>()->nicknameLabel->text;
    std::string all;
    for (const auto& [place, name] : rows) all += (name.empty() ? "?" : name) + " ";
    return all;
  }
  void open() {
    FriendPanel::Create(*root);
    frames(2);
  }
};

TEST_F(FriendScreen, AsksForThoseItDoesNotKnowAndNeverTwiceForNobody) {
  relate({11, 12, 13});
  relate({20, 21}, Friends::Invited);  // the second is asked by the player, who cannot answer himself
  answer({details(12, 9), details(13, 20)});
  open();
  EXPECT_EQ(*FriendPanel::instance->CountLabel->text, "3/14");
  // By level, so 20 stands before 9, and the unknown one comes last.
  EXPECT_EQ(names(), "P13 P12 ? ");
  EXPECT_TRUE(BlockerScripts::isBlocking());
  EXPECT_THAT(asked(), ElementsAre(11));
  answer({details(99, 1)});  // somebody whom he has looked at elsewhere
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // An empty answer to the request for 11 says that the server knows nobody of that id. It ends
  // the wait, and 11 is not asked for again.
  answer({});
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_THAT(asked(), IsEmpty());

  FriendPanel::instance->SortButton->click();  // by renown
  EXPECT_EQ(names(), "P12 P13 ? ");

  // What is known grows old. A look at one of them must not end the others' names.
  deviceClock.advance(engine::TimeSpan(0, 3, 1));
  answer({details(12, 9)});
  EXPECT_EQ(names(), "P12 ? ? ");
  // 12 has just been renewed and 11 was answered with nobody, which leaves 13.
  EXPECT_THAT(asked(), ElementsAre(13));
  answer({details(13, 20)});
  EXPECT_EQ(names(), "P12 P13 ? ");

  // Nor must one that comes before the answer for all.
  const engine::TimeSpan old(0, 3, 1);
  deviceClock.advance(old);
  // This comes before the request and so is no answer to it: both old ones are still asked for.
  answer({});
  EXPECT_THAT(asked(), ElementsAre(12, 13));
  answer({details(13, 20)});
  answer({details(12, 9), details(13, 20)});
  deviceClock.advance(old);
  // The answer for 13 alone, which came ahead of the one for both, must not have confused the
  // bookkeeping: after this renewal just 12 is too old.
  answer({details(13, 20)});
  EXPECT_THAT(asked(), ElementsAre(12));

  FriendPanel::instance->InvitedTab->click();
  // Of the two invitations 20 counts, because 21 was sent by the player himself.
  EXPECT_EQ(*FriendPanel::instance->CountLabel->text, "1/30");
  FriendPanel::RemovePanel();  // before it has asked
  // Two frames of 0.3 s give a request that was still planned the time to go off. The removed
  // panel must not put up the blocker then.
  frame(0.3f);
  frame(0.3f);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(FriendScreen, FindsOnlyWhomThePlayerHasSearchedFor) {
  open();
  AddFriendPanel::Create(FriendPanel::instance->object());
  frames(2);
  // Nobody has been searched for yet, so these details must not close the panel or lead on to an
  // application.
  answer({details(12, 9)});  // for somebody else
  EXPECT_TRUE(AddFriendPanel::instance);
  AddFriendPanel::instance->searchIDInput->text = "13";
  AddFriendPanel::instance->ButtonSearch->click();
  answer({details(13, 20)});
  for (int i = 0; i < 4; ++i) frame(0.2f);
  ASSERT_TRUE(ApplyFriendPanel::instance);
  EXPECT_EQ(*ApplyFriendPanel::instance->nameLabel->text, "P13");
  ApplyFriendPanel::instance->ButtonApply->click();
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // The pair 0, 0 is the good reply: it closes the panel, and requestMessage() has no text for it.
  NetworkManager::FriendRequestReplyHandle(0, 0);
  for (int i = 0; i < 4; ++i) frame(0.2f);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_FALSE(ApplyFriendPanel::instance);
}

TEST(FriendReplies, HaveTextsOfTheirOwn) {
  struct Case {
    int64_t reply, result;
    const char* text;
  };
  // No table is loaded here, so a text shows as its key in brackets. Both numbers decide: result 1
  // gives three different texts for the replies 0, 2 and 3.
  for (const Case& test : {Case{0, 1, "[20029]"},
                           {0, 5, "[20034]"},
                           {0, 6, "[20035]"},
                           {0, 7, "[20033]"},
                           {1, 3, "[20036]"},
                           {2, 1, "[20036]"},
                           {3, 1, "[20037]"},
                           {9, 4, "[20032]"}})
    EXPECT_STREQ(Friends::requestMessage(test.reply, test.result), test.text);
  // Pairs without a text give a null pointer, which callers must expect.
  for (const auto& [reply, result] : {std::pair{0, 0}, {0, 8}, {1, 4}, {2, 2}, {3, 0}, {0, -1}})
    EXPECT_EQ(Friends::requestMessage(reply, result), nullptr) << reply << ": " << result;
}

// This edition hides invitations; others have them.
TEST_F(FriendScreen, AnInviteCodeIsTakenOnceTheAccountNamesTheInviter) {
  // Set before open(), so that the panel is created under these settings.
  Common::locationFunctionControl = "tw";
  store->serverVersion = Common::buildVersion;
  open();
  FriendPanel::instance->InviteButton->click();
  frames(2);
  const auto codes = FriendInviteCodePanel::instance;
  ASSERT_TRUE(codes);
  EXPECT_EQ(*codes->yourIDInput->text, "7");
  codes->searchIDInput->text = "12";
  codes->ButtonSend->click();
  store->UpdateAccountData(make<AccountData>({.UID = own, .LV = 13, .friendID = "7"}));
  EXPECT_TRUE(BlockerScripts::isBlocking()) << "that was something else";
  // The inviter named here is the code that was sent, 12, and that ends the wait. The higher level
  // alone did not.
  store->UpdateAccountData(
      make<AccountData>({.UID = own, .LV = 13, .friendID = "7", .inviterFriendID = "12"}));
  EXPECT_FALSE(BlockerScripts::isBlocking());
  codes->ButtonShare->click();
  frames(2);
  EXPECT_TRUE(SharePlatformPanel::instance->ButtonLine->object().isActive());
  Common::serverID = 2;
  Object::make("texts")->add<Localize>();
  // The text is nothing but its placeholder, so the link shows exactly what is filled in.
  Localization::LoadCSV("KEY,zhTW\n[SHARE006],{0}\n");
  EXPECT_THAT(SharePlatformPanel::GetShareLink(),
              testing::HasSubstr("eyJpbnZpdGVDb2RlIjoiNyIsInNlcnZlciI6IjIifQ=="));
  // The location and the table are static and would reach the tests that follow.
  Common::locationFunctionControl = "JP";
  Localization::Clear();
}

}  // namespace
