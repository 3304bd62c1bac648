// Battles that the server has recorded: one is taken up in its middle, another is played to its end.
#include "battle/sync/ReplayMain.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/sync/dev/testBattles.h"
#include "battle/view/banners/EndGameEffect.h"
#include "engine/core/log.h"
#include "engine/fields/json.h"
#include "tests/battle/BattleBench.h"
#include "tests/fuzz.h"
#include "wire/player/session.h"

namespace {

using Main = BattleBase::MainState;

// Feeds battles recorded by the test server to the two controllers that can play them, the
// synchronous battle and the replay. `open()` puts a record into the data store and sets the
// controller to standby, `start()` also waits until it runs, and `runUntil()` moves time on until
// a condition holds. Some tests take up a battle in its middle, others play a prepared duel to the
// defeat. The last ones damage the record at random and just let it run.
template <class Controller>
struct RecordedBattleOf : testing::Test {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  BattleBench<Controller> bench{8, 7};
  Controller& battle = *bench.battle;

  RecordedBattleOf() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }
  Ptr<BattleResult> fromServer() {
    const ReqStartStepwiseBattle request{.teamID = 1, .battleID = 1, .hpDiscount = 30};
    return client.ask<ResponseStartSyncBattle>(JSONPacket{"RequestDStartSyncBattle", engine::toJson(request)})
        .result;
  }
  void open(Ptr<BattleResult> record) {
    const auto store = DataManager::instance();
    // The player becomes the owner of team 1, so a defeat of that team shows as his own.
    store->UpdateAccountData(make<AccountData>({.UID = record->team1AcctID}));
    store->UpdateSyncBattleData(0, 0, record);
    store->UpdateReplayData(record);
    // Comes last, since the controller finds its data in the store once it runs on from standby.
    battle.mainState = Main::Standby;
  }
  void start(Ptr<BattleResult> record) {
    open(std::move(record));
    EXPECT_TRUE(runUntil([&] { return battle.mainState == Main::Running; }));
  }
  template <class F>
  bool runUntil(F isThere) {
    // Gives up after 120 seconds of the battle's time, in steps of a tenth. The condition is asked
    // once more at the end, so the last step counts too.
    for (float seconds = 120; !isThere() && seconds > 0; seconds -= 0.1f) bench.run(0.1f);
    return static_cast<bool>(isThere());
  }

  // A battle that has yet to begin, of two who stand side by side, and can strike back.
  Ptr<BattleResult> twoUnits() {
    constexpr int32_t sabre = 2;
    const Ptr<BattleResult> record = fromServer();
    // Both are held here before the list is replaced by just these two.
    const auto attacker = record->unitList.front(), defender = record->unitList.back();
    record->unitList = {attacker, defender};
    defender->pos_x = attacker->pos_x;
    defender->pos_y = static_cast<uint8_t>(attacker->pos_y + 1);
    for (const auto& unit : record->unitList) {
      // Enough HP that nobody falls unless a test wants it so.
      unit->robotMaxHP = unit->robotStartHP = 100'000;
      unit->weapon1ID_ID = sabre;
    }
    record->battleTurnInfos.clear();
    record->battleResult = 0;
    return record;
  }

  // The attacker falls to the counter. What the step does to the other one at its end counts all the same.
  struct Duel {
    Ptr<BattleResult> record;
    ResponseSyncBattleSendCommand reply;
    int32_t winner, hpLeft;
  };
  Duel fightDuel(const std::function<void(const BattleResult& before)>& begin) {
    const Ptr<BattleResult> record = twoUnits();
    const auto attacker = record->unitList.front(), defender = record->unitList.back();
    // With 1 HP the attacker cannot survive the counter.
    attacker->robotStartHP = 1;
    devserver::beginFirstTurn(*record);
    // The caller gets the record with the first turn begun and no step played, the last chance to
    // start a client before the command.
    begin(*record);
    auto reply = devserver::command(
        server, record, {.battleUnitID = attacker->battleUnitID, .targetUnitID = defender->battleUnitID});
    const auto step = reply.nextTurnInfo.front()->battleStpes.front();
    EXPECT_EQ(step->status.size(), 2U);
    // The replay finds this change in the record and the running battle finds it in the reply, so
    // it relies on both sharing the same step.
    step->stepEndStatusChange = {
        make<BattleStatusChange>({.battleUnitID = defender->battleUnitID, .finalHpChanges = -7})};
    // The first change is the hit on the defender, as a negative number. A hit of 1,200 would
    // leave 100,000 - 1,200 - 7 = 98,793.
    return {record, reply, defender->battleUnitID, 100'000 + step->status.front()->finalHpChanges - 7};
  }
  void expectDefeat(const Duel& duel) {
    EXPECT_TRUE(runUntil([] { return EndGameEffect::instance->setLoseGO->isActive(); }));
    EXPECT_EQ(battle.units().size(), 1U);
    ASSERT_TRUE(battle.GetUnit(duel.winner));
    EXPECT_EQ(battle.GetUnit(duel.winner)->curHP, duel.hpLeft);
  }
};

using TakenUpBattle = RecordedBattleOf<SyncBattleMain>;
using Replay = RecordedBattleOf<ReplayMain>;

TEST_F(TakenUpBattle, ItStandsWhereTheServerLeftIt) {
  // The record is not needed yet: the call is made to start the battle on the server.
  fromServer();
  int16_t next = 1;
  Ptr<BattleResult> record;
  const auto standing = [&] { return devserver::SyncBattle(server.world.tables(), *record); };
  do {  // the player's units wait for three turns
    client.ask<ResponseSyncBattleSendCommand>(
        RequestSyncBattleSendCommand{.battleUnitID = next, .targetUnitID = -1});
    record = client.ask<ResponseStartSyncBattle>(RequestSyncBattleData()).result;
    const BattleTurnInfo& last = *record->battleTurnInfos.back();
    // The first who has not acted this turn and still stands. With the order 3, 1, 4 and one step
    // played, the search begins at 1, and goes on to 4 if 1 has fallen.
    next = *std::find_if(last.battleUnitOrderID.begin() + std::ssize(last.battleStpes),
                         last.battleUnitOrderID.end(), [&](int32_t id) { return standing().hpOf(id) > 0; });
  } while (record->battleTurnInfos.size() < 4 || record->battleTurnInfos.back()->battleStpes.empty());
  // Steps and HP are noted before the impossible step is added. It changes no HP but counts, hence
  // `steps + 1` below.
  const size_t steps = record->battleTurnInfos.back()->battleStpes.size();
  const auto hp = standing();
  // One that nobody can carry out counts as played.
  record->battleTurnInfos.back()->battleStpes.push_back(make<BattleStepData>({.battleUnitID = 99}));

  start(record);
  EXPECT_FALSE(battle.isNewBattle);
  EXPECT_EQ(battle.turnNum, 4);
  EXPECT_EQ(battle.stepIndex, steps + 1);
  for (const auto& unit : record->unitList) {
    const Ref<Unit> there = battle.GetUnit(unit->battleUnitID);
    EXPECT_EQ(there ? there->curHP : 0, hp.hpOf(unit->battleUnitID));
  }
  ASSERT_TRUE(runUntil([&] { return battle.activeUnit; }));
  EXPECT_EQ(battle.activeUnit->uid, next);
}

// The running battle leaves them to the server.
TEST_F(TakenUpBattle, RecordedSkillsThatFollowTheDrawsRunAgain) {
  constexpr int32_t halberd = 5, itsSkill = 301, crackedArmour = 11;
  const Ptr<BattleResult> record = twoUnits();
  const auto attacker = record->unitList.front(), defender = record->unitList.back();
  attacker->weapon1ID_ID = halberd;
  devserver::beginFirstTurn(*record);
  devserver::command(server, record,
                     {.battleUnitID = attacker->battleUnitID, .targetUnitID = defender->battleUnitID});
  const auto& changes = record->battleTurnInfos.front()->battleStpes.front()->status;
  ASSERT_EQ(changes.size(), 2U);
  // Written into the record by hand. The status expected below can then come from the skill when
  // the recorded step is taken up.
  changes.back()->active_Skill_ID = {itsSkill};
  start(record);
  EXPECT_TRUE(battle.GetUnit(defender->battleUnitID)->CheckStatus(crackedArmour));
}

TEST_F(TakenUpBattle, AnAnswerIsPlayedToTheEnd) {
  const Duel duel = fightDuel([&](const BattleResult& before) {
    BattleResult sent;
    // The client gets objects of its own. Otherwise the command that follows would change the
    // battle under its feet.
    decode(encode(before), sent);
    start(make(std::move(sent)));
    battle.SwitchSpeed(2);
    // The unit is up, but input stays barred until the server's answer to the ready command, which
    // is handed over by hand below.
    EXPECT_TRUE(runUntil([&] { return battle.activeUnit && !battle.allowInput; }));
    bench.run(2);
    battle.HandleReadyCommandResponse(make<ResponseReadyCommand>({.nextCommandExpireTime = 1}));
    EXPECT_TRUE(battle.allowInput);
  });
  battle.HandleSyncBattleSendCommandResponse(make(duel.reply));
  expectDefeat(duel);
}

TEST_F(Replay, ItGoesOnPastAStepThatNobodyCanCarryOut) {
  const Duel duel = fightDuel([](const BattleResult&) {});
  auto& steps = duel.record->battleTurnInfos.front()->battleStpes;
  // Put before the real step, so the duel is reached only if the replay gets past this one.
  steps.insert(steps.begin(), make<BattleStepData>({.battleUnitID = 99}));
  start(duel.record);
  battle.SwitchSpeed(2);
  expectDefeat(duel);
}

// What a server makes of a battle may be nonsense, but it neither ends nor holds up the client.
template <class Controller>
struct SpoiltBattle : RecordedBattleOf<Controller> {
  explicit SpoiltBattle(engine::Random& random) {
    this->server.luck.seed(fuzz::seed);
    Ptr<BattleResult> record = this->fromServer();
    // Half of the records are played out first, so that finished battles are spoilt as well as
    // fresh ones.
    if (random.range(0, 2) == 0) devserver::playOut(this->server, record);
    for (int32_t times = random.range(1, 20); times > 0; --times) {
      fuzz::Message message(encode(*record));
      message.spoil(random);
      // If decoding throws, the assignment does not happen, and the next round spoils the last
      // record that could be read.
      engine::guarded("a spoilt battle", [&] { record = decode<BattleResult>(message.write()); });
    }
    // Not `start()`, which expects the battle to run: a spoilt one need not get that far. Nothing
    // is checked afterwards but that the minute passes.
    this->open(record);
    this->bench.run(60);
  }
  // The fixture is built by hand inside another test, and its base class leaves this method
  // abstract. The work is done in the constructor.
  void TestBody() override {}
};

TEST(FuzzBattle, TakenUp) {
  fuzz::run(1, [](engine::Random& random) { SpoiltBattle<SyncBattleMain> battle(random); });
}
TEST(FuzzBattle, Replayed) {
  fuzz::run(1, [](engine::Random& random) { SpoiltBattle<ReplayMain> battle(random); });
}

}  // namespace
