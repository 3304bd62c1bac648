// The workshop: parts and weapons are enhanced, ranked up, and built from blueprints.
#include "wire/master/workshop.h"

#include "core/Common.h"
#include "devserver/Guilds.h"
#include "devserver/equipment.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/enhancing.h"
#include "wire/master/shop.h"
#include "wire/player/workshop.h"

namespace devserver {
namespace {

constexpr int32_t notYours = 101, notPossible = 102, notEnough = 103;  // the client shows the text alone

// --- paying ---

struct Bill {
  // A price left at zero takes nothing, so callers name only what applies to them.
  int32_t money = 0, ResourceC = 0, ResourceS = 0, diamonds = 0;
  std::vector<std::pair<int32_t, int32_t>> items{};  // id and count
};

// Takes the price from the purse or throws and leaves it untouched. A purse that holds exactly the
// price is enough and ends at zero.
void charge(int32_t& purse, int32_t price, const char* name) {
  if (purse < price) throw Refusal{notEnough, std::string("Not enough ") + name + "."};
  purse -= price;
}

// Takes all of it, or refuses and takes nothing.
void pay(const Session& session, Player& player, Changes& changes, const Bill& bill) {
  // Comes before the copies are made, so that they include what has been regained up to now.
  refill(player, session.server.utcNow());
  // All charges are made on copies, which are written back at the end. If the third charge throws,
  // the first two have changed nothing that the player owns.
  AccountData account = *player.account;
  TMoneyData purse = *player.crystals;
  charge(account.Money, bill.money, "money");
  charge(account.ResourceC, bill.ResourceC, "of resource C");
  charge(account.ResourceS, bill.ResourceS, "of resource S");
  // Free diamonds go first and the bought ones cover the rest. With 30 free, 50 in TMoney and a
  // bill of 45, free is 30, TMoney drops by 15 to 35, and TFreeMoney ends at 0.
  const int32_t free = std::min(purse.TFreeMoney, bill.diamonds);
  charge(purse.TMoney, bill.diamonds - free, "diamonds");
  purse.TFreeMoney -= free;
  for (const auto& [item, count] : bill.items) {
    // This loop only looks. Taking items here would leave the player short if a later entry were
    // refused.
    const auto held = row(player.items, &ItemInstance::ItemID, item);
    if (count > 0 && (!held || held->Count < count)) throw Refusal{notEnough, "Not enough items."};
  }
  for (const auto& [item, count] : bill.items)
    if (count > 0) take(player, changes, item, count);
  *player.account = account;
  *player.crystals = purse;
  changes.isRicher = true;
}

// --- enhancing ---

void become(RobotPartsInstance& part, int32_t id) { part.robotPartsID = id; }
// The overloads let the template enhance() set the new id, though the two types name that field
// differently.
void become(WeaponInstance& weapon, int32_t id) { weapon.weaponID = id; }

// A core of its grade, or another one of its kind that nobody needs.
bool servesFor(const Equipment& target, const Equipment& material, const Player& player) {
  // The target itself is ruled out, because the material is discarded after the rank-up and the
  // item would vanish with it.
  if (material.isLocked || material.UID == target.UID) return false;
  if (material.isCore)
    return material.Place == target.Place && material.Rare == target.Rare && material.Reform == target.Reform;
  return material.ID == target.ID && !isMounted(player, material.UID);
}

// Returns the id that the target turns into, never 0, or throws. It changes nothing, so it can run
// before payment.
template <class Item>
int32_t rankUp(const Session& session, const Player& player, const List<Item>& own, const Equipment& target,
               const RequestEnhacePartsOrWeapon& request) {
  // The client counts choices from 1. For 0 the subtraction wraps to a huge number, which fails
  // the size check and is refused like any choice past the end.
  const size_t choice = request.upRankChoice - 1u;
  const int32_t result = choice < target.rankUps.size() ? target.rankUps[choice] : 0;
  if (!result) throw Refusal{notPossible, "It cannot become that."};
  // Exactly one material is accepted, and it is sought in the same list as the target: a weapon
  // cannot serve for a part.
  const auto held =
      request.materialUIDList.size() == 1 ? find(own, request.materialUIDList.front()) : nullptr;
  const auto material = held ? describe(session.server.world, *held) : std::nullopt;
  if (!material || !servesFor(target, *material, player))
    throw Refusal{notPossible, "This material does not serve."};
  return result;
}

// What was enhanced travels in the reply alone: the client still compares it with what it was.
template <class Item>
Ptr<Item> enhance(Session& session, Player& player, List<Item>& own,
                  const RequestEnhacePartsOrWeapon& request) {
  const World& world = session.server.world;
  const Ptr<Item> item = find(own, request.uid);
  const auto target = item ? describe(world, *item) : std::nullopt;
  if (!target) throw Refusal{notYours, "You do not own this."};
  // The row gives the prices for raising the level. Cores are refused because they serve as
  // material only.
  const auto prices = row(world.tables().partUpLvDSList, &PartUpLvDS::ID, target->UpLVCostID);
  if (!prices || target->isCore) throw Refusal{notPossible, "This cannot be enhanced."};

  // At the level cap the request means a rank-up, and result holds the new id; below it, result is
  // 0 and the level is to rise. rankUp() throws on a bad choice or material before anything is
  // paid.
  const int32_t result = target->isAtCap() ? rankUp(session, player, own, *target, request) : 0;
  // Only a rise in level can be made certain with diamonds; for a rank-up result is not 0 and the
  // diamond price stays 0.
  const bool isCertain = !result && request.enhacneMode == 1;
  const EnhanceCost cost = enhanceCost(*prices, target->LV);
  Changes changes;
  pay(session, player, changes,
      {.ResourceC = cost.ResourceC,
       .ResourceS = cost.ResourceS,
       .diamonds = isCertain ? certainSuccessPrice(target->LV, target->Reform) : 0,
       .items = {{prices->ReformID, cost.Reform}, {prices->Reform2ID, cost.Reform2}}});

  const auto help =
      static_cast<int32_t>(guildHelp(session.server, player.id(), GuildProtocol::STRENGEN_CHANCE_UP));
  // The cost is already paid here, so an attempt that fails keeps its price and leaves LV as it
  // was. A certain one does not draw a number at all.
  const bool succeeds = isCertain || session.server.luck.range(0, 100) < successRate(cost, help);
  ResponseEnhacePartsOrWeapon reply{.success = succeeds};
  if (result) {
    become(*item, result);
    // The item keeps its UID and becomes another kind, which starts again from level 1.
    item->LV = 1;
    reply.usedMaterialsUIDList = request.materialUIDList;
    enter(player, changes, target->isPart ? GiftRelatedStaticFunc::Robot_Part : GiftRelatedStaticFunc::Weapon,
          result);
    discard(session, player, request.materialUIDList);
  } else if (reply.success) {
    ++item->LV;
  }
  // Has to be decided at compile time: the two reply fields hold different types, and a plain if
  // would not compile for either Item.
  if constexpr (std::is_same_v<Item, WeaponInstance>)
    reply.resultWeapon = item;
  else
    reply.resultPart = item;
  session.send(reply);
  changes.send(session);
  count(session, player, partsEnhanced);
  return item;
}

void enhanceOne(Session& session, Player& player, const RequestEnhacePartsOrWeapon& request) {
  // Any type other than 1 is looked up among the parts.
  constexpr int32_t ofWeapons = 1;
  if (request.type == ofWeapons)
    enhance(session, player, player.weapons, request);
  else
    enhance(session, player, player.parts, request);
}

// --- building ---

// The part or weapon that comes out of a box; of several boxes one by chance.
DropItem draw(Server& server, const PartCreateDS& recipe, uint8_t box) {
  using enum GiftRelatedStaticFunc::GiftType;
  // A recipe with BoxID01 yields a weapon, and the box argument is then ignored. Otherwise box 1
  // to 4 picks BoxID02 to BoxID05, so box 3 gives BoxID04, and box 0 leaves the choice to chance.
  if (recipe.BoxID01) return {.dropItemID = recipe.BoxID01, .dropItemType = Weapon, .dropCount = 1};
  const std::array parts{recipe.BoxID02, recipe.BoxID03, recipe.BoxID04, recipe.BoxID05};
  const size_t place =
      box ? box - 1u : static_cast<size_t>(server.luck.range(0, static_cast<int32_t>(parts.size())));
  return {.dropItemID = parts.at(place), .dropItemType = Robot_Part, .dropCount = 1};
}

// Checks everything, then pays, then takes the blueprints and gives what was drawn. pay() may
// still refuse, so it has to come before the steps that change the bags.
void build(Session& session, Player& player, const RequestCreatePartsOrWeapon& request) {
  constexpr int32_t mostAtOnce = 10, boxes = 4;
  const int32_t count = request.count == 0 ? 1 : request.count;  // the tutorial says none
  const DSStuff& tables = session.server.world.tables();
  const auto recipe = row(tables.partCreateList, &PartCreateDS::ID, request.bluePrintID);
  const auto item = row(tables.itemDSList, &ItemDSData::ID, request.bluePrintID);
  const auto blueprint = row(player.items, &ItemInstance::ItemID, request.bluePrintID);
  if (!recipe || !item || !blueprint || blueprint->Count < count)
    throw Refusal{notYours, "You do not own enough of these blueprints."};
  // A box can be chosen only for a single part: not for several at once, and not for a weapon
  // recipe. The upper limit on count also keeps the multiplied prices below small.
  if (count < 1 || count > mostAtOnce || request.boxID > boxes ||
      (request.boxID && (count > 1 || recipe->BoxID01)))
    throw Refusal{notPossible, "This cannot be built so."};
  const bool isWeapon = recipe->BoxID01 != 0;
  const size_t owned = isWeapon ? player.weapons.size() : player.parts.size();
  const int32_t room = isWeapon ? player.account->weaponBagSize : player.account->robotPartsBagSize;
  // Filling the bag exactly is allowed: with room for 100, 90 owned and 10 more pass, 91 and 10 do
  // not.
  if (static_cast<int64_t>(owned) + count > room) throw Refusal{notPossible, "There is no room for more."};

  // Only changes is sent as such. built is read for the reply, and used just receives what take()
  // notes about the blueprints.
  Changes changes, built, used;
  // Choosing the box costs diamonds according to the blueprint's Rare; leaving it to chance costs
  // none.
  pay(session, player, changes,
      {.money = recipe->Money * count,
       .ResourceC = recipe->ResourceC * count,
       .ResourceS = recipe->ResourceS * count,
       .diamonds = request.boxID ? Common::RareUpgradeMoney.at(static_cast<size_t>(item->Rare)) : 0});
  take(player, used, blueprint->ItemID, count);
  for (int32_t i = 0; i < count; ++i) give(player, built, draw(session.server, *recipe, request.boxID));

  // What was built, and what is left of the blueprint, travel in the reply alone.
  changes.collection = built.collection;
  session.send(
      ResponseCreatePartsOrWeapon{.resultPart = built.parts.empty() ? nullptr : built.parts.front(),
                                  .resultWeapon = built.weapons.empty() ? nullptr : built.weapons.front(),
                                  .usedResultItemInstance = blueprint,
                                  .resultPartList = built.parts,
                                  .resultWeaponList = built.weapons});
  changes.send(session);
}

}  // namespace

Answers workshopAnswers() { return {once(on(enhanceOne)), once(on(build))}; }

}  // namespace devserver
