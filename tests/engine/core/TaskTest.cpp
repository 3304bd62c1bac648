/*
 * Runs coroutine tasks on an engine that is stepped by hand and checks in which frame they go on,
 * fail or are ended. Actor's tasks write lines such as "2 child ends" into the fixture's trace,
 * the number being the frame. run() carries a task to its first wait at once, so lines of frame 0
 * appear before any step; frames() brings the later ones.
 */
#include "engine/core/Engine.h"
#include "engine/core/Task.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

// Writes down what happens and when; its tasks are member functions, so they end with it.
class Actor : public Component {
 public:
  // Borrowed from the fixture. make() sets it before a task can start, since note() follows it
  // unchecked.
  std::vector<std::string>* trace = nullptr;

  void note(const std::string& what) {
    trace->push_back(std::to_string(Engine::get().clock.frame) + " " + what);
  }
  Task child(int frames) {
    note("child starts");
    for (int i = 0; i < frames; ++i) co_await nextFrame();
    note("child ends");
  }
  Task parent(int frames) {
    note("parent starts");
    co_await child(frames);
    note("parent goes on");
    co_await seconds(0.3f);
    note("parent ends");
  }
  Task failing() {
    co_await nextFrame();
    throw std::runtime_error("broken");
  }
  Task catching() {
    try {
      co_await failing();
    } catch (const std::runtime_error& error) {
      note(error.what());
    }
  }
  // The coroutine destroys its own object while it is running. It still gets as far as the next
  // co_await and is ended there, so the last note stays unwritten.
  Task endsItself() {
    object().destroyNow();
    note("still running");
    co_await nextFrame();
    note("never");
  }
  Task waitsFor(Running other) {
    co_await other;
    note("other is over");
  }
};

class Tasks_ : public EngineTest {
 protected:
  std::vector<std::string> trace;
  // Made after the engine of the base class and after trace, and let go before both.
  Ref<Actor> actor = make();
  Ref<Actor> make() {
    Ref<Actor> made = Object::make("actor")->add<Actor>();
    made->trace = &trace;
    return made;
  }
  using Trace = std::vector<std::string>;
};

TEST_F(Tasks_, ParentGoesOnInTheFrameInWhichItsChildEnds) {
  actor->run(actor->parent(2));
  EXPECT_EQ(trace, (Trace{"0 parent starts", "0 child starts"}));
  // Two waits end the child in frame 2; 0.3 seconds at 0.1 a frame then take three more, which
  // makes 5.
  frames(5, 0.1f);
  EXPECT_EQ(trace, (Trace{"0 parent starts", "0 child starts", "2 child ends", "2 parent goes on",
                          "5 parent ends"}));
}

TEST_F(Tasks_, ChildThatNeverWaitsDoesNotCostAFrame) {
  actor->run(actor->parent(0));
  EXPECT_EQ(trace.back(), "0 parent goes on");
}

TEST_F(Tasks_, FailurePassesToWhoeverAwaitsAndIsLoggedOtherwise) {
  actor->run(actor->catching());
  frames(1);
  EXPECT_EQ(trace, Trace{"1 broken"});
  EXPECT_TRUE(log.empty());
  // The same failure with nobody awaiting it: it goes to the log, and the child beside it still
  // ends in frame 2.
  actor->run(actor->failing());
  actor->run(actor->child(1));
  frames(1);
  EXPECT_EQ(log, Trace{"task: broken"});
  EXPECT_EQ(trace.back(), "2 child ends");  // the others go on
}

TEST_F(Tasks_, EndWithTheirObject) {
  Ref<Actor> other = make();
  struct Case {
    const char* what;
    std::function<void()> end;
  } cases[] = {{"switched off and on again",
                [&] {
                  other->object().setActive(false);
                  other->object().setActive(true);
                }},
               {"destroyed", [&] { other->object().destroyNow(); }}};
  // Destroying comes last because it leaves no object for a further case. The one line expected is
  // "child starts", written by run() itself.
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    trace.clear();
    other->run(other->child(2));
    c.end();
    frames(3);
    EXPECT_EQ(trace.size(), 1u);
  }
}

TEST_F(Tasks_, EndWithTheObjectWhoseMemberFunctionTheyAre) {
  Ref<Actor> other = make();
  // The task is run by actor, but its code uses other as this, so it has to end with either of
  // them.
  Running hosted = actor->run(other->child(1));
  other->object().destroyNow();
  frames(2);
  EXPECT_TRUE(hosted.done());
  EXPECT_EQ(trace, Trace{"0 child starts"});
}

TEST_F(Tasks_, ATaskThatDestroysItsObjectStopsAtItsNextWait) {
  actor->run(actor->endsItself());
  frames(2);
  EXPECT_EQ(trace, Trace{"0 still running"});
}

TEST_F(Tasks_, AwaitAStartedTask) {
  Running first = actor->run(actor->child(2));
  actor->run(actor->waitsFor(first));
  frames(3);
  EXPECT_EQ(trace, (Trace{"0 child starts", "2 child ends", "2 other is over"}));
}

TEST_F(Tasks_, WaitsAnswerToTheirOwnClock) {
  Clock& clock = engine.clock;
  auto wait = [](Wait what, int* ended) -> Task {
    co_await what;
    *ended = static_cast<int>(Engine::get().clock.frame);
  };
  int game = 0, real = 0, condition = 0, frameEnd = 0;
  // Game time now advances 0.05 seconds a frame, so 0.2 seconds take 4 frames, while real time
  // needs 2. The condition holds from frame 3, and the end of frame 1 is the first one after the
  // start.
  clock.scale = 0.5f;
  engine.tasks.run(wait(seconds(0.2f), &game));
  engine.tasks.run(wait(realSeconds(0.2f), &real));
  engine.tasks.run(wait(until([&] { return clock.frame >= 3; }), &condition));
  engine.tasks.run(wait(endOfFrame(), &frameEnd));
  frames(6, 0.1f);
  EXPECT_EQ(game, 4);
  EXPECT_EQ(real, 2);
  EXPECT_EQ(condition, 3);
  EXPECT_EQ(frameEnd, 1);
}

}  // namespace
}  // namespace engine
