#include "engine/core/layers.h"
#include "engine/system/files.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

// Shared by all components of this file, so that hooks of different objects can be compared in
// their order. The fixture's constructor clears it for every test.
std::vector<std::string> trace;

class Probe : public Component {
 public:
  int number = 0;
  Ref<Probe> twin;
  Ref<Probe> near;
  Maybe<Probe> far;

  void onCreated() override { note("created"); }
  void onEnabled() override { note("enabled"); }
  void onFirstActive() override { note("first"); }
  void onFixedStep() override { note("fixed"); }
  void onStep() override { note("step"); }
  void onLateStep() override { note("late"); }
  void onDisabled() override { note("disabled"); }
  void onDestroyed() override { note("destroyed"); }
  void OnCount(int by) { number += by; }

 private:
  void note(const char* what) { trace.push_back(name() + " " + what); }
};
COMPONENT(Probe, number, twin, near, far, OnCount)

class Early : public Component {
 public:
  // Puts this step before that of Probe, which names no order, even if the Probe was made first.
  static constexpr int stepOrder = -1;
  void onStep() override { trace.push_back("early"); }
};

class LifeCycle : public EngineTest {
 protected:
  LifeCycle() { trace.clear(); }
  using Trace = std::vector<std::string>;
  Trace taken() { return std::exchange(trace, {}); }
};

TEST_F(LifeCycle, HooksComeInOrder) {
  Ref<Object> a = Object::make("a");
  a->add<Probe>();
  EXPECT_EQ(taken(), (Trace{"a created", "a enabled"}));
  // In its first frame the component gets no fixed step, although 0.02 s have passed. From the
  // second frame on, a fixed step comes before the step.
  engine.step(0.02f);
  EXPECT_EQ(taken(), (Trace{"a first", "a step", "a late"}));
  engine.step(0.02f);
  EXPECT_EQ(taken(), (Trace{"a fixed", "a step", "a late"}));
  // Only marks the object. It is still valid, takes part in the coming frame and goes at the end
  // of it.
  a->destroy();
  EXPECT_TRUE(a);
  engine.step(0);
  EXPECT_EQ(taken(), (Trace{"a step", "a late", "a disabled", "a destroyed"}));
  EXPECT_FALSE(a);
  // A reference to something destroyed throws when it is used and does not point at freed memory.
  EXPECT_THROW(a->name(), NullRef);
}

TEST_F(LifeCycle, FirstActiveWaitsForTheFirstActivation) {
  Ref<Object> a = Object::make("a");
  a->add<Probe>();
  // Switched off before the first frame, so onFirstActive has not run. It is put off until a frame
  // finds the object active and is not lost.
  a->setActive(false);
  engine.step(0.02f);
  EXPECT_EQ(taken(), (Trace{"a created", "a enabled", "a disabled"}));
  a->setActive(true);
  engine.step(0);
  EXPECT_EQ(taken(), (Trace{"a enabled", "a first", "a step", "a late"}));
}

TEST_F(LifeCycle, DestroyingAtOnceRunsTheHooksOfTheWholeSubtreeInsideTheCall) {
  Ref<Object> a = Object::make("a"), b = Object::make("b", a.get());
  b->setActive(false);
  // Created runs even on an inactive object, while enabled does not. Without enabled there is no
  // disabled either, so destroying it gives one hook and not two.
  Ref<Probe> probe = b->add<Probe>();  // never active
  a->destroyNow();
  EXPECT_EQ(taken(), (Trace{"b created", "b destroyed"}));
  EXPECT_FALSE(a || b || probe);
}

TEST_F(LifeCycle, StepsFollowTheirOrderAndAScaledClock) {
  Object::make("a")->add<Probe>();
  Object::make("b")->add<Early>();
  // A first frame to get onFirstActive out of the way. Its trace is thrown away.
  engine.step(0);
  taken();
  engine.step(0);
  EXPECT_EQ(taken(), (Trace{"early", "a step", "a late"}));
  // Fixed steps follow the scaled time: 3 * 0.02 = 0.06 s gives three of them, all before the
  // first step of the frame.
  engine.clock.scale = 3;
  engine.step(0.02f);
  EXPECT_EQ(taken(), (Trace{"a fixed", "a fixed", "a fixed", "early", "a step", "a late"}));
}

TEST_F(LifeCycle, AFailingHookIsLoggedAndTheOthersGoOn) {
  struct Failing : Component {
    void onStep() override { throw std::runtime_error("no"); }
  };
  Object::make("a")->add<Failing>();
  Object::make("b")->add<Probe>();
  engine.step(0);
  // One line for the failure, and b still gets its later hooks in the same frame.
  EXPECT_EQ(log.size(), 1u);
  EXPECT_EQ(taken().back(), "b late");
}

TEST_F(LifeCycle, TemplateBindsItsReferences) {
  // A path starts at the component's own object, or at the template's root if it begins with a
  // slash. The root's near is not given and is found by the field's name. far is not given either,
  // but being optional it stays empty although a child of that name exists.
  auto made = engine.templates.assemble(Json::parse(R"({
    "name": "root", "position": [1, 2, 3],
    "components": [{"is": "Probe", "number": 7, "twin": "deep/inner"}],
    "children": [
      {"name": "deep", "active": false, "children": [
        {"name": "inner", "components": [{"is": "Probe", "twin": "/deep"}]},
        {"name": "near", "components": [{"is": "Probe"}]}]},
      {"name": "far", "components": [{"is": "Probe"}]}]})"));
  Ref<Probe> root = made->component<Probe>();
  EXPECT_EQ(root->number, 7);
  EXPECT_EQ(made->localPosition(), Vec3(1, 2, 3));
  EXPECT_EQ(root->twin->name(), "inner");
  EXPECT_EQ(root->near->name(), "near");  // by its name
  EXPECT_FALSE(root->far);                // optional, and not named
  // All components are created before one is enabled, so onEnabled can rely on the whole tree.
  // inner and near lie under an inactive object and are not enabled.
  EXPECT_EQ(taken(), (Trace{"root created", "inner created", "near created", "far created", "root enabled",
                            "far enabled"}));

  Ref<Object> copy = made->clone();
  Ref<Probe> copied = copy->component<Probe>();
  EXPECT_EQ(copied->number, 7);
  // References within the tree are bound anew in a clone. Otherwise the copy would work on the
  // original's twin.
  EXPECT_TRUE(copied->twin->object().isWithin(*copy));
}

TEST_F(LifeCycle, ATemplateChangesTheOneItStartsAs) {
  const std::string folder = testing::TempDir() + "/templates-test";
  writeFile(
      folder + "/templates/row.json",
      R"({"components": [{"is": "Probe", "number": 1}], "children": [{"name": "inner", "components": [{"is": "Probe"}]}]})");
  engine.resources.addFolder(folder);
  // A component of the same type, or a child of the same name, changes what the template brought
  // along. What has no match is added: inner is moved, and the two called new both come in, which
  // makes three children.
  auto made = engine.templates.assemble(Json::parse(R"({
    "template": "row", "name": "mine", "components": [{"is": "Probe", "number": 2}],
    "children": [{"name": "inner", "position": [5, 0, 0]}, {"name": "new"}, {"name": "new"}]})"));
  EXPECT_EQ(made->components<Probe>().size(), 1u);
  EXPECT_EQ(made->component<Probe>()->number, 2);
  EXPECT_EQ(made->childCount(), 3u);
  EXPECT_EQ(made->find("inner")->localPosition().x, 5);
}

struct Pick : Component {
  std::vector<Ref<Probe>> probes;
  Ref<Object> top;
};
COMPONENT(Pick, probes, top)

TEST_F(LifeCycle, AReferenceNamesOneOfSeveralComponentsAndStartsAtItsOwnTemplate) {
  const std::string folder = testing::TempDir() + "/references-test";
  // "#2" means the second component of the wanted type on that object. The three paths thus lead
  // to the numbers 1, 2 and 2.
  writeFile(folder + "/templates/inner.json", R"({"children": [{"name": "button", "components": [
    {"is": "Probe", "number": 1}, {"is": "Probe", "number": 2},
    {"is": "Pick", "probes": [".", ".#2", "/button#2"], "top": "/"}]}]})");
  engine.resources.addFolder(folder);
  // A leading slash means the root of the template in which the line is written. In inner.json
  // that is the object here called a or b. In this outer text it is outer, so "/a" leads from b's
  // button to the neighbour.
  const auto made = engine.templates.assemble(Json::parse(R"({"name": "outer", "children": [
    {"template": "inner", "name": "a"},
    {"template": "inner", "name": "b", "children": [{"name": "button", "components": [{"is": "Pick", "top": "/a"}]}]}
  ]})"));
  const auto pick = made->find("a/button")->component<Pick>();
  std::string numbers;
  for (const auto& probe : pick->probes) numbers += std::to_string(probe->number);
  EXPECT_EQ(numbers, "122");
  EXPECT_EQ(pick->top->name(), "a");
  EXPECT_EQ(made->find("b/button")->component<Pick>()->top->name(), "a");  // the outer template's line
  EXPECT_TRUE(log.empty());
}

TEST_F(LifeCycle, WhatIsWrongInATemplateIsNamedWithFileAndPlace) {
  const std::string folder = testing::TempDir() + "/mistakes-test";
  // Each template goes with the line it must leave in the log. An empty text means that no
  // complaint is expected, as for "..", which leads out of the template to a parent that this file
  // cannot know.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"name": "a", "components": [{"is": "Probe", "twin": ".."}]})", ""},  // it may have one, elsewhere
      {R"({"name": "a", "postion": [1, 2, 3]})", "template wrong, a: objects have no setting postion"},
      {R"({"name": "a", "children": [{"name": "b", "components": [{"is": "Probe", "twin": "../c"}]}]})",
       "template wrong, a/b, Probe.twin: there is none at \"../c\""},
      {R"({"name": "a", "components": [{"is": "Probe"}, {"is": "Probe", "twin": ".#3"}]})",
       "template wrong, a, Probe.twin: there is none at \".#3\""},
      {R"({"name": "a", "components": [{"is": "Probe", "nummer": 3}]})",
       "template wrong, a, Probe.nummer: there is no such setting"},
      {R"({"name": "a", "components": [{"is": "Prob"}]})", "template wrong, a: there is no component Prob"},
      {R"({"name": "a", "children": [{"name": "b", "layer": "Up"}]})",
       "not made: template wrong, a/b: there is no layer \"Up\""},
  };
  for (const auto& [text, complaint] : cases) {
    writeFile(folder + "/templates/wrong.json", text);
    engine.resources.addFolder(folder);
    engine.templates.instantiate("wrong");
    // The exchange empties the log, so that each case is judged by its own complaint.
    EXPECT_EQ(std::exchange(log, {}), *complaint ? Trace{complaint} : Trace{});
  }
}

TEST_F(LifeCycle, WhatIsShownAgainIsActiveAllThroughBeforeAHookRuns) {
  struct Opener : Component {
    Ref<Object> below;
    void onEnabled() override { trace.push_back(below && below->isActive() ? "below is active" : "not yet"); }
  };
  const auto panel = Object::make("panel"), below = Object::make("below", panel.get());
  // Set after add, when onEnabled has already run once with nothing below. That first trace is
  // dropped before the part that counts.
  panel->add<Opener>()->below = below;
  below->add<Probe>();
  taken();
  panel->setActive(false);
  panel->setActive(true);
  // The whole subtree is marked active first, and then the hooks run from the top down. Opener has
  // no hook for being disabled, so below alone reports it.
  EXPECT_EQ(taken(), (Trace{"below disabled", "below is active", "below enabled"}));
}

TEST_F(LifeCycle, WhatALateStepOpensBeginsBeforeItIsDrawn) {
  struct Late : Component {
    void onLateStep() override {
      // Without this check, another object would be opened in every frame.
      if (object().childCount() == 0) Object::make("opened", &object())->add<Probe>();
    }
  };
  const auto timer = Object::make("timer");
  timer->add<Late>();
  engine.during(Phase::draw).add(timer.get(), [] { trace.push_back("drawn"); });
  engine.step(0.02f);
  // The new object gets its first hook before drawing, but no step or late step in the frame in
  // which it was made.
  EXPECT_EQ(taken(), (Trace{"opened created", "opened enabled", "opened first", "drawn"}));
}

struct Named : Component {
  enum class Shape { round, square };
  Shape shape = Shape::round;
  LayerMask seen;
};
COMPONENT(Named, shape, seen)

TEST_F(LifeCycle, TemplatesSayNamesInPlaceOfNumbers) {
  // Names stand for enum values and layers, and a list of layer names becomes a mask. The child
  // says nothing of a layer and takes that of its parent.
  const auto made = engine.templates.assemble(Json::parse(R"({
    "layer": "UI", "components": [{"is": "Named", "shape": "square", "seen": ["Default", "UI"]}],
    "children": [{"name": "deep"}]})"));
  EXPECT_EQ(made->component<Named>()->shape, Named::Shape::square);
  // The two names set the bits 0 and 5: 1 + 32 = 33.
  EXPECT_EQ(made->component<Named>()->seen, 0b100001u);
  EXPECT_EQ(layerName(made->find("deep")->layer), "UI");
  EXPECT_TRUE(log.empty());
  engine.templates.assemble(
      Json::parse(R"({"components": [{"is": "Named", "shape": "flat", "seen": ["?"]}]})"));
  // Each wrong name gets a line of its own. The first does not keep the second from being looked
  // at.
  EXPECT_EQ(log.size(), 2u);
  // Plain numbers are taken as well if the enum has them. 2 has no value, so the shape keeps its
  // default, round, and the log gets one line.
  for (const auto& [number, shape] :
       {std::pair{"0", Named::Shape::round}, {"1", Named::Shape::square}, {"2", Named::Shape::round}}) {
    log.clear();
    const Json json =
        Json::parse(std::string(R"({"components": [{"is": "Named", "shape": )") + number + "}]}");
    EXPECT_EQ(engine.templates.assemble(json)->component<Named>()->shape, shape);
    EXPECT_EQ(log.size(), number == std::string("2")) << "there is no such value";
  }
}

TEST_F(LifeCycle, TemplatesThatDoubleEachOtherAreGivenUp) {
  const std::string folder = testing::TempDir() + "/templates-doubling";
  std::string next = "{}";
  // Written from the innermost outwards: double30 is empty, and each one before it holds the next
  // twice. In full, double0 would need 2^31 - 1 objects, so the making must stop long before that.
  for (int i = 30; i >= 0; --i) {
    const std::string name = "double" + std::to_string(i), child = R"({"template": ")" + name + R"("})";
    writeFile(folder + "/templates/" + name + ".json", next);
    next = R"({"children": [)" + child + ", " + child + "]}";
  }
  engine.resources.addFolder(folder);
  const auto made = engine.templates.instantiate("double0");
  EXPECT_TRUE(made->isStandIn());
  EXPECT_EQ(made->childCount(), 0u);
  // One complaint for the whole tree and not one for each branch that was cut off.
  EXPECT_EQ(log.size(), 1u);
}

TEST_F(LifeCycle, ABrokenTemplateLeavesNothingHalfMade) {
  const std::string folder = testing::TempDir() + "/templates-broken";
  writeFile(folder + "/templates/broken.json",
            R"({"children": [{"components": [{"is": "Probe"}]}, {"name": "bad", "layer": "Nowhere"}]})");
  engine.resources.addFolder(folder);
  const auto parent = Object::make("parent");
  const auto made = engine.templates.instantiate("broken", parent.get());
  EXPECT_TRUE(made->isStandIn());
  EXPECT_EQ(parent->childCount(), 1u);
  // The child with the Probe stands before the bad one, yet not even its created hook has run.
  // Nobody gets to see a tree that is then given up.
  EXPECT_EQ(taken(), Trace{});
  EXPECT_EQ(log.size(), 1u);
}

TEST_F(LifeCycle, OperationsAreCalledByName) {
  Ref<Object> a = Object::make("a");
  Ref<Probe> probe = a->add<Probe>();
  // The answer is the number of components that took the call. The argument comes as JSON and is
  // turned into the method's int.
  EXPECT_EQ(a->send("OnCount", Json(3)), 1);
  EXPECT_EQ(a->send("OnNothing"), 0);
  EXPECT_EQ(probe->number, 3);
}

struct Screen : Component {
  Ref<Probe> title;
  Ref<Screen> inner;
  Maybe<Probe> extra;
};
COMPONENT(Screen, title, inner, extra)

TEST_F(LifeCycle, AMissingTemplateGivesAStandIn) {
  Ref<Object> made = engine.templates.instantiate("screens/NoSuchScreen");
  EXPECT_EQ(made->name(), "NoSuchScreen");
  Ref<Screen> screen = made->component<Screen>();
  EXPECT_EQ(screen->title->name(), "title");
  EXPECT_FALSE(screen->inner);  // never a type inside itself
  EXPECT_FALSE(screen->extra);
  EXPECT_EQ(made->component<Screen>(), screen);
}

TEST_F(LifeCycle, TheOldSceneIsGoneBeforeTheNewOneStarts) {
  Ref<Object> old = Object::make("old"), kept = Object::make("kept");
  old->add<Probe>();
  kept->surviveSceneChange();
  auto load = engine.scenes.load("NoSuchScene");
  // The change waits for the next step, so whoever calls load can go on using the old scene's
  // objects until then.
  EXPECT_FALSE(load.done());
  EXPECT_TRUE(old);
  engine.step(0);
  EXPECT_TRUE(load.done());
  EXPECT_FALSE(old);
  EXPECT_TRUE(kept);
  EXPECT_EQ(engine.scenes.active(), "NoSuchScene");

  Ref<Object> stays = Object::make("stays");
  // An added scene leaves the objects of the current one alone, so stays needs no
  // surviveSceneChange.
  engine.scenes.load("Extra", Scenes::Mode::added);
  engine.step(0);
  EXPECT_TRUE(stays);
  EXPECT_TRUE(engine.scenes.isLoaded("Extra"));
}

TEST_F(LifeCycle, ABrokenAddedSceneTakesNothingAlong) {
  const std::string folder = testing::TempDir() + "/scenes-test";
  writeFile(folder + "/scenes/Broken.json", "{");
  engine.resources.addFolder(folder);
  engine.scenes.load("Home");
  // Asked for in the same frame as Home, so both are dealt with in one step, and the failure of
  // the second must not undo the first.
  engine.scenes.load("Broken", Scenes::Mode::added);
  engine.step(0);
  EXPECT_EQ(engine.scenes.active(), "Home");
  // Made after the failed load. If it were counted as part of Broken, the unload below would
  // destroy it.
  Ref<Object> later = Object::make("later");
  engine.scenes.unload("Broken");
  engine.step(0);
  EXPECT_TRUE(later);
}

TEST_F(LifeCycle, PlaceFollowsTheParent) {
  Ref<Object> parent = Object::make("parent"), child = Object::make("child", parent.get());
  parent->setLocalPosition({10, 0, 0});
  parent->setLocalScale({2, 2, 2});
  parent->setLocalAngles({0, 90, 0});
  child->setLocalPosition({0, 0, 1});
  // The scale turns (0, 0, 1) into (0, 0, 2), the turn of 90 degrees about y makes that (2, 0, 0),
  // and the parent's place adds 10.
  EXPECT_LT(length(child->position() - Vec3(12, 0, 0)), 1e-4f);
  // By default the child keeps its place in the world, so its local values take over what the
  // parent gave: the position 12 and the scale 2.
  child->setParent(nullptr);
  EXPECT_LT(length(child->localPosition() - Vec3(12, 0, 0)), 1e-4f);
  EXPECT_LT(length(child->localScale() - Vec3(2)), 1e-4f);
  // Here the local numbers stay and the place in the world changes: (12, 0, 0) is now read in the
  // parent's space and leads to (10, 0, -24).
  child->setParent(parent.get(), Object::Keep::local);
  EXPECT_LT(length(child->position() - parent->toWorld({12, 0, 0})), 1e-4f);
}

}  // namespace
}  // namespace engine
