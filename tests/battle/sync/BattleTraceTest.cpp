// What developers see of a battle's decisions.
#include "battle/sync/dev/BattleTracePanel.h"
#include "battle/sync/dev/OneLog.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "wire/battle/replays.h"

#include <gtest/gtest.h>

namespace {

// Files log lines with the tracer by hand and checks what the developers' panel makes of them:
// which it picks, in which order, and how a row is written. The tracer is a singleton, so lines
// filed by one test can outlast it.
struct BattleTrace : testing::Test {
  engine::Engine engine{CONTENT_DIR};
  BattleTracer& tracer = *BattleTracer::Instance();

  void file(BattleTracer::Log& log, const LogBattleD& line) {
    log[static_cast<int32_t>(line.ID)].push_back(std::make_shared<BattleTracer::logins>(line));
  }
  static std::string show(int32_t id, int32_t unit, int32_t filter) {
    std::string lines;
    for (const auto& entry : BattleTracePanel::getLogs(id, unit, filter)) lines += entry->msg + " ";
    return lines;
  }
};

TEST_F(BattleTrace, TheNewestOfTheChosenLogsComeFirst) {
  file(tracer.SkillLog, {.UID = 5071, .ID = 3, .unitID = 1, .msg = "later", .create_time = 307});
  file(tracer.SkillLog, {.UID = 5070, .ID = 3, .unitID = 2, .msg = "first", .create_time = 307});
  file(tracer.AILog, {.UID = 1, .ID = 4, .unitID = 1, .msg = "last", .create_time = 308});
  using Panel = BattleTracePanel;
  // Newest first: 308 comes before 307, and of the two at 307 the higher UID, 5071 before 5070.
  // The "0|" is the target, which these lines leave unset.
  EXPECT_EQ(show(0, -1, Panel::Skill | Panel::AI), "0|last 0|later 0|first ");
  EXPECT_EQ(show(3, 1, Panel::Skill | Panel::AI), "0|later ");
  EXPECT_EQ(show(0, -1, Panel::None), "");
  tracer.Clear();
  // Clearing drops the skill log and keeps the AI log.
  EXPECT_EQ(show(0, -1, Panel::Skill | Panel::AI), "0|last ");
}

TEST_F(BattleTrace, ServerLinesAreMarked) {
  const auto row = OneLog::Create(*Object::make("List"));
  row->Setup(BattleTracer::logins(LogBattleD{.unitID = 7, .target = 9, .msg = "hit", .create_time = 307}));
  // 307 seconds are 5 * 60 + 7.
  EXPECT_EQ(*row->timeLabel->text, "5:7");
  EXPECT_EQ(*row->unitIdLabel->text, "S7");
  EXPECT_EQ(*row->msgLabel->text, "[99FF99]9|hit[-]");
}

}  // namespace
