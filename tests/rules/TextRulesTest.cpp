/*
 * Checks the texts that rules put together: spans of time, countdowns, conditions of quests and
 * the names of icons and skills. The fixture loads a small table of its own, so an expected text
 * shows which key was used and what was filled in. Opening hours are tested here too, because they
 * are read from texts like 09:00. They depend on the clock, which such tests move together with
 * the server's time.
 */
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/math/vector.h"
#include "rules/TimeCommon.h"
#include "rules/formulas.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

namespace {

using engine::DateTime;
using engine::TimeSpan;

class TextRulesTest : public StoreTest {
 protected:
  TextRulesTest() {
    Object::make("texts")->add<Localize>();
    // The texts are static and outlive a test, so they are cleared before loading and again at the
    // end; otherwise one test would read another's.
    Localization::Clear();
    Localization::LoadCSV(
        "KEY,zhTW\n"
        "[20013],{0}d\n[20012],{0}h\n[20011],{0}m\n[20012B],{0} hours\n[20011A],{0} ago\n[20012A],in{0}\n"
        "[20105C001],{0} days\n[20105C002],{0}:{1}:{2}\n[20477],{0}/{1}/{2} {3}:{4}:{5}\n"
        "[00051],turns {0}\n[00054],alive\n[00057],damage {0}\n[00058],only {0}\n[WC0012],Wand\n"
        "[10227],level {0}\n[10228],quest {0}\n");
  }
  ~TextRulesTest() override { Localization::Clear(); }
};

TEST_F(TextRulesTest, ASpanShowsItsLargestUnitOrAllOfThem) {
  struct Case {
    TimeSpan span;
    bool dir, fullInfo, showSecond;
    const char* text;
  };
  const TimeSpan twoDays(53, 0, 0);
  // With dir, a positive span lies in the past and a negative one ahead; without it the sign is
  // dropped. A span below a minute shows 0 minutes, or with showSecond its seconds in the text for
  // minutes. The blank in front belongs to the hours and minutes.
  const Case cases[] = {{twoDays, false, false, false, "2d"},
                        {twoDays, false, true, false, "2d 5h 0m"},
                        {TimeSpan(0, 0, 45), false, false, false, " 0m"},
                        {TimeSpan(0, 0, 45), false, false, true, " 45m"},
                        {TimeSpan(0, 0, 0), false, false, true, ""},
                        {TimeSpan(0, 5, 0), true, false, false, " 5m ago"},
                        {TimeSpan(-3, 0, 0), true, false, false, "in 3h"},
                        {TimeSpan(-25, -2, 0), false, true, false, " 1d 1h 2m"}};
  for (const Case& test : cases)
    EXPECT_EQ(TimeCommon::GetTimeStr(test.span, test.dir, test.fullInfo, "", test.showSecond), test.text);
  // The fourth argument is added to the key, so B picks 20012B in place of 20012.
  EXPECT_EQ(TimeCommon::GetTimeStr(TimeSpan(2, 0, 0), false, false, "B", false), " 2 hours");
  DataManager::SetServerTime(now + 120);
  EXPECT_EQ(TimeCommon::GetLastTimeStr(now, true), " 2m ago");
}

TEST_F(TextRulesTest, CountdownsEndAtZero) {
  // From one day on only whole days are shown, below that a clock. A moment already past stays at
  // zero and does not count on below it.
  EXPECT_EQ(TimeCommon::GetTimeRemain(TimeSpan(25, 0, 0)), "1 days");
  EXPECT_EQ(TimeCommon::GetTimeRemain(now + 59), "00:00:59");
  EXPECT_EQ(TimeCommon::GetTimeRemain(engine::localNow() + TimeSpan(2, 0, 5)), "02:00:05");
  EXPECT_EQ(TimeCommon::GetTimeRemain(now - 5), "00:00:00");
  EXPECT_EQ(TimeCommon::Date2String(DateTime(2024, 3, 5, 7, 8, 9)), "2024/03/05 07:08:09");
  EXPECT_EQ(TimeCommon::getAbsTimeStr(int64_t{0}, "yyyy-MM-dd"), "1970-01-01");
}

TEST_F(TextRulesTest, WindowsIncludeTheirStartAndNotTheirEnd) {
  EXPECT_TRUE(TimeCommon::WithInTime_DS(now, now + 1));
  EXPECT_FALSE(TimeCommon::WithInTime_DS(now - 1, now));

  struct Case {
    const char *start, *end;
    int hour;
    bool open;
  };
  // A 0 leaves that side open. Hours need two digits and must exist: an unreadable start, such as
  // soon or 9:00, is no bound, while an unreadable end, such as later or 24:00, keeps the window
  // shut. A window does not run over midnight, so 22:00 to 02:00 is closed at 23.
  const Case cases[] = {
      {"0", "03:00", 12, true},      {"09:00", "0", 3, true},       {"09:00", "12:00", 9, true},
      {"09:00", "12:00", 12, false}, {"22:00", "02:00", 23, false}, {"soon", "12:00", 9, true},
      {"09:00", "later", 10, false}, {"9:00", "23:59", 3, true},    {"09:00", "24:00", 10, false}};
  for (const Case& test : cases) {
    clock.set(DateTime(2024, 5, 6, test.hour));
    DataManager::SetServerTime(engine::utcNow().toUnixSeconds());
    EXPECT_EQ(TimeCommon::WithInIndeedTime_DS(test.start, test.end), test.open)
        << test.start << " to " << test.end;
  }
  clock.set(DateTime(2024, 5, 6, 10));
  // Both clocks show the same hour on different days. The window must still open, which fails if
  // the day of one is joined with the hour of the other.
  DataManager::SetServerTime(engine::utcNow().toUnixSeconds() + 24 * 3600);  // the device is a day late
  EXPECT_TRUE(TimeCommon::WithInIndeedTime_DS("09:00", "12:00"));
}

TEST_F(TextRulesTest, ConditionsNameWhatTheyAskFor) {
  EXPECT_EQ(Common::GetBattleBonusConditionStr(1, 5), "turns 5");
  EXPECT_EQ(Common::GetBattleBonusConditionStr(4, 5), "alive");
  EXPECT_EQ(Common::GetBattleBonusConditionStr(7, 30), "damage 30%");
  // The number is filled up to four digits for the key, so 12 finds WC0012.
  EXPECT_EQ(Common::GetBattleBonusConditionStr(8, 12), "only Wand");
  for (int32_t type : {-1, 0, 14}) EXPECT_EQ(Common::GetBattleBonusConditionStr(type, 5), "");

  auto data = make<DSStuff>();
  data->pilotQuestDSList = {make<PilotQuestDSData>({.ID = 1}), make<PilotQuestDSData>({.ID = 2})};
  data->pilotQuestDSList[0]->Name = "a";
  data->pilotQuestDSList[1]->Name = "b";
  data->QuestDSList = {make<QuestDSData>({.ID = 2})};
  data->QuestDSList[0]->Name = "c";
  store->UpdateStuffData(data);
  EXPECT_EQ(Common::GetPilotQuestConditionStr(1, 9), "level 9");
  EXPECT_EQ(Common::GetPilotQuestConditionStr(2, 1), "quest a");
  // Quest 2 is in both lists and the one in QuestDSList wins; quest 1 is found only among the
  // pilot quests.
  EXPECT_EQ(Common::GetPilotQuestConditionStr(2, 2), "quest c");
  EXPECT_EQ(Common::GetPilotQuestConditionStr(3, 1), "");
}

TEST_F(TextRulesTest, ARobotsWeightMakesItsClass) {
  // Light goes up to 13, medium from 14 to 22 and heavy from 23. A weight of 0 or less has no
  // class.
  const std::pair<int32_t, const char*> cases[] = {{-1, "None"},
                                                   {0, "None"},
                                                   {13, "RobotLightSkillID"},
                                                   {14, "RobotMediumSkillID"},
                                                   {22, "RobotMediumSkillID"},
                                                   {23, "RobotHeavySkillID"}};
  for (auto [weight, skill] : cases) EXPECT_EQ(Common::getRobotLoadSkill(weight), skill) << weight;
  EXPECT_EQ(Common::GetRobotCategoryIcon(Common::GetRobotCategory(23)), "ms_type_heavy");
  EXPECT_EQ(Common::GetRobotLandformIcon(4), "");
  EXPECT_EQ(Common::GetWeaponIcon(999), "weapon_unknow");
  EXPECT_EQ(Common::GetWeaponDamageTypeColor(3), (engine::Color{1, 91 / 255.0f, 91 / 255.0f, 1}));
}

}  // namespace
