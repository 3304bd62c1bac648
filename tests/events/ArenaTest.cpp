// The arena's lists, as they stand before the player.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "events/arena/ArenaBattlePart.h"
#include "events/arena/ArenaPanel.h"
#include "events/arena/ArenaRankPart.h"
#include "events/arena/ArenaRanks.h"
#include "events/arena/ArenaRecordPart.h"
#include "events/arena/OnePVPBattleRecord.h"
#include "events/arena/OnePVPRankReward.h"
#include "events/arena/PVPRankPanel.h"
#include "net/NetworkManager.h"
#include "rules/ArenaCommon.h"
#include "tests/quests/HubTest.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/battle/arena.h"
#include "wire/battle/replays.h"
#include "wire/master/events.h"

#include <gmock/gmock.h>

namespace {

// Puts rows into the store, opens a panel under the camera and reads what its rows show. The texts
// are loaded because the tests compare finished sentences, and the destructor clears them because
// the table is static and would outlive the fixture.
class ArenaLists : public HubTest {
 protected:
  Object& camera = *root->find("Camera");

  ArenaLists() {
    Object::make("texts")->add<Localize>();
    Localization::LoadCSV(*engine::readFile(CONTENT_DIR "/tables/CSVJP/Localization.csv"));
    store->OnRequestDataReply(0);
  }
  ~ArenaLists() override { Localization::Clear(); }

  template <class Row>
  std::vector<Ref<Row>> rows() {  // in the order in which they stand
    auto all = camera.componentsInChildren<Row>();
    // Height grows upwards, so the negated y puts the top row first. The heights are local, which
    // works only for rows under the same parent.
    std::ranges::sort(all, {}, [](const auto& row) { return -row->object().localPosition().y; });
    return all;
  }
};

TEST_F(ArenaLists, NameEachBracketOfRanks) {
  store->UpdateStuffData([] {
    const auto prizes = make<DSStuff>(DSStuff{.forceUpdatedList = {"eventRewardList"}});
    // Out of order and with 50 twice: the brackets come from the sorted values, each beginning one
    // past the last. 1 stands alone, 3 gives 2 to 3, 4 stands alone, and 50 gives 5 to 50 once.
    for (const int32_t last : {50, 1, 4, 3, 50})
      prizes->eventRewardList.push_back(make<EventReward>({.UID = last,
                                                           .EventID = 1,
                                                           .CondType = 2,
                                                           .CondValue = last,
                                                           .RewardType = 4,
                                                           .RewardID = 301,
                                                           .RewardValue = 1}));
    return prizes;
  }());
  PVPRankPanel::Create(camera);
  frames(5);
  std::vector<std::string> shown;
  for (const auto& row : rows<OnePVPRankReward>())
    shown.push_back(std::string(*row->RankSpriteBG->sprite) + " " +
                    (row->RankLabel->object().isActive() ? *row->RankLabel->text : *row->RankSprite->sprite));
  EXPECT_THAT(shown, testing::ElementsAre("Rank_bg01 Rank_no01", "position_box Ranks 2 to 3",
                                          "position_box Rank 4", "position_box Ranks 5 to 50"));
}

TEST_F(ArenaLists, TheRankingOpensAtThePlayer) {
  struct Case {
    int place, start;
  };
  // The list opens one row above the player, so place 4 gives 3. Place 9, the last of ten, gives
  // 7, and the first has nothing above it. With -1 no row is the player's and the list opens at
  // the top.
  for (const auto& [place, start] : {Case{4, 3}, {9, 7}, {0, 0}, {-1, 0}}) {
    List<PvpRankInfo> ranking;
    for (int i = 0; i < 10; ++i)
      ranking.push_back(
          make<PvpRankInfo>({.UID = i == place ? ownUID : 100 + i, .nickname = "somebody", .rank = i + 1}));
    store->UpdatePVPRank(ranking, ArenaCommon::SELF_RANK);
    const auto arena = ArenaPanel::Create(camera);
    frames(3);
    arena->changePage("Rank");
    frames(30);
    EXPECT_EQ(arena->RankPart->component<ArenaRankPart>()->dragPanel->getSelectedIndex(), start) << place;
  }
}

TEST_F(ArenaLists, TheLatestFightsAreTold) {
  BattleRecordList records;
  // Odd rows are the player's own attacks, even ones attacks on him, and a higher i is a later
  // fight. The ten oldest have another type; even without them 35 are left, so the 30 below are a
  // limit.
  for (int i = 0; i < 45; ++i)
    records.list.push_back(make<BattleRecordSlim>({.UID = i + 1,
                                                   .ownerUID = i % 2 ? ownUID : 8,
                                                   .create_time = 1000 + i,
                                                   .result = 1,
                                                   .type = i < 10 ? 2 : 0,
                                                   .targetUID = i % 2 ? 8 : ownUID,
                                                   .ownerNickName = i % 2 ? "me" : "she",
                                                   .targetNickName = i % 2 ? "he" : "me",
                                                   .ownerRank = -1,
                                                   .targetRank = 2}));
  store->UpdateBattleRecordList(make(std::move(records)));
  const auto arena = ArenaPanel::Create(camera);
  frames(3);
  arena->changePage("Record");
  frames(20);
  EXPECT_EQ(arena->RecordPart->component<ArenaRecordPart>()->dragPanel->Data().size(), 30);
  const auto shown = rows<OnePVPBattleRecord>();
  const auto tell = [&](size_t i) {
    const auto& row = *shown.at(i);
    return *row.NumberLabel->text + " " + *row.accountNameLabel->text + " " + *row.BattleTypeLabel->text +
           " " + *row.BattleResultLabel->text + " " + std::string(*row.rankSprite->sprite);
  };
  // The latest is i = 44, where she attacked and won, which is a defeat for the player. Next comes
  // 43, his own victory over a target of rank 2.
  EXPECT_EQ(tell(0), "No. 1 she Defence Defeat Nation_Unknow");
  EXPECT_EQ(tell(1), "No. 2 he Attack Victory Rank_D");
}

TEST_F(ArenaLists, OtherOpponentsCanBeHadAfterTheClockWasPutBack) {
  // A list fetched just now keeps the button locked.
  ArenaRanks::instance()->lastupdateTime = engine::localNow();
  ArenaRanks::instance()->pastInfo = {make<PvpRankInfo>({.UID = 8, .nickname = "she"})};
  const auto arena = ArenaPanel::Create(camera);
  frames(3);
  arena->changePage("Battle");
  frames(30);
  const auto page = arena->BattlePart->component<ArenaBattlePart>();
  const auto button = page->refreshPlayerButton->component<engine::Button>();
  EXPECT_FALSE(button->isEnabled());
  // An hour back, the last update lies in the future. A wait counted from it alone would last more
  // than that hour, yet the button has to open within 80 frames.
  clock.advance(engine::TimeSpan(-1, 0, 0));
  frames(80);
  EXPECT_TRUE(button->isEnabled());
}

}  // namespace
