// Stories to be seen again, and chapters in which an item is found.
#include "data/persist/PostDSManager.h"
#include "quests/StoryCollectionPanel.h"
#include "rewards/items/DropChapterPanel.h"
#include "rewards/items/OneDropChapter.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/master/postData.h"
#include "wire/master/quests.h"
#include "wire/master/shop.h"

#include <gmock/gmock.h>

namespace {

// The id of each row, below 0 for one that the player has not reached.
template <class Entries>
std::vector<int32_t> reached(const Entries& entries) {
  std::vector<int32_t> ids;
  for (const auto& entry : entries) ids.push_back(entry.show ? entry.row->ID : -entry.row->ID);
  return ids;
}

TEST_F(HubTest, StoriesOpenWithTheirQuests) {
  const auto panel = StoryCollectionPanel::Create(*root->find("Camera"));
  EXPECT_THAT(reached(panel->getSortedChaperList()), testing::ElementsAre(-1, -2));
  win(1001);
  EXPECT_THAT(reached(panel->getSortedChaperList()), testing::ElementsAre(1, -2));
  panel->openChapter(store->GetQuestChapterDataList().first(&QuestChapterDSData::ID, 1));
  EXPECT_THAT(reached(panel->getSortedQuestList()), testing::ElementsAre(1001, -1002, -1003, -1004, -1005));
}

// On a Saturday. The supply runs are closed, but come again; the second chapter is a secret still.
TEST_F(HubTest, FindsAnItemWhereItDrops) {
  PostDSManager::Instance()->UpdatePostDSData(make<PostDSData>(
      {.hashListID = {"itemExtraInfos"},
       .hashList = {"h"},
       .itemExtraInfos = {make<ItemExtraInfo>({.ID = 101, .DropChapterIDS = {1, 2, 6, 4}})}}));
  frames(20);
  win(4001);
  const auto panel = DropChapterPanel::Create(*root->find("Camera"));
  panel->setup(store->GetItemDataList().first(&ItemDSData::ID, 101));
  frames(2);
  std::string shown;
  for (const auto& row : panel->object().componentsInChildren<OneDropChapter>())
    shown += *row->TilteLabel->text + (row->selfButton->isEnabled() ? "; " : " (closed); ");
  EXPECT_EQ(shown, "Salvage Days; Supply Runs (closed); The Ash Road; ");
}

}  // namespace
