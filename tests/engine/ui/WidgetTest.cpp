// Widgets under a player's finger: a screen of its own, touched in pixels, stepped by hand.
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/system/files.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/Button.h"
#include "engine/ui/DragObject.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/OverPoint.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchEvents.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Viewport.h"
#include "engine/ui/WidgetCollider.h"
#include "engine/ui/widgetTweens.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "tests/engine/core/fixture.h"

#include <filesystem>

namespace engine {
namespace {

// Widgets are built in code on a screen of 1136 by 640 and driven through the same Input that the
// engine reads. The constructor sets up a root with a panel and a camera that takes touches; tests
// hang widgets below the root with widget(). The helpers press, move and release hand one event to
// Input and then step the engine once, so each event gets a frame of its own. Tests that need
// several events in one frame call input directly and step afterwards. Results are read from
// callbacks, from positions and sizes, or from the draw counters.
class Widgets : public EngineTest {
 protected:
  Input& input = module<Input>();
  Ref<Object> root = Object::make("UI Root");
  Ref<Panel> panel;

  Widgets() {
    module<Stage>();
    module<Screen>().resize(1136, 640);  // one pixel is one UI unit
    root->add<UiRoot>();
    panel = root->add<Panel>();
    auto camera = Object::make("Camera", root.get())->add<Camera>();
    // The camera looks along positive z, so widgets at z 0 lie ten units in front of it.
    camera->object().setPosition({0, 0, -10});
    camera->orthographic = true;
    camera->takesTouches = true;
  }

  // A widget of its own at a place counted from the middle of the screen.
  template <class T = Sprite>
  Ref<T> widget(const std::string& name, Vec2 at, int width, int height, Object* parent = nullptr) {
    // Without a parent the root is taken, whose origin is the middle of the screen. With one, the
    // place is local to that parent and its scale applies.
    Ref<Object> object = Object::make(name, parent ? parent : root.get());
    object->setLocalPosition({at, 0});
    Ref<T> made = object->add<T>();
    made->resize(width, height);
    return made;
  }
  // Half the screen is added: (10, 10) from the middle is pixel (578, 330). This holds only while
  // the screen is 1136 by 640, so it does not fit after a test has resized it.
  static Vec2 pixel(Vec2 fromMiddle) { return fromMiddle + Vec2(568, 320); }
  void press(Vec2 at, int id = 0) {
    input.press(id, pixel(at));
    engine.step(0.02f);
  }
  void move(Vec2 at, int id = 0) {
    input.move(id, pixel(at));
    engine.step(0.02f);
  }
  // No place is given: the finger lifts where it was last seen.
  void release(int id = 0) {
    input.release(id);
    engine.step(0.02f);
  }
  void click(Vec2 at) {
    press(at);
    release();
  }
};

TEST_F(Widgets, ATouchGoesToWhatIsDrawnOnTop) {
  std::string clicked;
  auto button = [&](const std::string& name, int depth, Object* parent) {
    auto face = widget(name, {0, 0}, 100, 100, parent);
    face->depth = depth;
    face->object().add<WidgetCollider>();
    // The name is captured by value, since the parameter is gone by the time of the click, while
    // the text collected is shared by reference.
    face->object().add<Button>()->clicked.add(face.get(), [&clicked, name] { clicked += name; });
    return face;
  };
  auto low = button("low", 1, nullptr);
  auto high = button("high", 2, nullptr);
  click({10, 10});
  Ref<Object> upper = Object::make("upper", root.get());
  // A panel's depth outweighs the depths of widgets: the one below has depth 0 and still covers
  // the one with depth 2 on the root's panel.
  upper->add<Panel>()->depth = 1;
  auto above = button("above", 0, upper.get());
  click({10, 10});
  above->setAlpha(0);  // cannot be seen, cannot be touched
  click({10, 10});
  high->component<Button>()->setEnabled(false);  // catches the touch, answers nothing
  click({10, 10});
  high->object().setActive(false);
  click({10, 10});
  click({60, 10});  // beside them
  // Of six clicks four are answered: high by its depth, above by its panel, high again once above
  // is transparent, and low once high is inactive. The disabled button swallows the fourth, and x
  // = 60 lies past the half width of 50.
  EXPECT_EQ(clicked, "highabovehighlow");
}

TEST_F(Widgets, APressBecomesAClickADragOrALongPress) {
  auto face = widget("face", {0, 0}, 200, 200);
  face->object().add<WidgetCollider>();
  TouchEvents& events = TouchEvents::of(face->object());
  std::string heard;
  events.pressed.add(&events, [&](bool down) { heard += down ? "press " : "release "; });
  events.clicked.add(&events, [&] { heard += "click "; });
  events.doubleClicked.add(&events, [&] { heard += "double "; });
  events.longPressed.add(&events, [&] { heard += "long "; });
  events.hovered.add(&events, [&](bool over) { heard += over ? "over " : "away "; });
  events.dragStarted.add(&events, [&] { heard += "start "; });
  // Only the horizontal part is written, cut to a whole number.
  events.dragged.add(&events, [&](Vec2 by) { heard += std::to_string(static_cast<int>(by.x)) + " "; });
  events.dragEnded.add(&events, [&] { heard += "end "; });
  // Hands over what was heard and empties it, so each expectation sees only the events since the
  // last one.
  auto taken = [&] { return std::exchange(heard, ""); };

  click({0, 0});
  EXPECT_EQ(taken(), "press release click ");
  click({0, 0});
  // The second click follows soon enough to count as double, and it still reports a plain click
  // first.
  EXPECT_EQ(taken(), "press release click double ");
  press({0, 0});
  move({5, 0});  // not yet a drag
  move({25, 0});
  move({300, 0});  // beyond its edge
  release();
  // The drag starts at the second move and its first step is 25 - 5 = 20, so the 5 units before it
  // are left out. The next is 300 - 25 = 275, heard although the finger has left the widget. A
  // drag ends without a click.
  EXPECT_EQ(taken(), "press start 20 275 release end ");
  press({0, 0});
  engine.step(1.5f);
  release();
  // The long press is told while the finger is still down, and it uses up the click.
  EXPECT_EQ(taken(), "press long release ");
  // Whether a long hold still clicks depends on there being a listener for long presses, so the
  // list is emptied before the next hold.
  events.longPressed.clear();
  press({0, 0});
  frames(100);  // nobody minds: it is a slow tap
  release();
  EXPECT_EQ(taken(), "press release click ");
  // Time passes here so that the next tap is not taken for the second half of a double click.
  frames(20);
  input.press(0, pixel({0, 0}));
  input.release(0);  // within one frame: no phase is lost
  frames(2);
  EXPECT_EQ(taken(), "press release click ");
  input.move(Input::mouse, pixel({0, 0}));  // a finger hovers over nothing
  engine.step(0.02f);
  EXPECT_EQ(taken(), "over ");
}

// The move comes after the release but before the frame. If it replaced the release, the touch
// would stay in the list for good; one more frame must leave the list empty.
TEST_F(Widgets, AMouseThatMovesOnAtOnceHasStillLetGo) {
  press({0, 0}, Input::mouse);
  input.release(Input::mouse);
  input.move(Input::mouse, pixel({30, 0}));  // within the same frame
  engine.step(0.02f);
  frames(1);
  EXPECT_TRUE(input.touches().empty());
}

TEST_F(Widgets, FixedStepsSeeEachPhaseOnce) {
  struct Poller : Component {
    std::string seen;
    void onFixedStep() override {
      // The phase is used as an index into the four letters, so its values must stay 0 to 3 in
      // this order.
      for (const Touch& touch : module<Input>().touches()) seen += "bmhe"[touch.phase];
    }
  };
  auto poller = Object::make("poller")->add<Poller>();
  frames(2);
  press({0, 0});                 // a step in each frame
  for (int i = 0; i < 4; ++i) {  // none in most frames
    input.move(0, pixel({static_cast<float>(i), 0}));
    // Four of these frames last 0.016 s together, less than the 0.02 s that gives one fixed step.
    engine.step(0.004f);
  }
  input.release(0);
  engine.step(0.06f);  // three in one
  // Several moves between steps melt into one m, and the three steps of the last frame see the
  // release once, not three times.
  EXPECT_EQ(poller->seen, "bme");

  engine.clock.scale = 0;  // a pause, with taps on its menu
  for (int i = 0; i < 3; ++i) {
    press({0, 0});
    release();
  }
  engine.clock.scale = 1;
  frames(9);
  // No fixed step ran during the pause, and the three taps made in it are not played back once
  // time goes on.
  EXPECT_EQ(poller->seen, "bme");
}

TEST_F(Widgets, OnlyWhatChangedIsSentAgain) {
  std::vector<Ref<Label>> labels;
  for (int i = 0; i < 50; ++i) {
    labels.push_back(widget<Label>("label", {0, i * 10.0f - 250}, 100, 20));
    labels.back()->text = "Number " + std::to_string(i);
  }
  frames(2);
  // Clears the counters, runs one frame and returns a copy of them, so each call measures exactly
  // one frame.
  auto frame = [&] {
    drawCount() = {};
    engine.step(0.02f);
    return drawCount();
  };
  EXPECT_EQ(frame().uploadedBytes, 0u);
  // All fifty labels go out in a single draw call.
  EXPECT_EQ(frame().calls, 1);
  labels[3]->text = "Number X";
  // The cost of one changed label is the measure for the checks below.
  const size_t one = frame().uploadedBytes;
  EXPECT_GT(one, 0u);
  labels[3]->text = "Number Y";
  labels[4]->text = "Number Z";
  EXPECT_LE(frame().uploadedBytes, 2 * one);
  root->setLocalPosition({30, 0, 0});  // the whole panel
  panel->opacity = 0.5f;
  // Moving the root or fading the panel must not touch the labels' own data, or every moving
  // window would send all its text again.
  EXPECT_EQ(frame().uploadedBytes, 0u);
  module<Screen>().resize(2272, 1280);  // on finer pixels, texts are drawn anew
  // All fifty labels are due again; asking for more than forty leaves room for texts of differing
  // cost.
  EXPECT_GT(frame().uploadedBytes, 40 * one);
}

TEST_F(Widgets, ScrollViewFollowsTheFingerAndSpringsBack) {
  Ref<Object> window = Object::make("window", root.get());
  auto clip = window->add<Panel>();
  clip->clipping = Panel::Clipping::soft;
  // Given as centre and size, so the window reaches from -100 to 100 each way.
  clip->region = {0, 0, 200, 200};
  auto view = window->add<ScrollView>();
  view->movement = ScrollView::Movement::vertical;
  auto content = widget("content", {0, 0}, 200, 600, window.get());
  content->object().add<WidgetCollider>();
  content->object().add<ScrollDrag>();
  engine.step(0.02f);
  view->resetPosition();
  // The content is 600 high around 0, so its top is at 300. Bringing that to the window's top at
  // 100 takes a shift of 100 - 300 = -200.
  EXPECT_FLOAT_EQ(window->localPosition().y, -200);  // the content's top at the window's
  // The clip moves against the object to stay put on the screen: its lower edge goes from -100 to
  // -100 + 200 = 100.
  EXPECT_FLOAT_EQ(clip->clipRect().y, 100);

  press({0, 0});
  move({0, 20});
  move({0, 70});
  // The drag begins at 20, and only 70 - 20 = 50 is added to -200.
  EXPECT_FLOAT_EQ(window->localPosition().y, -150);  // the way before the drag began does not count
  release();
  frames(300);
  EXPECT_GT(window->localPosition().y, -150);  // momentum
  const float rest = window->localPosition().y;

  press({0, 0});
  move({0, -20});
  // Twenty steps of 30 pull the content down by far more than was scrolled before, so the edge is
  // surely passed.
  for (int i = 1; i <= 20; ++i) move({0, -20 - i * 30.0f});
  EXPECT_LT(window->localPosition().y, -200);  // dragged beyond the edge
  release();
  frames(300);
  EXPECT_NEAR(window->localPosition().y, -200, 0.5f);
  // Shows that the earlier glide had really gone elsewhere, so the return to -200 was not trivial.
  EXPECT_NE(rest, window->localPosition().y);

  press({0, 150});  // outside the window
  move({0, 190});
  release();
  EXPECT_NEAR(window->localPosition().y, -200, 0.5f);
}

TEST_F(Widgets, ASecondFingerLeavesAListWhereItIs) {
  const Ref<Object> window = Object::make("window", root.get());
  const auto view = window->add<ScrollView>();
  view->movement = ScrollView::Movement::vertical;
  const auto content = widget("content", {0, 0}, 200, 600, window.get());
  content->object().add<WidgetCollider>();
  content->object().add<ScrollDrag>();
  int dragsEnded = 0;
  view->dragFinished.add(view.get(), [&] { ++dragsEnded; });
  // Places are compared within a hundredth, as they are sums of floats.
  const auto expectAt = [&](float y) { EXPECT_NEAR(window->localPosition().y, y, 0.01f); };
  engine.step(0.02f);
  press({0, 0}, 1);
  press({0, 200}, 2);  // both rest on it; the first one drags
  move({0, 10}, 1);
  // This move only starts the drag, so the list has not moved yet; the next one adds 30 - 10 = 20.
  expectAt(0);
  move({0, 30}, 1);
  expectAt(20);
  release(2);
  press({50, -200}, 3);
  move({50, -100}, 3);
  // The third finger went up by 100 and would have moved the list to 120 if it counted.
  expectAt(20);
  release(3);
  move({0, 50}, 1);
  expectAt(40);
  // Two fingers have been lifted by now, but the drag ends only with the finger that leads it.
  EXPECT_EQ(dragsEnded, 0);
  release(1);
  EXPECT_EQ(dragsEnded, 1);
  EXPECT_FALSE(view->isDragging());

  press({0, 0}, 4);
  move({0, 30}, 4);
  window->setActive(false);  // its screen goes under the finger, and comes back
  // The release comes while the window is inactive. The view must forget finger 4 all the same, or
  // finger 5 could not drag it afterwards.
  release(4);
  window->setActive(true);
  const float before = window->localPosition().y;
  press({0, 0}, 5);
  move({0, 10}, 5);
  move({0, 30}, 5);
  expectAt(before + 20);
  release(5);
  // Lets the glide from the last release run out before the rows are exchanged.
  frames(200);

  // Two fingers rest on a row that goes.
  press({0, 0}, 6);
  press({0, 50}, 7);
  // The row is destroyed at once, so the two releases that follow have no object to go to. The
  // view must still stop counting those fingers.
  content->object().destroyNow();
  release(6);
  release(7);
  const auto next = widget("next", {0, 0}, 200, 600, window.get());
  next->object().add<WidgetCollider>();
  next->object().add<ScrollDrag>();
  press({0, 0}, 8);
  release(8);
  // A small push shows whether the view is free: one that still believed itself held would stay
  // where it is.
  view->setMomentum({0, 0.1f, 0});
  const float rest = window->localPosition().y;
  frames(5);
  EXPECT_NE(window->localPosition().y, rest);  // nobody holds it
}

TEST_F(Widgets, AWindowCanBeLaidOutBeforeItGrowsFromNothing) {
  const auto frame = widget("frame", {100, 0}, 10, 10);
  const auto list = Object::make("list", &frame->object());
  widget("row", {30, 5}, 20, 10, list.get());
  frame->object().setLocalScale({0, 0, 0});
  // With a scale of zero the way to world space cannot be inverted, so the bounds must come from
  // local transforms alone. The row is 20 by 10 around (30, 5), hence its lower left corner at
  // (20, 0).
  EXPECT_EQ(boundsOf(*list, *list), (Rect{20, 0, 20, 10}));
  put(list->child(0), *list, {7, 8});
  EXPECT_EQ(Vec2(list->child(0).localPosition()), Vec2(7, 8));
}

TEST_F(Widgets, SliderTakesThePlaceOfTheFinger) {
  auto track = widget("track", {0, 0}, 200, 20);
  track->object().add<WidgetCollider>();
  auto slider = track->object().add<Slider>();
  slider->background = track;
  // Called by hand after the background is set, so that it runs with the reference in place.
  slider->onCreated();
  std::vector<float> heard;
  slider->changed.add(slider.get(), [&](float value) { heard.push_back(value); });
  press({-50, 0});
  move({50, 0});
  release();
  slider->value = 0.1f;
  // Press, move and the assignment from code each notify once, and the release adds nothing. The
  // assertion stops the test before a shorter list is indexed.
  ASSERT_EQ(heard.size(), 3u);
  // The track reaches from -100 to 100, so -50 gives (-50 + 100) / 200 = 0.25.
  EXPECT_NEAR(heard[0], 0.25f, 0.01f);
  EXPECT_NEAR(heard[1], 0.75f, 0.01f);
  EXPECT_FLOAT_EQ(heard[2], 0.1f);
}

TEST_F(Widgets, BarsFillFromTheSideTheyBeginAt) {
  const auto track = widget("track", {0, 0}, 200, 100);
  const auto filling = widget("filling", {0, 0}, 200, 100, &track->object());
  const auto bar = track->object().add<ProgressBar>();
  bar->background = track;
  bar->foreground = filling;
  // Five values divide the bar into four parts: 0, 0.25, 0.5, 0.75 and 1.
  bar->steps = 5;
  using Direction = ProgressBar::Direction;
  const struct {
    Direction direction;
    Rect filled;
  } cases[] = {{Direction::leftToRight, {-100, -50, 50, 100}},
               {Direction::rightToLeft, {50, -50, 50, 100}},
               {Direction::bottomToTop, {-100, -50, 200, 25}},
               {Direction::topToBottom, {-100, 25, 200, 25}}};
  for (const auto& [direction, filled] : cases) {
    bar->direction = direction;
    // The last pass ended at a quarter. Going to 1 first makes the next assignment a real change,
    // so the filling is laid out for the new direction.
    bar->value = 1;
    bar->value = 0.3f;  // the nearest of five values is a quarter
    EXPECT_EQ(*bar->value, 0.25f);
    // A quarter of 200 by 100 is 50 wide or 25 high. From the right it begins at 100 - 50 = 50,
    // from the top at 50 - 25 = 25.
    EXPECT_EQ(placeOf(*filling, track->object()), filled) << static_cast<int>(direction);
  }
}

TEST_F(Widgets, ADraggedObjectStaysUnderTheFingerAtAnyScale) {
  const Ref<Object> map = Object::make("map", root.get());
  map->setLocalScale({2, 2, 2});
  const auto piece = widget("piece", {10, 0}, 50, 50, map.get());
  piece->object().add<WidgetCollider>();
  piece->object().add<DragObject>()->axes = {1, 0};
  press({20, 0});
  move({60, 30});
  move({100, 90});
  release();
  // The finger goes 80 units to the right, which is 40 on a map scaled by 2, so 10 becomes 50.
  // Here the first move counts as well, unlike in a scroll view.
  EXPECT_NEAR(piece->object().localPosition().x, 50, 0.01f);
  // The axes let nothing through vertically, although the finger rose by 90.
  EXPECT_NEAR(piece->object().localPosition().y, 0, 0.01f);
}

TEST_F(Widgets, TogglesOfAGroupExcludeEachOther) {
  auto a = widget("a", {0, 0}, 10, 10)->object().add<Toggle>(),
       b = widget("b", {0, 0}, 10, 10)->object().add<Toggle>();
  // The group comes first, so that switching on already knows whom to switch off.
  a->group = b->group = 7;
  a->isOn = true;
  b->isOn = true;
  EXPECT_FALSE(a->isOn);
  b->isOn = false;  // one stays on
  // The group refuses to lose its last active toggle, so switching it off by code has no effect.
  EXPECT_EQ(Toggle::active(7), b);
}

TEST_F(Widgets, ACloneShowsWhatItsOriginalShows) {
  const auto face = widget("face", {0, 0}, 200, 20);
  face->color = Color{0.5f, 1, 1, 1};
  const auto bar = face->object().add<ProgressBar>();
  bar->foreground = widget("filling", {0, 0}, 200, 20, &face->object());
  bar->onCreated();
  bar->value = 0.25f;
  face->object().add<Toggle>()->isOn = true;
  const auto button = face->object().add<Button>();
  button->setEnabled(false);
  // A disabled button darkens the very colour that the copy will be made from.
  EXPECT_LT(face->color->r, 0.5f);

  const Ref<Object> copy = face->object().clone(root.get());
  EXPECT_EQ(copy->component<ProgressBar>()->value, 0.25f);
  EXPECT_TRUE(copy->component<Toggle>()->isOn);
  copy->component<ProgressBar>()->value = 0.5f;
  // Half of 200 is 100. Had the copy taken the shrunken filling of 50 for its full size, this
  // would be 25; had it kept the original's reference, its own filling would not have changed.
  EXPECT_EQ(copy->find("filling")->component<Sprite>()->width, 100);
  copy->component<Button>()->setEnabled(true);
  // The copy must carry the colour from before the tint, or enabling it would leave it dark.
  EXPECT_EQ(copy->component<Sprite>()->color->r, 0.5f);
}

TEST_F(Widgets, ABoxThatGrowsWithItsTextHasItsSizeAtOnce) {
  const auto label = widget<Label>("label", {0, 0}, 10, 10);
  label->overflow = Label::Overflow::grow;
  label->text = "one";
  // Read straight after the assignment, with no frame between, so layout code can rely on the new
  // width.
  const int one = label->width;
  label->text = "one one";
  // Two words and a space: more than twice the width of one word, less than three times.
  EXPECT_GT(*label->width, 2 * one);
  EXPECT_LT(*label->width, 3 * one);
}

TEST_F(Widgets, PopupListClosesOnATouchBesideIt) {
  const auto face = widget("face", {0, 0}, 200, 40);
  face->object().add<WidgetCollider>();
  const auto list = face->object().add<PopupList>();
  list->items = {"a", "b", "c"};
  std::string heard;
  list->changed.add(list.get(), [&](const std::string& item) { heard += item; });
  click({0, 0});
  EXPECT_TRUE(list->isOpen());
  click({0, -80});  // the second row
  EXPECT_FALSE(list->isOpen());
  // Rows count from 0, so b is 1.
  EXPECT_EQ(list->index(), 1);
  click({0, 0});
  click({300, 0});
  EXPECT_FALSE(list->isOpen());
  // Closing by a touch beside the list chooses nothing and is not reported.
  EXPECT_EQ(heard, "b");
}

TEST_F(Widgets, AViewportLooksThroughItsPlaceOnTheScreen) {
  const auto robot = Object::make("Robot");
  robot->setPosition({50, 0, 0});
  robot->add<BoxCollider>();
  const auto eye = Object::make("Eye", robot.get())->add<Camera>();
  eye->object().setLocalPosition({0, 0, -5});
  const auto window = widget<Viewport>("window", {200, 100}, 100, 50);
  window->camera = eye;
  // Asking for the view also takes the camera over: from here on it no longer draws on the screen
  // itself.
  ASSERT_EQ(window->look(), eye.get());
  EXPECT_FALSE(eye->drawsOnScreen);
  EXPECT_EQ(castRay(eye->rayThrough(pixel({200, 100}))).front().collider->name(), "Robot");
  // Rays use the window as if it were the whole picture. Its middle at x = 200 looks straight at
  // the robot, while 160 is close to its left edge at 150 and looks past.
  EXPECT_TRUE(castRay(eye->rayThrough(pixel({160, 100}))).empty());
  module<Screen>().resize(2272, 1280);
  // There are now two pixels to a unit, so 100 by 50 units need a picture of 200 by 100.
  EXPECT_EQ(window->pixels(), Vec2(200, 100));

  window->object().setLocalPosition({900, 0, 0});  // beyond the edge of the screen
  // No camera is returned when the window could not be seen, be it off the screen or, below, on a
  // panel with no opacity.
  EXPECT_FALSE(window->look());
  window->object().setLocalPosition({0, 0, 0});
  EXPECT_TRUE(window->look());
  panel->opacity = 0;
  EXPECT_FALSE(window->look());
}

TEST_F(Widgets, TextInputTakesWhatItMay) {
  auto label = widget<Label>("label", {0, 0}, 200, 30);
  label->object().add<WidgetCollider>();
  auto field = label->object().add<TextInput>();
  field->label = label;
  field->limit = 5;
  std::string heard;
  field->changed.add(field.get(), [&](const std::string& text) { heard += text + ";"; });
  // Text typed without a focused field is dropped, not kept for the field that is clicked next.
  input.type("lost");  // nobody has the keyboard
  engine.step(0.02f);
  click({0, 0});
  // Three characters but six bytes in UTF-8, so the caret, backspace and the limit must count
  // characters.
  input.type("añ日");
  engine.step(0.02f);
  input.key(Key::left);
  input.key(Key::backspace);
  input.type("xyzw");
  engine.step(0.02f);
  // Left puts the caret before the last character and backspace takes the one before it. Two
  // remain, and 2 + 4 exceeds the limit of 5, so the whole piece is refused.
  EXPECT_EQ(*field->text, "a日");  // four more would be one too many
  field->text = "1234567";
  // Text set by code is cut to the limit instead, and the listener hears nothing of it.
  EXPECT_EQ(*field->text, "12345");
  EXPECT_EQ(heard, "añ日;a日;");
}

TEST_F(Widgets, TweenSwitchesItselfOffThenNotifies) {
  auto face = widget("face", {0, 0}, 10, 10);
  auto tween = face->object().add<TweenAlpha>();
  tween->from = 0;
  tween->duration = 0.1f;
  std::string heard;
  tween->finished.add(tween.get(), [&] {
    heard += tween->isPlaying() ? "playing " : tween->direction() > 0 ? "forward " : "reverse ";
    // The first report is 8 characters long, so the tween is sent back; after the second there are
    // 16 and it rests. It can be restarted here because it is switched off before it notifies.
    if (heard.size() < 10) tween->playReverse();
  });
  frames(20);
  EXPECT_EQ(heard, "forward reverse ");
  EXPECT_FLOAT_EQ(face->alpha(), 0);
  tween->playReverse();  // it is there already
  engine.step(0.001f);
  // With no way left to go, even a step of a millisecond ends it, and the end is still told.
  EXPECT_EQ(heard, "forward reverse reverse ");
}

TEST_F(Widgets, GridAndTablePlaceTheirActiveChildren) {
  Ref<Object> home = Object::make("grid", root.get());
  auto grid = home->add<Grid>();
  grid->perLine = 2;
  grid->cellWidth = 30;
  grid->cellHeight = 20;
  std::vector<Ref<Sprite>> cells;
  for (int i = 0; i < 4; ++i) cells.push_back(widget("cell", {0, 0}, 10 + 10 * i, 10, home.get()));
  // An inactive child takes no slot, so the cells 0, 2 and 3 fill slots 0, 1 and 2.
  cells[1]->object().setActive(false);
  grid->place();
  EXPECT_EQ(Vec2(cells[2]->object().localPosition()), Vec2(30, 0));
  // Slot 2 begins the second line with two cells to a line: one cell height down.
  EXPECT_EQ(Vec2(cells[3]->object().localPosition()), Vec2(0, -20));
  // The grid goes first, so that only the table places these children.
  grid->destroyNow();
  auto table = home->add<Table>();
  table->columns = 2;
  table->place();
  EXPECT_EQ(Vec2(cells[0]->object().localPosition()), Vec2(5, -5));
  // The first column is as wide as its widest cell, 40. This cell is 30 wide, so its middle is 15
  // further on.
  EXPECT_EQ(Vec2(cells[2]->object().localPosition()), Vec2(40 + 15, -5));
  // The first row is 10 high, and half of this cell's own height brings its middle to -15.
  EXPECT_EQ(Vec2(cells[3]->object().localPosition()), Vec2(20, -15));
}

TEST_F(Widgets, AnchorFollowsTheScreenAndEachHasRoomForAll) {
  auto corner = widget("corner", {0, 0}, 10, 10);
  auto anchor = corner->object().add<Anchor>();
  anchor->point = {1, 0};
  anchor->offset = {-20, 30};
  anchor->update();
  // The lower right corner (568, -320) plus the offset (-20, 30).
  EXPECT_EQ(Vec2(corner->object().localPosition()), Vec2(548, -290));
  const struct {
    int width, height;
    float unitsPerPixel;
    Vec2 corner;
  } screens[] = {
      {2560, 1280, 0.5f, {620, -290}},  // twice as fine, and wider
      {1136, 852, 1, {548, -396}},      // higher
      {568, 852, 2, {548, -822}},       // upright
  };
  for (const auto& screen : screens) {
    module<Screen>().resize(screen.width, screen.height);
    // The anchor must have followed from the resize alone, as no step or update comes between. The
    // screen of 568 by 852 needs 1136 / 568 = 2 units per pixel, which makes it 1704 units high:
    // -852 + 30 = -822.
    EXPECT_LT(distance(Vec2(corner->object().localPosition()), screen.corner), 0.01f) << screen.width;
    EXPECT_FLOAT_EQ(root->component<UiRoot>()->unitsPerPixel(), screen.unitsPerPixel);
  }
}

TEST_F(Widgets, AnAtlasThatForwardsChangesOpenSprites) {
  auto picture = [](int size) { return Texture::make(Image(size, size, {1, 1, 1, 1})); };
  AtlasPtr first = Atlas::make(picture(8), {{"icon", {{0, 0, 8, 8}}}});
  AtlasPtr second = Atlas::make(picture(16), {{"icon", {{0, 0, 16, 16}}}});
  auto icon = widget("icon", {0, 0}, 5, 5);
  icon->atlas = first;
  icon->sprite = "icon";
  // The first upload is done here, so what is counted later comes from the forwarding.
  frames(2);
  first->forwardTo(second);
  drawCount() = {};
  engine.step(0.02f);
  EXPECT_GT(drawCount().uploadedBytes, 0u);
  icon->takeNaturalSize();
  // The sprite still holds the first atlas, but its size is looked up in the second: 16, not 8.
  EXPECT_EQ(*icon->width, 16);
}

TEST_F(Widgets, AScreenThatOpensAgainFindsItsPicturesRead) {
  // Only a weak pointer is kept, so whether the atlas lives on is decided by what the loader
  // itself holds.
  const std::weak_ptr<Atlas> left = Atlas::load("equipment");
  EXPECT_FALSE(left.expired());
  for (const char* other : {"TileNode", "assembly", "away", "nations", "pilots", "quests", "rewards", "shop"})
    Atlas::load(other);
  EXPECT_TRUE(left.expired()) << "not all that were ever asked for can stay";
}

// All parts that the client ships for screens can be made, and each finds what it names.
TEST_F(Widgets, EveryTemplateForScreensIsWhole) {
  const AtlasPtr held = Atlas::load("common");  // read once
  for (const auto& file : std::filesystem::directory_iterator(CONTENT_DIR "/templates/ui")) {
    const std::string path = "ui/" + file.path().stem().string();
    const Ref<Object> made = engine.templates.instantiate(path, root.get());
    frames(1);
    EXPECT_FALSE(made->isStandIn()) << path;
    made->destroyNow();
  }
  // The message is built only on failure, so front() is not called on an empty log.
  EXPECT_TRUE(log.empty()) << log.front();
}

// A sprite that a template or scene misspells would only be seen as a grey box, by whoever opens that screen.
TEST_F(Widgets, EverySpriteThatContentNamesIsInAnAtlas) {
  // All atlas files are joined into one text: a name passes if any atlas has it, not necessarily
  // the one its widget uses.
  std::string atlases;
  for (const auto& file : std::filesystem::recursive_directory_iterator(CONTENT_DIR "/atlases"))
    atlases += readFile(file.path()).value_or("");
  // Each pattern ends at the opening quote of the value, so content must be written with exactly
  // one space after the colon to be checked.
  const std::vector<std::string> settings{"\"sprite\": \"", "\"normalSprite\": \"", "\"hoverSprite\": \"",
                                          "\"pressedSprite\": \"", "\"disabledSprite\": \""};
  for (const char* folder : {"/templates", "/scenes"})
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(CONTENT_DIR + std::string(folder))) {
      const std::string text = readFile(file.path()).value_or("");
      for (const std::string& setting : settings)
        for (size_t at = text.find(setting); at != text.npos; at = text.find(setting, at)) {
          // Steps over the pattern to the first letter of the name. This also moves the next
          // search forward, so the loop ends.
          at += setting.size();
          const std::string name = text.substr(at, text.find('"', at) - at);
          if (name.empty()) continue;
          // The name must be a key followed directly by its place, so other mentions of it in an
          // atlas file do not count.
          EXPECT_NE(atlases.find("\"" + name + "\": {\"place\""), atlases.npos) << file.path() << name;
        }
    }
}

TEST_F(Widgets, AnAtlasDrawnLargerKeepsItsSizesInUnits) {
  const auto icon = widget("icon", {0, 0}, 5, 5);
  icon->atlas = Atlas::make(Texture::make(Image(64, 64)), {{"icon", {{0, 0, 64, 32}, Vec4(8), 2}}});
  icon->sprite = "icon";
  icon->takeNaturalSize();
  // The place is 64 by 32 pixels with two pixels to a unit, giving 32 by 16.
  EXPECT_EQ(Vec2(*icon->width, *icon->height), Vec2(32, 16));
}

// Both may come from a server.
TEST_F(Widgets, NoAtlasOrTemplateAsksForTilesWithoutEnd) {
  const auto picture = Texture::make(Image(8, 8, {1, 1, 1, 1}));
  // One case makes the tiles vanishingly small, the other the ground huge: 2^30 / 8 is 2^27 tiles
  // along each side, far too many to build.
  for (const auto& [scale, side] : {std::pair{1e30f, 100}, {1.0f, 1 << 30}}) {
    const auto ground = widget("ground", {0, 0}, side, side);
    ground->type = Sprite::Type::tiled;
    ground->atlas = Atlas::make(picture, {{"grass", {{0, 0, 8, 8}, Vec4(0), scale}}});
    ground->sprite = "grass";
    drawCount() = {};
    engine.step(0.02f);
    EXPECT_LT(drawCount().uploadedBytes, 10'000u);
    // Removed so that the next case is measured without this one.
    ground->object().destroyNow();
  }
}

TEST_F(Widgets, AButtonComesBackFromItsPressUnlessMoved) {
  const auto face = widget("face", {0, 0}, 100, 50);
  face->object().add<WidgetCollider>();
  const auto button = face->object().add<Button>();
  button->pressedShift = {0, -3};
  // The collider takes its size from the widget.
  EXPECT_EQ(face->component<Collider>()->bounds()->size, Vec3(100, 50, 0));
  const auto height = [&] { return face->object().localPosition().y; };
  press({0, 0});
  EXPECT_EQ(height(), -3);
  release();
  EXPECT_EQ(height(), 0);
  press({0, 0});
  face->object().setLocalPosition({0, 40, 0});  // by a tween, say
  release();
  // The button returns only to undo its own shift. Going back to the remembered height would give
  // 0, and taking off the shift would give 43.
  EXPECT_EQ(height(), 40);
}

TEST_F(Widgets, WhatLiesInAWindowThatGrowsFromNothingFindsItsPlace) {
  const auto window = Object::make("window", root.get());
  window->setLocalScale(Vec3(0));
  const auto corner = widget("corner", {0, 0}, 10, 10, window.get());
  corner->object().add<Anchor>()->point = {1, 1};
  const auto list = Object::make("list", window.get());
  list->add<Panel>();
  const auto view = list->add<ScrollView>();
  view->setMomentum({0, 5, 0});
  // Two frames at scale zero give the anchor and the gliding view every chance to divide by it.
  frames(2);
  window->setLocalScale(Vec3(1));
  frames(2);
  EXPECT_EQ(Vec2(corner->object().localPosition()), Vec2(568, 320));
  // A NaN or infinity from those frames would survive every later addition, so it would still show
  // here.
  EXPECT_TRUE(std::isfinite(list->localPosition().y));
}

TEST_F(Widgets, AnAnchorStretchesAlongOneSideOrCovers) {
  const auto window = widget("window", {10, 20}, 300, 200);
  const auto head = widget("head", {0, 0}, 10, 44, &window->object());
  const auto anchor = head->object().add<Anchor>();
  anchor->target = window;
  anchor->stretch = Anchor::Stretch::width;
  anchor->margins = {5, 99, 15, 99};
  anchor->point = {0.5f, 1};
  anchor->offset = {0, -22};
  // Called once the fields are set, so the anchor starts from the finished settings.
  anchor->onCreated();  // as a template would have it
  window->resize(400, 100);
  // Left and right margins are taken off the new width: 400 - 5 - 15 = 380. The height stays, and
  // the two 99s play no part.
  EXPECT_EQ(Vec2(*head->width, *head->height), Vec2(380, 44));
  // The head runs from -195 to 185, so its middle is -5. The window's top is at 50, less 22 gives
  // 28.
  EXPECT_EQ(Vec2(head->object().localPosition()), Vec2(-5, 28));

  anchor->stretch = Anchor::Stretch::cover;  // keeps its shape
  anchor->point = {0.5f, 0.5f};
  anchor->offset = {0, 0};
  head->resize(20, 10);
  window->resize(100, 200);
  // At 2 to 1, a height of 200 needs a width of 400. It overhangs the window's 100 rather than
  // leave a gap.
  EXPECT_EQ(Vec2(*head->width, *head->height), Vec2(400, 200));
}

TEST_F(Widgets, ANameStaysOverItsUnit) {
  const auto unit = Object::make("Unit");
  unit->layer = 21;
  const auto eye = Object::make("Eye")->add<Camera>();
  // The cameras divide the layers: this one sees the unit on 21, the one of the root sees the name
  // on 5.
  eye->layers = LayerMask(1u << 21);
  root->setLayer(5);
  root->find("Camera")->component<Camera>()->layers = LayerMask(1u << 5);
  const auto name = widget("name", {0, 0}, 10, 10);
  // Made after the root's layer was set, so it is given its own.
  name->object().layer = 5;
  const auto over = name->object().add<OverPoint>();
  over->target = unit;
  over->offset = {0, 30};
  const auto place = [&] { return Vec2(name->object().localPosition()); };
  unit->setPosition({0, 0, 10});
  frames(1);
  EXPECT_LT(distance(place(), Vec2(0, 30)), 0.01f);
  unit->setPosition({1, 0, 10});
  frames(1);
  // Half the screen height over the tangent of half the view angle is about 554 units, and one
  // unit aside at depth 10 gives a tenth of it, 55.4.
  EXPECT_NEAR(place().x, 320 / std::tan(glm::radians(30.0f)) / 10, 0.01f);
  // The unit's depth must not reach the widget, which stays in the plane of the panel.
  EXPECT_EQ(name->object().localPosition().z, 0);
  unit->setPosition({0, 0, -10});  // behind the camera
  frames(1);
  // A point behind the camera would project to a mirrored place on the screen, so the name is sent
  // far out of sight.
  EXPECT_GT(place().y, 10'000);
}

}  // namespace
}  // namespace engine
