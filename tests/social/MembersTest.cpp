// The pages about a guild's people and offices.
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "social/members/GuildFullFunctionPanel.h"
#include "social/members/GuildFunctionPanel.h"
#include "social/members/GuildInputBoxPanel.h"
#include "social/members/GuildMemberDetailPanel.h"
#include "social/members/GuildMemberPanel.h"
#include "social/members/GuildSettingPanel.h"
#include "social/members/OneGuildMember.h"
#include "social/members/OneGuildWaitMember.h"
#include "tests/social/SocialTest.h"
#include "ui/panels/MessageBoxPanel.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Reply = CBHandleGuildDataSync::RequestType;
using Guild = GuildCommon;

// Checks the pages for members, applicants, positions and settings, each on its own and against a
// server played by the test. Every test first pushes the guild and its people, then opens a page,
// acts on it and answers the requests it finds. Pages redraw from the store, so a change is
// usually pushed before its answer. Small boxes are read with answerBox, the big error box with
// error.
struct GuildPages : SocialTest {
  static constexpr int64_t guildID = 3;
  GuildData guild{.UID = guildID, .guildName = "Ash", .description = "Late", .announcement = "Nine"};
  // Rises with every full list, so that each one is newer than the last.
  int32_t version = 0;

  // The player is logged in as belonging to this guild before any page opens.
  GuildPages() { logIn(guildID); }

  // Unless told otherwise, an accepted member who has given nothing. The account also serves as
  // the UID of the row.
  static Ptr<GuildMemberData> person(int64_t account, const char* name, int32_t position, int64_t given = 0,
                                     int32_t status = Guild::ENUM_MEMBER) {
    return make<GuildMemberData>({.UID = account,
                                  .acctID = account,
                                  .guildUID = guildID,
                                  .name = name,
                                  .position = position,
                                  .status = status,
                                  .guildContribution = given});
  }
  // As the answer to a request for all of them. The player has this position.
  void setPeople(int32_t own, List<GuildMemberData> others) {
    // The player is in every list, so a test names only the others.
    others.push_back(person(ownUID, "Recruit", own));
    store->UpdateGuildDataSync(static_cast<int32_t>(Reply::RequestAllGuildMember),
                               make<GuildDataSync>({.version = ++version,
                                                    .guildInfoList = {make(GuildData(guild))},
                                                    .guildMemberInfoList = others}));
    frame();  // rows go at its end
  }
  template <class Page>
  Page& open(const char* page) {
    const auto made = engine.templates.instantiate(std::string("prefabs/Guild/") + page, &*root);
    frame();
    return *made->component<Page>();
  }
  // The type has to be set before init and setupList, which work by it. The request that the page
  // makes on opening is taken out here, so the next one heard belongs to the test.
  GuildMemberPanel& openList(GuildMemberPanel::MemberShowType type) {
    auto& page = open<GuildMemberPanel>("GuildMemberPart");
    page.nType = type;
    page.init();
    page.setupList(false);
    frame();
    heard<RequestGuildAction>();
    return page;
  }
  template <class Row>
  std::vector<Ref<Row>> rows(const GuildMemberPanel& page) {
    return page.gridObject->object().template componentsInChildren<Row>();
  }
  static void answer(Reply kind, int64_t code, int64_t account = 0) {
    NetworkManager::GuildRequestReplyHandle(static_cast<int64_t>(kind), code, account);
  }
  // Closes the box as well. Without a box it returns "no error", so a missing one shows up as a
  // readable difference.
  std::string error() {  // what an error box says
    frames(2);
    const auto box = MessageBoxPanel::instance;
    const std::string said = box ? std::string(box->contentLabel->text) : "no error";
    if (box) box->ButtonConfirm->click();
    wait(0.5f);
    return said;
  }
};

TEST_F(GuildPages, ListMembersWithWhatThePlayerMayDo) {
  struct Case {
    int32_t own;
    std::string functions, removals;  // of the rows, from the top
  };
  // One digit for each row in the order Recruit, Noodle, Mags, Vesper. The chairman may act on
  // everyone but himself; the deputy may remove the two ordinary members but neither himself nor
  // the chairman.
  for (const auto& test : {Case{Guild::ENUM_CHAIRMAN, "0111", "0111"},
                           {Guild::ENUM_DEPUTY_CHAIRMAN, "0000", "0101"},
                           {Guild::ENUM_ORDINARY_MEMBER, "0000", "0000"}}) {
    // Mags takes the highest office that the player leaves free, so there is never a second
    // chairman.
    const int32_t highest =
        test.own == Guild::ENUM_CHAIRMAN ? Guild::ENUM_DEPUTY_CHAIRMAN : Guild::ENUM_CHAIRMAN;
    // Guest has given the most but has only applied, so he is neither listed nor counted in
    // "4/10".
    setPeople(test.own, {person(11, "Vesper", 0, 5), person(12, "Mags", highest, 70),
                         person(13, "Noodle", 0, 90), person(14, "Guest", 0, 99, Guild::ENUM_PENDING)});
    auto& page = openList(GuildMemberPanel::REAL_MEMBER);
    std::string names, functions, removals;
    for (const auto& row : rows<OneGuildMember>(page)) {
      names += *row->nameLabel->text + " ";
      functions += row->ButtonFunction->isEnabled() ? "1" : "0";
      removals += row->ButtonRemove->object().isActive() ? "1" : "0";
    }
    // The player comes first although he was added last, even when Mags is chairman; the others
    // follow by what they have given: 90, 70, 5.
    EXPECT_EQ(names, "Recruit Noodle Mags Vesper ");
    EXPECT_EQ(functions, test.functions);
    EXPECT_EQ(removals, test.removals);
    EXPECT_EQ(*page.MemberCountLabel->text, "4/10");
    // The next case needs a page built for another position.
    page.object().destroy();
  }
}

TEST_F(GuildPages, NameWhoeverWasRemoved) {
  // Without the inner [-] another colour code comes together, and the boxes must lose that one
  // too.
  setPeople(Guild::ENUM_CHAIRMAN, {person(11, "[FF[-]0000]Vesper", 0)});
  auto& page = openList(GuildMemberPanel::REAL_MEMBER);
  rows<OneGuildMember>(page)[1]->ButtonRemove->click();
  EXPECT_EQ(answerBox(), Localize::Get("[20418]", "Vesper"));
  const auto request = heard<RequestGuildAction>();
  EXPECT_EQ(request.actionType, Guild::RemoveMember);
  EXPECT_EQ(request.acctID, 11);
  EXPECT_TRUE(BlockerScripts::isBlocking());
  // He is gone from the list before the answer comes, so the page must have kept his name from the
  // time of the request to put it in the box.
  setPeople(Guild::ENUM_CHAIRMAN, {});
  answer(Reply::RemoveMember, 0, 11);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_EQ(answerBox(), Localize::Get("[20368]", "Vesper"));
  // After a removal the page asks for the whole list again.
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RequestAllGuildMember);
  answer(Reply::RemoveMember, 0, 11);  // nobody has asked for it here
  frames(2);
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);

  setPeople(Guild::ENUM_CHAIRMAN, {person(12, "Mags", 0)});
  rows<OneGuildMember>(page)[1]->ButtonRemove->click();
  answerBox();
  heard<RequestGuildAction>();
  // An unknown code is shown as a number: the 9 is the code, while the 11 is not the account,
  // which is 12 here.
  answer(Reply::RemoveMember, 9, 12);
  EXPECT_EQ(error(), "unkonwn err:11,9");
}

TEST_F(GuildPages, LetOfficersDecideOnApplicants) {
  setPeople(Guild::ENUM_DEPUTY_CHAIRMAN, {});
  auto& page = openList(GuildMemberPanel::WAIT_MEMBER);
  // An empty waiting list still has one row, which says that nobody is there.
  ASSERT_EQ(rows<OneGuildWaitMember>(page).size(), 1u);
  EXPECT_TRUE(rows<OneGuildWaitMember>(page)[0]->noPart->isActive());
  EXPECT_EQ(*page.MemberCountLabel->text, "0/30");

  // Pushes one applicant together with the player's position, then taps his row on the page that
  // is already open.
  const auto openApplicant = [&](int32_t own) {
    setPeople(own, {person(11, "Vesper", 0, 0, Guild::ENUM_PENDING)});
    frame();
    rows<OneGuildWaitMember>(page)[0]->ButtonFunction->click();
    frame();
  };
  // The position is checked at the tap: an ordinary member gets a box, and the detail page does
  // not open.
  openApplicant(Guild::ENUM_ORDINARY_MEMBER);
  EXPECT_EQ(answerBox(), Localize::Get("[20427]"));
  EXPECT_FALSE(GuildMemberDetailPanel::instance);

  openApplicant(Guild::ENUM_CHAIRMAN);
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RequestApplicantDetails);
  // The details come through the store and not as an answer. They fill the open page and free the
  // input.
  store->UpdateGuildDetailsList(make<FriendLeaderRobotSync>(
      {.fdLeaderRobotList = {make<HelperRobot>({.acctID = 11, .Nickname = "Vesper"})}}));
  EXPECT_FALSE(BlockerScripts::isBlocking());
  ASSERT_TRUE(GuildMemberDetailPanel::instance->mainGMData);
  GuildMemberDetailPanel::instance->ButtonJoin->click();
  EXPECT_EQ(answerBox(), Localize::Get("[20373]"));
  // The detail page closes on confirming, before the answer, and still the answer's box can name
  // the applicant.
  EXPECT_FALSE(GuildMemberDetailPanel::instance);
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::ApproveMembership);
  answer(Reply::ApproveMembership, 0, 11);
  EXPECT_EQ(answerBox(), Localize::Get("[20382]", "Vesper"));
  // Takes the request for the new list that follows the success, so that the silence below can be
  // checked.
  heard<RequestGuildAction>();

  openApplicant(Guild::ENUM_CHAIRMAN);  // his details are known by now
  expectSilence();
  GuildMemberDetailPanel::instance->ButtonReject->click();
  answerBox();
  // Rejecting an applicant uses the same action as removing a member.
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RemoveMember);
  answer(Reply::RemoveMember, 3, 11);
  EXPECT_EQ(error(), Localize::Get("[20380]"));
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RequestAllGuildMember) << "who is there now?";

  openApplicant(Guild::ENUM_CHAIRMAN);  // whom another officer lets in before his eyes
  // He turns into a full member while his detail page is open. Since rejecting and removing are
  // one action, the page must look at his status again after the question and send no removal.
  store->UpdateGuildDataSync(
      static_cast<int32_t>(Reply::AddGuild),
      make<GuildDataSync>({.version = version, .guildMemberInfoList = {person(11, "Vesper", 0)}}));
  GuildMemberDetailPanel::instance->ButtonReject->click();
  answerBox();
  EXPECT_EQ(error(), Localize::Get("[20384]"));
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::RequestAllGuildMember) << "he stays a member";
}

TEST_F(GuildPages, OfferEveryPositionButTheOneThatHeHas) {
  setPeople(Guild::ENUM_CHAIRMAN, {person(11, "Vesper", Guild::ENUM_DEPUTY_CHAIRMAN)});
  auto& page = openList(GuildMemberPanel::REAL_MEMBER);
  rows<OneGuildMember>(page)[1]->ButtonFunction->click();
  frame();
  const auto panel = GuildFunctionPanel::instance;
  // The office he holds cannot be chosen. Until another is picked, the ordinary position is the
  // one that confirming asks about.
  EXPECT_FALSE(panel->ButtonPos2->isEnabled());
  panel->ButtonChangePosConfirm->click();
  EXPECT_EQ(answerBox(false), Localize::Get("[20419]", "Vesper", Localize::Get("[GUILDP0000]")));
  expectSilence();
  panel->ButtonPos1->click();
  panel->ButtonChangePosConfirm->click();
  answerBox();
  const auto request = heard<RequestGuildAction>();
  EXPECT_EQ(request.actionType, Guild::Appointment);
  // The new position travels in the version field.
  EXPECT_EQ(request.version, Guild::ENUM_CHAIRMAN);
  answer(Reply::AssignNewPost, 0, 11);
  EXPECT_EQ(answerBox(), Localize::Get("[20420]"));
  EXPECT_FALSE(GuildFunctionPanel::instance);
}

TEST_F(GuildPages, DissolveOnlyForWhoeverMeansIt) {
  setPeople(Guild::ENUM_CHAIRMAN, {});
  auto& page = open<GuildFullFunctionPanel>("GuildFullPanel");
  page.DestoryButton->click();
  EXPECT_EQ(answerBox(), Localize::Get("[20410]"));
  // The first box is answered, so this is the second question, where OK has to stand to the left
  // of Cancel. Declining here must send nothing.
  const auto box = SimpleMessageBoxPanel::instance;
  EXPECT_LT(box->ButtonOK->object().localPosition().x, box->ButtonCancel->object().localPosition().x);
  EXPECT_EQ(answerBox(false), Localize::Get("[20411]"));  // as the back key does
  expectSilence();
  page.DestoryButton->click();
  // Both questions have to be confirmed before the request goes out.
  answerBox();
  answerBox();
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::DestroyGuild);
  answer(Reply::DestroyGuild, 1);
  EXPECT_EQ(error(), Localize::Get("[20359]"));
  EXPECT_TRUE(GuildFullFunctionPanel::instance);
}

TEST_F(GuildPages, SwitchTheirLampsWithTheGuild) {
  setPeople(Guild::ENUM_DEPUTY_CHAIRMAN, {});
  auto& page = open<GuildFullFunctionPanel>("GuildFullPanel");
  // A deputy may work the lamps but not dissolve the guild.
  EXPECT_FALSE(page.DestoryButton->isEnabled());
  EXPECT_EQ(*page.PublicSprite->sprite, "Guild_GreenLight");
  EXPECT_EQ(*page.PermissionSprite->sprite, "Guild_OffLight");
  page.PermissionButton->click();
  EXPECT_EQ(heard<RequestGuildAction>().actionType, Guild::MembershipApprovalRequired);
  // The lamps follow the guild's row and not the press. Both values go to 1 here, which puts the
  // green lamp out and lights the red one.
  guild.memberRecruitmentPolicy = 1;
  guild.publicRecruitMember = 1;
  // The player loses his office in the same push, so the switch is locked under his hands, while
  // resigning remains open to him.
  setPeople(Guild::ENUM_ORDINARY_MEMBER, {});
  // A successful switch shows no box; the lamp is answer enough.
  answer(Reply::MembershipApproval, 0);
  frames(2);
  EXPECT_FALSE(SimpleMessageBoxPanel::instance);
  EXPECT_EQ(*page.PublicSprite->sprite, "Guild_OffLight");
  EXPECT_EQ(*page.PermissionSprite->sprite, "Guild_RedLight");
  EXPECT_FALSE(page.PermissionButton->isEnabled());
  EXPECT_TRUE(page.ButtonResign->isEnabled());
}

TEST_F(GuildPages, StandByThemselvesAsWell) {
  setPeople(Guild::ENUM_CHAIRMAN, {});
  const auto page = GuildFullFunctionPanel::Create(*root);
  frame();
  EXPECT_TRUE(page->DestoryButton->isEnabled());
  // The page has to answer this message by destroying itself, after which the reference to it is
  // empty.
  page->object().send("onCloseClick");
  frame();
  EXPECT_FALSE(page);
}

TEST_F(GuildPages, EditATextUntilItIsTaken) {
  setPeople(Guild::ENUM_CHAIRMAN, {});
  const auto editor = GuildInputBoxPanel::Create(*root, GuildInputBoxPanel::DESCRIPT);
  frame();
  EXPECT_EQ(*editor->AnnonucementInput->text, "Late");
  // One letter more than the 50 that are sent. It is typed once, so the second pass also shows
  // that the refusal kept the text.
  editor->AnnonucementInput->text = std::string(51, 'x');
  for (const int64_t code : {2, 0}) {
    editor->ConfirmButton->click();
    const auto request = heard<RequestGuildAction>();
    EXPECT_EQ(request.actionType, Guild::ChangeDesciption);
    EXPECT_EQ(request.desc, std::string(50, 'x'));
    answer(Reply::ChangeDesciption, code);
    EXPECT_EQ(answerBox(), Localize::Get(code ? "[20434]" : "[20434A]"));
    // Only code 0 closes the editor.
    EXPECT_EQ(bool(GuildInputBoxPanel::instance), code != 0);
  }
}

TEST_F(GuildPages, SendTheChangedSettingsOneByOne) {
  setPeople(Guild::ENUM_CHAIRMAN, {});
  auto& page = open<GuildSettingPanel>("GuildSettingPart");
  // With nothing changed there is a box and no request.
  page.ConfirmButton->click();
  EXPECT_EQ(answerBox(), Localize::Get("[20431]"));
  page.AnnonucementInput->text = "Ten";
  page.descInput->text = "Early";
  // Pressed once, the public switch counts as changed; the other one, pressed twice, is back where
  // it was and must not be sent.
  page.PublicButton->click();
  page.PermissionButton->click();
  page.PermissionButton->click();  // not this one after all
  page.ConfirmButton->click();
  // The three changes go out one after another, each only when the one before is answered. The
  // refusal in the middle must not stop the third.
  for (const auto& [action, kind, code] : {std::tuple{Guild::ChangeAnnoncement, Reply::ChangeAnnoncement, 0},
                                           {Guild::ChangeDesciption, Reply::ChangeDesciption, 2},
                                           {Guild::OpenRecruitmentOff, Reply::OpenRecruitmentOff, 0}}) {
    EXPECT_EQ(heard<RequestGuildAction>().actionType, action);
    EXPECT_TRUE(BlockerScripts::isBlocking());
    answer(kind, code);
  }
  // One box closes the whole series and lists only the refused change, each entry ending with a
  // line break.
  EXPECT_EQ(answerBox(), Localize::Get("[20434]") + "\r\n");
}

}  // namespace
