/*
 * Plans one action for a unit that acts by itself: whom to target, which tile to go to and which
 * weapon slot to use. Create() picks the rule class from the unit's data row, and Prepare()
 * replaces the old plan with a new one. The plan first seeks a tile from which a ready weapon hits
 * the primary target, otherwise one that brings the unit nearer, and then a secondary target from
 * there. These searches read the unit's movement area, which therefore has to be calculated
 * before.
 */
#include "battle/units/UnitAI.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/dev/BattleTracer.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAIRules.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "ui/panels/Lessons.h"
#include "wire/master/enemies.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <queue>

namespace {

template <class Rule>
Ptr<UnitAI> makeRule(Unit& u, const Ptr<AiDSData>& row) {
  return std::make_shared<Rule>(u, row);
}

// By Common::AIDetail.
constexpr Ptr<UnitAI> (*rules[])(Unit&, const Ptr<AiDSData>&){
    // The position is the value in the data row: target 1 makes AIClosest, target 10 AIHealing. A
    // new rule has to stand at its own value.
    makeRule<UnitAI>,        makeRule<AIClosest>,        makeRule<AILowestHP>,         makeRule<AIHighestHP>,
    makeRule<AILowestCost>,  makeRule<AIHighestCost>,    makeRule<AIClosestLongRange>, makeRule<AISelfLeader>,
    makeRule<AIEnemyLeader>, makeRule<AIClosestSupport>, makeRule<AIHealing>};

// The tiles that a path may lead through.
class Ways {
 public:
  Ways(const Unit& u, bool ignoreMove) : unit(u), ignoresMove(ignoreMove) {
    // The area stays empty then, which is fine because isOpen() returns before it would read it.
    if (ignoreMove) return;
    isInArea.resize(MapNav::instance->nodes.size());
    for (const TileNode* tile : u.moveArea()) isInArea[static_cast<size_t>(tile->index)] = true;
  }
  bool isOpen(const TileNode& tile) const {
    // The ground has to suit the unit in either case. Beyond that, a search that ignores the move
    // range passes through everybody, while one within the area passes friends but not enemies.
    if (!tile.CanStandOn(unit.moveType)) return false;
    if (ignoresMove) return true;
    return isInArea[static_cast<size_t>(tile.index)] && !(tile.unit && tile.unit->side != unit.side);
  }
  // By index: all to which there is a way.
  std::vector<bool> reachedFrom(const TileNode& start) const {
    // The start counts as reached even if it isn't open itself. Tiles are marked when they are put
    // on the stack, so none is put there twice.
    std::vector<bool> isReached(MapNav::instance->nodes.size());
    isReached[static_cast<size_t>(start.index)] = true;
    std::vector<const TileNode*> open{&start};
    while (!open.empty()) {
      const TileNode& tile = *open.back();
      open.pop_back();
      for (const TileNode* n : tile.neighbours) {
        if (!n || isReached[static_cast<size_t>(n->index)] || !isOpen(*n)) continue;
        isReached[static_cast<size_t>(n->index)] = true;
        open.push_back(n);
      }
    }
    return isReached;
  }

 private:
  const Unit& unit;
  const bool ignoresMove;
  std::vector<bool> isInArea;
};

}  // namespace

UnitAI::UnitAI(Unit& u, Ptr<AiDSData> src) : linkedUnit(&u), dsData(std::move(src)) {}

Ptr<UnitAI> UnitAI::Create(Unit& u, int32_t ai) {
  Ptr<AiDSData> row = DataManager::instance()->GetAIDataList().first(&AiDSData::ID, ai);
  // Without one it goes for the nearest enemy, as far as it can.
  if (!row) row = make<AiDSData>({.target = 1, .maxMove = std::numeric_limits<int32_t>::max()});
  // A negative target becomes a huge number here, so it falls outside the table like 11 or more
  // does, and gets the plain rule.
  const auto target = static_cast<size_t>(row->target);
  return rules[target < std::size(rules) ? target : 0](u, row);
}

void UnitAI::Reset() {
  isPrepared = false;
  weaponIndex = -1;
  tgtNode = nullptr;
  tgtUnit = nullptr;
}

void UnitAI::Prepare() {
  // The old plan has to go first: the steps below take a weaponIndex of -1 and a null tgtNode to
  // mean that nothing has been found yet.
  Reset();
  healWeapon = GetHealingPower();
  CalcValidAction();
  isPrepared = true;
  if (linkedUnit->uid == AITraceUnit)
    Debug::Log("AI plan of ", AITraceUnit, ": to ", tgtNode ? tgtNode->toString() : "", " | target ",
               tgtUnit ? tgtUnit->uid : -1, " | weapon ", weaponIndex);
}

// Gives the slot of the first healing weapon that is ready, not an amount; -1 if there is none.
int32_t UnitAI::GetHealingPower() const {
  const auto& weapons = linkedUnit->GetWeapons();
  const auto found = std::find_if(weapons.begin(), weapons.end(),
                                  [](const auto& weapon) { return weapon->isHeal() && weapon->isReady(); });
  return found == weapons.end() ? -1 : static_cast<int32_t>(found - weapons.begin());
}

void UnitAI::CalcValidAction() {
  tgtUnit = FindPrimaryTarget();
  if (!tgtUnit) return report(nullptr, "Primary target not found , keep Idle");
  report(tgtUnit, "PrimaryTarget is found");
  if (followTutorial()) return;
  // The area of a unit that teleports also holds tiles to which it finds no path.
  const auto reachable = Ways(*linkedUnit, false).reachedFrom(*linkedUnit->node);
  const bool canAttack = findFiringTile(reachable);
  // approach() needs some weapon's range to aim for, so slot 0 stands in, ready or not.
  if (weaponIndex == -1) weaponIndex = 0;
  if (!canAttack && linkedUnit->unitInfo->move >= 1) approach(reachable);
  // FindSecondaryTarget() looks from tgtNode and needs one, so a unit that found no better tile
  // stays where it is.
  if (!tgtNode) tgtNode = linkedUnit->node;
  if (canAttack) return;
  tgtUnit = FindSecondaryTarget();
  if (!tgtUnit) weaponIndex = -1;
  report(tgtUnit, tgtUnit ? "Simple AI  SecondaryTarget success" : "Simple AI  SecondaryTarget fail");
}

void UnitAI::report(const Ref<Unit>& target, const std::string& msg) const {
  if (BattleTracer& tracer = *BattleTracer::Instance(); tracer.isRead())
    tracer.addAILog(this, linkedUnit.get(), target.get(), msg);
}
void UnitAI::report(const Ref<Unit>& candidate, const char* criterion, int64_t value) const {
  if (BattleTracer::Instance()->isRead()) report(candidate, criterion + std::to_string(value));
}

// While the player learns to fight, enemies go where the lesson wants them.
bool UnitAI::followTutorial() {
  if (Lessons::now().IsBattleTutorialFinished()) return false;
  const int32_t index = Lessons::now().aiTargetNode();
  // An index of -1 keeps the unit on its tile. If no ready weapon can hit from the tile,
  // weaponIndex stays -1.
  tgtNode = index == -1 ? linkedUnit->node : (*MapNav::instance)[index];
  if (!tgtNode) return true;
  const auto& weapons = linkedUnit->GetWeapons();
  for (size_t i = 0; i < weapons.size() && weaponIndex == -1; ++i)
    if (weapons[i]->isReady() && weapons[i]->CanTarget(*tgtNode, *tgtUnit))
      weaponIndex = static_cast<int32_t>(i);
  return true;
}

// The first weapon that can hit, from as far away as it allows.
bool UnitAI::findFiringTile(const std::vector<bool>& reachable) {
  const auto& weapons = linkedUnit->GetWeapons();
  std::vector<TileNode*> tiles;
  for (size_t i = 0; i < weapons.size() && tiles.empty(); ++i) {
    if (!weapons[i]->isReady()) continue;
    tiles = weapons[i]->GetValidAttackNodes(*tgtUnit, *linkedUnit->node, dsData->maxMove);
    std::erase_if(tiles, [&](const TileNode* n) { return !reachable[static_cast<size_t>(n->index)]; });
    // The slot stays chosen even if others hold all of these tiles and the method returns false;
    // approach() then works with its range.
    if (!tiles.empty()) weaponIndex = static_cast<int32_t>(i);
  }
  int32_t farthest = -1;
  for (TileNode* n : tiles) {
    const int32_t distance = n->GetTileNodeDistance(*tgtUnit->node);
    // Of equally far tiles the first wins: distances 2, 4 and 4 give the second. The unit's own
    // tile counts as free.
    if (distance <= farthest || (n->unit && n->unit != linkedUnit)) continue;
    farthest = distance;
    tgtNode = n;
  }
  return farthest >= 0;
}

// To the tile from which the way to the weapon's range is the shortest. A way that ends on a free tile comes
// before any other. No way is shorter than its straight distance, which spares most of the searches.
void UnitAI::approach(const std::vector<bool>& reachable) {
  const Ref<Weapon> weapon = linkedUnit->GetWeapon(weaponIndex);
  if (!weapon) return;
  auto ring = tgtUnit->node->GetAllInRange(weapon->maxRange(), weapon->maxRange());
  // Movement range and other units are ignored here. Ends without any way to them are dropped, as
  // FindPath() would search in vain for each start.
  const auto linked = Ways(*linkedUnit, true).reachedFrom(*linkedUnit->node);
  std::erase_if(ring, [&](const TileNode* end) { return !linked[static_cast<size_t>(end->index)]; });

  constexpr size_t none = std::numeric_limits<size_t>::max();
  size_t shortestToFree = none, shortestToHeld = none;
  std::vector<TileNode*> path;
  for (TileNode* start : linkedUnit->moveArea()) {
    if (start->unit || !reachable[static_cast<size_t>(start->index)]) continue;
    // This limit is a straight distance, and a maxMove of 0 or less sets none.
    if (dsData->maxMove > 0 && start->GetTileNodeDistance(*linkedUnit->node) > dsData->maxMove) continue;
    for (TileNode* end : ring) {
      if (start == end || (end->unit && shortestToFree != none)) continue;
      // Two records let a free end beat a held one whatever the lengths: after a way of 3 tiles to
      // a held end, one of 5 to a free end still replaces tgtNode, as shortestToFree was none.
      // From then on held ends are skipped.
      size_t& shortest = end->unit ? shortestToHeld : shortestToFree;
      if (static_cast<size_t>(start->GetTileNodeDistance(*end)) >= shortest) continue;
      if (!FindPath(*linkedUnit, *start, *end, path, true) || path.size() >= shortest) continue;
      shortest = path.size();
      tgtNode = start;
    }
  }
}

Ref<Unit> UnitAI::FindPrimaryTarget() {
  Ref<Unit> weakest;
  for (const auto& unit : GetUnits(true, 0)) {
    if (unit->IsDead()) continue;
    report(unit, "HP ", unit->curHP);
    // Of equal HP the first one found stays.
    if (!weakest || unit->curHP < weakest->curHP) weakest = unit;
  }
  return weakest;
}

Ref<Unit> UnitAI::FindSecondaryTarget() {
  const auto& weapons = linkedUnit->GetWeapons();
  for (size_t i = 0; i < weapons.size(); ++i) {
    const Weapon& weapon = *weapons[i];
    if (!weapon.isReady()) continue;
    if (weapon.isHeal() && dsData->target == Common::AIDetail::Healing) continue;  // the rule has tried it
    const Ref<Unit> found = FindTarget(weapon.GetTargetUnits(*tgtNode));
    if (!found) continue;
    weaponIndex = static_cast<int32_t>(i);
    return found;
  }
  return nullptr;
}

// The plain rule picks nobody, so with it a unit that can't hit its primary target only moves.
Ref<Unit> UnitAI::FindTarget(const Units&) { return nullptr; }

UnitAI::Units UnitAI::GetUnits(bool tgtEnemy, int32_t detect) const {
  Units found;
  const auto* all = BattleBase::GetUnitMap();
  if (!all || !linkedUnit->node) return found;
  for (const auto& [uid, unit] : *all) {
    // The two comparisons work as an exclusive or: for tgtEnemy true a unit of the same side gives
    // false != true and is skipped. A detect below 1 sets no limit of distance.
    if (!unit || unit == linkedUnit || !unit->node || (unit->side != linkedUnit->side) != tgtEnemy) continue;
    if (detect < 1 || unit->node->GetTileNodeDistance(*linkedUnit->node) <= detect) found.push_back(unit);
  }
  return found;
}

// The cheapest way first; of equal ones that which is nearer to the goal, then the older one. What a tile
// costs doesn't depend on where one comes from, so the first way to it is the cheapest.
bool UnitAI::FindPath(const Unit& u, TileNode& start, TileNode& goal, std::vector<TileNode*>& result,
                      bool ignoreMove) {
  // The result leaves out the start and ends with the goal. If both are the same tile, it is empty
  // and the method returns true.
  result.clear();
  const Ways ways(u, ignoreMove);
  if (&start != &goal && !ways.isOpen(goal)) return false;  // or all the map would be searched

  struct Step {
    float cost;
    int32_t distance, age;
    TileNode* tile;
    bool operator>(const Step& other) const {
      return std::tie(cost, distance, age) > std::tie(other.cost, other.distance, other.age);
    }
  };
  std::priority_queue<Step, std::vector<Step>, std::greater<>> open;
  std::vector<TileNode*> previous(MapNav::instance->nodes.size());
  int32_t age = 0;
  // The start is its own predecessor, so that a non-null entry marks a tile as found.
  previous[static_cast<size_t>(start.index)] = &start;
  open.push({0, start.GetTileNodeDistance(goal), age, &start});
  while (!open.empty() && open.top().tile != &goal) {
    const Step step = open.top();
    open.pop();
    for (TileNode* n : step.tile->neighbours) {
      if (!n || previous[static_cast<size_t>(n->index)] || !ways.isOpen(*n)) continue;
      previous[static_cast<size_t>(n->index)] = step.tile;
      // A tile is paid for on entering it, so the start costs nothing: entering tiles of cost 1
      // and 2 makes 3. The growing age keeps any two steps from being equal.
      open.push({step.cost + n->GetCost(u.moveType), n->GetTileNodeDistance(goal), ++age, n});
    }
  }
  if (open.empty()) return false;
  // The way is read backwards from the goal: if 9 was found from 5, and 5 from the start, this
  // gives 9, 5 and the reversal 5, 9.
  for (TileNode* n = &goal; n != &start; n = previous[static_cast<size_t>(n->index)]) result.push_back(n);
  std::reverse(result.begin(), result.end());
  return true;
}
