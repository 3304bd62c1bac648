// The last page before a battle, for a newcomer with what he is given.
#include "core/Common.h"
#include "engine/system/Preferences.h"
#include "pilots/ButtonAIType.h"
#include "quests/ButtonMission.h"
#include "quests/ButtonMissionTeam.h"
#include "quests/GoATKPart.h"
#include "quests/HelperDetailPanel.h"
#include "quests/HelperPart.h"
#include "quests/MissionConditionPanel.h"
#include "quests/MissionList.h"
#include "robots/garage/ButtonShowWeaponDetail.h"
#include "robots/garage/UnitWeaponDetail.h"
#include "shop/store/RefillAPPanel.h"
#include "teams/ATKUnitDetail.h"
#include "tests/devserver/Newcomer.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BackButtonTrigger.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/master/postData.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <gmock/gmock.h>

namespace {

using Box = SimpleMessageBoxPanel;

// Takes a newcomer's teams to the last page before a battle and checks what is shown, changed and
// sent there. enter opens the hub, goes through the first quest and, where there is one, the
// helper page, then replaces the confirm action by a hook that notes team and helper in sent. The
// constructor clears the remembered team and Common::helper, which outlive a single test. place
// gives access to the newcomer's slots, so a test can prepare a team before it enters or look up
// what was stored.
class SortiePage : public HubTest {
 protected:
  Newcomer player;
  std::vector<std::pair<int32_t, int64_t>> sent;  // teams with their helpers

  SortiePage() {
    engine::preferences().remove("LastTeam");
    Common::helper = nullptr;
  }

  GoATKPart& enter(int32_t quest = 1001) {
    open(quest);
    press(row(quests, 0));
    if (MissionPanel::instance->getNowPage() == MissionPanel::Pages::Helper)
      press(MissionPanel::instance->m_Helper->ButtonSelf->object());
    GoATKPart& page = *MissionPanel::instance->m_GoATK;
    page.ButtonConfirmHook = [this](int32_t team, int64_t helper) { sent.emplace_back(team, helper); };
    return page;
  }
  static Ptr<TeamSlot> place(int32_t team, int32_t index) { return Newcomer::place(team, index); }
};

TEST_F(SortiePage, SendsTheTeamThatItShows) {
  GoATKPart& page = enter();
  // One name for each of the four cards, each followed by a space; a place without a robot shows a
  // dash.
  const auto shown = [&] {
    std::string names;
    for (const auto& card : page.m_atkUnit) names += *card->NameLabel->text + " ";
    return names;
  };
  EXPECT_EQ(shown(), "Kestrel Jackal Wayfarer - ");
  EXPECT_FALSE(page.m_atkUnit[3]->activePart->isActiveSelf());
  press(page.m_ButtonTeam[1]->object());
  EXPECT_EQ(shown(), "Citadel - - - ");
  press(page.ButtonConfirm->object());
  // Index 2 is the third team, which has no robots. The button must come back to life when a
  // filled team is chosen again.
  press(page.m_ButtonTeam[2]->object());
  EXPECT_FALSE(page.ButtonConfirm->isEnabled()) << "nobody is in this team";
  press(page.m_ButtonTeam[1]->object());
  EXPECT_TRUE(page.ButtonConfirm->isEnabled());
  // Index 1 is sent as team 2, with 0 for no helper. One entry proves that choosing teams sends
  // nothing by itself.
  EXPECT_THAT(sent, testing::ElementsAre(std::pair(2, 0)));
  // enter builds a new page, so the team has to come from what was kept outside it.
  EXPECT_EQ(enter().curTeam, 2) << "the choice is kept";
}

TEST_F(SortiePage, TellsOfWeaponsWithinTheScreen) {
  GoATKPart& page = enter();
  // The first weapon of the first card and the third of the third, so that the popup is tried at
  // two places across the screen.
  for (const auto& button : {page.m_atkUnit[0]->w_detail1, page.m_atkUnit[2]->w_detail3}) {
    const engine::Vec2 place = pixelOf(button->object());
    input.press(0, place);
    frames(15);
    const auto popup = root->componentInChildren<UnitWeaponDetail>();
    ASSERT_TRUE(popup);
    // Measured from the middle of the root. On a width of 1136, a popup 350 wide may have its
    // centre up to 393 away: 393 and half of 350 make 568, which is the edge. The extra half
    // allows for rounding.
    const float x = root->toLocal(popup->object().position()).x;
    EXPECT_LE(std::abs(x), (1136 - 350) / 2.0f + 0.5f);
    input.release(0);
    frames(15);
    EXPECT_FALSE(popup->object().isActiveSelf());
  }
}

TEST_F(SortiePage, AsksBeforeAnIncompleteTeamLeaves) {
  // Empties the second place of team 1 before the page is built, which makes the team incomplete.
  place(1, 1)->robotID = 0;
  GoATKPart& page = enter();
  // No frame passes between the taps, so the second comes before the question has had time to
  // settle.
  tap(page.ButtonConfirm), tap(page.ButtonConfirm);
  frames(25);
  ASSERT_TRUE(Box::instance);
  EXPECT_TRUE(sent.empty());
  press(Box::instance->ButtonOK->object());
  frames(25);
  EXPECT_FALSE(Box::instance) << "one question is enough";
  // The two taps and the one answer send the team a single time.
  EXPECT_EQ(sent.size(), 1u);
}

// The server's answer replaces the places that the cards hold.
TEST_F(SortiePage, AChoiceReachesCardAndStore) {
  // Level 30 lies between the two bounds tried below: the third choice is open, the fourth waits
  // for level 45.
  store->UpdatePilotInsList(player.id,
                            {make<PilotInstance>({.UID = place(1, 0)->pilotUID, .pilotID = 1004, .LV = 30})});
  GoATKPart& page = enter();
  ATKUnitDetail& card = *page.m_atkUnit[0];
  // An equal slot in a new object takes the place of the one that the card was given. A card that
  // wrote to its old object would leave the store unchanged, so both are compared after the
  // choice.
  store->UpdateTeamSlotList(player.id, {make(TeamSlot(*place(1, 0)))});
  press(card.AIType->buttonAIType->object());
  EXPECT_TRUE(card.AIType->buttonAI3->isEnabled());
  EXPECT_FALSE(card.AIType->buttonAI4->isEnabled()) << "opens at level 45";
  press(card.AIType->buttonAI3->object());
  EXPECT_FALSE(card.AIType->AIPart->isActiveSelf());
  EXPECT_EQ(card.m_TS->AIType, 3);
  EXPECT_EQ(place(1, 0)->AIType, 3);

  // What was open for one pilot is not written to another.
  press(card.AIType->buttonAIType->object());
  // The third team is empty, so the card now has no pilot; the open choices must close with the
  // change and stay closed when asked for.
  press(page.m_ButtonTeam[2]->object());
  EXPECT_FALSE(card.AIType->AIPart->isActiveSelf());
  card.AIType->onOpenClick();
  EXPECT_FALSE(card.AIType->AIPart->isActiveSelf()) << "nobody is there";
}

TEST_F(SortiePage, ShowsWhoTakesNoPart) {
  win(1001), win(1002);
  GoATKPart& page = enter(1003);
  EXPECT_EQ(*page.friendUnit->NameLabel->text, "Gate Warden");
  EXPECT_TRUE(page.NpcSupportGO->isActiveSelf());
  EXPECT_FALSE(page.NoSupportGO->isActiveSelf());
  // One step is enough, as 1003 has no helper page. Row 1 is then 1002, the quest below it, where
  // the page is passed by hand.
  goBack();
  press(row(quests, 1));
  press(MissionPanel::instance->m_Helper->ButtonSelf->object());
  // The same card showed the warden before, so this also proves that the former helper's names are
  // cleared.
  EXPECT_EQ(*page.friendUnit->NameLabel->text, "-");
  EXPECT_EQ(*page.friendUnit->AccountNameLabel->text, "");
  EXPECT_FALSE(page.NpcSupportGO->isActiveSelf());
}

// Whatever is open above the hub goes first.
TEST_F(SortiePage, TheBackKeyTakesOneStepAtATime) {
  BackButtonTrigger::Instance();
  BackButtonTrigger::currentScene = [] { return BackButtonTrigger::Scene::home; };
  root->rename("UI Root (2D)");
  // Sends the key itself instead of clicking the hub's button, so that the trigger decides what is
  // to go.
  const auto goBackByKey = [this] {
    input.key(engine::Key::back);
    frames(40);
  };
  using Pages = MissionPanel::Pages;
  // The details need a lent robot to show, so the leaders of the server's people are put into the
  // store first.
  List<HelperRobot> lent;
  for (const auto& person : player.server.world.people()) lent.push_back(leaderOf(*person));
  store->UpdateHelperList(lent);
  MissionPanel& hub = open(1001);
  press(row(quests, 0).component<ButtonMission>()->buttonDetail->object());
  goBackByKey();
  EXPECT_FALSE(MissionConditionPanel::instance);
  EXPECT_EQ(hub.getNowPage(), Pages::Mission);
  press(row(quests, 0));
  hub.m_HelperDetailPanel->showDetail(*store->GetHelpList().begin());
  frames(25);
  goBackByKey();
  EXPECT_FALSE(hub.m_HelperDetailPanel->object().isActiveSelf());
  EXPECT_EQ(hub.getNowPage(), Pages::Helper);
  press(hub.m_Helper->ButtonSelf->object());
  const ATKUnitDetail& card = *hub.m_GoATK->m_atkUnit[0];
  press(card.AIType->buttonAIType->object());
  EXPECT_TRUE(card.AIType->AIPart->isActiveSelf());
  goBackByKey();
  EXPECT_FALSE(card.AIType->AIPart->isActiveSelf());
  // The page is compared before each key press. The first pass thus proves that closing the
  // choices did not leave the page, and the last press, on the topics, closes the hub.
  for (const Pages page : {Pages::ATK, Pages::Helper, Pages::Mission, Pages::Topic}) {
    EXPECT_EQ(hub.getNowPage(), page);
    goBackByKey();
  }
  EXPECT_FALSE(MissionPanel::instance);
  // Static, so it is cleared for the tests that follow.
  BackButtonTrigger::currentScene = nullptr;
}

TEST_F(SortiePage, OffersToRefillActionPoints) {
  GoATKPart& page = enter();
  // Without the hook the button does its real work, which includes looking at the action points.
  page.ButtonConfirmHook = nullptr;
  // Changed as a copy and handed over whole, so that the store learns of it through its update.
  const auto account = make(AccountData(*store->accountData()));
  account->AP = 4;
  // Set to now, so that no points count as regained since the last update and the 4 remain too
  // few.
  account->APUpdateTime = ServerClock::GetUTCNow();
  store->UpdateAccountData(account);
  tap(page.ButtonConfirm), tap(page.ButtonConfirm);
  frames(25);
  // Two taps, yet one panel.
  EXPECT_EQ(root->componentsInChildren<RefillAPPanel>().size(), 1u);
  MissionPanel::HidePanel();
  frames(3);
  // The offer belongs to the hub and must not stay behind when that closes.
  EXPECT_FALSE(RefillAPPanel::instance);
}

}  // namespace
