/*
 * Draws the contents of a shop offer: the rows of its group are split into extras that come
 * without a roll and weighted chances, and one chance is then rolled for each item bought.
 */
#include "devserver/draws.h"

#include "devserver/Server.h"
#include "wire/master/shop.h"

#include <numeric>

namespace devserver {
namespace {

Ptr<DropItem> thing(const DrawChance& chance) {
  return make<DropItem>({.dropItemID = chance.id,
                         .dropItemType = static_cast<int16_t>(chance.type),
                         .dropCount = std::max(1, chance.count)});
}

}  // namespace

List<DropItem> Drawn::all() const {
  List<DropItem> both = items;
  both.insert(both.end(), specials.begin(), specials.end());
  return both;
}

Drawn draw(Server& server, const ChargeShopDS& offer) {
  const int32_t times =
      offer.Item01Count + offer.Item02Count + offer.Item03Count + offer.Item04Count + offer.Item05Count;
  std::vector<const DrawChance*> chances;
  Drawn drawn;
  int32_t sum = 0;
  for (const Ptr<DrawChance>& chance : server.world.draws()) {
    if (chance->group != offer.Item01GroupID) continue;
    // Added once from that many items on: 10 comes with 10 or 11, not with 9.
    if (chance->onTopOf > 0) {
      if (times >= chance->onTopOf) drawn.specials.push_back(thing(*chance));
    } else if (chance->weight > 0) {
      chances.push_back(&*chance);
      sum += chance->weight;
    }
  }
  // Without weighted chances there is nothing to roll for, and the extras are dropped too.
  if (chances.empty()) return {};
  for (int32_t i = 0; i < times; ++i) {
    // With weights 70, 20 and 10, a lot of 75 falls to 5, then to -15, and hits the second.
    int32_t lot = server.luck.range(0, sum);
    const auto hit =
        std::ranges::find_if(chances, [&](const DrawChance* chance) { return (lot -= chance->weight) < 0; });
    drawn.items.push_back(thing(**hit));
  }
  return drawn;
}

}  // namespace devserver
