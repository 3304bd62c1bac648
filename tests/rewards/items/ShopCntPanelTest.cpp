// The count picker, over the template that players see.
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextInput.h"
#include "rewards/items/ShopCntPanel.h"
#include "tests/ui/fixture.h"
#include "ui/widgets/DraggableCountSelectInnerPanel.h"

namespace {

struct CountPicker : UiTest {
  Ref<ShopCntPanel> picker = ShopCntPanel::Create(*root);
  LCB confirmed = LCB::make();
  int64_t answer = -1;

  CountPicker() {
    picker->setMin(1)->setMax(5)->setdefInput("2");
    frames(30);
  }
  // Sets the text and reports the change itself, so neither focus nor the keyboard plays a part
  // here.
  void type(const std::string& text) {
    picker->DragCnt->qInput->text = text;
    picker->DragCnt->qInput->changed(text);
  }
};

TEST_F(CountPicker, KeepsWhatIsTypedWithinItsBounds) {
  // The pair with 3 has to be last, because the steps after the loop start from it.
  for (const auto& [typed, count] :
       {std::pair("abc", 1), std::pair("12", 5), std::pair("", 1), std::pair("3", 3)}) {
    type(typed);
    EXPECT_EQ(picker->getValue(), count) << typed;
  }
  tap(picker->DragCnt->buttonUp);
  EXPECT_EQ(picker->getValue(), 4);
  // From 1 to 5 there are four steps, and 4 lies three of them up: 3 / 4 = 0.75.
  EXPECT_FLOAT_EQ(picker->DragCnt->slider->value, 0.75f);
  // 0.3 of the four steps is 1.2, which with the minimum of 1 makes 2.2, and the picker gives 2.
  picker->DragCnt->slider->value = 0.3f;
  EXPECT_EQ(picker->getValue(), 2);
  // When the bounds contradict each other, the minimum wins.
  picker->setMin(7)->setMax(3)->setValue(0);
  EXPECT_EQ(picker->getValue(), 7);
}

// The player does not have to erase first.
TEST_F(CountPicker, TheFirstDigitReplacesWhatStandsThere) {
  const auto typing = [&](const std::string& digits) {
    input.type(digits);
    frames(1);
    return picker->getValue();
  };
  picker->setMax(50);
  tap(picker->DragCnt->qInput->object());
  EXPECT_EQ(typing("3"), 3);
  EXPECT_EQ(typing("1"), 31);
  EXPECT_EQ(typing("2"), 50) << "as many as there are";
  // Once the count was cut to 50, the next digit starts afresh as well. Appended, it would have
  // been 504 and cut to 50 again.
  EXPECT_EQ(typing("4"), 4);
  input.key(engine::Key::backspace);
  frames(1);
  EXPECT_EQ(picker->getValue(), 1) << "the least";
  // The 1 was put there by the picker after the field was emptied, so the 6 replaces it and does
  // not make 16.
  EXPECT_EQ(typing("6"), 6);
  // Moving the cursor shows that the player wants to edit, so the 2 is put before the 6 and
  // replaces nothing.
  input.key(engine::Key::home);
  frames(1);
  EXPECT_EQ(typing("2"), 26);
}

TEST_F(CountPicker, FollowsAFingerUpwards) {
  picker->setMax(401)->setValue(100);
  const engine::Vec2 start = pixelOf(picker->DragCnt->qInput->object());
  input.press(0, start);
  for (float way = 1; way <= 50; ++way) {
    // The finger goes left as far as it goes up. If the way to the side counted too, the value
    // would not rise by about one for each pixel.
    input.move(0, start + engine::Vec2(-way, way));  // not to the side
    frames(1);
  }
  input.release(0);
  EXPECT_NEAR(static_cast<double>(picker->getValue()), 150, 12);
}

TEST_F(CountPicker, StaysUntilItsAnswerIsDone) {
  picker->setOkdo([this](int64_t count) {
    answer = count;
    // The handle that is returned keeps the picker open after the answer was given, until someone
    // triggers it.
    return confirmed;
  });
  tap(picker->buttonComfirm);
  frames(30);
  EXPECT_EQ(answer, 2);
  EXPECT_TRUE(ShopCntPanel::instance);
  confirmed->Trigger();
  frames(30);
  EXPECT_FALSE(picker);
}

TEST_F(CountPicker, ClosesAtOnceWithoutOne) {
  picker->setOkdo([this](int64_t count) {
    answer = count;
    // An empty handle means that there is nothing to wait for.
    return LCB();
  });
  tap(picker->buttonComfirm);
  frames(30);
  EXPECT_EQ(answer, 2);
  EXPECT_FALSE(picker);

  picker = ShopCntPanel::Create(*root);
  picker->onCanceldo = hear("cancelled");
  frames(30);
  tap(picker->BackButton);
  frames(30);
  EXPECT_EQ(taken(), "cancelled ");
  EXPECT_FALSE(picker);
}

}  // namespace
