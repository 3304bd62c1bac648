/*
 * Tests the developer console on its real template: when it listens to the log, how it prints
 * messages and how its window opens. Messages go in through the engine's own log functions. A step
 * follows before the collected lines are read, and the object must be active to collect them.
 */
#include "app/dev/Console.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "tests/core/DebugLines.h"

namespace {

class ConsoleTest : public testing::Test {
 protected:
  engine::Engine engine{CONTENT_DIR};
  Ref<Object> object = engine.templates.instantiate("Console");
  Ref<Console> console = object->component<Console>();

  void step() { engine.step(0.02f); }
  void click(const char* button) { object->find(button)->component<engine::Button>()->click(); }
};

TEST_F(ConsoleTest, ListensOnlyWhileADeveloperHasItOn) {
  step();
  EXPECT_FALSE(object->isActive());
  engine::logInfo("unheard");
  object->setActive(true);
  engine::logInfo("heard");
  step();
  // Only the message logged while the object was active is there; the one before it was not kept
  // for later.
  ASSERT_EQ(console->logs().size(), 1u);
  EXPECT_EQ(console->logs()[0].message, "heard");
  object->setActive(false);
  engine::logInfo("unheard");
  object->setActive(true);
  step();
  EXPECT_EQ(console->logs().size(), 1u);
}

TEST_F(ConsoleTest, ShowsMessagesByColourAndWithoutRepetitions) {
  step();
  object->setActive(true);
  console->Open();
  for (const char* message : {"a", "a", "b", "a"}) engine::logWarning(message);
  step();
  const std::string a = "[FFEB04]a[-]\n", b = "[FFEB04]b[-]\n";
  EXPECT_EQ(*console->lines->text, a + a + b + a);
  console->collapse->isOn = true;
  // Collapsing drops a message only when it equals its neighbour: a, a, b, a becomes a, b, a, so
  // the last one stays.
  EXPECT_EQ(*console->lines->text, a + b + a);
  click("window/Clear");
  EXPECT_EQ(*console->lines->text, "");
}

TEST_F(ConsoleTest, OpensByButtonAndKey) {
  step();
  object->setActive(true);
  EXPECT_FALSE(console->window->isActive());
  click("showButton");
  EXPECT_TRUE(console->window->isActive());
  // The window is open by now, so the key closes it.
  engine::module<engine::Input>().type("`");
  step();
  EXPECT_FALSE(console->window->isActive());
}

}  // namespace
