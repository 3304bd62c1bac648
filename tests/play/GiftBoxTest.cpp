// A player at his gift box and his achievements.
#include "core/texts/Localize.h"
#include "home/menu/MenuPanel.h"
#include "quests/MissionPanel.h"
#include "rewards/achievements/AchievementPanel.h"
#include "rewards/giftbox/GiftPanel.h"
#include "rewards/giftbox/OneGift.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/master/stories.h"

namespace {

class GiftBox : public GameJourney {
 protected:
  const std::string ui = "UI Root (2D)/Camera/", rows = "/List/View/Rows/";

  GiftBox() {
    comeHome();
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  }
  devserver::Player& player() { return *server.accounts.find(account()->UID); }

  void confirmReceived(size_t count) {
    until([] { return ItemGotPanel::instance != nullptr; }, "what was received");
    EXPECT_EQ(ItemGotPanel::instance->gridObject->object().childCount(), count);
    pressButton(ItemGotPanel::instance->ConfirmButton);
  }
  void awaitGifts(size_t count) {
    until(
        [&] {
          return GiftPanel::instance->getSortedList().size() == count &&
                 *GiftPanel::instance->GiftCountLabel->text == std::to_string(count);
        },
        std::to_string(count) + " gifts");
  }
};

TEST_F(GiftBox, GivesWhatFitsAndKeepsTheRest) {
  player().account->robotPartsBagSize = static_cast<int32_t>(player().parts.size());
  player().mail.push_back(make<MailBox>({.UID = player().newUID(),
                                         .ownerID = player().id(),
                                         .mailType = 2,
                                         .title = "An arm",
                                         .giftType = "1",
                                         .giftID = "201",
                                         .giftCount = "1"}));
  server.push(MailDataSync{.newMailList = {player().mail.back()}}, "CB_AddMail");
  const int32_t money = account()->Money;
  pressButton(MenuPanel::instance->ButtonGiftBox);
  until([] { return GiftPanel::instance != nullptr; }, "the gift box");
  awaitGifts(2);
  pressButton(GiftPanel::instance->GetAllButton);
  confirmReceived(2);  // money and diamonds
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 2));
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21062RES0008]"));
  EXPECT_EQ(account()->Money, money + 1000);
  awaitGifts(1);

  ++player().account->robotPartsBagSize;
  press(ui + "Gift Panel/List/View/Rows/item0/Gift/Button Take");
  confirmReceived(1);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20049A]", 1));
  awaitGifts(0);
  pressButton(GiftPanel::instance->GetAllButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20056]"));
  pressButton(GiftPanel::instance->BackButton);
  until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  EXPECT_FALSE(MenuPanel::instance->ButtonGiftBox->object().isActive());
}

TEST_F(GiftBox, GetsWhatAnAchievementPays) {
  const auto quest =
      make<QuestHistory>({.UID = player().newUID(), .questID = 1001, .ownerUID = player().id()});
  player().quests.push_back(quest);
  server.push(QuestHistoryList{player().id(), {quest}});
  until([] { return !DataManager::instance()->GetQuestHistoryList().empty(); }, "a victory");
  pressButton(MenuPanel::instance->ButtonAchievement);
  until([] { return AchievementPanel::instance != nullptr; }, "the achievements");
  const auto shown = [] { return AchievementPanel::instance->getSortedList().front()->ID; };
  EXPECT_EQ(shown(), 1);
  const std::string first = ui + "Achievement Panel/List/View/Rows/item0/Button Claim";
  press(first);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21029]"));
  until([&] { return shown() == 101; }, "the first day's reward");
  press(first);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[M21029]"));
  until([&] { return shown() == 2; }, "what comes next");
  EXPECT_EQ(GiftRelatedStaticFunc::getGiftBoxList("AllButtonTab").size(), 3u);

  frame();
  press(first);  // which leads to the quest that is still to be won
  until([] { return !AchievementPanel::instance && MissionPanel::instance; }, "the quests");
  EXPECT_FALSE(MenuPanel::isShown());
}

}  // namespace
