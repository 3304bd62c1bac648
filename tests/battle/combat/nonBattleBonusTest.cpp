// The pilots of a team bring their employer more than victories.
#include "battle/combat/StatusBonus.h"
#include "battle/combat/nonBattleBonus.h"
#include "tests/devserver/Newcomer.h"
#include "tests/engine/core/fixture.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/teams.h"

namespace {

struct NonBattleBonus : engine::EngineTest {
  Newcomer player;
};

TEST_F(NonBattleBonus, ComesFromThePilotsOfATeam) {
  constexpr int32_t id = 9901, trade = 3;
  player.server.world.change([&](DSStuff& tables) {
    // The skill leads to the status through EffectValue1, which holds the status's ID; both rows
    // share the number 9901. CondNonBattle names the one occasion on which the bonus counts.
    tables.SkillDSDataList.push_back(make<SkillDSData>({.ID = id,
                                                        .Type = 9,
                                                        .EffectType = 1,
                                                        .EffectValue1 = id,
                                                        .StatusTarget = 1,
                                                        .CondNonBattle = trade}));
    tables.StatusDSDataList.push_back(make<StatusDSData>({.ID = id, .BasicMoneyBouns = 10}));
    for (const auto& pilot : tables.PilotDSDataList)
      if (pilot->ID == 1002) pilot->Skill01ID = id;
  });
  // The change was made to the server's tables. The game looks in DataManager, so it is given a
  // copy of them before anything is asked.
  DataManager::instance()->UpdateStuffData(make<DSStuff>(player.server.world.tables()));
  EXPECT_EQ(GroupCommon::getNonBattleBouns(1, trade)->BasicMoneyBouns, 10);
  EXPECT_EQ(GroupCommon::getNonBattleBouns(1, trade + 1)->BasicMoneyBouns, 0);
  EXPECT_EQ(GroupCommon::getNonBattleBouns(2, trade)->BasicMoneyBouns, 0) << "he is in the first team";
  // Without a robot the place counts as empty, and its pilot's bonus goes with it.
  Newcomer::place(1, 1)->robotID = 0;
  EXPECT_EQ(GroupCommon::getNonBattleBouns(1, trade)->BasicMoneyBouns, 0);
  // Asking for a team or an occasion without a bonus is ordinary and must not be reported as an
  // error.
  EXPECT_TRUE(log.empty());
}

}  // namespace
