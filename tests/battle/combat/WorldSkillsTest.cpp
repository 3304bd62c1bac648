// Each skill of the development server's world, in the situation that its description names.
#include "battle/combat/Status.h"
#include "engine/math/Random.h"
#include "tests/battle/combat/FightTest.h"
#include "wire/master/battles.h"
#include "wire/master/skills.h"

namespace {

using Common::Side;

// A test calls meet() to place the three units, lets one of the moments below happen, and then
// asks has() who got the status.
struct WorldSkills : FightTest {
  Ref<Unit> hero, ally, foe;

  // The hero has the skill, and hits nobody but the foe beside him.
  void meet(int32_t skillID) {
    engine::Random::game().script = [] { return 0.0; };  // all launches and hits succeed
    const auto sheet = robot();
    sheet->nation = 1;
    const auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
    // Weapon skills are looked up on the weapon and the others on the robot, so the form of the
    // row decides where the skill is put.
    if (row->Form == Common::SkillForm::Weapon)
      sheet->weaponInfos.front()->addSpSkills({skillID});
    else
      sheet->RecordSkill(skillID, Common::SkillOwnerType::Robot, "");
    sheet->weaponInfos.front()->dsData->BigGroup = 6;
    // Ally and foe both stand right beside the hero, so each is in reach of an attack or a healing
    // without anybody moving.
    hero = &bench.add(Side::Player, 2, 2, sheet);
    const auto friendly = robot();
    friendly->nation = 1;
    ally = &bench.add(Side::Player, 2, 3, friendly);
    foe = &bench.add(Side::Enemy, 3, 2, robot());
  }

  // Plays a whole fight through the same steps as the game: targets, preview, confirmation, then
  // frames until it is over.
  void attack(Unit& by, Unit& on) {
    battle.beginTurn();
    by.CalcValidTarget(true);
    fights.UnitPreviewFight(false, by, on);
    fights.UnitConfirmFight();
    // Some statuses exist only in the situation of a fight and never reach the unit, so they are
    // noted here, before the frames below bring the fight to its end.
    for (const auto& [uid, fight] : fights.situationMap) {
      for (const auto& status : fight->atkStatus.statusList) inFight.push_back({by.uid, status->ID()});
      for (const auto& status : fight->defStatus.statusList) inFight.push_back({on.uid, status->ID()});
    }
    // The attacker is unset when the fight is over. The limit keeps a fight that never ends from
    // hanging the test.
    for (int frames = 0; fights.attacker && frames < 2000; ++frames) bench.run(0);
  }
  bool has(const Ref<Unit>& unit, int32_t status) {
    return unit->CheckStatus(status) ||
           std::ranges::find(inFight, std::pair{unit->uid, status}) != inFight.end();
  }
  // This grows with each attack, so a test that compares two moments has to clear it in between.
  std::vector<std::pair<int32_t, int32_t>> inFight;  // who had which status in a fight
};

using Moment = void (*)(WorldSkills&);
void start(WorldSkills& t) { t.hero->ExecutePassiveSkills(); }
void lead(WorldSkills& t) { t.hero->ExecuteLeaderSkills(); }
void attack(WorldSkills& t) { t.attack(*t.hero, *t.foe); }
// The counterpart of attack() for skills that depend on the hero's HP: 109 needs him hurt, 113
// needs him not to be.
void attackWhenHurt(WorldSkills& t) {
  setHP(*t.hero, 300);
  attack(t);
}
// With 1 HP left, the first hit that does damage is fatal.
void kill(WorldSkills& t) {
  setHP(*t.foe, 1);
  attack(t);
}
void suffer(WorldSkills& t) { t.attack(*t.foe, *t.hero); }
// The hero's weapon stays a healing one afterwards, so a plain attack has to be tried before this,
// as the row of skill 110 does. The ally is hurt first, to have something to heal.
void heal(WorldSkills& t) {
  WeaponInfo& weapon = *t.hero->unitInfo->weaponInfos.front();
  weapon.isHeal = true;
  weapon.dsData->Type03 = static_cast<int32_t>(Common::DamageType::Heal);
  setHP(*t.ally, 500);
  t.attack(*t.hero, *t.ally);
}
void standInWoods(WorldSkills& t) {
  // This is the hero's own tile, and it must change before the landform skills are run, since they
  // go by the ground under him.
  t.bench.tile(2, 2).UpdateType(2);
  t.hero->ExecuteLandformSkills();
}
void standOnPlain(WorldSkills& t) { t.hero->ExecuteLandformSkills(); }
void openAura(WorldSkills& t) { t.hero->OpenUpEnchantmentSkills(*t.hero->node, true); }
void storm(WorldSkills& t) {
  for (const auto& unit : t.battle.units()) t.battle.ExecuteEnvironmentSkill(*unit);
}
void jam(WorldSkills& t) { t.hero->AddAbnormalStatus(10, 0, "", "", ""); }
void burn(WorldSkills& t) { t.hero->AddAbnormalStatus(9, 0, "", "", ""); }

enum Who { itself, friends, enemy };
// Each row reads: at the moment fires, who gets the status because of the skill. Where doesNot is
// given, the same status must stay away at that other moment, which shows that the condition of
// the skill counts and not just its effect.
const struct {
  int32_t skill;
  Moment fires;
  int32_t status;
  Who who = itself;
  Moment doesNot = nullptr;
} cases[]{{101, start, 1},
          {102, start, 2},
          {103, start, 3},
          {104, start, 5},
          {105, start, 6},
          {106, attack, 17, itself, suffer},
          {107, suffer, 18, itself, attack},
          {108, kill, 19, itself, attack},
          {109, attackWhenHurt, 22, itself, attack},
          {110, heal, 13, friends, attack},
          {111, burn, 9, itself, jam},
          {112, start, 26},
          {113, attack, 22, itself, attackWhenHurt},
          {115, standInWoods, 27, itself, standOnPlain},
          {116, suffer, 28, itself, start},
          {117, attack, 29, itself, suffer},
          {151, lead, 7, friends},
          {152, lead, 8, friends},
          {201, start, 4},
          {202, suffer, 20, itself, start},
          {203, start, 1},
          {204, openAura, 13, friends},
          {211, start, 23},
          {212, start, 24},
          {213, start, 25},
          {301, attack, 11, enemy, suffer},
          {302, attack, 10, enemy, suffer},
          {401, start, 6}};

class EachSkill : public WorldSkills, public testing::WithParamInterface<size_t> {};

TEST_P(EachSkill, DoesWhatItSays) {
  // The parameter is an index into cases, not the number of a skill.
  const auto& c = cases[GetParam()];
  meet(c.skill);
  const auto gets = [&] { return has(c.who == itself ? hero : c.who == friends ? ally : foe, c.status); };
  if (c.doesNot) {
    c.doesNot(*this);
    // Skill 111 is the odd one: it keeps status 10 away but lets 9 through. Its doesNot therefore
    // checks for 10, while its row names the 9 that does arrive.
    EXPECT_FALSE(has(hero, c.skill == 111 ? 10 : c.status)) << c.skill;
    EXPECT_FALSE(c.who != itself && gets()) << c.skill;
    // attackWhenHurt leaves the hero at 300 or less, and skill 113 would then not fire in the
    // second half.
    if (hero->curHP < 1000) setHP(*hero, 1000);
    inFight.clear();
  }
  c.fires(*this);
  EXPECT_TRUE(gets()) << c.skill;
}
// The skill's number becomes the name of the test. GoogleTest wants these names unique, so a skill
// can have only one row in cases.
INSTANTIATE_TEST_SUITE_P(World, EachSkill, testing::Range(size_t{0}, std::size(cases)),
                         [](const auto& info) { return std::to_string(cases[info.param].skill); });

TEST_F(WorldSkills, AClearHeadIsNotJammedInAFightEither) {
  meet(302);
  const auto clear = robot();
  clear->RecordSkill(111, Common::SkillOwnerType::Robot, "");
  const Ref<Unit> other = &bench.add(Side::Enemy, 2, 1, clear);
  for (const auto& unit : {foe, other}) {
    attack(*hero, *unit);
    // Lost HP proves that the hit landed, so a missing status 10 is the work of skill 111 and not
    // of a miss.
    EXPECT_LT(unit->curHP, 1000);
    EXPECT_EQ(has(unit, 10), unit == foe);
  }
}

TEST_F(WorldSkills, TheStormIsOverEverybody) {
  // Any skill would do here. Only the three units are needed, as the storm belongs to the battle
  // and to none of them.
  meet(101);
  battle.environmentSkill =
      Skill::Create(Common::SkillType::Environment,
                    DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, 451));
  storm(*this);
  for (const auto& unit : {hero, ally, foe}) EXPECT_TRUE(has(unit, 21));
}

// A new row needs its case above. Chained rows and mere icons do nothing by themselves.
TEST_F(WorldSkills, NoneIsLeftOut) {
  for (const auto& row : *DataManager::instance()->GetSkillDataList()) {
    // 451 has no row in cases because it needs an environment, which the test above gives it.
    const bool isTested = std::ranges::any_of(cases, [&](const auto& c) { return c.skill == row->ID; });
    EXPECT_TRUE(isTested || row->Type == 0 || row->ID == 114 || row->ID == 451) << row->ID;
  }
}

}  // namespace
