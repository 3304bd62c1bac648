/*
 * Checks that tables sent to the post manager are taken by hash and outlast its singleton, and
 * that the exchange with the server comes to an end. Updates and answers are handed in directly,
 * then engine steps let time pass before the results are read. The second test runs its cases on
 * one manager, so each `Patch()` must start afresh from the state that the case before it left.
 */
#include "core/Common.h"
#include "data/persist/PostDSManager.h"
#include "engine/core/Engine.h"
#include "net/NetworkManager.h"
#include "tests/data/persist/fixture.h"

using testing::Contains;
using testing::IsEmpty;

namespace {

class PostDSManagerTest : public PersistTest {
 protected:
  engine::Engine engine{CONTENT_DIR};
  PostDSManager& manager = *PostDSManager::Instance().get();

  void frames(int count) {
    for (int i = 0; i < count; ++i) engine.step(0.02f);
  }
  // Two names stand against one hash, so the quest table can be matched and the item table cannot;
  // the first test expects the latter to stay empty.
  static Ptr<PostDSData> quests(const char* hash, int32_t id) {
    return make<PostDSData>({.hashListID = {"questExtraInfos", "itemExtraInfos"},
                             .hashList = {Bytes(hash)},  // the second table lacks its hash
                             .questExtraInfos = {make<QuestExtraInfo>({.ID = id})},
                             .itemExtraInfos = {make<ItemExtraInfo>({.ID = id})}});
  }
};

}  // namespace

TEST_F(PostDSManagerTest, TablesAreTakenByTheirHashesAndKept) {
  manager.UpdatePostDSData(quests("1", 5));
  manager.UpdatePostDSData(nullptr);
  frames(20);
  const Rows<QuestExtraInfo> before = manager.GetQuestExtraInfosList();
  EXPECT_EQ(before->front()->ID, 5);
  EXPECT_THAT(manager.GetItemExtraInfoList(), IsEmpty());

  // `before` shares ownership of its rows and must still read 5 afterwards. `manager` was bound to
  // the earlier instance, hence the new reference `next`.
  PostDSManager::UnInstatce();  // as a logout does
  EXPECT_EQ(before->front()->ID, 5);
  PostDSManager& next = *PostDSManager::Instance().get();
  EXPECT_THAT(next.GetQuestExtraInfosList(), IsEmpty());
  int loads = 0;
  next.LoadData()->SetCB_End([&] { ++loads; });
  frames(20);
  EXPECT_EQ(loads, 1);
  EXPECT_EQ(next.GetQuestExtraInfosList()->front()->ID, 5);
  next.ResetData();
  frames(20);
  EXPECT_THAT(next.GetQuestExtraInfosList(), IsEmpty());
}

TEST_F(PostDSManagerTest, TheExchangeEndsWhateverTheServerAnswers) {
  struct {
    const char* name;
    std::vector<int32_t> answers;  // DiffFlags
    float silence;                 // after them, in seconds
    bool isPatched;
  } cases[] = {{"no answer yet", {}, 29, false},
               {"no answer", {}, 31, true},
               {"nothing differs", {0}, 0, true},
               {"the tables came", {1, 2}, 0, true},
               {"an unknown flag asks again", {3}, 0, false},
               {"it always differs", {1, 1, 1, 1}, 0, true},
               {"it fell silent after the first answer", {1}, 31, true}};
  for (const auto& [name, answers, silence, isPatched] : cases) {
    manager.Patch();
    for (int32_t flag : answers) NetworkManager::PostDataRequestHandle(flag);
    // The two halves add up to the silence: 29 gives 14.5 + 14.5 and is still waiting, 31 gives
    // 15.5 + 15.5 and has given up.
    engine.step(silence / 2);
    engine.step(silence / 2);
    EXPECT_EQ(manager.DataPatched(), isPatched) << name;
  }
}
