// Banners and the cut-in hold up the battle: each calls back once, at its time, and not when it is overtaken.
#include "battle/view/banners/BannerFrame.h"
#include "battle/view/banners/CutInEffect.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/banners/LeaderSkillEffect.h"
#include "battle/view/banners/StartGameEffect.h"
#include "battle/view/banners/StartTurnEffect.h"
#include "battle/view/banners/UnitRetreatEffect.h"
#include "battle/view/hud/BattleMenuPopup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/widgetTweens.h"
#include "tests/battle/BattleBench.h"
#include "wire/master/skills.h"

namespace {

using Common::Owner;

struct Banners : testing::Test {
  BattleBench<> bench{4, 4};
  // A test counts the calls here, so a second call shows as well as a missing one.
  int ends = 0;
  std::function<void()> end = [this] { ++ends; };
};

TEST_F(Banners, TheStartTypesItsLinesAndEndsByItself) {
  StartGameEffect& banner = *StartGameEffect::instance;
  StartGameEffect::ShowEffect(end);
  // In the midst of typing: some letters stand, but not yet the whole line.
  bench.run(0.45f);
  EXPECT_THAT(*banner.labelHeader->text,
              testing::AllOf(testing::StartsWith("ALL SY"), testing::Ne("ALL SYSTEMS ONLINE")));
  bench.run(0.5f);
  EXPECT_EQ(*banner.labelHeader->text, "ALL SYSTEMS ONLINE");
  EXPECT_EQ(*banner.labelFooter->text, "ENEMY ROBOTS DETECTED");
  bench.run(1.1f);
  // 2.05 seconds have passed; the end falls between here and 2.25.
  EXPECT_EQ(ends, 0);
  bench.run(0.2f);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(banner.frame->object().isActive());
}

TEST_F(Banners, OneThatIsOvertakenOrHiddenNeverCallsBack) {
  int overtaken = 0;
  StartTurnEffect::ShowEffect(9, [&] { ++overtaken; });
  bench.run(1);
  StartTurnEffect::ShowEffect(10, end);
  EXPECT_EQ(*StartTurnEffect::instance->labelRoundNum->text, "10");
  // Counted from the second call: its end falls between 1.9 and 2.2 seconds, and the first second
  // does not shorten it.
  bench.run(1.9f);
  EXPECT_EQ(ends, 0);
  bench.run(0.3f);
  EXPECT_EQ(ends, 1);
  StartTurnEffect::ShowEffect(1, end);
  // The number is padded to two digits.
  EXPECT_EQ(*StartTurnEffect::instance->labelRoundNum->text, "01");
  StartTurnEffect::HideEffect();
  // Long enough for the end of a banner that was not hidden.
  bench.run(3);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(overtaken, 0);
}

// It halts the time, and with it whatever would lie on it.
TEST_F(Banners, TheMenuLiesAboveThem) {
  StartTurnEffect::ShowEffect(4, end);
  CutInEffect::ShowEffect(Owner::Self, 1, "", end);
  BattleMenuPopup::instance->Show(false);
  bench.run(0.3f);
  // Both others were shown before it. The last panel of the list is the one on top.
  EXPECT_EQ(&engine::Panel::all().back()->object(), &BattleMenuPopup::instance->object());
}

TEST_F(Banners, ItsEndMayBeginTheNextOne) {
  StartTurnEffect::ShowEffect(1, [this] { StartTurnEffect::ShowEffect(2, end); });
  bench.run(2.5f);
  // The second banner starts inside the first one's callback, on the same instance. Whatever
  // closes the first must not hide the frame that is in use again.
  EXPECT_TRUE(StartTurnEffect::instance->frame->object().isActive());
  bench.run(2);
  EXPECT_EQ(ends, 1);
}

TEST_F(Banners, TheLastOneWaitsForATap) {
  EndGameEffect& banner = *EndGameEffect::instance;
  EndGameEffect::ShowEffect(false, end);
  bench.run(1.5f);
  // The button stays off at first, so an early tap cannot close the result.
  EXPECT_FALSE(banner.buttonQuit->isEnabled());
  bench.run(3);
  EXPECT_EQ(ends, 0);
  EXPECT_EQ(*banner.labelLoseHeader->text, "ALL UNITS RETREAT");
  EXPECT_EQ(*banner.labelLoseFooter->text, "ALL SYSTEMS OFFLINE");
  EXPECT_FALSE(banner.setWinGO->isActive());
  ASSERT_TRUE(banner.buttonQuit->isEnabled());
  // The click calls back at once, with no frame in between.
  banner.buttonQuit->clicked();
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(banner.frame->object().isActive());
  // The same instance serves for both results, one after the other.
  EndGameEffect::ShowEffect(true, end);
  bench.run(1.5f);
  EXPECT_EQ(*banner.labelWinHeader->text, "TARGET ACHIEVED");
}

// The two sides come from opposite edges, and the skills end left or right of the middle.
TEST_F(Banners, LeadersSkillsAreOnTheScreenOnBothSides) {
  LeaderSkillEffect& banner = *LeaderSkillEffect::instance;
  constexpr int32_t skill = 151;
  for (const bool isEnemy : {false, true}) {
    LeaderSkillEffect::ShowEffect(0, 0, skill, skill, "", isEnemy, false, end);
    bench.run(1);
    const auto words = engine::boundsOf(banner.skillTweener->object(), banner.frame->object());
    ASSERT_TRUE(words);
    // Positions are measured from the middle of the frame, so half the width is the edge.
    const float half = engine::UiRoot::standardRoom.x / 2;
    EXPECT_GT(words->x, isEnemy ? -half : 0);
    EXPECT_LT(words->right(), isEnemy ? 0 : half);
    EXPECT_EQ(*banner.spriteLogo->sprite, "tactics_command_logo03");
    EXPECT_GT(banner.spriteLogo->visibleAlpha(), 0.9f);
    EXPECT_LT(banner.spriteGlow->visibleAlpha(), 0.1f);  // it has flashed
    EXPECT_EQ(*banner.spritePrimaryHeader->color, *banner.frame->spriteTopBar->color);
    bench.run(3);
    // Four seconds in, this round's banner has not ended: the count is still that of the rounds
    // before. The 0.2 seconds below bring its end.
    EXPECT_EQ(ends, isEnemy ? 1 : 0);
    bench.run(0.2f);
  }
  EXPECT_EQ(ends, 2);
}

TEST_F(Banners, WhoeverTakesLeaveIsSeenOffWithATapOrAfterTwoSeconds) {
  const auto show = [&] { UnitRetreatEffect::ShowEffect(0, "Ilsa", "Until next time.", "", end); };
  show();
  bench.run(0.2f);
  EXPECT_GT(UnitRetreatEffect::instance->texturePilot->visibleAlpha(), 0.9f) << "one sees him come";
  UnitRetreatEffect::instance->OnClick();  // too early
  bench.run(0.8f);
  EXPECT_EQ(ends, 0);
  UnitRetreatEffect::instance->OnClick();
  EXPECT_EQ(ends, 1);
  show();
  bench.run(2.2f);
  // The tap ended the first one for good; a timer still running from it would have counted by now.
  EXPECT_EQ(ends, 1);
  bench.run(0.2f);
  EXPECT_EQ(ends, 2);
}

TEST_F(Banners, TheCutInShowsWhoseSideItIsOn) {
  CutInEffect& cutIn = *CutInEffect::instance;
  const std::pair<Owner, const char*> texts[] = {{Owner::None, "text_blue"},
                                                 {Owner::Self, "text_blue"},
                                                 {Owner::Friend, "text_green"},
                                                 {Owner::Enemy, "text_red"},
                                                 {Owner::EnemyFriend, "text_red"}};
  // No frame runs between these calls, so each banner overtakes the one before, and only the last
  // one's end is counted.
  for (const auto& [owner, text] : texts) {
    CutInEffect::ShowEffect(owner, 0, "", end);
    for (const auto& sprite : cutIn.spriteTexts) EXPECT_EQ(sprite->sprite, text);
  }
  EXPECT_TRUE(*cutIn.texturePilot->texture);  // nobody's face
  bench.run(1);
  // The last banner ends between 1 and 1.3 seconds.
  EXPECT_EQ(ends, 0);
  bench.run(0.3f);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(cutIn.object().isActive());
}

}  // namespace
