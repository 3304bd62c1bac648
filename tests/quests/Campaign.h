// A player whose account grows from quest to quest, as players' do. He leaves his battles to the computer, or
// gives his orders himself. He borrows the strongest robot that he is offered, and what he wins goes
// into his own.
#pragma once

#include "battle/view/hud/BattleContinuePanel.h"
#include "devserver/rewards.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/robots/robotSlots.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/SensiblePlayer.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

#include <algorithm>
#include <array>

// How the battles of one quest went.
struct Record {
  int fights{}, wins{}, turns{}, pilotLevels{};
  int waits{};  // for action points

  float average(int sum) const { return static_cast<float>(sum) / static_cast<float>(std::max(1, fights)); }
};

struct Campaign {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  bool isByHand = false;
  static constexpr std::array<int32_t, 8> story{1001, 1002, 1003, 1004, 1005, 2001, 2002, 2003};

  Campaign() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }
  devserver::Player& player() { return client.session->changePlayer(); }
  const QuestDSData& row(int32_t quest) const {
    return *devserver::row(server.world.tables().QuestDSList, &QuestDSData::ID, quest);
  }
  bool isOpen(int32_t quest) {
    const int32_t key = row(quest).KeyQuest;
    return key == 0 ||
           std::ranges::any_of(player().quests, [=](const auto& won) { return won->questID == key; });
  }

  // Until it is won, or until his patience ends.
  bool play(int32_t quest, Record& record) {
    constexpr int patience = 12;
    for (int i = 0; i < patience; ++i)
      if (fight(quest, record)) return true;
    return false;
  }

  // As if it had not been: it costs nothing, and brings nothing.
  void rehearse(int32_t quest, Record& record) {
    const Bytes before = encode(player());
    fight(quest, record);
    decode(before, player() = {});
  }

  bool fight(int32_t quest, Record& record) {
    prepare(row(quest), record);
    const auto data = client.ask<ResponseStartQuest>(
        RequestStartQuest{.quest_id = quest, .team_id = 1, .helperAcctID = strongestHelper()});
    BattleBench<> bench(1, 1);
    BattleMain& battle = *bench.battle;
    bench.start(make(data));
    if (BattleContinuePanel::instance) BattleContinuePanel::instance->destroyNow();
    SensiblePlayer hand(battle);
    const auto runUntil = [&](auto isThere, float seconds) {
      constexpr float frame = 0.1f;
      for (; !isThere() && seconds > 0; seconds -= frame) {
        bench.engine.step(frame);
        if (isByHand) hand.act();
      }
      return isThere();
    };
    runUntil([&] { return battle.mainState == BattleBase::MainState::Running; }, 20);
    battle.SwitchAutoMode(!isByHand);
    battle.SwitchSpeed(2);
    EXPECT_TRUE(runUntil([&] { return battle.GetBattleState() == BattleBase::BattleState::BattleEnd; }, 900))
        << "quest " << quest << " stands still in turn " << battle.turnNum;
    bench.run(1);
    ++record.fights;
    record.wins += battle.isWin;
    record.turns += battle.turnNum;
    record.pilotLevels += player().pilots.front()->LV;
    if (battle.endGameRequest) client.ask<ResponseEndQuest>(*battle.endGameRequest);
    return battle.isWin;
  }

  // Raises what a robot is made of by that many levels. Returns why that is not possible, if so.
  std::string enhance(const RobotInstance& robot, int levels) {
    std::string refusal;
    const auto raise = [&](auto& owned, int64_t uid, int32_t type) {
      const auto piece = devserver::find(owned, uid);
      if (!piece) return;
      for (const int32_t goal = piece->LV + levels; piece->LV < goal && refusal.empty();) {
        client.send(RequestEnhacePartsOrWeapon{.uid = uid, .type = type});
        ErrorCodeData error;
        for (const WireRecord& record : client.receive())
          if (record.name == "ErrorCodeData") decode(record.body, error);
        if (!error.description.empty())
          refusal = error.description + " For item " + std::to_string(uid) + " at level " +
                    std::to_string(piece->LV);
      }
    };
    for (const auto slot : robotWeaponSlots) raise(player().weapons, robot.*slot, 1);
    for (const auto slot : robotPartSlots) raise(player().parts, robot.*slot, 0);
    return refusal;
  }

  // The robots of his team get better as long as he can pay for it.
  void spend() {
    for (bool canPay = true; canPay;)
      for (const Ptr<TeamSlot>& place : player().teams)
        if (const auto robot = devserver::find(player().robots, place->robotID);
            robot && place->teamNumber == 1)
          canPay = canPay && enhance(*robot, 1).empty();
  }

 private:
  // What he lacks to set out comes with time.
  void prepare(const QuestDSData& quest, Record& record) {
    int32_t& points = player().account->AP;
    if (points < quest.CostAP) ++record.waits, points = quest.CostAP;
    devserver::Changes changes;
    if (quest.KeyItemID)
      devserver::give(player(), changes,
                      {.dropItemID = quest.KeyItemID, .dropItemType = 4, .dropCount = quest.KeyItemValue});
  }

  int64_t strongestHelper() {
    const auto offer = client.ask<FriendLeaderRobotSync>(
        RequestFriendAction{.action = FriendRelatedStaticFunc::RequestFriendReinforcement},
        "CB_SyncHelperLeaderRobotList");
    const auto& robots = offer.fdLeaderRobotList;
    const auto best =
        std::ranges::max_element(robots, {}, [](const auto& robot) { return robot->pilot->LV; });
    return best == robots.end() ? 0 : (*best)->acctID;
  }
};
