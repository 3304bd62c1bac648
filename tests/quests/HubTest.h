// The quest hub over the tables of the development server, at noon of a Saturday in Tokyo, for a player who
// has won nothing yet.
#pragma once

#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "quests/MissionPanel.h"
#include "tests/devserver/fixture.h"
#include "tests/ui/fixture.h"
#include "wire/master/DSStuff.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"

// Prepares a store, a fixed clock and a camera for the quest hub, and offers the steps that tests
// take through it. win puts a quest into the player's history, open replaces the hub by a new one,
// and press clicks a button and lets the screen settle. row and goBack work on
// MissionPanel::instance, so a hub must be open before they are called.
class HubTest : public UiTest {
 protected:
  static constexpr int64_t ownUID = 7;
  // Given in UTC: 3:00 there is 12:00 in Tokyo, nine hours ahead.
  engine::ManualClock clock{engine::DateTime(2024, 6, 1, 3, 0, 0), "Asia/Tokyo"};
  const devserver::World world = devserver::testWorld();
  Ref<DataManager> store = DataManager::instance();

  HubTest() {
    root->find("Camera")->component<engine::Camera>()->near = -1000;  // screens stand where it does
    store->UpdateStuffData(make<DSStuff>(world.tables()));
    store->UpdateAccountData(make<AccountData>({.UID = ownUID, .LV = 1}));
    store->UpdateAccountCalcAttri(make<AccountCalcAttri>({.APMax = 40}));
  }

  // With a flag of 0 the quest is in the history but does not count as cleared.
  void win(int32_t quest, int32_t flag = 1, int32_t type = 0) {
    const auto row = make<QuestHistory>(
        {.UID = quest, .questID = quest, .ownerUID = ownUID, .questType = type, .rewardFlag = flag});
    store->UpdateQuestHistoryList(ownUID, {row});
  }

  MissionPanel& open(int32_t quest = 0, bool isPilotQuest = false, bool intoQuest = true) {
    // Removed at once and not at the end of a frame, so two hubs never stand side by side.
    // References into the former hub end here.
    if (MissionPanel::instance) MissionPanel::instance->object().destroyNow();
    const auto hub = MissionPanel::Create(*root->find("Camera"), quest, isPilotQuest, intoQuest);
    frames(25);
    return *hub;
  }
  static Object& row(const std::string& list, int index) {
    return *MissionPanel::instance->object().find(list + "/View/Rows/item" + std::to_string(index));
  }
  void press(const Object& button) {
    button.component<engine::Button>()->click();
    frames(25);
  }
  void goBack() { press(MissionPanel::instance->Buttonback->object()); }
  static constexpr auto chapters = "Topics/Slide/chapters", quests = "Quests/List/dragPanel";
};
