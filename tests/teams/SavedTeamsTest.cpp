// Teams that are kept by name, as the server answers.
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "teams/TeamSLPanel.h"
#include "tests/net/NetTest.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SavedSetRow.h"
#include "ui/panels/SavedSets.h"
#include "ui/panels/SimpleInputBox.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/teams.h"

namespace {

// Tests drive the dialog by clicks, read what it sends from the peer's socket, and raise the
// server's answer as an event. Saved teams go straight into the store, for player 1.
class SavedTeams : public ConnectedTest {
 protected:
  Ref<Object> root = engine.templates.instantiate("ui/Root");

  void steps(int count) {
    for (int i = 0; i < count; ++i) frame(0.02f);
  }
  static void keep(int64_t uid, const std::string& name, int64_t robot) {
    DataManager::instance()->UpdateTeamSettingSaveList(
        1, {make<TeamSettingSave>({.UID = uid, .Robot1UID = robot, .Name = name})}, {});
  }
  SavedSets& open(const Ptr<TeamSettingSave>& edited) {
    TeamSLPanel::Create(*root)->Setup(true, edited);
    steps(5);
    return *TeamSLPanel::instance->sets;
  }
  void press(const Ref<engine::Button>& button) {
    button->click();
    steps(20);
  }
  // Rows are found by their own index, not by their position among the children. An index without
  // a row presses nothing, so the failure shows only at the next check.
  void choose(const SavedSets& sets, int32_t index) {
    for (const auto& item : sets.SaveList->getAllChild())
      if (const auto row = item->component<SavedSetRow>(); row->index == index) press(row->SelectButton);
  }
  void typeName(const std::string& name) {
    SimpleInputBox::instance->NmaeInput->text = name;
    press(SimpleInputBox::instance->ButtonChange);
  }
  // All waiting requests are decoded into one object, so call this after each action that sends
  // and before the next one.
  RequestSaveTeamSet sent() {
    RequestSaveTeamSet request;
    EXPECT_TRUE(eventually([&] { return peer.socket->available() > 0; }));
    for (const WireRecord& record : peer.requests()) decode(record.body, request);
    return request;
  }
  std::string reply(int32_t code, int64_t uid) {
    NetworkManager::ResponseSaveTeamSetEvent(code, uid);
    steps(5);
    // The text is copied before OK is pressed, since the press may take the box away.
    const std::string said = *SimpleMessageBoxPanel::instance->contentLabel->text;
    press(SimpleMessageBoxPanel::instance->ButtonOK);
    return said;
  }
};

TEST_F(SavedTeams, StandInOrderWithThePlacesThatAreLeft) {
  for (const int64_t uid : {30, 10, 20}) keep(uid, std::to_string(uid), uid);
  // The edited team is empty, so there is nothing to save and no save button. Three saved teams
  // are filled up to ten rows in order of UID: row 1 is 20, and row 3 is the first free one, where
  // chosen() is 0.
  const SavedSets& sets = open(make<TeamSettingSave>());
  EXPECT_EQ(sets.SaveList->Data().size(), 10u);
  EXPECT_FALSE(sets.SaveButton->object().isActive());
  choose(sets, 1);
  EXPECT_EQ(*sets.NowUnitNameLabel->text, "20");
  choose(sets, 3);
  EXPECT_EQ(sets.chosen(), 0);
  // Nine more make twelve, and the open list must grow past ten without being opened again.
  for (int64_t uid = 31; uid < 40; ++uid) keep(uid, "more", uid);
  EXPECT_EQ(sets.SaveList->Data().size(), 12u);
}

// A new name goes with what the server has by then, and its answer is told as it is.
TEST_F(SavedTeams, AreReplacedAndRenamed) {
  keep(10, "Old", 1);
  const SavedSets& sets = open(make<TeamSettingSave>({.Robot1UID = 2}));
  choose(sets, 0);
  press(sets.SaveButton);
  press(SimpleMessageBoxPanel::instance->ButtonOK);  // it will be replaced
  typeName("New");
  const auto stored = sent();
  EXPECT_EQ(stored.UID, 10);
  EXPECT_EQ(stored.RobotUIDs, (std::vector<int64_t>{2, 0, 0, 0}));
  // Plays the server's update of the store, which the test lets come before the answer.
  keep(10, "New", 2);
  EXPECT_EQ(reply(0, 10), "[M21067RES0000]");

  press(sets.NowUnitNameInput);
  typeName("Newest");
  const auto renamed = sent();
  EXPECT_EQ(renamed.Name, "Newest");
  EXPECT_EQ(renamed.RobotUIDs, (std::vector<int64_t>{2, 0, 0, 0}));
  // The refused name was not put into the store, so the label must still show the former one.
  EXPECT_EQ(reply(4, 10), "[M21067RES0004]");
  EXPECT_EQ(*sets.NowUnitNameLabel->text, "New");

  // Here the name comes from the label itself, without the input box.
  sets.NowUnitNameLabel->text = "Typed in place";
  TeamSLPanel::instance->sets->onNameChange(false);
  EXPECT_EQ(sent().Name, "Typed in place");
}

}  // namespace
