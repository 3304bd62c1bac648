// The quest hub's last pages in the service of other screens.
#include "quests/GoATKPart.h"
#include "quests/HelperPart.h"
#include "quests/borrowSortie.h"
#include "tests/quests/HubTest.h"

#include <gmock/gmock.h>

namespace {

// Opens the quest hub's last pages through borrowSortie() and writes down its callbacks as words
// in the order they come. The tests then walk the pages and compare that record with taken(), and
// check that the hub is gone at the end.
class BorrowedSortie : public HubTest {
 protected:
  MissionPanel& borrow(bool helperPage) {
    borrowSortie(*root->find("Camera"), {.helperPage = helperPage,
                                         .hide = hear("away"),
                                         .show = hear("back"),
                                         .confirmed = [this](int32_t team, int64_t helper) {
                                           heard += std::to_string(team) + "/" + std::to_string(helper) + " ";
                                         }});
    frames(25);
    return *MissionPanel::instance;
  }
};

TEST_F(BorrowedSortie, BeginsWithTheHelperAndTellsWhatWasChosen) {
  MissionPanel& hub = borrow(true);
  EXPECT_EQ(hub.getNowPage(), MissionPanel::Pages::Helper);
  hub.m_Helper->onSelfClick();
  frames(25);
  goBack();
  EXPECT_EQ(hub.getNowPage(), MissionPanel::Pages::Helper) << "back within the hub";
  hub.m_Helper->onSelfClick();
  frames(25);
  hub.m_GoATK->openQuest();
  frames(5);
  // The owner is shown again before it hears the choice, here team 1 and helper 0.
  EXPECT_EQ(taken(), "away back 1/0 ");
  EXPECT_FALSE(MissionPanel::instance);
}

TEST_F(BorrowedSortie, EndsWhereItBegan) {
  // Both starting pages must end alike: one step back closes the hub, and nothing is confirmed.
  for (const bool helperPage : {true, false}) {
    borrow(helperPage);
    goBack();
    EXPECT_EQ(taken(), "away back ") << helperPage;
    EXPECT_FALSE(MissionPanel::instance);
  }
}

}  // namespace
