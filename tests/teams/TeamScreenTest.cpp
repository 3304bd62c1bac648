// The team screen for a newcomer, without a connection.
#include "home/HomeStatus.h"
#include "pilots/ButtonAIType.h"
#include "robots/garage/ButtonShowWeaponDetail.h"
#include "robots/garage/UnitWeaponDetail.h"
#include "robots/garage/WeaponArea.h"
#include "rules/teams/GroupCommon.h"
#include "teams/ButtonGroupPilot.h"
#include "teams/ButtonGroupUnit.h"
#include "teams/GroupPanel.h"
#include "teams/GroupPart.h"
#include "teams/GroupPilotDetailPart.h"
#include "teams/GroupPilotPart.h"
#include "teams/GroupSelectPart.h"
#include "teams/TeamSLPanel.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "ui/lists/SortPanel.h"
#include "ui/panels/BackButtonTrigger.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/SavedSetRow.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/battle/expeditions.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <gmock/gmock.h>

namespace {

using Page = GroupPanel::nextPanel;
using Box = SimpleMessageBoxPanel;

// Tests open the screen over a newcomer's teams and act through its buttons or its handlers.
// Whatever slides or closes needs frames before it can be checked, which open() and press() run by
// themselves, while direct calls to handlers do not.
class TeamScreen : public UiTest {
 protected:
  Newcomer player;
  Ref<DataManager> store = DataManager::instance();

  // A near plane far behind the camera keeps what lies there from being cut off.
  TeamScreen() { root->find("Camera")->component<engine::Camera>()->near = -1000; }

  GroupPanel& open(int32_t team = 1) {
    GroupPanel::Create(*root->find("Camera"), team);
    frames(25);
    return screen();
  }
  // Looked up anew at each call, so it follows a screen that was opened again, where a kept
  // reference might not.
  static GroupPanel& screen() { return *GroupPanel::instance; }
  void press(const Ref<engine::Button>& button) {
    button->click();
    frames(25);
  }
  void sendAway(int32_t team) const {
    store->UpdateNormalSaveList(player.id,
                                {make<NormalExpeditionData>({.UID = 1, .TeamID = team, .Status = 1})}, {});
  }
  // The ids that a newcomer's file gives.
  int64_t own(int64_t number) const { return number ? player.id * 1000000 + number : 0; }
  // "pilot/robot" of each place of a team, as the screen has them.
  std::string places(int32_t team) const {
    const auto number = [this](int64_t uid) { return std::to_string(uid ? uid - own(1) + 1 : 0); };
    std::string all;
    for (int32_t i = 0; i < 4; ++i)
      for (const auto& slot : screen().m_TeamList)
        if (slot->teamNumber == team && slot->teamIndex == i)
          all += number(slot->pilotUID) + "/" + number(slot->robotID) + " ";
    return all;
  }
};

TEST_F(TeamScreen, ShowsWhoIsInATeamAndWhatHeCosts) {
  open();
  const ButtonGroupUnit &first = *screen().m_unitList[0], &last = *screen().m_unitList[3];
  EXPECT_EQ(*first.NameLabel->text, "Kestrel");
  EXPECT_EQ(*first.AIButton->buttonAIType->object().componentInChildren<engine::Label>(true)->text,
            "[AI0001]");
  EXPECT_EQ(*last.NameLabel->text, "-");
  EXPECT_EQ(*last.costLabel->text, "0");
  int32_t cost = 0;
  // An empty place must show a number too, since stoi throws on text such as "-".
  for (const auto& unit : screen().m_unitList) cost += std::stoi(*unit->costLabel->text);
  EXPECT_GT(cost, 0);
  // The same four units are filled anew for the other team, so the reference to the first one
  // still serves.
  press(screen().m_TeamNumList[1]);
  EXPECT_EQ(*first.NameLabel->text, "Citadel");
  open(20);
  EXPECT_FALSE(screen().teamButtons->isActive()) << "the arena has one team";
}

TEST_F(TeamScreen, APlaceCanBeNotedOnTheWayToTheOneBefore) {
  open();
  // No frame runs between these three calls. The robot page opened for place 2 is therefore still
  // there with robot 31, while selectID has already moved on to robot 30 of place 1.
  screen().OnUnitClick(2);
  screen().changePart(Page::GroupPart);
  screen().OnSelectUnitClick(1);
  EXPECT_EQ(screen().selectID, own(30));
  EXPECT_TRUE(screen().isOpen(Page::UnitPart));
  EXPECT_EQ(screen().m_selectPart->selectUnitID, own(31));
}

TEST_F(TeamScreen, AChosenRobotOrPilotChangesPlacesWithTheOneBefore) {
  struct Case {
    const char* what;
    int32_t place;  // of team 1
    bool isRobot;
    int64_t chosen;
    std::string team1, team2;
  };
  // Each case starts from these teams again, because open() must go back to what is stored and
  // drop the unsaved changes of the case before.
  const std::string team1 = "1/29 2/30 3/31 0/0 ", team2 = "105/76 0/0 0/0 0/0 ";
  for (const auto& [what, place, isRobot, chosen, then1, then2] :
       {Case{"a robot of the same team", 0, true, 30, "1/30 2/29 3/31 0/0 ", team2},
        Case{"a pilot of another team", 1, false, 105, "1/29 105/30 3/31 0/0 ", "2/76 0/0 0/0 0/0 "},
        Case{"nobody was there", 3, true, 76, "1/29 2/30 3/31 0/76 ", "0/0 0/0 0/0 0/0 "},
        Case{"the same one", 2, false, 3, team1, team2}}) {
    SCOPED_TRACE(what);
    open();
    isRobot ? screen().OnUnitClick(place) : screen().OnPilotClick(place, ButtonGroupUnit::tapped);
    frames(25);
    if (isRobot) {
      screen().m_selectPart->onSelectClick(own(chosen));
      press(screen().m_selectPart->ButtonConfirm);
    } else {
      screen().m_PilotPart->onSelectClick(own(chosen));
      press(screen().m_PilotPart->ButtonConfirm);
    }
    EXPECT_EQ(places(1), then1);
    EXPECT_EQ(places(2), then2);
    // A robot put into the empty place 3 still lacks a pilot, so the screen goes on to the pilots
    // instead of back to the team.
    EXPECT_TRUE(screen().isOpen(place == 3 ? Page::PilotPart : Page::GroupPart));
  }
}

TEST_F(TeamScreen, TeamsThatAreAwayKeepTheirs) {
  // Must come before open(), so that the screen and its cards start with team 2 away.
  sendAway(2);
  open();
  EXPECT_FALSE(screen().InUsedBlocker->isActive());
  screen().OnPilotClick(0, ButtonGroupUnit::tapped);
  frames(25);
  const auto cards = screen().m_PilotPart->object().componentsInChildren<ButtonGroupPilot>();
  const auto away = std::ranges::find_if(cards, [&](const auto& card) { return card->pilotUID == own(105); });
  ASSERT_NE(away, cards.end());
  EXPECT_TRUE((*away)->blocker->isActive());
  // The press on a blocked card must leave the choice at pilot 1, who held the place.
  press((*away)->component<engine::Button>());
  EXPECT_EQ(screen().m_PilotPart->selectPilotID, own(1));
  // Called past the page's own check, the exchange itself must also refuse a pilot whose team is
  // away.
  screen().m_groupPart->ExchangePilotFromUsedTeam(own(105), own(1));
  EXPECT_EQ(places(2), "105/76 0/0 0/0 0/0 ");
  press(screen().m_PilotPart->ButtonBackWard);
  press(screen().m_TeamNumList[1]);
  EXPECT_TRUE(screen().InUsedBlocker->isActive());
  EXPECT_FALSE(screen().m_groupPart->TLoadButton->isEnabled());
}

TEST_F(TeamScreen, ASavedTeamTakesWhatIsStillThere) {
  open(2);
  // Loading asks first, and nothing may change until OK. The text is read before the button is
  // pressed, as the box may be gone afterwards.
  const auto load = [&](TeamSettingSave team, bool yes = true) {
    screen().m_groupPart->onLoadSetting(make(std::move(team)));
    frames(5);
    const std::string said = *Box::instance->contentLabel->text;
    press(yes ? Box::instance->ButtonOK : Box::instance->ButtonCancel);
    return said;
  };
  // 4711 is no robot of this player, so place 1 gets pilot 2 without one.
  const TeamSettingSave team{
      .Robot1UID = own(29), .Robot2UID = 4711, .Pilot1UID = own(1), .Pilot2UID = own(2)};
  load(team, false);
  EXPECT_EQ(places(2), "105/76 0/0 0/0 0/0 ");
  EXPECT_EQ(load(team), "[M21071B]");
  EXPECT_EQ(places(2), "1/29 2/0 0/0 0/0 ");
  // Pilot 1 and robot 29 come from place 0. Pilot 2 comes from place 1, and robot 30 has to leave
  // that place with him, though the saved team did not ask for it.
  EXPECT_EQ(places(1), "0/0 0/0 3/31 0/0 ");
  EXPECT_EQ(load({.Pilot1UID = 4711}), "[M21071A]");
  EXPECT_EQ(places(2), "1/29 2/0 0/0 0/0 ") << "nobody could come";
  // Null stands for a free row: once confirmed, it empties the team.
  screen().m_groupPart->onLoadSetting(nullptr);
  frames(5);
  press(Box::instance->ButtonOK);
  EXPECT_EQ(places(2), "0/0 0/0 0/0 0/0 ");
}

TEST_F(TeamScreen, AHeldPilotTellsOfHimselfAndTheWayBackLeadsWhereHeWas) {
  open();
  screen().OnPilotClick(3, ButtonGroupUnit::held);
  EXPECT_TRUE(screen().isOpen(Page::GroupPart)) << "nobody is there";
  screen().OnPilotClick(0, ButtonGroupUnit::held);
  frames(25);
  const GroupPilotDetailPart& detail = *screen().m_DetailPart;
  // From the team page the details offer a way on to the choice of a pilot. Opened from a card of
  // that choice, they hide the button and the way back leads to the cards.
  EXPECT_TRUE(detail.ButtonConfirm->object().isActive());
  press(detail.ButtonConfirm);
  ASSERT_TRUE(screen().isOpen(Page::PilotPart));
  const auto card = screen().m_PilotPart->object().componentInChildren<ButtonGroupPilot>();
  input.press(0, pixelOf(card->object()));
  // The finger stays down for these frames so that the press counts as held, not as a tap.
  frames(20);
  input.release(0);
  frames(25);
  ASSERT_TRUE(screen().isOpen(Page::DetailPart));
  EXPECT_FALSE(detail.ButtonConfirm->object().isActive());
  press(detail.ButtonBackWard);
  EXPECT_TRUE(screen().isOpen(Page::PilotPart));
  press(screen().m_PilotPart->ButtonBackWard);
  EXPECT_TRUE(screen().isOpen(Page::GroupPart));
}

TEST_F(TeamScreen, ClosesOnceAndAsksBeforeChangesAreLost) {
  open();
  HomeStatus::CallMenuEvent();
  // A click during the closing must not open the robot page, or the screen would outlive its own
  // end.
  screen().OnUnitClick(0);  // in the half second of its closing
  frames(5);
  EXPECT_TRUE(screen().isOpen(Page::GroupPart));
  frames(40);
  EXPECT_FALSE(GroupPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_FALSE(GroupCommon::editedTeam);

  open();
  press(screen().m_groupPart->TSaveButton);
  ASSERT_TRUE(TeamSLPanel::instance);
  // The team screen is only hidden behind the saved teams, not gone, so the menu event has to
  // close both and release the blocker.
  EXPECT_FALSE(screen().object().isActive());
  HomeStatus::CallMenuEvent();
  frames(60);
  EXPECT_FALSE(TeamSLPanel::instance);
  EXPECT_FALSE(GroupPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());

  open();
  // An unsaved change makes the screen stay and ask. Cancel still closes it, but drops the change:
  // the stored AIType remains 1, not 2.
  screen().m_unitList[0]->AIButton->onAIClick(2);
  HomeStatus::CallMenuEvent();
  frames(25);
  ASSERT_TRUE(GroupPanel::instance);
  ASSERT_TRUE(MessageBoxPanel::instance);
  press(MessageBoxPanel::instance->ButtonCancel);
  frames(40);
  EXPECT_FALSE(GroupPanel::instance);
  EXPECT_EQ(Newcomer::place(1, 0)->AIType, 1);
}

// Whatever is open above the places goes first.
TEST_F(TeamScreen, TheBackKeyTakesOneStepAtATime) {
  BackButtonTrigger::Instance();
  // The trigger asks this function for the scene, so the test can answer home.
  BackButtonTrigger::currentScene = [] { return BackButtonTrigger::Scene::home; };
  root->rename("UI Root (2D)");
  const auto goBackByKey = [this] {
    input.key(engine::Key::back);
    frames(40);
  };
  open();
  const ButtonAIType& choice = *screen().m_unitList[0]->AIButton;
  press(choice.buttonAIType);
  ASSERT_TRUE(choice.AIPart->isActive());
  goBackByKey();
  EXPECT_FALSE(choice.AIPart->isActive());
  screen().OnUnitClick(0);
  frames(25);
  goBackByKey();
  EXPECT_TRUE(screen().isOpen(Page::GroupPart));
  // The way here is team, details, pilots. One step back from the pilots must lead to the team and
  // skip the details, unlike the way back from details that were opened by a card.
  screen().OnPilotClick(0, ButtonGroupUnit::held);
  frames(25);
  press(screen().m_DetailPart->ButtonConfirm);
  goBackByKey();
  EXPECT_TRUE(screen().isOpen(Page::GroupPart));
  EXPECT_EQ(places(1), "1/29 2/30 3/31 0/0 ");
  goBackByKey();
  EXPECT_FALSE(GroupPanel::instance);
}

TEST_F(TeamScreen, ACardShowsAPilotWhomTheTablesDoNotKnow) {
  const auto card = ButtonGroupPilot::Create(*root, 0);
  EXPECT_FALSE(card->object().isActive());
  // No table has pilot 4711, so the card must fall back to the C rank sprite instead of failing.
  // Until init() it stays hidden.
  card->init(make<PilotInstance>({.pilotID = 4711, .LV = 7}));
  EXPECT_TRUE(card->object().isActive());
  EXPECT_EQ(*card->rankSprite->sprite, "UI_C_text");
}

TEST_F(TeamScreen, ASecondTapInTheSameFrameChangesNothing) {
  open();
  screen().OnUnitClick(3);
  frames(25);
  screen().m_selectPart->onSelectClick(own(30));
  const auto confirm = screen().m_selectPart->ButtonConfirm;
  // The first click already moves robot 30 to place 3 and starts the change to the pilots. The
  // second finds the page still there and must not exchange anything again. Pilot 2 leaves place 1
  // along with his robot.
  confirm->click(), confirm->click();
  frames(25);
  EXPECT_TRUE(screen().isOpen(Page::PilotPart));
  EXPECT_EQ(places(1), "1/29 0/0 3/31 0/30 ");
}

// A page or card that is gone hears of no release.
TEST_F(TeamScreen, WhatAHeldWeaponShowsGoesWithIt) {
  // The popup's own flag is asked, not whether it can be seen. On a hidden page it would be out of
  // sight in any case, yet come back with the page if the flag were still set. Inactive children
  // are searched for the same reason.
  const auto isTold = [](const Object& page) {
    const auto popup = page.componentInChildren<UnitWeaponDetail>(true);
    return popup && popup->object().isActiveSelf();
  };
  // Leaves the finger down, so the caller has to release it.
  const auto hold = [&](const Object& page) {
    input.press(0, pixelOf(page.componentInChildren<ButtonShowWeaponDetail>()->object()));
    frames(20);
    EXPECT_TRUE(isTold(page));
  };
  open();
  const GroupSelectPart& robots = *screen().m_selectPart;
  screen().OnUnitClick(0);
  frames(25);
  hold(robots.object());
  press(robots.ButtonBackWard);  // with another finger
  input.release(0);
  frames(1);
  screen().OnUnitClick(0);
  frames(25);
  EXPECT_FALSE(isTold(robots.object()));
  press(robots.ButtonBackWard);

  // Gives the first row a robot whose weapons can be held, while the second row is free. Choosing
  // the free row must take the popup away although the finger is still down.
  store->UpdateTeamSettingSaveList(player.id, {make<TeamSettingSave>({.UID = 1, .Robot1UID = own(29)})}, {});
  press(screen().m_groupPart->TSaveButton);
  const auto rows = TeamSLPanel::instance->object().componentsInChildren<SavedSetRow>();
  press(rows[0]->SelectButton);
  hold(TeamSLPanel::instance->object());
  press(rows[1]->SelectButton);
  input.release(0);
  frames(20);
  EXPECT_FALSE(isTold(TeamSLPanel::instance->object()));
}

TEST_F(TeamScreen, TheWeaponsOfARobotCanBePutOutOfSight) {
  open();
  const auto area = screen().m_selectPart->component<WeaponArea>();
  screen().OnUnitClick(0);
  frames(25);
  press(area->ButtonHideWeaponPart);
  EXPECT_FALSE(area->WeaponPart->isActive());
  press(screen().m_selectPart->ButtonBackWard);
  screen().OnUnitClick(0);
  frames(25);
  // Hiding lasts only until the page is opened again.
  EXPECT_TRUE(area->WeaponPart->isActive());
}

TEST_F(TeamScreen, HomeLeadsThereFromEveryPageAndDialog) {
  // Each entry calls screen() when it runs, not when the list is made, so it works on the screen
  // that was just opened.
  const std::function<void()> places[]{[&] { screen().OnUnitClick(0); },
                                       [&] { screen().OnPilotClick(0, ButtonGroupUnit::tapped); },
                                       [&] { screen().OnPilotClick(0, ButtonGroupUnit::held); },
                                       [&] {
                                         screen().OnUnitClick(0);
                                         frames(25);
                                         // The order button needs the robot page in place first.
                                         // press() then runs 25 frames of its own, so the moments
                                         // below count from after those.
                                         press(screen().m_selectPart->ButtonOrder);
                                       },
                                       [&] { screen().m_groupPart->TLoadButton->click(); }};
  // Three moments and five ways make fifteen runs. Each has to leave no panel and no blocker
  // behind, or the next open() would start on top of them.
  for (const int moment : {0, 3, 30})  // at once, in its slide, after it
    for (const auto& go : places) {
      open();
      go();
      frames(moment);
      HomeStatus::CallMenuEvent();
      frames(70);
      EXPECT_FALSE(GroupPanel::instance);
      EXPECT_FALSE(SortPanel::instance);
      EXPECT_FALSE(TeamSLPanel::instance);
      EXPECT_FALSE(BlockerScripts::isBlocking());
    }
}

// The flag spares the team on the screen, here team 2: pilot 105 stays with true and goes with
// false. Robot 30 is in team 1 and goes at once, taking pilot 2 along. After team 1 is sent away,
// pilot 1 stays as well.
TEST_F(TeamScreen, WhoeverIsTakenOutLeavesAnEmptyPlace) {
  open(2);
  const GroupPart& page = *screen().m_groupPart;
  page.RemovePilotFromUsedTeam(own(105), true);  // of this very team
  page.RemoveRobotFromUsedTeam(own(30), true);
  EXPECT_EQ(places(1) + places(2), "1/29 0/0 3/31 0/0 105/76 0/0 0/0 0/0 ");
  sendAway(1);
  page.RemovePilotFromUsedTeam(own(1), true);
  page.RemovePilotFromUsedTeam(own(105), false);
  EXPECT_EQ(places(1) + places(2), "1/29 0/0 3/31 0/0 0/0 0/0 0/0 0/0 ");
}

// Some servers leave it in its place.
TEST_F(TeamScreen, ARobotThatWasTakenApartComesFromItsTeamToo) {
  open(2);
  // Fetched before the removal, after which this list no longer has it; the same record then goes
  // into the list of deleted robots.
  const auto robot = store->GetRobotInsList().first(&RobotInstance::UID, own(29));
  store->UpdateRobotInsList(player.id, {}, {robot->UID});
  store->UpdateDeletedRobotInsList(player.id, {robot}, {});
  // Applies the team without asking. Robot 29 must leave team 1 even though it is only among the
  // deleted ones, and pilot 1 leaves with it. Pilot 105 and robot 76 give way in team 2.
  screen().m_groupPart->applyAsSave({.Robot1UID = own(29)});
  EXPECT_EQ(places(1), "0/0 2/30 3/31 0/0 ");
  EXPECT_EQ(places(2), "0/29 0/0 0/0 0/0 ");
}

// Had a visit to a team counted as a change, the menu event would bring up the question and the
// screen would still be there after 60 frames.
TEST_F(TeamScreen, LookingAtEveryTeamIsNoChange) {
  open();
  for (const auto& team : screen().m_TeamNumList) press(team);
  HomeStatus::CallMenuEvent();
  frames(60);
  EXPECT_FALSE(GroupPanel::instance);
}

}  // namespace
