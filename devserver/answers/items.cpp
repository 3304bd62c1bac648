// Stack items that players sell, and what places give to those who are there.
#include "devserver/Server.h"
#include "devserver/rewards.h"
#include "wire/master/places.h"
#include "wire/master/shop.h"

namespace devserver {
namespace {

void sellItem(Session& session, Player& player, const RequestSellItem& request) {
  constexpr int32_t notPossible = 102;
  const auto item = row(session.server.world.tables().itemDSList, &ItemDSData::ID, request.itemID);
  Changes changes;
  // take stands last because it is the one condition that changes something: it is tried only when
  // the item exists, has a price and the count is at least one.
  if (!item || item->SellPoint <= 0 || request.count < 1 || !take(player, changes, item->ID, request.count))
    throw Refusal{notPossible, "This cannot be sold."};
  const int32_t money = item->SellPoint * request.count;
  player.account->Money += money;
  // The money was written straight into the account, past Changes, so it has to be told by hand.
  changes.isRicher = true;
  // The stack is looked up after take, so the reply shows what is there after the sale.
  session.send(ResponseSellItem{.moneyGain = money,
                                .itemIns = row(player.items, &ItemInstance::ItemID, request.itemID)});
  changes.send(session);
}

void checkIn(Session& session, Player& player, const RequestGPSGift& request) {
  enum Result : int32_t { paid, refused, beenHere };
  constexpr int32_t places = 4;  // as a Collection::Type
  const auto& rows = session.server.world.tables().GPSDSList;
  // The first area that contains the point wins where several overlap. A point exactly on an edge
  // lies outside.
  const auto place = std::ranges::find_if(rows, [&](const Ptr<GPSDS>& area) {
    return area->LatitudeMin < request.Latitude && request.Latitude < area->LatitudeMax &&
           area->LongitudeMin < request.Longitude && request.Longitude < area->LongitudeMax;
  });
  if (place == rows.end()) return session.send(ResponseGPSGift{.resultCode = refused});
  const GPSDS& area = **place;
  Changes changes;
  // The collection remembers the visit, so each place pays a player only once.
  const bool isFirst = enter(player, changes, places, area.ID);
  // The reward is described on a later visit too, and the code alone tells whether it was paid.
  // The location is the place's position in the table counted from 1, not its ID: the third row
  // gives 3.
  session.send(ResponseGPSGift{.resultCode = isFirst ? paid : beenHere,
                               .resultLocationID = static_cast<int32_t>(place - rows.begin()) + 1,
                               .RewardType = area.RewardType,
                               .RewardID = area.RewardID,
                               .RewardValue = area.RewardValue});
  // Nothing was entered on a later visit, so there are no changes to send.
  if (!isFirst) return;
  give(player, changes,
       {.dropItemID = area.RewardID,
        .dropItemType = static_cast<int16_t>(area.RewardType),
        .dropCount = area.RewardValue});
  // Carries both the new entry in the collection and the gift.
  changes.send(session);
}

}  // namespace

Answers itemAnswers() { return {once(on(sellItem)), once(on(checkIn))}; }

}  // namespace devserver
