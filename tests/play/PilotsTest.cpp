// A new player trains his first pilot, and takes her into battle as she is now.
#include "battle/flow/BattleBase.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "menu/MenuPanel.h"
#include "net/NetClient.h"
#include "pilots/ButtonUpgradePilot.h"
#include "pilots/UpgradeEffect.h"
#include "pilots/UpgradePilotPanel.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "tests/play/GameJourney.h"
#include "wire/player/inventory.h"
#include "wire/player/session.h"

namespace {

// Trains a pilot through the client's own panels, then checks the player's inventory and, in one
// test, the unit that goes into battle. The enumerators are compared with pilotID, while tiles and
// battle units are matched by the UID that pilot() looks up. Both tests share trainIlsa(), which
// returns once the last question is confirmed, so each test decides what becomes of the answer.
enum Kind : int32_t { ilsa = 2100011, recorder = 2300011, blackBox = 3002 };

class TrainedPilots : public GameJourney {
 protected:
  const std::string workshop = "UI Root (2D)/Camera/Upgrade Pilot Panel/";

  // Finds the first pilot of the kind in the client's list. The result is empty when he has none,
  // which the tests use to see that the fed one is gone; choose() needs one that is there.
  static Ptr<PilotInstance> pilot(Kind kind) {
    return DataManager::instance()->GetPilotInsList().first(&PilotInstance::pilotID, int32_t{kind});
  }
  void choose(std::initializer_list<Kind> kinds) {
    // Each kind has a wait of its own, because its tile may not be there or not take the press
    // yet. A tile is tried again until the press succeeds.
    for (const Kind kind : kinds)
      until(
          [uid = pilot(kind)->UID] {
            for (const auto& tile :
                 UpgradePilotPanel::instance->object().componentsInChildren<ButtonUpgradePilot>())
              if (tile->uid() == uid) return KilnInternalAuto::simButtonTrigger(&tile->object());
            return false;
          },
          "a pilot to choose");
    press(workshop + "Select/Right/Slide/Button Confirm");
  }
  void trainIlsa() {
    press("UI Root (2D)/Camera/Home Scene/Right/ButtonPolot");
    press(workshop + "Menu/Right/Slide/Feed");
    choose({ilsa});
    press(workshop + "Feeding/Right/Slide/Window/Slot 1");
    choose({recorder, blackBox});
    press(workshop + "Feeding/Right/Slide/Button Confirm");
    until(
        [] {
          const auto& preview = SellPreviewPanel::instance;
          return preview && KilnInternalAuto::simButtonTrigger(&preview->ButtonConfirm->object());
        },
        "the last question");
  }
};

TEST_F(TrainedPilots, AreFedAndFightWithTheirNewLevelAndRank) {
  // Fixed luck gives the same training in each run, so the level and rank below can be exact.
  server.luck.script = [] { return 0.5; };
  comeHome();
  trainIlsa();
  press(workshop + "Result/Top/Slide/Button Backward");
  EXPECT_EQ(asked("RequestEnhacePilot"), 1u);
  EXPECT_EQ(pilot(ilsa)->LV, 7);
  EXPECT_EQ(pilot(ilsa)->ReinNum, 1);
  EXPECT_FALSE(pilot(blackBox));

  press(workshop + "Feeding/Top/Slide/Button Backward");
  press(workshop + "Select/Top/Slide/Button Backward");
  press(workshop + "Menu/Top/Slide/Button Backward");
  until([] { return !UpgradePilotPanel::instance && MenuPanel::isShown(); }, "the way home");

  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  const Unit* hers = nullptr;
  for (const auto& unit : BattleBase::instance->units())
    if (unit && unit->unitInfo->pilotUID == pilot(ilsa)->UID) hers = unit.get();
  // Stops here when no unit carries her UID, since the next lines dereference it.
  ASSERT_TRUE(hers);
  EXPECT_EQ(hers->unitInfo->pilotLevel, 7);
  EXPECT_EQ(hers->unitInfo->pilotReinNum, 1);
}

// The client logs in again and asks once more.
TEST_F(TrainedPilots, AreFedOnceThoughTheAnswerIsLost) {
  server.luck.script = [] { return 0.5; };
  comeHome();
  server.faults.push_back({.request = "RequestEnhacePilot", .kind = devserver::Fault::lose});
  trainIlsa();
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  press(workshop + "Result/Top/Slide/Button Backward");
  // One request whose answer was lost and one repeated. Level 7, as after a single feeding, shows
  // that the second did not feed her again.
  EXPECT_EQ(asked("RequestEnhacePilot"), 2u);
  EXPECT_EQ(pilot(ilsa)->LV, 7);
  EXPECT_FALSE(pilot(blackBox));
}

}  // namespace
