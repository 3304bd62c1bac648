/*
 * Checks which types a Payload can be taken as when a callback asks for one, and that the end of
 * an engine releases a route that still waits. The helper takes turns the invalid_argument of
 * payloadAs into false, so a refused type and a different value look alike to the tests. Tests
 * that need scene objects or frames make their own engine.
 */
#include "core/async/DontDestoryOnLoadMB.h"
#include "core/async/SelectiveLinkCallback.h"
#include "tests/core/async/fixture.h"

namespace {

enum class Button : int { ok = 3 };

// Whether a callback that expects a T takes the value.
template <class T>
bool takes(Payload payload, const T& expected) {
  try {
    return payloadAs<T>(payload.value) == expected;
  } catch (const std::invalid_argument&) {
    return false;
  }
}

TEST(Payload, NumbersAndFlagsAreTakenOnlyAsWhatTheyAre) {
  EXPECT_TRUE(takes<int>(7, 7));
  // Numbers are not converted between types: the int 7 is refused as int64_t, and the double 7.0
  // as float.
  EXPECT_FALSE(takes<int64_t>(7, 7));
  EXPECT_FALSE(takes<float>(7.0, 7.0f));
  EXPECT_FALSE(takes<bool>(1, true));
  EXPECT_TRUE(takes<Button>(3, Button::ok));
  EXPECT_TRUE(takes<Button>(Button::ok, Button::ok));
}

TEST(Payload, NothingIsAnEmptyAnythingButNoNumber) {
  for (const Payload& nothing : {Payload(), Payload(nullptr), Payload(Text())}) {
    EXPECT_FALSE(takes<int>(nothing, 0));
    EXPECT_FALSE(takes<bool>(nothing, false));
    EXPECT_TRUE(takes<std::string>(nothing, ""));
    EXPECT_TRUE(takes<Ptr<int>>(nothing, nullptr));
    EXPECT_TRUE(takes<Ref<Object>>(nothing, nullptr));
    EXPECT_TRUE(takes<std::vector<int>>(nothing, {}));
    Payload copy = nothing;
    // As std::string nothing reads as "", but as Text it stays null.
    EXPECT_TRUE(payloadAs<Text>(copy.value).isNull());
  }
}

TEST(Payload, SceneObjectsAreTakenAsAnyClassThatTheyAreOf) {
  engine::Engine engine(CONTENT_DIR);
  Ref<Object> object = Object::make("screen");
  const Ref<DontDestoryOnLoadMB> screen = object->add<DontDestoryOnLoadMB>();
  const Payload asBase = Ref<Component>(screen), asPointer = screen.get();
  EXPECT_TRUE(takes(asBase, screen));
  EXPECT_TRUE(takes(asPointer, Ref<Component>(screen)));
  EXPECT_FALSE(takes(asBase, Ref<Object>()));
  EXPECT_FALSE(takes(7, Ref<Object>()));
  // The payload outlives its component: from here on it counts as nothing, so it passes even as an
  // empty Ref of a class that was refused above.
  object->destroyNow();
  EXPECT_TRUE(takes(asBase, Ref<Object>())) << "nothing is left of it";
}

TEST(Payload, TextsOfAllKindsAreOne) {
  for (const Payload& text :
       {Payload("a"), Payload(std::string("a")), Payload(std::string_view("a")), Payload(Text("a"))}) {
    EXPECT_TRUE(takes<std::string>(text, "a"));
    EXPECT_TRUE(takes<Text>(text, "a"));
  }
}

// A route waits for work that never ends, and the work holds the router: a circle that only the end breaks.
TEST(EngineEnd, LetsGoWhatStillWaits) {
  auto token = std::make_shared<int>();
  {
    engine::Engine engine(CONTENT_DIR);
    auto router = SLCB<std::string>::make();
    router->SetRoute_Safe("ask", LinkCallBack::FromCB([token] { return LCB::make(); }))->finishSetRoute();
    router->Trigger("ask");
    for (int i = 0; i < 5; ++i) engine.step(0.02f);
    router = nullptr;
    // One count is the test's own, the other the copy in the route, which lives on although the
    // router's handle was given up.
    EXPECT_EQ(token.use_count(), 2);
  }
  EXPECT_EQ(token.use_count(), 1);
}

}  // namespace
