/*
 * Holds the tour's steps as a table, together with the small lookups its rows need. A row says
 * what is shown when the step is entered and what when its screen stands, how to find the control
 * to light, what a press does and which step follows. TutorialStep fetches a row by id and calls
 * its functions while the step runs, so panels, list rows and the player's items are looked up at
 * that moment and never stored. Where a row has its own `press`, that runs instead of a click on
 * the control.
 */
#include "tutorial/homeSteps.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "pilots/ButtonFeedingPilot.h"
#include "pilots/FeedingPilot.h"
#include "pilots/PilotMenuPart.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/UpgradePilotResult.h"
#include "pilots/UpgradeSelectPilot.h"
#include "quests/ButtonMission.h"
#include "quests/ButtonMissionTopic.h"
#include "quests/GoATKPart.h"
#include "quests/HelperPart.h"
#include "quests/MissionList.h"
#include "quests/MissionTopicList.h"
#include "quests/MissionTypePart.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/rules/AutoAssembly.h"
#include "robots/workshop/PartsMenuPart.h"
#include "robots/workshop/PartsProductionPart.h"
#include "robots/workshop/PartsResultPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "shop/draw/GachaPanel.h"
#include "teams/ButtonGroupPilot.h"
#include "teams/ButtonGroupUnit.h"
#include "teams/GroupPanel.h"
#include "teams/GroupPart.h"
#include "teams/GroupPilotPart.h"
#include "teams/GroupSelectPart.h"
#include "tutorial/TutorialManager.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/master/home.h"
#include "wire/master/quests.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/teams.h"
#include "wire/player/workshop.h"

#include <algorithm>

namespace {

using enum HomeStep::Shown;

// Ids by which `pilot` finds the player's own copies. `ilsa` is the one chosen for training in
// step 28, `flightRecorder` is what step 31 picks to feed, and `wren` is put into the team in step
// 38.
constexpr int32_t ilsa = 2100011, wren = 2100021, flightRecorder = 2300011;
// Counted from zero: `at(2)` in step 36 lights the third entry of the team's list.
constexpr int32_t thirdPlace = 2;

// Lets the rows name a button, a panel part or a list tile alike, since TutorialStep wants only
// the object to put its light on.
template <class T>
Ref<Object> at(const Ref<T>& component) {
  // If something on the way to the component throws, as when its panel is not there,
  // `TutorialStep::control` catches it and treats the control as missing. The rows therefore need
  // no checks of their own.
  return &component->object();
}

// These read the current instance on each call. A row that kept a panel instead could point to one
// from an earlier visit to the screen.
DataManager& store() { return *DataManager::instance(); }
MenuPanel& menu() { return *MenuPanel::instance; }
UpgradePartsPanel& workshop() { return *UpgradePartsPanel::instance; }
AssemblyPanel& garage() { return *AssemblyPanel::instance; }
UpgradePilotPanel& pilots() { return *UpgradePilotPanel::instance; }
GroupPanel& team() { return *GroupPanel::instance; }
MissionPanel& hub() { return *MissionPanel::instance; }

// Steps 10 and 34 share it. Both set `leaves`, so the words of the chapter that follows wait until
// the menu stands.
Ref<Object> homeButton() { return at(HomeStatus::instance->ButtonMenu); }

// --- what the player has ---

int64_t pilot(int32_t id) { return store().GetPilotInsList().first(&PilotInstance::pilotID, id)->UID; }

int32_t recipe() {
  // The same 3 that `chapters` in TutorialStep pairs with the first step of the production
  // chapter.
  constexpr int32_t making = 3;
  // The tables decide what is built, so the tile lit in step 6 and the request sent in step 8
  // speak of the same blueprint.
  return store().GetNewbieDSList().first(&NewbieDS::stepID, making)->bluePrintID;
}
// `recipe` is the id in the tables, while tiles and `onSelectClick` go by the UID of the item the
// player holds. This leads from the one to the other.
int64_t blueprint() { return store().GetItemInsList().first(&ItemInstance::ItemID, recipe())->UID; }

// The last one that stands in no team.
int64_t freeRobot() {
  // Zero stays when there is no robot, or when each one stands in a team.
  int64_t found = 0;
  // The loop does not stop at the first match, so a later robot replaces an earlier one. With
  // robots 5, 8 and 9 and only 5 in a team, it finds 8 and then 9, and 9 is the result.
  for (const auto& robot : store().GetRobotInsList())
    if (!store().GetTeamSlotList().first(&TeamSlot::robotID, robot->UID)) found = robot->UID;
  return found;
}

// --- where lists show it ---

Ref<Object> tileOf(const ChoicePage& page, int64_t uid) {
  // Tiles lie inside the rows of the list, hence the two loops. Only what hangs in the list at
  // this moment is searched, and since the light asks again and again, a tile that appears later
  // is still found.
  for (const auto& row : page.dragPanel->getAllChild())
    for (const auto& tile : row->object().componentsInChildren<ChoiceTile>())
      if (tile->uid() == uid) return at(tile);
  // Null means that nothing is lit. In step 6, which has no next button, `watch` lets this pass
  // for 4 seconds on an uncovered home screen and then calls `again`.
  return nullptr;
}

Ref<Object> rowOfFreeRobot() {
  // The robot is worked out anew here and again in the press of step 136, both times by
  // `freeRobot`, so the row that is lit and the robot that is chosen agree as long as the lists do
  // not change in between.
  for (const auto& row : team().m_selectPart->ListParent->componentsInChildren<ButtonAssemblyItem>())
    if (row->itemID == freeRobot()) return at(row);
  // The selection may not be filled yet when step 136 is entered; that step has no `onSet` and
  // shows its light only once the screen reports.
  return nullptr;
}

Ref<Object> cardOfWren() {
  // Cards are matched by the UID of the player's own copy, not by the id in the tables; `pilot`
  // makes the change.
  for (const auto& card : team().m_PilotPart->list->object().componentsInChildren<ButtonGroupPilot>())
    if (card->pilotUID == pilot(wren)) return at(card);
  return nullptr;
}

// First in the sorted order. The rows lit in steps 45 and 47, the cost lit in 46 and the click in
// 47 all start from here, so they cannot drift apart while the list stays as it is.
Ptr<QuestDSData> firstQuest() { return hub().m_list->sortedList.at(0); }

Ref<Object> rowOfFirstQuest() {
  for (const auto& row : hub().m_list->dragPanel->object().componentsInChildren<ButtonMission>())
    if (row->m_data == firstQuest()) return at(row);
  return nullptr;
}

Ref<Object> costOfFirstQuest() {  // with its plate
  // The label alone would give a light as narrow as its digits, so its parent is lit.
  return rowOfFirstQuest()->component<ButtonMission>()->APLabel->object().parent();
}

// --- presses that are more than a tap ---

// Where the player builds and feeds, the tour does not depend on what he has chosen there.
void build() {
  Debug::Log("bluePrintID:", recipe());
  // Taken before the request goes out, so that it shows the collection without the part that is
  // about to be made.
  GiftRelatedStaticFunc::MakeSnapShotOfCollection();
  // The blueprint comes from `recipe` and not from the panel's selection. `press` has begun its
  // wait by now, and CreatePartsOrWeaponEvent ends it.
  workshop().asking.send(make<RequestCreatePartsOrWeapon>({.bluePrintID = recipe()}));
}

void feed() {
  // Target and food are read from the panel, where the selections of steps 28 and 31 are made.
  // EnhancePilotEvent ends the wait that `press` has begun.
  SellPreviewPanel::asking.send(
      make<RequestEnhacePilot>({.UID = pilots().targetUID, .consumeUIDList = pilots().FeedingList}));
}

void setOut() {
  // The tutorial is left before the quest is confirmed. When all three calls have returned,
  // `press` still reports the last chapter, account step 8, through `StepFinished`.
  TutorialManager::Instance()->ExitTutorial();
  hub().m_GoATK->onConfirmClick();
  // This comes last, so a confirmation that throws is not reported as a completed tutorial;
  // `press` then goes to `again`.
  ZentraSDKManager::Instance()->TutorialCompletedReport();
}

// Numbers above 100 are halves of the step before them.
const HomeStep steps[] = {
    // A part is made.
    {.id = 1, .onSet = text | next, .inMenu = true},
    {.id = 2, .onSet = text | next, .inMenu = true},
    {.id = 3,
     .onSet = text | light,
     .button = "ButtonStep3",
     .control = [] { return at(menu().ButtonParts); },
     .inMenu = true,
     .leaves = true},
    {.id = 4,
     .onLate = text | light,
     .button = "ButtonStep4",
     .control = [] { return at(workshop().m_MenuPart->ButtonProduce); },
     .picturesFirst = true},
    {.id = 5, .onSet = text, .onLate = text},
    {.id = 6,
     .onSet = text | light,
     .button = "ButtonStep6",
     .control = [] { return tileOf(*workshop().m_selectPart, blueprint()); },
     .press = [] { workshop().m_selectPart->onSelectClick(blueprint()); }},
    {.id = 7,
     .onSet = text | light,
     .button = "ButtonStep7",
     .control = [] { return at(workshop().m_selectPart->confirmButton); }},
    {.id = 8,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep8",
     .control = [] { return at(workshop().m_ProductionPart->buttonConfirm); },
     .press = &build,
     .leaves = true,
     .ends = true},
    {.id = 9,
     .onSet = open,
     .onLate = text | light,
     .button = "ButtonStep9",
     .control = [] { return at(workshop().m_resultPart->buttonConfirm); },
     .isBright = true},
    {.id = 10,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep10",
     .control = &homeButton,
     .leaves = true},

    // A robot is put together.
    {.id = 11,
     .onSet = text | light,
     .onLate = text | light,
     .button = "ButtonStep11",
     .control = [] { return at(menu().ButtonAssemebly); },
     .inMenu = true,
     .leaves = true},
    {.id = 12,
     .onLate = text | light,
     .button = "ButtonStep12_2",
     .control = [] { return at(garage().m_assemblyUnit->ButtonCreate); },
     .picturesFirst = true},
    {.id = 13,
     .onSet = text,
     .onLate = text | next | light,
     .button = "ButtonStep13",
     .control = [] { return at(garage().m_UnitStatusPart->ButtonUp); }},
    {.id = 14,
     .onSet = text | light,
     .button = "ButtonStep14",
     .control = [] { return at(garage().m_UnitStatusPart->ButtoAuto); },
     .then = 16},
    {.id = 16,
     .onSet = text | light,
     .button = "ButtonStep16",
     .control = [] { return at(AutoAssembly::instance->ConfirmButton); }},
    {.id = 17,
     .onSet = text | light,
     .button = "ButtonStep17",
     .control = [] { return at(garage().m_UnitStatusPart->ButtonConfirm); },
     .then = 19,
     .ends = true,
     .isBright = true},
    {.id = 19,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep19",
     .control = [] { return at(garage().m_assemblyUnit->ButtonBackward); },
     .then = 21,
     .leaves = true},

    // Somebody is hired.
    {.id = 21, .onSet = text | next, .onLate = text | next, .inMenu = true},
    {.id = 22, .onSet = text | next, .inMenu = true},
    {.id = 23,
     .onSet = text | light,
     .button = "ButtonStep23",
     .control = [] { return at(menu().ButtonDraw); },
     .inMenu = true,
     .leaves = true},
    {.id = 24,
     .onLate = light,
     .button = "ButtonStep24",
     .control = [] { return at(GachaPanel::instance->OneDraw); },
     .press = [] { GachaPanel::instance->TutorialDraw(); },
     .leaves = true,
     .ends = true},
    {.id = 25,
     .onSet = open,
     .onLate = text | light,
     .button = "ButtonStep25",
     .control = [] { return at(GachaPanel::instance->BackButton); },
     .leaves = true},

    // A pilot is trained.
    {.id = 26,
     .onSet = text | light,
     .onLate = text | light,
     .button = "ButtonStep26",
     .control = [] { return at(menu().ButtonPolot); },
     .inMenu = true,
     .leaves = true},
    {.id = 27,
     .onLate = text | light,
     .button = "ButtonStep27",
     .control = [] { return at(pilots().m_menuPart->ButtonUpgrade); }},
    {.id = 28,
     .onSet = text | light,
     .button = "ButtonStep28_2",
     .control = [] { return tileOf(*pilots().m_selectPart, pilot(ilsa)); },
     .press = [] { pilots().m_selectPart->onSelectClick(pilot(ilsa)); },
     .picturesFirst = true},
    {.id = 29,
     .onSet = light,
     .button = "ButtonStep29",
     .control = [] { return at(pilots().m_selectPart->confirmButton); }},
    {.id = 30,
     .onLate = text | light,
     .button = "ButtonStep30",
     .control = [] { return at(pilots().m_FeedingPart->buttonFeed.at(0)); }},
    {.id = 31,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep31",
     .control = [] { return tileOf(*pilots().m_selectPart, pilot(flightRecorder)); },
     .press = [] { pilots().m_selectPart->onSelectClick(pilot(flightRecorder)); }},
    {.id = 32,
     .onSet = text | light,
     .button = "ButtonStep32",
     .control = [] { return at(pilots().m_selectPart->confirmButton); }},
    {.id = 33,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep33",
     .control = [] { return at(pilots().m_FeedingPart->buttonConfirm); },
     .press = &feed,
     .then = 134,
     .leaves = true,
     .ends = true},
    {.id = 134,
     .onSet = open,
     .onLate = text | light,
     .button = "ButtonStep34_1",
     .control = [] { return at(pilots().m_resultPart->buttonBackward); },
     .then = 34,
     .isBright = true},
    {.id = 34,
     .onSet = text | light,
     .onLate = text | light,
     .button = "ButtonStep34_2",
     .control = &homeButton,
     .leaves = true},

    // The new ones join the team.
    {.id = 35,
     .onSet = text | light,
     .onLate = text | light,
     .button = "ButtonStep35",
     .control = [] { return at(menu().ButtonGroup); },
     .inMenu = true,
     .leaves = true},
    {.id = 36,
     .onLate = text | light,
     .button = "ButtonStep36_2",
     .control = [] { return at(team().m_unitList.at(thirdPlace)->UnitButton); },
     .then = 136,
     .picturesFirst = true},
    {.id = 136,
     .onLate = text | light,
     .button = "ButtonStep36_3",
     .control = &rowOfFreeRobot,
     .press = [] { team().m_selectPart->onSelectClick(freeRobot()); },
     .then = 37},
    {.id = 37,
     .onSet = text | light,
     .onLate = text | light,
     .button = "ButtonStep37",
     .control = [] { return at(team().m_selectPart->ButtonConfirm); }},
    {.id = 38,
     .onSet = text | light,
     .button = "ButtonStep38_1",
     .control = &cardOfWren,
     .press = [] { team().m_PilotPart->onSelectClick(pilot(wren)); },
     .then = 138},
    {.id = 138,
     .onSet = text | light,
     .button = "ButtonStep38",
     .control = [] { return at(team().m_PilotPart->ButtonConfirm); },
     .then = 39},
    {.id = 39,
     .onSet = text,
     .onLate = text | light,
     .button = "ButtonStep39",
     .control = [] { return at(team().m_groupPart->ButtonConfirm); },
     .leaves = true,
     .ends = true,
     .isBright = true},

    // The first quest of his own.
    {.id = 40, .onSet = text | next, .onLate = text | next, .inMenu = true},
    {.id = 41, .onSet = text | next, .inMenu = true},
    {.id = 42,
     .onSet = text | light,
     .button = "ButtonStep42",
     .control = [] { return at(menu().ButtonMission); },
     .inMenu = true,
     .leaves = true},
    {.id = 43,
     .onLate = text | next | light,
     .button = "ButtonStep43",
     .control = [] { return at(hub().m_TypePart); }},
    {.id = 44,
     .onSet = text | light,
     .button = "ButtonStep44",
     .control = [] { return at(hub().m_topicList->topicList.at(0)); },
     .press = [] { hub().ShowMission(hub().m_topicList->topicList.at(0)->m_data->ID); }},
    {.id = 45, .onSet = text | next | light, .button = "ButtonStep45", .control = &rowOfFirstQuest},
    {.id = 46, .onSet = text | next | light, .button = "ButtonStep46", .control = &costOfFirstQuest},
    {.id = 47,
     .onSet = text | light,
     .button = "ButtonStep47",
     .control = &rowOfFirstQuest,
     .press = [] { hub().m_list->onMissionClick(firstQuest()->ID); }},
    {.id = 48, .onSet = text | next},
    {.id = 49,
     .onSet = text | light,
     .button = "ButtonStep49",
     .control = [] { return at(hub().m_Helper->ButtonSelf); }},
    {.id = 50, .onSet = text | next, .isBright = true},
    {.id = 51,
     .onSet = text | next | light,
     .button = "ButtonStep51",
     .control = [] { return at(hub().m_GoATK->ButtonAuto); }},
    {.id = 52,
     .onSet = text | light,
     .button = "ButtonStep52",
     .control = [] { return at(hub().m_GoATK->ButtonConfirm); },
     .press = &setOut,
     .then = 53,
     .ends = true}};

}  // namespace

// The search goes by id, so rows may stand in the order of play: 134 lies between 33 and 34, and
// 136 between 36 and 37. Where a row gives no `then`, `press` goes on to id + 1, so each way into
// and out of a half step must be written out, as in 36 to 136 to 37. A gap in the numbers needs
// the same: 14 names 16, and 17 names 19.
const HomeStep* findHomeStep(uint32_t id) {
  const auto found = std::ranges::find(steps, id, &HomeStep::id);
  // Null for a number without a row, such as 15, 18, 20 or 53; TutorialStep then shows nothing.
  // Otherwise the pointer leads into the constant table and stays valid, which lets TutorialStep
  // keep it in `step_` and lets `press` go on using the old row after the next step has been
  // entered.
  return found == std::end(steps) ? nullptr : found;
}
