/*
 * Hands serialized server records to the NetworkManager under a key and checks which store data
 * changes, which events are raised and in what order. receive() does the sending, follow() notes
 * events in `events`, and the expectations come right after, with no engine step between. The
 * order matters to subscribers: for some messages the store is filled before the event, for others
 * after it, and a handler that reads the store depends on which.
 */
#include "core/async/LinkCallBack.h"
#include "data/store/DataManager.h"
#include "tests/data/receive.h"
#include "tests/net/NetTest.h"
#include "wire/battle/battle.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/DSStuff.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"
#include "wire/player/quests.h"
#include "wire/player/workshop.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct RoutesTest : NetTest {
  Ref<DataManager> store = DataManager::instance();

  // Notes the event under `name`, with what `look` sees in the store at that moment.
  template <class... Args>
  void follow(Event<Args...>& event, std::string name, std::function<std::string()> look = {}) {
    // `look` is copied into the handler and runs when the event is raised, so the noted text shows
    // the store at that moment and not at the end of the test. An empty `look` adds nothing to the
    // name.
    event.add(&ears, [this, name, look](const Args&...) { events.push_back(name + (look ? look() : "")); });
  }
};

// The same record is sent twice and the key alone picks the list. The first push must leave the
// held list empty, the second fills it with the one robot.
TEST_F(RoutesTest, OneRecordTypeGoesWhereItsKeySays) {
  const RobotInsList push{.ownerUID = 1, .robotInsList = {make<RobotInstance>({.UID = 5})}};
  receive("DeletedRobotInsList", push);
  EXPECT_EQ(store->GetRobotInsList().size(), 0u);
  EXPECT_EQ(store->GetDeletedRobotInsList().size(), 1u);
  receive("RobotInsList", push);
  EXPECT_EQ(store->GetRobotInsList().size(), 1u);
}

TEST_F(RoutesTest, SubscribersOfALoginSeeTheServersClockAndVersion) {
  // The text can read "70 2000000000" only if the store took in both version and clock before the
  // event was raised.
  follow(NetworkManager::loginReplyEvent, "login ", [this] {
    return std::to_string(store->serverVersion) + " " + std::to_string(DataManager::GetUTCNow());
  });
  receive("CB_LoginSuccess", LoginResponse{.server_time = 2'000'000'000, .versionNumber = 70});
  EXPECT_THAT(events, ElementsAre("login 70 2000000000"));
  // Back to the present, so that a server time in the year 2033 does not linger.
  DataManager::SetServerTime(engine::utcNow().toUnixSeconds());
}

// An unreadable record must end the wait with a code of its own instead of leaving the subscriber
// waiting. The second round shows that the failure does not stick: the next patch is read and
// reported with 0.
TEST_F(RoutesTest, WhoeverWaitsForMasterDataHearsThatItCannotBeRead) {
  std::vector<int64_t> codes;
  DataManager::dsDataCompletedEvent.add(&ears, [&](int64_t code) { codes.push_back(code); });
  store->PatchData();
  NetworkManager::instance()->OnRecMsg("\x0A\x7F", "DSStuff");  // a row longer than the record
  EXPECT_THAT(codes, ElementsAre(-1007));
  store->PatchData();
  receive("DSStuff", DSStuff{.assetBundleVersion = 3});
  EXPECT_THAT(codes, ElementsAre(-1007, 0));
  EXPECT_EQ(store->getStuff()->assetBundleVersion, 3);
}

// He waited half a minute, was told that no answer came, and has left the screen that would have heard it.
TEST_F(RoutesTest, AnAnswerThatNoScreenAwaitsAnyMoreStillCounts) {
  constexpr int64_t player = 1;
  store->UpdateAccountData(make<AccountData>({.UID = player}));
  store->UpdatePilotInsList(player, {make<PilotInstance>({.UID = 1}), make<PilotInstance>({.UID = 2}),
                                     make<PilotInstance>({.UID = 3})});
  store->UpdateWeaponInsList(player, {make<WeaponInstance>({.UID = 4}), make<WeaponInstance>({.UID = 5})});
  // Of pilots 1, 2 and 3 the sale takes 1, and the enhancement uses up 3 and puts a level 9 row in
  // place of 2. Of weapons 4 and 5 the sale takes 4, and 5 comes back locked. One row of each kind
  // is left.
  receive("ResponseSellPilot", ResponseSellPilot{.sellUIDList = {1}});
  receive("ResponseEnhancePilot",
          ResponseEnhancePilot{.result = make<PilotInstance>({.UID = 2, .LV = 9}), .usedPilotsUID = {3}});
  receive("ResponseSellPartsOrWeapon", ResponseSellPartsOrWeapon{.sellWeaponUIDList = {4}});
  receive("ResponseLockCard", ResponseLockCard{.weaponIns = make<WeaponInstance>({.UID = 5, .locking = 1})});
  // ASSERT and not EXPECT, because the next line dereferences begin(), which an empty list does
  // not allow.
  ASSERT_EQ(store->GetPilotInsList().size(), 1u);
  EXPECT_EQ((*store->GetPilotInsList().begin())->LV, 9);
  ASSERT_EQ(store->GetWeaponInsList().size(), 1u);
  EXPECT_EQ((*store->GetWeaponInsList().begin())->locking, 1);
}

// One reply raises both events. They are followed here in the opposite order, so the expected
// order comes from the raising and not from the subscribing.
TEST_F(RoutesTest, APurchaseIsToldToTheShopsBeforeTheDraws) {
  follow(NetworkManager::DrawPurchaseRequestReplyEvent, "draw");
  follow(NetworkManager::PurchaseRequestReplyEvent, "purchase");
  receive("CB_Purchase", ResponsePurchase{.result = 3});
  EXPECT_THAT(events, ElementsAre("purchase", "draw"));
}

// A handler that reads replayData() during this event finds nothing yet; the replay is there once
// receive() has returned.
TEST_F(RoutesTest, AReplayIsAnnouncedBeforeTheStoreHoldsIt) {
  follow(NetworkManager::requestBattleReplayReplyEvent, "replay ",
         [this] { return store->replayData() ? "held" : "not yet held"; });
  receive("BattleResult", BattleResult{.BattleServerResultUID = 9});
  EXPECT_THAT(events, ElementsAre("replay not yet held"));
  EXPECT_EQ(store->replayData()->BattleServerResultUID, 9);
}

// The history pointer is left null here. The store makes no result from such a reply, but whoever
// waits for the end of the quest must still hear of it.
TEST_F(RoutesTest, AQuestEndsAlsoWithoutItsHistory) {
  follow(NetworkManager::endQuestReplyEvent, "end");
  receive("ResponseEndQuest", ResponseEndQuest{});
  EXPECT_THAT(events, ElementsAre("end"));
}

TEST_F(RoutesTest, AStrongholdSessionEndsForSubscribersFirst) {
  follow(NetworkManager::StrongholdBattleFinishedEvent, "finished");
  follow(DataManager::StrongholdBattleResultUpdateEvent, "stored");
  const auto receiveResult = [](Ptr<StrongholdBattleResult> result) {
    receive("CB_CurrentInstanceResult", ResponseSHCB_AddStrongholdBattleResult{.curResult = result});
  };
  // A reply without a result raises neither event. One without a winner must not count as the end
  // of the session; with winner 2 "finished" comes ahead of anything the store announces.
  receiveResult(nullptr);
  EXPECT_THAT(events, IsEmpty());
  receiveResult(make<StrongholdBattleResult>());
  EXPECT_THAT(events, testing::Not(testing::Contains("finished")));
  events.clear();
  receiveResult(make<StrongholdBattleResult>({.winner = 2}));
  EXPECT_EQ(events.front(), "finished");
  events.clear();
  // This message ends the session by itself: it needs no winner and stores no result, hence no
  // "stored".
  receive("ResponseSHCB_FinishStronghold", ResponseSHCB_FinishStronghold{});  // nobody has won
  EXPECT_THAT(events, ElementsAre("finished"));
}

TEST_F(RoutesTest, ABattleInAnAreaGoesToAttackerOrDefender) {
  follow(NetworkManager::RequestLocalAreaBattleResultEvent, "attacked");
  follow(NetworkManager::LocalAreaDefendResultEvent, "defended");
  // One message for each side; two entries in all show that neither message raises both events.
  for (const bool attacker : {true, false})
    receive("ResponseSHCB_LocalAreaBattleResult", ResponseSHCB_LocalAreaBattleResult{.bAttacker = attacker});
  EXPECT_THAT(events, ElementsAre("attacked", "defended"));
}

TEST_F(RoutesTest, APublisherHearsOfAQuestBeforeTheGameGoesOn) {
  NetworkManager::questProgressEvent.add(&ears, [this](int32_t quest, int32_t type, int32_t status) {
    events.push_back(std::to_string(quest) + " " + std::to_string(type) + " " + std::to_string(status));
  });
  follow(NetworkManager::startQuestReplyEvent, "start");
  follow(NetworkManager::endQuestReplyEvent, "end");
  receive("ResponseStartQuest", ResponseStartQuest{.quest_ID = 5, .questType = 2});
  receive("ResponseEndQuest", ResponseEndQuest{});
  // Quest 5 of type 2 is reported with status 2 before "start". The end reply carries no history
  // and adds no progress entry.
  EXPECT_THAT(events, ElementsAre("5 2 2", "start", "end"));
}

}  // namespace
