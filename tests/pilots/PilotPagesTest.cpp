// The pages of the pilots' workshop for a newcomer. What the server would answer comes by hand, or from his
// own one.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "net/NetworkManager.h"
#include "pilots/ButtonSkillIcon.h"
#include "pilots/ButtonUpgradePilot.h"
#include "pilots/FeedingPilot.h"
#include "pilots/PilotDetailPanel.h"
#include "pilots/PilotMenuPart.h"
#include "pilots/PopupPilotPanel.h"
#include "pilots/PortraitView.h"
#include "pilots/SkillDetailPanel.h"
#include "pilots/UpgradeEffect.h"
#include "pilots/UpgradePilotDetailPart.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/UpgradePilotResult.h"
#include "pilots/UpgradeSelectPilot.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/rewardDetails.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "rules/TICU.h"
#include "tests/data/receive.h"
#include "tests/devserver/Newcomer.h"
#include "tests/engine/sockets/eventually.h"
#include "tests/ui/fixture.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/KilnInternalAuto.h"
#include "wire/master/pilots.h"
#include "wire/master/stories.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace {

using Page = UpgradePilotPanel::nextPanel;
using Action = UpgradePilotPanel::curAction;
using testing::ElementsAre;

// These are ids of single things that the player owns, not of kinds of pilots. ilsa is 1001000001
// and blackBox is 1001000120. The kind is in the instance's pilotID, and pilotRow() leads from one
// to the other.
constexpr int64_t first = 1001'000'000;  // the ids of the first player's things begin there
constexpr int64_t ilsa = first + 1, tomas = first + 2, recorder = first + 4, otherRecorder = first + 5,
                  order = first + 121, blackBox = first + 120;

// Drives the workshop's pages through their own buttons and reads back what they show. Each page
// hangs on the one UpgradePilotPanel::instance, which is why the helpers are static and need
// enter() first. Tests of a page that stands alone, such as the details, skip enter() and create
// the page under the camera.
class PilotPages : public UiTest {
 protected:
  // Has a server and a client session of its own. Nothing there reaches the pages by itself in
  // these tests: a reply for them goes through receive().
  Newcomer newcomer;

  // The texts are loaded before a page exists, because the tests compare the wording on labels and
  // captions.
  PilotPages() {
    Object::make("texts")->add<Localize>();
    Localization::LoadCSV(*engine::readFile(CONTENT_DIR "/tables/CSVJP/Localization.csv"));
    // A fixed draw makes the server's result the same on each run, so that a forecast can be
    // compared with it.
    newcomer.server.luck.script = [] { return 0.5; };
    root->find("Camera")->component<engine::Camera>()->near = -1000;  // screens stand where it does
  }
  // The texts are static and would otherwise outlive the fixture and show up in the next test.
  ~PilotPages() override { Localization::Clear(); }

  // Waits until the workshop has slid in. A click before that could meet a page that is still
  // moving.
  void enter() {
    UpgradePilotPanel::Create(*root->find("Camera"));
    slide();
  }
  // Dereferences the instance, so it may not be called once the workshop has closed. The closing
  // test asks UpgradePilotPanel::instance itself for that reason.
  static UpgradePilotPanel& workshop() { return *UpgradePilotPanel::instance; }
  static UpgradeSelectPilot& list() { return *workshop().m_selectPart; }
  static FeedingPilot& feeding() { return *workshop().m_FeedingPart; }
  // Looks into the client's store on each call and gives null for a pilot who has left it. Tests
  // rely on that to see that someone is gone, and on getting the present instance after a reply
  // has replaced it.
  static Ptr<PilotInstance> pilot(int64_t uid) {
    return DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, uid);
  }
  // The row of the pilot's kind. The pilot must still be in the store, since the result of pilot()
  // is dereferenced unchecked.
  static Ptr<PilotDSData> pilotRow(int64_t uid) {
    return DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot(uid)->pilotID);
  }
  // Long enough for a change of pages to end. Tests that want to catch a page in the middle of its
  // change count their frames themselves.
  void slide() { frames(25); }
  // Clicks and waits for the change of pages. To act while a page is still moving, call click() on
  // the button itself.
  void click(const Ref<engine::Button>& button) {
    button->click();
    slide();
  }

  // The pages that the player sees; one, unless something is wrong.
  static std::string seen() {
    // The names are joined without a gap, so two pages at once give something like "menulist" and
    // fail the comparison with either. The five pages of the workshop exist all the time and are
    // switched on and off. The details are created and destroyed, so their instance tells whether
    // they are there.
    std::string all;
    for (const auto& [name, page] :
         {std::pair<const char*, Object*>{"menu", &workshop().m_menuPart->object()},
          {"list", &list().object()},
          {"feeding", &feeding().object()},
          {"effect", &workshop().m_effectPart->object()},
          {"result", &workshop().m_resultPart->object()}})
      if (page->isActive()) all += name;
    return all + (UpgradePilotDetailPart::instance ? "details" : "");
  }
  // Needs the list to be open. The order of the ids matters, because FeedingList keeps the order
  // in which they were picked.
  void choose(std::vector<int64_t> uids) {
    for (const int64_t uid : uids) list().onSelectClick(uid);
    click(list().confirmButton);
  }
  // Goes from the menu to the feeding page and uses the list twice: first to pick Ilsa as the one
  // who learns, then, after the change to SelectedPart, to pick those she is fed. It must start
  // from the menu.
  void feedIlsa(std::vector<int64_t> fed) {
    click(workshop().m_menuPart->ButtonUpgrade);
    choose({ilsa});
    workshop().changePart(Page::SelectedPart, false);
    slide();
    choose(std::move(fed));
  }
  // Sends a request through the channel that the preview uses, so that the reply meets somebody
  // waiting for it. A bare receive() plays an answer that nobody expects any more.
  void answerFeeding(const ResponseEnhancePilot& reply) {
    SellPreviewPanel::asking.send(make<RequestEnhacePilot>({.UID = ilsa}));
    receive("ResponseEnhancePilot", reply);
    // Goes on frame by frame and stops as soon as input is free, so the caller still finds the
    // effect on the screen. A fixed wait might run past it.
    EXPECT_TRUE(eventually([&] {
      frames(1);
      return !BlockerScripts::isBlocking();
    })) << "it can be skipped";
  }
};

// The list serves two ways here. Opened from the feeding page to change the target, its back
// button returns there; reached by going backward from that page, it leads to the menu.
TEST_F(PilotPages, LeadBackTheWayThePlayerCame) {
  enter();
  EXPECT_EQ(seen(), "menu");
  feedIlsa({recorder, blackBox});
  EXPECT_EQ(seen(), "feeding");
  click(feeding().buttonTarget);  // another one...
  EXPECT_EQ(seen(), "list");
  click(list().backButton);  // ...or not
  EXPECT_EQ(seen(), "feeding");
  // Leaving the list without confirming must change neither the target nor those picked for her.
  EXPECT_EQ(workshop().targetUID, ilsa);
  EXPECT_THAT(workshop().FeedingList, ElementsAre(recorder, blackBox));
  click(feeding().buttonBackward);
  EXPECT_EQ(seen(), "list");
  click(list().backButton);
  EXPECT_EQ(seen(), "menu");
  // 0 stands for no target. Back in the menu the choice is forgotten, so the next visit starts
  // afresh.
  EXPECT_EQ(workshop().targetUID, 0);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// The button is clicked without waiting, so the call to changePart() falls into the closing. It
// must be ignored, or a new page would open in a workshop that is about to vanish.
TEST_F(PilotPages, TakeNoTapsWhileTheWorkshopCloses) {
  enter();
  bool isBack = false;
  workshop().returnAction = [&] { isBack = true; };
  workshop().m_menuPart->buttonBackward->click();
  workshop().changePart(Page::TargetPart, false);
  EXPECT_EQ(seen(), "menu");
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // By then the return action has run, the panel is destroyed and the blocker is released. A
  // blocker left behind would freeze the screen that comes next.
  frames(30);
  EXPECT_TRUE(isBack);
  EXPECT_FALSE(UpgradePilotPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// The page works out experience, level, limit and price before anything is sent. The same feeding
// is then put to the newcomer's own server, and both results must agree.
TEST_F(PilotPages, ForetellWhatTheServerDoes) {
  enter();
  feedIlsa({recorder, blackBox});
  EXPECT_EQ(*feeding().EXPChange->text, "+2000");
  EXPECT_EQ(*feeding().oldLVLimit->text, "Lv. 5/30");
  // One point is lit and the next is not: this feeding raises the limit by one step, from 30 here
  // to the 35 expected below.
  EXPECT_EQ(*feeding().LimitSprite[0]->sprite, "upgrade_point_green");
  EXPECT_EQ(*feeding().LimitSprite[1]->sprite, "upgrade_point_black");
  // Copied before the request, because the server takes the price from this very account. The
  // difference afterwards is what the feeding cost.
  const int32_t money = newcomer.client.session->player().account->Money;
  const auto done = newcomer.client.ask<ResponseEnhancePilot>(
      RequestEnhacePilot{.UID = ilsa, .consumeUIDList = workshop().FeedingList});
  EXPECT_EQ(*feeding().newLVLimit->text, "Lv. " + std::to_string(done.result->LV) + "/35");
  EXPECT_EQ(*feeding().MoneyLabel->text,
            std::to_string(money - newcomer.client.session->player().account->Money));
}

// Each of them would make the server refuse all the others.
TEST_F(PilotPages, LetGoOfWhoeverMayNoLongerBeFed) {
  enter();
  feedIlsa({recorder, otherRecorder, order, blackBox});
  pilot(recorder)->lockCard = 1;
  // The last argument names the pilots who leave the store.
  DataManager::instance()->UpdatePilotInsList(newcomer.id, {}, {otherRecorder});
  workshop().changePart(Page::SelectedPart, false);
  slide();
  EXPECT_THAT(workshop().FeedingList, ElementsAre(order, blackBox));
  pilot(order)->lockCard = 1;
  click(list().confirmButton);
  EXPECT_THAT(workshop().FeedingList, ElementsAre(blackBox));
}

// The details replace the list for a while, and the picks and their sum of 1500 must survive that.
// Once the sale is answered, the sold ones leave the picks as well as the store, and the sum falls
// to 0.
TEST_F(PilotPages, ShowDetailsAndTheListAsItWas) {
  enter();
  click(workshop().m_menuPart->ButtonSell);
  list().onSelectClick(recorder);
  list().onSelectClick(otherRecorder);
  EXPECT_EQ(*list().SellMoneyNum->text, "1500");
  // The page takes its pilot from detailUID, so this is set before the change.
  workshop().detailUID = tomas;
  workshop().changePart(Page::DetailPart, false);
  slide();
  EXPECT_EQ(seen(), "details");
  click(UpgradePilotDetailPart::instance->ButtonBackward);
  EXPECT_EQ(seen(), "list");
  EXPECT_EQ(*list().SellMoneyNum->text, "1500");
  EXPECT_FALSE(BlockerScripts::isBlocking());

  SellPreviewPanel::asking.send(make<RequestSellPilot>({.sellUIDList = {recorder, otherRecorder}}));
  receive("ResponseSellPilot", ResponseSellPilot{.sellUIDList = {recorder, otherRecorder}});
  EXPECT_FALSE(pilot(otherRecorder));
  EXPECT_EQ(*list().SellMoneyNum->text, "0");
}

// A second tap must not go on from the list, which is back by then.
TEST_F(PilotPages, LeaveDetailsByOneStepHoweverQuicklyThePlayerTaps) {
  enter();
  click(workshop().m_menuPart->ButtonShow);
  choose({tomas});
  // Taken once, while the details are there. The second tap lands on the same spot, whatever lies
  // there by then.
  const engine::Vec2 back = pixelOf(UpgradePilotDetailPart::instance->ButtonBackward->object());
  // Each tap takes 12 frames, so the second one begins well within the 25 that a change of pages
  // is given. The taps go through the input instead of a button's click(), so they hit only what
  // can be touched at that moment.
  for (int i = 0; i < 2; ++i) {
    input.press(0, back);
    frames(2);
    input.release(0);
    frames(10);
  }
  slide();
  EXPECT_EQ(seen(), "list");
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// The pilot picked for the details is removed while the menu is open. Confirming without a new
// pick must then stay on the list and not open details for an id that is no longer in the store.
TEST_F(PilotPages, ForgetWhomThePlayerLookedAtOnceHeIsGone) {
  enter();
  click(workshop().m_menuPart->ButtonShow);
  choose({recorder});
  click(UpgradePilotDetailPart::instance->ButtonBackward);
  click(list().backButton);
  DataManager::instance()->UpdatePilotInsList(newcomer.id, {}, {recorder});
  click(workshop().m_menuPart->ButtonShow);
  click(list().confirmButton);
  EXPECT_EQ(seen(), "list") << "nobody is chosen";
}

// The player has been told that there is no answer, but the server has acted.
TEST_F(PilotPages, TakeInAnswersThatComeTooLate) {
  enter();
  feedIlsa({recorder, blackBox});
  // A copy, so that the pilot in the store keeps his old level until the reply arrives.
  auto grown = make<PilotInstance>(*pilot(ilsa));
  grown->LV = 6;
  // Nothing was asked, so no effect may start, but the contents still count: Ilsa's new level, and
  // the recorder leaving both the store and the picks.
  receive("ResponseEnhancePilot", ResponseEnhancePilot{.result = grown, .usedPilotsUID = {recorder}});
  EXPECT_EQ(seen(), "feeding");
  EXPECT_FALSE(pilot(recorder));
  EXPECT_THAT(workshop().FeedingList, ElementsAre(blackBox));
  EXPECT_EQ(*feeding().oldLVLimit->text, "Lv. 6/30");
  receive("ResponseSellPilot", ResponseSellPilot{.sellUIDList = {otherRecorder}});
  EXPECT_FALSE(pilot(otherRecorder));
  EXPECT_EQ(seen(), "feeding");
}

// While the question is open, the back key may close only the question. The page below must stay,
// with nothing sent.
TEST_F(PilotPages, TheBackKeyAnswersTheQuestionBeforeThePage) {
  enter();
  feedIlsa({recorder});
  click(feeding().buttonConfirm);
  ASSERT_TRUE(SellPreviewPanel::instance);
  // The key press is addressed to the workshop, not to the question, so the workshop has to pass
  // it on.
  KilnInternalAuto::commonOKCancelClick(workshop().object());
  slide();
  EXPECT_FALSE(SellPreviewPanel::instance);
  EXPECT_EQ(seen(), "feeding");
}

// As links from other screens do.
TEST_F(PilotPages, AreOpenedByName) {
  enter();
  workshop().object().send("startAction", engine::Json(static_cast<int32_t>(Action::sell)));
  workshop().object().send("openPage", engine::Json("SelectedPart"));
  slide();
  EXPECT_EQ(seen(), "list");
  EXPECT_TRUE(list().SellPart->isActive());
  click(list().backButton);
  EXPECT_EQ(seen(), "menu");
}

// The reply removes the fed pilot from the store at once, while the effect still has to show him.
// The level before the feeding must be kept too: the result page shows 5/30 beside 6/30 when the
// store knows only the latter.
TEST_F(PilotPages, PlayTheFeedingOfThoseWhoAreGone) {
  enter();
  feedIlsa({recorder});
  auto grown = make<PilotInstance>(*pilot(ilsa));
  grown->LV = 6;
  answerFeeding({.result = grown, .expGain = 500, .usedPilotsUID = {recorder}});
  EXPECT_EQ(seen(), "effect");
  EXPECT_FALSE(pilot(recorder)) << "the player may leave now";
  EXPECT_TRUE(workshop().m_effectPart->PilotBG.front()->object().isActive());
  workshop().m_effectPart->buttonStep->click();
  slide();
  EXPECT_EQ(seen(), "result");
  EXPECT_EQ(*workshop().m_resultPart->oldLVLimit->text, "Lv. 5/30");
  EXPECT_EQ(*workshop().m_resultPart->newLVLimit->text, "Lv. 6/30");
  EXPECT_TRUE(workshop().m_resultPart->LevelUp->isActive());
  click(workshop().m_resultPart->buttonBackward);
  EXPECT_EQ(seen(), "feeding");
  // Those who were fed are gone, so the page has to come back with nobody picked.
  EXPECT_TRUE(workshop().FeedingList.empty());
}

// Two replies that cannot be played in full. Without a result the player returns to the feeding
// page; with a pilotID that no table row has, the effect is passed over and the result page opens.
// In both cases input must be free again.
TEST_F(PilotPages, NeverLeaveThePlayerInTheEffect) {
  enter();
  feedIlsa({recorder});
  answerFeeding({.usedPilotsUID = {recorder}});
  slide();
  EXPECT_EQ(seen(), "feeding") << "there is no result";
  auto stranger = make<PilotInstance>(*pilot(ilsa));
  stranger->pilotID = 99999;
  answerFeeding({.result = stranger});
  EXPECT_EQ(seen(), "result") << "nobody knows him";
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// --- details ---

TEST_F(PilotPages, APilotIsLockedOnceTheServerSaysSo) {
  const auto page = UpgradePilotDetailPart::Create(*root->find("Camera"), ilsa);
  slide();
  const auto caption = [&] { return *page->lockButton->object().componentInChildren<engine::Label>()->text; };
  page->lockButton->click();
  NetworkManager::errorReplyEvent(1, "refused");
  EXPECT_EQ(pilot(ilsa)->lockCard, 0);
  EXPECT_EQ(caption(), "Lock");
  page->lockButton->click();
  auto locked = make<PilotInstance>(*pilot(ilsa));
  locked->lockCard = 1;
  receive("ResponseLockCard", ResponseLockCard{.pilotIns = locked});
  EXPECT_EQ(pilot(ilsa)->lockCard, 1);
  EXPECT_EQ(caption(), "Unlock");
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

// Opens the portrait twice and closes it once by a tap on the picture and once by the back key.
TEST_F(PilotPages, ThePortraitTakesTheScreenAndGivesItBack) {
  const auto page = UpgradePilotDetailPart::Create(*root->find("Camera"), ilsa);
  page->portrait->faceTexture->texture = engine::Texture::make(engine::Image(724, 1024), "her");
  slide();
  click(page->FaceButton);
  EXPECT_TRUE(page->portrait->isOpen());
  const auto zoom = [&] {
    return *page->portrait->ZoomButton->object().componentInChildren<engine::Label>()->text;
  };
  std::string seen;
  // The caption is read before each click, which gives 1x, 2x and 3x. The third click leads round
  // to 1x, read after the loop.
  for (int i = 0; i < 3; ++i) {
    seen += zoom() + " ";
    click(page->portrait->ZoomButton);
  }
  EXPECT_EQ(seen + zoom(), "1x 2x 3x 1x");
  frames(40);
  tap(page->portrait->faceTexture->object());
  slide();
  EXPECT_FALSE(page->portrait->isOpen());
  EXPECT_FALSE(page->portrait->faceTexture->object().isActive());
  click(page->FaceButton);
  EXPECT_TRUE(page->portrait->isOpen());
  input.backPressed.raise();
  slide();
  EXPECT_FALSE(page->portrait->isOpen());
  // A real tap reaches the lock button only if nothing lies over it. The blocker that follows
  // shows that the button has sent its request.
  tap(page->lockButton);
  EXPECT_TRUE(BlockerScripts::isBlocking()) << "the page's buttons are back";
}

// Holds for both values of isFixed. While the details are open, a second call gives nothing.
// returnTo() replaces the action handed over at the opening, so only "back " is heard and never
// "leaves".
TEST_F(PilotPages, ARewardLeadsToThePilotWhomItBrought) {
  const TICU reward(GiftRelatedStaticFunc::Pilot, pilot(ilsa)->pilotID, 1, ilsa);
  const bool onlyInforms[] = {false, true};
  for (const bool isFixed : onlyInforms) {
    const auto page = openRewardDetail(*root->find("Camera"), reward, hear("leaves"), isFixed);
    ASSERT_TRUE(page);
    EXPECT_FALSE(openRewardDetail(*root->find("Camera"), reward, {}, isFixed)) << "once";
    screens::returnTo(page, hear("back"));
    slide();
    click(UpgradePilotDetailPart::instance->ButtonBackward);
    EXPECT_EQ(taken(), "back ");
    EXPECT_FALSE(UpgradePilotDetailPart::instance);
  }
}

// The finger may still lie on it when another one has left the page.
TEST_F(PilotPages, WhatASkillDoesIsToldAsLongAsItsIconIsThere) {
  const auto icon = ButtonSkillIcon::Create(*root->find("Camera"));
  icon->Setup(pilotRow(ilsa)->Skill01ID, 1, true, 0, "");
  icon->onPress(true);
  EXPECT_TRUE(SkillDetailPanel::instance->object().isActive());
  icon->object().destroyNow();
  EXPECT_FALSE(SkillDetailPanel::instance->object().isActive());
}

// The button over the whole screen appears only after the picture has played. The tap then calls
// onAllFinish once and destroys the popup, which turns this reference false.
TEST_F(PilotPages, APictureStaysUntilItIsTapped) {
  const auto popup = PopupPilotPanel::Create(*root->find("Camera"))->setup(pilot(ilsa)->pilotID);
  popup->onAllFinish = hear("closed");
  EXPECT_TRUE(eventually([&] {
    frames(1);
    return popup->fullscreenBtn->isActive();
  }));
  slide();
  tap(popup->fullscreenBtn);
  EXPECT_EQ(taken(), "closed ");
  EXPECT_FALSE(popup);
}

// The details are opened on their own here, with no page behind them that could make way for the
// workshop, so the button leading there stays hidden.
TEST_F(PilotPages, TheWayToTheWorkshopNeedsWhoeverMakesWay) {
  const auto page = UpgradePilotDetailPart::Create(*root->find("Camera"), ilsa);
  EXPECT_FALSE(page->upLVButton->object().isActive());
}

}  // namespace
