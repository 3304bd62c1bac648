// Battles that the server decides, and their replays, as a player sees them.
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleRequests.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/ReplayMain.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/sync/dev/FightRecordPanel.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/hud/BattleAutoPanel.h"
#include "battle/view/hud/ConfirmAttackPanel.h"
#include "devserver/MoveRange.h"
#include "devserver/SyncBattle.h"
#include "engine/math/Random.h"
#include "rules/robots/robotSlots.h"
#include "tests/play/GameJourney.h"
#include "wire/battle/replays.h"
#include "wire/battle/syncBattle.h"
#include "wire/codec.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/parts.h"

using devserver::Fault;

// Fixture for battles that run on the server while the client shows them. Tests compare two views
// of one battle: battle() is the client's, server.battles.running() the server's. Orders are given
// through the same buttons and tiles that a player touches, or by auto mode for a single unit's
// turn.
class SyncBattleJourney : public GameJourney {
 protected:
  SyncBattleJourney() { comeHome(); }

  // Returns whether the button took the click, so callers can put it into until() and try again
  // until the button is ready.
  static bool click(const Ref<engine::Button>& button) {
    return KilnInternalAuto::simButtonTrigger(&button->object());
  }
  // Developers' commands start both battles and replays: "sb ..." opens a battle, a bare number a
  // replay. The case table in the last test shows which number goes where.
  void type(const std::string& command) {
    const auto panel = FightRecordPanel::Create();
    panel->NmaeInput->text = command;
    until([&] { return click(panel->ButtonChange); }, "the developers' panel");
  }
  // Reaching the scene is not enough: until the main state is Running the battle is still being
  // prepared.
  void enter(Scenes scene) {
    reach(scene);
    until(
        [] {
          return BattleBase::instance && BattleBase::instance->mainState == BattleBase::MainState::Running;
        },
        "the battle's preparation");
  }
  // Ask for it anew instead of keeping the reference: a restart or a reload replaces the instance.
  // Conditions that are polled meanwhile check BattleBase::instance first, since this dereferences
  // it.
  static SyncBattleMain& battle() { return *refCast<SyncBattleMain>(BattleBase::instance); }
  // The player says yes to whatever he is asked meanwhile.
  void play(const std::function<bool()>& condition, const std::string& what) {
    until(
        [&] {
          // Confirmed before the condition is asked, so that a question on the screen cannot keep
          // the condition from coming true.
          if (MessageBoxPanel::instance) click(MessageBoxPanel::instance->ButtonConfirm);
          return condition();
        },
        what);
  }
  // The player is in charge when input is allowed and the selected unit is the active one. The
  // check for a selected unit keeps two empty references from passing as equal.
  void awaitDecision() {
    play(
        [] {
          return BattleBase::instance && battle().allowInput && battle().selectedUnit &&
                 battle().selectedUnit == battle().activeUnit;
        },
        "a decision");
  }
  // Compares uids and not references, since a battle that is fetched anew builds its units again.
  // An enemy's turn satisfies it too, so tests that want to give an order call awaitDecision()
  // afterwards.
  void awaitNextUnit(int32_t former) {
    play(
        [&] {
          return BattleBase::instance && battle().activeUnit && battle().activeUnit->uid != former &&
                 !battle().activeUnit->IsDead();
        },
        "the next unit");
  }
  // Confirms without choosing a target, so the unit ends its turn where it stands, be that its old
  // tile or one it has just been sent to.
  void letUnitStay() {
    until([] { return click(ActionPanel::instance->buttonConfirm); }, "the order");
  }
  // The battle goes on by itself until an enemy is in reach.
  Ref<Unit> awaitTarget() {
    // Gives up after twenty decisions and returns null, which the caller has to check.
    for (int decisions = 0; decisions < 20; ++decisions) {
      awaitDecision();
      EXPECT_TRUE(ActionPanel::instance->buttonConfirm->isEnabled());
      const Ref<Unit> unit = battle().activeUnit;
      for (const auto& other : battle().units())
        if (other->side == Common::Side::Enemy && unit->CanTakeAction(other)) return other;
      // Taken before auto mode starts, because the active unit changes as soon as the order is
      // through.
      const int32_t uid = unit->uid;
      // Auto mode is on for this one turn. It goes off once another unit is up, so that the next
      // decision is left to the test again.
      battle().SwitchAutoMode(true);
      awaitNextUnit(uid);
      battle().SwitchAutoMode(false);
    }
    return nullptr;
  }
  // Works for battles and replays alike, since both end with EndGameEffect; isWin chooses which of
  // its two signs has to appear.
  void goToEnd(bool isWin) {
    BattleBase::instance->SwitchSpeed(2);
    until(
        [&] {
          return (isWin ? EndGameEffect::instance->setWinGO : EndGameEffect::instance->setLoseGO)->isActive();
        },
        "the battle's end");
    // The button appears before it can be used, so both its state and the click are tried until
    // they succeed.
    until(
        [] {
          const auto& button = EndGameEffect::instance->buttonQuit;
          return button->isEnabled() && click(button);
        },
        "the end's button");
    EXPECT_FALSE(BattleAutoPanel::instance && BattleAutoPanel::instance->DisplayGO->isActiveSelf());
    reach(Scenes::Home);
  }
};

TEST_F(SyncBattleJourney, EveryTileThatIsLitIsOneThatTheServerAllows) {
  // This is the server's own record of the player. What is changed here before the battle is
  // opened goes into that battle.
  devserver::Player& player = *server.accounts.find(account()->UID);
  int32_t wings = 301;  // the second robot flies
  // The slots are member pointers. Each part in turn gets the next number: 301 for the first slot,
  // 302 for the second, and so on.
  for (const auto slot : robotPartSlots)
    devserver::find(player.parts, (*player.robots[1]).*slot)->robotPartsID = wings++;
  // The same team in battle 1 and then in battle 2; the other numbers are equal.
  for (const char* command : {"sb 1 1 0 0 0 100", "sb 1 2 0 0 0 100"}) {
    type(command);
    enter(Scenes::SyncBattle);
    awaitDecision();
    // The server's range is computed on the client's map, so a difference in the result comes from
    // the rules and not from the map.
    const MapDefine& map = *MapNav::instance->mapDefine;
    size_t tiles = 0;
    // Starts from the server's units and looks up the client's twin by id. Units that the client
    // lacks or that are not the player's own are passed over.
    for (const auto& data : server.battles.running(player.id())->battle->unitList) {
      const Ref<Unit> unit = battle().GetUnit(data->battleUnitID);
      if (!unit || unit->owner != Common::Owner::Self) continue;
      // Worked out here for each own unit, not just for the one whose turn it is.
      unit->CalcMovementArea();
      const devserver::MoveRange range(server.world.tables(), map, *data, 3);
      for (const TileNode* tile : unit->moveArea()) {
        EXPECT_TRUE(range.reaches(unit->node->index, tile->index)) << unit->uid << " to " << tile->toString();
        ++tiles;
      }
    }
    // Without this the test would also pass if no unit or no tile had been compared at all.
    EXPECT_GT(tiles, 30u);
    battle().QuitBattle();
    reach(Scenes::Home);
    until([] { return !isCovered(); }, "the cover");
  }
}

// Of robots that nobody has thought of, too.
TEST_F(SyncBattleJourney, TheServerAllowsEveryOrderThatThePlayerCanGive) {
  const DSStuff& tables = server.world.tables();
  devserver::Player& player = *server.accounts.find(account()->UID);
  // A fixed seed, so a failure comes back with the same robots.
  engine::Random luck(1);
  const auto oneOf = [&luck](const auto& rows) {
    return rows.at(static_cast<size_t>(luck.range(0, static_cast<int32_t>(rows.size()))))->ID;
  };
  for (const auto& weapon : player.weapons) weapon->weaponID = oneOf(tables.WeaponDSDataList);
  for (const auto& part : player.parts) {
    // A part is exchanged for one with the same Place, so that a robot does not end up with two of
    // one kind and none of another.
    const int32_t place =
        devserver::row(tables.RobotPartsDSDataList, &RobotPartsDSData::ID, part->robotPartsID)->Place;
    // A copy, because erase_if() must not take rows out of the server's tables.
    auto others = tables.RobotPartsDSDataList;
    erase_if(others, [place](const auto& other) { return other->Place != place; });
    part->robotPartsID = oneOf(others);
  }
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);

  size_t attacks = 0;
  // Puts the order to the server's rules without sending it. The running battle stays as it is, so
  // hundreds of orders can be tried within one decision.
  const auto give = [&](const Unit& unit, const TileNode& goal, int32_t weapon, int32_t target) {
    const devserver::SyncBattle now(tables, *server.battles.running(player.id())->battle);
    // The path holds just start and goal. A target of -1 stands for an order without an attack.
    const RequestSyncBattleSendCommand order{.battleUnitID = unit.uid,
                                             .movePath = {unit.node->index, goal.index},
                                             .weaponIndex = weapon,
                                             .targetUnitID = target};
    EXPECT_NO_THROW(now.orderOf(order))
        << unit.uid << " to " << goal.toString() << ", weapon " << weapon << " on " << target;
  };
  for (int decisions = 0; decisions < 6; ++decisions) {
    awaitDecision();
    const Unit& unit = *battle().activeUnit;
    for (const TileNode* goal : unit.moveArea()) {
      // A tile held by someone else cannot be a goal, but the unit's own tile can: it may stay and
      // attack.
      if (goal->unit && goal->unit != &unit) continue;
      give(unit, *goal, unit.equipIndex, -1);
      // Targets are sought from the goal and not from where the unit stands now, as it moves first
      // and attacks then.
      for (size_t i = 0; i < unit.GetWeapons().size(); ++i)
        for (const Ref<Unit>& target : unit.GetWeapons()[i]->GetTargetUnits(*goal)) {
          give(unit, *goal, static_cast<int32_t>(i), target->uid);
          ++attacks;
        }
    }
    const int32_t uid = unit.uid;
    // Lets the battle move on by one turn, so the next round tries orders from another situation.
    battle().SwitchAutoMode(true);
    awaitNextUnit(uid);
    battle().SwitchAutoMode(false);
  }
  // Makes sure that attacks were among the orders tried, not just moves.
  EXPECT_GT(attacks, 20u);
}

TEST_F(SyncBattleJourney, OneIsPlayedByTouchTakenUpAgainWonAndWatched) {
  // The last number goes into hpDiscount: 40 here, where the battle is played to its end, and 100
  // in the other tests.
  type("sb 1 1 0 0 0 40");
  enter(Scenes::SyncBattle);
  awaitDecision();
  Unit& unit = *battle().activeUnit;
  const int32_t uid = unit.uid;
  // A tile without any unit, which also rules out the one the unit stands on, so it really has to
  // walk.
  const auto goal = std::ranges::find_if(unit.moveArea(), [](const TileNode* tile) { return !tile->unit; });
  ASSERT_NE(goal, unit.moveArea().end());
  const int32_t index = (*goal)->index;
  battle().clickNode(*goal);
  // Before the order is confirmed the new place shows in curNode; after the restart the test looks
  // at node instead.
  until([&] { return unit.curNode->index == index && !unit.IsMoving(); }, "the unit's way");
  letUnitStay();
  awaitNextUnit(uid);
  awaitDecision();

  // The client's objects end here. From now on the test uses just the numbers it has kept: uid and
  // index.
  restart();
  press(title + "buttonTouch");
  answerBox();
  EXPECT_THAT(said, testing::StartsWith("A battle is still running. Return to it?"));
  enter(Scenes::SyncBattle);
  EXPECT_FALSE(battle().isNewBattle);
  // Read while the battle is still there, because the replay is asked for by this number after it
  // has ended.
  const int64_t number = DataManager::instance()->syncBattleData()->BattleServerResultUID;
  EXPECT_EQ(battle().GetUnit(uid)->node->index, index);
  awaitDecision();
  // The order given before the restart counts, so another unit has to be up.
  EXPECT_NE(battle().activeUnit->uid, uid);
  battle().SwitchAutoMode(true);
  goToEnd(true);

  type(std::to_string(number));
  enter(Scenes::Replay);
  goToEnd(true);
}

TEST_F(SyncBattleJourney, AnAnswerThatComesTwiceIsPlayedOnce) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  Ptr<ResponseSyncBattleSendCommand> last;
  // Keeps the latest reply so that the test can play it once more by hand.
  NetworkManager::syncBattleCommandReplyEvent.add(&battle(), [&](const auto& reply) { last = reply; });
  awaitDecision();
  const int32_t uid = battle().activeUnit->uid, turn = battle().turnNum;
  // Both answers on the way to the next turn come twice: the one that opens the command and the
  // one that carries its result.
  server.faults = {{.request = "RequestReadyCommand", .kind = Fault::repeat},
                   {.request = "RequestSyncBattleSendCommand", .kind = Fault::repeat}};
  letUnitStay();
  awaitNextUnit(uid);
  awaitDecision();
  const Ref<Unit> next = battle().activeUnit;
  EXPECT_NE(next->uid, uid);
  // Fifty frames give a repeated answer time to do harm. Turn, active unit and the permission to
  // give orders must all be as before.
  const auto isUnmoved = [&] {
    for (int frames = 0; frames < 50; ++frames) frame();
    return battle().turnNum == turn && battle().activeUnit == next && battle().allowInput;
  };
  EXPECT_TRUE(isUnmoved());
  // A new object with the same content, so it has to be known by what it says and not by its
  // address.
  battle().HandleSyncBattleSendCommandResponse(make(*last));  // also long after
  EXPECT_TRUE(isUnmoved());
  // The repeated answers must not have led the client to send the order again either.
  EXPECT_EQ(asked("RequestSyncBattleSendCommand"), 1u);
  EXPECT_THAT(failures, testing::IsEmpty());
}

TEST_F(SyncBattleJourney, ARefusedOrderGivesTheUnitBackToThePlayer) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  awaitDecision();
  // Auto mode sends the order that gets refused. It must be off afterwards, or the client would go
  // on giving orders by itself.
  const auto refuse = [&](int32_t code, bool reloads) {
    server.faults.push_back(
        {.request = "RequestSyncBattleSendCommand", .kind = Fault::refuse, .refusal = {code, "No."}});
    battle().SwitchAutoMode(true);
    answerBox(reloads);
    EXPECT_FALSE(battle().isAutoBattle);
  };
  refuse(1, true);  // it can only be read
  awaitDecision();
  refuse(ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, false);
  EXPECT_EQ(said, "The battle went another way on the server: No.");
  // The fault is used up by now, so the same unit's next order, given by hand, has to go through.
  const int32_t uid = battle().activeUnit->uid;
  awaitDecision();
  letUnitStay();
  awaitNextUnit(uid);

  awaitDecision();
  battle().GiveUpBattle();
  answerBox();
  reach(Scenes::Home);
}

TEST_F(SyncBattleJourney, AnEnemyIsAttackedByTouch) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  const Ref<Unit> enemy = awaitTarget();
  ASSERT_TRUE(enemy);
  const int32_t hp = enemy->curHP;
  battle().clickNode(enemy->node);
  until([] { return click(ConfirmAttackPanel::instance->buttonAttack); }, "the attack");
  // A hit may also destroy the enemy. Its reference is then empty and there are no hit points left
  // to compare.
  until([&] { return !enemy || enemy->curHP < hp; }, "the hit");
}

// The connection ends at any step, also while the battle is fetched anew.
TEST_F(SyncBattleJourney, ALostAnswerDoesNotHoldTheBattleUp) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  // With lose the server has already carried out the order and just the answer is gone, so sending
  // it again must not count twice.
  const Fault notHeard{.request = "RequestSyncBattleSendCommand", .kind = Fault::cut},
      notAnswered{.request = "RequestSyncBattleSendCommand", .kind = Fault::lose},
      notOpened{.request = "RequestReadyCommand", .kind = Fault::lose},
      notFetched{.request = "RequestSyncBattleData", .kind = Fault::lose};
  // Each round replaces the list of faults. The third holds two: first the order's answer is lost,
  // then the battle's data that the client asks for instead.
  for (const auto& faults : {std::list{notHeard}, {notOpened}, {notAnswered, notFetched}}) {
    awaitDecision();
    const int32_t uid = battle().activeUnit->uid;
    server.faults = faults;
    letUnitStay();
    awaitNextUnit(uid);
  }
  // Shows that the player is in charge again after the last round, too.
  awaitDecision();
}

// He is due again as soon as he has acted.
struct LoneRobot : SyncBattleJourney {
  // The base constructor has already come home, so the account exists when this member is set.
  devserver::Player& player = *server.accounts.find(account()->UID);

  LoneRobot() {
    // Leaves the slots with teamIndex 0. It has to happen before the battle is opened, which is
    // built from the teams.
    erase_if(player.teams, [](const auto& slot) { return slot->teamIndex > 0; });
    type("sb 1 1 0 0 0 100");
    enter(Scenes::SyncBattle);
    awaitDecision();
  }
  const List<BattleTurnInfo>& turns() const {
    return server.battles.running(player.id())->battle->battleTurnInfos;
  }
  // Counts the active unit's steps in the server's record, so it tells what was accepted and not
  // what the client shows. Call it at a decision, when the active unit is the robot.
  int64_t actions() const {
    int64_t count = 0;
    for (const auto& turn : turns())
      count += std::ranges::count(turn->battleStpes, battle().activeUnit->uid, &BattleStepData::battleUnitID);
    return count;
  }
  // Watches the turn number, because the same robot may be up again and a change of uid would
  // never be seen.
  void stay() {
    const int32_t turn = battle().turnNum;
    letUnitStay();
    play([&] { return BattleBase::instance && battle().turnNum > turn; }, "the next turn");
    awaitDecision();
    // Client and server must have counted the same number of turns, none missed and none played
    // twice.
    EXPECT_EQ(static_cast<size_t>(battle().turnNum), turns().size());
  }
};

// The client repeats the order, which must not pass for another one.
TEST_F(LoneRobot, ActsOnceThoughTheAnswerIsLost) {
  server.faults.push_back({.request = "RequestSyncBattleSendCommand", .kind = Fault::lose});
  for (int64_t orders = 1; orders <= 3; ++orders) {
    stay();
    EXPECT_EQ(actions(), orders);
    // The one lost answer costs one more request: 2, 3 and 4 requests for 1, 2 and 3 orders.
    EXPECT_EQ(asked("RequestSyncBattleSendCommand"), static_cast<size_t>(orders) + 1);
  }
}

// After any news the client does not repeat it, but fetches the battle. The next order is another one.
TEST_F(LoneRobot, ActsAgainAfterTheBattleWasFetched) {
  // Far longer than the test waits, so the order reaches the server but its answer does not come
  // in time.
  server.faults.push_back({.request = "RequestSyncBattleSendCommand",
                           .kind = Fault::delay,
                           .by = engine::TimeSpan::fromSeconds(60)});
  letUnitStay();
  // The fault is removed when the order meets it, which shows that the server has heard it.
  until([&] { return server.faults.empty(); }, "the order");
  const auto session = server.sessionOf(player.id());
  // The news has half a second to arrive before the connection is closed. Without it the client
  // would repeat the order instead of fetching the battle.
  session->sendAccount();
  pass(0.5f);
  session->close();
  play([&] { return asked("RequestSyncBattleData") > 0; }, "the battle");
  pass(1);
  awaitDecision();
  // The fetched battle already holds the first order; the next one, given by stay(), has to count
  // as a second.
  EXPECT_EQ(actions(), 1);
  stay();
  EXPECT_EQ(actions(), 2);
}

TEST_F(SyncBattleJourney, WhoeverIsCalledBackAtAnOddMomentGoesOn) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  const std::function<bool()> moments[]{[] { return true; },  // with nothing but the first turn
                                        [] { return battle().activeUnit && battle().activeUnit->IsMoving(); },
                                        [] { return battle().IsInFight(); },
                                        [] {
                                          return battle().IsInFight() &&
                                                 FightManager::instance->attacker->waitingEvent !=
                                                     Unit::AniEvents::None;
                                        }};
  // Four moments with two gaps each make eight rounds. The second call comes at once or after 5 *
  // 0.02 = 0.1 seconds, while the first may still be under way.
  for (const auto& isIt : moments)
    for (const int32_t framesBetween : {0, 5}) {
      awaitDecision();
      battle().SwitchAutoMode(true);
      until([&] { return BattleBase::instance && isIt(); }, "the moment");
      BattleRequests::ReloadSyncBattle();
      pass(0.02f * static_cast<float>(framesBetween));
      BattleRequests::ReloadSyncBattle();
      const Ref<BattleBase> left = BattleBase::instance;
      // The old battle must be gone and a new one there. Looking at the instance alone could still
      // find the old one.
      until([&] { return !left && BattleBase::instance; }, "the way back");
      enter(Scenes::SyncBattle);
      battle().SwitchAutoMode(false);
    }
  awaitDecision();
  EXPECT_THAT(failures, testing::IsEmpty());
}

TEST_F(SyncBattleJourney, AnswersThatComeTwiceOrLateDoNotDisturbTheBattle) {
  type("sb 1 1 0 0 0 100");
  enter(Scenes::SyncBattle);
  awaitDecision();
  const auto heard = [&] { return asked("RequestSyncBattleSendCommand"); };
  battle().SwitchAutoMode(true);
  // An answer nobody waits for. Auto mode must still send exactly one order.
  battle().HandleReadyCommandResponse(make<ResponseReadyCommand>({.nextCommandExpireTime = 1}));
  until([&] { return heard() == 1 && battle().activeUnit->IsMoving(); }, "a step");
  EXPECT_TRUE(battle().isAutoBattle);
  // The error belongs to an order that no longer matters: it ends auto mode, but the step under
  // way is finished and nothing is sent again.
  battle().OnErrorReplyEvent(ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, "of an order that was overtaken");
  EXPECT_FALSE(battle().isAutoBattle);
  awaitDecision();
  EXPECT_EQ(heard(), 1U);
}

TEST_F(SyncBattleJourney, DevelopersCommandsSayWhatTheyMean) {
  std::string sent;
  // Packets of another name are not decoded and keep their defaults, so they leave `sent` as it
  // was.
  server.onRequest = [&](const WireRecord& request) {
    JSONPacket packet;
    if (request.name == "JSONPacket") decode(request.body, packet);
    if (packet.FuncName.ends_with("SyncBattle")) sent = packet.JSONString;
    RequestBattleReplay replay;
    if (request.name == "RequestBattleReplay") decode(request.body, replay);
    if (replay.UID != 0) sent = std::to_string(replay.UID);
  };
  // The numbers after "sb" are team, battle, friend, event, level and hpDiscount, an order other
  // than that of the JSON. Spaces around a command do not matter.
  const std::pair<const char*, const char*> cases[] = {
      {"sb 2 300 9001 4 50 80",
       R"({"friendAcctID":9001,"teamID":2,"battleID":300,"hpDiscount":80,"bigBosslevel":50,"tarEventID":4})"},
      {" scb 123 1 -1 -1 ", R"({"targetUID":123,"action":1,"startTurn":-1,"startStep":-1})"},
      {"57|12", "57"}};
  for (const auto& [command, meaning] : cases) {
    // Otherwise a command that sends nothing would be judged by what the one before had sent.
    sent.clear();
    type(command);
    answerBox();  // the server knows none of these battles
    // Parsed and written again, so that spacing in the packet makes no difference.
    EXPECT_EQ(engine::Json::parse(sent).write(), meaning);
  }
  // The part behind the bar in "57|12" is not sent; it stays with the client as the replay's
  // trace.
  EXPECT_EQ(ReplayMain::replayHPTrace, 12);
}
