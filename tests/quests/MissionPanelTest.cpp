// The way through the hub, and what its lists offer.
#include "core/Common.h"
#include "menu/MenuPanel.h"
#include "quests/ButtonMission.h"
#include "quests/GoATKPart.h"
#include "quests/HelperPart.h"
#include "quests/MissionConditionPanel.h"
#include "quests/MissionList.h"
#include "quests/MissionTopicList.h"
#include "quests/MissionTypePart.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/master/quests.h"
#include "wire/player/teams.h"

#include <gmock/gmock.h>

using Pages = MissionPanel::Pages;
using testing::ElementsAre;

namespace {

// Clicks through the pages of the hub and compares page, lists and badges with the quests that the
// store holds as won. Most of what the hub offers follows from the history, so tests call win
// before they open it; a later open builds a new hub and ends references to the former one. idsOf
// turns a list of rows into ids, so that content and order are checked together. The hub, its
// panels and the menu's hook are static.
template <class Rows>
std::vector<int32_t> idsOf(const Rows& rows) {
  std::vector<int32_t> ids;
  for (const auto& row : rows) ids.push_back(row->ID);
  return ids;
}

TEST_F(HubTest, LeadsToTheSortieAndBackTheSameWay) {
  MissionPanel& hub = open();
  EXPECT_EQ(hub.getNowPage(), Pages::Topic);
  press(row(chapters, 0));
  EXPECT_EQ(hub.getNowPage(), Pages::Mission);
  EXPECT_EQ(*hub.TitleLabel->text, "The Ash Road");
  press(row(quests, 0));
  EXPECT_EQ(hub.getNowPage(), Pages::Helper);
  // Goes without a lent robot, which is why Common::helper is empty on the next page.
  press(hub.m_Helper->ButtonSelf->object());
  EXPECT_EQ(hub.getNowPage(), Pages::ATK);
  EXPECT_EQ(hub.m_GoATK->gQuest->ID, 1001);
  EXPECT_FALSE(Common::helper);
  for (const Pages page : {Pages::Helper, Pages::Mission, Pages::Topic}) {
    goBack();
    EXPECT_EQ(hub.getNowPage(), page);
  }
  // Only the page that is there takes touches.
  EXPECT_TRUE(hub.m_topicList->object().isActive());
  // The three pages have different types, and a braced list needs one, hence the casts to their
  // common base.
  for (const Component* page :
       {static_cast<Component*>(hub.m_list.get()), static_cast<Component*>(hub.m_Helper.get()),
        static_cast<Component*>(hub.m_GoATK.get())})
    EXPECT_FALSE(page->object().isActive());
}

// The watchtower brings its own helper.
TEST_F(HubTest, SkipsTheHelpersWhereOneComesAlong) {
  win(1001), win(1002);
  MissionPanel& hub = open(1003);
  // The newest quest stands first, so row 0 is 1003 and not 1001.
  EXPECT_EQ(hub.m_list->sortedList.at(0)->ID, 1003);
  press(row(quests, 0));
  EXPECT_EQ(hub.getNowPage(), Pages::ATK);
  // The way back leaves out the helper page as well; otherwise the player would land on a page
  // that he has not seen.
  goBack();
  EXPECT_EQ(hub.getNowPage(), Pages::Mission);
}

TEST_F(HubTest, ClosesOnceHoweverOftenItIsAsked) {
  int menus = 0;
  // Counts how often the menu is about to be shown, then returns false.
  MenuPanel::PreShowPanelHook = [&] { return ++menus, false; };
  open();
  // Both calls come within one frame, while the hub is still there, and together may bring up the
  // menu once.
  MissionPanel::HidePanel();
  MissionPanel::HidePanel();
  frames(3);
  EXPECT_FALSE(MissionPanel::instance);
  EXPECT_EQ(menus, 1);
  // The hook is static and refers to a local variable, so it has to go before the test ends.
  MenuPanel::PreShowPanelHook = nullptr;
}

TEST_F(HubTest, ClosesWhileItsTabsChange) {
  std::string failure;
  // Whatever is logged lands in failure, so the empty string at the end means that no line was
  // written. The sink refers to a local variable and is put back before that is gone.
  const auto former = engine::setLogSink([&](auto, std::string_view line) { failure = line; });
  open();
  // New tabs are made and the hub is taken down without a frame in between, so both changes meet
  // in the single step below.
  MissionPanel::instance->m_topicList->createTopicList(MissionPanel::missionType::Char, false, true);
  MissionPanel::DestoryPanelOnly();
  engine.step(1);  // the old tab has gone in the hub's last frame
  engine::setLogSink(former);
  EXPECT_EQ(failure, "");
}

TEST_F(HubTest, ItsDetailsGoWhereverItGoes) {
  MissionPanel& hub = open(1001);
  // Opens the details from the first quest's row. They are a panel of their own, so going on,
  // going back and closing the hub each have to take them along.
  const auto look = [&] {
    press(row(quests, 0).component<ButtonMission>()->buttonDetail->object());
    EXPECT_TRUE(MissionConditionPanel::instance);
  };
  look();
  press(row(quests, 0));
  EXPECT_FALSE(MissionConditionPanel::instance);
  goBack();
  look();
  goBack();
  EXPECT_FALSE(MissionConditionPanel::instance);
  EXPECT_EQ(hub.getNowPage(), Pages::Topic);
  press(row(chapters, 0));
  look();
  MissionPanel::HidePanel();
  frames(3);
  EXPECT_FALSE(MissionConditionPanel::instance);
}

TEST_F(HubTest, AHookTakesTheBackButton) {
  MissionPanel& hub = open(1001);
  // By returning true the hook claims the press, and the hub stays on its page.
  hub.BackButtonHook = [] { return true; };
  goBack();
  EXPECT_EQ(hub.getNowPage(), Pages::Mission);
}

// --- lists ---

TEST_F(HubTest, OffersWhatIsOpenAndUnlocked) {
  win(1001);
  MissionPanel& hub = open();
  // Takes a method of the tab bar, calls it as a click would, and returns the chapters listed once
  // the tab has changed.
  const auto listed = [&](void (MissionTypePart::*choose)()) {
    ((*hub.m_TypePart).*choose)();
    frames(25);
    return idsOf(hub.m_topicList->getSortedTopicList());
  };
  EXPECT_THAT(listed(&MissionTypePart::onEventClick), ElementsAre(5));
  EXPECT_THAT(listed(&MissionTypePart::onWeeklyClick), ElementsAre());  // Saturday's needs another quest
  win(1002);
  open();
  EXPECT_THAT(idsOf(MissionPanel::instance->m_topicList->getSortedTopicList()), ElementsAre(3, 1));
  MissionPanel::instance->m_TypePart->onWeeklyClick();
  EXPECT_THAT(idsOf(MissionPanel::instance->m_topicList->getSortedTopicList()), ElementsAre(4));
  // From Saturday to Monday. The hub is not opened again: the list is worked out from the clock at
  // each call.
  clock.advance(engine::TimeSpan::fromDays(2));
  EXPECT_THAT(idsOf(MissionPanel::instance->m_topicList->getSortedTopicList()), ElementsAre(6));
}

TEST_F(HubTest, SwitchesBetweenNormalAndHardQuests) {
  // All five normal quests are won here, so that there is a hard one to switch to.
  for (const int32_t quest : {1001, 1002, 1003, 1004, 1005}) win(quest);
  MissionPanel& hub = open(1002);
  const auto& list = *hub.m_list;
  EXPECT_THAT(idsOf(list.sortedList), ElementsAre(1005, 1004, 1003, 1002, 1001));
  press(list.ButtonDifficulty->object());
  EXPECT_THAT(idsOf(list.sortedList), ElementsAre(1101));
  press(list.ButtonDifficulty->object());
  EXPECT_EQ(list.sortedList.size(), 5u);

  // A link to a hard quest that does not enter it leaves no empty chapter behind.
  open(1101, false, false).ShowMission(2);
  // The link asked for a hard quest, but chapter 2 is shown without the switch, so its normal
  // quests have to be listed.
  EXPECT_FALSE(MissionPanel::instance->m_list->ButtonDifficulty->object().isActiveSelf());
  EXPECT_THAT(idsOf(MissionPanel::instance->m_list->sortedList), ElementsAre(2001));
}

// The land is wider than some screens.
TEST_F(HubTest, MarksTheChosenQuestsPlaceWithinTheScreen) {
  engine::module<engine::Screen>().resize(1024, 768);
  // These two wins open 2003, the quest whose place is measured.
  for (const int32_t quest : {2001, 2002}) win(quest);
  const engine::Vec2 place = pixelOf(*open(2003).m_list->targetPlace);
  EXPECT_GT(place.x, 60);
  EXPECT_LT(place.x, 200);
}

TEST_F(HubTest, ShowsWhatWasAchieved) {
  struct Case {
    int32_t flag;
    const char *first, *third;
  };
  // The three looks of a star: off, lit and gold. With flag 2 the first is lit while the third
  // stays off, so each star is judged by itself.
  for (const Case& test : {Case{0, "battle_star_off", "battle_star_off"},
                           {2, "battle_star", "battle_star_off"},
                           {30, "battle_star_gold", "battle_star_gold"}}) {
    win(1001, test.flag);
    open(1001);
    const auto shown = row(quests, 1).component<ButtonMission>();  // below the one that it has opened
    EXPECT_EQ(*shown->Achievement[0]->sprite, test.first);
    EXPECT_EQ(*shown->Achievement[2]->sprite, test.third);
    // Cleared and new exclude each other: 0 gives the new badge, any other flag here the cleared
    // one.
    EXPECT_EQ(shown->clearSprite->isActiveSelf(), test.flag != 0);
    EXPECT_EQ(shown->newSprite->isActiveSelf(), test.flag == 0);
  }
}

TEST_F(HubTest, AsksForTheKeyFirst) {
  for (const int32_t quest : {1001, 1002, 1003, 1004, 1005}) win(quest);
  MissionPanel& hub = open(4002);
  press(row(quests, 0));
  // The press brings up a box and leaves the page as it was.
  EXPECT_EQ(hub.getNowPage(), Pages::Mission);
  EXPECT_TRUE(SimpleMessageBoxPanel::instance);
}

// Dara's quest asks for her level and for Ironjaw's defeat.
TEST_F(HubTest, APilotsQuestOpensWithItsConditions) {
  store->UpdateCollectionList(make<CollectionList>(
      {ownUID, {make<Collection>({.UID = 1, .ownerUID = ownUID, .ID = 1004, .Type = 2})}}));
  // Opens the hub anew each time, so the conditions are judged by what the store holds at that
  // moment.
  const auto enter = [&] {
    open(7002, true);
    EXPECT_TRUE(MissionPanel::instance->isPilotQuest);
    press(row(quests, 0));
    return MissionPanel::instance->getNowPage();
  };
  // The level alone is not enough, so the first try stays on the quest page; the win of 1005 below
  // adds what is missing.
  store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 1, .pilotID = 1004, .LV = 10})});
  EXPECT_EQ(enter(), Pages::Mission);
  win(1005);
  EXPECT_EQ(enter(), Pages::Helper);
}

}  // namespace
