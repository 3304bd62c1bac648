// The sale of parts and weapons. It takes what the client offers for it: what no robot carries, and what its
// owner has not locked.
#include "devserver/Server.h"
#include "devserver/equipment.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/enhancing.h"
#include "wire/master/stories.h"
#include "wire/master/workshop.h"
#include "wire/player/workshop.h"

#include <algorithm>
#include <set>

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;

// Both codes travel in a Refusal, which is thrown and ends the request at that point.
constexpr int32_t notYours = 101, notPossible = 102;  // the client shows the text, whatever the code
constexpr size_t mostAtOnce = 10;

// Looks each uid up in the player's own list and appends its description to sold. It throws at the
// first uid that is not found or cannot be described. It is a template because parts and weapons
// are lists of different types; both come out as Equipment, so later checks need to be written
// only once.
template <class Item>
void addSold(std::vector<Equipment>& sold, const World& world, const List<Item>& own,
             const std::vector<int64_t>& uids) {
  for (const int64_t uid : uids) {
    const Ptr<Item> item = find(own, uid);
    const auto known = item ? describe(world, *item) : std::nullopt;
    if (!known) throw Refusal{notYours, "You do not own this."};
    sold.push_back(*known);
  }
}

// All that is to be sold. Refuses the whole sale when one thing cannot be.
std::vector<Equipment> offered(const World& world, const Player& player,
                               const RequestSellPartsOrWeapon& request) {
  std::vector<Equipment> sold;
  addSold(sold, world, player.parts, request.sellPartUIDList);
  addSold(sold, world, player.weapons, request.sellWeaponUIDList);
  // Collects distinct uids, so that a thing named twice is not paid for twice: for the uids 7 and
  // 7, sold has two entries and this set one, and the sizes differ below.
  std::set<int64_t> uids;
  for (const Equipment& item : sold) {
    if (item.isLocked) throw Refusal{notPossible, "What is locked cannot be sold."};
    if (isMounted(player, item.UID)) throw Refusal{notPossible, "A robot carries this."};
    uids.insert(item.UID);
  }
  // Ten things pass, eleven do not, and an empty request is refused as well.
  if (sold.empty() || sold.size() > mostAtOnce || uids.size() != sold.size())
    throw Refusal{notPossible, "This cannot be sold so."};
  return sold;
}

// offered() throws before anything is given or discarded, so a refused sale leaves the player as
// he was. The returns are summed over all items first and then given in one go.
void sell(Session& session, Player& player, const RequestSellPartsOrWeapon& request) {
  const World& world = session.server.world;
  ResponseSellPartsOrWeapon reply{.sellWeaponUIDList = request.sellWeaponUIDList,
                                  .sellPartUIDList = request.sellPartUIDList};
  std::vector<int64_t> sold;
  int32_t rewards = 0;
  for (const Equipment& item : offered(world, player, request)) {
    sold.push_back(item.UID);
    rewards += item.SellItemCount;
    // An item without a cost row is still sold: it adds nothing to the two resources, but its
    // SellItemCount counts.
    if (const auto cost = row(world.tables().partUpLvDSList, &PartUpLvDS::ID, item.UpLVCostID)) {
      reply.ResourcesCGain += saleReturns(cost->ResourceC, item.Rare);
      reply.ResourcesSGain += saleReturns(cost->ResourceS, item.Rare);
    }
  }
  Changes changes;
  // Skips a sum of zero, so that no empty gift is given.
  const auto gain = [&](int16_t type, int32_t id, int32_t count) {
    if (count > 0) give(player, changes, {.dropItemID = id, .dropItemType = type, .dropCount = count});
  };
  gain(Gift::ResourceC, 0, reply.ResourcesCGain);
  gain(Gift::ResourceS, 0, reply.ResourcesSGain);
  // The id of the item paid on top comes from the global variables. Without that row the sale goes
  // through and this part of the proceeds is left out.
  const auto reward =
      row(world.tables().globalVarList, &GVariable::varType, Text("PilotPartsWeaponSellItemID"));
  if (reward && rewards > 0) {
    const DropItem gift{.dropItemID = static_cast<int32_t>(reward->value),
                        .dropItemType = Gift::StackItem,
                        .dropCount = rewards};
    give(player, changes, gift);
    reply.ItemGain.push_back(make<DropItem>(gift));
  }
  discard(session, player, sold);
  session.send(reply);
  changes.send(session);
}

}  // namespace

Answers stockAnswers() { return {once(on(sell))}; }

}  // namespace devserver
