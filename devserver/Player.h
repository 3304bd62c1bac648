// Everything one player owns, as the server keeps it.
#pragma once

#include "wire/battle/battle.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/raids.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <set>

namespace devserver {

// The quest that a player is in, and once it is over, what he was told: his client may not have heard it.
struct QuestRun {
  Ptr<RequestStartQuest> start{};
  List<DropItem> drops{};  // which its enemies carry
  Bytes end{};             // the request that has ended it
  Ptr<ResponseEndQuest> result{};
};
RECORD(QuestRun, start, drops, end, result)

struct Player {
  Bytes salt{}, digest{};      // of the password, which is kept nowhere
  Ptr<AccountData> account{};  // without the password
  Ptr<AccountCalcAttri> limits{};
  Ptr<TMoneyData> crystals{};
  List<PilotInstance> pilots{};
  List<RobotPartsInstance> parts{};
  List<WeaponInstance> weapons{};
  List<RobotInstance> robots{}, dismantled{};
  List<TeamSlot> teams{};
  List<ItemInstance> items{};
  List<Collection> collection{};
  List<QuestHistory> quests{};
  List<RobotSettingSave> savedRobots{};
  List<TeamSettingSave> savedTeams{};
  int64_t lastUID{};                // the newest id of anything above; no two players share one
  Bytes transferDigest{};           // of the password for which another device may take the account over
  int32_t wrongTransfers{};         // how often somebody has tried another one
  std::vector<Text> formerNames{};  // under which devices logged in that have lost it so
  std::vector<Text> usedCodes{};
  List<MailBox> mail{};   // letters and gifts
  Ptr<QuestRun> quest{};  // the latest one
  List<MissionRecord> missions{};
  List<FriendRecord> friends{};
  std::vector<int64_t> formerFriends{};  // of whom his client may still know
  bool isKnown{};                        // one of the world's people has asked him for his friendship
  Ptr<HelpingFriendGainReport> loans{};  // of his leader, since he last heard of them
  int64_t lastDay{};                     // on which he was there, as the time of its first request
  int32_t calendarDay{};                 // whose prize he got last, by the ID of its row
  bool hasNewPrize{};                    // which his client is still to show
  List<PurchaseHistory> purchases{};
  std::vector<Text> receipts{};              // of the store, which have been credited
  List<NormalExpeditionData> expeditions{};  // a record for each that there is
  List<ExpeditionData> warExpeditions{};     // until their prizes are taken
  std::vector<int64_t> opponents{};          // whom the arena has offered him last
  std::set<int64_t> fighting{};              // expeditions whose battle the referee has; not kept

  int64_t id() const { return account->UID; }
  int64_t newUID() { return ++lastUID; }
};
RECORD(Player, salt, digest, account, limits, crystals, pilots, parts, weapons, robots, dismantled, teams,
       items, collection, quests, savedRobots, savedTeams, lastUID, transferDigest, formerNames, usedCodes,
       quest, missions, friends, mail, lastDay, calendarDay, hasNewPrize, purchases, receipts, formerFriends,
       isKnown, loans, expeditions, warExpeditions, wrongTransfers, opponents)

// The row of this id, or null.
template <class T>
Ptr<T> find(const List<T>& rows, int64_t uid) {
  for (const Ptr<T>& row : rows)
    if (row->UID == uid) return row;
  return {};
}

}  // namespace devserver
