// A new player follows what is lit, whatever happens on the way.
#include "data/persist/Credentials.h"
#include "devserver/lessons.h"
#include "menu/MenuPanel.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/DrawHanashiiPanel.h"
#include "rewards/model/ItemGotPanel.h"
#include "rules/robots/robotSlots.h"
#include "shop/draw/GachaPanel.h"
#include "tests/play/GameJourney.h"
#include "tutorial/PanelTutorialChangeName.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialStep.h"
#include "winQuest.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

using devserver::Fault;

// Plays a beginner as a polling loop: a wait asks whether its goal is reached, and if not, goOn
// makes one tap and the wait asks again. The account's newbieStep tells the chapter, and the name
// of the lit object tells the place within it. beginWith puts a new account at a chosen step.
// Tests queue faults on the server, log out or kill the client, and then expect the same loop to
// lead on to the player's own quest.
class TutorialAtHome : public GameJourney {
 protected:
  const std::string layer = "TutorialUIRoot/Camera/";

  // The greeting has to be in place before the login that creates the account. The step is written
  // after beginLessons, so it is the one that counts. It stays in place for later accounts of the
  // same server, which then begin at this step too.
  void beginWith(int32_t step) {
    server.accounts.greet = [this, step](devserver::Player& player) {
      player.lastDay = server.utcNow().toUnixSeconds();
      devserver::beginLessons(player);
      player.account->newbieStep = step;
    };
    open();
    agreeAndLogIn();
  }
  // Without an account it gives -1, which lies below all steps, so a wait for a step cannot end
  // before the login.
  static int32_t step() { return account() ? account()->newbieStep : -1; }
  static bool tap(const std::string& path) { return KilnInternalAuto::ClickIfExist(path); }
  // The button is passed as a pointer to a member, so the caller can name it while no such panel
  // stands; it is looked up after the panel has been tested.
  template <class Panel, class Button>
  static bool tapOn(const Ref<Panel>& panel, Button Panel::*button) {
    return panel && KilnInternalAuto::simButtonTrigger(&((*panel).*button)->object());
  }
  // Empty while there is no tour or it lights nothing, so it can be compared at any moment.
  static std::string lit() {
    return TutorialStep::instance && TutorialStep::instance->light ? TutorialStep::instance->light->name()
                                                                   : "";
  }
  // What a beginner does who taps whatever there is to tap.
  void goOn() {
    // The chain stops at the first tap that is taken, so one call makes at most one such step. The
    // button for the next words comes before the lit object, hence a beginner reads on first.
    // Error boxes are confirmed here too, which lets the same loop pass refusals and lost
    // connections.
    if (tap(layer + "Panel/Tutorial/Text Box/Next") || tap(layer + "Battle Tutorial Panel/Over/Exit") ||
        tap(layer + "Panel/Tutorial/" + lit()) || tap("riftborns_draw/Ring/Touch") ||
        tapOn(AniDrawResultPanel::instance, &AniDrawResultPanel::fullscreenBtn) ||
        tapOn(DrawHanashiiPanel::instance, &DrawHanashiiPanel::fullscreenBtn) ||
        tapOn(ItemGotPanel::instance, &ItemGotPanel::ConfirmButton) ||
        tapOn(MessageBoxPanel::instance, &MessageBoxPanel::ButtonConfirm) ||
        tapOn(SimpleMessageBoxPanel::instance, &SimpleMessageBoxPanel::ButtonOK))
      return;
    passGreetings();
  }
  // Whatever is not lit, and a drag across it all.
  void meddle() {
    // What lies below the tutorial's root may be tapped; every other button has to turn the tap
    // down. The message names the button and the place in the lessons where one gave way.
    const Object* tutorial = engine->world.find("TutorialUIRoot").get();
    for (const auto& button : engine->world.findComponents<engine::Button>()) {
      // The list was made before the taps, so an entry may have become empty meanwhile.
      if (!button || button->object().isWithin(*tutorial)) continue;
      EXPECT_FALSE(KilnInternalAuto::simButtonTrigger(&button->object()))
          << button->name() << " at " << lit();
    }
    // A frame follows the press and another the move, so the drag is seen as three states and not
    // as one.
    auto& input = engine::module<engine::Input>();
    input.press(engine::Input::mouse, {300, 300});
    frame();
    input.move(engine::Input::mouse, {900, 100});
    frame();
    input.release(engine::Input::mouse);
  }
  void followTo(const std::string& button) {
    // The goal is looked at before the tap, so the button that is waited for is still untouched
    // when the wait ends. The comma makes the tap and then says that it is not done yet.
    until([&] { return lit() == button || (goOn(), false); }, button);
  }
  void followToStep(int32_t last) {
    // At least, not exactly: the step may have gone past the number between two looks.
    until([&] { return step() >= last || (goOn(), false); }, "step " + std::to_string(last));
  }
  void followToOwnQuest() {
    // Waiting for one chapter after the other gives each wait a name of its own, so a standstill
    // is reported with its step. From step 3 it waits for 4 to 8; from step 9 the loop has nothing
    // to do.
    for (int32_t chapter = step() + 1; chapter < 9; ++chapter) followToStep(chapter);
    until([&] { return GameManager::CurrentScene() == Scenes::Battle || (goOn(), false); }, "his own quest");
    // The quest is read from the server's own record of the player, not from what the client
    // believes.
    EXPECT_EQ(server.accounts.find(account()->UID)->quest->start->quest_id, 1001);
  }
};

TEST_F(TutorialAtHome, LeadsThroughAllScreensToTheFirstQuest) {
  beginWith(3);
  std::string last;
  for (int32_t next = 4; next <= 9; ++next)
    until(
        [&] {
          const auto& tour = TutorialStep::instance;
          // New means lit and not yet meddled with. The name is taken over below only when nothing
          // covers the screen; under a cover it stays new and is tried again with the next look.
          const bool isNew = tour && tour->light && tour->light->isActive() && lit() != last;
          if (isNew && !isCovered()) last = lit(), meddle();
          if (isNew && tour->DesBox->isActive()) {
            frame();
            const auto lit = engine::boundsOf(tour->light->object(), tour->object());
            const auto words = engine::boundsOf(*tour->DesBox, tour->object());
            // Two rectangles are apart if one lies wholly to the right, left, above or below the
            // other. Touching edges pass: a light that ends at x 200 and words that begin at 200
            // do not overlap.
            EXPECT_TRUE(words->x >= lit->right() || words->right() <= lit->x || words->y >= lit->top() ||
                        words->top() <= lit->y)
                << "Vave's words lie over " << last;
          }
          // The price has to be read here, while the draw's screen stands; the goOn below may tap
          // the button.
          if (isNew && last == "ButtonStep24") {
            EXPECT_EQ(*GachaPanel::instance->OneDraw->PriceCaption->text, "0") << "Vave says that it is free";
          }
          return step() >= next || (goOn(), false);
        },
        "step " + std::to_string(next));
  followToOwnQuest();
  EXPECT_TRUE(TutorialManager::instance->isFinished);
  // The third place of the first team, counted from 0, has to end up with both a robot and a
  // pilot.
  for (const auto& place : DataManager::instance()->GetTeamSlotList())
    if (place->teamNumber == 1 && place->teamIndex == 2) {
      EXPECT_TRUE(place->robotID && place->pilotUID);
    }
  const auto robots = DataManager::instance()->GetRobotInsList();
  EXPECT_EQ(robots.size(), 4u);
  const auto hasBuiltPart = [](const Ptr<RobotInstance>& robot) {
    // The slots are pointers to members that hold part UIDs. One without a matching part gives
    // null and counts as no.
    return std::ranges::any_of(robotPartSlots, [&](const auto slot) {
      const auto part =
          DataManager::instance()->GetRobotPartInsList().first(&RobotPartsInstance::UID, (*robot).*slot);
      // Integer division keeps the leading digits: 1100 to 1199 give 11, and 1200 gives 12.
      return part && part->robotPartsID / 100 == 11;  // of the blueprint
    });
  };
  EXPECT_TRUE(std::ranges::any_of(robots, hasBuiltPart)) << "what he has made stays in the store";
  const auto trained = DataManager::instance()->GetPilotInsList().first(&PilotInstance::pilotID, 2100011);
  EXPECT_EQ(trained->LV, 6) << "nobody sees what the training was for";
}

TEST_F(TutorialAtHome, ATapOnWhatItPointsAtLeadsOn) {
  beginWith(4);
  followTo("ButtonStep13");
  // Taps the lit object and nothing else. With goOn the button for the next words would be tapped
  // first, and the test would pass even if the object did nothing.
  until([&] { return lit() == "ButtonStep14" || (tap(layer + "Panel/Tutorial/ButtonStep13"), false); },
        "the next words");
}

// What he had done of the chapter is done again, with what the server gives him for it.
TEST_F(TutorialAtHome, BeginsTheChapterAnewAfterTheClientWasKilled) {
  for (const char* last :
       {"ButtonStep7", "ButtonStep17", "ButtonStep24", "ButtonStep33", "ButtonStep39", "ButtonStep52"}) {
    // One account goes through all the rounds: the first makes it, and the later ones go on from
    // where the restart has left it.
    if (std::string(last) == "ButtonStep7") beginWith(3);
    followTo(last);
    const int32_t before = step();
    restart();
    press(title + "buttonTouch");
    until([&] { return MenuPanel::isShown() && !isCovered(); }, "home");
    // A chapter that was broken off is not counted, and one that was finished before is not lost.
    EXPECT_EQ(step(), before) << last;
  }
  followToOwnQuest();
}

TEST_F(TutorialAtHome, GoesOnWhenTheConnectionIsLost) {
  // Each kind gets a beginner of his own, with all its faults queued at once; a fault is gone when
  // its request has met it. The list follows the lessons from the first built part to the start of
  // the quest.
  for (const Fault::Kind kind : {Fault::cut, Fault::lose}) {
    for (const char* request :
         {"RequestCreatePartsOrWeapon", "RequestAssignRobot", "RequestPurchase", "RequestEnhacePilot",
          "RequestAssignTeam", "RequestNewbieStepInc", "RequestStartQuest"})
      server.faults.push_back({.request = request, .kind = kind});
    beginWith(3);
    followToOwnQuest();
  }
}

TEST_F(TutorialAtHome, GoesOnWhenARequestIsNeverHeard) {
  // With a dropped request the connection stands, so no failure tells of it; the client has to
  // notice the silence by itself.
  for (const char* request : {"RequestCreatePartsOrWeapon", "RequestEnhacePilot", "RequestAssignTeam"})
    server.faults.push_back({.request = request, .kind = Fault::drop});
  beginWith(3);
  followToOwnQuest();
}

// The report of a chapter has been heard, but what the server gave for the next one got lost with its answer.
TEST_F(TutorialAtHome, GetsAgainWhatWasLostOnTheWay) {
  server.faults.push_back({.request = "RequestNewbieStepInc", .kind = Fault::lose});
  beginWith(6);
  followToOwnQuest();
}

TEST_F(TutorialAtHome, GoesOnWhenTheServerRefuses) {
  // The report of a step and the start of the quest are left out, because there a refusal lets the
  // player go; NobodyStaysBetweenTwoScenes covers those.
  for (const char* request : {"RequestCreatePartsOrWeapon", "RequestAssignRobot", "RequestPurchase",
                              "RequestEnhacePilot", "RequestAssignTeam"})
    server.faults.push_back({.request = request, .kind = Fault::refuse, .refusal = {1, "Not today."}});
  beginWith(3);
  followToOwnQuest();
}

// In the middle of a chapter he logs out, and somebody else plays on this device.
TEST_F(TutorialAtHome, AnotherAccountHasLessonsOfItsOwn) {
  beginWith(3);
  followTo("ButtonStep16");
  GameMain::Logout(nullptr, true);
  // The second account is made on the same server by a small client, and its credentials are
  // stored in place of this device's. This happens before the title is reached, so the next login
  // there uses them.
  devserver::TinyClient elsewhere(server);
  const auto other = elsewhere.ask<AccountData>(RequestJPLogin{.loginName = "another device"});
  EXPECT_TRUE((Credentials{other.loginName, other.password}.store()));
  reach(Scenes::Title);
  // The lessons' layer has to go with the account; otherwise it would lie over the title and take
  // the taps.
  EXPECT_FALSE(engine->world.find("TutorialUIRoot"));
  press(title + "buttonTouch");
  // The greeting of beginWith has served this account too, so it starts at step 3 and its first
  // light is ButtonStep3, not the place where the former player stopped.
  followTo("ButtonStep3");
  EXPECT_EQ(account()->UID, other.UID);
  followToStep(4);
}

// The second time in a row he is let go; with the next login it is tried again.
TEST_F(TutorialAtHome, LetsGoWhomItCannotHelp) {
  beginWith(5);
  followTo("ButtonStep23");
  // The first call leads back, and the same button has to be reached once more. The second call
  // ends the lessons.
  TutorialStep::instance->again();
  followTo("ButtonStep23");
  TutorialStep::instance->again();
  EXPECT_TRUE(TutorialManager::instance->isFinished);
  // The menu button lies outside the tutorial, where meddle finds the taps refused during the
  // lessons. That it takes one now shows that he is free.
  until([] { return MenuPanel::isShown() && tap("UI Root (2D)/Camera/Home Scene/Right/ButtonParts"); },
        "a free menu");
  restart();
  press(title + "buttonTouch");
  // To be let go does not finish the chapter: step 5 is played again after the login, and this
  // time leads to 6.
  followToStep(6);
}

// A tap has opened nothing, and nobody will say that a screen stands.
TEST_F(TutorialAtHome, ComesBackFromAScreenThatNeverOpens) {
  beginWith(3);
  followTo("ButtonStep3");
  // Moves the tour on by hand without the tap that opens the screen. It has to find its way back
  // before ButtonStep6 can be lit.
  TutorialStep::instance->setStep(4);
  followTo("ButtonStep6");
}

TEST_F(TutorialAtHome, AStepCountsOnce) {
  beginWith(4);
  followTo("ButtonStep11");
  // From step 4 the first report leads to 5, the second one of 4 is out of date and counts for
  // nothing, and that of 5 leads to 6. If the double counted, the step would come to 7.
  for (const int32_t done : {4, 4, 5}) TutorialManager::instance->StepFinished(done);
  until([] { return step() == 6; }, "the last of them");
  // Gives a surplus report sixty frames to arrive before the step is looked at again.
  for (int i = 0; i < 60; ++i) frame();
  EXPECT_EQ(step(), 6);
}

// His battle does not begin, or does not count, and he is let go. Or the server does not know it when it
// ends: then it begins anew.
TEST_F(TutorialAtHome, NobodyStaysBetweenTwoScenes) {
  // First part: step 1 leads straight from the login into a battle, so a refused start must not
  // leave him between title and home.
  server.faults.push_back(
      {.request = "RequestStartQuest", .kind = Fault::refuse, .refusal = {1, "Not today."}});
  beginWith(1);
  answerBox();
  reach(Scenes::Home);
  until([] { return MenuPanel::isShown() && !isCovered(); }, "a free menu");

  server.faults.push_back(
      {.request = "RequestNewbieStepInc", .kind = Fault::refuse, .refusal = {1, "Not today."}});
  // The restart logs in anew, which makes the client try the lesson again. This time the battle
  // begins, but the report after it is refused.
  restart();
  press(title + "buttonTouch");
  until([] { return GameManager::CurrentScene() == Scenes::Battle && !isCovered(); }, "the battle");
  winQuest(1);
  answerBox();
  reach(Scenes::Home);
  until([] { return MenuPanel::isShown() && !isCovered(); }, "a free menu after it");

  server.faults.push_back(
      {.request = "RequestEndQuest", .kind = Fault::refuse, .refusal = {806, "No battle."}});
  restart();
  press(title + "buttonTouch");
  // In the first round the end of the battle is refused, so the step is still 1 when the battle
  // stands again. The second end finds no fault in the queue and leads to step 2.
  for (int i = 0; i < 2; ++i) {
    until([] { return GameManager::CurrentScene() == Scenes::Battle && !isCovered(); }, "the battle");
    EXPECT_EQ(step(), 1);
    winQuest(1);
    // Without this wait the next round could take the battle that is just ending for the new one.
    until([] { return GameManager::CurrentScene() != Scenes::Battle; }, "its end");
  }
  until([] { return step() == 2; }, "the second lesson");
}

// Other answers arrive after the report has left, so nobody looks whether the connection still stands.
TEST_F(TutorialAtHome, SoonMissesTheAnswerThatLeadsOn) {
  server.faults.push_back({.request = "RequestNewbieStepInc", .kind = Fault::cut});
  beginWith(1);
  until([] { return GameManager::CurrentScene() == Scenes::Battle && !isCovered(); }, "the battle");
  winQuest(1);
  // The queue is empty once the report has met its fault, so the time is taken from that moment.
  until([&] { return server.faults.empty(); }, "the lost report");
  const double lost = engine->clock.realTime();
  answerBox();
  // The box is the first thing that tells him of the loss, so the difference is the time he has
  // waited for it. Real time is measured because he sits through it even if game time stands.
  EXPECT_LT(engine->clock.realTime() - lost, 10) << "seconds behind a cover";
  until([] { return step() == 2; }, "the second lesson");
}

TEST_F(TutorialAtHome, ANameIsAskedForUntilTheServerTakesIt) {
  beginWith(0);
  reach(Scenes::Openning);
  press("UI Root (2D)/Camera/Opening/Over all/skipButton");
  reach(Scenes::Tutorial);
  const std::string panel = layer + "Change Name Panel/Window/";
  press(panel + "Button Confirm");  // an empty one
  answerBox();
  EXPECT_EQ(said, "Please enter a name.");

  // Closing the window leads back to the title without a name. The step is still 0, so the opening
  // plays again and is skipped a second time.
  press(panel + "Button close");
  reach(Scenes::Title);
  EXPECT_FALSE(engine->world.find("TutorialUIRoot"));
  press(title + "buttonTouch");
  press("UI Root (2D)/Camera/Opening/Over all/skipButton");
  reach(Scenes::Tutorial);
  until([&] { return tap(panel + "Input"); }, "the name entry");
  PanelTutorialChangeName::instance->inputName->text = "Ada";
  press(panel + "Button Confirm");
  // The step moves on when the name has been taken, so it is waited for before the name is
  // compared.
  until([] { return step() == 1; }, "the first lesson");
  EXPECT_EQ(account()->nickName, "Ada");
  reach(Scenes::Battle);
}

// From his name through both battles, all screens and the first quest of his own, back home.
TEST_F(TutorialAtHome, OneStepLeadsToTheNext) {
  beginWith(0);
  const std::string panel = layer + "Change Name Panel/Window/";
  until([&] { return tap("UI Root (2D)/Camera/Opening/Over all/skipButton"); }, "the end of the opening");
  until([&] { return tap(panel + "Input"); }, "the name entry");
  PanelTutorialChangeName::instance->inputName->text = "Ada";
  press(panel + "Button Confirm");
  for (const int32_t lesson : {1, 2}) {
    // Step, scene and cover are asked together: after the first victory the old battle may still
    // stand while the step is already 2.
    until([=] { return step() == lesson && GameManager::CurrentScene() == Scenes::Battle && !isCovered(); },
          "battle " + std::to_string(lesson));
    winQuest(1);
    until([=] { return step() == lesson + 1; }, "its end");
  }
  reach(Scenes::Home);
  followToOwnQuest();
  until([] { return !isCovered(); }, "the battle's preparation");
  winQuest(1);
  reach(Scenes::Result);
  // His own quest adds no step; 9 was reached on the way to it.
  EXPECT_EQ(step(), 9);
}
