// Hooks, conditions and tasks that change the world while the engine is walking it.
#include "engine/system/files.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

using Deed = std::function<void(Component&)>;

// Does in a hook whatever a test asks of it.
class Doer : public Component {
 public:
  // What a test leaves empty is skipped by act().
  Deed created, enabled, moved, reparented, disabled, destroyed;
  // Named in COMPONENT below. AnObjectIsClonedIntoItself relies on a clone's references pointing
  // at the cloned mates instead of the old ones.
  std::vector<Ref<Doer>> mates;

  void onCreated() override { act(created); }
  void onEnabled() override { act(enabled); }
  void onMoved() override { act(moved); }
  void onReparented() override { act(reparented); }
  void onDisabled() override { act(disabled); }
  void onDestroyed() override { act(destroyed); }

 private:
  void act(const Deed& deed) {
    if (deed) deed(*this);
  }
};
COMPONENT(Doer, mates)

class Upheaval : public EngineTest {
 protected:
  Ref<Doer> make(const char* name, Object* parent = nullptr) {
    return Object::make(name, parent)->add<Doer>();
  }
};

TEST_F(Upheaval, AHookRescuesASiblingFromTheSubtreeThatEnds) {
  Ref<Object> parent = Object::make("parent");
  const auto hero = make("hero", parent.get()), saved = make("saved", parent.get());
  // Runs while the parent's subtree is being ended, before saved has had its turn. Once moved to
  // the root, saved must be left out of that end and stay active, yet still be destroyable later.
  hero->destroyed = [&](Component&) { saved->object().setParent(nullptr); };
  parent->destroyNow();
  EXPECT_FALSE(hero);
  ASSERT_TRUE(saved);
  EXPECT_TRUE(saved->isActive());
  saved->object().destroyNow();
  EXPECT_FALSE(saved);
}

TEST_F(Upheaval, NoHookSwitchesOnWhatEnds) {
  const auto doer = make("doer");
  // Starts as true, so the test also fails if the destroyed hook does not run at all.
  bool isActive = true;
  // Switches itself off and on again in the middle of its own end; by the time the destroyed hook
  // runs, that must have had no effect.
  doer->disabled = [](Component& self) {
    self.setEnabled(false);
    self.setEnabled(true);
  };
  doer->destroyed = [&](Component& self) { isActive = self.isActive(); };
  doer->destroyNow();
  EXPECT_FALSE(isActive);
}

TEST_F(Upheaval, AHookMovesASiblingUnderAnInactiveParent) {
  Ref<Object> parent = Object::make("parent"), cellar = Object::make("cellar");
  cellar->setActive(false);
  parent->setActive(false);
  const auto mover = make("mover", parent.get()), moved = make("moved", parent.get());
  // Fires while the parent is switching on its children, of which mover is the first. The walk
  // must then not switch on moved from what it knew beforehand, as its new parent is inactive.
  mover->enabled = [&](Component&) { moved->object().setParent(cellar.get()); };
  parent->setActive(true);
  EXPECT_FALSE(moved->isActive());
}

TEST_F(Upheaval, HooksAddToTheObjectThatIsBeingWalked) {
  const auto doer = make("doer");
  // Ten components and ten children a call are meant to make the lists grow while the engine goes
  // through them. The added Doers have no deeds of their own, so this does not repeat itself
  // without end.
  const auto grow = [](Component& self) {
    for (int i = 0; i < 10; ++i) {
      self.object().add<Doer>();
      Object::make("child", &self.object());
    }
  };
  doer->reparented = doer->moved = grow;
  doer->object().setParent(Object::make("parent").get());
  doer->object().worldMatrix();
  doer->object().setLocalPosition({1, 0, 0});
  // Ten children from the reparented hook and ten from the moved hook. It is a lower bound, so a
  // moved hook that runs more than once is fine.
  EXPECT_GE(doer->object().childCount(), 20u);
}

TEST_F(Upheaval, WhatAHookAddsToAnObjectThatEndsIsEndedToo) {
  int ended = 0;
  const auto count = [&](Component&) { ++ended; };
  const auto doer = make("doer");
  // Two hooks each add a child with a Doer and a Doer on the object itself, so four late ones must
  // have their destroyed hook called before destroyNow() returns.
  doer->disabled = doer->destroyed = [&](Component& self) {
    make("late", &self.object())->destroyed = count;
    self.object().add<Doer>()->destroyed = count;
  };
  doer->object().destroyNow();
  EXPECT_EQ(ended, 4);
}

TEST_F(Upheaval, AnObjectIsClonedIntoItself) {
  Ref<Doer> outer = make("outer"), inner = make("inner", &outer->object());
  outer->mates = {inner, outer};
  // The copy lands inside what is being copied, so the walk must not go on into its own result.
  // The first round copies 2 Doers, the second the 4 that outer holds by then; with the first 2
  // that makes 8.
  for (Object* place : {&outer->object(), &inner->object()}) {
    const Ref<Object> copy = outer->object().clone(place);
    const auto mates = copy->component<Doer>()->mates;
    EXPECT_EQ(mates.at(0), copy->find("inner")->component<Doer>());
    EXPECT_EQ(mates.at(1), copy->component<Doer>());
  }
  EXPECT_EQ(outer->object().componentsInChildren<Doer>().size(), 2u + 2 + 4);
}

TEST_F(Upheaval, TheOldSceneTakesAlongWhatItsHooksLeaveBehind) {
  const auto doer = make("doer");
  // Runs while the old scene is being ended for "Next". The object made here must go with the old
  // scene and not turn up as a root of the new one, and the load asked for here has to wait for
  // the following step.
  doer->destroyed = [&](Component&) {
    make("late");
    engine.scenes.load("Later");
  };
  engine.scenes.load("Next");
  engine.step(0);
  EXPECT_EQ(engine.scenes.active(), "Next");
  EXPECT_TRUE(engine.world.roots().empty());
  engine.step(0);
  EXPECT_EQ(engine.scenes.active(), "Later");
}

TEST_F(Upheaval, UnloadingLeavesAScene) {
  engine.scenes.load("First");
  engine.scenes.load("Extra", Scenes::Mode::added);
  engine.step(0);
  Ref<Object> root = Object::make("root"), leaver = Object::make("leaver", root.get());
  // An object without a parent still belongs to its scene, so unloading "First" must end leaver as
  // well as root.
  leaver->setParent(nullptr);
  engine.scenes.unload("First");
  engine.step(0);
  EXPECT_FALSE(root || leaver);
  EXPECT_EQ(engine.scenes.active(), "Extra");
  Ref<Object> next = Object::make("next");
  engine.scenes.unload("Extra");  // the last one stays
  engine.step(0);
  EXPECT_EQ(engine.scenes.active(), "Extra");
  EXPECT_TRUE(next);
}

TEST_F(Upheaval, ATemplateInsideItselfSpoilsNothingElse) {
  const std::string folder = testing::TempDir() + "/templates-inside";
  // Each snake asks for two more of itself, so without a stop the number would double at each
  // level: 2, 4, 8 and so on.
  writeFile(folder + "/templates/snake.json",
            R"({"children": [{"template": "snake"}, {"template": "snake"}]})");
  writeFile(folder + "/templates/sound.json", R"({"components": [{"is": "Doer"}]})");
  writeFile(folder + "/scenes/mixed.json",
            R"({"objects": [{"template": "snake"}, {"name": "good", "template": "sound"},
                            {"components": [{"is": "Doer", "enabled": "perhaps"}]}]})");
  engine.resources.addFolder(folder);
  engine.scenes.load("mixed");
  engine.step(0);
  ASSERT_TRUE(engine.world.find("good"));
  EXPECT_TRUE(engine.world.find("good")->component<Doer>()->isActive());
  // The scene lists three objects, two of them faulty. Two roots remain and two lines are logged,
  // so each fault is reported once and not at every level.
  EXPECT_EQ(engine.world.roots().size(), 2u);
  EXPECT_EQ(log.size(), 2u);
}

// Adds a content folder and asks for another template from within onCreated(), so the engine's
// records of its content can change while instantiate() is still working with them.
struct Opener : Component {
  // Static, because the component is made from a template and its hook runs before a test could
  // hand the instance anything.
  static inline std::string folder;
  void onCreated() override {
    Engine::get().resources.addFolder(folder);
    Engine::get().templates.exists("another");
  }
};
COMPONENT(Opener, onCreated)

TEST_F(Upheaval, AHookOpensContentWhileItsTemplateIsMade) {
  Opener::folder = testing::TempDir() + "/templates-opener";
  writeFile(Opener::folder + "/templates/rows/opener.json", R"({"components": [{"is": "Opener"}]})");
  engine.resources.addFolder(Opener::folder);
  // The object is named after the last part of the path only.
  EXPECT_EQ(engine.templates.instantiate("rows/opener")->name(), "opener");
}

// --- tasks ---

Task thatWaits(Wait what, int* wentOn) {
  // A task that is ended during this wait leaves wentOn alone, so a count of 0 tells that nothing
  // ran past it.
  co_await what;
  ++*wentOn;
}

TEST_F(Upheaval, AConditionEndsTheObjectOfItsTask) {
  const auto doer = make("doer");
  // Long enough to be kept on the heap rather than inside the string. The condition reads its copy
  // after destroying the object of its own task, so what it captured has to last until the call
  // returns.
  const std::string longName(100, 'x');
  int wentOn = 0;
  doer->run(thatWaits(until([&, longName, self = Ref<Object>(&doer->object())] {
                        self->destroyNow();
                        return longName.size() == 100;
                      }),
                      &wentOn));
  frames(2);
  EXPECT_EQ(wentOn, 0);
}

struct Busy : Component {
  int* covers = nullptr;
  Task work() {
    // Lives in the coroutine's frame and so counts the frames in existence. Its destructor reads
    // the component, which therefore must still be there when the frame is freed.
    struct Cover {
      Busy* self;
      explicit Cover(Busy* self) : self(self) { ++*self->covers; }
      ~Cover() { --*self->covers; }
    } cover(this);
    for (;;) co_await nextFrame();
  }
};

// Its task runs on another object, and still looks at it when it is freed.
TEST_F(Upheaval, ATaskEndsBeforeTheMemoryOfItsComponentGoes) {
  int covers = 0;
  const auto busy = Object::make("busy")->add<Busy>();
  busy->covers = &covers;
  // One task is hosted by another object and one by busy itself. The end of busy must free both
  // frames, though host lives on.
  const Running elsewhere = make("host")->run(busy->work());
  busy->run(busy->work());
  EXPECT_EQ(covers, 2);
  busy->destroy();
  engine.step(0);
  EXPECT_EQ(covers, 0);
  EXPECT_TRUE(elsewhere.done());
}

Task thatFails() {
  // Gives both catchers time to be waiting before the failure comes.
  co_await nextFrame();
  throw std::runtime_error("broken");
}

Task thatCatches(Running other, std::string* caught) {
  try {
    co_await other;
  } catch (const std::exception& error) {
    *caught = error.what();
  }
}

TEST_F(Upheaval, TheFailureOfAStartedTaskReachesAllWhoAwaitIt) {
  std::string first, second;
  const Running failing = engine.tasks.run(thatFails());
  engine.tasks.run(thatCatches(failing, &first));
  engine.tasks.run(thatCatches(failing, &second));
  frames(1);
  // Both received the error, and since somebody awaited the task, nothing went to the log.
  EXPECT_EQ(first + second, "brokenbroken");
  EXPECT_TRUE(log.empty());
}

TEST_F(Upheaval, TasksStopEachOther) {
  int wentOn = 0;
  std::vector<Running> all(3);
  // The first condition to be asked stops all three tasks, its own among them. It then returns
  // true, so a task that was not really stopped would go on and be counted.
  const auto stopAll = [&] {
    for (Running& task : all) task.stop();
    return true;
  };
  for (Running& task : all) task = engine.tasks.run(thatWaits(until(stopAll), &wentOn));
  frames(2);
  EXPECT_EQ(wentOn, 0);
  EXPECT_TRUE(all[0].done() && all[1].done() && all[2].done());
}

// --- the end of the engine ---

struct Late {
  static inline int living = 0;
  Late() { ++living; }
  ~Late() { --living; }
};
struct Last {
  // Asks for a module while the engine is ending its modules. The Late made here must be ended
  // too, which brings living back to 0.
  ~Last() { module<Late>(); }
};

TEST(EndOfTheEngine, EndsWhateverIsStartedMeanwhile) {
  static std::vector<Ref<Object>> outlives;
  int wentOn = 0;
  // The hook gives itself to the object it makes, so each end brings one more object to end. The
  // test finishes only if the engine breaks this chain and still leaves no object behind.
  Deed again = [&](Component&) {  // as a singleton does that is asked for by its own end
    const auto next = Object::make("next")->add<Doer>();
    next->destroyed = again;
    outlives.push_back(&next->object());
    Engine::get().tasks.run(thatWaits(nextFrame(), &wentOn));
  };
  {
    // Inside a block of its own, so that the engine ends before the checks, while wentOn and
    // again, which the hooks use, are still there.
    Engine engine(CONTENT_DIR);
    module<Last>();
    Object::make("first")->add<Doer>()->destroyed = again;
  }
  EXPECT_EQ(Late::living, 0);
  EXPECT_FALSE(outlives.empty());
  // A reference kept past the engine must be empty, not point at an object that is gone.
  for (const auto& object : outlives) EXPECT_FALSE(object);
  outlives.clear();
}

}  // namespace
}  // namespace engine
