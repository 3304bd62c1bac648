// Skills: their chains, what their rows ask for, and whom they reach.
#include "battle/combat/EnchantmentSkill.h"
#include "battle/combat/SkillCache.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/units/Weapon.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "tests/core/DebugLines.h"
#include "wire/master/DSStuff.h"
#include "wire/master/skills.h"

namespace {

using Common::Side;
using Common::SkillEffect;
using Common::SkillTarget;
using Common::SkillType;
using testing::ElementsAre;
using testing::IsEmpty;

// Rows keep their kinds and targets as plain int32_t codes, and a scoped enum does not turn into
// one by itself, so each enumerator that goes into a row passes through here.
template <class E>
constexpr int32_t code(E value) {
  return static_cast<int32_t>(value);
}
// `both` and `either` are effect types that create nothing themselves: they join a row to the one
// whose ID stands in its EffectValue1.
constexpr int32_t self = code(SkillTarget::Self), target = code(SkillTarget::Target),
                  both = code(SkillEffect::Other_Skill_And), either = code(SkillEffect::Other_Skill_Or);

// The enemy stands three tiles from the unit, which the range cases count on. The unit's second
// weapon is the one with Type02 3, while fight() hands over the first, so rows can tell a weapon
// that is carried from one that is used.
struct Skills : testing::Test {
  BattleBench<> bench{8, 8};
  Unit& unit = bench.add(Side::Player, 0, 0, armedSheet({{.ID = 1}, {.ID = 2, .Type02 = 3}}));
  Unit& enemy = bench.add(Side::Enemy, 3, 0, armedSheet({{.ID = 1}}));

  // Parsed lists are cached by row ID and outlive a test. Since most rows here share the ID 9000,
  // a list left from one test could otherwise answer for the row of another.
  Skills() { SkillCache::cleanCache(); }
  ~Skills() override { SkillCache::cleanCache(); }

  // A skill that creates status 1, or its first row and the others that follow.
  Ptr<Skill> skill(SkillType type, std::vector<SkillDSData> rows) {
    // Gaps are filled in the rows themselves, by reference, so the copy made of the first row at
    // the end has the defaults too. A zero therefore can't be tested through this helper for ID,
    // EffectType or StatusTarget: it becomes 9000, Status_Create of status 1, or self.
    auto& table = DataManager::instance()->getStuff()->SkillDSDataList;
    for (SkillDSData& row : rows) {
      if (row.ID == 0) row.ID = 9000;
      if (row.EffectType == 0) row.EffectType = code(SkillEffect::Status_Create), row.EffectValue1 = 1;
      if (row.StatusTarget == 0) row.StatusTarget = self;
      table.insert(table.begin(), make(row));  // comes before older ones of this id
    }
    return Skill::Create(type, make(rows.front()));
  }
  // Without an attack the parameters describe the moment before one. Tests change the returned
  // copy for what they need, such as isAttacker or bonusRate.
  SkillParameters fight(const StartAttackResult* attack = nullptr) {
    return {.self = &unit,
            .target = &enemy,
            .selfWeapon = unit.GetWeapon(0),
            .targetWeapon = enemy.GetWeapon(0),
            .attackResult = attack};
  }
  // A skill that doesn't launch returns an empty optional. The parameters are taken by value, so
  // one hash can serve several calls.
  bool fires(const Ptr<Skill>& skill, SkillParameters hash) { return skill->Execute(hash).has_value(); }
  bool fires(SkillDSData row, const StartAttackResult* attack = nullptr) {
    if (row.ConditionTarget == 0) row.ConditionTarget = self;
    return fires(skill(SkillType::Pre_Fight, {row}), fight(attack));
  }
};

// The chain reads as (a or b) and c. The second case tells the order: (yes or no) and no fails,
// whereas yes or (no and no) would pass.
TEST_F(Skills, AChainIsReadFromLeftToRightAndAllOfItDraws) {
  // As used below, 0 sets no condition on hit points, and -1 asks for at most one percent of them,
  // which an undamaged unit does not meet.
  constexpr int32_t yes = 0, no = -1;  // of the comparison, which only equal stats pass
  const struct {
    int32_t a, b, c;
    int32_t invertB;
    bool fires;
  } cases[]{{yes, no, yes, 0, true},
            {yes, no, no, 0, false},
            {no, yes, yes, 0, true},
            {no, no, yes, 0, false},
            {no, no, yes, 1, true}};
  const auto row = [](int32_t id, int32_t effect, int32_t next, int32_t asked, int32_t invert) {
    return SkillDSData{.ID = id,
                       .ConditionTarget = self,
                       .CondRobotHP = asked == yes ? 0 : -1,
                       .ConditionRate = 50,
                       .EffectType = effect,
                       .EffectValue1 = next,
                       .Invert = invert};
  };
  for (const auto& c : cases) {
    const auto chain = skill(
        SkillType::Pre_Fight,
        {row(9001, either, 9002, c.a, 0), row(9002, both, 9003, c.b, c.invertB), row(9003, 0, 0, c.c, 0)});
    // A draw is laid out for each row whose condition is met, even where the result is already
    // settled. In the fourth case (no or no) has failed before c is read, yet c still takes its
    // draw. A draw of 0.5 passes a rate of 50.
    std::vector<float> draws;
    for (const int32_t asked : {c.a, c.b, c.c})
      if (asked == yes) draws.push_back(0.5f);
    bench.draws(draws);
    EXPECT_EQ(fires(chain, fight()), c.fires) << c.a << c.b << c.c << c.invertB;
    // The prepared source throws once it is empty, so the throw proves that no draw was left over.
    EXPECT_THROW(engine::Random::game().value(), std::logic_error);  // all were taken
  }
}

// Each row names the other as its next, so following them would never stop by itself. The loop is
// reported with the IDs passed on the way, 9001 and 9002, and the skill still exists under the ID
// of its first row. No Execute is needed for this.
TEST_F(Skills, AChainThatReturnsToItselfEnds) {
  DebugLines log;
  const auto loop = skill(SkillType::Pre_Fight, {{.ID = 9001, .EffectType = both, .EffectValue1 = 9002},
                                                 {.ID = 9002, .EffectType = both, .EffectValue1 = 9001}});
  EXPECT_EQ(loop->id(), 9001);
  EXPECT_THAT(log.errors, ElementsAre("Inf Other_Skill_And Other_Skill_Or:ID9001loop:90019002"));
}

// A positive CondRobotHP is a lower bound in percent and a negative one an upper bound: at 500 hit
// points, which is half, 50 and -50 pass while 51 and -49 fail. Both ends of a range count as
// inside it. For the compared stats, con 30 against con 35 gives -5, and against dex 20 it gives
// 10.
TEST_F(Skills, RowsAskForTraitsOfUnits) {
  UnitInfo& sheet = *unit.unitInfo;
  sheet.category = 2;
  sheet.nation = 1;
  sheet.RobotGroupID = 17;
  setHP(unit, 500);
  unit.AddAbnormalStatus(12, 0, "", "", "");
  sheet.con = 30;
  enemy.unitInfo->con = 35;
  enemy.unitInfo->dex = 20;
  const std::pair<SkillDSData, bool> cases[]{
      {{.CondRobotType = 2}, true},
      {{.CondRobotType = 1}, false},
      {{.CondCountry = 2}, true},  // code 2 is nation 1
      {{.CondCountry = 1}, false},
      {{.CondLandformID = bench.landform}, true},
      {{.CondLandformID = bench.landform + 1}, false},
      {{.CondRobotGroup = 17}, true},
      {{.CondRobotGroup = 18}, false},
      {{.CondRobotHP = 50}, true},
      {{.CondRobotHP = 51}, false},
      {{.CondRobotHP = -50}, true},
      {{.CondRobotHP = -49}, false},
      {{.CondStatus = 3, .CondStatusList = "4|12"}, true},
      {{.CondStatus = 3}, false},
      {{.CondWeaponType02 = 3}, false},  // it has one, but does not use it
      {{.ConditionTarget = target, .CondMinRange = 3, .CondMaxRange = 3}, true},
      {{.ConditionTarget = target, .CondMaxRange = 2}, false},
      {{.ConditionTarget = target, .CondMinRange = 4}, false},
      {{.ConditionTarget = target, .CondCompType = 3, .CondCompValue = -5}, true},
      {{.ConditionTarget = target, .CondCompType = 3, .CondCompValue = -6}, false},
      {{.ConditionTarget = target, .CondCompType = 3, .CondCompValue = 10, .TargetCompType = 4}, true},
      {{.ConditionTarget = target, .CondCompType = 3}, true},  // equal stats: see below
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    // Only the last case wants equal stats, so the enemy's con drops to 30 just for it. A case
    // added at the end would take over this change.
    if (i + 1 == std::size(cases)) enemy.unitInfo->con = 30;
    // Every case is row 9000 again, and a list cached for an earlier one must not be used for this
    // one.
    SkillCache::cleanCache();
    EXPECT_EQ(fires(cases[i].first), cases[i].second) << "case " << i;
  }
}

// 2,000,000,000 still fits in int32_t, but multiplied by 100 for a percentage it does not, so the
// share has to be worked out in a wider type.
TEST_F(Skills, HitPointsOfRaidBossesFitIn) {
  unit.unitInfo->baseHp = 2'000'000'000;
  setHP(unit, 2'000'000'000);
  EXPECT_TRUE(fires({.CondRobotHP = 100}));
  // With no maximum there is nothing to divide by, and the row has to fail quietly.
  unit.unitInfo->baseHp = 0;
  EXPECT_FALSE(fires({.CondRobotHP = 1}));
}

// Before an attack, conditions on hits, criticals, kills and actions are let through, but
// CondAttacked takes the missing attack as one that did not happen. That is why its two cases are
// opposites in both columns. CondAction 2 suits the unit, which attacks, and not its target.
TEST_F(Skills, RowsAskHowTheAttackWent) {
  StartAttackResult attack;
  attack.AtkRandomResult.setAtkDef(unit.uid, enemy.uid);
  attack.AtkRandomResult.hitCount = 1;
  attack.AtkRandomResult.attacked = true;
  constexpr int32_t yes = 1, no = 2, never = 3;
  const struct {
    SkillDSData row;
    bool after, before;  // with an attack, and without
  } cases[]{{{.CondHit = yes}, true, true},
            {{.CondHit = no}, false, true},
            {{.CondHit = never}, false, true},
            {{.CondCri = yes}, false, true},
            {{.CondKill = no}, true, true},
            {{.CondAttacked = yes}, true, false},
            {{.CondAttacked = no}, false, true},
            {{.CondAction = 2}, true, true},
            {{.ConditionTarget = target, .CondAction = 2}, false, true}};
  for (size_t i = 0; i < std::size(cases); ++i) {
    EXPECT_EQ(fires(cases[i].row, &attack), cases[i].after) << "case " << i;
    EXPECT_EQ(fires(cases[i].row), cases[i].before) << "case " << i;
  }
}

// Time 1 fits when the side named by the row attacks, and time 2 when it is attacked. With
// isAttacker false, the target is the attacker, so a target row with time 1 fires.
TEST_F(Skills, FightSkillsAskForTheMomentAndDrawAtTheWrongOneToo) {
  const struct {
    int32_t whose, time;
    bool isAttacker, fires;
  } cases[]{{self, 1, true, true},    {self, 1, false, false},  {self, 2, false, true},
            {target, 1, true, false}, {target, 1, false, true}, {self, 3, true, false}};
  for (const auto& c : cases) {
    const auto made = skill(SkillType::Pre_Fight,
                            {{.ConditionTime = c.time, .ConditionTarget = c.whose, .ConditionRate = 50}});
    auto hash = fight();
    hash.isAttacker = c.isAttacker;
    // 0.1 would pass a rate of 50, so a failure below comes from the moment alone. The draw is
    // used up even then; skipping it would shift every draw that follows.
    bench.draws({0.1f});
    EXPECT_EQ(fires(made, hash), c.fires) << c.whose << c.time << c.isAttacker;
    EXPECT_THROW(engine::Random::game().value(), std::logic_error);
  }
}

// The rate is 30 + 10 = 40. A draw of 0.405 still launches and 0.415 does not, as when draws are
// cut to whole percents and an equal one passes.
TEST_F(Skills, ABonusRaisesTheChanceToLaunch) {
  const auto chance = skill(SkillType::Pre_Fight, {{.ConditionTarget = self, .ConditionRate = 30}});
  auto hash = fight();
  hash.bonusRate = 10;
  bench.draws({0.405f, 0.415f});
  EXPECT_TRUE(fires(chance, hash));
  EXPECT_FALSE(fires(chance, hash));
  hash.ignoreCondition = true;  // takes no draw
  EXPECT_TRUE(fires(chance, hash));
}

// Invert turns a failed condition into a met one, but a missing weapon must stop the row before
// that step.
TEST_F(Skills, WithoutAWeaponAnInvertedRowFailsToo) {
  auto hash = fight();
  hash.selfWeapon = nullptr;
  EXPECT_FALSE(fires(skill(SkillType::Pre_Fight, {{.ConditionTarget = self, .Invert = 1}}), hash));
}

// The reached owners come in the order in which the units joined the bench, so ElementsAre checks
// that as well.
TEST_F(Skills, StatusesReachWhomTheRowNames) {
  const Unit& friendly = bench.add(Side::Player, 5, 5, armedSheet({{.ID = 4}}));
  // A negative weapon ID marks an owner that is a unit. An empty list can mean that nobody was
  // reached or that the skill did not launch.
  const auto reached = [&](SkillDSData row) {
    auto hash = fight();
    std::vector<std::string> names;
    if (const auto result = skill(SkillType::Passive, {row})->Execute(hash))
      for (const auto& owner : result->effectTarget)
        names.push_back((owner->Get_WID() < 0 ? "unit " : "weapon ") + std::to_string(owner->Get_ID()));
    return names;
  };
  const std::string own = "unit 1", foe = "unit 2", ally = "unit " + std::to_string(friendly.uid);
  EXPECT_THAT(reached({.StatusTarget = self}), ElementsAre(own));
  EXPECT_THAT(reached({.StatusTarget = code(SkillTarget::All_Friend)}), ElementsAre(own, ally));
  EXPECT_THAT(reached({.StatusTarget = code(SkillTarget::All_Enemy)}), ElementsAre(foe));
  EXPECT_THAT(reached({.StatusTarget = code(SkillTarget::All)}), ElementsAre(own, foe, ally));
  EXPECT_THAT(reached({.StatusTarget = self, .StatusRobotType = 3}), IsEmpty());
  // A weapon filter moves the status from the unit to its matching weapon, here the second one,
  // although it is not in use.
  EXPECT_THAT(reached({.StatusTarget = self, .StatusWeaponType02 = 3}), ElementsAre("weapon 2"));
}

// The row names 10 through EffectValue1 and 1 through its list. Status 1 is named but gets no
// protection, and 12 is not named at all. Once a status is given, a result comes back either way,
// and only isProtected differs.
TEST_F(Skills, ProtectionKeepsOffTheHarmfulStatusesThatItNames) {
  const auto ward = skill(SkillType::Protection, {{.ConditionTarget = self,
                                                   .EffectType = code(SkillEffect::Status_Protect),
                                                   .EffectValue1 = 10,
                                                   .EffectValueList = "1"}});
  SkillParameters hash{.self = &unit};
  EXPECT_FALSE(ward->Execute(hash));  // nothing is about to be added
  for (const auto& [status, isProtected] : {std::pair{10, true}, {1, false}, {12, false}}) {
    hash.abnormalType = status;
    EXPECT_EQ(ward->Execute(hash)->isProtected, isProtected) << status;
  }
}

// No acting unit is given, so the side is judged from the target alone. With no target named in
// the row everybody is affected, and Invert swaps the two sides.
TEST_F(Skills, SurroundingsWorkOnASideOrOnAll) {
  const struct {
    int32_t whom, invert;
    bool own, enemys;
  } cases[]{{0, 0, true, true},
            {code(SkillTarget::All_Friend), 0, true, false},
            {code(SkillTarget::All_Friend), 1, false, true},
            {code(SkillTarget::All_Enemy), 0, false, true}};
  for (const auto& c : cases) {
    const auto storm = skill(SkillType::Environment, {{.ConditionTarget = c.whom, .Invert = c.invert}});
    EXPECT_EQ(fires(storm, {.target = &unit}), c.own);
    EXPECT_EQ(fires(storm, {.target = &enemy}), c.enemys);
  }
}

TEST_F(Skills, OutsideBattlesTheKindOfBonusDecides) {
  const auto bonus = skill(SkillType::Non_Battle, {{.CondNonBattle = 2}});
  EXPECT_TRUE(fires(bonus, {.NonBattleType = 2}));
  EXPECT_FALSE(fires(bonus, {.NonBattleType = 1}));
}

struct Enchantments : Skills {
  // The carrier has to be set before OpenUp, as its side decides who is a friend or an enemy. The
  // cast is to a reference, so a skill of another class throws here at once.
  Ptr<Skill> lay(std::vector<SkillDSData> rows) {
    auto made = skill(SkillType::Enchantment, std::move(rows));
    dynamic_cast<EnchantmentSkill&>(*made).carrier = &unit;
    made->OpenUp(*unit.node, true);
    return made;
  }
  // Counts covered tiles, not enchantments: a tile with two still adds one.
  size_t tiles() {
    size_t covered = 0;
    for (const TileNode* tile : MapNav::instance->nodes) covered += !tile->enchantments.empty();
    return covered;
  }
};

// The enemy is moved next to the unit first, since the aura reaches one step. Opening it elsewhere
// also closes it at the old place: the five tiles are (5,5) and its four neighbours, without any
// from the corner.
TEST_F(Enchantments, WorkOnWhoStandsThereForAsLongAsHeDoes) {
  enemy.LinkWith(&bench.tile(1, 0), true, false);
  const auto aura = lay({{.ConditionTarget = code(SkillTarget::All_Enemy), .CondMaxRange = 1}});
  EXPECT_FALSE(unit.CheckStatus(1));
  EXPECT_TRUE(enemy.CheckStatus(1));
  aura->OpenUp(bench.tile(5, 5), true);  // its unit has moved
  EXPECT_FALSE(enemy.CheckStatus(1));
  EXPECT_EQ(tiles(), 5U);
  aura->CloseUp(true);
  EXPECT_EQ(tiles(), 0U);
}

// Neither written range counts: from the corner, 5 steps would cover 21 tiles and 4 would cover
// 15. The closing row's Near_Friend gives 1 + 2 + 3 = 6.
TEST_F(Enchantments, TheLastRowsDecideHowFarTheyReach) {
  const SkillDSData far{.ID = 9001, .CondMaxRange = 5, .EffectType = both, .EffectValue1 = 9002};
  const SkillDSData close{.ID = 9002, .ConditionTarget = code(SkillTarget::Near_Friend), .CondMaxRange = 4};
  // Closing the first leaves the count below to the second one, which is laid from the same rows.
  lay({far, close})->CloseUp(true);
  lay({far, close});
  EXPECT_EQ(tiles(), 6U);  // two steps from a corner
}

// EffectValue1 comes first, then the list: 12 is kept, 0 is dropped without a word, x is dropped
// with an error, and the space before 7 does no harm. The changed EffectValue1 goes unseen because
// the row's ID is already cached.
TEST(SkillCache, ListsAreReadOnceAndLeaveOutWhatIsNoId) {
  SkillCache::cleanCache();
  DebugLines log;
  SkillDSData row{.ID = 9100, .EffectValue1 = 5, .EffectValueList = "12|0|x| 7"};
  EXPECT_THAT(SkillCache::getEffectValList(row), ElementsAre(5, 12, 7));
  EXPECT_THAT(log.errors, ElementsAre("SkillCache:EffectValueList can not parse  val id:x in 9100"));
  row.EffectValue1 = 6;
  EXPECT_THAT(SkillCache::getEffectValList(row), ElementsAre(5, 12, 7));
  // New master data empties the cache, so the next call reads the row afresh and finds the 6.
  MasterDataStore::dsDataCompletedEvent.raise(0);
  EXPECT_EQ(SkillCache::getEffectValList(row).front(), 6);
  SkillCache::cleanCache();
}

}  // namespace
