// A battle without a window: frames are stepped by hand, and draws can be scripted.
//
//   BattleBench bench(8, 8);
//   Unit& scout = bench.add(Common::Side::Player, 2, 3, sheet);
//   bench.draws({0.005f});  // is compared as 0 of 100
//   bench.run(1);
//
// The journal does not follow, unless a test asks it to: see `BattleRecordManager::addBattleEvent`.
#pragma once

#include "battle/flow/BattleMain.h"
#include "battle/flow/GridDefine.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "robots/models/HumanoidModel.h"
#include "tests/battle/busDiary.h"
#include "tests/battle/setHP.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/player/quests.h"

#include <deque>
#include <gmock/gmock.h>
#include <stdexcept>
#include <string>
#include <vector>

template <class Controller = BattleMain>
struct BattleBench {
  // A flat grid. The master data are those of the development server.
  BattleBench(int columns, int rows, int landform = 1) : columns(columns), rows(rows), landform(landform) {
    BattleBase::isLoadGame = BattleBase::isLoadGameButNotStart = false;  // whatever was played before
    DataManager::instance()->UpdateStuffData(make(masterData()));
    battle = Object::make("Battle")->template add<Watched>();
    battle->diary = &events;
    while (battle->mainState != BattleBase::MainState::Standby) run(0);
    battle->mainState = BattleBase::MainState::NotReady;  // until a test starts it
    noteBusEvents(ears, events);
    events.clear();
  }
  ~BattleBench() { engine::Random::game().script = nullptr; }

  // On a grid that `start` has not made yet.
  void layGrid() {
    const auto map = make<MapDefine>({.width = columns, .height = rows});
    map->tiles.assign(static_cast<size_t>(columns * rows), landform);
    const Ref<Object> place = Object::make("Map");
    const auto grid = place->add<GridDefine>();
    grid->xCount = columns;
    grid->yCount = rows;
    for (int y = 0; y < rows; ++y)
      for (int x = 0; x < columns; ++x) grid->tiles.emplace_back(x, 0, y);
    battle->mapDefine = map;
    MapNav::CreateMap(*place, map, *grid);
  }

  Unit& add(Common::Side side, int x, int y, Ptr<UnitInfo> sheet) {
    if (!MapNav::instance) layGrid();
    const bool isPlayers = side == Common::Side::Player;
    const int32_t uid = ++lastUID;
    const auto model =
        HumanoidModel::Create(*ModelCombiner::unitRoot(), "unit-" + std::to_string(uid), false);
    Unit& unit = Unit::Create(static_cast<int32_t>(Common::ActionType::Humanoid), *model);
    unit.Init(false, false, uid, 0, sheet, isPlayers ? Common::UnitType::Team1 : Common::UnitType::Enemy,
              side, isPlayers ? Common::Owner::Self : Common::Owner::Enemy, 0, sheet->baseHp,
              [this](Unit& u, int32_t code) { battle->OnUnitEvent(u, code); });
    for (size_t i = 0; i < sheet->weaponInfos.size(); ++i) unit.EquipWeapon(static_cast<int32_t>(i));
    unit.Setup();
    unit.LinkWith(MapNav::instance->GetTileNode(x, y), true, false);
    battle->enter(unit);
    battle->addUnitCount(unit, 1);
    return unit;
  }

  // A whole battle, as the server sends it.
  void start(Ptr<ResponseStartQuest> data) {
    DataManager::instance()->UpdateQuestData(std::move(data));
    battle->mainState = BattleBase::MainState::Standby;
    run(0.1f);
  }

  // What the next draws give, each from 0 up to 1. One more than these throws.
  void draws(std::vector<float> next) {
    script.assign(next.begin(), next.end());
    engine::Random::game().script = [this] {
      if (script.empty()) throw std::logic_error("nobody scripted this draw");
      const double draw = script.front();
      script.pop_front();
      return draw;
    };
  }

  void run(float seconds) {
    constexpr float frame = 0.02f;
    do engine.step(frame);
    while ((seconds -= frame) > 0);
  }

  TileNode& tile(int x, int y) { return *MapNav::instance->GetTileNode(x, y); }

  const int columns, rows, landform;
  engine::Engine engine{CONTENT_DIR};
  std::vector<std::string> events;  // unit events and bus events, in their order

  // The controller, which also writes down what units tell it.
  struct Watched : Controller {
    using Controller::enter, Controller::takeOff;
    void OnUnitEvent(Unit& unit, int32_t eventCode) override {
      if (diary) diary->push_back(nameOfUnitEvent(eventCode) + " " + std::to_string(unit.uid));
      Controller::OnUnitEvent(unit, eventCode);
    }
    std::vector<std::string>* diary = nullptr;
  };
  Ref<Watched> battle;

 private:
  static const DSStuff& masterData() {
    static const devserver::World world = devserver::testWorld();
    return world.tables();
  }

  int32_t lastUID = 0;
  std::deque<float> script;
  struct : engine::Tracked {
  } ears;  // owns the handlers of this test
};
