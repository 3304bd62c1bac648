/*
 * Runs the message boxes, blockers, loading covers and masks through real frames and taps. Boxes
 * are created at once but shown in turn, with errors before questions, so most tests create,
 * settle, compare the visible texts, tap and settle again. The handlers append to one heard text,
 * which shows both the order of the answers and that a double tap counts once. Blockers and covers
 * are kept by layer, and a layer that is given up must leave the others in force.
 */
#include "engine/ui/Picture.h"
#include "engine/ui/TextInput.h"
#include "tests/ui/fixture.h"
#include "ui/panels/BlackMaskPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/SimpleInputBox.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/WhiteMaskPanel.h"

using namespace engine;

namespace {

using Box = SimpleMessageBoxPanel;

class Boxes : public UiTest {
 protected:
  Ref<ScreenManager> screen = ScreenManager::instance();

  // Texts of the boxes now on the screen, with "!" after those of MessageBoxPanel. Boxes that wait
  // for their turn do not appear: of three questions only "one " is expected.
  static std::string shown() {
    std::string texts;
    for (const auto& box : Engine::get().world.findComponents<Box>()) texts += *box->contentLabel->text + " ";
    for (const auto& box : Engine::get().world.findComponents<MessageBoxPanel>())
      texts += *box->contentLabel->text + "! ";
    return texts;
  }
  Box::Self ask(const std::string& text, Box::MSGBOX_TYPE type = Box::OK_CANCEL) {
    return Box::Create(text, type)
        ->setOKDo(&ears, hear(text + " yes"))
        ->setCancelDo(&ears, hear(text + " no"));
  }
  // Long enough for one box to close and the next one to open; without it the following look or
  // tap would meet a box in motion.
  void settle() { frames(30); }
};

TEST_F(Boxes, ShowOneAfterTheOther) {
  const auto first = ask("one"), second = ask("two"), third = ask("three");
  settle();
  EXPECT_EQ(shown(), "one ");
  second->object().destroy();  // nobody has seen it
  settle();
  EXPECT_EQ(shown(), "one ");
  EXPECT_EQ(Box::instance, first);
  // The second tap must neither answer "one" again nor fall through to "three", which comes next
  // since "two" was destroyed while waiting.
  doubleTap(first->ButtonOK);
  settle();
  EXPECT_EQ(taken(), "one yes ");
  EXPECT_EQ(shown(), "three ");
  Box::HidePanel();
  settle();
  EXPECT_EQ(shown(), "");
}

TEST_F(Boxes, EachButtonHasItsPlaceAndItsKey) {
  const auto box =
      Box::Create("which?", Box::FOUR_BTN)->setButton3Text("C")->setbtnThreeDo(&ears, hear("old"));
  // Replaces the handler set through setbtnThreeDo, so "old" is never heard. The route for
  // THREE_BTN is separate and runs after it, hence "third key ".
  box->setbtn3Do(&ears, hear("third"));
  box->getOnXXDo()->GetRoute(Box::Action_TYPE::THREE_BTN)->SetCB_End(hear("key"));
  const auto x = [](const Ref<Button>& button) { return button->object().localPosition().x; };
  // Four buttons stand 200 apart around the middle: 300, 100, -100, -300, with OK at the right end
  // and cancel at the left.
  EXPECT_EQ(x(box->ButtonOK), 300);
  EXPECT_EQ(x(box->Button3), 100);
  EXPECT_EQ(x(box->Button4), -100);
  EXPECT_EQ(x(box->ButtonCancel), -300);
  settle();
  tap(box->Button3);
  settle();
  EXPECT_EQ(taken(), "third key ");
  EXPECT_FALSE(Box::Create("well", Box::OK_ONLY)->ButtonCancel->object().isActive());
}

TEST_F(Boxes, AnAnswerForSomebodyWhoIsGoneDoesNothing) {
  const auto screenOfHis = Object::make("screen")->add<Picture>();
  // The handler belongs to the Picture, not to the test. Once that owner is destroyed the box
  // still closes on OK, but "sold" is not heard.
  const auto box = Box::Create("sell?", Box::OK_CANCEL)->setOKDo(screenOfHis.get(), hear("sold"));
  screenOfHis->object().destroyNow();
  settle();
  tap(box->ButtonOK);
  settle();
  EXPECT_EQ(taken() + shown(), "");
}

TEST_F(Boxes, AnAnswerInTheVeryFrameOfItsBoxEndsIt) {
  screen->ShowError("", "lost");
  // Clicked before a single frame has run, so the closing has to work on a box whose opening has
  // hardly begun.
  MessageBoxPanel::instance->ButtonConfirm->click();
  settle();
  EXPECT_EQ(shown(), "");
}

TEST_F(Boxes, ErrorsComeFirst) {
  screen->ShowMessage("", "lost", {&ears, hear("again")}, OwnedAction());
  // The second error waits behind the first, and the question behind both, though no box was open
  // when it was asked.
  screen->ShowError("title", "refused");
  ask("question");
  settle();
  EXPECT_EQ(shown(), "lost! ");
  const auto box = MessageBoxPanel::instance;
  // The background grows with the text: 168 units for the rest of the box plus the height of the
  // label.
  EXPECT_EQ(box->spriteBG->height, 168 + box->contentLabel->height);
  doubleTap(box->ButtonConfirm);
  settle();
  EXPECT_EQ(taken(), "again ");
  EXPECT_EQ(shown(), "refused! ");
  tap(MessageBoxPanel::instance->ButtonConfirm);
  settle();
  EXPECT_EQ(shown(), "question ");
}

// Two touches in one frame: the first one opens the box, the second one lies where its button comes to stand.
TEST_F(Boxes, AnErrorCanBeAnsweredInTheFrameInWhichItOpens) {
  screen->ShowMessage("", "leave?", {&ears, hear("yes")}, {&ears, hear("no")});
  MessageBoxPanel::instance->ButtonCancel->clicked();
  settle();
  EXPECT_EQ(taken(), "no ");
  EXPECT_EQ(shown(), "");
}

TEST_F(Boxes, ALongTextLeavesTheButtonsOnTheScreen) {
  std::string text;
  // 400 times 33 characters, 13200 in all, far more than a screen holds. The taps below only count
  // if the buttons can still be reached.
  for (int i = 0; i < 400; ++i) text += "The service is being maintained. ";
  screen->ShowError("", text, {&ears, hear("read")});
  ask(text);
  settle();
  tap(MessageBoxPanel::instance->ButtonConfirm);
  settle();
  EXPECT_EQ(taken(), "read ");
  tap(Box::instance->ButtonCancel);
  settle();
  EXPECT_EQ(shown(), "");
}

TEST_F(Boxes, ATypedNameIsHandedOverOnce) {
  ask("first");
  const auto box = SimpleInputBox::Create()->setName("Old")->setOnChangeNameDo(
      &ears, [this](const std::string& name) { heard += name; });
  settle();
  EXPECT_FALSE(box->isActive());  // it waits its turn
  tap(Box::instance->ButtonCancel);
  settle();
  // Throws away the "first no " of the box before, so that only the typed name is compared.
  taken();
  box->NmaeInput->text = "New";
  doubleTap(box->ButtonChange);
  settle();
  EXPECT_EQ(taken(), "New");
  // The reference turns false as the box is destroyed, not just hidden.
  EXPECT_FALSE(box);
}

TEST_F(Boxes, CanBeAnsweredOverBlockersAndCovers) {
  BlockerScripts::showDarkBlocker();
  // Layer 7 is never given up here; the box has to lie above the cover as well as the blocker.
  screen->ShowLoading(true, 7);
  const auto box = ask("go on");
  settle();
  tap(box->ButtonCancel);
  settle();
  EXPECT_EQ(taken(), "go on no ");
}

// --- blockers and covers ---

TEST_F(Boxes, BlockerLayersAreIndependent) {
  const auto button = engine.templates.instantiate("ui/Button", root.get())->component<Button>();
  button->clicked.add(&ears, hear("through"));
  // Blocked means that a tap on the button underneath is not heard. Each call runs a frame first,
  // so that a change to the blockers has taken effect.
  const auto isBlocked = [&] {
    frames(1);
    tap(button);
    return taken().empty();
  };
  EXPECT_FALSE(isBlocked());
  BlockerScripts::showDarkBlocker();
  // Shown three times and hidden once: the default layer is on or off and does not count its
  // callers.
  BlockerScripts::showDarkBlocker();
  BlockerScripts::showBlocker();
  EXPECT_TRUE(isBlocked());
  EXPECT_TRUE(screen->getLoading()->isActive());
  BlockerScripts::hideBlocker();
  EXPECT_FALSE(isBlocked() || BlockerScripts::isBlocking() || screen->getLoading()->isActive());
  BlockerScripts::showLayeredBlocker(BlockerScripts::CONNECTING, true);
  BlockerScripts::showLayeredBlocker(BlockerScripts::MenuPanel, false);
  BlockerScripts::hideLayeredBlocker(BlockerScripts::CONNECTING);
  // Hides the default layer only; MenuPanel still blocks, although it was shown without the dark
  // cover.
  BlockerScripts::hideBlocker();
  EXPECT_TRUE(isBlocked() && BlockerScripts::isBlocking());
  BlockerScripts::hideLayeredBlocker(BlockerScripts::MenuPanel);
  EXPECT_FALSE(isBlocked());
}

TEST_F(Boxes, ACoverStaysForAsLongAsALayerNeedsIt) {
  screen->ShowLoading(false, 0);
  // Layer 1000 wants the tips, which take the place of the plain overlay even though layer 0 still
  // asks for that one.
  screen->ShowLoading(true, 1000);
  EXPECT_FALSE(screen->getLoading()->isActive());
  screen->HideLoading(0);
  settle();
  EXPECT_TRUE(screen->getTipsLoading()->isActive());
  screen->HideLoading(1000);
  for (int i = 0; i < 20; ++i) {  // as each new screen and row does; it goes on closing
    frames(1);
    // Hiding a layer that is not shown must not start the closing afresh, or the cover would stay
    // up for as long as such calls keep coming.
    screen->HideLoading(0);
  }
  EXPECT_FALSE(screen->getTipsLoading()->isActive());
  screen->ShowLoading(true, 0);
  settle();
  screen->HideLoading(0);
  frames(3);
  // The closing under way must be called off, otherwise its end would switch off a cover that is
  // needed again.
  screen->ShowLoading(true, 0);  // wanted again while it closes
  settle();
  EXPECT_TRUE(screen->getTipsLoading()->isActive());
}

TEST_F(Boxes, PreparingTipsAlwaysEnds) {
  // The answer is expected before any frame has run, so whoever waits for the tips cannot get
  // stuck.
  PanelTipsLoading::PrePareTips(hear("prepared"));
  EXPECT_EQ(taken(), "prepared ");
}

TEST_F(Boxes, TheOverlayRollsItsText) {
  screen->ShowLoading(false, 0);
  const auto label = screen->getLoading()->labelLoading;
  frames(1);
  EXPECT_EQ(*label->text, "Now Loading");
  std::string sprites;
  for (int i = 0; i < 250; ++i) {
    frames(1);
    sprites += *screen->getLoading()->loadingGO->component<Sprite>()->sprite + " ";
    // By frame 180 the letters are rolling; by frame 250 they have come to rest on the same text
    // again.
    if (i == 180) {
      EXPECT_NE(*label->text, "Now Loading");
    }
  }
  EXPECT_EQ(*label->text, "Now Loading");
  // The space ends the number: "nowloading_1 " is not found in "nowloading_10 ". The picture has
  // to pass through both ends and the middle of 1 to 41.
  for (int number : {1, 20, 21, 41})
    EXPECT_NE(sprites.find("nowloading_" + std::to_string(number) + " "), sprites.npos) << number;
}

TEST_F(Boxes, LettersRollOneAfterTheOther) {
  JumpedChar letter('Z', 0.075f, 3), sign(U'…', 0.075f, 0);
  EXPECT_EQ(letter.storedChar, U'Z');
  letter.Play();
  sign.Play();
  EXPECT_EQ(sign.storedChar, U'…');  // it is not in the set
  // The letter at place 3 starts after 3 × 0.075 = 0.225 s. At 0.2 s it is still blank, at 0.23 s
  // it shows some small letter, and at 0.33 s it is back at Z.
  letter.Update(0.2f);
  EXPECT_EQ(letter.storedChar, 0u);
  letter.Update(0.03f);
  EXPECT_TRUE(letter.storedChar >= 'a' && letter.storedChar <= 'z');
  letter.Update(0.1f);
  EXPECT_EQ(letter.storedChar, U'Z');
}

// --- masks ---

TEST_F(Boxes, AMaskPlayedAtTheEndOfItsRunGoesOn) {
  auto& mask = BlackMaskPanel::instance;
  mask->Play(
      hear("black"),
      [&] {
        hear("clear")();
        // Starts a new run from inside the last callback of the old one. The old run must not
        // switch the mask off afterwards, or "again" and "over" would be lost.
        mask->Play(hear("again"), hear("over"), 0.1f);
      },
      0.1f);
  settle();
  EXPECT_EQ(taken(), "black clear again over ");
  EXPECT_FALSE(mask->isActive());
}

TEST_F(Boxes, WhiteStaysUntilItFadesBack) {
  auto& mask = WhiteMaskPanel::instance;
  // A run to 1 leaves the mask active and opaque; only a run to 0 switches it off at its end.
  mask->Play(1, 0.1f);
  settle();
  EXPECT_TRUE(mask->isActive());
  EXPECT_EQ(mask->component<Picture>()->alpha(), 1);
  mask->Play(0, 0.1f);
  settle();
  EXPECT_FALSE(mask->isActive());
}

}  // namespace
