// The workshop's pages for a newcomer. What the server would answer comes by hand.
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/ItemGotPanel.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyWeaponDetail.h"
#include "robots/workshop/ButtonEvolutionRank.h"
#include "robots/workshop/PartAnimation.h"
#include "robots/workshop/PartsMenuPart.h"
#include "robots/workshop/PartsPreviewPart.h"
#include "robots/workshop/PartsProductionPart.h"
#include "robots/workshop/PartsResultPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "tests/data/receive.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/KilnInternalAuto.h"
#include "ui/panels/MessageBoxPanel.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace {

using Page = UpgradePartsPanel::nextPanel;
using Action = UpgradePartsPanel::curAction;
using Kind = UpgradePartsPanel::typeMode;

// Follows the player through the workshop: from the menu to the list, the preview or production,
// and on to the result and back. The tests set the purpose and the target, turn pages as the
// workshop itself does, and then ask which pages are active. Building and enhancing run in two
// steps: a request is sent, and an answer made by hand changes the store and starts a card
// animation. The fixture's helpers leave the workshop in the middle of such a step, so that a test
// can skip the card, go home or send a late answer.
class WorkshopPages : public UiTest {
 protected:
  // Declared before the ids because they are computed from it while the fixture is being built.
  Newcomer newcomer;
  // By what the newcomer's file calls them.
  const int64_t first = newcomer.client.session->player().parts.front()->UID - 6;
  // The front part of the newcomer is kestrelBody, and the other ids are counted from there, so
  // they hold only while his belongings keep their order.
  const int64_t kestrelBody = first + 6, sidearmAtCap = first + 27, core = first + 114,
                kestrelPlans = first + 39;

  WorkshopPages() {
    DataManager::instance()->UpdateItemInsList(newcomer.id, newcomer.client.session->player().items);
    root->find("Camera")->component<engine::Camera>()->near = -1000;  // screens stand where it does
    UpgradePartsPanel::Create(*root->find("Camera"));
    slide();
  }
  static UpgradePartsPanel& workshop() { return *UpgradePartsPanel::instance; }
  static PartsPreviewPart& preview() { return *workshop().m_PreviewPart; }
  void slide() { frames(25); }

  // The pages that the player sees; one, unless something is wrong.
  static std::string seen() {
    // The names are joined, so two pages at once would read as "listpreview" and fail the
    // comparison. An empty text means that no page is active, as while a card is shown.
    std::string all;
    for (const auto& [name, page] :
         {std::pair<const char*, Object*>{"menu", &workshop().m_MenuPart->object()},
          {"list", &workshop().m_selectPart->object()},
          {"preview", &preview().object()},
          {"production", &workshop().m_ProductionPart->object()},
          {"result", &workshop().m_resultPart->object()}})
      if (page->isActive()) all += name;
    return all;
  }
  // The purpose is set first, because the page that opens is filled for it.
  void open(Action action, Page page) {
    workshop().m_action = action;
    workshop().changePart(page, false);
    slide();
  }
  // Stands in for a click in the list: it writes the kind and the target, then leaves by the
  // workshop's way back, which leads on to the preview. The target goes to the field of its own
  // kind; the other keeps its old value.
  void choose(int64_t uid, bool isPart = true) {
    workshop().m_typeMode = isPart ? Kind::partsMode : Kind::weaponMode;
    (isPart ? workshop().targetPartsUID : workshop().targetWeaponUID) = uid;
    workshop().OnBackClick(workshop().m_panel_stack.size() > 1);  // as the list does
    slide();
  }
  void back() {
    workshop().OnBackClick();
    slide();
  }
  void buildThree() {  // from the last blueprint
    workshop().produceFrom(kestrelPlans);
    slide();
    // Sent straight from here, without the production page's button, so that the answer below
    // meets a request that is waiting for it.
    workshop().asking.send(make<RequestCreatePartsOrWeapon>());
    List<RobotPartsInstance> built;
    for (int64_t uid = 1000; uid < 1003; ++uid)
      built.push_back(
          make<RobotPartsInstance>({.UID = uid, .robotPartsID = 101, .ownerID = newcomer.id, .LV = 1}));
    // The blueprint comes back with no count given, and that is how the workshop learns that it is
    // used up.
    const auto spent = make<ItemInstance>({.UID = kestrelPlans, .ItemID = 401, .OwnerUID = newcomer.id});
    // The first part stands both alone and in the list, so one UID arrives twice. Only two frames
    // follow, which leaves the first card still on the screen.
    receive("ResponseCreatePartsOrWeapon",
            ResponseCreatePartsOrWeapon{
                .resultPart = built[0], .usedResultItemInstance = spent, .resultPartList = built});
    frames(2);
  }
  // Answers for kestrelBody whether or not a request is waiting, so it also plays the late answer.
  // Another result gives the same UID a different part ID, even one that the tables do not know.
  void answerEnhancing(int32_t level, int32_t result = 101) {
    receive("ResponseEnhacePartsOrWeapon",
            ResponseEnhacePartsOrWeapon{
                .success = 1,
                .resultPart = make<RobotPartsInstance>(
                    {.UID = kestrelBody, .robotPartsID = result, .ownerID = newcomer.id, .LV = level})});
  }
  // Empty when no card is on the screen, so check it before use.
  Ref<PartAnimation> card() const { return root->find("Camera")->componentInChildren<PartAnimation>(); }
  // The part must be in the store, for the result of the search is used unchecked.
  static int64_t levelOf(int64_t part) {
    return DataManager::instance()->GetRobotPartInsList().first(&RobotPartsInstance::UID, part)->LV;
  }
};

TEST_F(WorkshopPages, LeadBackTheWayThePlayerCame) {
  EXPECT_EQ(seen(), "menu");
  open(Action::upgrade, Page::targetPart);
  EXPECT_EQ(seen(), "list");
  choose(kestrelBody);
  EXPECT_EQ(seen(), "preview");
  // Opens the list again with a target already chosen. Leaving it without a choice must keep that
  // target.
  preview().ButtonTarget->click();  // another one...
  slide();
  EXPECT_EQ(seen(), "list");
  back();  // ...or not
  EXPECT_EQ(seen(), "preview");
  EXPECT_EQ(workshop().targetPartsUID, kestrelBody);
  // The result page is shown without an upgrade, only to see where the back key leads from it. It
  // must not become a step of its own on the way back.
  workshop().changePart(Page::ResultPart, false);
  frames(2);
  EXPECT_EQ(seen(), "result");
  KilnInternalAuto::commonOKCancelClick(workshop().object());  // as the back key does
  slide();
  EXPECT_EQ(seen(), "preview") << "it is still on top of the way back";
  back();
  EXPECT_EQ(seen(), "list");
  back();
  EXPECT_EQ(seen(), "menu");
  // Back in the menu the target is forgotten, so the next purpose begins with no choice.
  EXPECT_EQ(workshop().targetPartsUID, 0);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(WorkshopPages, ABlueprintOpensItsProductionAtOnce) {
  workshop().produceFrom(kestrelPlans);
  slide();
  EXPECT_EQ(seen(), "production");
  EXPECT_FALSE(BlockerScripts::isBlocking());
  // Production was opened directly, yet the way back still passes through the list.
  back();
  EXPECT_EQ(seen(), "list");
}

TEST_F(WorkshopPages, TakeNoTapsWhileTheWorkshopCloses) {
  bool isBack = false;
  // The action must run only once the workshop has gone, as the checks after the longer wait show.
  workshop().returnAction = [&] { isBack = true; };
  UpgradePartsPanel::HidePanel();
  // Asked for while the workshop is already leaving, so it must have no effect: the menu stays and
  // taps stay blocked until the end.
  workshop().changePart(Page::targetPart, false);
  frames(2);
  EXPECT_EQ(seen(), "menu");
  EXPECT_TRUE(BlockerScripts::isBlocking());
  frames(30);
  EXPECT_TRUE(isBack);
  EXPECT_FALSE(UpgradePartsPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(WorkshopPages, TheCapAsksForAMaterialAndOffersChoices) {
  open(Action::upgrade, Page::targetPart);
  // A weapon at its cap cannot simply gain a level, so the preview offers a place for a material.
  choose(sidearmAtCap, false);
  EXPECT_TRUE(preview().ButtonMaterial->object().isActive());
  EXPECT_FALSE(preview().ReformGo->object().isActive());
  // With no material chosen, going on brings only a message, and closing that must not lead to the
  // confirmation.
  preview().ButtonNextPage->click();
  frames(2);
  ASSERT_TRUE(MessageBoxPanel::instance);
  MessageBoxPanel::instance->ButtonConfirm->click();
  EXPECT_FALSE(preview().ConfirmPart->isActive());

  preview().ButtonMaterial->click();
  slide();
  // Set by hand in place of a choice in the list; the preview reads it when it opens again.
  workshop().materialUID = core;
  workshop().changePart(Page::PreviewPart, true);
  slide();
  preview().ButtonNextPage->click();
  EXPECT_TRUE(preview().EvolutionPart->isActive());
  // The choice at index 1 is offered and the one at index 2 is not, so the unused button has to be
  // hidden.
  EXPECT_TRUE(preview().choices[1]->object().isActive());
  EXPECT_FALSE(preview().choices[2]->object().isActive());

  // Whoever looks at one of them closely finds all as it was.
  workshop().m_action = Action::detail;
  workshop().changePart(Page::WeaponPart, false);
  // Says that the details are for a master row and not for an owned weapon. It is shared by all
  // workshops, so the last line puts it back for the tests that follow.
  workshop().isDetailUID = false;
  workshop().OnDetailBackClick();
  slide();
  // Returning from the details must not rebuild the preview from nothing: the confirmation is
  // still open and the material still chosen.
  EXPECT_TRUE(preview().ConfirmPart->isActive());
  EXPECT_EQ(workshop().materialUID, core);
  workshop().isDetailUID = true;
}

TEST_F(WorkshopPages, TheResultComparesWithWhatThereWas) {
  open(Action::upgrade, Page::targetPart);
  choose(kestrelBody);
  preview().ButtonNextPage->click();
  frames(2);
  preview().buttonConfirm->click();
  // Two answers to one request arrive before a frame has run. The second still counts for the
  // store, which ends at level 3, but must not start a second animation or upset the page.
  answerEnhancing(2);
  answerEnhancing(3);  // to a wish that he had given up
  frames(2);
  EXPECT_EQ(seen(), "");
  EXPECT_FALSE(BlockerScripts::isBlocking()) << "a card can be skipped";
  // The store has the new level while the card is still showing, so leaving early loses nothing.
  EXPECT_EQ(levelOf(kestrelBody), 3) << "he may leave now";
  workshop().m_aniPart->FullScreenSkipButton->click();
  frames(15);
  EXPECT_FALSE(workshop().m_aniPart);
  EXPECT_EQ(seen(), "result");
  EXPECT_EQ(levelOf(kestrelBody), 3);
  // The old figures must come from before the upgrade, though the store already holds the new
  // part; otherwise both sides would be equal.
  EXPECT_NE(*workshop().m_resultPart->oldPartDetail->HPLabel->text,
            *workshop().m_resultPart->newPartDetail->HPLabel->text);
  // A figure that grew is green, and one that stayed the same, like the movement below, is white.
  EXPECT_EQ(*workshop().m_resultPart->newPartDetail->HPLabel->color, engine::Color(0, 1, 0, 1)) << "it grew";
  EXPECT_EQ(*workshop().m_resultPart->newPartDetail->MoveLabel->color, engine::Color(1, 1, 1, 1));
  EXPECT_TRUE(workshop().m_resultPart->ResultTexture->object().isActive());
}

TEST_F(WorkshopPages, AllThatWasBuiltReachesTheStoreThoughCardsAreSkipped) {
  buildThree();
  ASSERT_TRUE(card());
  card()->SkipButton->click();
  frames(15);
  // 1002 is the last of the three, whose card never had its turn. It is in the store all the same,
  // because saving does not wait for the cards.
  EXPECT_EQ(levelOf(1002), 1);
  EXPECT_FALSE(DataManager::instance()->GetItemInsList().first(&ItemInstance::UID, kestrelPlans))
      << "used up";
  EXPECT_FALSE(workshop().object().isActive()) << "under the popup";
}

TEST_F(WorkshopPages, WhatTheTablesDoNotKnowIsKeptWithoutAWord) {
  workshop().produceFrom(kestrelPlans);
  slide();
  workshop().asking.send(make<RequestCreatePartsOrWeapon>());
  // An ID that no table has. The part is kept under its UID, but there is nothing to draw, so no
  // popup opens and the player is led to the list.
  receive("ResponseCreatePartsOrWeapon",
          ResponseCreatePartsOrWeapon{
              .resultPart = make<RobotPartsInstance>(
                  {.UID = 1000, .robotPartsID = 99999, .ownerID = newcomer.id, .LV = 1})});
  slide();
  EXPECT_EQ(levelOf(1000), 1);
  EXPECT_FALSE(ItemGotPanel::instance);
  EXPECT_EQ(seen(), "list");

  open(Action::upgrade, Page::targetPart);
  choose(kestrelBody);
  preview().ButtonNextPage->click();
  frames(2);
  preview().buttonConfirm->click();
  // The same for enhancing: the card can still be skipped, but there is no row to compare with, so
  // the list follows in place of the result.
  answerEnhancing(1, 99999);
  frames(2);
  workshop().m_aniPart->FullScreenSkipButton->click();
  slide();
  EXPECT_EQ(seen(), "list");
}

TEST_F(WorkshopPages, TheHomeButtonLeadsHomeOverWhatWasBuilt) {
  bool isBack = false;
  buildThree();
  // Set only after the building, while the card is open, and must still be called when the player
  // goes home from the popup above the workshop.
  workshop().returnAction = [&] { isBack = true; };
  card()->SkipButton->click();
  frames(20);
  ASSERT_TRUE(ItemGotPanel::instance);
  HomeStatus::MenuEvent();
  // Time enough for both the popup and the workshop under it to leave and for the block on taps to
  // be lifted.
  frames(60);
  EXPECT_TRUE(isBack);
  EXPECT_FALSE(UpgradePartsPanel::instance);
  EXPECT_FALSE(ItemGotPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// He has been told that there was none.
TEST_F(WorkshopPages, AnAnswerThatComesLateStillCounts) {
  open(Action::upgrade, Page::targetPart);
  choose(kestrelBody);
  // No request was sent in this test, so the answer meets nobody waiting. The store and the level
  // on the preview take it in, but no card is played and the page stays.
  answerEnhancing(2);
  frames(2);
  EXPECT_EQ(levelOf(kestrelBody), 2);
  EXPECT_EQ(workshop().targetLv, 2);
  EXPECT_EQ(seen(), "preview");
}

}  // namespace
