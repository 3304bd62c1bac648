// Lists that open at a button, turn pages, or can be zoomed.
#include "engine/ui/Grid.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/WidgetCollider.h"
#include "tests/ui/fixture.h"
#include "ui/lists/CenterOnChild.h"
#include "ui/lists/CommonDropDownPanel.h"
#include "ui/lists/OneCommonDropDown.h"
#include "ui/lists/PinchableScrollview.h"
#include "ui/lists/RestrictedReboundingSV.h"

using namespace engine;

namespace {

class Scrolling : public UiTest {
 protected:
  // A window of 200 × 200 over a picture of twice its size.
  template <class View>
  Ref<View> view(ScrollView::Movement movement) {
    const auto window = Object::make("window", root.get());
    const auto panel = window->add<Panel>();
    panel->clipping = Panel::Clipping::soft;
    panel->region = {0, 0, 200, 200};
    const auto content = Object::make("content", window.get())->add<Picture>();
    content->plain = true;
    content->resize(400, 400);
    // The collider lets the picture be touched, and `ScrollDrag` hands the drag on to the view,
    // which sits on the parent.
    content->object().add<WidgetCollider>();
    content->object().add<ScrollDrag>();
    const auto made = window->add<View>();
    made->movement = movement;
    frames(2);
    return made;
  }
  // Counts from the middle of the 1136 × 640 screen, where the window stands, so the window's
  // edges lie at ±100.
  static Vec2 pixel(float x, float y) { return {568 + x, 320 + y}; }
};

TEST_F(Scrolling, ADropDownListOpensAtItsButtonAndClosesByAnyTap) {
  const auto button = engine.templates.instantiate("ui/Button", root.get())->component<Button>();
  std::vector<CommonDropDownPanelItem> servers;
  // Entry 1 alone is switched off. The number is also the payload, so what `onSelectCB` hears
  // names the row that was tapped.
  for (int i = 0; i < 20; ++i)
    servers.push_back({.displayName = std::to_string(i), .enable = i != 1, .data = i});
  // Gives null if the button already has a list. Otherwise 20 frames pass, so that the list is
  // fully open before it is measured or tapped.
  const auto open = [&] {
    const auto list = CommonDropDownPanel::Create(*root, button, 200);
    if (list) {
      list->setup(servers, 17, CommonDropDownPanel::DOWN);
      list->onSelectCB.add(&ears,
                           [this](std::any chosen) { heard += std::to_string(payloadAs<int>(chosen)); });
    }
    frames(20);
    return list;
  };
  auto list = open();
  EXPECT_FALSE(open());  // one for each button
  // Holds `list` by reference and so finds the rows of whichever list was opened last.
  const auto row = [&](size_t i) {
    return list->battleRecordSCRView->table->object().child(i).component<OneCommonDropDown>();
  };
  EXPECT_EQ(*row(0)->idLabel->text, "0");  // from its beginning, also with a late choice
  // Opened downwards, the first row's upper edge meets the button's lower one, give or take 3
  // units.
  EXPECT_NEAR(boundsOf(row(0)->object(), *root)->top(), boundsOf(button->object(), *root)->y, 3);
  tap(row(1)->selfButton);  // switched off
  EXPECT_TRUE(list);
  // Had the tap on row 1 counted, `heard` would begin with a 1; it must be "2" alone.
  tap(row(2)->selfButton);
  frames(20);
  EXPECT_EQ(taken(), "2");
  EXPECT_FALSE(list);
  list = open();
  tap(button);
  frames(20);
  EXPECT_FALSE(list);
  const auto beside = engine.templates.instantiate("ui/Button", root.get())->component<Button>();
  beside->object().setLocalPosition({400, 200, 0});
  beside->clicked.add(&ears, hear("beside"));
  frames(2);
  list = open();
  tap(beside);
  frames(20);
  EXPECT_FALSE(list);
  EXPECT_EQ(taken(), "") << "that tap was for the list";
  // The same tap again, now with no list open, shows that the button does work and that the list
  // had kept the first one from it.
  tap(beside);
  EXPECT_EQ(taken(), "beside ");
  list = open();
  // Never released: the press alone must close the list.
  input.press(0, {5, 5});
  frames(20);
  EXPECT_FALSE(list);
}

TEST_F(Scrolling, TwoFingersZoom) {
  const auto zoomed = view<PinchableScrollview>(ScrollView::Movement::unrestricted);
  // The view scales this child and not itself, so the zoom is read here.
  const Object& content = *zoomed->object().find("Zoom");
  input.press(0, pixel(-50, 0));
  input.press(1, pixel(50, 0));
  frames(1);
  // The fingers go from 100 to 110 pixels apart before the scale is read, so that the pinch is
  // already under way and later ratios start from 110.
  input.move(0, pixel(-60, 0));
  frames(1);
  const float before = content.localScale().x;
  input.move(1, pixel(160, 0));  // from 110 to 220 pixels
  frames(1);
  EXPECT_NEAR(content.localScale().x / before, 2, 0.05);
  // A distance of 0 gives no usable ratio. The scale has to survive it, and back at 220 pixels it
  // must again be twice `before`.
  input.move(0, pixel(160, 0));  // both on one pixel
  frames(1);
  input.move(0, pixel(-60, 0));
  frames(1);
  EXPECT_NEAR(content.localScale().x / before, 2, 0.05);
  input.release(1);
  frames(2);
  // The new pair is 110 pixels apart where the old one was 220. A pinch that still measured from
  // the old distance would halve the zoom; measured anew, 111 / 110 changes it by less than one
  // percent.
  input.press(1, pixel(50, 0));  // nearer than before
  frames(1);
  input.move(0, pixel(-61, 0));
  frames(1);
  EXPECT_NEAR(content.localScale().x / before, 2, 0.05);
  input.release(0);
  input.release(1);
  zoomed->ResetZoom();
  frames(60);
  EXPECT_EQ(content.localScale().x, 1);
}

TEST_F(Scrolling, ADragTurnsAPage) {
  const auto pages = view<ScrollView>(ScrollView::Movement::horizontal);
  const auto paged = pages->object().add<RestrictedReboundingSV>();
  paged->mainSV = pages;
  paged->grid = Object::make("grid", &pages->object())->add<Grid>();
  paged->grid->cellWidth = 100;
  paged->autoFit = true;
  paged->topItemWhenNotFullfill = false;
  // Leaves it to `paged` to decide where the content comes to rest; the view's own limits could
  // pull it back.
  pages->restrictWithinPanel = false;
  frames(2);
  const auto drag = [&](float way) {
    input.press(0, pixel(0, 0));
    for (int i = 0; i <= 10; ++i) {
      // Ten pixels come on top of `way`, to get the drag going: with -60 the finger ends at -70.
      input.move(0, pixel((way > 0 ? 10 : -10) + way * static_cast<float>(i) / 10, 0));
      frames(1);
    }
    // Without its momentum the content is judged by the distance alone, not by the speed of the
    // finger.
    pages->setMomentum({0, 0, 0});
    input.release(0);
    frames(100);
    return std::lround(paged->getNPage());
  };
  // Pages are 100 wide, and the nearest one wins: -0.6 goes to -1, then -1.3 stays at -1, and -0.4
  // returns to 0.
  EXPECT_EQ(drag(-60), -1);
  EXPECT_EQ(drag(-30), -1);
  EXPECT_EQ(drag(60), 0);
  paged->MovePage(-1, false, false);
  frames(100);
  EXPECT_EQ(paged->getNPage(), -1);
  // With nobody touching it, the view turns a page by itself once the idle time is over. Reversed,
  // it goes from -1 to -2, and the 100 frames leave room for just one turn.
  paged->idleAutoScoll = true;
  paged->idleTime = 1;
  paged->AutoScrollReverse = true;
  frames(100);
  EXPECT_EQ(std::lround(paged->getNPage()), -2);
}

TEST_F(Scrolling, OlderTemplatesSayTheirMovementInAnotherWay) {
  // A view may name its movement or give a factor for each axis: 0 and 1 lock and free an axis,
  // while a fraction such as 0.5 makes it custom. The reset position [1, 0.5] means the right edge
  // at half height; without one the pivot is the top left.
  const struct {
    const char* settings;
    ScrollView::Movement movement;
    Pivot pivot;
  } cases[] = {{R"("movement": "vertical")", ScrollView::Movement::vertical, Pivot::topLeft},
               {R"("scale": [0, 1, 0], "relativePositionOnReset": [1, 0.5])", ScrollView::Movement::vertical,
                Pivot::right},
               {R"("scale": [1, 1, 0])", ScrollView::Movement::unrestricted, Pivot::topLeft},
               {R"("scale": [0.5, 1, 0])", ScrollView::Movement::custom, Pivot::topLeft}};
  for (const auto& each : cases) {
    const auto view =
        engine.templates
            .assemble(Json::parse(std::string(R"({"components": [{"is": "PinchableScrollview", )") +
                                  each.settings + "}]}"),
                      root.get())
            ->component<PinchableScrollview>();
    EXPECT_EQ(view->movement, each.movement) << each.settings;
    EXPECT_EQ(view->contentPivot, each.pivot) << each.settings;
  }
}

TEST_F(Scrolling, ADragCanEndWithAChildInTheMiddle) {
  const auto pages = view<PinchableScrollview>(ScrollView::Movement::horizontal);
  const auto parent = Object::make("pages", &pages->object());
  for (const float x : {-100.0f, 0.0f, 100.0f})
    Object::make("page", parent.get())->setLocalPosition({x, 30, 0});
  pages->centerOnChild = parent->add<CenterOnChild>();
  input.press(0, pixel(0, 0));
  // The finger goes 120 pixels to the left, which brings the page at 100 nearest to the middle.
  for (int i = 0; i <= 12; ++i) {
    input.move(0, pixel(static_cast<float>(-10 * i), 0));
    frames(1);
  }
  input.release(0);
  frames(200);
  // Moved by exactly -100, that page stands in the middle. The pages' height of 30 is left alone,
  // as the view only moves sideways.
  EXPECT_EQ(pages->object().localPosition(), Vec3(-100, 0, 0));
}

TEST_F(Scrolling, KeysAndAControllerPanWhatWasTouchedLast) {
  const auto scrolled = view<ScrollView>(ScrollView::Movement::vertical);
  const auto bar = engine.templates.instantiate("ui/ScrollBar", root.get())->component<ScrollBar>();
  scrolled->verticalScrollBar = bar;
  // A touch without a drag, which makes this view the one that keys and sticks will move.
  input.press(0, pixel(0, 0));
  frames(1);
  input.release(0);
  frames(1);
  EXPECT_FALSE(input.isByController());
  // Starts from the middle of the bar each time, so neither end can cut a step short, and gives
  // the size of the step without its direction.
  const auto panned = [&](auto act) {
    bar->value = 0.5f;
    act();
    frames(1);
    return std::abs(*bar->value - 0.5f);
  };
  EXPECT_NEAR(panned([&] { input.key(Key::down); }), 0.1f, 0.01f);
  EXPECT_TRUE(input.isByController());
  // Half a deflection moves half as far as the key does in one frame: 0.05 against 0.1.
  EXPECT_NEAR(panned([&] { input.pan({0, 0.5f}); }), 0.05f, 0.01f);
}

}  // namespace
