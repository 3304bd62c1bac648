// What comes out when a player draws. devserver/world/draws.json says what can come, and how often.
//
//   const Drawn drawn = draw(server, *offer);  // nobody has it yet: there may be no room
//   for (const Ptr<DropItem>& one : drawn.all()) give(player, changes, *one);
//   session.send(ResponsePurchase{.boughtItemsList = Gift::dropItem2GiftData(drawn.items, false),
//                                 .specialBoughtItems = Gift::dropItem2GiftData(drawn.specials, false)},
//                "CB_Purchase");
//
// Tests know what comes once they have called `server.luck.seed(1)`.
#pragma once

#include "wire/battle/battle.h"
#include "wire/record.h"

struct ChargeShopDS;

namespace devserver {

class Server;

// One thing that can come from a group, which shop rows name as Item01GroupID.
struct DrawChance {
  int32_t group{};
  int32_t type{}, id{}, count{};  // a GiftRelatedStaticFunc::GiftType, the id within it; no count is one
  int32_t weight{};               // how often it comes, beside the others of its group
  int32_t onTopOf{};              // or it comes without chance, as a special item of so many draws at once
};
RECORD(DrawChance, group, type, id, count, weight, onTopOf)

struct Draws {
  List<DrawChance> draws{};
};
RECORD(Draws, draws)

struct Drawn {
  List<DropItem> items{};     // as many as the offer draws; none if nothing can come from its group
  List<DropItem> specials{};  // what comes on top

  List<DropItem> all() const;
};

// Everything that one purchase of the offer brings.
Drawn draw(Server& server, const ChargeShopDS& offer);

}  // namespace devserver
