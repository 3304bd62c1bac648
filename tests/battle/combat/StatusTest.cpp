// Statuses: how they stack, what they add up to, and when they end.
#include "battle/combat/PureStatusHolder.h"
#include "battle/combat/PureStatusOwner.h"
#include "battle/combat/StatusList.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleTimeTypeAnalyseReport.h"
#include "battle/units/Weapon.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "tests/core/DebugLines.h"
#include "wire/master/skills.h"

namespace {

using Common::Side;
using Common::StatusCategory;
using Common::StatusForm;
using Common::StatusTime;

// Causers are handed over and compared as plain numbers, so the enumerators are converted once
// here.
constexpr auto leader = static_cast<int32_t>(Common::StatusCauserType::Leader);
constexpr auto pilot = static_cast<int32_t>(Common::StatusCauserType::Pilot);

// Each call makes a new object, so two rows count as the same status by their ID 7 and not by
// address. With 5 attack per stack, a bonus shows directly how many stacks went into it.
Ptr<StatusDSData> row(StatusForm form, int32_t time = 2) {
  return make<StatusDSData>(
      {.ID = 7, .Form = static_cast<int32_t>(form), .TimeValue = time, .WeaponAttack = 5});
}

// A unit with one weapon, as far as statuses go.
struct Statuses : testing::Test {
  // An owner refers to the fixture's pointer instead of keeping a copy, so the unit and the weapon
  // both lead to the one holder.
  struct Owner : PureStatusOwner {
    explicit Owner(IStatusHolder*& holder) : holder(holder) {}
    IStatusHolder* GetHolder() override { return holder; }
    bool IsAvailable() const override { return true; }
    IStatusHolder*& holder;
  };

  // The category is that of the call, not of the row, so a test can add the same status once as
  // Abnormal and once as Passive.
  void add(Owner& owner, const Ptr<StatusDSData>& data, int32_t causer = pilot,
           StatusCategory category = StatusCategory::Abnormal) {
    holder.AddStatus(category, owner, data, causer, "Mara", "Steady Aim", "101");
  }
  // The reference leads to the live entry, which lets tests set its time directly. at() throws if
  // the entry is missing, so a wrong count can't read past the end.
  Status& held(size_t index = 0) { return *holder.Get_statusList().at(index); }
  size_t count() { return holder.Get_statusList().size(); }

  // The order of these members matters: the owners bind to the pointer, and the holder needs the
  // finished unit. On the way out the holder goes first, while its owners still exist.
  IStatusHolder* itself = &holder;
  Owner unit{itself}, weapon{itself};
  PureStatusHolder holder{nullptr, unit};
};

// Three adds give one entry in each form. The stacking forms reach 3 stacks and 3 * 5 = 15 attack
// and keep their time. Continue stays at one stack, takes the latest causer in place of the old
// one and gets its full time back.
TEST_F(Statuses, AnotherOneOfTheSameIsOneMoreStackOrBeginsAnew) {
  const struct {
    StatusForm form;
    int32_t stacks, attack, time;
  } cases[]{{StatusForm::Skill, 3, 15, 1},
            {StatusForm::AddWithStack_DeduceTime, 3, 15, 1},
            {StatusForm::Continue, 1, 5, 2}};
  for (const auto& c : cases) {
    add(unit, row(c.form));
    // Lowered from 2, the time tells the two ways apart: it stays 1 under stacking and returns to
    // 2 when the status begins anew.
    held().timeValue = 1;
    add(unit, row(c.form));
    add(unit, row(c.form), leader, StatusCategory::Passive);
    ASSERT_EQ(count(), 1U);
    EXPECT_EQ(held().stackCount, c.stacks);
    EXPECT_EQ(held().causers.size(), static_cast<size_t>(c.stacks));
    EXPECT_EQ(held().causers.back()->type, leader);
    EXPECT_EQ(held().WeaponAttack, c.attack);
    EXPECT_EQ(held().timeValue, c.time);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, c.attack);
    // The entry still has the category of its first add, so clearing Abnormal removes it although
    // the last add was Passive. The bonus must go with it.
    holder.RemoveStatus(StatusCategory::Abnormal, true);
    EXPECT_EQ(count(), 0U);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, 0);
  }
}

// Entries are kept apart by owner, even for the same ID in the same holder. Without the flag for
// all stacks, a removal takes one: the weapon goes from 2 to 1, and the entry disappears with the
// last.
TEST_F(Statuses, WeaponsHaveTheirOwn) {
  add(unit, row(StatusForm::Skill));
  add(weapon, row(StatusForm::Skill));
  add(weapon, row(StatusForm::Skill));
  EXPECT_EQ(count(), 2U);
  EXPECT_EQ(unit.Get_bonus()->weaponAttack, 5);
  EXPECT_EQ(weapon.Get_bonus()->weaponAttack, 10);
  holder.RemoveStatus(weapon, 7, false);
  EXPECT_EQ(held(1).stackCount, 1);
  holder.RemoveStatus(weapon, 7, false);
  EXPECT_EQ(count(), 1U);
  EXPECT_EQ(held().owner, &unit);
}

// The form decides what a removal takes: all three stacks of AddWithStack_DeduceTime go together,
// while Skill loses one and keeps 2, worth 10 attack.
TEST_F(Statuses, WhoseTimeIsOverGoesWithAllItsStacksOrLosesOne) {
  struct : engine::Tracked {
  } ears;
  int32_t told = -1;  // how many stacks are left, by which bars keep the icon
  // The count is copied while the event is raised, so it shows that the stacks are already lowered
  // when listeners hear of it.
  BattleEvent::abnormalStatusRemovedEvent.add(
      &ears, [&](const IStatusOwner&, const Ptr<Status>& status) { told = status->stackCount; });
  for (const auto& [form, left] :
       {std::pair{StatusForm::AddWithStack_DeduceTime, 0}, std::pair{StatusForm::Skill, 2}}) {
    for (int i = 0; i < 3; ++i) add(unit, row(form));
    held().timeValue = 0;
    holder.RemoveStatus(holder.Get_statusList().front(), false);
    EXPECT_EQ(told, left);
    EXPECT_EQ(count(), left > 0 ? 1U : 0U);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, 5 * left);
    // Clears what the Skill form leaves behind, so that no stacks carry over to another round.
    holder.RemoveStatus(StatusCategory::Abnormal, 7, true);
  }
}

// The leader skills run again after a paid continue.
TEST_F(Statuses, ALeadersStatusComesBackToAnEntryThatWasEmptied) {
  // Removal by causer leaves the entry in the list without its bonus. The next add has to fill
  // that entry instead of stacking on it, or there would be 2 stacks where 1 is due.
  for (const StatusForm form : {StatusForm::Skill, StatusForm::Continue}) {
    add(unit, row(form), leader);
    held().timeValue = 0;
    holder.RemoveStatusByCauserType(leader);
    ASSERT_EQ(count(), 1U);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, 0);
    add(unit, row(form), leader);
    EXPECT_EQ(held().stackCount, 1);
    EXPECT_EQ(held().causers.size(), 1U);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, 5);
    holder.RemoveStatus(unit, 7, true);
  }
}

// The fight works on copies and adds two stacks there, so Skill goes from 2 to 4. Its time did not
// change in the fight, and the live value of 9 stays. Continue was begun anew in the fight and
// brings back its time of 2 with the new causer.
TEST_F(Statuses, WhatAFightChangedIsCarriedBack) {
  const struct {
    StatusForm form;
    int32_t stacks, time;
  } cases[]{{StatusForm::Skill, 4, 9}, {StatusForm::Continue, 1, 2}};
  for (const auto& c : cases) {
    add(unit, row(c.form));
    add(unit, row(c.form), leader);
    StatusList before;
    before.AddStatus(Status::Clone(held()), true);
    StatusList after = before.Clone();
    after.AddStatus(Status::Create(held().srcData, pilot, "Ivo", "Rally", "5"), false);
    after.AddStatus(Status::Create(held().srcData, pilot, "Ivo", "Rally", "5"), false);
    // Set after the copies were made, so both of them still say 2.
    held().timeValue = 9;  // of no concern to the fight
    EXPECT_TRUE(holder.ReplaceStatus(*after.statusList.front(), before));
    EXPECT_EQ(held().stackCount, c.stacks);
    EXPECT_EQ(held().causers.size(), static_cast<size_t>(c.stacks));
    EXPECT_EQ(held().causers.back()->name, "Ivo");
    EXPECT_EQ(held().timeValue, c.time);
    EXPECT_EQ(unit.Get_bonus()->weaponAttack, 5 * c.stacks);
    // With an empty earlier list there is nothing to compare the result with, and the holder
    // refuses it.
    EXPECT_FALSE(holder.ReplaceStatus(*after.statusList.front(), {}));
    holder.RemoveStatus(unit, 7, true);
  }
}

// The record names its status only by ID, so the row has to come from the master data, and an ID
// that isn't there adds nothing. The remaining time is taken from the record, and two stacks
// double the row's values.
TEST_F(Statuses, ASavedOneIsRestoredWithWhatWasLeftOfIt) {
  BattleBench<> bench(2, 2);  // has the master data
  const BattleStatusRecord saved{.statusID = 9,
                                 .causers = {make<StatusCauser>({.type = pilot}), make<StatusCauser>()},
                                 .remainTime = 1,
                                 .stackCount = 2};
  holder.AddStatus(StatusCategory::Abnormal, unit, saved);
  holder.AddStatus(StatusCategory::Abnormal, unit, BattleStatusRecord{.statusID = 12345});
  ASSERT_EQ(count(), 1U);
  EXPECT_EQ(held().timeValue, 1);
  EXPECT_EQ(held().RobotHP, 2 * held().srcData->RobotHP);
}

// The floor is applied after each status and not to the final sum, so order matters: -10 is raised
// to 0 before 20 is added and gives 20, while 20 and then -10 gives 10. HE defence stops at -100,
// so -150 and 30 give -70, not -120. Pilot stats have no such floor.
TEST_F(Statuses, SumsKeepToTheirFloorsAtEachStep) {
  // The statuses go straight into the bonus and not through a holder; otherwise these rows without
  // an ID could be taken for stacks of one status.
  const auto sum = [&](std::vector<StatusDSData> rows) {
    StatusBonus bonus;
    for (const StatusDSData& data : rows) {
      const auto status = Status::Create(make(data), pilot, "", "", "");
      status->Setup(unit);
      bonus.Update(*status);
    }
    return bonus;
  };
  EXPECT_EQ(sum({{.DefenseTotal = -10}, {.DefenseTotal = 20}}).defendTotal, 20);
  EXPECT_EQ(sum({{.DefenseTotal = 20}, {.DefenseTotal = -10}}).defendTotal, 10);
  EXPECT_EQ(sum({{.RobotHEDEF = -150}, {.RobotHEDEF = 30}}).robotHEDef, -70);
  EXPECT_EQ(sum({{.CritBouns = -150}}).attackCriticalValue, -100);
  EXPECT_EQ(sum({{.PilotMelee = -150}}).pilotMelee, -150);
}

// Costs belong to lands by position. Lists of different length are dropped whole and without an
// error, while an unreadable land loses only its own pair and logs one.
TEST_F(Statuses, LandCostsGoByPairs) {
  using Costs = std::map<int32_t, int32_t>;
  const struct {
    const char *lands, *costs;
    Costs sum;
    size_t errors;
  } cases[]{
      {"1|3", "2|4", {{1, 2}, {3, 4}}, 0}, {"1|3", "2", {}, 0}, {"1|x", "2|4", {{1, 2}}, 1}, {"", "", {}, 0}};
  for (const auto& c : cases) {
    DebugLines log;
    StatusBonus bonus;
    bonus.UpdateLandCost(c.lands, c.costs);
    EXPECT_EQ(bonus.landCost, c.sum) << c.lands;
    EXPECT_EQ(log.errors.size(), c.errors) << c.lands;
  }
}

// Counted by what happens in the battle.
struct StatusTimes : testing::Test {
  BattleBench<> bench{4, 4};
  Unit& unit = bench.add(Side::Player, 0, 0, armedSheet({{}}));
  Unit& other = bench.add(Side::Enemy, 1, 0, armedSheet({{}}));

  // RobotHP is in percent, so each time such a status takes effect it costs 100 of the unit's 1000
  // hit points. IDs have to differ within a unit, because a repeated Continue status would begin
  // anew instead of making a second entry.
  void add(Unit& to, StatusTime time, int32_t id, int32_t value = 2) {
    const auto data = make<StatusDSData>({.ID = id,
                                          .Form = static_cast<int32_t>(StatusForm::Continue),
                                          .Type = static_cast<int32_t>(Common::StatusType::Debuff),
                                          .Time = static_cast<int32_t>(time),
                                          .TimeValue = value,
                                          .RobotHP = -10});
    to.AddStatus(StatusCategory::Abnormal, to, data, pilot, "", "", "");
  }
  std::vector<int32_t> times(Unit& of) {
    std::vector<int32_t> left;
    for (const auto& status : of.Get_statusList()) left.push_back(status->timeValue);
    return left;
  }
};

// The turn's end lowers only 901 and the action only 902, each costing 100. The other unit's 902
// stays at 2 because the action was not its own. An unavailable unit neither counts nor suffers.
// At the last turn's end 901 reaches 0 and leaves, while 903 never moved.
TEST_F(StatusTimes, EachCountsItsOwnMoments) {
  add(unit, StatusTime::Turn_Base, 901);
  add(unit, StatusTime::Action_Base, 902);
  add(unit, StatusTime::Battle_Base, 903);
  add(other, StatusTime::Action_Base, 902);
  BattleEvent::FireTurnEndedEvent();
  EXPECT_EQ(unit.curHP, 900);
  BattleEvent::FireUnitActionCompletedEvent(unit);
  EXPECT_EQ(unit.curHP, 800);
  EXPECT_THAT(times(unit), testing::ElementsAre(1, 1, 2));
  EXPECT_THAT(times(other), testing::ElementsAre(2));
  unit.isAvailable = false;  // it has not arrived
  BattleEvent::FireTurnEndedEvent();
  EXPECT_EQ(unit.curHP, 800);
  unit.isAvailable = true;
  BattleEvent::FireTurnEndedEvent();
  EXPECT_THAT(times(unit), testing::ElementsAre(1, 2));
}

// The battle's own events go on below nothing, and tell each time; these stop there, and tell nobody.
TEST_F(StatusTimes, TheyCanBeCountedQuietly) {
  const std::pair<StatusTime, std::vector<int32_t>> cases[]{{StatusTime::Turn_Base, {1, 2, 2}},
                                                            {StatusTime::Action_Base, {1, 1, 2}},
                                                            {StatusTime::Fight_Many_Base, {1, 1, 1}}};
  // Adding the time's code gives each status its own ID, and so its own entry.
  for (const auto& [time, left] : cases) add(unit, time, 901 + static_cast<int32_t>(time));
  const auto count = [&](StatusTime time) {
    if (time == StatusTime::Turn_Base) return unit.UpdateStatusTimeValueOnlyByTurn();
    if (time == StatusTime::Action_Base) return unit.UpdateStatusTimeValueOnlyByAction();
    // Two reports are passed here, but the time falls by one only, from 2 to 1.
    unit.UpdateStatusTimeValueOnlyByFightBaseType({.isAtked = true});  // which these do not wait for
    unit.UpdateStatusTimeValueOnlyByFightBaseType({});
  };
  for (const auto& [time, left] : cases) {
    count(time);
    EXPECT_EQ(times(unit), left);
  }
  // Together with the first round this makes three counts from a start of 2. The times stop at 0
  // instead of going below it, the statuses stay in the list, and no hit points are lost.
  for (int i = 0; i < 2; ++i)
    for (const auto& [time, left] : cases) count(time);
  EXPECT_THAT(times(unit), testing::ElementsAre(0, 0, 0));
  EXPECT_EQ(unit.curHP, 1000);
}

// Removing entries from inside the event must not upset the walk over them. 901 and 903 each take
// 100, which leaves 800; 902 ended before its turn came and takes nothing.
TEST_F(StatusTimes, WhatEndsWhileAnEventIsRaisedTakesNoPartInIt) {
  add(unit, StatusTime::Turn_Base, 901);
  add(unit, StatusTime::Turn_Base, 902);
  add(unit, StatusTime::Turn_Base, 903);
  const Ptr<Status> second = unit.Get_statusList().at(1);
  // The listener is called again for 903, when both others are gone, so it checks before it
  // removes.
  BattleEvent::unitStatusAffectEvent.add(&unit, [&](Unit& u, Status&, int32_t) {
    if (u.CheckStatus(902)) u.RemoveStatus(u, 902, true);  // later in the same event
    if (u.CheckStatus(901)) u.RemoveStatus(u, 901, true);  // the one that is being handled
  });
  BattleEvent::FireTurnEndedEvent();
  // A status that has ended lets go of its row, which the pointer taken beforehand makes visible.
  EXPECT_FALSE(second->srcData);
  EXPECT_THAT(times(unit), testing::ElementsAre(1));
  EXPECT_EQ(unit.curHP, 800);
}

// Those whose unit is gone follow no more, whoever still holds them.
TEST_F(StatusTimes, ARemovedUnitTakesItsStatusesAlong) {
  // The extra pointer keeps the status object alive after its unit is gone. The bench runs for a
  // moment so that the destruction is carried out before the next turn ends.
  add(unit, StatusTime::Turn_Base, 901);
  const Ptr<Status> kept = unit.Get_statusList().front();
  unit.object().destroy();
  bench.run(0.1f);
  BattleEvent::FireTurnEndedEvent();
  EXPECT_FALSE(kept->srcData);
}

// Unit 1 attacks, unit 2 heals itself back.
TEST(BattleTimeTypeAnalyseReport, TellsWhatAUnitDidAndHadDoneToIt) {
  BattleBench<> bench(2, 2);
  const auto weapons = DataManager::instance()->GetWeaponDataList();
  const auto heals = [](const WeaponDSData& w) { return w.Type03 == Common::DamageType::Heal; };
  const int32_t healing = weapons.first(heals)->ID;
  const int32_t harming = weapons.first([&](const auto& w) { return !heals(w); })->ID;
  // Unit 3 is listed as a defender, but it has no weapon entry and no hit point changes, so it
  // neither acted nor had anything done to it.
  const BattleStepData step{.attackers = {1},
                            .defeners = {2, 3},
                            .status = {make<BattleStatusChange>({.battleUnitID = 2, .hpChanges = {-5}}),
                                       make<BattleStatusChange>({.battleUnitID = 3}),
                                       make<BattleStatusChange>({.battleUnitID = 1, .hpChanges = {5}})},
                            .attackersWeapon_ID = {harming},
                            .defenersWeapon_ID = {healing}};
  const auto report = [&](int32_t uid) {
    const auto told = BattleTimeTypeAnalyseReport::GetByBattleStepData(&step, uid);
    return std::vector{told.isAtked, told.isDefed, told.isAtkWeaponHeal, told.isDefAtkWeaponHeal};
  };
  EXPECT_THAT(report(1), testing::ElementsAre(true, true, false, true));
  EXPECT_THAT(report(2), testing::ElementsAre(true, true, true, false));
  EXPECT_THAT(report(3), testing::ElementsAre(false, false, false, false));
}

}  // namespace
