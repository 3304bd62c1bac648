// What players are given, and what they achieve.
//
//   Changes changes;
//   const bool isNew = give(player, changes, {.dropItemID = 101, .dropItemType = 4, .dropCount = 3});
//   session.send(reply);    // before the new rows, from which screens count on
//   changes.send(session);
#pragma once

#include "devserver/Player.h"
#include "wire/battle/battle.h"

namespace devserver {

class Server;
class Session;
class World;

// Rows of a player that his client does not know yet.
struct Changes {
  List<PilotInstance> pilots{};
  List<RobotPartsInstance> parts{};
  List<WeaponInstance> weapons{};
  List<ItemInstance> items{};
  std::vector<int64_t> usedUp{};  // items that are gone
  List<Collection> collection{};
  List<PurchaseHistory> purchases{};
  bool isRicher = false;  // his account, with its limits and diamonds

  void send(Session& session) const;
};

// Hands over one kind of thing. Returns whether the player gets it for the first time.
bool give(Player& player, Changes& changes, const DropItem& gift);

// Notes in the book of all that a player has ever had, and of the rewards that he has claimed. Returns
// whether this is new in it; `type` is a Collection::Type.
bool enter(Player& player, Changes& changes, int32_t type, int32_t id);

// Leaves a gift in his mail, for so many days; 0: until he takes it. He need not be there.
void sendGift(Server& server, Player& player, const Text& title, const List<GiftData>& gifts, int days = 0);
void sendGift(Session& session, Player& player, const Text& title, const List<GiftData>& gifts, int days = 0);

// Takes stack items away, or nothing when the player has fewer.
bool take(Player& player, Changes& changes, int32_t item, int64_t count);
// The same for a currency, a GiftRelatedStaticFunc::GiftType; none can be taken that is no currency.
bool spend(Player& player, Changes& changes, int32_t currency, int64_t amount);

// The kind of things for which the player's bags have no room; 0 when all of these fit in.
int32_t lacksRoomFor(const Player& player, const List<DropItem>& gifts);

// Counts for missions, which the client then hears of. Not for what it counts itself.
enum MissionCondition : int32_t {
  questsWon = 6,
  expeditionsMade = 8,
  warExpeditionsMade = 9,
  arenaFights = 12,
  warFights = 14,
  partsEnhanced = 20,
  daysLoggedIn = 22
};
void count(Session& session, Player& player, int32_t condition, int32_t times = 1);

// With a player's first request of a day: counts it, sends the next prize of the calendar, and lets the
// missions of the day begin anew, on Mondays those of the week, too. Does nothing for the others.
void beginDay(Session& session, Player& player);

// Experience, with the levels that it brings. Returns what counted: at the highest level it is lost.
int32_t train(Player& player, Changes& changes, int32_t experience);
int32_t train(const World& world, PilotInstance& pilot, int32_t experience);
void trainUpTo(Player& player, Changes& changes, int32_t level);

}  // namespace devserver
