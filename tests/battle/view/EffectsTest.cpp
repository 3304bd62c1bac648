// Effects come out of their pool and go back once; shots are reported whatever becomes of their projectiles.
#include "assets/effects/EffectManager.h"
#include "battle/combat/DamageArea.h"
#include "battle/view/actions/AttackAction.h"
#include "battle/view/effects/EffectPreparation.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "wire/master/skills.h"

namespace {

struct Effects : testing::Test {
  BattleBench<> bench{6, 6};
  EffectManager& effects = *EffectManager::instance;

  Ref<Object> spawn(const char* id) { return EffectManager::Spawn(id, {1, 2, 3}, {}, nullptr); }
};

TEST_F(Effects, OneThatEndsTwiceIsGivenOutOnce) {
  effects.Prepare("hit_bullet");
  const auto first = spawn("hit_bullet");
  effects.Despawn("hit_bullet", *first);
  effects.Despawn("hit_bullet", *first);
  // Had the pool taken it back twice, these two calls would hand out the same object.
  EXPECT_NE(spawn("hit_bullet"), spawn("hit_bullet"));
}

TEST_F(Effects, APlainOneGoesBackWhenItsTimeIsUp) {
  effects.Prepare("hit_bullet");
  const auto first = spawn("hit_bullet");
  bench.run(0.5f);
  // Half a second is too short for it to end, one second is enough.
  EXPECT_TRUE(first->isActive());
  bench.run(0.5f);
  EXPECT_FALSE(first->isActive());
  // It comes out of the pool again, and no new one is made.
  EXPECT_EQ(spawn("hit_bullet"), first);
}

TEST_F(Effects, ABattleHearsOfOneThatCannotBeHad) {
  std::vector<bool> answers;
  const auto step = std::make_shared<EffectPreparation>("no such effect");
  step->Process([&](bool isSuccess, int32_t) { answers.push_back(isSuccess); });
  // The answer comes within Process(), and a missing effect is a failure and not silence.
  EXPECT_EQ(answers, std::vector{false});
}

TEST_F(Effects, EveryActionOfTheWorldHasItsEffects) {
  for (const auto& row : DataManager::instance()->GetBattleActionList())
    for (const auto& id : {row->AeffectID, row->WeffectID, row->DeffectID}) {
      effects.Prepare(id);
      // Rows may leave an effect out; only IDs that isNamed() accepts need to be cached.
      EXPECT_TRUE(!EffectManager::isNamed(id) || effects.IsEffectCached(id)) << row->ID << " " << id;
    }
}

// Howitzer, missile, rocket: each shot is reported once for each enemy, with or without something that flies.
TEST_F(Effects, AShotIsReportedOnceForEachEnemy) {
  Unit& shooter = bench.add(Common::Side::Player, 0, 0, armedSheet({}));
  bench.add(Common::Side::Enemy, 3, 0, armedSheet({}));
  bench.add(Common::Side::Enemy, 3, 1, armedSheet({}));
  const auto area = make<DamageArea>();
  area->area = {&bench.tile(3, 0), &bench.tile(3, 1)};
  area->beginNode = area->area.front();
  const Ref<Object> weapon = Object::make("weapon", &shooter.object());
  // False has to come first: what Prepare() has loaded stays for the later rounds.
  for (const bool isLoaded : {false, true})
    for (const int32_t kind : {5, 6, 17}) {
      if (isLoaded)
        for (const char* id : {"shot_howitzer", "shot_missile"}) effects.Prepare(id);
      std::vector<int32_t> reported;
      const auto action = AttackAction::Create(kind, shooter, {weapon});
      // The second shot goes off while the first may still be on its way, and each must keep its
      // own index.
      for (const int32_t shot : {4, 7})
        action->Fire(shot, area, AttackAction::OnActionCompleted([&](auto, int32_t index, auto&, auto&) {
                       reported.push_back(index);
                     }));
      bench.run(4);
      std::ranges::sort(reported);
      // Two shots at two enemies make four reports. They are sorted above, since their order does
      // not matter here.
      EXPECT_EQ(reported, (std::vector{4, 4, 7, 7})) << kind << isLoaded;
    }
}

}  // namespace
