// The story's scene: what a tap does, how a page is typed, what stands on the stage, and what a save brings
// back.
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/json/Json.h"
#include "engine/system/device.h"
#include "engine/system/folders.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/view/MeshView.h"
#include "engine/view/Screen.h"
#include "story/scene/Backlog.h"
#include "story/scene/CanvasLog.h"
#include "story/scene/MarlowSetting.h"
#include "story/scene/SceneInit.h"
#include "story/stage/GuiScaler.h"
#include "story/stage/Image.h"
#include "story/tags/tags.h"
#include "tests/fuzz.h"
#include "tests/story/StoryTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

namespace {

// Plays scripts in the real stage, with taps and frames in place of a player. begin() writes a
// script to a story file of its own and open() builds the stage, which starts that story, or loads
// the save named in Status::nextLoad. From then on frames() passes time and tap() presses and
// lifts a finger. trail() gathers the marks of the [t] tags since the stage was last opened, so
// each test reads from it how far the script has come.
class Stage : public StoryTest {
 protected:
  static constexpr const char* name =
      "[text_new name=_sp_chara_name val='' x=-319 y=-95 anchor=MiddleLeft color=FFC56B]";
  bool hasEnded = false;
  // Numbers the story files, so that a test which begins several scripts never meets the text of
  // an earlier one.
  int scripts = 0;
  Ref<Object> stage;

  // At the usual step twenty frames make one second. The counts in the tests are chosen against
  // the times in their scripts by this.
  void frames(int count, float seconds = 0.05f) {
    for (int i = 0; i < count; ++i) engine.step(seconds);
  }
  void begin(const std::string& script) {
    const std::string story = "utils_stage" + std::to_string(++scripts);
    write(story, script);
    NovelManager::nextStory = story;
    NovelManager::endNovleAction.add(this, [this] { hasEnded = true; });
    open();
  }
  void open() {
    // Destroyed at once, so that two stages never stand side by side.
    if (stage) stage->destroyNow();
    stage = engine.templates.instantiate("novel/data/prefab/Stage");
    frames(2);
  }
  // Press and release each get a frame, as the input is looked at once per frame. A tap therefore
  // also costs 0.1 s.
  void tap(engine::Vec2 pixel = {300, 400}) {
    auto& input = engine::module<engine::Input>();
    input.press(1, pixel);
    frames(1);
    input.release(1);
    frames(1);
  }
  static SceneInit& scene() { return *novel().scene; }
  static std::string page() { return scene().gameView.messageArea->text; }
  static bool isOpen() { return scene().gameView.Canvas->isActive(); }
  bool arrow() const { return stage->findNearest("Arrow")->isActive(); }
};

TEST_F(Stage, TypesAPageAndWaitsForTaps) {
  begin(std::string(name) + "[showmessage time=0]\n#Ilsa\nTwelve trucks left.[l]None came.[p]Well.[p]");
  frames(3);
  EXPECT_THAT(page(), testing::StartsWith("Tw"));
  // The whole sentence has 19 characters, so fewer than 15 means that it is still being typed.
  EXPECT_LT(page().size(), 15u);
  EXPECT_FALSE(arrow());
  tap();  // shows the whole text, and does not go on
  frames(2);
  EXPECT_EQ(page(), "Twelve trucks left.");
  EXPECT_TRUE(arrow());
  tap();
  frames(30);
  // After [l] the page stays and the next text is added to it, while [p] begins a new page.
  EXPECT_EQ(page(), "Twelve trucks left.None came.");
  tap();
  frames(30);
  EXPECT_EQ(page(), "Well.");
  // The log holds one entry for each page, so both sentences before the [p] stand together under
  // the speaker.
  EXPECT_THAT(novel().logManager.arrLog,
              ElementsAre("<color=#FFFFFF>Ilsa</color>\nTwelve trucks left.None came.", HasSubstr("Well.")));
  tap();  // comes to the end
  EXPECT_FALSE(hasEnded);
  tap();
  EXPECT_TRUE(hasEnded);
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(Stage, AWaitEndsOnce) {
  // A tap while the window fades in goes on; the fade's end then must not turn a page.
  begin("[showmessage time=0.5][t v=A][l][t v=B][l][t v=C][l]");
  tap();
  EXPECT_EQ(trail(), "A");
  // One second outlasts the fade of 0.5 s, whose end falls into the wait at [l]. If it went on as
  // well, B would be marked here.
  frames(20);
  EXPECT_EQ(trail(), "A");
  tap();
  EXPECT_EQ(trail(), "AB");
}

// A text lets nobody go on before a tag says so.
TEST_F(Stage, WhatWaitsForATapGetsIt) {
  for (const char* tag : {"none", "clearvar name=x", "evt_remove name=x", "skipstop", "autostart time=99",
                          "jump index=8 next=false", "web url=''"}) {
    // Cleared for each tag, so that nothing a former script has set decides how this one runs.
    Status::variable = {};
    begin(std::string(name) + "[showmessage time=0]Hello[" + tag + "][t v=A][s]");
    frames(20);
    EXPECT_EQ(trail(), "") << tag;
    tap();
    EXPECT_EQ(trail(), "A") << tag;
  }
}

TEST_F(Stage, OpensOnePageOfTheWebForEachTap) {
  int opened = 0;
  // The opener is shared by the whole program. It is replaced by one that just counts, and put
  // back at the end.
  const auto former = engine::setAddressOpener([&](const std::string&) { return ++opened, true; });
  // The script goes round by itself and would open page after page, so it is the tap that has to
  // allow the next one.
  begin("[autostart time=0.1]\n*on\n[web url=https://example.test][jump target=on]");
  frames(50);
  EXPECT_EQ(opened, 1);
  tap();
  frames(50);
  EXPECT_EQ(opened, 2);
  engine::setAddressOpener(former);
}

TEST_F(Stage, AWindowThatIsOpenedWhileItClosesHoldsNobodyUp) {
  begin("[showmessage time=0][closemessage time=1][t v=A][l][t v=B][s]");
  frames(5);
  EXPECT_EQ(trail(), "");
  // Goes on while the window still needs most of its second to close.
  novel().clickNextOrder();  // as quick reading does
  frames(1);
  EXPECT_EQ(trail(), "A");
  // By now the old closing would be over. It must neither shut the window that [l] has opened
  // again nor mark B.
  frames(20);
  EXPECT_TRUE(isOpen());
  tap();
  EXPECT_EQ(trail(), "AB");
}

TEST_F(Stage, ThePlayerClosesTheWindowAndATapOpensIt) {
  begin("[showmessage time=0]Hello[p][t v=A][s]");
  frames(20);
  ASSERT_TRUE(isOpen());
  scene().closeWindow(0);
  frames(2);
  EXPECT_FALSE(isOpen());
  // The first tap just brings the window back, and the second one turns the page.
  tap();
  frames(20);
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(trail(), "");
  tap();
  EXPECT_EQ(trail(), "A");
}

TEST_F(Stage, TheLogIsReadWhileThePageStands) {
  begin(std::string(name) + "[showmessage time=0]One[p]Two[p][showlog][t v=A][l][t v=B][s]");
  frames(20);
  tap();
  frames(20);
  tap();
  frames(2);
  const auto canvas = scene().log;
  ASSERT_TRUE(canvas->isActive());
  // One row for each of the two pages that have been read.
  EXPECT_EQ(canvas->Content->childCount(), 2u);
  tap();  // on the log: the story waits
  EXPECT_EQ(trail(), "");
  // Closed twice on purpose: if the second call went on too, it would pass the [l] and mark B.
  for (int i = 0; i < 2; ++i) canvas->closeLog();
  frames(2);
  EXPECT_EQ(trail(), "A");
  EXPECT_FALSE(canvas->isActive());
}

TEST_F(Stage, WhatIsTappedLeadsToItsLabel) {
  // The area lies behind the picture, but is drawn over it.
  begin(
      "[image_new name=back storage=log][image_show name=back time=0][evt name=back target=wrong]"
      "[clickable name=door scale_x=3 scale_y=3][evt name=door target=open][t v=A][s]\n*wrong\n[t v=W][s]\n"
      "*open\n[t v={evt.caller_name}][evt_stop][l][t v=B][evt_resume][remove name=back][evt_remove "
      "name=door][t v=C][s]");
  // The middle of a screen of 1136 by 640, where the picture and the door both lie. W in the trail
  // would mean that the picture took the tap.
  tap({568, 320});
  EXPECT_EQ(trail(), "Adoor");
  tap({568, 320});  // events are stopped, so it is an ordinary tap
  EXPECT_EQ(trail(), "AdoorB");
  tap({568, 320});  // the door leads nowhere any more
  EXPECT_EQ(trail(), "AdoorBC");
}

TEST_F(Stage, PilotsStandAtOneHeightOnEveryScreen) {
  // The pilots differ just in XaxisSet, which is why a and c need expected places of their own.
  store->UpdateStuffData(make<DSStuff>(
      {.PilotDSDataList = {make<PilotDSData>({.ID = 1, .XaxisSet = 362, .ScalingRatio = 10000}),
                           make<PilotDSData>({.ID = 2, .XaxisSet = 500, .ScalingRatio = 10000})}}));
  const auto number = [](const char* image, const char* key) {
    return novel().imageManager.getImage(image)->number(key);
  };
  struct Case {
    int width, height;
    float x, y, scale, moved, off, picture;
  };
  // The second screen is narrower, and its scale is three quarters of the first: 1.7 becomes
  // 1.275. Pilot and picture rise there by the same amount, 1.83333: from -5.2 to -3.36667 and
  // from 0.25 to 2.08333.
  for (const Case& test : {Case{1136, 640, 3.5f, -5.2f, 1.7f, -3.5f, -1.004f, 0.25f},
                           Case{1024, 768, 3, -3.36667f, 1.275f, -3, -1.004f, 2.08333f}}) {
    engine::module<engine::Screen>().resize(test.width, test.height);
    begin(
        "[image_new name=a storage=1 x=Right y=0][image_new name=b storage=1 x=1 scale=2]"
        "[image_new name=c storage=2 x=0.1][anim name=b x=Left time=0]"
        "[image_new name=d storage=log][anim name=d y=5 time=0][s]");
    frames(3);
    EXPECT_NEAR(number("a", "x"), test.x, 1e-4f);
    EXPECT_NEAR(number("a", "y"), test.y, 1e-4f);
    EXPECT_NEAR(number("a", "scale"), test.scale, 1e-4f);
    EXPECT_EQ(number("a", "scale_x"), 1);
    // The scale in the tag multiplies that of the screen: 2 times 1.7 gives 3.4.
    EXPECT_NEAR(number("b", "scale_x"), 2 * test.scale, 1e-4f);
    EXPECT_NEAR(number("b", "x"), test.moved, 1e-4f);
    EXPECT_NEAR(number("c", "x"), test.off, 1e-4f);
    EXPECT_NEAR(number("d", "y"), test.picture, 1e-4f);
  }
  // The screen is shared, and other tests tap at pixels that hold for this size.
  engine::module<engine::Screen>().resize(1136, 640);
}

TEST_F(Stage, AGroupFadesAndTheScriptGoesOnOnce) {
  const std::string pictures = "[image_new name=a storage=log tag=g][image_new name=b storage=skip tag=g]";
  begin(pictures +
        "[image_show tag=g time=0.2][t v=A][l][image_hide tag=g time=0.2 wait=false][t v=B][l][t v=C][s]");
  // Both fades take 0.2 s, or four frames, and [image_show] waits for them.
  EXPECT_EQ(trail(), "");
  frames(8);
  EXPECT_EQ(trail(), "A");
  tap();
  frames(8);
  // Two pictures end their fades, but the script may go on just once. With wait=false B comes at
  // once, and the ends of the fades then meet the [l], which they must not pass.
  EXPECT_EQ(trail(), "AB");
  EXPECT_EQ(novel().imageManager.getImage("b")->getParam("isShow"), "false");
}

// A tag may write another group into its record.
TEST_F(Stage, WhatIsGoneHasLeftItsGroup) {
  // When a is removed its record says h, though it was entered under g. The save comes after that,
  // so that it would meet a member left behind.
  begin(
      "[image_new name=a storage=log tag=g][image_mod name=a storage=skip tag=h time=0][remove name=a]"
      "[savesnap][t v=A][s]");
  frames(5);
  EXPECT_EQ(trail(), "A");
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(Stage, ASaveBringsBackPicturesPageAndWindow) {
  begin(std::string(name) +
        "[image_new name=a storage=log x=2][image_show name=a time=0][showmessage time=0]Hello[l]"
        "[flag exp=f.x=1][savesnap][t v=A][l][t v=B][s]");
  frames(25);
  tap();
  frames(3);
  EXPECT_EQ(trail(), "A");
  // Emptied, so that f.x can come from nowhere but the save.
  Status::variable = {};
  Status::nextLoad = "savesnap";
  open();
  frames(5);
  // The story goes on right behind [savesnap], which marks A once more. The page is put back
  // without being typed again.
  EXPECT_EQ(trail(), "A");
  EXPECT_EQ(page(), "Hello");
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(Status::variable.get("f.x"), "1");
  const auto picture = novel().imageManager.getImage("a");
  ASSERT_TRUE(picture);
  EXPECT_FLOAT_EQ(picture->imageObject->rootObject->position().x, 2);
  tap();
  EXPECT_EQ(trail(), "AB");
  // The second name would lead back to the save that exists, so it is refused for its form and not
  // because the file is absent.
  for (const char* bad : {"nothing", "../novel/savesnap"}) EXPECT_FALSE(novel().saveManager.getSaveData(bad));
  const std::string folder = engine::dataFolder();
  const auto save = Novel::SaveManager::LoadFromBinaryFile(folder + "/novel/savesnap.sav");
  // The copy goes into a folder that the test has not made.
  Novel::SaveManager::SaveToBinaryFile(*save, folder + "/elsewhere/copy");
  EXPECT_EQ(Novel::SaveManager::LoadFromBinaryFile(folder + "/elsewhere/copy"), save);
}

// Each member in turn is of another kind: then the story begins anew.
TEST_F(Stage, ADamagedSaveCountsAsNone) {
  begin("[t v=A][image_new name=a storage=log tag=g][evt name=a target=x][savesnap][t v=B][l][t v=C][s]");
  const std::string file = engine::dataFolder() + "/novel/savesnap.sav";
  // The sound save is kept in memory and each damaged one is made from it. A story that begins
  // anew writes the file again, so the file itself cannot serve as the source.
  const auto save = engine::Json::parse(engine::readFile(file).value());
  for (const auto& [name, value] : save.members()) {
    engine::Json damaged = save;
    damaged.set(name, engine::Json::array({engine::Json::array()}));
    EXPECT_FALSE(engine::writeFile(file, damaged.write()));
    Status::variable = {};
    Status::nextLoad = "savesnap";
    open();
    frames(3);
    // A stands before [savesnap], so it shows that the story began at its top. A save that was
    // accepted would have given B alone.
    EXPECT_EQ(trail(), "AB") << name;
    tap();
    EXPECT_EQ(trail(), "ABC") << name;
  }
}

TEST_F(Stage, WhoIsDarkenedStaysAndComesBackWithASave) {
  begin(
      "[image_new name=a storage=log][image_show name=a time=5 wait=false][t v=A][l]"
      "[image_hide name=a alpha=0.5][savesnap][t v=B][l][image_show name=a alpha=1][t v=C][s]");
  // Looked up at each call, because open() builds the stage and its pictures anew.
  const auto front = [] {
    const auto& picture = novel().imageManager.getImage("a")->imageObject;
    return picture->rootObject->find("fore")->component<engine::MeshView>();
  };
  frames(3);
  EXPECT_EQ(front()->opacity, 0);
  tap();
  frames(3);
  EXPECT_EQ(trail(), "AB");
  // 120 frames are 6 s, longer than the fade of 5 s that was cut off. The second round thus sees
  // the time at which it would have ended.
  for (int i = 0; i < 2; ++i, frames(120)) {  // the fade was under way, and must not end once more
    EXPECT_EQ(front()->opacity, 1);
    // Hiding with an alpha of 0.5 halves the colour and leaves the picture opaque.
    EXPECT_EQ(front()->materials.front()->color, (engine::Color{0.5f, 0.5f, 0.5f, 1}));
  }
  tap();
  EXPECT_EQ(trail(), "ABC");
  EXPECT_EQ(front()->materials.front()->color, (engine::Color{1, 1, 1, 1}));
  Status::nextLoad = "savesnap";
  open();
  frames(5);
  EXPECT_EQ(front()->opacity, 1);
}

TEST_F(Stage, SoundsOfItsOwnEndTheirWaitOnce) {
  // Each stop finds the sound that was played before; the last one has nothing to stop.
  begin(
      "[playbgm storage='' path=Sounds/BGM/B07 vol=0.5 loop=true][t v=A]"
      "[stopbgm path=Sounds/BGM/B07 time=0.5][t v=B][playse storage='' path=Sounds/SE/S02]"
      "[playse storage='' path=Sounds/SE/S03 wait=false][t v=C][stopse time=0.3][t v=D][l][t v=E][s]");
  frames(3);
  EXPECT_EQ(trail(), "A");
  // With an empty storage the sound goes by its path, and is found by it.
  const auto music = novel().audioManager.getAudio("Sounds/BGM/B07", Novel::AudioType::Bgm);
  const auto source = music->object().component<engine::AudioSource>();
  EXPECT_TRUE(source->clip);
  EXPECT_TRUE(source->loop);
  // 1.5 s cover the fades of 0.5 s and 0.3 s. If a sound ended its wait twice, the surplus would
  // pass the [l] and E would be marked.
  frames(30);
  EXPECT_EQ(trail(), "ABCD");
  EXPECT_FALSE(source->isPlaying());
  tap();
  frames(10);
  EXPECT_EQ(trail(), "ABCDE");
}

TEST_F(Stage, AMenuGoesThroughItsSaves) {
  begin(
      "[showmessage time=0]Hello[l][flag exp=config.saveslot_max=3][savesnap][save name=save_1]"
      "[saveloop num=5][t v={save.index}{save.title};][end_saveloop][get_autosave var=auto][t "
      "v={auto.title}][s]");
  frames(25);
  tap();
  frames(12);
  // The title of a slot that holds no save.
  const std::string none = "データがありません";
  // The five rounds asked for are cut to the three slots of config.saveslot_max, 0 to 2. Slot 1
  // was saved while the page said Hello and has that as its title. The last title is that of the
  // autosave, which does not exist.
  EXPECT_EQ(trail(), "0" + none + ";1Hello;2" + none + ";" + none);
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(Stage, AModelActsByItsFlagsAndKeepsItsSide) {
  begin(
      "[sd_new name=robot storage=behemoth x=1 y=-3 scale=3][sd_anim name=robot state=kneels][t v=A][l]"
      "[sd_anim name=robot state=kneels condition=false][sd_hide name=robot][t v=B][l]"
      "[sd_show name=robot x=3 y=-2][t v=C][s]");
  frames(2);
  EXPECT_EQ(trail(), "A");
  const auto& model = *novel().imageManager.getImage("robot")->imageObject->rootObject;
  const auto animator = model.component<engine::Animator>();
  EXPECT_EQ(animator->state(), "kneels");
  EXPECT_EQ(model.position(), engine::Vec3(1, -3, 6.66f));
  tap();
  // Three seconds, so that the model has stood up once its flag is taken back.
  frames(60);
  EXPECT_EQ(trail(), "AB");
  EXPECT_EQ(animator->state(), "stands");
  // Hiding moves the model far aside, so a test of its activity would not tell whether it is
  // hidden.
  EXPECT_EQ(model.position().x, -500);
  tap();
  EXPECT_EQ(trail(), "ABC");
  // [sd_show] gives x=3 and y=-2, but just the height is taken over: the model comes back on its
  // old side, at 1.
  EXPECT_EQ(model.position(), engine::Vec3(1, -2, 6.66f));
}

TEST_F(Stage, AStopWithoutAnythingToTapEndsTheStory) {
  begin("[clickable name=door x=3][evt name=door target=on][s]\n*on\n[remove name=door][s]");
  // Beside the door. As long as something can be tapped, a stop holds and the story does not end.
  tap({100, 500});
  EXPECT_FALSE(hasEnded);
  // The door stands 3 units to the right of the middle, at 64 pixels each: 568 + 192 = 760.
  tap({568 + 3 * 64, 320});
  EXPECT_FALSE(hasEnded);
  // The door is gone, so there is nothing left to wait for, and a tap anywhere ends the story.
  tap({100, 500});
  EXPECT_TRUE(hasEnded);
}

// What has an event may still take no tap.
TEST_F(Stage, NothingHoldsThePlayerThatCannotBeTapped) {
  for (const char* script :
       {"[text_new name=a val=Hello y=20][text_show name=a time=0][evt name=a target=on][s]",
        "[clickable name=a][evt name=a target=on][hide name=a time=0][show name=a time=0][s]",
        "[clickable name=a][evt name=a target=on][evt_stop][s]",
        "[button_new name=a storage=log y=20][button_show name=a time=0][evt name=a "
        "target=on][evt_stop][s]"}) {
    // The flag belongs to the fixture and would still be set from the former script.
    hasEnded = false;
    begin(std::string("[showmessage time=0]") + script + "\n*on\n[t v=A][s]");
    frames(10);
    // Each script leaves an event on a, but nothing that takes a tap. The story must end here
    // rather than wait for a tap on a.
    tap({100, 500});
    EXPECT_TRUE(hasEnded) << script;
  }
}

TEST_F(Stage, TwoFingersTurnOnePage) {
  begin("[showmessage time=0]Twelve trucks left.[p][t v=A][s]");
  frames(3);
  auto& input = engine::module<engine::Input>();
  // Both fingers go down in one frame, while the page is still being typed. One tap completes the
  // text; if the second counted as well, the page would turn and A would be marked.
  for (const int finger : {1, 2}) input.press(finger, {300, 400});
  frames(1);
  for (const int finger : {1, 2}) input.release(finger);
  frames(2);
  EXPECT_EQ(page(), "Twelve trucks left.");
  EXPECT_EQ(trail(), "");
}

TEST_F(Stage, AnAnchoredTextStaysWhereItWasPut) {
  begin(
      "[showmessage time=0][text_new name=a val=Hello y=20][text_pos name=a gAnchor=LowerRight x=-50 y=30]"
      "[t v=A][l][text_show name=a time=0][t v=B][savesnap][s]");
  frames(3);
  // Asked from the stage of the moment, as the one after open() has new objects.
  const auto place = [] { return novel().imageManager.getImage("a")->imageObject->rootObject->position(); };
  const engine::Vec3 first = place();
  tap();
  frames(2);
  EXPECT_EQ(trail(), "AB");
  // Showing the text must not work out its place again, or the anchor would move it a second time.
  EXPECT_EQ(place(), first);
  Status::nextLoad = "savesnap";
  open();
  frames(3);
  EXPECT_EQ(place(), first);
}

TEST_F(Stage, CornersHoldTextsAndButtons) {
  begin(
      "[showmessage time=0][text_new name=a val=A anchor=LowerLeft][button_new name=b storage=x "
      "anchor=UpperRight]"
      "[button_new name=c storage=x x=10 y=20][button_mod name=c val=C anchor=LowerRight][t "
      "v=A][savesnap][s]");
  // Used before the save and after loading it, so both stages are held to the same places.
  const auto expectCorners = [] {
    const auto place = [](const char* name) {
      return engine::Vec2(novel().imageManager.getImage(name)->imageObject->rootObject->localPosition());
    };
    // The upper right corner serves as the measure for the others. The lower left one is its exact
    // opposite, and c, put at 10 and 20 from the lower right one, must stand at corner.x + 10 and
    // 20 - corner.y.
    const engine::Vec2 corner = place("b");
    EXPECT_GT(corner.x, 300);
    EXPECT_GT(corner.y, 200);
    EXPECT_EQ(place("a"), -corner);
    EXPECT_NEAR(place("c").x, corner.x + 10, 0.01f);
    EXPECT_NEAR(place("c").y, 20 - corner.y, 0.01f);
  };
  frames(3);
  EXPECT_EQ(trail(), "A");
  expectCorners();
  Status::nextLoad = "savesnap";
  open();
  frames(3);
  expectCorners();
}

TEST_F(Stage, TheWholeBacklogCanBeShown) {
  begin(std::string(name) + "[showmessage time=0]\n#Ilsa\nOne > none[p]Two[p][t v=A][s]");
  frames(20);
  tap();
  frames(20);
  // The sheet is closed at first, so the search has to include objects that are not active.
  const Ref<Backlog> sheet = stage->componentInChildren<Backlog>(true);
  ASSERT_FALSE(sheet->isActive());
  sheet->showBacklog();
  // The newest page comes first. The colour marks of the names are gone, while the lone ">" in the
  // text has to survive their removal.
  EXPECT_EQ(sheet->Text->shownText(), "Ilsa\nTwo\n\nIlsa\nOne > none\n\n");
  // A tap on the open sheet must not turn the page beneath it.
  tap();
  EXPECT_EQ(trail(), "");
  sheet->hideBacklog();
  frames(2);
  EXPECT_EQ(trail(), "A");
}

TEST_F(Stage, TextsOfAStageThatCountsInPixelsAreFitted) {
  const auto label = Object::make("text")->add<engine::Label>();
  const auto fitted = [&](int width, int height) {
    // Set anew for each size, because fontResize() changes the label itself.
    label->fontSize = 25;
    label->object().setLocalPosition({100, -40, 0});
    Novel::GuiScaler scaler(label);
    engine::module<engine::Screen>().resize(width, height);
    scaler.fontResize();
    const engine::Vec3 place = label->object().localPosition();
    return std::vector<float>{*label->fontSize, place.x, place.y};
  };
  // The measure is a width of 1280: 1920 gives the factor 1.5, so 100 becomes 150, and 25 becomes
  // 37.5, which is cut to 37. A width of 640 halves everything, and 12.5 becomes 12.
  EXPECT_THAT(fitted(1920, 1080), ElementsAre(37, 150, -60));
  EXPECT_THAT(fitted(640, 1136), ElementsAre(12, 50, -20));

  // An upright stage is 720 wide.
  begin("[l]");
  novel().marlowSetting->aspect = {3, 4};
  // 1440 against 720 gives the factor 2. By the measure of 1280 the font would be 28.
  EXPECT_THAT(fitted(1440, 2560), ElementsAre(50, 200, -80));
  engine::module<engine::Screen>().resize(1136, 640);
}

// Scripts come from the server. Whatever stands in them, the client lives on.
class FuzzStory : public Stage {
 protected:
  // Random [web] tags must open no real page. The call hands back the opener that stood before,
  // which the destructor restores.
  engine::AddressOpener formerOpener = engine::setAddressOpener([](const std::string&) { return true; });
  ~FuzzStory() override { engine::setAddressOpener(std::move(formerOpener)); }

  static std::string value(engine::Random& random) {
    // a and b stand here twice, so that tags often speak of the same object and act on one
    // another. The rest mixes fitting words with huge numbers, paths and single quotes or brackets
    // that upset the parser.
    static const std::string values[] = {"a",
                                         "b",
                                         "a",
                                         "b",
                                         "utils",
                                         "*on",
                                         "on",
                                         "0",
                                         "1",
                                         "-1",
                                         "0.1",
                                         "5",
                                         "1e30",
                                         "nan",
                                         "99999999999",
                                         "true",
                                         "false",
                                         "click",
                                         "f.a=1",
                                         "f.a=f.a+1",
                                         "f.a={f.a}{f.a}",
                                         "{f.a}",
                                         "{f.a}>1",
                                         "1==1",
                                         "Default",
                                         "log",
                                         "behemoth",
                                         "avg_road",
                                         "linear",
                                         "savesnap",
                                         "save_1",
                                         "FFFFFF",
                                         "UpperLeft",
                                         "../../x",
                                         "'",
                                         "\"",
                                         "[",
                                         "Sounds/SE/S02"};
    return fuzz::any(values, random);
  }
  static std::string line(engine::Random& random) {
    static const auto tags = Novel::allTags();
    // A label now and then, so that jumps and events with the target "on" have somewhere to go,
    // even in a circle.
    if (random.range(0, 8) == 0) return "\n*on\n";
    if (random.range(0, 8) == 0) return "Twelve trucks left.";
    const Novel::TagType& tag = fuzz::any(tags, random);
    std::string line = "[" + tag.name;
    // A vital parameter is always written, since without it the script would be refused before its
    // first tag ran. The others are left out at times, so that their usual values are tried as
    // well.
    for (const auto& [name, usual] : tag.defaults)
      if (random.range(0, 3) > 0 || std::ranges::count(tag.vital, name) > 0)
        line += " " + name + "=" + value(random);
    return line + "]";
  }
};

TEST_F(FuzzStory, WithAnyTags) {
  fuzz::run(20, [this](engine::Random& random) {
    std::string script = "[showmessage time=0]";
    for (int32_t lines = random.range(3, 40); lines > 0; --lines) script += line(random);
    begin(script);
    for (int taps = 0; taps < 10; ++taps) {
      tap({random.range(0, 1136), random.range(0, 640)});
      // 1.5 s after each tap let fades and waits end, so that a script gets further than its first
      // stop.
      frames(5, 0.3f);
    }
    // Senseless values are bound to be reported, so the messages are thrown away. What is tested
    // is that each script can be played without bringing the client down.
    log.clear();
  });
}

}  // namespace
