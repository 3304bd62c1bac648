// Which offers of the shop a player may take now, by their time, their steps and what he has bought already.
#pragma once

#include "devserver/rewards.h"
#include "rewards/purchase/purchase.h"

struct ChargeShopDS;

namespace devserver {

class Server;

// Whether he may buy it so many times; says why not.
ChargeShopCommon::PurchaseResult mayBuy(const Server& server, const Player& player, const ChargeShopDS& offer,
                                        int64_t times);

// Counts a purchase. Where offers follow each other, the next one opens.
void notePurchase(const Server& server, Player& player, Changes& changes, const ChargeShopDS& offer,
                  int32_t times);

// How often he has bought it in this day, month or event, whichever the offer counts.
int32_t timesBought(const Server& server, const Player& player, const ChargeShopDS& offer);

}  // namespace devserver
