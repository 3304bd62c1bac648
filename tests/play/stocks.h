// What a player owns, as his client and the server have it.
#pragma once

#include "data/store/DataManager.h"
#include "devserver/Player.h"
#include "engine/fields/json.h"

#include <array>
#include <map>
#include <sstream>
#include <string>

// Writes the client's store and the server's player as text, one kind of possession at a time, and
// compares the two. Rows become JSON lines sorted by UID, so the order in which either side keeps
// them does not matter; of rows that share a UID, the last one stays. differenceOfStocks() walks
// both sets in step and lets linesBut() cut the first pair that differs down to the lines that
// tell them apart.
template <class Rows>
std::string listed(const Rows& rows) {
  std::map<int64_t, std::string> all;
  for (const auto& row : rows) all[row->UID] = engine::toJson(*row);
  std::string text;
  for (const auto& [uid, row] : all) text += row + "\n";
  return text;
}

// Without what only one of them knows, and what grows back by itself.
inline std::string listed(AccountData account, const TMoneyData& purse) {
  // The account came by value, so blanking these fields leaves the caller's own untouched.
  account.password = {};
  account.attri = {};
  for (int32_t* gauge : {&account.AP, &account.BP, &account.PvpAP, &account.ResourceC, &account.ResourceS})
    *gauge = 0;
  for (int64_t* time : {&account.APUpdateTime, &account.BPUpdateTime, &account.PvpAPUpdateTime,
                        &account.ResourceCUpdateTime, &account.ResourceSUpdateTime})
    *time = 0;
  return engine::toJson(account) + " " + std::to_string(purse.TMoney) + " " +
         std::to_string(purse.TFreeMoney) + "\n";
}

// Keeps the lines of text that occur nowhere in known: "a\nb\n" against "b\nc\n" leaves "a\n".
inline std::string linesBut(const std::string& text, const std::string& known) {
  std::string others, line;
  for (std::istringstream lines(text); std::getline(lines, line);)
    if (known.find(line) == std::string::npos) others += line + "\n";
  return others;
}

// Empty when they agree.
inline std::string differenceOfStocks(const devserver::Player& player) {
  const auto store = DataManager::instance();
  const std::array here{listed(*store->accountData(), *store->tmMoneyData()),
                        listed(store->GetPilotInsList()),
                        listed(store->GetRobotPartInsList()),
                        listed(store->GetWeaponInsList()),
                        listed(store->GetItemInsList()),
                        listed(store->GetRobotInsList()),
                        listed(store->GetTeamSlotList()),
                        listed(store->GetRobotSettingSaveList()),
                        listed(store->GetTeamSettingSaveList()),
                        listed(store->GetQuestHistoryList()),
                        listed(store->GetMissionRecordList()),
                        listed(store->GetMailList()),
                        listed(store->GetFriendList()),
                        listed(store->GetPurchaseHistoryList()),
                        listed(store->GetNormalExpeditionDataList())};
  // Must name the same kinds in the same order as the array above, since they are compared by
  // index. A new kind needs an entry in both, or the loop would pair the wrong lists or read past
  // the end.
  const std::array there{listed(*player.account, *player.crystals),
                         listed(player.pilots),
                         listed(player.parts),
                         listed(player.weapons),
                         listed(player.items),
                         listed(player.robots),
                         listed(player.teams),
                         listed(player.savedRobots),
                         listed(player.savedTeams),
                         listed(player.quests),
                         listed(player.missions),
                         listed(player.mail),
                         listed(player.friends),
                         listed(player.purchases),
                         listed(player.expeditions)};
  // Stops at the first kind that differs, so a later difference shows only once this one is gone.
  for (size_t i = 0; i < here.size(); ++i)
    if (here[i] != there[i])
      return "he has\n" + linesBut(here[i], there[i]) + "and the server says\n" + linesBut(there[i], here[i]);
  return "";
}
