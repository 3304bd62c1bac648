// A player who comes back after a week: much waits for him, and one thing comes after the other.
#include "device/reminders/RODORService.h"
#include "devserver/Commons.h"
#include "devserver/commons/Wars.h"
#include "menu/settings/SettingPanel.h"
#include "net/JSONPacketRouter.h"
#include "rewards/giftbox/LoginPrizePanel.h"
#include "rewards/giftbox/NewbiePrizePanel.h"
#include "rules/war/ExpeditionCommon.h"
#include "social/news/AnnouncementPanel.h"
#include "tests/play/GameJourney.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionResult.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "wire/battle/war.h"

using testing::HasSubstr;

namespace {

// Every test starts with team 1 away on an expedition. What a test changes outside its own objects
// is put back at the end.
class Arrival : public GameJourney {
 protected:
  const std::string edition = Common::location;
  const decltype(RODORService::scheduleNotification) schedule = RODORService::scheduleNotification;

  Arrival() {
    comeHome();
    NetClient::instance()->SendMsg(JSONPacketRouter::getPacketJSON(
        "RequestStartExpedition", engine::Json::object({{"expeditionID", 1}, {"TeamID", 1}})));
    // The start is confirmed by the server's answer, so a restart before that could find no team
    // away.
    until([] { return ExpeditionCommon::isTeamExpedtioning(1); }, "the team's start");
  }
  ~Arrival() override {
    Common::location = edition;
    // A test may have put in a function that refers to a list of its own, which later tests must
    // not call.
    RODORService::scheduleNotification = schedule;
  }
  // Closes one page of the greeting. RealShowingAction must still be set, which shows that the
  // page belongs to the chain and that the menu hasn't ended it early.
  template <class Panel>
  void close(Ref<engine::Button> Panel::*button) {
    until([] { return bool(Panel::instance); }, "the next page");
    EXPECT_TRUE(MenuPanel::RealShowingAction);
    // Held apart from Panel::instance, so that the wait watches this very panel until it is
    // destroyed.
    const Ref<Panel> panel = Panel::instance;
    pressButton((*panel).*button);
    until([&] { return !panel; }, "its end");
  }
};

// Everything that is to wait for him is prepared before restart(), because the new login is what
// gathers it. The order of the steps after it is the order that is tested.
TEST_F(Arrival, OneThingComesAfterTheOther) {
  server.war.campaign.choose(account()->UID, 1);
  server.accounts.commons().wars->formerWeek =
      make<WorldWarWeekInfo>({.currentWeek = 3, .frontierWarZone = 28, .baseWarZone = 6});
  clock.advance(engine::TimeSpan(7 * 24, 0, 0));
  readsNews = true;
  engine::preferences().remove("lastShow1DLVersion");
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);

  until([] { return bool(NewbiePrizePanel::instance); }, "the first week's prizes");
  pressButton(NewbiePrizePanel::instance->fullButton);
  close(&NewbiePrizePanel::getButton);
  close(&LoginPrizePanel::ButtonClose);
  close(&AnnouncementPanel::ButtonClose);
  EXPECT_THAT(answerSmallBox(), HasSubstr("friend points"));
  // The former week was given with currentWeek 3, and the box speaks of the week before that
  // number.
  EXPECT_THAT(answerSmallBox(), HasSubstr("Week 2 of the war"));

  // The menu is still there below the banner, and would lead elsewhere.
  until(
      [] {
        const auto banner = ExpeditionEndEffect::instance;
        if (!banner) return false;
        // Checked on every try for as long as the banner is there, and before its own button is
        // pressed, since that press may take it away.
        EXPECT_FALSE(KilnInternalAuto::simButtonTrigger(&MenuPanel::instance->ButtonDraw->object()));
        return banner->buttonQuit->isEnabled() &&
               KilnInternalAuto::simButtonTrigger(&banner->buttonQuit->object());
      },
      "the team's return");
  until([] { return bool(NorExpeditionResultPanel::instance); }, "its report");
  pressButton(NorExpeditionResultPanel::instance->result->CloseButton);
  // The chain is over when RealShowingAction is empty; the question about the download comes after
  // it.
  until([] { return MenuPanel::isShown() && !MenuPanel::RealShowingAction; }, "home");
  EXPECT_THAT(answerSmallBox(), HasSubstr("all pictures and sounds"));
  until([] { return bool(SettingPanel::instance); }, "the settings, where he can download it");
}

TEST_F(Arrival, TheDataAreComparedAgainAfterALostAnswer) {
  // Leaving the menu and coming back is what makes the client compare its data.
  const auto come = [] { MenuPanel::HidePanel([] { MenuPanel::ShowPanel(); }); };
  until([] { return !MenuPanel::RealShowingAction; }, "the end of the greeting");
  for (int frames = 0; frames < 100; ++frames) frame();
  server.faults.push_back({.request = "UpdateDSDataRequest", .kind = devserver::Fault::drop});
  come();
  until([this] { return server.faults.empty(); }, "the request");
  // Counted after the dropped request, so that this one can't pass for the second.
  const size_t before = asked("UpdateDSDataRequest");
  // Thirty-one seconds in steps of one, with the sockets served before each, so that the client
  // gives the lost answer up.
  for (int seconds = 0; seconds < 31; ++seconds) sockets.poll(), engine->step(1);
  come();
  until([&] { return asked("UpdateDSDataRequest") > before; }, "the next one");
}

// Each login calls all reminders off, before the client has the tables from which it knows the new ones.
TEST_F(Arrival, HeIsStillRemindedOfTheTeamThatIsAway) {
  std::vector<std::string> reminders;
  // Keeps the text and takes whatever other arguments follow; the 1 stands for the ID of a
  // reminder.
  RODORService::scheduleNotification = [&](int64_t, const std::string&, const std::string& text, auto&&...) {
    reminders.push_back(text);
    return 1;
  };
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Perpare);
  // Changed on the way, after the login but before home, where the reminders are expected to be
  // set again.
  Common::location = "EN";  // whose devices have a place for them
  reach(Scenes::Home);
  EXPECT_THAT(reminders, testing::Contains(HasSubstr("Team 1 is back")));
}

}  // namespace
