/*
 * Checks which reminders reach the device and which are called off again. The fixture replaces the
 * two functions of RODORService that talk to the device by ones that write lines into a list, and
 * a test takes those lines out after each step. Some tests call the service directly. Others
 * change the data store and leave it to GameNotificationTrigger to turn the news into reminders,
 * for which its init has to come first.
 */
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "data/store/WarRules.h"
#include "device/reminders/GameNotificationTrigger.h"
#include "device/reminders/NotificatonService.h"
#include "device/reminders/RODORService.h"
#include "engine/system/Preferences.h"
#include "engine/text/deviceTime.h"
#include "tests/data/persist/fixture.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/war.h"
#include "wire/player/account.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The device's notification area, as lines.
class Reminders : public PersistTest {
 protected:
  engine::Engine engine{CONTENT_DIR};
  std::vector<std::string> area;
  int32_t lastID = 0;
  // Sets the edition for the test and keeps the one before, which the destructor puts back; one
  // test switches to an edition without notifications.
  const std::string formerLocation = std::exchange(Common::location, "EN");
  // The members are initialized before the constructor's body runs, so these two still hold the
  // real functions when it replaces them.
  const decltype(RODORService::scheduleNotification) schedule = RODORService::scheduleNotification;
  const decltype(RODORService::cancelNotification) cancel = RODORService::cancelNotification;

  Reminders() {
    // The numbers count up from 1 within a test and are what the service later gives back to call
    // a reminder off.
    RODORService::scheduleNotification = [this](int64_t seconds, auto&&...) {
      area.push_back(std::to_string(++lastID) + " in " + std::to_string(seconds));
      return lastID;
    };
    RODORService::cancelNotification = [this](int32_t id) { area.push_back("not " + std::to_string(id)); };
    engine::preferences().removeAll();
    service()->Init();
  }
  // The replacements refer to this fixture, and must not outlive it.
  ~Reminders() override {
    Common::location = formerLocation;
    RODORService::scheduleNotification = schedule;
    RODORService::cancelNotification = cancel;
  }
  static const Ref<NotificatonService>& service() { return NotificatonService::Instance(); }
  // Empties the list as well, so that an expectation sees just what has happened since the last
  // one.
  std::vector<std::string> taken() { return std::exchange(area, {}); }
};

TEST_F(Reminders, OneOfAKindIsDueAndAllCanBeCalledOffByTheNextRun) {
  service()->ScheduleLocalNotification(60, "full", "APRecover");
  // Parts of a second are cut off: 90.7 becomes 90.
  service()->ScheduleLocalNotification(90.7, "full", "PPRecover");
  // This one never reaches the device: it has no time left to wait, and one of its name is due
  // already, which stays as it was.
  service()->ScheduleLocalNotification(0, "late", "PPRecover");
  EXPECT_THAT(taken(), ElementsAre("1 in 60", "2 in 90"));
  service()->CancelNotifycationByName("APRecover");
  EXPECT_THAT(taken(), ElementsAre("not 1"));
  // Two minutes are more than the 90 seconds of the second reminder, so there is nothing left to
  // call off under its name.
  clock.advance(engine::TimeSpan(0, 2, 0));
  service()->CancelNotifycationByName("PPRecover");
  EXPECT_THAT(taken(), IsEmpty()) << "it has been shown";

  // The new instance knows the numbers from what the former one has stored, not from memory. It
  // calls off both, even though 1 was withdrawn and 2 shown before, and then forgets them.
  NotificatonService::UnInstatce();
  service()->Init();
  service()->CancelNotifycation();
  EXPECT_THAT(taken(), ElementsAre("not 1", "not 2"));
  service()->CancelNotifycation();
  EXPECT_THAT(taken(), IsEmpty());
}

TEST_F(Reminders, TheSwitchIsKeptAndTheEditionWithoutNotificationsHasNothingElse) {
  using Switch = Common::NotificationOnOff;
  EXPECT_EQ(service()->GLOBAL_NoticfationOnOff(), Switch::On);
  service()->setGLOBAL_NoticfationOnOff(Switch::Off);
  NotificatonService::UnInstatce();
  service()->Init();
  service()->InitEnableNotifaction();
  service()->ScheduleLocalNotification(60, "full", "APRecover");
  EXPECT_THAT(taken(), IsEmpty());

  // With the switch on again, the silence that follows is due to the edition alone.
  service()->SetEnableNotifation(true);
  Common::location = "jp";
  service()->ScheduleLocalNotification(60, "full", "APRecover");
  EXPECT_THAT(taken(), IsEmpty());
}

TEST_F(Reminders, EachTeamsReturnIsToldOnceAndWithdrawnWithItsExpedition) {
  const auto store = DataManager::instance();
  DataManager::SetServerTime(engine::utcNow().toUnixSeconds());
  store->OnRequestDataReply(0);
  GameNotificationTrigger::Instance()->init();
  const int64_t now = engine::utcNow().toUnixSeconds();
  // Status 1 is a team on its way; any team here returns the given number of seconds from now.
  const auto team = [&](int32_t number, int32_t seconds, int32_t status = 1) {
    return make<NormalExpeditionData>(
        {.UID = number, .FinishTime = now + seconds, .TeamID = number, .Status = status});
  };
  store->UpdateNormalSaveList(0, {team(1, 600), team(2, 900)}, {});
  // The second list brings team 3 alone, and must neither withdraw nor repeat the reminders of
  // teams 1 and 2.
  store->UpdateNormalSaveList(0, {team(3, 300)}, {});
  EXPECT_THAT(taken(), ElementsAre("1 in 600", "2 in 900", "3 in 300"));
  // Two ways for an expedition to end: number 1 is in the list of deleted ones, and number 2 comes
  // with another status.
  store->UpdateNormalSaveList(0, {team(2, 900, 2)}, {1});
  EXPECT_THAT(taken(), ElementsAre("not 1", "not 2"));

  service()->SetEnableNotifation(false);
  // What is called off by the switch is of no interest here, and is thrown away.
  taken();
  service()->SetEnableNotifation(true);
  // Team 3 is the one still away, and gets a new number. Contains leaves room for reminders of
  // other kinds.
  EXPECT_THAT(taken(), Contains("4 in 300"));
}

TEST_F(Reminders, ABookedSessionOfTheWarWakesThePlayer) {
  const auto store = DataManager::instance();
  clock.set(engine::DateTime(2026, 3, 10));  // 08:00 for the war
  DataManager::SetServerTime(engine::utcNow().toUnixSeconds());
  store->OnRequestDataReply(0);
  // The sessions are given in minutes of the war's day. 08:00 is minute 480, so 490 is 10 minutes
  // away, which makes the 600 seconds below.
  store->UpdateStrongholdBattleSession(make<ResponseSHCB_StrongholdBattleSession>({{470, 490, 510}}));
  GameNotificationTrigger::Instance()->init();
  const auto book = [&](int32_t warrior) {
    store->UpdateWarParticipantList(make<WarParticipantList>(
        {.warParticipantList = {make<WarParticipant>({warrior, engine::utcNow().toUnixSeconds() + 9000})}}));
  };
  book(WarRules::ExpeditionWarrior);
  EXPECT_THAT(taken(), IsEmpty());
  book(WarRules::secondStrongHoldWarrior);
  // The same booking may arrive twice, and must not lead to a second reminder.
  book(WarRules::secondStrongHoldWarrior);
  EXPECT_THAT(taken(), ElementsAre("1 in 600"));
}

}  // namespace
