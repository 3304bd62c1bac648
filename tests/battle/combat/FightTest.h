// Robots for fights. All their stats are 100 and their blade always lands, for 67 damage a hit, so that a
// test names only what matters to it.
#pragma once

#include "battle/combat/FightManager.h"
#include "battle/units/Weapon.h"
#include "battle/view/camera/CameraControl.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"

// A battle that goes no further after an action.
struct Arena : BattleMain {
  void ActiveNextAction() override {}
};

template <class Controller>
struct FightTestOf : testing::Test {
  BattleBench<Controller> bench{8, 8};
  BattleMain& battle = *bench.battle;
  FightManager& fights = *FightManager::instance;

  FightTestOf() {
    DataManager::instance()->UpdateQuestData(make<ResponseStartQuest>({.MaxRound = 99}));
    battle.camMover->Init({.width = 8, .height = 8}, [this](int32_t code) { battle.OnCameraEvent(code); });
  }

  static Ptr<UnitInfo> robot() {
    const auto sheet = armedSheet({{.ID = 1,
                                    .Type02 = static_cast<int32_t>(Common::WeaponType::Combat),
                                    .Type03 = static_cast<int32_t>(Common::DamageType::CutOff),
                                    .AttackTime = 1,
                                    .MinRange = 1,
                                    .MaxRange = 1,
                                    .HitTime = 1}});
    for (auto* stat : {&sheet->baseMelee, &sheet->baseShoot, &sheet->baseMp, &sheet->baseCon, &sheet->baseDex,
                       &sheet->baseLuk, &sheet->baseHEDef, &sheet->baseCSDef, &sheet->baseAPDef,
                       &sheet->baseManeuvering, &sheet->baseOperation})
      *stat = 100;
    WeaponInfo& blade = *sheet->weaponInfos.front();
    blade.basePower = 100;
    blade.baseHit = 700;
    blade.canDefCounter = true;
    return sheet;
  }
};

using FightTest = FightTestOf<Arena>;
