// Two players and a guild: one founds it, the other finds it and is let in, and both raise its base.
#include "core/texts/Localize.h"
#include "devserver/Guilds.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "rules/GuildCommon.h"
#include "social/guild/GuildBuildingDetailPanel.h"
#include "social/guild/GuildContainerPanel.h"
#include "social/guild/GuildCreatePanel.h"
#include "social/guild/GuildMapPanel.h"
#include "social/guild/GuildPanel.h"
#include "social/guild/GuildSearchPanel.h"
#include "social/guild/OneGuildRow.h"
#include "social/guild/SearchGuildNamePanel.h"
#include "social/members/GuildMemberDetailPanel.h"
#include "social/members/OneGuildWaitMember.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/player/guild.h"

namespace {

using Guild = GuildCommon;

// Tells the story of a guild from both sides: he uses the screens, while Anna sends the guild
// requests directly and reads the result from the reply. The constructor brings everything to the
// same start, with Anna logged in and him at home, so each test begins at the menu. The guild
// button leads a stranger to the ways into a guild and a member to its base, which is why enter
// alone waits for nothing and its callers wait for the right screen. Server, Anna and game share
// one state, so what she does must first arrive as news before he can see it.
class GuildJourney : public GameJourney {
 protected:
  GuildJourney() {
    server.isQuiet = true;
    server.startAt(12);
    server.war.campaign.stage = devserver::Campaign::Stage::None;  // which hides the builders' time
    anna.send(RequestJPLogin{.loginName = "anna"});
    anna.session->changePlayer().account->nickName = "Anna";
    comeHome();
    until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  }
  // Sends a guild request as Anna and waits for the reply of the given name. A result of 0 is
  // success in all the tests here.
  int32_t ask(std::string_view reply, const RequestGuildAction& request) {
    return anna.ask<GuildDataSync>(request, reply).result;
  }
  void enter() { pressButton(MenuPanel::instance->ButtonGuild); }
  void enterAsStranger() {
    enter();
    until([] { return GuildPanel::instance != nullptr; }, "the ways into a guild");
  }
  // Needs the panel of enterAsStranger to be open. The full list must show three guilds, so the
  // caller has founded exactly one besides the two the server already has. Seeing three first and
  // one afterwards proves that the search has narrowed the list.
  void findByName(const std::string& name) {
    pressButton(GuildPanel::instance->JoinGuildButton);
    until(
        [] {
          return GuildSearchPanel::instance && GuildSearchPanel::instance->dragPanel->Data().size() == 3;
        },
        "all guilds");
    pressButton(GuildSearchPanel::instance->SearchButton);
    until([] { return SearchGuildNamePanel::instance != nullptr; }, "the line for a name");
    SearchGuildNamePanel::instance->NmaeInput->text = name;
    pressButton(SearchGuildNamePanel::instance->ButtonChange);
    until([] { return GuildSearchPanel::instance->dragPanel->Data().size() == 1; }, "the guild");
  }
  // Reads the name from the first row on the screen, not from the data. The list must have a row,
  // as the index is not checked.
  static std::string firstRow() {
    return *GuildSearchPanel::instance->dragPanel->getAllChild()[0]
                ->component<OneGuildRow>()
                ->nameLabel->text;
  }
  void awaitBase() {
    until([] { return GuildMapPanel::instance && !BlockerScripts::isBlocking(); }, "the guild's base");
  }

  devserver::TinyClient anna{server};
};

TEST_F(GuildJourney, JoinsWhatAnotherHasFounded) {
  EXPECT_EQ(ask("CB_CreateNewGuild",
                {.actionType = Guild::CreateNewGuild, .guildName = "Ash", .memberRecruitmentPolicy = 1}),
            0);
  enterAsStranger();
  // The small letters are on purpose: the search finds "Ash" all the same.
  findByName("ash");
  EXPECT_EQ(firstRow(), "Ash");
  pressButton(GuildSearchPanel::instance->dragPanel->getAllChild()[0]->component<OneGuildRow>()->ButtonJoin);
  answerSmallBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20401]"));
  EXPECT_EQ(answerSmallBox(false), Localize::Get("[20330]", "Ash"));  // he waits, at home
  until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  // Anna founded the guild, so she may let him in. His account's UID names the applicant.
  EXPECT_EQ(ask("CB_ApproveMembership", {.actionType = Guild::ApproveMembership, .acctID = account()->UID}),
            0);
  until([] { return Guild::IsInGuild(); }, "the news");
  enter();
  awaitBase();

  // He gives what the headquarters lack, and she raises them before his eyes.
  GuildMapPanel& map = *GuildMapPanel::instance;
  // The reference is good only until he goes home, where the base is destroyed.
  pressButton(map.MainGuildButton);
  pressButton(map.ResourceButton);
  until([] { return GuildContainerPanel::instance != nullptr; }, "the stock");
  GuildContainerPanel& stock = *GuildContainerPanel::instance;
  stock.resourceMInput->text = "2000";
  // Three amounts of 2000, 1000 and 1000 make the 4000 in the answer, but only the first counts as
  // the guild's money.
  stock.resourceCInput->text = stock.resourceSInput->text = "1000";
  pressButton(stock.confirmButton);
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20453]", 4000));
  EXPECT_EQ(Guild::getMyGuild()->money, 2000);
  EXPECT_EQ(ask("CB_UpgradeBuilding", {.actionType = Guild::BuildingUpgrade, .version = 1}), 0);
  until([&] { return map.cdBar->isActive(); }, "the builders");
  // The builders have only begun, so the level is still 1; starting the work does not raise it.
  EXPECT_EQ(Guild::getBuildingLvByID(Guild::getMyGuild(), 1), 1);

  // Home again, whatever is open.
  pressButton(HomeStatus::instance->ButtonMenu);
  until([] { return MenuPanel::isShown() && !BlockerScripts::isBlocking(); }, "home");
  EXPECT_FALSE(GuildMapPanel::instance);
}

TEST_F(GuildJourney, FoundsOneAndLetsAnotherIn) {
  enterAsStranger();
  pressButton(GuildPanel::instance->CreateGuildButton);
  until([] { return GuildCreatePanel::instance != nullptr; }, "the form");
  GuildCreatePanel& form = *GuildCreatePanel::instance;
  form.nameInput->text = "Oak";
  pressButton(form.PermissionButton);
  // The guild is founded but the answer is lost, so the repeated request meets a name that is
  // already his own.
  server.faults.push_back({.request = "RequestGuildAction", .kind = devserver::Fault::lose});
  pressButton(form.ConfirmButton);
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  EXPECT_EQ(answerSmallBox(), Localize::Get("[20325]"));  // and not that the name is taken
  awaitBase();
  // Anna can apply only now, when the guild is known to exist under this name.
  EXPECT_EQ(ask("CB_ApplyForGuild", {.actionType = Guild::ApplyForGuild, .guildName = "Oak"}), 0);

  GuildMapPanel& map = *GuildMapPanel::instance;
  pressButton(map.MainGuildButton);
  pressButton(map.WaitMemberButton);
  until(
      [&] {  // the list is filled anew when the answer comes
        const auto applicant = map.MemberPart->componentInChildren<OneGuildWaitMember>();
        return applicant && KilnInternalAuto::simButtonTrigger(&applicant->ButtonFunction->object());
      },
      "Anna");
  until([] { return GuildMemberDetailPanel::instance != nullptr; }, "what she flies");
  pressButton(GuildMemberDetailPanel::instance->ButtonJoin);
  answerSmallBox();
  // Read from the server's record of Anna: she belongs to the guild once her account carries its
  // UID.
  until([&] { return anna.session->player().account->GuildID == Guild::getMyGuild()->UID; }, "her guild");
}

TEST_F(GuildJourney, TheBackKeyLeadsHomeFromEverywhere) {
  devserver::found(server, {.guildName = "Oak"}, account()->UID);
  until([] { return Guild::IsInGuild(); }, "the guild");
  // Functions and not buttons, because the base is made anew for each round and a button kept from
  // the last one would be gone.
  const std::function<Ref<engine::Button>(GuildMapPanel&)> ways[]{
      [](GuildMapPanel& map) { return map.GuildBuildingButtons[1]; },
      [](GuildMapPanel& map) { return map.ChatButton; },
      [](GuildMapPanel& map) { return map.MainGuildButton; }};
  for (const auto& way : ways) {
    enter();
    awaitBase();
    pressButton(way(*GuildMapPanel::instance));
    int keys = 0;
    // Each turn is one frame, and the loop ends early once he is home. The key comes at frames 40,
    // 90, 140 and so on, which leaves each screen 50 frames to close. Since ++keys is never zero,
    // it only counts. A way that never led home would stop at 500 frames with ten keys, and the
    // check for two would fail.
    for (int i = 0; i < 500 && !(MenuPanel::isShown() && !BlockerScripts::isBlocking()); ++i, frame())
      if (i % 50 == 40 && ++keys) engine::module<engine::Input>().backPressed.raise();
    EXPECT_EQ(keys, 2);  // what is open, then the base
    EXPECT_TRUE(MenuPanel::isShown());
  }
}

}  // namespace
