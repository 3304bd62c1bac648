// What a unit that acts by itself works out in its turn, in bare searches for a path across the map: where it
// can go, whom each of its weapons reaches from there, and its plan. It may cost 100 of them.
#include "battle/flow/BattleMain.h"
#include "battle/flow/GridDefine.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/WeaponInfo.h"
#include "battle/view/models/ModelCombiner.h"
#include "data/store/DataManager.h"
#include "devserver/World.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "robots/models/HumanoidModel.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <stdexcept>

namespace {

// Field sets up a battle on a square map with sixteen units, and the benchmark first measures a
// bare path search on it, then times turns of one unit after another. The counter divides the mean
// time of a turn by that of a search, which makes the figure depend less on the machine. The order
// in Field matters: master data, a battle in standby, the grid, and then the units, because add
// looks up tiles in the navigation map that layGrid creates.
constexpr int32_t side = 20;  // tiles

// Plains with woods, fords, deep water and rock, and two teams of eight so far from each other.
struct Field {
  // Declared first, so that it is built before the units and the battle and destroyed after the
  // references to them.
  engine::Engine engine{CONTENT_DIR};
  std::vector<Ref<Unit>> units;
  // The using declaration lets Field call enter from outside the battle.
  struct Battle : BattleMain {
    using BattleMain::enter;
  };
  Ref<Battle> battle;

  explicit Field(int32_t gap) {
    DataManager::instance()->UpdateStuffData(
        make(devserver::World(SOURCE_DIR "/devserver/world", "").tables()));
    battle = Object::make("Battle")->add<Battle>();
    while (battle->mainState != BattleBase::MainState::Standby) engine.step(0.02f);
    layGrid();
    for (int32_t i = 0; i < 16; ++i) {
      const bool isPlayers = i < 8;
      // With a gap of 8 the player's rows stand at x 6 and 5 and the enemy's mirrored at 13 and
      // 14. The y values run from 2 to 16 in steps of 2, so no two units share a tile.
      const int32_t x = (side - gap) / 2 - i % 2;  // in two rows
      add(i + 1, isPlayers ? Common::Side::Player : Common::Side::Enemy, isPlayers ? x : side - 1 - x,
          2 + i % 8 * 2);
    }
  }

  void layGrid() {
    const auto map = make<MapDefine>({.width = side, .height = side});
    // The fixed seed gives the same map in each run, which keeps results comparable.
    engine::Random random(7);
    const Ref<Object> place = Object::make("Map");
    const auto grid = place->add<GridDefine>();
    grid->xCount = grid->yCount = side;
    // Rows are laid one after another, so tile (x, y) has the index y * 20 + x in both lists: (3,
    // 2) is 43.
    for (int32_t y = 0; y < side; ++y)
      for (int32_t x = 0; x < side; ++x) {
        const int32_t draw = random.range(0, 20);
        const bool isCorner = x % (side - 1) == 0 && y % (side - 1) == 0;
        // A draw of 3 gives type 4, and draws of 6 or more give type 1. The corners keep type 1
        // because searchBothWays starts and ends there.
        map->tiles.push_back(draw < 6 && !isCorner ? draw + 1 : 1);
        grid->tiles.emplace_back(x, 0, y);
      }
    battle->mapDefine = map;
    MapNav::CreateMap(*place, map, *grid);
  }

  // A blade, a rifle, rockets that hit an area, and a repair kit.
  static Ptr<UnitInfo> sheet() {
    const auto made = make<UnitInfo>();
    made->baseHp = made->hp = 1000;
    made->baseMove = 5;
    made->landform = 1;
    for (const int32_t id : {0, 1, 2, 3}) {
      // Indexed by weapon ID: entry 2 reaches from 3 to 6 tiles with shape 1 and size 1.
      static constexpr struct {
        int32_t min, max, shape, size;
      } ranges[]{{1, 1, 0, 0}, {2, 5, 0, 0}, {3, 6, 1, 1}, {1, 3, 0, 0}};
      const auto& range = ranges[id];
      const auto& weapon = made->weaponInfos.emplace_back(make<WeaponInfo>());
      weapon->isHeal = id == 3;
      weapon->dsData = make<WeaponDSData>({.ID = id,
                                           .Type03 = id == 3 ? 5 : 1,
                                           .MinRange = range.min,
                                           .MaxRange = range.max,
                                           .AttackRangeType = range.shape,
                                           .AttackRangeValue1 = range.size});
    }
    return made;
  }

  void add(int32_t uid, Common::Side of, int32_t x, int32_t y) {
    const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "unit", false);
    Unit& unit = Unit::Create(1, *model);
    // sheet makes a new object at each call, so units do not share hit points or weapons.
    const auto info = sheet();
    unit.Init(false, false, uid, 0, info, Common::UnitType::Enemy, of, Common::Owner::Enemy, -1, 1000, {});
    for (int32_t i = 0; i < 4; ++i) unit.EquipWeapon(i);
    // Whatever layGrid drew for this tile, it becomes type 1 before the unit is placed on it.
    MapNav::instance->at(x, y)->UpdateType(1);
    unit.LinkWith(MapNav::instance->GetTileNode(x, y), true, true);
    battle->enter(unit);
    units.push_back(&unit);
  }

  // From corner to corner.
  void searchBothWays() {
    std::vector<TileNode*> path;
    MapNav& map = *MapNav::instance;
    for (const auto& [from, to] : {std::pair{0, side - 1}, {side - 1, 0}}) {
      TileNode &start = *map.at(from, 0), &goal = *map.at(to, side - 1);
      // A search that fails would not have crossed the map, and its time would be no measure for
      // the turns.
      if (!UnitAI::FindPath(*units[0], start, goal, path, true)) throw std::logic_error("no way");
      benchmark::DoNotOptimize(path.data());
    }
  }
};

using Clock = std::chrono::steady_clock;
double secondsSince(Clock::time_point begin) {
  return std::chrono::duration<double>(Clock::now() - begin).count();
}

// Times 20 batches of 50 trips there and back, which is 100 searches each, and returns the
// shortest batch divided by 100. Disturbances from outside only lengthen a batch, so the minimum
// comes nearest to the real cost. The result is capped at the starting value of one second.
double secondsOfASearch(Field& field) {
  constexpr int times = 100;
  double shortest = 1;
  for (int i = 0; i < 20; ++i) {
    const auto begin = Clock::now();
    for (int k = 0; k < times / 2; ++k) field.searchBothWays();
    shortest = std::min(shortest, secondsSince(begin) / times);
  }
  return shortest;
}

void turnOfAUnitThatActsByItself(benchmark::State& state) {
  Field field(static_cast<int32_t>(state.range(0)));
  const double search = secondsOfASearch(field);
  size_t next = 0;
  const auto begin = Clock::now();
  for (auto _ : state) {
    // Goes round all sixteen units, so that both teams and both rows enter the mean.
    const Ref<Unit> unit = field.units[next++ % field.units.size()];
    unit->CalcMovementArea();
    unit->CalcAttackArea(false);
    unit->CalcValidTarget(false);
    UnitAI::Create(*unit, -1)->Prepare();
  }
  // A turn of 2 ms beside a search of 40 microseconds would give 50.
  state.counters["path searches"] = secondsSince(begin) / static_cast<double>(state.iterations()) / search;
}
BENCHMARK(turnOfAUnitThatActsByItself)
    ->Arg(2)
    ->Arg(8)
    ->Arg(16)
    ->ArgName("gap")
    ->Unit(benchmark::kMicrosecond);

}  // namespace
