/*
 * Checks how a reward is turned into something to show: its name, frame, letters and picture, the
 * icon that displays them, and the helpers that read number lists and bundle drops. The fixture
 * fills the store with two robot parts and two items, and RewardLook::of looks them up by type and
 * ID, with fallbacks for what the store does not hold. The icon is reused for one reward after
 * another, so each call must undo what the last one showed. Pictures may be delivered later, and
 * by then the icon may already show something else.
 */
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/battle.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/shop.h"
#include "wire/player/mail.h"

#include <gmock/gmock.h>

using Gift = GiftRelatedStaticFunc;
using testing::ElementsAre;

namespace {

class Rewards : public StoreTest {
 protected:
  Rewards() {
    const auto data = make<DSStuff>();
    data->RobotPartsDSDataList = {
        make<RobotPartsDSData>({.ID = 1, .Name = "Arm", .GroupName = "kestrel", .Rare = 2, .PINID = "arm"}),
        make<RobotPartsDSData>({.ID = 2, .Name = "Relic", .Rare = 6, .PINID = "relic", .Reform = 4})};
    data->itemDSList = {make<ItemDSData>({.ID = 1, .Name = "Plate", .Type = 5, .PINID = "plate", .Rare = 3}),
                        make<ItemDSData>({.ID = 2,
                                          .Name = "Plan",
                                          .Type = 4,
                                          .FunctionType = 1,
                                          .PINID = "kestrel",
                                          .Rare = 1,
                                          .CreateRare = 1})};
    store->UpdateStuffData(data);
  }
};

TEST_F(Rewards, HaveANameAndALook) {
  struct Case {
    int64_t type, id;
    bool asRobot;
    const char *name, *frame, *letters, *picture;
  };
  // The third value asks for the whole robot: part 1 then takes its group's picture, "kestrel" in
  // place of "arm", and loses its letters. A grade without a frame, such as 6, leaves frame and
  // letters empty, but the part still counts as known. ID 9 is in neither list and gets the
  // fallbacks.
  for (const Case& test : {Case{Gift::Robot_Part, 1, false, "Arm", "UI_B_frame", "UI_B_text", "arm"},
                           {Gift::Robot_Part, 1, true, "Arm", "UI_B_frame", "", "kestrel"},
                           {Gift::Robot_Part, 2, false, "Relic", "", "", "relic"},  // of a grade to come
                           {Gift::Robot_Part, 9, false, "???????", "UI_C_frame", "", "r0000"},
                           {Gift::StackItem, 1, false, "Plate", "UI_A_frame", "UI_A_text", "plate"},
                           {Gift::StackItem, 2, false, "Plan", "Plan_C", "UI_C_text", "kestrel"},
                           {Gift::StackItem, 9, false, "[20058A04]", "UI_C_frame", "", "I000"},
                           {Gift::Cash, 0, false, "[20058A05]", "UI_C_frame", "", "UI003"},
                           {Gift::GameContinue, 0, false, "???????", "UI_C_frame", "", "UI000"}}) {
    const RewardLook look = RewardLook::of(test.type, test.id, test.asRobot);
    EXPECT_EQ(look.name, test.name);
    EXPECT_EQ(look.frame, test.frame);
    EXPECT_EQ(look.letters, test.letters);
    EXPECT_EQ(look.pictureName, test.picture);
    // A name alone does not settle it: stack item 9 shows a text key and is unknown, while cash
    // shows a text key as well and is known.
    EXPECT_EQ(look.isKnown, look.name != "???????" && test.id != 9);
  }
}

TEST_F(Rewards, AnIconForgetsWhatItShowedBefore) {
  const auto icon = ButtonGiftItem::create(*engine::Object::make("row"), 1);
  EXPECT_EQ(icon->SetIcon(Gift::StackItem, 1, 3, true, false), "Plate x 3");
  // Switched on only so that the next SetIcon has something to clear away.
  icon->setGet(true);
  EXPECT_TRUE(icon->CountLabel->object().isActiveSelf());
  // A count of 1 adds nothing to an item's name and hides the count label, unlike the 3 before it.
  EXPECT_EQ(icon->SetIcon(Gift::StackItem, 2, 1, true, false), "Plan");
  EXPECT_FALSE(icon->CountLabel->object().isActiveSelf() || icon->GetIcon->object().isActiveSelf());
  EXPECT_TRUE(icon->PrintIcon->object().isActiveSelf());
  icon->SetIcon(Gift::Cash, 0, 1, false, false);
  EXPECT_EQ(*icon->CountLabel->text, " x 1");  // money always tells how much
  EXPECT_FALSE(icon->PrintIcon->object().isActiveSelf());
  EXPECT_TRUE(icon->loadingSprite->object().isActiveSelf());  // its picture is still to come
  icon->setNull();
  EXPECT_FALSE(icon->loadingSprite->object().isActiveSelf());
}

TEST_F(Rewards, AnIconTellsOnlyOfThePictureThatItWaitsFor) {
  const auto icon = ButtonGiftItem::create(*engine::Object::make("row"), 1);
  // The requests are kept instead of answered, so the test can choose the order in which the
  // pictures arrive.
  std::vector<RewardLook::Taken> answers;
  std::string heard;
  icon->onSetImgCB = [&](const std::string& name) { heard += name + " "; };
  for (const char* name : {"first", "second"}) {
    RewardLook look{.isKnown = true, .pictureName = name};
    look.picture = [&](RewardLook::Taken answer) { answers.push_back(std::move(answer)); };
    icon->show(look, TICU());
  }
  // The second picture is answered first, and with nothing: its name is reported, but the loading
  // sign stays. The first answer then brings a real texture, yet belongs to a reward that is no
  // longer shown, so it must neither be reported nor end the loading.
  answers[1](nullptr);
  answers[0](engine::Texture::make(engine::Image(2, 2)));
  EXPECT_EQ(heard, "second ");
  EXPECT_TRUE(icon->loadingSprite->object().isActiveSelf());
  icon->setNull();
  // After setNull the icon waits for nothing, so even the answer that counted before is ignored.
  answers[1](nullptr);
  EXPECT_EQ(heard, "second ");
}

TEST(Gifts, ListsInTextsAndBundlesOfDrops) {
  // An empty text gives one zero and not an empty list, so the result has an element to read even
  // then.
  EXPECT_THAT(Gift::stringList2LongList(""), ElementsAre(0));
  // What is no number becomes 0 and keeps its place, so the 5 stays fourth. The blank before the 7
  // does no harm.
  EXPECT_THAT(Gift::stringList2LongList(" 7,x,,5"), ElementsAre(7, 0, 0, 5));

  const auto drop = [](int16_t type, int32_t id, int32_t count) {
    return make<DropItem>({.dropItemID = id, .dropItemType = type, .dropCount = count});
  };
  const List<DropItem> drops{drop(4, 9, 1), drop(1, 5, 1), drop(4, 9, 2)};
  EXPECT_EQ(Gift::dropItem2GiftData(drops, false).size(), 3u);
  // Bundles are made by type, in the order in which the types first appear. The two drops of type
  // 4 share one entry although another type lies between them, and their counts 1 and 2 stay side
  // by side instead of being added up.
  const auto merged = Gift::dropItem2GiftData(drops, true);
  ASSERT_EQ(merged.size(), 2u);
  EXPECT_THAT(merged[0]->giftIDList, ElementsAre(9, 9));
  EXPECT_THAT(merged[0]->giftCountList, ElementsAre(1, 2));
  EXPECT_EQ(merged[1]->giftType, 1);
}

}  // namespace
