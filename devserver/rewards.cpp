/*
 * Changes what a player owns and gathers the changed rows, so that his client can be told of them
 * in one go. give, take, spend and the player's train write to the Player at once and note the
 * rows or a flag in Changes; nothing of that reaches the client until Changes::send. Gifts by
 * mail, mission counts and the start of a day send their own messages instead. lacksRoomFor
 * changes nothing and has to be asked before give, which does not look at the size of bags.
 */
#include "devserver/rewards.h"

#include "core/containers/Pair.h"
#include "devserver/Server.h"
#include "devserver/commandersPass.h"
#include "devserver/refill.h"
#include "engine/math/Random.h"
#include "engine/text/deviceTime.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AchievementCommon.h"
#include "rules/Achiever.h"
#include "rules/ArenaCommon.h"
#include "rules/formulas.h"
#include "rules/levelGains.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"
#include "wire/master/stories.h"

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;

// Keeps one row per item ID: the first of a kind makes the row, later ones raise its Count. What
// goes into changes is the row with its new total, not the amount added.
void stack(Player& player, Changes& changes, int32_t id, int32_t count) {
  Ptr<ItemInstance> item = row(player.items, &ItemInstance::ItemID, id);
  if (!item)
    item = player.items.emplace_back(
        make<ItemInstance>({.UID = player.newUID(), .ItemID = id, .OwnerUID = player.id()}));
  item->Count += count;
  changes.items.push_back(item);
}

// Points straight at the field that holds the currency, so that callers can both read and change
// it. Null means that the type is no currency kept here: give then adds nothing, and spend
// refuses.
int32_t* balanceOf(Player& player, int32_t currency) {
  switch (currency) {
    case Gift::Cash:
      return &player.account->Money;
    case Gift::FreeMoney:
      return &player.crystals->TFreeMoney;
    case Gift::PaidMoney:
      return &player.crystals->TMoney;
    case Gift::ResourceC:
      return &player.account->ResourceC;
    case Gift::ResourceS:
      return &player.account->ResourceS;
    case Gift::FriendPoint:
      return &player.account->friendPoint;
    default:
      return nullptr;
  }
}

// Any type but the even one, as his number has it.
int32_t growthOf(int64_t pilot) { return engine::Random(static_cast<int32_t>(pilot)).range(1, 6); }

}  // namespace

// Skips lists that are empty. Limits, crystals and account go out together, because isRicher does
// not tell which of them has changed.
void Changes::send(Session& session) const {
  const Player& player = session.player();
  const int64_t owner = player.id();
  if (isRicher) {
    session.send(*player.limits);
    session.send(*player.crystals);
    session.sendAccount();
  }
  if (!pilots.empty()) session.send(PilotInsList{owner, pilots});
  if (!parts.empty()) session.send(RobotPartsInsList{owner, parts});
  if (!weapons.empty()) session.send(WeaponInsList{owner, weapons});
  if (!items.empty() || !usedUp.empty()) session.send(ItemInsList{owner, items, usedUp});
  if (!collection.empty()) session.send(CollectionList{owner, collection});
  if (!purchases.empty()) session.send(PurchaseHistoryList{owner, purchases});
}

// An entry is known by its type and ID together, so the same ID may stand in the book once for
// each type. A repeated call adds nothing and returns false.
bool enter(Player& player, Changes& changes, int32_t type, int32_t id) {
  for (const Ptr<Collection>& entry : player.collection)
    if (entry->Type == type && entry->ID == id) return false;
  changes.collection.push_back(player.collection.emplace_back(
      make<Collection>({.UID = player.newUID(), .ownerUID = player.id(), .ID = id, .Type = type})));
  return true;
}

bool give(Player& player, Changes& changes, const DropItem& gift) {
  constexpr int32_t itemsInBook = 6;  // the other kinds have one number in both
  // A dropCount of 0 or less still gives one. lacksRoomFor counts in the same way, and the two
  // must agree.
  const int32_t type = gift.dropItemType, id = gift.dropItemID, count = std::max(1, gift.dropCount);
  if (type == Gift::StackItem) {
    stack(player, changes, id, count);
    return enter(player, changes, itemsInBook, id);
  }
  // Whatever is neither stacked nor a pilot, part or weapon is treated as a currency. It has no
  // entry in the book, so it is not reported as new.
  if (type != Gift::Pilot && type != Gift::Robot_Part && type != Gift::Weapon) {
    if (int32_t* const balance = balanceOf(player, type)) *balance += count;
    changes.isRicher = true;
    return false;
  }
  // These are not stacked: a count of 3 makes three rows, each with its own UID and at level 1.
  // The book still gets a single entry for the ID, after the loop.
  for (int32_t i = 0; i < count; ++i) {
    const int64_t uid = player.newUID(), owner = player.id();
    if (type == Gift::Pilot)
      changes.pilots.push_back(
          player.pilots.emplace_back(make<PilotInstance>({.UID = uid,
                                                          .pilotID = id,
                                                          .ownerID = static_cast<int32_t>(owner),
                                                          .LV = 1,
                                                          .GrowType = growthOf(uid)})));
    else if (type == Gift::Robot_Part)
      changes.parts.push_back(player.parts.emplace_back(
          make<RobotPartsInstance>({.UID = uid, .robotPartsID = id, .ownerID = owner, .LV = 1})));
    else
      changes.weapons.push_back(player.weapons.emplace_back(
          make<WeaponInstance>({.UID = uid, .weaponID = id, .ownerUID = owner, .LV = 1})));
  }
  return enter(player, changes, type, id);
}

void sendGift(Session& session, Player& player, const Text& title, const List<GiftData>& gifts, int days) {
  sendGift(session.server, player, title, gifts, days);
}

// Flattens the bundles into three comma-separated lists in which the same position belongs to the
// same gift. A bundle of type 2 with IDs 10 and 11 and counts 1 and 5 becomes "2,2", "10,11" and
// "1,5". The gifts themselves are not handed over here, just described in the mail.
void sendGift(Server& server, Player& player, const Text& title, const List<GiftData>& gifts, int days) {
  const engine::DateTime now = server.utcNow();
  std::string types, ids, counts;
  const auto add = [](std::string& list, int64_t number) {
    list += (list.empty() ? "" : ",") + std::to_string(number);
  };
  for (const Ptr<GiftData>& bundle : gifts)
    for (size_t i = 0; i < bundle->giftIDList.size(); ++i) {
      add(types, bundle->giftType);
      add(ids, bundle->giftIDList[i]);
      // A bundle with fewer counts than IDs throws here, before the mail exists, so no half-filled
      // mail is left behind.
      add(counts, bundle->giftCountList.at(i));
    }
  const auto type = days > 0 ? Gift::MailType::TimeLimitedGiftBox_Mail : Gift::MailType::GiftBox_Mail;
  // Without a limit in days the mail has the expiry time 0 and the plain type of gift box.
  const auto end = days > 0 ? (now + engine::TimeSpan::fromDays(days)).toUnixSeconds() : 0;
  const auto mail = make<MailBox>({.UID = player.newUID(),
                                   .ownerID = player.id(),
                                   .mailType = static_cast<int32_t>(type),
                                   .title = title,
                                   .giftType = types,
                                   .giftID = ids,
                                   .giftCount = counts,
                                   .createTime = now.toUnixSeconds(),
                                   .ExpireTime = static_cast<int32_t>(end)});
  player.mail.push_back(mail);
  server.accounts.touch();
  server.sendTo(player.id(), MailDataSync{.newMailList = {mail}}, "CB_AddMail");
}

// All or nothing: too small a stock is left untouched. A row that reaches 0 is removed, and its
// UID goes to usedUp, since there is no row left to send.
bool take(Player& player, Changes& changes, int32_t item, int64_t count) {
  const Ptr<ItemInstance> held = row(player.items, &ItemInstance::ItemID, item);
  if (!held || held->Count < count) return false;
  held->Count -= count;
  if (held->Count > 0) {
    changes.items.push_back(held);
  } else {
    changes.usedUp.push_back(held->UID);
    erase(player.items, held);
  }
  return true;
}

bool spend(Player& player, Changes& changes, int32_t currency, int64_t amount) {
  // These points are held as a stack item, not as a balance on the account, so they are taken like
  // any other item.
  if (currency == Gift::PVP_POINT) return take(player, changes, ArenaCommon::PVP_SHOP_POINT_ITEM, amount);
  int32_t* const balance = balanceOf(player, currency);
  // Nothing has changed yet when this refuses. An amount that passes is no larger than a 32-bit
  // balance, so the cast below does not cut off a large one.
  if (!balance || *balance < amount) return false;
  *balance -= static_cast<int32_t>(amount);
  changes.isRicher = true;
  return true;
}

int32_t lacksRoomFor(const Player& player, const List<DropItem>& gifts) {
  const AccountData& account = *player.account;
  // Adds up all gifts of a kind before comparing: 48 owned with gifts of 2 and 1 do not fit into a
  // bag of 50. A kind that is not among the gifts passes even if its bag is overfull.
  const auto fit = [&](int32_t type, size_t owned, int32_t bagSize) {
    int64_t more = 0;
    for (const Ptr<DropItem>& gift : gifts)
      if (gift->dropItemType == type) more += std::max(1, gift->dropCount);
    return more == 0 || static_cast<int64_t>(owned) + more <= bagSize;
  };
  // Checked in this order, and the first kind that does not fit is the answer. Stack items and
  // currencies need no room.
  if (!fit(Gift::Pilot, player.pilots.size(), account.pilotBagSize)) return Gift::Pilot;
  if (!fit(Gift::Robot_Part, player.parts.size(), account.robotPartsBagSize)) return Gift::Robot_Part;
  return fit(Gift::Weapon, player.weapons.size(), account.weaponBagSize) ? Gift::None : Gift::Weapon;
}

// Adds to a total for the condition, kept under mission 0, and to a separate record for each
// mission of that condition whose Type is above once. The separate ones can be dropped by
// renewMissions while the total goes on. All records touched go to the client in one message.
void count(Session& session, Player& player, int32_t condition, int32_t times) {
  constexpr int32_t once = 1, forAllOfThem = 0;
  MissionRecordList changed{player.id()};
  const auto add = [&](int32_t mission) {
    const auto found = std::ranges::find_if(player.missions, [&](const Ptr<MissionRecord>& record) {
      return record->missionID == mission && record->condType == condition;
    });
    const Ptr<MissionRecord> record =
        found != player.missions.end()
            ? Ptr<MissionRecord>(*found)
            : player.missions.emplace_back(make<MissionRecord>({.UID = player.newUID(),
                                                                .condType = condition,
                                                                .ownerUID = player.id(),
                                                                .missionID = mission}));
    record->count += times;
    changed.recordList.push_back(record);
  };
  add(forAllOfThem);
  for (const auto& mission : session.server.world.tables().missionList)
    if (mission->CondType == condition && mission->Type > once) add(mission->ID);
  session.send(changed);
}

namespace {

// The calendar begins anew when it is through.
void payDay(Session& session, Player& player) {
  const List<LoginBonusDS>& calendar = session.server.world.tables().loginBonusDSList;
  if (calendar.empty()) return;
  const auto after = [](int32_t day) { return [=](const Ptr<LoginBonusDS>& row) { return row->ID > day; }; };
  // Takes the first row whose ID is above the last day paid, so the calendar has to be sorted by
  // ID; gaps between IDs do no harm. After the last row it starts again with the first.
  auto next = std::ranges::find_if(calendar, after(player.calendarDay));
  if (next == calendar.end()) next = calendar.begin();
  const LoginBonusDS& day = **next;
  player.calendarDay = day.ID;
  player.hasNewPrize = true;
  // A day without a type of gift still moves the calendar on, but sends no mail.
  if (day.Type > 0)
    sendGift(
        session, player, "Daily supplies, day " + std::to_string(day.ID),
        {make<GiftData>({.giftType = day.Type, .giftIDList = {day.RewardID}, .giftCountList = {day.Count}})});
}

// With Sunday as 0, a Monday gives (1 + 6) % 7 = 0 and stays itself, while a Sunday goes back 6
// days to the Monday of the same week.
engine::DateTime mondayBefore(engine::DateTime day) {
  return day - engine::TimeSpan::fromDays((day.dayOfWeek() + 6) % 7);
}

// Missions of a day, and after a week those of a week, are counted and paid anew.
void renewMissions(Session& session, Player& player, bool isNewWeek) {
  MissionRecordList counted{player.id()};
  CollectionList claimed{player.id()};
  // Notes the UID of each row as it removes it, because the client is told by UID which rows are
  // gone.
  const auto drop = [](auto& rows, std::vector<int64_t>& dropped, const auto& isOver) {
    erase_if(rows, [&](const auto& row) {
      if (!isOver(*row)) return false;
      dropped.push_back(row->UID);
      return true;
    });
  };
  for (const auto& mission : session.server.world.tables().missionList) {
    if (mission->Type != AchievementCommon::Daily &&
        !(mission->Type == AchievementCommon::Weekly && isNewWeek))
      continue;
    drop(player.missions, counted.deletedList,
         [&](const MissionRecord& record) { return record.missionID == mission->ID; });
    // The note that the reward was claimed goes together with the count; if it stayed, the mission
    // could be fulfilled anew but would still look paid.
    drop(player.collection, claimed.deletedList, [&](const Collection& entry) {
      return entry.Type == Achiever::claimedReward && entry.ID == mission->ID;
    });
  }
  if (!counted.deletedList.empty()) session.send(counted);
  if (!claimed.deletedList.empty()) session.send(claimed);
}

}  // namespace

void beginDay(Session& session, Player& player) {
  Server& server = session.server;
  if (isToday(server, player.lastDay)) return;
  const engine::DateTime last = engine::toLocal(engine::DateTime::fromUnixSeconds(player.lastDay)).date();
  // Compares the Mondays of both weeks, not the day itself, so a player who skips Monday and comes
  // on Wednesday still gets a new week. The old lastDay is needed for this, so it is overwritten
  // afterwards.
  const bool isNewWeek = mondayBefore(last) != mondayBefore(today(server));
  player.lastDay = server.utcNow().toUnixSeconds();
  server.accounts.touch();
  // Has to come before count: the login of today would otherwise be added to yesterday's records
  // and dropped with them.
  renewMissions(session, player, isNewWeek);
  count(session, player, daysLoggedIn);
  payDay(session, player);
  bringSupplies(server, player);
}

// A new level fills up the action points.
int32_t train(Player& player, Changes& changes, int32_t experience) {
  AccountData& account = *player.account;
  const int32_t before = account.LV;
  // Experience over all levels, since EXP holds just the part within the current one. The
  // difference between two calls tells what really counted.
  const auto all = [&] { return Common::GetPlayerLevelAccumulateExp(account.LV) + account.EXP; };
  const int32_t allBefore = all();
  account.EXP += experience;
  // Several levels can be gained at once. The cost taken off is that of the level being left, as
  // LV goes up after it is read.
  while (account.LV < Common::MAX_PLAYER_LV && account.EXP >= Common::GetPlayerNextExp(account.LV))
    account.EXP -= Common::GetPlayerNextExp(account.LV++);
  // If each level took 100, a player one level below the highest with 80 EXP who gets 50 would
  // reach it with 0 EXP, and 20 would count as gained.
  if (account.LV == Common::MAX_PLAYER_LV) account.EXP = 0;
  changes.isRicher = true;
  const int32_t gained = std::max(0, all() - allBefore);
  if (account.LV == before) return gained;
  player.limits->APMax = Common::actionPointsAt(account.LV);
  // The new maximum has to be set first. Points above it are kept.
  account.AP = std::max(account.AP, player.limits->APMax);
  return gained;
}

// Gives exactly what is missing, so the player arrives with 0 EXP. If level 2 began at 100 in all
// and the wanted one at 300, a player of level 2 with 30 EXP would get 170. Whoever is there
// already gets nothing.
void trainUpTo(Player& player, Changes& changes, int32_t level) {
  const AccountData& account = *player.account;
  if (account.LV >= level) return;
  train(player, changes,
        Common::GetPlayerLevelAccumulateExp(level) - Common::GetPlayerLevelAccumulateExp(account.LV) -
            account.EXP);
}

// Writes to the pilot alone and notes nothing in Changes, so the caller has to see to it that the
// client gets the row. A pilot without master data stays as he is and gains 0.
int32_t train(const World& world, PilotInstance& pilot, int32_t experience) {
  const auto master = row(world.tables().PilotDSDataList, &PilotDSData::ID, pilot.pilotID);
  if (!master) return 0;
  const auto all = [&] { return Common::GetPilotLevelAccumulateExp(pilot.LV, master->Rare) + pilot.EXP; };
  const int32_t allBefore = all();
  const auto grown =
      Common::GetFinalLVExpByAddExp(pilot.LV, pilot.EXP, master->Rare, pilot.ReinNum, experience);
  pilot.LV = grown.Key;
  pilot.EXP = static_cast<int32_t>(grown.Value);
  return std::max(0, all() - allBefore);
}

}  // namespace devserver
