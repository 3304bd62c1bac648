// The help viewer under a player's finger, and the table of what his guide says.
#include "tests/ui/fixture.h"
#include "tutorial/OneNewbieImage.h"
#include "tutorial/PanelBattleTutorial.h"
#include "tutorial/TutorialData.h"

namespace {

class HelpPages : public UiTest {
 protected:
  Ref<PanelBattleTutorial> viewer = PanelBattleTutorial::Create(*root);

  // One blank texture serves as every page, since only their number matters here. Leaving the
  // viewer writes "end " into `heard`.
  void show(size_t pages) {
    viewer->Show(std::vector(pages, engine::Texture::make(engine::Image(4, 4))), hear("end"));
    frames(3);
  }
  // Moves the finger by `way` pixels in ten steps, a frame each, then lets 90 frames pass so that
  // the page has come to rest before its index is read. A negative way pulls in the next page.
  int32_t drag(float way) {
    const engine::Vec2 start{568, 340};
    input.press(0, start);
    for (int i = 1; i <= 10; ++i) {
      input.move(0, start + engine::Vec2(way * static_cast<float>(i) / 10, 0));
      frames(1);
    }
    input.release(0);
    frames(90);
    return viewer->GetSelectedIndex();
  }
  std::string arrows() const {
    return std::string(viewer->buttonLeft->isActive() ? "<" : "") +
           (viewer->buttonRight->isActive() ? ">" : "");
  }
};

TEST_F(HelpPages, AreTurnedByArrowsAndByDragging) {
  show(3);
  EXPECT_EQ(arrows(), ">");
  tap(viewer->buttonRight);
  frames(90);
  EXPECT_EQ(viewer->GetSelectedIndex(), 1);
  EXPECT_EQ(arrows(), "<>");
  EXPECT_EQ(drag(-300), 2);
  EXPECT_EQ(arrows(), "<");
  EXPECT_EQ(drag(-300), 2);  // there are no more
  EXPECT_EQ(drag(60), 2);    // not far enough
  EXPECT_EQ(drag(300), 1);
  EXPECT_EQ(drag(300), 0);
  EXPECT_EQ(drag(300), 0);
}

TEST_F(HelpPages, BeginAnewWithEachCall) {
  show(3);
  drag(-300);
  // Fewer pages than before: neither the two surplus page objects nor an arrow from the first call
  // may remain.
  show(1);
  EXPECT_EQ(arrows(), "");
  EXPECT_EQ(root->componentsInChildren<OneNewbieImage>().size(), 1u);
  tap(viewer->buttonExit);
  EXPECT_EQ(taken(), "end ");
  EXPECT_FALSE(viewer->isActive());
}

TEST(WhatTheGuideSays, IsReadWithoutBlankLines) {
  auto& table = *TutorialData::Instance();
  // The table is shared, so it is emptied before and after; rows left by another test would spoil
  // the count of 2.
  table.Reset();
  // The line of bare commas is dropped, and the quotes keep "Well, go" in one field, so two
  // entries remain, under the IDs 1 and 134.
  table.ReadCSV("DES,ID,POS\nHello,1,4\n,,\n\"Well, go\",134,9\n");
  EXPECT_EQ(table.GetTutorialDataMap().size(), 2u);
  EXPECT_EQ(table.GetTutorialgCSV(134)->des, "Well, go");
  EXPECT_EQ(table.GetTutorialgCSV(2), nullptr);
  EXPECT_EQ(TutorialDataCSV::GetDesPos(4), engine::Vec3(0, 200, 0));
  EXPECT_EQ(TutorialDataCSV::GetDesPos(9), engine::Vec3(260, 0, 0));
  table.Reset();
}

}  // namespace
