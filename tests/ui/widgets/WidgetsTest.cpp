// The small parts that screens share.
#include "engine/ui/Grid.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/WidgetCollider.h"
#include "tests/ui/fixture.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/buttons/DragDetection.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/buttons/UIButtonCover.h"
#include "ui/effects/CursorControl.h"
#include "ui/effects/CustomCursor.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/AVGMessageShow.h"
#include "ui/widgets/AutoRepositionStackBar.h"
#include "ui/widgets/CellProgressBar.h"
#include "ui/widgets/CountUpLabel.h"
#include "ui/widgets/DraggableCountSelectInnerPanel.h"
#include "ui/widgets/LevelBar.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/PageSlides.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/SimpleAutoResizeBackGround.h"
#include "ui/widgets/SlideSet.h"
#include "ui/widgets/SmallPieChart.h"
#include "ui/widgets/TabManager.h"
#include "ui/widgets/TweenSqueen.h"
#include "ui/widgets/UpdateLabelCollider.h"
#include "ui/widgets/pieSlices.h"

using namespace engine;

namespace {

// Puts whatever a test makes under one parent, so that hiding or showing the parent reaches all of
// it, as it would for a screen.
class SharedWidgets : public UiTest {
 protected:
  Ref<Object> parent = Object::make("parent", root.get());
  template <class T>
  Ref<T> make(const std::string& name = "made") {
    return Object::make(name, parent.get())->add<T>();
  }
};

TEST_F(SharedWidgets, APictureSlotShowsTheNewestAnswer) {
  const auto picture = make<Picture>();
  const auto slot = PictureSlot::of(picture);
  std::vector<PictureSlot::Answer> answers;
  // Keeps the answers instead of giving them, so the test can choose when they come and in which
  // order.
  const auto ask = [&](const PictureSlot::Answer& answer) { answers.push_back(answer); };
  const TexturePtr first = Texture::make(Image(10, 20)), second = Texture::make(Image(30, 15));
  slot->show(ask);
  slot->size = PictureSlot::Size::byWidth;
  slot->show(ask);
  answers[1](second);
  answers[0](first);  // too late
  EXPECT_EQ(*picture->texture, second);
  // byWidth leaves the width alone and derives the height: the second texture is 30 by 15, two to
  // one, so a width of 100 gives 50.
  EXPECT_EQ(*picture->height, 50);
  slot->show(ask);
  // While a new answer is awaited the picture is off, so that the old one is not taken for the
  // new.
  EXPECT_FALSE(picture->isEnabled());
  picture->object().destroyNow();
  // Nothing is expected here except that an answer coming this late does not touch the destroyed
  // picture.
  answers[2](first);
}

TEST_F(SharedWidgets, ASlideTurnedBackStillReports) {
  const auto page = SlideSet::fromRight(*parent);
  page->ended.add(&ears, [this](bool isIn) { heard += isIn ? "in " : "out "; });
  frames(3);
  EXPECT_GT(parent->localPosition().x, 1136);
  page->slide(true);
  page->slide(false);  // within one frame
  frames(3);
  // The second call overrides the first before a frame has run. The page never came in, yet
  // whoever waits for the end of the slide must still hear of it.
  EXPECT_EQ(taken(), "out ");
  page->slide(true);
  frames(20);
  EXPECT_EQ(taken(), "in ");
  EXPECT_EQ(parent->localPosition().x, 0);
}

TEST_F(SharedWidgets, PagesThatSlideHoldNobodyUpWhileTheirScreenIsHidden) {
  ScreenManager::instance();
  std::vector<Ref<SlideSet>> sets;
  for (const char* name : {"first", "second"})
    sets.push_back(SlideSet::fromRight(*Object::make(name, parent.get())));
  const auto pages = make<PageSlides>();
  pages->pages = sets;
  // Called by hand after pages has been filled, so that it finds both sets.
  pages->onCreated();
  pages->change(1);
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // A hidden slide does not reach its end. If it kept the blocker, the rest of the game could not
  // be touched; so the blocker is let go now and taken again when the parent is shown, until the
  // slide is over.
  parent->setActive(false);
  frames(20);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  parent->setActive(true);
  EXPECT_TRUE(BlockerScripts::isBlocking());
  frames(20);
  EXPECT_FALSE(BlockerScripts::isBlocking() || pages->isSliding());
}

TEST_F(SharedWidgets, NumbersCountUpAndOn) {
  const auto label = make<Label>();
  const auto count = label->object().add<CountUpLabel>();
  count->seconds = 0.3f;
  count->add(100);
  // Eight frames end somewhere near the middle of the 0.3 seconds, so the bounds are kept wide.
  frames(8);
  const int half = std::stoi(*label->text);
  EXPECT_TRUE(half > 30 && half < 70) << half;
  // The second sum is added to the goal and not to the number shown at the moment: 100 and 200
  // must end at 300, although the first count was still running.
  count->add(200);
  frames(20);
  EXPECT_EQ(*label->text, "300");
}

TEST_F(SharedWidgets, ExperienceFillsLevelsUpToTheCap) {
  const auto bar = make<LevelBar>();
  std::string levels;
  bar->levelReached.add(&ears, [&](int32_t level) { levels += std::to_string(level) + " "; });
  bar->finished.add(&ears, hear("finished"));
  const auto need = [](int32_t level) { return 10 * level; };
  bar->setup({.level = 1, .exp = 5, .cap = 4, .need = need});
  bar->gain(30);
  frames(110);
  // Level 1 needs 10 and has 5, so 5 of the 30 fill it; level 2 takes another 20, and the last 5
  // stay in level 3. That level needs 30, which leaves 25 missing.
  EXPECT_EQ(levels, "2 3 ");
  EXPECT_EQ(bar->exp(), 5);
  EXPECT_EQ(bar->missing(), 25);
  bar->gain(1000);
  // finish() skips the rest of the animation but not its events: level 4 is still reported. The
  // cap swallows what is left of the 1000.
  bar->finish();
  EXPECT_EQ(levels, "2 3 4 ");
  EXPECT_TRUE(bar->isFull());
  // One for each gain, whether it ran to its end by itself or was cut short.
  EXPECT_EQ(taken(), "finished finished ");

  bar->setup({.level = 1, .exp = 5, .cap = 4, .need = need});
  bar->gain(30);
  frames(10);
  bar->setup({.level = 1, .exp = 2, .cap = 4, .need = need});  // the row shows another pilot
  // The setup in between must drop the gain that was still running. Otherwise finish() would add
  // the rest of the 30 to a pilot who never earned it.
  bar->finish();
  EXPECT_EQ(bar->exp(), 2);
}

TEST_F(SharedWidgets, TypingGoesByLetters) {
  const auto label = make<Label>();
  const auto typer = label->object().add<AVGMessageShow>();
  // In UTF-8 these three letters take 2, 3 and 1 bytes. Typing byte by byte would show broken
  // letters and need six steps instead of three.
  typer->setText("é–x")->setDelayPerChar(0.01f)->setOnShowFinish(hear("done"));
  std::string shown;
  for (int i = 0; i < 4; ++i) {
    frames(1);
    shown += *label->text + "|";
  }
  EXPECT_EQ(shown, "é|é–|é–x|é–x|");
  // Jumping to the end counts as finishing as well, and the callback set for the first text still
  // holds for the second: hence "done" twice.
  typer->setText("éé")->setNowPos2End();
  frames(2);
  EXPECT_EQ(*label->text, "éé");
  EXPECT_EQ(taken(), "done done ");
}

TEST_F(SharedWidgets, ACountIsKeptWithinItsBounds) {
  const auto object = engine.templates.instantiate("prefabs/test/Count", parent.get());
  const auto picker = object->component<DraggableCountSelectInnerPanel>();
  const auto drag = object->add<DragDetection>();
  drag->DraggingActivePluse = {1, 0};
  drag->continues = true;
  picker->dragDetect = drag;
  // "many" is no number, so the picker starts at 0, which lies below the minimum. The first click
  // brings it within the bounds: even going down leads to 1.
  picker->setMin(1)->setMax(401)->setdefInput("many");
  EXPECT_EQ(picker->getValue(), 0);
  frames(2);
  picker->buttonDown->click();
  EXPECT_EQ(picker->getValue(), 1);
  drag->onDragStart();
  for (int i = 0; i < 100; ++i) drag->onDrag({1.5f, 0});
  // A hundred drags of 1.5 make 150 steps on top of 1. The halves have to be carried over from one
  // drag to the next; if they were dropped, the value would be 101.
  EXPECT_EQ(picker->getValue(), 151);
  picker->setValue(1000);
  EXPECT_EQ(picker->getValue(), 401);
}

TEST_F(SharedWidgets, OneTabIsOnTop) {
  TabManager tabs;
  std::vector<Ref<Button>> buttons;
  std::vector<Ref<Object>> pages;
  for (const std::string name : {"a", "b", "c", "d"}) {
    buttons.push_back(make<Button>(name));
    buttons.back()->object().add<Sprite>();
    pages.push_back(Object::make("page " + name, parent.get()));
    tabs.addPage(name, buttons.back(), pages.back(), hear("show " + name),
                 name == "b" ? hear("end b") : TabManager::Action());
  }
  tabs.setUpDownLayer(40, 30);
  buttons[1]->click();
  std::string depths;
  for (const auto& button : buttons) depths += std::to_string(*button->component<Sprite>()->depth) + " ";
  // The chosen tab b gets 40 plus the 4 tabs, 44. Those to its right go down by one each, so they
  // overlap like cards, and a, on its left, takes the lower layer, 30.
  EXPECT_EQ(depths, "30 44 43 42 ");
  // b is on top already, so this click must not show it a second time.
  buttons[1]->click();
  buttons[0]->click();
  EXPECT_EQ(taken(), "show b end b show a ");
  EXPECT_TRUE(pages[0]->isActive() && pages[1]->isActive() &&
              !pages[2]->isActive());  // b hides its page itself
  EXPECT_EQ(tabs.GetNowPageName(), "a");
}

TEST_F(SharedWidgets, PressesAndDragsAreTold) {
  const auto face = make<Sprite>();
  const auto press = face->object().add<LongPressDetection>();
  press->pressWaitTime = 0.1f;
  press->OnLongPress.add(&ears, hear("long"));
  // The first press is broken off by the movement before 0.1 seconds have passed. The second is
  // held long enough, so "long" is heard once.
  press->onPress(true);
  frames(3);
  face->object().setLocalPosition({0, 30, 0});  // its list is scrolled
  frames(10);
  press->onPress(false);
  press->onPress(true);
  frames(10);
  EXPECT_EQ(taken(), "long ");
  press->onPress(false);
  press->onPress(true);
  face->object().setActive(false);  // under the finger
  face->object().setActive(true);
  frames(10);
  // Three ways to lose a press are tried: a moved face, a face switched off, and now a blocker
  // that appears while the finger is down.
  press->onPress(true);
  ScreenManager::instance();
  BlockerScripts::showLayeredBlocker(5, false);  // as another finger has led on
  frames(10);
  BlockerScripts::hideLayeredBlocker(5);
  EXPECT_EQ(taken(), "");

  const auto drag = face->object().add<DragDetection>();
  drag->DraggingActivePluse = {10, 0};
  drag->OnActivePluse.add(&ears,
                          [this](Vec2 way) { heard += std::to_string(static_cast<int>(way.x)) + " "; });
  for (bool continues : {false, true}) {
    drag->continues = continues;
    drag->onDragStart();
    for (float x : {5.0f, 12.0f, 3.0f}) drag->onDrag({x, 50});
  }
  // The threshold is 10 in x. Without continues a step must reach it by itself, so 12 alone is
  // told; with it the 3 that follows 12 is told too. The 50 in y sets nothing off, as the
  // threshold's y is 0.
  EXPECT_EQ(taken(), "12 12 3 ");
}

TEST_F(SharedWidgets, ABackgroundCoversWhatCanBeTouched) {
  const auto ground = make<Sprite>("ground");
  const auto area = Object::make("area", parent.get());
  const auto box = Object::make("box", area.get())->add<BoxCollider>();
  box->size = {40, 40, 0};
  box->object().setLocalPosition({30, 0, 0});
  const auto resizer = ground->object().add<SimpleAutoResizeBackGround>();
  resizer->mainBG = ground;
  resizer->detectArea = area;
  resizer->paddingTopLeft = {4, 6};
  resizer->paddingBottomRight = {10, 2};
  frames(2);
  // The box reaches from 10 to 50 in x and from -20 to 20 in y. The width is 50 plus the paddings
  // 4 and 10, the height 40 plus 6 and 2.
  EXPECT_EQ(*ground->width, 64);  // from the origin on
  EXPECT_EQ(*ground->height, 48);
  EXPECT_EQ(ground->object().localPosition(), Vec3(22, 2, 0));
}

TEST_F(SharedWidgets, ATouchAreaFollowsItsLabel) {
  const auto label = make<Label>();
  label->pivot = Pivot::left;
  const auto area = label->object().add<BoxCollider>();
  label->object().add<UpdateLabelCollider>();
  // Two widths, because the area must follow later changes and not just the first. With the pivot
  // at the left, its centre lies half a width to the right: 25, then 40.
  for (const int width : {50, 80}) {
    label->resize(width, 20);
    frames(1);
    EXPECT_EQ(area->size, Vec3(width, 20, 1));
    EXPECT_EQ(area->center.x, width / 2);
  }
}

TEST_F(SharedWidgets, CellsFlashThroughTheirSprites) {
  const auto bar = make<CellProgressBar>();
  bar->barCells = bar->object().add<Grid>();
  for (int i = 0; i < 3; ++i) Object::make("cell", &bar->object())->add<Sprite>();
  bar->onSprite = "on";
  bar->offSprite = "off";
  bar->flashSprites = {"on", "b", "c"};
  // A value below zero must do no harm. The 2 is then written straight into nval, without the
  // setter, and the cells take it up in the next frame.
  bar->setValue(-3);
  bar->nval = 2;
  frames(1);
  const auto cell = [&](size_t i) { return bar->object().child(i).component<Sprite>(); };
  EXPECT_EQ(*cell(1)->sprite + *cell(2)->sprite, "onoff");
  // Notes the sprite of cell 0 whenever it changes and stops the flashing halfway, at frame 30.
  // The names tell both the order of the sprites and where the cell comes to rest.
  const auto walk = [&](CellProgressBar::FlashType type) {
    std::string names;
    bar->setCellFlash(0, 0.3f, type);
    for (int i = 0; i < 60; ++i) {
      if (!names.ends_with(*cell(0)->sprite)) names += *cell(0)->sprite;
      if (i == 30) bar->stopCellFlash(0);
      frames(1);
    }
    return names;
  };
  EXPECT_EQ(walk(CellProgressBar::FlashType::Once), "bcon");
  // Ping-pong goes to the last sprite and back. The stop does not cut a round short: the cell
  // walks on until it is "on" again.
  EXPECT_EQ(walk(CellProgressBar::FlashType::PingPong), "bcbonbcbon");
  bar->setCellFlash(0, 0.3f, CellProgressBar::FlashType::PingPong);
  bar->setValue(0);
  bar->stopCellFlash(0);
  frames(60);
  EXPECT_EQ(*cell(0)->sprite, "off") << "the value is another by now";
  bar->setValue(2);
  // With a single sprite there is no neighbour to turn to, so the cell has to stay where it is.
  bar->flashSprites = {"on"};
  EXPECT_EQ(walk(CellProgressBar::FlashType::PingPong), "on");
}

TEST_F(SharedWidgets, ASequencePlaysOnceThrough) {
  // Hidden while the parts are put together, so that nothing starts before the steps, their tweens
  // and the order are set.
  parent->setActive(false);
  const auto switcher = make<LoopBaseEnableObjects>("switcher");
  for (auto* group : {&switcher->InIdxOnObject0, &switcher->InIdxOnObject1}) {
    const auto step = Object::make("step", parent.get());
    const auto tween = step->add<TweenScale>();
    tween->duration = 0.1f;
    step->add<HelpTweener>()->sTweener = {tween};
    group->push_back(step);
  }
  switcher->setDisplayIndex({0, 1});
  const auto sequence = make<TweenSqueen>("sequence");
  sequence->flashSwich = switcher;
  // Holds the sequence at its end: the last step stays visible and OnFinish waits until hiding is
  // allowed.
  sequence->canHide = false;
  sequence->OnFinish.add(&ears, hear("finished"));
  parent->setActive(true);
  frames(2);
  sequence->StartTrigger(0);
  EXPECT_TRUE(switcher->InIdxOnObject0[0]->isActive());
  frames(60);
  EXPECT_TRUE(switcher->InIdxOnObject1[0]->isActive() && !switcher->InIdxOnObject0[0]->isActive());
  EXPECT_EQ(taken(), "");
  sequence->setCanHide(true);
  frames(20);
  EXPECT_EQ(taken(), "finished ");
}

TEST_F(SharedWidgets, APieIsPaintedClockwiseFromTheLeft) {
  const auto picture = make<Picture>();
  const auto pie = picture->object().add<SmallPieChart>();
  pie->pieDraw = picture;
  // Without soft edges the colours are pure and can be compared exactly.
  pie->softGradiant = 0;
  pie->ncls = {{1, 0, 0, 1}, {0, 0, 1, 1}};
  pie->DrawPieChart({1, 1});
  const Image& image = (*picture->texture)->image();
  // y counts upwards, so 170 is near the top. Two equal shares split the ring at the left, where a
  // white separator lies; the first runs clockwise over the top, the second along the bottom.
  EXPECT_EQ(image.at(90, 170), (Color{1, 0, 0, 1}));  // above
  EXPECT_EQ(image.at(90, 10), (Color{0, 0, 1, 1}));
  EXPECT_EQ(image.at(10, 90), (Color{1, 1, 1, 1}));  // a separator
  EXPECT_EQ(image.at(90, 90).a, 0);
  // The shorter list is filled up with zeros: halfway, 1 and 3 give 2, 2 and 0 give 1, 3 and 0
  // give 1.5.
  EXPECT_EQ(pieSlices::blend({1, 2, 3}, {3}, 0.5f), (std::vector<float>{2, 1, 1.5f}));
  for (int i = 0; i < 20; ++i) {
    const Color next = SmallPieChart::findNextColor({{0, 1, 1, 1}});  // away from cyan
    // Red need not be the strongest part, but it must not be the weakest, as it is in cyan.
    EXPECT_GT(next.r, std::min(next.g, next.b)) << next.r << next.g << next.b;
  }
}

TEST_F(SharedWidgets, BackButtonsInTheCornerLookAlike) {
  const auto corner = Object::make("TOP RIGHT", parent.get());
  const auto button = Object::make("button backward", corner.get());
  button->add<Sprite>()->resize(50, 40);
  const auto area = button->add<WidgetCollider>();
  const auto ground = Object::make("Background", button.get())->add<Sprite>();
  ground->sprite = "second_0012_Back_Btn";
  const auto light = Object::make("light", button.get());
  button->add<UIButtonCover>()->coverGo = light;
  // Within one frame the button must have got its ground, its touch area and its place in the
  // corner, none of which are set above.
  frames(1);
  EXPECT_TRUE(ground->hasSprite(ground->sprite)) << *ground->sprite;
  EXPECT_EQ(*ground->width, 126);
  EXPECT_NEAR(area->bounds()->size.x, 164.31f, 0.01f);
  EXPECT_EQ(button->localPosition(), Vec3(-44, -31.8f, 0));
  EXPECT_FALSE(light->isActive());
}

TEST_F(SharedWidgets, ACursorFollowsAllItsPoints) {
  const auto cursor =
      engine.templates.instantiate("prefabs/CursorControl", root.get())->component<CursorControl>()->cursor;
  cursor->Scale(1);
  frames(1);
  // The distance of the outermost vertex from the cursor's own origin, as a measure of how far the
  // shape is pulled out.
  const auto farthest = [&] {
    float most = 0;
    for (const Vec3& vertex : cursor->vertices()) most = std::max(most, length(vertex));
    return most;
  };
  const float atRest = farthest();
  ASSERT_EQ(cursor->ReferencePoints().size(), 9u);
  cursor->Stretch(500);
  frames(1);
  EXPECT_GT(farthest(), atRest + 1);
  cursor->Reset();
  frames(1);
  EXPECT_NEAR(farthest(), atRest, 0.01f);
  // One of the nine points is moved by hand, without Stretch, to show that the mesh reads the
  // bodies themselves.
  Object& other = cursor->ReferencePoints()[5].Body3D->object();
  other.setLocalPosition(other.localPosition() * 20.0f);
  frames(1);
  EXPECT_GT(farthest(), atRest + 1);
  // The centre is different from the other points: when it moves, the cursor's object goes with
  // it.
  Object& centre = cursor->CentralPoint().Body3D->object();
  centre.setPosition(centre.position() + Vec3(30, 0, 0));
  frames(1);
  EXPECT_NEAR(cursor->object().position().x, centre.position().x, 0.001f);
}

}  // namespace
