/*
 * Keeps the map of the war and answers who may move where on it. `lay` builds the strongholds from
 * the tables and has to run before the rest, as the other methods look them up by area number in
 * the shared `Wars`. `gain` then shifts points and turns owners, and `isSafe`, `judgeWay` and
 * `wayToFront` read what it leaves behind.
 */
#include "devserver/war/WarGround.h"

#include "engine/text/text.h"
#include "wire/master/war.h"

#include <algorithm>
#include <deque>
#include <map>

namespace devserver {

using Result = BattlefieldCommon::StrongholdActionResult;

// The week's war zone selects a layout, and layout and area together select the row. The zone must
// be in the region table, while an area without a row gives null, which `lay` uses as its end.
Ptr<WarStrongholdDS> WarGround::rowOf(int32_t area) const {
  const DSStuff& tables = world_.tables();
  const int32_t layout =
      row(tables.warLocalRegionList, &WarLocalDS::ID, wars_.week->frontierWarZone)->StrongholdDistriType;
  for (const Ptr<WarStrongholdDS>& each : tables.warStrongholdList)
    if (each->localID == layout && each->areaID == area) return each;
  return {};
}

void WarGround::lay(int64_t end) const {
  constexpr int32_t strengths[] = {100, 400, 200};  // by kind
  wars_.strongholds.clear();
  // Areas are numbered from 1 without gaps, and the first missing number ends the map. This puts
  // area n at index n - 1, on which `at` relies.
  for (int32_t area = 1; const auto place = rowOf(area); ++area) {
    const int32_t whole = strengths[place->areaFunctionType], owner = place->areaDistriType;
    // Points are PKU's share: a stronghold of kind 2 has 200 in all and starts with 200 under PKU,
    // 0 under USH and 100 under neither.
    const auto data = make<StrongHoldAreaData>({.UID = area,
                                                .regionID = area,
                                                .status = owner,
                                                .PKUPoints = owner == PKU   ? whole
                                                             : owner == USH ? 0
                                                                            : whole / 2,
                                                .expiredTime = end,
                                                .maxPoints = whole});
    const auto added = wars_.strongholds.emplace_back(make<Stronghold>({data, place->areaFunctionType}));
    // A text of 2|5 gives routes to areas 2 and 5. A route leads one way unless the other area
    // names this one too.
    for (const std::string& route : engine::split(place->areaRoute, '|'))
      added->routes.push_back(std::atoi(route.c_str()));
  }
}

Ptr<Stronghold> WarGround::at(int32_t area) const {
  // Area 0 wraps round to the largest index, so the one comparison below turns away numbers that
  // are too low as well as too high.
  const auto index = static_cast<size_t>(area - 1);
  return index < wars_.strongholds.size() ? wars_.strongholds[index] : nullptr;
}

// The area must have a row. The text lives in that row, which the table keeps.
const Text& WarGround::nameOf(int32_t area) const { return rowOf(area)->Description; }

int32_t WarGround::baseOf(int32_t nation) const {
  constexpr int32_t base = 1;
  for (const Ptr<Stronghold>& each : wars_.strongholds)
    if (each->kind == base && each->data->status == nation) return each->data->regionID;
  return 0;
}

// Owning is not enough: at 390 of 400 points a stronghold of PKU can still be fought for.
bool WarGround::isSafe(int32_t area, int32_t nation) const {
  const StrongHoldAreaData& data = *at(area)->data;
  return data.status == nation && data.PKUPoints == (nation == PKU ? data.maxPoints : 0);
}

void WarGround::gain(int32_t area, int32_t nation, int32_t points) const {
  StrongHoldAreaData& data = *at(area)->data;
  const auto whole = static_cast<int32_t>(data.maxPoints);
  // USH gains by taking points away. If PKU holds 30 of 400 and USH gains 50, the share stops at 0
  // and USH becomes the owner. Between the two ends the old owner stays, whoever is ahead.
  data.PKUPoints = std::clamp(data.PKUPoints + (nation == PKU ? points : -points), 0, whole);
  if (data.PKUPoints == (nation == PKU ? whole : 0)) data.status = nation;
}

Result WarGround::judgeWay(int32_t nation, int32_t from, int32_t to) const {
  if (!at(to)) return Result::Invalid_Route;
  // A team new to the map can only appear in a stronghold of its own nation.
  if (from == 0)
    return ownerOf(to) == nation ? Result::Action_Complete_Success
                                 : Result::First_Destination_ls_Not_Home_Country;
  // `from` has to exist here; only `to` has been checked.
  const std::vector<int32_t>& routes = at(from)->routes;
  if (std::ranges::find(routes, to) == routes.end()) return Result::Invalid_Route;
  const int32_t enemy = nation == PKU ? USH : PKU;
  return ownerOf(from) == enemy && ownerOf(to) == enemy ? Result::Cannot_Go_From_EnemyArea_To_EnemyArea
                                                        : Result::Action_Complete_Success;
}

// The way leads through what is safe.
int32_t WarGround::wayToFront(int32_t nation, int32_t from, int64_t taste) const {
  // Searches in widening circles. Each area reached remembers the first step that led there, and
  // being in the map also marks it as visited, so circular routes come to an end.
  std::map<int32_t, int32_t> firstSteps{{from, 0}};
  std::deque<int32_t> ahead{from};
  std::vector<int32_t> fronts;
  for (; !ahead.empty(); ahead.pop_front()) {
    const int32_t here = ahead.front();
    // A front is a goal and is not passed through. If `from` itself is one, it is the only front
    // found and its first step is 0, so the team stays.
    if (!isSafe(here, nation)) {
      fronts.push_back(here);
      continue;
    }
    // On the way 1, 2, 3 from area 1, area 2 is its own first step and area 3 inherits 2. Only the
    // first arrival is entered, which keeps the shortest way.
    for (const int32_t next : at(here)->routes)
      if (firstSteps.emplace(next, here == from ? next : firstSteps.at(here)).second) ahead.push_back(next);
  }
  // Fronts at every distance are candidates, not just the nearest: with three of them, a taste of
  // 7 takes index 1.
  return fronts.empty() ? 0 : firstSteps.at(fronts[static_cast<size_t>(taste) % fronts.size()]);
}

}  // namespace devserver
