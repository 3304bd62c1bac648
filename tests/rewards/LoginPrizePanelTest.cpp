// The calendar of daily prizes, however long it is.
#include "engine/ui/Grid.h"
#include "engine/ui/UiRoot.h"
#include "rewards/giftbox/LoginPrizePanel.h"
#include "tests/quests/HubTest.h"
#include "wire/master/home.h"

namespace {

TEST_F(HubTest, EveryDayOfTheCalendarIsOnTheScreen) {
  for (const int days : {7, 14, 15, 31}) {
    const auto tables = make<DSStuff>(DSStuff{.forceUpdatedList = {"loginBonusDSList"}});
    for (int32_t day = 1; day <= days; ++day)
      tables->loginBonusDSList.push_back(make<LoginBonusDS>({.ID = day, .Type = 7, .Count = 300}));
    store->UpdateStuffData(tables);
    const auto calendar = LoginPrizePanel::Create(*root->find("Camera"));
    frames(3);
    const engine::Object& table = calendar->NumberTable->object();
    ASSERT_EQ(table.childCount(), static_cast<size_t>(days));
    // Both bounds are taken relative to the camera, so they share one origin and can be held
    // against half the standard room on either side of it.
    const auto taken = engine::boundsOf(table, *root->find("Camera"));
    EXPECT_GT(taken->x, -engine::UiRoot::standardRoom.x / 2) << days;
    EXPECT_LT(taken->right(), engine::UiRoot::standardRoom.x / 2) << days;
    const auto close = engine::boundsOf(calendar->ButtonClose->object(), *root->find("Camera"));
    // The table may reach at most 80 units below the top edge of the close button, however many
    // rows it has.
    EXPECT_GT(taken->y, close->top() - 80) << days;
    // Removed at once, so that the next length starts without this calendar on the screen.
    calendar->object().destroyNow();
  }
}

}  // namespace
