/*
 * Checks when single instances are made, found and ended, for three base classes: components made
 * on first use, components that register when they are added, and plain objects that last as long
 * as an engine. The small classes below derive from these bases with themselves as argument.
 * changeScene loads another scene and steps a frame, which shows what outlives a scene.
 * GetOrAddComponent is checked at the end.
 */
#include "core/async/CSingleton.h"
#include "core/async/DontDestoryOnLoadMB.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/KilnbehaviourSingleton.h"
#include "core/async/Singleton.h"
#include "tests/core/async/fixture.h"

namespace {

class Manager : public Singleton<Manager> {
 public:
  int calls = 0;
};
class Eager : public Singleton<Eager> {
 public:
  int calls = 0;
  // Instance must return this very object although it is still being made; making another would
  // call onCreated again, without end.
  void onCreated() override { Eager::Instance()->calls++; }
};
class Registering : public KilnbehaviourSingleton<Registering> {
 public:
  bool isAwake = false;
  void SingletonAwake() override { isAwake = true; }
};
struct Table : CSingleton<Table> {
  int rows = 0;
};

class SingletonTest : public AsyncTest {
 protected:
  void changeScene() {
    engine.scenes.load("another");
    frames(1);
  }
};

TEST_F(SingletonTest, TheFirstCallMakesAManagerThatOutlivesScenes) {
  Ref<Manager> manager = Manager::Instance();
  EXPECT_EQ(manager->name(), "(singleton) " + manager->type().name);
  changeScene();
  EXPECT_TRUE(manager);
  EXPECT_EQ(Manager::Instance(), manager);
  EXPECT_EQ(Eager::Instance()->calls, 1) << "it may ask for itself while it is made";
}

TEST_F(SingletonTest, AManagerThatCameWithASceneGoesWithItForGood) {
  Ref<Manager> placed = Object::make("placed")->add<Manager>();
  Object::make("twin")->add<Manager>();
  // The first one placed is taken as the instance, and its twin is reported as an error.
  EXPECT_EQ(Manager::Instance(), placed);
  EXPECT_THAT(debug.errors, ElementsAre(testing::HasSubstr("more than 1 singleton")));

  changeScene();
  debug.all.clear();
  // Once the instance has gone with its scene, Instance gives an empty Ref and logs why, instead
  // of making a new one.
  EXPECT_FALSE(Manager::Instance());
  EXPECT_THAT(debug.all, ElementsAre(testing::HasSubstr("already destroyed on application quit")));
  EXPECT_THROW(Manager::Instance()->calls++, engine::NullRef);

  // Clears that state, so that the next Instance makes a manager again.
  Manager::UnInstatce();
  EXPECT_TRUE(Manager::Instance());
}

TEST_F(SingletonTest, UnInstatceEndsTheManagerAtOnce) {
  Ref<Manager> old = Manager::Instance();
  Manager::UnInstatce();
  EXPECT_FALSE(old);
  EXPECT_TRUE(Manager::Instance());
}

TEST_F(SingletonTest, ARegisteringManagerToleratesNoSecondOne) {
  Ref<Object> first = Object::make("first"), second = Object::make("second");
  first->add<Registering>();
  second->add<Registering>();
  // Compares addresses, which tells on which of the two objects the instance sits.
  EXPECT_EQ(&Registering::Instance()->transform(), first.get());
  EXPECT_TRUE(Registering::Instance()->isAwake);
  EXPECT_THAT(debug.all, ElementsAre("second is Singleton"));
  changeScene();
  EXPECT_TRUE(first);
  EXPECT_FALSE(second);
}

TEST(CSingletonTest, PlainObjectsStartAfreshWithEachEngine) {
  for (int run = 0; run < 2; ++run) {
    engine::Engine engine(CONTENT_DIR);
    // The old value must be 0 in both runs, so nothing carries over from the former engine; the 1
    // below shows that both calls reach the same object.
    EXPECT_EQ(Table::Instance()->rows++, 0);
    EXPECT_EQ(Table::Instance()->rows, 1);
  }
}

TEST_F(SingletonTest, ComponentsAreAddedOnlyWhereTheyAreMissing) {
  Ref<Object> kept = Object::make("kept");
  auto added = GetOrAddComponent<DontDestoryOnLoadMB>(*kept);
  // Asked through the component this time, it must return the one already there, so the count
  // stays 1.
  EXPECT_EQ(GetOrAddComponent<DontDestoryOnLoadMB>(*added), added);
  EXPECT_EQ(kept->components<Component>().size(), 1u);
  frames(1);
  changeScene();
  EXPECT_TRUE(kept);
}

}  // namespace
