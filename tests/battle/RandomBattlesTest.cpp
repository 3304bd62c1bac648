// Battles that nobody has thought of: random teams on random ground, led by a player who taps whatever he
// finds, cut off in the middle and taken up again. Each of them comes to its end, and at any time the map and
// the units agree. `CINDERGATE_BATTLES=200` plays more of them, `CINDERGATE_SEED` begins with another one.
#include "battle/combat/Status.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/units/Weapon.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/hud/BattleContinuePanel.h"
#include "battle/view/hud/ConfirmAttackPanel.h"
#include "core/Debug.h"
#include "engine/core/log.h"
#include "engine/fields/json.h"
#include "engine/ui/Button.h"
#include "engine/view/Collider.h"
#include "tests/battle/BattleBench.h"
#include "wire/master/battles.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

#include <array>
#include <cstdlib>
#include <map>
#include <optional>

namespace {

using State = BattleBase::BattleState;

// One battle that follows from its seed. The choices of the test come from `chance`, apart from
// the generators of the game, so that a tap more or less does not shift the game's own draws.
// Whatever goes wrong is gathered in `faults`, and the battle goes on where it can.
class Brawl {
 public:
  explicit Brawl(int32_t seed) : chance(seed) {
    engine::Random::game().seed(seed);
    engine::Random::presentation().seed(seed);
    const auto note = [this](engine::LogLevel level, std::string_view line) {
      // No texts are loaded, and some weapons have no action to show.
      const bool isExpected = std::ranges::any_of(
          std::array{"can not format key", "no action", "Action not found", "no damage Area"},
          [&](const char* known) { return line.find(known) != line.npos; });
      // Being a set, `faults` keeps an error that returns in every frame only once.
      if (level == engine::LogLevel::error && !isExpected) faults.insert(std::string(line.substr(0, 200)));
    };
    formerSink = engine::setLogSink(note);
    Debug::setSink(note);
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }
  // The sinks hold a pointer to this object and must be taken back before it is gone. The flag is
  // static and would otherwise reach the next battle.
  ~Brawl() {
    BattleBase::isLoadGame = false;
    engine::setLogSink(formerSink);
    Debug::setSink({});
  }

  std::set<std::string> faults;

  void play() {
    client.session->changePlayer().account->AP = 1000;
    const auto data = make(client.ask<ResponseStartQuest>(
        RequestStartQuest{.quest_id = pick(std::vector{9001, 1001, 1002, 1003, 1004, 1005}), .team_id = 1}));
    data->CanContinue = happens(50) ? 1 : 0;
    bool isMixed = false;
    Ptr<BattleRecord> journal;
    // A battle is played in up to four parts. Each part has a new bench, and the journal of the
    // part before is all that carries over.
    for (int parts = 0; parts < 4; ++parts) {
      BattleBench<> bench(1, 1);
      // Mixing happens once, as the later parts must go on with the same teams and ground. It has
      // to wait for the first bench, whose constructor loads the master data that `mix` picks
      // from.
      if (!std::exchange(isMixed, true)) mix(*data);
      // The constructor of the bench resets this flag, so it can only be set afterwards.
      BattleBase::isLoadGame = journal != nullptr;
      if (journal) {
        journal->questData = data;
        BattleRecordManager::Instance()->saveData = journal;
      }
      // Each of the first three parts has a chance of 40 in 100 to be cut off after less than 150
      // seconds. Otherwise, and in the fourth part in any case, the battle has 900 seconds to end.
      const bool isOver = fight(bench, data, parts < 3 && happens(40) ? upTo(150) : 900);
      journal = BattleRecordManager::Instance()->saveData;
      // A journal without units holds nothing that could be taken up again.
      if (isOver || !journal || journal->units.empty()) return;
    }
  }

 private:
  // From 0 to n - 1, which is why `pick` can use it as an index and `happens(40)` is true for 40
  // values of 100.
  int32_t upTo(int32_t n) { return chance.range(0, n); }
  bool happens(int32_t percent) { return upTo(100) < percent; }
  template <class Items>
  typename Items::value_type pick(const Items& all) {
    // An empty list throws here.
    return all.at(static_cast<size_t>(upTo(static_cast<int32_t>(all.size()))));
  }
  template <class Row>
  int32_t anyID(const Rows<Row>& rows) {
    std::vector<int32_t> ids;
    for (const auto& row : rows) ids.push_back(row->ID);
    return pick(ids);
  }

  // Other robots, weapons, minds, places and ground than the server would send.
  void mix(ResponseStartQuest& data) {
    const auto store = DataManager::instance();
    MapDefine map;
    engine::fromJson(data.battleBg->LandformDetail, map);
    for (int32_t& tile : map.tiles)
      if (happens(20)) tile = anyID(store->GetLandformDataList());
    // Up to four more units, each a copy of one that is there, so changing its row leaves the
    // model alone.
    for (int more = upTo(5); more > 0; --more) {
      const auto& row = data.unitList.emplace_back(engine::copyOf(pick(data.unitList)));
      row->battleUnitID = static_cast<uint8_t>(data.unitList.size());
      row->isHelper = 0;
    }
    std::set<std::pair<int, int>> taken;
    for (const auto& row : data.unitList) {
      // Draws again until the place is free. The map must have more tiles than there are units, or
      // this would not end.
      do {
        row->pos_x = static_cast<uint8_t>(upTo(map.width));
        row->pos_y = static_cast<uint8_t>(upTo(map.height));
      } while (!taken.insert({row->pos_x, row->pos_y}).second);
      map.tiles.at(static_cast<size_t>(row->pos_x + row->pos_y * map.width)) = 4;  // where everybody can be
      // Three in four come in the first turn, the others in one of the turns 1 to 4.
      row->appear_turn = static_cast<uint8_t>(happens(75) ? 1 : 1 + upTo(4));
      row->AI_type = static_cast<uint8_t>(happens(90) ? anyID(store->GetAIDataList()) : 99);
      // Between 10 and 100 percent of the full value. The division rounds down, so a tenth of 5
      // would be 0, and the unit would start dead without the lower bound of 1.
      row->robotStartHP = std::max(1, row->robotMaxHP * (10 + upTo(91)) / 100);
      if (happens(30)) row->specialStatusID = {anyID(store->GetStatusDataList())};
      if (happens(50)) row->pilotSpecialSkills = {anyID(store->GetSkillDataList())};
      if (happens(50)) {
        row->weapon1ID_ID = anyID(store->GetWeaponDataList());
        row->weapon2ID_ID = happens(50) ? anyID(store->GetWeaponDataList()) : 0;
        row->weapon1ID_LV = row->weapon2ID_LV = 5;
      }
    }
    // Whatever was drawn above, somebody is there from the beginning.
    data.unitList.front()->appear_turn = 1;
    // The row is copied before it is written to, so other holders of it keep their ground.
    data.battleBg = engine::copyOf(data.battleBg);
    data.battleBg->LandformDetail = engine::toJson(map);
  }

  // Weapons with every kind of area, and units that act more than once or teleport.
  void rearm(Unit& unit) {
    if (happens(20)) unit.unitInfo->actionNum = 1 + upTo(3);
    if (happens(15))
      unit.moveType = unit.unitInfo->landform = static_cast<int32_t>(Common::Landform::Special);
    for (const auto& weapon : unit.GetWeapons()) {
      if (happens(60)) continue;
      // Weapons can share a row, so this one gets its own before the values change.
      WeaponDSData& row = *(weapon->weaponInfo->dsData = engine::copyOf(weapon->weaponInfo->dsData));
      row.AttackRangeType = upTo(7);
      row.AttackRangeValue1 = upTo(4);
      row.AttackTime = 1 + upTo(3);
      row.HitTime = 1 + upTo(3);
      row.MinRange = upTo(3);
      // Counted from the lower bound, so the range is never upside down.
      row.MaxRange = row.MinRange + upTo(5);
      row.StatusID = happens(50) ? anyID(DataManager::instance()->GetStatusDataList()) : 0;
    }
  }

  // True when it is over, false when it is cut off.
  bool fight(BattleBench<>& bench, const Ptr<ResponseStartQuest>& data, int32_t seconds) {
    BattleMain& battle = *bench.battle;
    bench.start(data);
    // Loading takes an unknown number of frames, and the limit keeps a start that hangs from
    // hanging the test.
    for (int i = 0; i < 500 && battle.mainState != BattleBase::MainState::Running; ++i) bench.run(0);
    if (const auto offer = BattleContinuePanel::instance) offer->destroyNow();
    for (const auto& unit : battle.units()) rearm(*unit);
    battle.SwitchAutoMode(happens(50));
    battle.SwitchSpeed(upTo(3));
    const bool isRestless = happens(60);
    size_t known = 0;
    float still = 0;
    for (float time = 0; time < static_cast<float>(seconds); time += 0.1f) {
      bench.run(0.1f);
      compare(battle);
      if (battle.GetBattleState() == State::BattleEnd) {
        bench.run(2);
        // A lost battle that may be continued goes on in half of the cases. Everything else is a
        // proper end.
        if (battle.isWin || !battle.canContinue() || happens(50)) return true;
        EndGameEffect::HideEffect();
        battle.ContinueBattle();
      }
      // After 300 seconds the taps stop and the battle plays itself, so a restless player cannot
      // keep it from ending within the 900.
      if (time > 300 && !battle.isAutoBattle) battle.SwitchAutoMode(true);
      if (time < 300 && isRestless && happens(30)) tap(battle);
      // Only events that came since the last look count. Switching the mode or the speed is left
      // out, because taps cause it without moving the battle on.
      const bool isNews = std::any_of(
          bench.events.begin() + static_cast<ptrdiff_t>(known), bench.events.end(), [](const auto& event) {
            return !event.starts_with("battleAutoSwitch") && !event.starts_with("BattleSpeedSwitch");
          });
      known = bench.events.size();
      still = isNews ? 0 : still + 0.1f;
      // A minute without news is a fault only while the battle plays itself. Otherwise it may just
      // be waiting for the player.
      if (still < 60 || !battle.isAutoBattle) continue;
      fault("stands still in state ", static_cast<int>(battle.GetBattleState()), " of turn ", battle.turnNum,
            " after ", bench.events.back());
      // Counts as over, so that a battle that got stuck is not taken up again.
      return true;
    }
    // Only a part that was not to be cut off has 900 seconds, as the others stay below 150.
    if (seconds == 900) fault("does not end, turn ", battle.turnNum);
    return false;
  }

  // What a player could do now, sensible or not.
  void tap(BattleMain& battle) {
    const Ref<Unit> selected = battle.selectedUnit;
    const auto& orders = *ActionPanel::instance;
    const auto& answers = *ConfirmAttackPanel::instance;
    // Of 14 numbers, 0 to 10 have a case, and 11 to 13 fall to the map. The attack button has two,
    // so that battles get on.
    switch (upTo(14)) {
      default: {  // the map
        if (!battle.allowInput || battle.isAutoBattle || battle.GetBattleState() == State::ConfirmUnitTarget)
          return;
        std::vector<TileNode*> open;
        // Tiles with a unit are all kept, empty ones only one time in five. Otherwise nearly every
        // tap would hit bare ground.
        for (TileNode* tile : MapNav::instance->nodes)
          if (tile && tile->isEnable && (happens(20) || tile->unit)) open.push_back(tile);
        if (selected && selected->CanMove()) selected->MoveToTarget(nullptr, false);
        if (!open.empty()) battle.clickNode(pick(open));
        return;
      }
      case 0:
        return press(orders.buttonConfirm);
      case 1:
        return press(orders.buttonCancel);
      case 2:
        return press(orders.buttonBack);
      case 3:
      case 4:
        return press(answers.buttonAttack);
      case 5:
        return press(answers.buttonConfirm);
      case 6:
        return press(answers.buttonBack);
      case 7:
        if (happens(20)) battle.SwitchAutoMode(!battle.isAutoBattle);
        return;
      case 8:
        return battle.UpdateTimeScale();
      case 9:
        if (!battle.isAutoBattle && battle.CanControl() && happens(30))
          if (const Ref<Unit> unit = pick(battle.units())) battle.SelectUnitFromOrderIcon(*unit);
        return;
      case 10:
        if (selected && selected->CanMove() && !selected->IsMoving() && battle.allowInput &&
            battle.GetBattleState() == State::OrderUnit)
          if (const auto weapon = static_cast<int32_t>(upTo(3)); selected->GetWeapon(weapon))
            if (selected->GetWeapon(weapon)->isReady()) selected->SelectWeapon(weapon, true);
    }
  }
  // A button that is hidden, or whose collider is switched off, cannot be tapped by a player, so
  // it is not pressed here either.
  static void press(const Ref<engine::Button>& button) {
    const auto* area = button ? button->object().existing<engine::Collider>() : nullptr;
    if (button && button->isActive() && (!area || area->isActive())) button->clicked.raise();
  }

  // Looks from the units to their tiles first and from the tiles back to the units at the end,
  // since either side can be wrong alone.
  void compare(BattleMain& battle) {
    std::map<const TileNode*, int32_t> held;
    for (const auto& unit : battle.units()) {
      if (!unit) {
        fault("a unit that is gone is still on the field");
        continue;
      }
      const int32_t uid = unit->uid;
      if (unit->curHP < 0 || unit->curHP > unit->unitInfo->baseHp) fault("unit has ", unit->curHP, " HP");
      // Counts the looks in a row at which the unit was dead and starts again at 0 when it lives.
      // There is a look every 0.1 seconds, so 900 of them are about 90 seconds. Testing for
      // equality reports it once.
      fallen[uid] = unit->IsDead() ? fallen[uid] + 1 : 0;
      if (fallen[uid] == 900) fault("a fallen unit stays, owner ", static_cast<int>(unit->owner));
      if (unit->IsDead()) continue;
      if (!unit->node || !unit->curNode) {
        fault("a living unit has no tile");
        continue;
      }
      // The insertion fails when a living unit was already found on the same tile.
      if (!held.insert({unit->node.get(), uid}).second) fault("two units on one tile");
      // The tile of an active unit may be empty for a while, but the check below still forbids
      // that it names another one.
      if (!unit->isActive && unit->node->unit != unit)
        fault("its tile does not know a unit, active ", unit->isActive, " state ",
              static_cast<int>(battle.GetBattleState()));
      if (unit->node->unit && unit->node->unit != unit) fault("a tile knows another unit");
      // The bonus is added up anew from the statuses that belong to this unit. It differs from the
      // stored one if a status came or went without an update.
      StatusBonus sum;
      for (const auto& status : unit->Get_statusList())
        if (status->owner == unit.get()) sum.Update(*status);
      if (sum.weaponAttack != unit->Get_bonus()->weaponAttack ||
          sum.robotMove != unit->Get_bonus()->robotMove)
        fault("the bonus is not that of the statuses");
    }
    for (const TileNode* tile : MapNav::instance->nodes)
      if (tile && tile->unit && (tile->unit->IsDead() || tile->unit->node != tile))
        fault("a tile holds a unit that is elsewhere or fallen");
  }

  template <class... T>
  void fault(const T&... parts) {
    std::ostringstream text;
    (text << ... << parts);
    faults.insert(text.str());
  }

  // The order of these members matters: the client is built on the server, so the server has to
  // come first and go last.
  engine::Random chance;
  engine::LogSink formerSink;
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  std::map<int32_t, int> fallen;  // for how many looks
};

TEST(RandomBattles, AllComeToTheirEnd) {
  const char *count = std::getenv("CINDERGATE_BATTLES"), *first = std::getenv("CINDERGATE_SEED");
  // Without the variables these are the seeds 1 to 6. With a count of 200 and a first seed of 7
  // they are 7 to 206.
  const int32_t begin = first ? std::atoi(first) : 1, end = begin + (count ? std::atoi(count) : 6);
  for (int32_t seed = begin; seed < end; ++seed) {
    Brawl brawl(seed);
    brawl.play();
    // A fault does not stop the seeds that follow, and the message names the one to begin with
    // when repeating it.
    EXPECT_THAT(brawl.faults, testing::IsEmpty()) << "CINDERGATE_SEED=" << seed;
  }
}

}  // namespace
