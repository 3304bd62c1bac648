// The ways into a guild, and its base: what players see there, before a server that the test plays.
#include "engine/input/Input.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/guild/GuildBuildingDetailPanel.h"
#include "social/guild/GuildContainerPanel.h"
#include "social/guild/GuildCreatePanel.h"
#include "social/guild/GuildMapPanel.h"
#include "social/guild/GuildPanel.h"
#include "social/guild/GuildSearchPanel.h"
#include "social/guild/OneGuildRow.h"
#include "social/guild/SearchGuildNamePanel.h"
#include "social/members/GuildFullFunctionPanel.h"
#include "tests/social/SocialTest.h"
#include "ui/panels/MessageBoxPanel.h"
#include "wire/battle/war.h"
#include "wire/master/DSStuff.h"
#include "wire/master/places.h"
#include "wire/player/guild.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Guild = GuildCommon;
using Reply = CBHandleGuildDataSync::RequestType;

// Takes a player through finding, joining, founding, running and leaving a guild, with the test as
// the server. What the client knows comes as pushes into the store, and the verdict on a request
// comes separately as an answer, so a test can choose which arrives first or leave the answer out.
// The base's pages need a membership in the store before they open. Small boxes are answered with
// answerBox, big ones with answerBigBox.
struct Guilds : SocialTest {
  static constexpr int64_t guildID = 3;
  // A draft of the guild's row: changes to it reach the client only with the next belong. The two
  // building lists run in parallel, so building 1 stands at level 0 and building 2 at level 1.
  GuildData guild{.UID = guildID,
                  .guildName = "Ash",
                  .money = 2000,
                  .resourceC = 1000,
                  .resourceS = 1000,
                  .mainbuildingIndexList = "1,2",
                  .mainbuildingLvList = "0,1"};

  Guilds() {
    const auto building = [](int32_t id, int32_t lv, const char* name, int32_t effect, int32_t value) {
      return make<BuildingDS>({.ID = id, .LV = lv, .name = name, .EffectType = effect, .EffectValue = value});
    };
    DSStuff tables;
    // One row for each building and level, with the effect at that level. Building 7 is in the
    // tables but not in the guild's lists.
    tables.buildingDSList = {
        building(1, 0, "Tower", Guild::MEMBER_UP, 5), building(1, 1, "Tower", Guild::MEMBER_UP, 8),
        building(2, 0, "Store", Guild::RESOURCE_UP, 10000),
        building(2, 1, "Store", Guild::RESOURCE_UP, 20000), building(7, 0, "Trench", Guild::NO_FUNCTION, 0)};
    // The price of the Tower's level 1 equals what the guild owns, and its condition, building 2
    // at level 1, is just met. Lowering any one of these makes the upgrade impossible.
    BuildingDS& next = *tables.buildingDSList[1];
    next.money = 2000;
    next.ResourceC = 1000;
    next.ResourceS = 1000;
    next.KeyBuildingID = 2;
    next.KeyBuildingLV = 1;
    next.CDTime = 90;
    store->UpdateStuffData(make(std::move(tables)));
  }

  // As a push: the player's own record, and the guild's row.
  void belong(int32_t status, int32_t position = Guild::ENUM_ORDINARY_MEMBER) {
    const auto news = make<GuildDataSync>();
    // A copy, so that a test may alter the store's row without changing the draft, and the other
    // way round.
    news->guildInfoList = {make(GuildData(guild))};
    news->guildMemberInfoList = {make<GuildMemberData>(
        {.acctID = ownUID, .guildUID = guildID, .position = position, .status = status})};
    store->UpdateGuildDataSync(static_cast<int32_t>(Reply::AddGuild), news);
  }
  // Names the guild's UID without any row for it or for the player; the tests use this as the news
  // that he is out.
  void belongNowhere() {
    store->UpdateGuildDataSync(static_cast<int32_t>(Reply::AddGuild),
                               make<GuildDataSync>({.guildUIDList = {guildID}}));
  }
  // Carries only the verdict. Whatever the request changed has to be pushed as well, usually
  // before this.
  static void answer(Reply kind, int64_t result, int64_t target = 0) {
    NetworkManager::GuildRequestReplyHandle(static_cast<int64_t>(kind), result, target);
  }
  static void listGuilds(const List<GuildData>& guilds) {
    NetworkManager::GuildSearchRequestReplyHandle(0, guilds);
  }
  void openWays() {
    GuildPanel::Create(*root);
    frame();
  }
  // The membership is pushed first, because the map shows the player's own guild according to his
  // position.
  GuildMapPanel& openMap(int32_t position = Guild::ENUM_ORDINARY_MEMBER) {
    belong(Guild::ENUM_MEMBER, position);
    const auto map = GuildMapPanel::Create(*root);
    wait(0.5f);
    return *map;
  }
  void setWar(int32_t status) const {
    // The store is changed before the event is raised, so that whoever listens finds the new
    // status.
    store->UpdateWarStageList(
        make<WarStageList>({.warStageList = {make<WarStage>({.ID = 1, .status = status})}}));
    DataManager::WarWorldInfoUpdateEvent();
  }
  // Copies the text before the click, since the click may take the box away. Without a box it
  // returns "no box" instead of failing, so tests can also check that none came.
  std::string answerBigBox() {
    frames(2);
    if (!MessageBoxPanel::instance) return "no box";
    const std::string said = MessageBoxPanel::instance->contentLabel->text;
    MessageBoxPanel::instance->ButtonConfirm->click();
    wait(0.5f);
    return said;
  }
  static bool isShown(const Ref<engine::Button>& button) { return button->object().isActive(); }
};

// --- rules ---

TEST_F(Guilds, BuildingsAddUpAndLevelsCountFromZero) {
  belong(Guild::ENUM_MEMBER);
  const auto own = Guild::getMyGuild();
  // The Tower's level 0 adds 5 to a base of 10, and the Store's level 1 adds 20000 to a base of
  // 50000.
  EXPECT_EQ(Guild::getMaxGuildMember(), 15);
  EXPECT_EQ(Guild::getMaxGuildResource(), 70000);
  EXPECT_EQ(Guild::getBuildingLvByID(own, 2), 1);
  // A building missing from the guild's list counts as level 0, the same as one at its first
  // level; only a missing guild gives -1.
  EXPECT_EQ(Guild::getBuildingLvByID(own, 9), 0);
  EXPECT_EQ(Guild::getBuildingLvByID(nullptr, 2), -1);
  const auto next = Guild::getBuilding(1, 1);
  EXPECT_TRUE(Guild::isBuildCanUpgradeTo(own, next));  // what it has is just enough
  // One unit short of a single resource is enough to refuse.
  own->resourceS = 999;
  EXPECT_FALSE(Guild::isBuildCanUpgradeTo(own, next));
  own->resourceS = 1000;
  // The resource is restored first, so that only the Store's fall to level 0 can be the reason for
  // the refusal.
  own->mainbuildingLvList = "0,0";
  EXPECT_FALSE(Guild::isBuildCanUpgradeTo(own, next));
  // An applicant is not in the guild, yet he has a status record; the two questions must not be
  // mixed up.
  belong(Guild::ENUM_PENDING);
  EXPECT_FALSE(Guild::IsInGuild());
  EXPECT_TRUE(Guild::getMyGuildStatus());
}

// --- ways in ---

TEST_F(Guilds, WhoeverHasAppliedMayThinkAgain) {
  guild.guildName = "[FF[-]0000]Ash";  // a colour that comes out when another code goes
  belong(Guild::ENUM_PENDING);
  // With an application pending the page opens with its content hidden and goes straight to the
  // question.
  GuildPanel::Create(*root);
  EXPECT_FALSE(GuildPanel::instance->allui->isActive());
  EXPECT_EQ(SimpleMessageBoxPanel::instance->ButtonCancel->normalSprite, "friend_box_confirm") << "to wait";
  // Taking [-] out of the name leaves [FF0000]Ash, so stripping has to go on until no code is
  // left.
  EXPECT_EQ(answerBox(), Localize::Get("[20330]", "Ash"));
  // Confirming withdraws the application; waiting is the box's cancel.
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RetreiveApplication);
  EXPECT_TRUE(BlockerScripts::isBlocking());
  belongNowhere();
  answer(Reply::RetreiveApplication, 0);
  // The first answer has used up the pending request, so this one must bring no second box, as the
  // "no box" below checks.
  answer(Reply::RetreiveApplication, 0);  // somebody else's
  EXPECT_EQ(answerBox(), Localize::Get("[20332]"));
  EXPECT_TRUE(GuildPanel::instance->allui->isActive());
  EXPECT_EQ(answerBox(), "no box");

  // Meanwhile he was let in.
  belong(Guild::ENUM_MEMBER);
  // Coming back looks at the membership again, and a member is led to the map in place of this
  // page.
  GuildPanel::comeBack();
  wait(0.5f);
  EXPECT_TRUE(GuildMapPanel::instance);
  EXPECT_FALSE(GuildPanel::instance);
}

TEST_F(Guilds, AreFoundByPageAndByName) {
  openWays();
  GuildPanel::instance->JoinGuildButton->click();
  wait(0.3f);
  // The page number travels in the version field and counts from 0, while the label counts from 1.
  EXPECT_EQ(heard<RequestGuildAction>().version, 0);
  const auto list = GuildSearchPanel::instance;
  const auto names = [&] {
    std::string all;
    for (const auto& row : rowsOf<OneGuildRow>(*list->dragPanel)) all += *row->nameLabel->text + " ";
    return all;
  };
  // The first guild keeps the default policy and the second has 1, which is what lights its red
  // lamp.
  listGuilds({make(GuildData(guild)), make<GuildData>({.guildName = "Oak", .memberRecruitmentPolicy = 1})});
  EXPECT_EQ(names(), "Ash Oak ");
  EXPECT_EQ(*rowsOf<OneGuildRow>(*list->dragPanel)[1]->PermissionSprite->sprite, "Guild_RedLight");

  list->pagePostButton->click();  // there is none
  EXPECT_EQ(heard<RequestGuildAction>().version, 1);
  // An empty page makes the list ask for the former page by itself, so a second request follows
  // and the label goes back to 1.
  listGuilds({});
  EXPECT_EQ(heard<RequestGuildAction>().version, 0);
  EXPECT_EQ(*list->pageNameLabel->text, "1");
  listGuilds({make(GuildData(guild))});

  list->SearchButton->click();
  frame();
  SearchGuildNamePanel::instance->NmaeInput->text = " Elm";
  SearchGuildNamePanel::instance->ButtonChange->click();
  // The name is sent as typed, with its leading space.
  EXPECT_EQ(heard<RequestGuildAction>().guildName, " Elm");
  // A search that finds nothing says so and leaves the old rows standing.
  listGuilds({});
  EXPECT_EQ(answerBox(), Localize::Get("[20400]"));
  EXPECT_EQ(names(), "Ash ");
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(Guilds, WhoeverTurnsBackAtOnceIsFree) {
  openWays();
  GuildPanel::instance->JoinGuildButton->click();
  // Turns back after a tenth of a second, before the search has sent its first request. Nothing
  // may be sent afterwards, and the input must not stay blocked.
  frame(0.1f);
  GuildSearchPanel::instance->BackButton->click();
  wait(0.5f);
  wait(0.5f);
  expectSilence();
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_TRUE(GuildPanel::instance->object().isActive());

  GuildPanel::instance->CreateGuildButton->click();
  wait(0.5f);
  // Must close the form and also the page it was opened from.
  HomeStatus::CallMenuEvent();  // everything closes
  wait(0.5f);
  EXPECT_FALSE(GuildCreatePanel::instance);
  EXPECT_FALSE(GuildPanel::instance);
}

TEST_F(Guilds, AnApplicationLeadsOnOrSaysWhyNot) {
  openWays();
  GuildPanel::instance->JoinGuildButton->click();
  wait(0.3f);
  heard<RequestGuildAction>();
  listGuilds({make(GuildData(guild))});
  // Taps the first row, confirms the question and checks that the request names the guild.
  const auto apply = [&] {
    rowsOf<OneGuildRow>(*GuildSearchPanel::instance->dragPanel)[0]->ButtonJoin->click();
    answerBox();
    EXPECT_EQ(heard<RequestGuildAction>().guildName, "Ash");
  };
  apply();
  // A known refusal is explained and leaves the list open, so that he can apply again from the
  // same row.
  answer(Reply::ApplyForGuild, 3);
  EXPECT_EQ(answerBigBox(), Localize::Get("[20404]"));
  EXPECT_TRUE(GuildSearchPanel::instance);
  apply();
  // For an unknown code the test asks only that the input is freed; the next application shows
  // that the list still works.
  answer(Reply::ApplyForGuild, 11);  // nobody knows what that means
  EXPECT_FALSE(BlockerScripts::isBlocking());
  apply();
  // The pending membership comes before the answer. Once the success box is confirmed the list
  // closes, and the page behind it asks the applicant's question; choosing to wait closes that
  // page too.
  belong(Guild::ENUM_PENDING);
  answer(Reply::ApplyForGuild, 0);
  EXPECT_EQ(answerBox(), Localize::Get("[20401]"));
  wait(0.5f);
  EXPECT_FALSE(GuildSearchPanel::instance);
  EXPECT_EQ(answerBox(false), Localize::Get("[20330]", "Ash"));
  wait(0.5f);
  EXPECT_FALSE(GuildPanel::instance);
}

TEST_F(Guilds, AreFoundedAsTheFormSays) {
  openWays();
  GuildPanel::instance->CreateGuildButton->click();
  wait(0.5f);
  const auto form = GuildCreatePanel::instance;
  // An empty name is refused by the form itself, with a box.
  form->ConfirmButton->click();
  EXPECT_EQ(answerBox(), Localize::Get("[20323]"));
  form->nameInput->text = "ÄÖÜäöü";  // six letters, however many bytes
  // One press on each switch moves it away from its default, which gives approval required and no
  // open recruitment in the request.
  form->PublicButton->click();
  form->PermissionButton->click();
  EXPECT_EQ(*form->PermissionButton->object().findNearest("Lamp")->component<engine::Sprite>()->sprite,
            "Guild_RedLight");
  form->ConfirmButton->click();
  // A second press while the first is still unanswered; one request is read for both.
  form->ConfirmButton->click();
  const auto request = heard<RequestGuildAction>();
  EXPECT_EQ(request.guildName, "ÄÖÜäöü");
  EXPECT_EQ(request.memberRecruitmentPolicy, Guild::ENUM_APPROVAL_REQUIRE);
  EXPECT_EQ(request.publicRecruitMember, Guild::ENUM_No_Open_Recruitment);
  // The refusal leaves the form filled in, so the next press sends again without any typing.
  answer(Reply::CreateNewGuild, 2);
  EXPECT_EQ(answerBigBox(), Localize::Get("[20327]"));
  form->ConfirmButton->click();
  heard<RequestGuildAction>();
  // The membership is in the store before the answer, so success can lead to the map and close
  // both pages behind it.
  belong(Guild::ENUM_MEMBER, Guild::ENUM_CHAIRMAN);
  answer(Reply::CreateNewGuild, 0);
  answerBox();
  wait(0.5f);
  EXPECT_TRUE(GuildMapPanel::instance);
  EXPECT_FALSE(GuildPanel::instance);
  EXPECT_FALSE(GuildCreatePanel::instance);
}

// --- the base ---

TEST_F(Guilds, TheBaseShowsWhatAMembersPositionAllows) {
  // For each position: whether the settings button is shown, the applicants' button enabled and
  // the management button shown. A deputy gets the first two, the chairman all three.
  const std::tuple<int32_t, bool, bool, bool> cases[]{{Guild::ENUM_ORDINARY_MEMBER, false, false, false},
                                                      {Guild::ENUM_DEPUTY_CHAIRMAN, true, true, false},
                                                      {Guild::ENUM_CHAIRMAN, true, true, true}};
  for (const auto& [position, guildPage, applicants, management] : cases) {
    GuildMapPanel& map = openMap(position);
    map.MainGuildButton->click();
    wait(0.5f);
    EXPECT_EQ(isShown(map.SettingButton), guildPage) << position;
    EXPECT_EQ(map.WaitMemberButton->isEnabled(), applicants) << position;
    EXPECT_EQ(isShown(map.OtherFunctionButton), management) << position;
    EXPECT_TRUE(map.DetailPart->isActive());
    // Each position needs a map of its own, so the old one goes before the next is opened.
    GuildMapPanel::RemovePanel();
    frames(2);
  }
}

TEST_F(Guilds, TheBackButtonClosesTheLatestFirst) {
  GuildMapPanel& map = openMap();
  const auto back = [&] {
    map.BackButton->click();
    wait(0.5f);
  };
  // The chat hides the button that opened it; the button returns when the chat closes.
  map.ChatButton->click();
  wait(0.5f);
  EXPECT_FALSE(isShown(map.ChatButton));
  // The buttons follow the order of the building list, so index 1 is the Store and index 0 the
  // Tower. The second press comes while the first page opens and is dropped.
  map.GuildBuildingButtons[1]->click();
  map.GuildBuildingButtons[0]->click();  // one at a time
  wait(0.5f);
  EXPECT_EQ(*GuildBuildingDetailPanel::instance->TitleCaption->text, "Store");
  GuildBuildingDetailPanel::instance->saveButton->click();
  wait(0.5f);
  EXPECT_TRUE(GuildContainerPanel::instance);
  // Each step back takes one layer: first the container, then the detail page that lay under it
  // together with its frame, later the guild's data and at last the map.
  back();
  EXPECT_FALSE(GuildContainerPanel::instance);
  EXPECT_TRUE(GuildBuildingDetailPanel::instance->object().isActive());
  back();
  EXPECT_FALSE(GuildBuildingDetailPanel::instance);
  EXPECT_FALSE(map.BuildPanelPart->isActive());
  // A building is open again over the chat, so that this one press has two pages to close before
  // it shows the guild's data.
  map.GuildBuildingButtons[1]->click();
  map.MainGuildButton->click();  // closes all of them
  wait(0.5f);
  EXPECT_FALSE(GuildBuildingDetailPanel::instance);
  EXPECT_FALSE(ChatPanel::instance);
  EXPECT_TRUE(isShown(map.ChatButton));
  EXPECT_TRUE(map.GuildDataPart->isActive());
  back();
  EXPECT_FALSE(map.GuildDataPart->isActive());
  back();
  EXPECT_FALSE(GuildMapPanel::instance);
}

TEST_F(Guilds, ARaisedBuildingShinesAndTheNextOneWaits) {
  GuildMapPanel& map = openMap(Guild::ENUM_DEPUTY_CHAIRMAN);
  map.GuildBuildingButtons[0]->click();
  wait(0.5f);
  const auto detail = GuildBuildingDetailPanel::instance;
  // The price shown equals the guild's money, which is still enough to enable the button.
  EXPECT_EQ(*detail->resourceMLabel->text, "2000");
  EXPECT_TRUE(detail->uplvButton->isEnabled());
  detail->uplvButton->click();
  EXPECT_EQ(heard<RequestGuildAction>().version, 1);

  // The new row comes first, and with it the time that the builders need.
  guild.money = 0;
  guild.mainbuildingLvList = "1,1";
  guild.buildingCDTime = DataManager::GetUTCNow() + 5400;
  belong(Guild::ENUM_MEMBER, Guild::ENUM_DEPUTY_CHAIRMAN);
  // The push alone starts the builders' bar, while the detail page has to stay until the answer
  // comes.
  EXPECT_TRUE(map.cdBar->isActive());
  ASSERT_TRUE(GuildBuildingDetailPanel::instance);
  answer(Reply::UpgradeBuilding, 0);
  frame();
  // The answer hides the page's frame at once but blocks the input while the building shines.
  // After the waits of 2.1 and 0.5 seconds the page is gone and the input free.
  EXPECT_FALSE(map.BuildPanelPart->isActive());
  EXPECT_TRUE(BlockerScripts::isBlocking());
  wait(2.1f);
  wait(0.5f);
  EXPECT_FALSE(GuildBuildingDetailPanel::instance);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  // Stored level 1 is shown as 2, because levels count from zero.
  EXPECT_EQ(*map.GuildBuildingButtons[0]->object().findNearest("Level")->component<engine::Label>()->text,
            Localize::Get("[20344]", 2));
  // Two hours outlast the 5400 seconds set above, so the bar must vanish by the clock, without
  // another push.
  deviceClock.advance(engine::TimeSpan(2, 0, 0));
  frame();
  EXPECT_FALSE(map.cdBar->isActive());
}

TEST_F(Guilds, TheFrontLineIsOpenDuringTheWar) {
  GuildMapPanel& map = openMap();
  EXPECT_FALSE(isShown(map.FontBaseButton));
  setWar(2);
  ASSERT_TRUE(isShown(map.FontBaseButton));
  map.FontBaseButton->click();
  // The change between the two bases takes about a second, here and on the way back.
  wait(1.1f);
  EXPECT_TRUE(map.FontBuildPanelPart->isActive());
  EXPECT_FALSE(map.GuildBuildPanelPart->isActive());
  // The end of the war must not throw him out of the front line. The way back stays, and only
  // after he has taken it is the entrance hidden.
  setWar(0);  // he stays until he goes
  EXPECT_TRUE(isShown(map.BackFontBaseButton));
  map.BackFontBaseButton->click();
  wait(1.1f);
  EXPECT_TRUE(map.GuildBuildPanelPart->isActive());
  EXPECT_FALSE(isShown(map.FontBaseButton));
}

TEST_F(Guilds, WhoeverIsSentAwayIsToldAndWhoeverLeavesIsNot) {
  openMap();
  // Set by hand, as if he had asked to leave. The refusal has to clear it, or the later dismissal
  // would pass without a word.
  GuildMapPanel::instance->destoryGuilding = true;
  answer(Reply::Resign, 4);  // he could not leave, and is sent away later
  belongNowhere();
  EXPECT_EQ(answerBox(), Localize::Get("[20341]"));
  EXPECT_FALSE(GuildMapPanel::instance);

  openMap();
  GuildMapPanel::instance->destoryGuilding = true;
  // Now the removal comes before the successful answer. He leaves of his own will, so neither of
  // them may bring the box about being sent away.
  belongNowhere();
  answer(Reply::Resign, 0);
  EXPECT_EQ(answerBox(), "no box");
}

TEST_F(Guilds, WhoeverLeavesFindsTheWayOutWithoutTheAnswer) {
  openMap();
  GuildFullFunctionPanel::askToLeave();
  answerBox();
  heard<RequestGuildAction>();
  // While his own request is pending the removal stays silent, since the answer is expected to
  // close the base.
  belongNowhere();
  EXPECT_EQ(answerBox(), "no box");
  // 31 seconds outlast the wait for an answer. The missing answer is reported first; then the
  // removal held back until now is told and the map closes.
  wait(31);
  EXPECT_EQ(answerBigBox(), Localize::Get("[NO_ANSWER]"));
  EXPECT_EQ(answerBox(), Localize::Get("[20341]"));
  EXPECT_FALSE(GuildMapPanel::instance);
}

TEST_F(Guilds, WhoeverFoundsOneFindsItWithoutTheAnswer) {
  openWays();
  GuildPanel::instance->CreateGuildButton->click();
  wait(0.5f);
  GuildCreatePanel::instance->nameInput->text = "Ash";
  GuildCreatePanel::instance->ConfirmButton->click();
  heard<RequestGuildAction>();
  // The guild exists but the answer never comes, so after the time-out the form is still open.
  // Going back has to notice the membership and lead to the map instead of the page behind.
  belong(Guild::ENUM_MEMBER, Guild::ENUM_CHAIRMAN);
  wait(31);
  EXPECT_EQ(answerBigBox(), Localize::Get("[NO_ANSWER]"));
  GuildCreatePanel::instance->BackButton->click();
  wait(0.5f);
  EXPECT_TRUE(GuildMapPanel::instance);
  EXPECT_FALSE(GuildPanel::instance);
}

TEST_F(Guilds, GiftsAreWhatIsTyped) {
  openMap();
  const auto container = GuildContainerPanel::Create(*root);
  frame();
  // The guild's 2000 against its capacity, 50000 plus the 20000 of the Store.
  EXPECT_FLOAT_EQ(*container->resourceMProgressBar->value, 2000.0f / 70000);
  // With every field still at 0 there is nothing to give, so no request goes out.
  container->confirmButton->click();
  expectSilence();
  container->resourceSInput->focus();
  engine::module<engine::Input>().type("100");
  frame();
  EXPECT_EQ(*container->resourceSInput->text, "100");  // not after the 0 that stood there
  // Text that is no number and a negative amount both count as 0, so only the 100 is given.
  container->resourceCInput->text = "abc";
  container->resourceMInput->text = "-5";
  container->confirmButton->click();
  // The fields go back to 0 on sending, before any answer.
  EXPECT_EQ(*container->resourceSInput->text, "0");
  const auto request = heard<RequestGuildAction>();
  // The gift travels in fields named for other things: the resourceS amount is in
  // publicRecruitMember, and the other two amounts are in memberRecruitmentPolicy and guildID.
  EXPECT_EQ(request.publicRecruitMember, 100);
  EXPECT_EQ(request.memberRecruitmentPolicy, 0);
  EXPECT_EQ(request.guildID, 0);
  // The answer's target is the amount given, which the box repeats.
  answer(Reply::Donate, 0, 100);
  EXPECT_EQ(answerBox(), Localize::Get("[20453]", 100));
  container->resourceSInput->text = "1";
  container->confirmButton->click();
  answer(Reply::Donate, 7);
  EXPECT_EQ(answerBigBox(), Localize::Get("[M21037]"));
}

}  // namespace
