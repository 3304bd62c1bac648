// One refresh of a battle's journal, late in a long battle, beside packing, encrypting and writing the same
// text. It comes twice with every action.
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/WeaponInfo.h"
#include "battle/view/models/ModelCombiner.h"
#include "bench/barePacking.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/system/files.h"
#include "net/ReplyEvents.h"
#include "robots/models/HumanoidModel.h"
#include "wire/battle/battle.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/player/quests.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

// Sets up a battle of 20 units with 30 turns of records behind it, then measures what raising
// activeActionEvent costs. The bare benchmark raises the event once, takes the journal's saveData
// as JSON and times only packing, encrypting and writing that text. Both use LongBattle, whose
// constructor fills the battle and the quest data before the journal is told to add its events.
constexpr int32_t turns = 30, unitCount = 20;

struct LongBattle {
  // Must stay the first member: the battle object and the journal are obtained after the engine
  // exists, and the engine is destroyed last.
  engine::Engine engine{CONTENT_DIR};
  // The using declaration makes enter public here, so that LongBattle can call it from outside the
  // class.
  struct Field : BattleMain {
    using BattleMain::enter;
  };
  Ref<Field> battle = Object::make("Battle")->add<Field>();
  BattleRecordManager& journal = *BattleRecordManager::Instance();

  LongBattle() {
    while (battle->mainState != BattleBase::MainState::Standby) engine.step(0.02f);
    const auto quest = make<ResponseStartQuest>();
    battle->clientRecordList = make<ClientBattleRecordList>();
    for (int32_t uid = 1; uid <= unitCount; ++uid) {
      add(uid);
      quest->unitList.push_back(make<BattleUnitData>({.battleUnitID = static_cast<uint8_t>(uid)}));
      // Makes 20 * 30 = 600 records. Health falls by 37 a turn, from 8963 in turn 1 to 7890 in
      // turn 30. Turn and uid are stored in eight bits, so neither constant may exceed 255.
      for (int32_t turn = 1; turn <= turns; ++turn)
        battle->clientRecordList->battleRecords.push_back(
            make<ClientBattleRecord>({.turn = static_cast<uint8_t>(turn),
                                      .target = static_cast<uint8_t>(uid),
                                      .curhp = 9000 - 37 * turn,
                                      .hpChange = -37 - uid,
                                      .WID = 1}));
    }
    battle->turnNum = turns;
    DataManager::instance()->UpdateQuestData(quest);
    ReplyEvents::StartQuestHandle(0);
    journal.addBattleEvent();
  }
  // The body runs before the members are destroyed, so the record is removed while battle and
  // engine still exist.
  ~LongBattle() { journal.RemoveBattleRecord(); }

  void add(int32_t uid) {
    const auto sheet = make<UnitInfo>();
    for (const int32_t id : {1, 9, 18}) {
      const auto& weapon = sheet->weaponInfos.emplace_back(make<WeaponInfo>());
      weapon->dsData = make<WeaponDSData>({.ID = id});
    }
    const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "unit", false);
    Unit& unit = Unit::Create(1, *model);
    unit.Init(false, false, uid, 0, sheet, Common::UnitType::Enemy, Common::Side::Enemy, Common::Owner::Enemy,
              -1, 1000, {});
    // The indexes 0 to 2 stand for the three weapons put on the sheet above, which the unit
    // receives in Init.
    for (int32_t i = 0; i < 3; ++i) unit.EquipWeapon(i);
    for (int32_t id = 1; id <= 4; ++id)
      unit.AddStatus(Common::StatusCategory::Abnormal, unit, make<StatusDSData>({.ID = id}), 2, "Ilsa Brandt",
                     "Steady Aim", "101");
    battle->enter(unit);
  }
};

void refreshOfTheJournal(benchmark::State& state) {
  LongBattle battle;
  for (auto _ : state) BattleEvent::activeActionEvent.raise();
}
BENCHMARK(refreshOfTheJournal)->Unit(benchmark::kMicrosecond);

void refreshOfTheJournal_bare(benchmark::State& state) {
  LongBattle battle;
  // Without this one refresh, the text below would not be that of a refreshed journal.
  BattleEvent::activeActionEvent.raise();
  const std::string text = engine::toJson(*battle.journal.saveData);
  const std::string file = std::filesystem::temp_directory_path() / "cindergate-bench.dat";
  // Packing comes before encrypting because encrypted bytes hardly shrink. Making the JSON is left
  // out of the loop and so out of the bare time, while each round overwrites the same file.
  for (auto _ : state) engine::writeFile(file, bareCipher(barePack(text), true));
  std::filesystem::remove(file);
  state.SetLabel("refreshOfTheJournal may take 1.5 times as long");
}
BENCHMARK(refreshOfTheJournal_bare)->Unit(benchmark::kMicrosecond);

}  // namespace
