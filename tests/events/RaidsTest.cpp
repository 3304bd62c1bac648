// The rules of raids, and what their screens make of the rows.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/PointCommon.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "events/raids/BossHelpQuestPanel.h"
#include "events/raids/BossHelpSelectPanel.h"
#include "events/raids/BossJoinedPanel.h"
#include "events/raids/BossQuestPanel.h"
#include "events/raids/BossQuestResultPanel.h"
#include "events/raids/BossRewardPanel.h"
#include "events/raids/OneBossJoin.h"
#include "events/raids/OneBossQuest.h"
#include "events/raids/StrongEnemy2DGuiPanel.h"
#include "net/NetworkManager.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rules/StrongEnemyCommon.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/battle/raids.h"
#include "wire/battle/rankings.h"
#include "wire/master/events.h"
#include "wire/player/friends.h"
#include "wire/player/items.h"

#include <gmock/gmock.h>

namespace {

using Raid = StrongEnemyCommon;
using testing::ElementsAre;
constexpr int32_t colossus = 1, titan = 2, warden = 3;

// Puts bosses and battles into the store and then asks either the rules or an open panel. A row
// with a UID that is already there takes the old one's place, which is how the tests let one boss
// live, be shared and fall. The times in the rows hang on one reading of the clock, taken when the
// fixture is made.
class RaidsTest : public HubTest {
 protected:
  static constexpr int64_t friendUID = 8, strangerUID = 9;
  const int64_t now = engine::utcNow().toUnixSeconds();

  RaidsTest() {
    Object::make("texts")->add<Localize>();
    Localization::LoadCSV(*engine::readFile(CONTENT_DIR "/tables/CSVJP/Localization.csv"));
    store->PatchData();
    frames(3);
    NetworkManager::requestDataReplyEvent(0);
    // This makes friendUID a friend; strangerUID is not in the list, and the colours of names
    // depend on that.
    store->UpdateHelperList({make<HelperRobot>({.acctID = friendUID})});
  }
  ~RaidsTest() override { Localization::Clear(); }

  // Blood is counted in ten-thousandths of maxBossBlood: 5000 of 3001 is 1500.5, which the screens
  // show as 1500. A greater UID also means a later createTime, so tests on order can tell the
  // newest by its UID. The row becomes obsolete after an hour.
  StrongEnemyData boss(int64_t uid, int64_t owner, int32_t level, int32_t status) const {
    return {.UID = uid,
            .ownerUID = owner,
            .ownerName = "somebody",
            .bossID = colossus,
            .bossLv = level,
            .bossBlood = 5000,
            .status = status,
            .createTime = now + uid,
            .expiredTime = now + 60,
            .obsoleteTime = now + 3600,
            .maxBossBlood = 3001};
  }
  void add(const StrongEnemyData& row) const {
    store->UpdateStrongEnemyDataList(
        make<StrongEnemyDataList>({.addStrongEnemyList = {make(StrongEnemyData(row))}}));
  }
  // A battle of the player's own that took a quarter of the blood, 2500 in ten thousand. It
  // carries the boss's status and kind itself, so a report can be judged with no boss in the
  // store. With prizeTaken at 0 the result counts as unread once the boss is gone.
  void fought(int64_t uid, int64_t bossUID, int32_t bossStatus, int32_t prizeTaken = 0) const {
    store->UpdateStrongEnemyBattleInfoList(make<StrongEnemyBattleInfoList>(
        {.addBattleList = {make<StrongEnemyBattleInfo>({.UID = uid,
                                                        .acctID = ownUID,
                                                        .strongEnemyUID = bossUID,
                                                        .bossLv = 1,
                                                        .bloodReduced = 2500,
                                                        .bossStatus = bossStatus,
                                                        .prizeTaken = prizeTaken,
                                                        .createTime = now + uid,
                                                        .obsoleteTime = now + 3600,
                                                        .bossID = colossus})}}));
  }
  Ptr<EventChapterDS> chapter() const { return Raid::GetEventChapterDSByID(1); }
  Object& host() const { return *root->find("Camera"); }
  // Empty when no box is open, so comparing with an empty text tests for that.
  static std::string boxText() {
    const auto box = SimpleMessageBoxPanel::instance;
    return box ? *box->contentLabel->text : "";
  }
};

TEST_F(RaidsTest, TheHighestLevelBeatenFollowsFromTheLastBoss) {
  const auto kind = Raid::GetEventBossDSByID(colossus);
  EXPECT_EQ(Raid::getMyTopStrongEnemyDataKilled(kind), 0);
  // A stranger's victory at level 9 must not count for the player.
  add(boss(1, strangerUID, 9, Raid::DEAD_KILLED));
  // A boss of level 5 implies that level 4 was beaten, so an expired one still proves 4, and a
  // living one of level 1 proves nothing.
  for (const auto& [level, status, beaten] :
       {std::tuple{1, Raid::ALIVE_NOT_SHARE, 0}, {5, Raid::DEAD_KILLED, 5}, {5, Raid::DEAD_EXPIRED, 4}}) {
    add(boss(2, ownUID, level, status));
    EXPECT_EQ(Raid::getMyTopStrongEnemyDataKilled(kind), beaten) << level << " " << status;
  }
}

TEST_F(RaidsTest, TheTitanWaitsForTheColossusOfItsLevel) {
  const auto kind = Raid::GetEventBossDSByID(titan);
  ASSERT_EQ(kind->keyEnemyLevel, 3);
  EXPECT_FALSE(Raid::isEventBossVaildToShow(kind));
  // The key is a beaten colossus of level 3. One of level 3 that still lives proves only 2, while
  // a living one of level 4 proves 3.
  for (const auto& [level, status, isShown] : {std::tuple{2, Raid::DEAD_KILLED, false},
                                               {3, Raid::ALIVE_NOT_SHARE, false},
                                               {3, Raid::DEAD_KILLED, true},
                                               {4, Raid::ALIVE_NOT_SHARE, true}}) {
    add(boss(1, ownUID, level, status));
    EXPECT_EQ(Raid::isEventBossVaildToShow(kind), isShown) << level << " " << status;
  }
  // 3601 seconds, one more than the row's obsoleteTime allows.
  clock.advance(engine::TimeSpan(1, 0, 1));
  EXPECT_FALSE(Raid::isEventBossVaildToShow(kind)) << "the row is obsolete";
}

TEST_F(RaidsTest, AReportIsUnreadOnceItsBossIsGone) {
  // No boss is added in this test: the status in the battle row decides.
  fought(1, 1, Raid::ALIVE_SHARE_FRIEND);
  EXPECT_FALSE(Raid::IsAnyUnReadReport(chapter()));
  fought(1, 1, Raid::DEAD_EXPIRED);
  EXPECT_TRUE(Raid::IsAnyUnReadReport(chapter()));
  EXPECT_FALSE(Raid::IsAnyUnReadReport(Raid::GetEventChapterDSByID(2)));
  EXPECT_TRUE(Raid::isSupportOrReportExist(chapter()));
  EXPECT_FALSE(Raid::isSupportOrReportExist(nullptr));
  fought(1, 1, Raid::DEAD_EXPIRED, Raid::RESULT_READ_AND_PRIZE_TAKEN);
  EXPECT_FALSE(Raid::IsAnyUnReadReport(chapter()));
}

TEST_F(RaidsTest, NamesTellWhoseBossItIs) {
  EXPECT_EQ(Raid::GetSEPlayerColor(ownUID), "[20620B]");
  EXPECT_EQ(Raid::GetSEPlayerColor(friendUID), "[20620A]");
  EXPECT_EQ(Raid::GetSEPlayerColor(strangerUID), "[20620C]");
}

TEST_F(RaidsTest, OwnBossesComeFirstThenThoseWithRoomThenTheNewest) {
  add(boss(1, ownUID, 1, Raid::ALIVE_NOT_SHARE));
  auto full = boss(4, friendUID, 1, Raid::ALIVE_SHARE_FRIEND);
  // With 20 people it is full and falls behind 2 and 3, though it is newer than both. Boss 5 is
  // dead and does not appear at all.
  full.peopleCount = 20;
  add(full);
  add(boss(2, friendUID, 1, Raid::ALIVE_SHARE_FRIEND));
  add(boss(3, friendUID, 1, Raid::ALIVE_SHARE_FRIEND));
  add(boss(5, friendUID, 1, Raid::DEAD_KILLED));
  const auto panel = BossHelpQuestPanel::Create(host());
  panel->setup(chapter());
  frames(2);
  std::vector<int64_t> shown;
  // Each row is pressed in turn and its callback notes the boss it hands over, which gives the
  // order of the rows.
  for (const auto& row : panel->object().componentsInChildren<OneBossHelpQuest>())
    row->onClickCB = [&](const auto& one, const auto&) { shown.push_back(one->UID); };
  for (const auto& row : panel->object().componentsInChildren<OneBossHelpQuest>()) {
    if (shown.empty()) {
      EXPECT_EQ(*row->HPLabel->text, "1500/3001");
      // Exactly half, from 5000 in ten thousand; 1500 / 3001 would fall just short.
      EXPECT_EQ(row->hpbar->value, 0.5f);
    }
    press(row->SelectButton->object());
  }
  EXPECT_THAT(shown, ElementsAre(1, 3, 2, 4));
}

// What is to be read comes first, wherever the player looks.
TEST_F(RaidsTest, TheSupportListLeadsToUnreadResults) {
  const auto panel = BossHelpQuestPanel::Create(host());
  panel->setup(chapter());
  frames(2);
  // It arrives while the panel is open, which has to follow the store by itself.
  fought(1, 1, Raid::DEAD_KILLED);
  frames(2);
  const auto row = panel->object().componentInChildren<OneBossHelpQuest>();
  EXPECT_TRUE(row->ComfirmPart->isActive()) << "its tab has opened by itself";
  EXPECT_TRUE(row->winSprite->object().isActive());
  // The other tab is refused with a box while a result is unread.
  press(panel->WorldShareButton->object());
  EXPECT_EQ(boxText(), Localize::Get("[M21049]"));
  EXPECT_TRUE(row->ComfirmPart->isActive()) << "the rows stay until he has read it";
  frames(2);
  press(SimpleMessageBoxPanel::instance->ButtonOK->object());
  EXPECT_TRUE(row->ComfirmPart->isActive());
}

TEST_F(RaidsTest, TheBossListRemindsOnceAndLeadsToTheSupportList) {
  const auto panel = BossQuestPanel::Create(host());
  panel->setup(chapter());
  frames(2);
  const auto row = panel->object().componentInChildren<OneBossQuest>();
  EXPECT_EQ(*row->NameLabel->text, "Colossus");
  EXPECT_FALSE(row->useItemPart->isActive());
  EXPECT_EQ(boxText(), "");
  add(boss(1, ownUID, 1, Raid::ALIVE_NOT_SHARE));
  // Three pushes of the same living boss, each of which could open a box of its own. After OK a
  // second one would show.
  for (int push = 0; push < 3; ++push) fought(1, 1, Raid::ALIVE_NOT_SHARE);
  EXPECT_EQ(boxText(), Localize::Get("[M21048]"));
  frames(2);
  press(SimpleMessageBoxPanel::instance->ButtonOK->object());
  EXPECT_EQ(boxText(), "") << "one reminder for all pushes";
  EXPECT_FALSE(BossQuestPanel::instance);
  EXPECT_TRUE(BossHelpQuestPanel::instance);
}

TEST_F(RaidsTest, AReportFollowsItsBossAndClosesWhenThatFalls) {
  add(boss(1, ownUID, 1, Raid::ALIVE_NOT_SHARE));
  fought(1, 1, Raid::ALIVE_NOT_SHARE);
  const auto report = BossQuestResultPanel::Create(host());
  report->setup(Raid::getPairedBattleInfo(1), nullptr, {});
  frames(2);
  EXPECT_EQ(*report->hpLabel->text, "1500/3001");
  // 2500 in ten thousand of 3001 is 750.25, shown as 750.
  EXPECT_EQ(*report->DamLabel->text, "750");
  EXPECT_TRUE(report->helpButton->object().isActive());
  // No frame passes before the check: the report answers the store's change at once.
  add(boss(1, ownUID, 1, Raid::ALIVE_SHARE_FRIEND));
  EXPECT_FALSE(report->helpButton->object().isActive()) << "it is shared already";
  fought(1, 1, Raid::DEAD_KILLED);
  frames(25);
  EXPECT_FALSE(BossQuestResultPanel::instance);
}

// Its boss is forgotten, so only the share of it is known.
TEST_F(RaidsTest, PrizesAreShownBeforeThePlayerGoesOn) {
  fought(1, 1, Raid::DEAD_KILLED);
  const auto report = BossQuestResultPanel::Create(host());
  // The three lists run side by side: the first prize is type 5, ID 0, 2000 of it, the second type
  // 4, ID 505, once.
  report->setup(Raid::getPairedBattleInfo(1),
                make<ResponseStrongEnemyPrize>(
                    {.giftTypeList = {5, 4}, .giftIDList = {0, 505}, .countList = {2000, 1}}),
                {});
  // Without the boss row its 3001 is unknown, so the damage stays a share of the whole.
  EXPECT_EQ(*report->DamLabel->text, "25%");
  EXPECT_TRUE(report->winSpr->object().isActive());
  // The way back is closed until the prizes have been shown, for which the 100 frames leave time.
  EXPECT_FALSE(report->BackButton->object().isActive());
  frames(100);
  EXPECT_TRUE(report->BackButton->object().isActive());
  press(report->BackButton->object());
  EXPECT_FALSE(BossQuestResultPanel::instance);
}

TEST_F(RaidsTest, TheRankingListsThoseOfTheSameRaid) {
  fought(1, 1, Raid::DEAD_KILLED);
  const auto rank = [](int64_t player, int64_t damage, int32_t level = 1) {
    return make<StrongEnemyMVPRank>({.RankRef = damage,
                                     .AcctName = std::to_string(player),
                                     .StrongEnemyUID = 1,
                                     .bossLv = level,
                                     .AcctID = player});
  };
  // The fourth row has the most damage but belongs to level 2 of the same boss, while the battle
  // was at level 1, so it is left out. By damage, 500, 300 and 100 remain, which puts the player
  // third.
  store->UpdateStrongEnemyMVPRankList(
      make<StrongEnemyMVPRankList>({.addList = {rank(friendUID, 300), rank(strangerUID, 500),
                                                rank(ownUID, 100), rank(strangerUID, 900, 2)}}));
  const auto panel = BossJoinedPanel::Create(host());
  panel->setup(Raid::getPairedBattleInfo(1));
  frames(2);
  std::string shown;
  for (const auto& row : panel->Ranklist->object().componentsInChildren<OneBossJoin>())
    shown += *row->RankLabel->text + (row->MVPSpr->object().isActive() ? " MVP; " : "; ");
  EXPECT_EQ(shown, "No. 1 MVP; No. 2; No. 3; ");
  // His own row stands apart from the list and keeps the number he has in it.
  EXPECT_EQ(*panel->selfRecordPar->componentInChildren<OneBossJoin>()->RankLabel->text, "No. 3");
}

TEST_F(RaidsTest, MilestonesOpenOnTheLastOneReached) {
  add(boss(1, ownUID, 3, Raid::DEAD_KILLED));
  const auto panel = BossRewardPanel::Create(host());
  panel->setup(chapter());
  frames(2);
  EXPECT_EQ(*panel->DIFFLabel->text, "Lv. 3");
  std::string reached;
  for (const auto& row : panel->object().componentsInChildren<OneBossReward>())
    reached += *row->NameLabel->text + "; ";
  EXPECT_EQ(reached, "Beat level 1; Beat level 3; Beat level 5; ");
  // The other page counts points, of which the store holds none yet.
  press(panel->SumSButton->object());
  EXPECT_EQ(*panel->DIFFLabel->text, "-") << "he has no points at all";
  store->UpdatePointList(
      make<PointList>({.ownerUID = ownUID,
                       .pilotInsList = {make<Point>(
                           {.UID = 1, .ID = PointCommon::StrongEnemy, .OwnerUID = ownUID, .Value = 600})}}));
  // Leaving the page and coming back fills the label anew from the points that have arrived.
  press(panel->LowDiffButton->object());
  press(panel->SumSButton->object());
  EXPECT_EQ(*panel->DIFFLabel->text, "600");
}

TEST_F(RaidsTest, NobodyWithoutAGuildSharesWithIt) {
  const auto panel = BossHelpSelectPanel::Create(host());
  frames(2);
  std::string shared;
  panel->SetOnSubmitDo([&](bool friends, bool guild, bool world) {
    shared = std::string(friends ? "f" : "") + (guild ? "g" : "") + (world ? "w" : "");
  });
  frames(20);
  // Friends and world begin chosen, so one tap each takes them away; the tap on the guild must not
  // add it, as the player is in none.
  for (const auto& target : {panel->guildTabButton, panel->WorldTabButton, panel->friendTabButton})
    tap(target->object());
  EXPECT_FALSE(panel->submitButton->object().isActive()) << "with nobody at all";
  tap(panel->friendTabButton->object());
  tap(panel->submitButton);
  EXPECT_EQ(shared, "f");
}

TEST_F(RaidsTest, TheHubCountsWhatTheDrawCosts) {
  const auto hub = StrongEnemy2DGuiPanel::Create(host());
  hub->setup(chapter());
  frames(3);
  const auto shown = [&] { return *hub->GachaItems->object().componentInChildren<ButtonGiftItem>()->gData; };
  EXPECT_EQ(shown().count, 0);
  // The item's ID is taken from what the hub shows, so the test holds for whichever item the draw
  // costs.
  store->UpdateItemInsList(
      ownUID, {make<ItemInstance>(
                  {.UID = 1, .ItemID = static_cast<int32_t>(shown().id), .OwnerUID = ownUID, .Count = 7})});
  frames(2);
  EXPECT_EQ(shown().count, 7);
}

}  // namespace
