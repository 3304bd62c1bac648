// The journal of a battle: what it holds after each action, and what is left of it at the end.
#include "battle/combat/Status.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/BattleContinuePanel.h"
#include "net/ReplyEvents.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "tests/battle/combat/FightTest.h"
#include "tests/data/persist/interrupted.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/purchases.h"
#include "wire/player/session.h"

namespace {

using Common::Side;
using State = BattleBase::BattleState;

// Fires the battle's events by hand at a small battle and reads back what the record manager has
// stored. `saved()` drops the copy in memory and loads again, so the assertions see the stored
// journal and not the live object. The manager and the data store are singletons shared by the
// tests, so the fixtures unhook the manager and remove its record when they end. The last fixture
// plays a quest from the test server up to a chosen moment, then compares how the battle goes on
// with how a second one goes on from the journal.
struct Journal : testing::Test {
  BattleBench<> bench{6, 6};
  BattleMain& battle = *bench.battle;
  // The same weapon twice, told apart by its ammunition alone: after one use of the second, the
  // counts must read 3 and 4. Swapped weapons would show.
  Unit& unit = bench.add(Side::Player, 1, 2, armedSheet({{.ID = 9, .Time = 3}, {.ID = 9, .Time = 5}}));
  Unit& enemy = bench.add(Side::Enemy, 4, 2, armedSheet({{.ID = 2}}));
  BattleRecordManager& manager = *BattleRecordManager::Instance();

  Journal() {
    DataManager::instance()->UpdateAccountData(make<AccountData>({.UID = 77}));
    // The account and the quest are stored before the reply is announced. Once the constructor is
    // through there is a record already, and tests rely on it: one asks `HasRecord()` at once,
    // another writes to `saveData` without a null check.
    DataManager::instance()->UpdateQuestData(make<ResponseStartQuest>({.quest_ID = 9001}));
    ReplyEvents::StartQuestHandle(0);
    manager.addBattleEvent();
  }
  ~Journal() override {
    // This body runs before `bench` is destroyed, so the manager lets go of the events while the
    // battle still exists.
    manager.removeBattleEvent();
    manager.RemoveBattleRecord();
  }

  // What the next start of the client finds.
  const BattleRecord& saved() {
    // Without this, a load that finds nothing could pass off the old copy as the stored one. The
    // reference returned belongs to the manager, and the next call replaces what it points to.
    manager.saveData = nullptr;
    manager.LoadBattleRecord();
    if (!manager.saveData) throw std::runtime_error("no journal");
    return *manager.saveData;
  }
};

TEST_F(Journal, AUnitIsTakenUpAsItWas) {
  unit.GetWeapon(1)->UpdateUse();
  unit.SelectWeapon(1, false);
  setHP(unit, 400);
  unit.isActed = true;
  unit.RotateToDirection(3);
  unit.AddAbnormalStatus(9, 4, "Kesh", "Ember Staff", "weapon");
  // The bonus goes to the weapon that is not in hand, so it has to come back on the right one of
  // the two.
  unit.GetWeapon(0)->AddStatus(Common::StatusCategory::Passive, *unit.GetWeapon(0), 1, 2, "", "", "");
  battle.turnNum = 4;
  BattleEvent::FireActionEndedEvent();

  const BattleRecord& journal = saved();
  EXPECT_EQ(journal.roundNum, 4);
  ASSERT_EQ(journal.units.size(), 2U);
  // Joins the battle after the journal was read, which therefore still counts two units. It starts
  // on another tile with fresh weapons, so whatever matches below came from the saved data.
  Unit& again = bench.add(Side::Player, 0, 0, armedSheet({{.ID = 9, .Time = 3}, {.ID = 9, .Time = 5}}));
  again.uid = unit.uid;
  again.ProcessSavedData(*journal.units[0]);
  EXPECT_EQ(again.curHP, 400);
  EXPECT_TRUE(again.isActed);
  EXPECT_EQ(again.equipIndex, 1);
  EXPECT_EQ(again.GetWeapon(0)->remainAmmo(), 3);
  EXPECT_EQ(again.GetWeapon(1)->remainAmmo(), 4);
  EXPECT_TRUE(again.CheckStatus(9));
  EXPECT_EQ(again.GetWeapon(0)->Get_bonus()->weaponHit, unit.GetWeapon(0)->Get_bonus()->weaponHit);
  // Two bonuses of zero would be equal as well, so the line above proves nothing without this one.
  EXPECT_NE(again.GetWeapon(0)->Get_bonus()->weaponHit, 0);
  EXPECT_EQ(journal.units[0]->gridX, 1);
  // Direction 3 is three quarter turns: 3 * 90 = 270.
  EXPECT_FLOAT_EQ(journal.units[0]->dirY, 270);
}

// The action that ends the battle is over only after the end.
TEST_F(Journal, TheEndRequestStaysUntilTheServerHasIt) {
  battle.endGameRequest = make<RequestEndQuest>({.quest_id = 9001, .missionCompeteFlag = 1});
  battle.battleState = State::BattleEnd;
  BattleEvent::FireEndGameEvent();
  // Both later events could write the journal again, and the request has to survive them.
  BattleEvent::FireActionEndedEvent();
  BattleEvent::FireActiveActionEvent();
  ASSERT_TRUE(saved().endQuestData);
  EXPECT_EQ(saved().endQuestData->missionCompeteFlag, 1);
  EXPECT_TRUE(manager.IsRecordEnded());

  battle.battleState = State::OrderUnit;  // the player has paid to go on
  BattleEvent::FireAllUnitsResurrectEvent();
  // Called for its reload, so that the next line judges the stored journal.
  saved();
  EXPECT_FALSE(manager.IsRecordEnded());

  ReplyEvents::EndQuestHandle(0);
  // Loads directly, since `saved()` throws when there is no journal, which is the result wanted
  // here.
  manager.LoadBattleRecord();
  EXPECT_FALSE(manager.saveData);
}

// Unless the server refuses: then it still waits for the end of the battle.
TEST_F(Journal, WhoFightsOnBeforeTheAnswerHasStillGivenUp) {
  manager.GiveUp();
  // Two more events after the surrender: neither may clear the mark.
  BattleEvent::FireActiveActionEvent();
  BattleEvent::FireEndGameEvent();
  EXPECT_TRUE(saved().isGivenUp);
  ReplyEvents::errorReplyEvent(12, "Later.");
  BattleEvent::FireActiveActionEvent();
  EXPECT_FALSE(saved().isGivenUp);
}

// The server has heard it, and would refuse whatever was won at the next start.
TEST_F(Journal, NoFullDiskBringsBackABattleThatWasGivenUp) {
  BattleEvent::FireActiveActionEvent();
  // A journal without the surrender is now stored. It is the one that a failed write could leave
  // behind.
  ASSERT_FALSE(saved().isGivenUp);
  {
    // The disk is full for the length of this block, so just the surrender meets it, and the load
    // below does not.
    const FullDisk disk;
    manager.GiveUp();
  }
  manager.LoadBattleRecord();
  EXPECT_FALSE(manager.saveData);
}

// Even if the disk was full when he paid.
TEST_F(Journal, APaymentToGoOnCountsUntilTheTeamHasRisen) {
  const auto pay = [](int64_t now) {
    // Replaces the whole history by one purchase of the offer to continue. The count is 1 on both
    // days, so only the date, 86400 and then 172800, tells the second payment from the first.
    const auto offer = DataManager::instance()->GetChargeShopDataList().first(
        &ChargeShopDS::ItemType, BattleContinuePanel::CHARGE_SHOP_ITEM_TYPE_CONTINUE);
    const auto list = make<PurchaseHistoryList>();
    list->purchaseHistoryList = {
        make<PurchaseHistory>({.UID = 1, .chargeShopID = offer->ID, .count = 1, .lastPurchaseDate = now})};
    DataManager::instance()->UpdatePurchaseHistory(list);
  };
  manager.saveData->lastContinue = BattleRecord().lastContinue;  // of a version that did not note it
  BattleEvent::FireActiveActionEvent();
  for (const int64_t day : {1, 2}) {  // on which the server counts anew
    battle.endGameRequest = make<RequestEndQuest>({.quest_id = 9001});
    battle.battleState = State::BattleEnd;
    BattleEvent::FireEndGameEvent();
    // In the second round the first day's payment is still in the history, and must not pay for
    // this new end.
    EXPECT_FALSE(manager.IsPaidFor());
    {
      const FullDisk disk;
      // This note cannot be stored. What `saved()` loads after the payment is therefore an older
      // journal, and the payment has to be recognised even so.
      manager.NoteBattle();
    }
    pay(day * 86400);
    saved();
    EXPECT_TRUE(manager.IsPaidFor());
    battle.battleState = State::OrderUnit;
    // An action may be reported between the payment and the resurrection. The payment still stands
    // after it, and is used up by the resurrection alone.
    BattleEvent::FireActiveActionEvent();
    EXPECT_TRUE(manager.IsPaidFor());
    BattleEvent::FireAllUnitsResurrectEvent();
    saved();
    EXPECT_FALSE(manager.IsPaidFor());
  }
}

TEST_F(Journal, AFallenUnitStaysAsItWasWrittenDownFirst) {
  // The unit leaves with 0 HP and is journalled so. The later change to 5 must not overwrite that
  // entry, and going back into the battle must remove it.
  bench.battle->takeOff(unit);
  setHP(unit, 0);
  BattleEvent::FireActiveActionEvent();
  setHP(unit, 5);
  BattleEvent::FireActiveActionEvent();
  const auto& fallen = saved().retreatUnits;
  ASSERT_EQ(fallen.size(), 1U);
  EXPECT_EQ(fallen[0]->curHP, 0);
  bench.battle->enter(unit);
  BattleEvent::FireActiveActionEvent();
  EXPECT_TRUE(saved().retreatUnits.empty());
}

TEST_F(Journal, OnlyQuestBattlesOfThisAccountCount) {
  EXPECT_TRUE(manager.HasRecord());
  // The constructor signed in account 77, so a record of 78 is somebody else's.
  manager.saveData->accountUID = 78;
  EXPECT_FALSE(manager.HasRecord());
  manager.RemoveBattleRecord();
  EXPECT_FALSE(manager.HasRecord());
  battle.isSyncBattle = true;
  BattleEvent::FireActiveActionEvent();
  EXPECT_FALSE(manager.saveData);
  battle.isSyncBattle = false;
  // The event makes a new record out of the battle alone, as the old one went with its quest. A
  // record in memory is thus not enough for `HasRecord()`.
  BattleEvent::FireActiveActionEvent();
  ASSERT_TRUE(manager.saveData);
  EXPECT_FALSE(manager.HasRecord());  // nobody knows its quest
}

// What the defender gains comes after the attacker's action, and would be gone after a restart right then.
struct JournalOfAFight : FightTest {
  BattleRecordManager& manager = *BattleRecordManager::Instance();
  ~JournalOfAFight() override {
    manager.removeBattleEvent();
    manager.RemoveBattleRecord();
  }
};

TEST_F(JournalOfAFight, HoldsWhatTheDefenderGained) {
  constexpr int32_t scarTissue = 116, itsStatus = 28;
  const auto scarred = robot();
  scarred->RecordSkill(scarTissue, Common::SkillOwnerType::Robot, "");
  Unit& attacker = bench.add(Side::Player, 2, 2, robot());
  Unit& defender = bench.add(Side::Enemy, 3, 2, scarred);
  manager.addBattleEvent();
  battle.beginTurn();
  attacker.CalcValidTarget(true);
  fights.UnitPreviewFight(false, attacker, defender);
  fights.UnitConfirmFight();
  // The fight is over once it has no attacker. The limit turns a fight that hangs into a failure
  // below.
  for (int frames = 0; fights.attacker && frames < 2000; ++frames) bench.run(0);
  // Makes sure that the live battle has the status, or its absence from the journal would say
  // nothing. No event is fired by hand after this: the journal must have it already.
  ASSERT_TRUE(defender.CheckStatus(itsStatus));

  manager.saveData = nullptr;
  manager.LoadBattleRecord();
  ASSERT_TRUE(manager.saveData);
  const auto& statuses = manager.saveData->units.at(1)->status;
  EXPECT_TRUE(std::ranges::any_of(statuses, [](const auto& s) { return s->statusID == itsStatus; }));
}

// The client is killed in the middle of a quest's battle, and started again.
struct KilledClient : testing::Test {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  // The flag is static and would make the battles of later tests load as well.
  ~KilledClient() override { BattleBase::isLoadGame = false; }

  // One that is killed after `play` finds the battle as it is for one that plays on.
  template <class F>
  void expectTheSameAfter(F play) {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    const auto data = make(client.ask<ResponseStartQuest>(RequestStartQuest{.quest_id = 9001, .team_id = 1}));
    std::vector<std::string> playedOn;
    {
      // The block destroys the first battle before the second is built, as the death of the client
      // would.
      BattleBench<> bench(8, 7);
      DataManager::instance()->UpdateQuestData(data);
      BattleRecordManager::Instance()->RemoveBattleRecord();
      ReplyEvents::StartQuestHandle(0);
      begin(bench, data);
      play(*bench.battle);
      // The journal must stop here, at the moment of the kill, while `nextOrder` plays on to learn
      // what should come next. Still hooked up, the manager would record that too, and the
      // comparison would start from a later state.
      BattleRecordManager::Instance()->removeBattleEvent();
      playedOn = nextOrder(bench);
    }
    BattleBench<> bench(8, 7);
    const auto& journal = BattleRecordManager::Instance();
    journal->LoadBattleRecord();
    ASSERT_TRUE(journal->saveData);
    BattleBase::isLoadGame = true;
    // Starts from the quest data inside the journal, not from `data`, which a restarted client no
    // longer has.
    bench.start(journal->saveData->questData);
    EXPECT_EQ(nextOrder(bench), playedOn);
    journal->RemoveBattleRecord();
  }

 private:
  static void begin(BattleBench<>& bench, const Ptr<ResponseStartQuest>& data) {
    bench.start(data);
    for (int i = 0; i < 3000 && !bench.battle->activeUnit; ++i) bench.run(0);
    ASSERT_TRUE(bench.battle->activeUnit);
  }
  // Once it is known who acts next: the turn, the order, and each unit with its statuses.
  static std::vector<std::string> nextOrder(BattleBench<>& bench) {
    const BattleMain& battle = *bench.battle;
    // Runs until the order of actions is shown, for 3000 frames at most. Everything is put into
    // words, such as "turn 3", so that a mismatch can be read in the test's output.
    for (int i = 0; i < 3000 && battle.actions.visible().empty(); ++i) bench.run(0);
    std::vector<std::string> all{"turn " + std::to_string(battle.turnNum)};
    for (const auto& action : battle.actions.visible())
      all.push_back(action->key + " with speed " + std::to_string(action->speed));
    for (const auto& unit : battle.units()) {
      all.push_back(std::to_string(unit->uid) + ": " + std::to_string(unit->curHP) + " at " +
                    unit->curNode->toString());
      for (const auto& status : unit->Get_statusList())
        all.push_back("status " + std::to_string(status->ID()) + " for " + std::to_string(status->timeValue));
    }
    return all;
  }
};

TEST_F(KilledClient, GoesOnWhereTheBattleStood) {
  expectTheSameAfter([](BattleMain& battle) {
    // Neither 33 HP nor turn 3 is how the battle began, so one that merely started anew would not
    // match.
    setHP(*battle.units().front(), 33);
    battle.turnNum = 3;
    BattleEvent::FireActiveActionEvent();
  });
}

TEST_F(KilledClient, FindsStatusesThatHaveCountedTheLastAction) {
  constexpr int32_t overcharge = 22;
  expectTheSameAfter([](BattleMain& battle) {
    Unit& unit = *battle.activeUnit;
    unit.AddAbnormalStatus(overcharge, 0, "", "", "");
    // Ending the action lets the statuses count. The check after it makes sure that this one is
    // still there to be compared.
    unit.ConfirmAction();
    ASSERT_TRUE(unit.CheckStatus(overcharge));
  });
}

TEST_F(KilledClient, FindsTheOrderOfTheNextTurn) {
  constexpr int32_t wading = 15;
  expectTheSameAfter([](BattleMain& battle) {
    for (int i = 0; i < 5; ++i) battle.activeUnit->AddAbnormalStatus(wading, 0, "", "", "");
    while (battle.turnNum == 1) battle.activeUnit->ConfirmAction();
    // The turn has changed but its order is not out yet. The kill falls in between, and both
    // battles must work out the same order from there.
    ASSERT_TRUE(battle.actions.visible().empty());
  });
}

}  // namespace
