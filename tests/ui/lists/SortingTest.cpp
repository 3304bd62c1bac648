/*
 * Checks how pilots, weapons and robots are sorted and filtered, from single criteria up to the
 * dialog in which the player chooses. Criteria read a value from a data row or from an owned
 * record; the latter only names its row by ID, so `store` has to be filled first. The dialog saves
 * a choice in the preferences under the list's name, and `SortedList::of` applies it from there.
 * Both the store and the preferences are shared, which is why the fixture sets them up anew for
 * each test.
 */
#include "data/store/DataManager.h"
#include "engine/system/Preferences.h"
#include "engine/ui/Grid.h"
#include "tests/ui/fixture.h"
#include "ui/lists/CommonSorter.h"
#include "ui/lists/OneFilter.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/lists/itemValues.h"
#include "wire/master/DSStuff.h"

using namespace engine;

namespace {

class Sorting : public UiTest {
 protected:
  Ref<DataManager> store = DataManager::instance();

  Sorting() {
    // A choice saved by an earlier test would otherwise filter these lists, too.
    preferences().removeAll();
    auto stuff = make<DSStuff>();
    // Names begin with different letters, as `order` shows just the first one. Two pilots share a
    // rarity and one number is no number, to have a tie and a text that cannot be read.
    const auto pilot = [&](int id, const char* number, const char* name, int rare, int cost, int nation) {
      stuff->PilotDSDataList.push_back(make<PilotDSData>({.ID = id,
                                                          .DisplayID = number,
                                                          .Name = name,
                                                          .Rare = rare,
                                                          .Cost = cost,
                                                          .Country = nation,
                                                          .Melee = 10 * id}));
    };
    pilot(1, "10", "Ada", 4, 9, 1);
    pilot(2, "9", "Cleo", 0, 10, 2);
    pilot(3, "none", "Bea", 4, 7, 0);
    stuff->WeaponDSDataList = {make<WeaponDSData>({.ID = 1, .Attack = 100, .AttackUP = 500}),
                               make<WeaponDSData>({.ID = 2, .Attack = 120, .AttackUP = 0})};
    store->UpdateStuffData(stuff);
  }
  // Sorts by one criterion with no filter; 1 means ascending and -1 descending.
  std::string order(CommonSorting::Criterion criterion, int order, const List<PilotDSData>& pilots) {
    std::string names;
    for (const auto& pilot : CommonSorting::SortAndFilterList(pilots, {{criterion, order}}, {}))
      names += pilot->Name[0];
    return names;
  }
  List<PilotDSData> pilots() const {
    const auto rows = store->GetPilotDataList();
    return {rows.begin(), rows.end()};
  }
};

TEST_F(Sorting, CriteriaReadRowsAndOwnedRecords) {
  // "none" comes before 9, and 9 before 10; compared as texts, "10" would precede "9".
  EXPECT_EQ(order(CommonSorter::DisplayIDSort, 1, pilots()), "BCA");  // numbers, not texts
  EXPECT_EQ(order(CommonSorter::RareSort, -1, pilots()), "ABC");      // equal ones stay as they were
  EXPECT_EQ(order(CommonSorter::NameSort, 1, pilots()), "ABC");
  EXPECT_EQ(order(CommonSorter::MeleeSort, -1, pilots()), "BCA");
  EXPECT_EQ(order(CommonSorter::TimeSort, -1, pilots()), "ACB");  // rows have none

  // Weapons 1 and 3 share a row but not a level, so their order shows whether the level is counted
  // in.
  const auto levels = [](CommonSorting::Criterion criterion) {
    const List<WeaponInstance> weapons{make<WeaponInstance>({.UID = 1, .weaponID = 1, .LV = 1}),
                                       make<WeaponInstance>({.UID = 2, .weaponID = 2, .LV = 1}),
                                       make<WeaponInstance>({.UID = 3, .weaponID = 1, .LV = 11})};
    std::string uids;
    for (const auto& weapon : CommonSorting::SortAndFilterList(weapons, {{criterion, -1}}, {}))
      uids += std::to_string(weapon->UID);
    return uids;
  };
  // At level 1 the second weapon leads with 120 against 100, but the growth up to level 11 lifts
  // the third above both.
  EXPECT_EQ(levels(CommonSorter::ATKSort), "321");
  // The first two are both at level 1 and keep their order.
  EXPECT_EQ(levels(CommonSorter::LVSort), "312");
}

TEST_F(Sorting, APilotTrainedAnewCostsLess) {
  // Untrained, Cleo costs 10 and Ada 9. Cleo has to come first, so two rounds of `ReinNum` must
  // take off more than 1. The third record has no row at all; it must not disturb the sorting, and
  // its place is left open.
  const List<PilotInstance> owned{make<PilotInstance>({.UID = 1, .pilotID = 1}),
                                  make<PilotInstance>({.UID = 2, .pilotID = 2, .ReinNum = 2}),
                                  make<PilotInstance>({.UID = 3, .pilotID = 99})};
  const auto sorted = CommonSorting::SortAndFilterList(owned, {{CommonSorter::CostSort, 1}}, {});
  EXPECT_LT(std::ranges::find(sorted, owned[1]), std::ranges::find(sorted, owned[0]));
}

TEST_F(Sorting, ASavedChoiceNamesWhatIsLeftOut) {
  const SortedList list{"usePilot", CommonSorting::CommonPilotSorting, CommonSorting::CommonPilotFilter};
  EXPECT_EQ(list.of(pilots()).size(), 3u);
  // "S" stands for rarity 4, so Ada and Bea go and Cleo stays. Names that match nothing, such as
  // "gone" and "unknown", must be passed over, for a saved choice can outlast the groups it
  // mentions.
  SortingSaver::saveSortPreference(
      "usePilot", {.allFilter = {make<SubFilterPrefer>({.name = "Rare", .subNodes = {"S", "gone"}}),
                                 make<SubFilterPrefer>({.name = "Loading", .subNodes = {"Light"}})},
                   .sortMethod = {"unknown", "Cost"},
                   .sortOrder = {1, -1}});
  const auto left = list.of(pilots());
  ASSERT_EQ(left.size(), 1u);
  EXPECT_EQ(left[0]->Name, "Cleo");
  // Text that cannot be parsed counts as no choice, so all three pilots are back.
  preferences().setText("usePilot_Sort_Filter_Prefer", "{broken");
  EXPECT_EQ(list.of(pilots()).size(), 3u);
  preferences().setText("targetModePilot_Sort_Filter_Prefer", "{}");
  SortingSaver::ClearAllSortPrefer();
  EXPECT_FALSE(preferences().has("usePilot_Sort_Filter_Prefer"));
  EXPECT_TRUE(preferences().has("targetModePilot_Sort_Filter_Prefer"));
}

TEST_F(Sorting, RobotsCountByWhatTheirPartsShare) {
  auto stuff = make<DSStuff>();
  // Parts 1 and 2 share a country and part 3 has another, while all have the same landform and
  // load. UIDs equal the row IDs, so a robot below can name its parts by either.
  for (int id : {1, 2, 3})
    stuff->RobotPartsDSDataList.push_back(make<RobotPartsDSData>(
        {.ID = id, .Country = id == 3 ? 2 : 1, .Landform = 2, .HP = id * 100, .WeaponLoad = 7}));
  store->UpdateStuffData(stuff);
  List<RobotPartsInstance> parts;
  for (int id : {1, 2, 3})
    parts.push_back(make<RobotPartsInstance>({.UID = id, .robotPartsID = id, .LV = 1}));
  store->UpdateRobotPartInsList(0, parts, {});
  // Finds a filter by its name and asks it for the robot's value. The -1 for a missing group
  // equals none of the expected values, so a renamed group fails the test.
  const auto valueOf = [](const char* group, RobotInstance robot) {
    for (const auto& filter : CommonSorting::CommonRobotFilter)
      if (filter.name == group) return *filter.realFilter(make<RobotInstance>(robot));
    return -1;
  };
  EXPECT_EQ(valueOf("Nation", {.robotPartsBodyUID = 1, .robotPartsHandUID = 2}), 1);
  // Countries 1 and 2 do not agree, so the robot belongs to neither and gets 0.
  EXPECT_EQ(valueOf("Nation", {.robotPartsBodyUID = 1, .robotPartsHandUID = 3}), 0);
  EXPECT_EQ(valueOf("LandForm", {.robotPartsBodyUID = 1, .robotPartsHandUID = 3}), 2);
  // A robot without parts still gets a value, here 1, and so falls into a group.
  EXPECT_EQ(valueOf("LandForm", {}), 1);
  EXPECT_EQ(valueOf("Loading", {}), 1);
  EXPECT_EQ(valueOf("Loading", {.robotPartsBodyUID = 1, .robotPartsHandUID = 3}), 2);
  EXPECT_EQ(*CommonSorter::RobotHPSort(make<RobotInstance>({.robotPartsBodyUID = 1, .robotPartsHandUID = 3}))
                 .number,
            400);
}

// --- the dialog ---

TEST_F(Sorting, TheDialogSavesWhatThePlayerChooses) {
  const SortedList list{"usePilot", CommonSorting::CommonPilotSorting, CommonSorting::CommonPilotFilter};
  // `ears` owns the handler, which has to be called once the choice is confirmed.
  const auto dialog = list.openDialog(*root, "[20058A02]", &ears, hear("changed"));
  frames(15);
  const auto rarity = dialog->filterGridObject->object().child(0).component<OneFilter>();
  tap(rarity->GridObject->child(5));  // S
  tap(dialog->ConfirmButton);
  frames(15);
  EXPECT_EQ(taken(), "changed ");
  EXPECT_FALSE(dialog);
  const auto saved = SortingSaver::loadSortPreference("usePilot");
  ASSERT_TRUE(saved);
  EXPECT_TRUE(Preferences().has("usePilot_Sort_Filter_Prefer"));  // on the disk, whatever ends the client
  // Both sorting levels are saved although the player touched neither; they stand at their
  // default.
  EXPECT_EQ(saved->sortMethod, (std::vector<Text>{"Time", "Time"}));
  ASSERT_EQ(saved->allFilter.size(), 1u);
  EXPECT_EQ(saved->allFilter[0]->subNodes, std::vector<Text>{"S"});
  // The S that was tapped is left out of the list, which leaves Cleo alone.
  EXPECT_EQ(list.of(pilots()).size(), 1u);

  const auto again = list.openDialog(*root, "[20058A02]");
  EXPECT_EQ(again->getSortPrefer().allFilter.size(), 1u);  // it opens as it was left
  // Clears the choice in the open dialog only. Nothing is saved until it is confirmed.
  again->DefButton->click();
  EXPECT_TRUE(again->getSortPrefer().allFilter[0]->subNodes.empty());
  again->offButton->click();
  EXPECT_EQ(again->getSortPrefer().allFilter.size(), 4u);
  // Leaving this way drops the four groups just switched off, so the saved choice still has its
  // single one.
  again->BackButton->click();
  frames(15);
  EXPECT_EQ(SortingSaver::loadSortPreference("usePilot")->allFilter.size(), 1u);
}

TEST_F(Sorting, TheDialogGoesWithWhoeverAsked) {
  const SortedList list{"robot", CommonSorting::CommonRobotSorting, CommonSorting::CommonRobotFilter};
  // The label does nothing here but own the dialog, as a screen's component would.
  const auto screen = Object::make("screen", root.get())->add<Label>();
  const auto first = list.openDialog(*root, "[20058A02]", screen.get(), hear("changed"));
  const auto second = list.openDialog(*root, "[20058A02]", screen.get(), hear("changed"));  // a double tap
  frames(15);
  EXPECT_FALSE(first);
  // The dialog hangs on the root and not under the screen, so it can only go because its owner
  // did.
  screen->object().destroy();
  frames(20);
  EXPECT_FALSE(second);
}

}  // namespace
