/*
 * Exercises what screens inherit from their base: creation, closing, hiding, timers, opening by
 * name, and the tween groups that animate them. The sample panels write their hooks into one
 * shared text, so the tests can compare the order of init, return and destruction. Many cases
 * start something while an earlier animation still runs, since the late end of that animation must
 * not touch what came after it. The second fixture drives HelpTweener alone, without a panel class
 * around it.
 */
#include "tests/ui/fixture.h"
#include "ui/panels/BasePopUpUIPanel.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/MultiLevelPanelRoot.h"
#include "ui/panels/NorNoCreatable.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/TweenActiveObject.h"

using namespace engine;

namespace {

// Outside the fixture because the panels' hooks have no access to a test's members; the fixture's
// constructor empties it for each test.
std::string told;

// Records its life in told. "home " stands for the default way back, taken when nobody has set a
// returnAction or when that one throws.
struct SamplePanel : BaseUIPanel<SamplePanel> {
  static constexpr auto prefabPath = "prefabs/test/SamplePanel";
  Ref<Button> BackButton;
  int page = 0;

  static Ref<SamplePanel> Create(Object& parent, int32_t page) {
    const auto made = BaseUIPanel::Create(parent);
    // Set only after the base has created the panel, so anything that runs during creation still
    // sees page 0.
    made->page = page;
    return made;
  }
  void OninitDo() override { told += "init "; }
  void onFirstActive() override { BackButton->clicked.add(this, &SamplePanel::RemovePanel); }
  void OnDestroyDo() override { told += "destroyed "; }
  void noretActionDo() override { told += "home "; }
  using BaseUIPanel::DelayDoActivOnlyFunc;
  using BaseUIPanel::setInterval;
};
COMPONENT(SamplePanel, BackButton)
SCREEN(SamplePanel, int32_t)

struct OtherPanel : BaseUIPanel<OtherPanel> {
  static constexpr auto prefabPath = "prefabs/test/OtherPanel";
};
COMPONENT(OtherPanel)
SCREEN(OtherPanel)

struct BrokenPanel : BaseUIPanel<BrokenPanel> {
  static constexpr auto prefabPath = "prefabs/test/BrokenPanel";
  // Fails during creation, to show that the half-made panel is cleared away.
  void OninitDo() override { throw std::runtime_error("a row is missing"); }
};
COMPONENT(BrokenPanel)
SCREEN(BrokenPanel)

struct SampleCell : NorNoCreatable<SampleCell, Ptr<int>> {
  static constexpr auto prefabPath = "prefabs/test/SampleCell";
};
COMPONENT(SampleCell, NormalPart, NoPart)

class PanelBases : public UiTest {
 protected:
  PanelBases() { told.clear(); }
  Ref<SamplePanel> open(int page = 0) { return SamplePanel::Create(*root, page); }

  // With a closing that takes 0.2 s.
  Ref<SamplePanel> openTweened(bool hasClosingGroup) {
    const auto panel = open();
    std::vector<Ref<TweenScale>> tweens;
    // Gives two opposite tweens: 0.5 to 1 for opening, and 1 to 1.5 - 1 = 0.5 for closing.
    for (float from : {0.5f, 1.0f}) {
      tweens.push_back(panel->object().add<TweenScale>());
      tweens.back()->from = Vec3(from);
      tweens.back()->to = Vec3(1.5f - from);
      tweens.back()->duration = 0.2f;
    }
    // Off while the groups are filled, so that enabling the panel again finds them complete and
    // plays the opening.
    panel->object().setActive(false);
    auto tweener = panel->object().add<HelpTweener>();
    tweener->sTweener = {tweens[0]};
    // Without a closing group the opening one has to serve for closing too; the tests expect the
    // panel to shrink in both cases.
    if (hasClosingGroup) {
      tweener->sTweenerFinish = {tweens[1]};
      const auto slide = panel->object().add<TweenPosition>();
      slide->to = {500, 0, 0};
      slide->duration = 0.2f;
      tweener->pTweenerFinish = {slide};
    }
    panel->object().setActive(true);
    // Outlasts the 0.2 s opening; then "init " is dropped, so that tests see only what they cause
    // themselves.
    frames(15);
    told.clear();
    return panel;
  }
};

TEST_F(PanelBases, ANewerScreenTakesThePlaceOfTheOneBefore) {
  const auto first = open(), second = open();
  frames(1);
  EXPECT_FALSE(first);
  EXPECT_EQ(SamplePanel::instance, second);
  // The new screen is initialised before the old one is destroyed, so for a moment both exist
  // while instance already has to mean the new one.
  EXPECT_EQ(told, "init init destroyed ");
}

TEST_F(PanelBases, WhoOpenedItSaysWhatComesNext) {
  open()->returnAction = [] { told += "back "; };
  frames(1);
  tap(SamplePanel::instance->BackButton);
  // The returnAction takes the place of "home " and runs before the panel is destroyed.
  EXPECT_EQ(told, "init back destroyed ");
  EXPECT_FALSE(SamplePanel::instance);

  told.clear();
  // A way back that throws must not strand the player: "home " is taken instead and the panel is
  // still destroyed.
  open()->returnAction = [] { throw std::runtime_error("nowhere"); };
  SamplePanel::HidePanel();
  SamplePanel::RemovePanel();  // hidden: at once
  frames(1);
  EXPECT_EQ(told, "init home destroyed ");
}

TEST_F(PanelBases, AClosingScreenLeavesRoomForANewOne) {
  for (bool hasClosingGroup : {false, true}) {
    const auto closing = openTweened(hasClosingGroup);
    SamplePanel::RemovePanel();
    // Cannot call back a screen that is being removed; it goes on shrinking, as the scale below 1
    // shows.
    SamplePanel::ShowPanel();
    frames(3);
    ASSERT_TRUE(closing);
    EXPECT_LT(closing->object().localScale().x, 1);
    const auto next = open();
    frames(15);
    EXPECT_FALSE(closing);
    EXPECT_EQ(SamplePanel::instance, next);
    // Here "init " comes from the next screen, opened in the middle of the closing; "home
    // destroyed " comes from the old one, which ends later and must leave instance alone.
    EXPECT_EQ(told, "init home destroyed ");
  }
}

TEST_F(PanelBases, AScreenShownAgainWhileItHidesStays) {
  for (bool hasClosingGroup : {false, true}) {
    const auto panel = openTweened(hasClosingGroup);
    // From 1 to 15 frames, so the hiding is interrupted at its start, in its middle and around its
    // end. Each time scale and position must return to 1 and 0, even from the slide towards 500.
    for (int hidesFor = 1; hidesFor < 16; ++hidesFor) {  // it has left some frames before it is told
      SamplePanel::HidePanel();
      frames(hidesFor);
      SamplePanel::ShowPanel();
      frames(30);
      EXPECT_TRUE(panel->object().isActive()) << hasClosingGroup << hidesFor;
      EXPECT_EQ(panel->object().localScale().x, 1) << hasClosingGroup << hidesFor;
      EXPECT_EQ(panel->object().localPosition().x, 0) << hasClosingGroup << hidesFor;
    }

    SamplePanel::HidePanel();
    frames(30);
    EXPECT_FALSE(panel->object().isActive());
    SamplePanel::ShowPanel();
    frames(30);
    // Removed while it is still hiding: the removal must win, so the panel is destroyed and not
    // merely switched off.
    SamplePanel::HidePanel();
    SamplePanel::RemovePanel();
    frames(30);
    EXPECT_FALSE(panel);
  }
}

TEST_F(PanelBases, AScreenThatFailsLeavesThePlayerWhereHeWas) {
  const auto panel = open();
  // Compared afterwards to prove that nothing of the failed screen stays under the root.
  const size_t before = root->childCount();
  // The cover a visit may be waiting behind; it has to go even though the screen never opened.
  ScreenManager::instance()->ShowLoading(true, 0);
  EXPECT_FALSE(panel->visit("BrokenPanel"));
  frames(30);
  EXPECT_TRUE(panel->object().isActive());
  EXPECT_FALSE(ScreenManager::instance()->getTipsLoading()->isActive());
  EXPECT_EQ(root->childCount(), before);
  EXPECT_EQ(log.size(), 1u);

  EXPECT_FALSE(panel->visit("NoPanel"));
  EXPECT_TRUE(panel->visit("OtherPanel"));
  frames(30);
  EXPECT_FALSE(panel->object().isActive());
  // The visited screen leads back to the one that opened it, which was only hidden meanwhile.
  screens::close("OtherPanel");
  frames(1);
  EXPECT_TRUE(panel->object().isActive());
}

TEST_F(PanelBases, TimersOfANameReplaceEachOtherAndEndWithTheScreen) {
  const auto panel = open();
  panel->setInterval("tick", 0.1f, hear("old"));
  // Same name, so the first timer ends and "old" is never heard.
  panel->setInterval("tick", 0.1f, hear("tick"));
  // Due after 0.1 s but only while the screen is shown: nothing at 0.15 s, when it is hidden, and
  // "seen" once it is back. The interval runs on regardless.
  panel->DelayDoActivOnlyFunc(hear("seen"), 0.1f);
  SamplePanel::HidePanel();
  frames(1, 0.15f);
  EXPECT_EQ(taken(), "tick ");
  SamplePanel::ShowPanel();
  frames(1, 0.1f);
  EXPECT_EQ(taken(), "tick seen ");
  SamplePanel::RemovePanel();
  frames(1);
  // A whole second, ten times the interval, without a tick.
  frames(5, 0.2f);
  EXPECT_EQ(taken(), "");
}

TEST_F(PanelBases, ScreensAreOpenedByName) {
  EXPECT_TRUE(screens::has("SamplePanel"));
  EXPECT_FALSE(screens::has("NoPanel"));
  const auto opened = screens::open("SamplePanel", *root, 7);
  EXPECT_EQ(refCast<SamplePanel>(opened)->page, 7);
  EXPECT_EQ(screens::shown("SamplePanel"), opened);
  screens::returnTo(opened, hear("back"));
  screens::close("SamplePanel");
  EXPECT_EQ(taken(), "back ");
  EXPECT_TRUE(log.empty());
  EXPECT_FALSE(screens::open("NoPanel", *root));
  // The screen was registered with an int32_t, so a string is refused and logged instead of being
  // converted.
  EXPECT_FALSE(screens::open("SamplePanel", *root, std::string("seven")));
  EXPECT_FALSE(SampleCell::Create());  // there is no home scene
  // One entry each for the unknown name, the wrong argument and the cell without a home scene.
  EXPECT_EQ(log.size(), 3u);
}

TEST_F(PanelBases, OpenedScreensAreCountedBeyondTheLifeOfTheirOpener) {
  const auto opener = Object::make("opener");
  // A reference of its own keeps the counter alive after the opener is gone. Two adds need two
  // subs: at 1 nothing is heard, at 0 "finished ".
  const auto levels = opener->add<MultiLevelPanelRoot>()->levels;
  levels->onFinishCB = hear("finished");
  levels->childAdd();
  levels->childAdd();
  opener->destroyNow();
  levels->childSub();
  EXPECT_EQ(taken(), "");
  levels->childSub();
  EXPECT_EQ(taken(), "finished ");
}

TEST_F(PanelBases, ACellShowsThatThereIsNothing) {
  const auto cell = SampleCell::Create(*root);
  cell->Setup(nullptr);
  EXPECT_TRUE(cell->NoPart->isActive() && !cell->NormalPart->isActive());
  cell->Setup(make<int>(3));
  EXPECT_TRUE(!cell->NoPart->isActive() && cell->NormalPart->isActive());
}

// --- tween groups ---

class TweenGroups : public UiTest {
 protected:
  Ref<Object> panel = Object::make("panel", root.get());
  Ref<Object> inner = Object::make("inner", panel.get());
  Ref<HelpTweener> tweener;

  // Starts switched off, so that tweens and groups can be set up before anything is enabled.
  TweenGroups() { panel->setActive(false); }
  Ref<TweenScale> tween(Object& object, float seconds) {
    auto made = object.add<TweenScale>();
    made->duration = seconds;
    made->to = Vec3(1);
    return made;
  }
  void begin(std::vector<Ref<TweenScale>> opening, std::vector<Ref<TweenScale>> closing = {}) {
    tweener = panel->add<HelpTweener>();
    tweener->sTweener = std::move(opening);
    tweener->sTweenerFinish = std::move(closing);
    // Keeps the opening from starting by itself when the panel is switched on; each test starts
    // its own runs.
    tweener->onEnablePlay = false;
    panel->setActive(true);
    frames(1);
  }
  // Marks an end with "!" if the run was interrupted, so "close! " means overtaken and "close "
  // means played to the end.
  void listen(const LCB& chain, const std::string& name) {
    chain->SetCB_End([this, name](bool interrupted) { heard += name + (interrupted ? "! " : " "); });
  }
};

TEST_F(TweenGroups, AGroupEndsWithItsLastTween) {
  begin({tween(*panel, 0.1f), tween(*inner, 0.3f)});
  EXPECT_FALSE(tweener->isSomeTweenTweening());
  listen(tweener->PlayStartTween(true), "open");
  // Past the 0.1 s tween but not the 0.3 s one, so the group is still running; ten frames more
  // bring it to its end.
  frames(8);
  EXPECT_EQ(taken(), "");
  frames(10);
  EXPECT_EQ(taken(), "open ");
  // Now only the 0.1 s tween counts, and 8 frames are enough.
  inner->setActive(false);  // counts as ended
  listen(tweener->PlayStartTween(true), "open");
  frames(8);
  EXPECT_EQ(taken(), "open ");
}

TEST_F(TweenGroups, AClosingReportsWhateverIsSwitchedOff) {
  begin({tween(*inner, 0.1f), tween(*panel, 0.1f)});
  // The tween of an object that is off cannot run, yet the group must still report its end, or
  // whoever waits for the closing would wait forever.
  inner->setActive(false);
  listen(tweener->PlayFinishTween(), "close");
  EXPECT_TRUE(tweener->isTweening());
  frames(8);
  EXPECT_EQ(taken(), "close ");
  EXPECT_FALSE(tweener->isTweening());
}

TEST_F(TweenGroups, EmptyGroupsEndAtOnce) {
  begin({});
  listen(tweener->PlayStartTween(true), "open");
  listen(tweener->PlayFinishTween(), "close");
  // Even a group with nothing in it calls back, and in the order of the calls.
  frames(2);
  EXPECT_EQ(taken(), "open close ");
}

TEST_F(TweenGroups, ARunThatIsOvertakenSaysSo) {
  begin({tween(*panel, 0.2f)});
  listen(tweener->PlayFinishTween(), "close");
  frames(2);
  listen(tweener->PlayStartTween(true), "open");
  // The opening starts from its first value although the closing was cut short halfway.
  EXPECT_EQ(panel->localScale().x, 0);  // it does not pop open
  frames(20);
  EXPECT_EQ(taken(), "close! open ");
  // The first callback is for the end, the second for the turning point: 0.2 s there and 0.2 s
  // back fit into the 40 frames.
  tweener->PlayPingPong(hear("end"), hear("middle"));
  frames(40);
  EXPECT_EQ(taken(), "middle end ");
}

TEST_F(TweenGroups, AnObjectThatIsHiddenAndShownAgainStays) {
  begin({tween(*panel, 0.2f)}, {tween(*panel, 0.2f)});
  auto switcher = panel->add<TweenActiveObject>();
  switcher->SetActive(false);
  // Hiding twice must not leave a second closing behind, whose end would switch the panel off
  // after it is shown again.
  switcher->SetActive(false);
  frames(3);
  switcher->SetActive(true);
  frames(30);
  EXPECT_TRUE(panel->isActive());
  switcher->SetActive(false);
  frames(30);
  EXPECT_FALSE(panel->isActive());
}

}  // namespace
