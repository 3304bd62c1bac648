/*
 * Starts a pass that has just been bought and hands out its supplies as gifts. beginPass sets the
 * end of the pass and brings the first supplies at once; each later call of bringSupplies either
 * sends another gift or removes a pass that is over.
 */
#include "devserver/commandersPass.h"

#include "devserver/Server.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "wire/master/shop.h"

namespace devserver {
namespace {

Ptr<ItemInstance> passOf(const Player& player) {
  return row(player.items, &ItemInstance::ItemID, commandersPass);
}

}  // namespace

void beginPass(Server& server, Player& player) {
  const auto held = passOf(player);
  const auto sold = row(server.world.tables().itemDSList, &ItemDSData::ID, commandersPass);
  if (!held || !sold) return;
  // Buying a second pass may have raised the count, but one pass with one end is all that is held.
  held->Count = 1;
  // Counted from now, so days left of an earlier pass are not added: with a period of 30, the end
  // is 2,592,000 seconds away.
  held->ExpiredTime = (server.utcNow() + engine::TimeSpan::fromDays(sold->ExpiredPeriod)).toUnixSeconds();
  bringSupplies(server, player);
}

void bringSupplies(Server& server, Player& player) {
  using Gift = GiftRelatedStaticFunc;
  constexpr int32_t ration = 201, diamonds = 10, untilGone = 7;
  const auto held = passOf(player);
  if (!held) return;
  // In the very second of its end the pass still counts.
  if (held->ExpiredTime < server.utcNow().toUnixSeconds()) {
    erase(player.items, held);
    return;
  }
  sendGift(server, player, "Commander's supplies",
           {make<GiftData>({.giftType = Gift::FreeMoney, .giftIDList = {0}, .giftCountList = {diamonds}}),
            make<GiftData>({.giftType = Gift::StackItem, .giftIDList = {ration}, .giftCountList = {1}})},
           untilGone);
}

}  // namespace devserver
