// What members and officers of a guild may do, what they say to each other, and the letters that players
// write.
#include "devserver/Guilds.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatCommon.h"
#include "tests/devserver/fixture.h"
#include "wire/player/friends.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using Action = GuildProtocol::GuildAction;
using Status = GuildProtocol::GuildMemberStatus;
using testing::Contains;
using testing::ElementsAre;
using testing::Field;

// Anna leads a guild of which Boris is a member. Carol is in none.
struct GuildOffices : testing::Test {
  // The server's clock. The tests move it forward by assigning to it, so hours can pass without
  // waiting.
  engine::DateTime now{2026, 5, 4, 12};
  // Declared before the clients, which are built on it and, as later members, are destroyed before
  // it.
  Server server{{.world = worldFolder}};
  TinyClient anna{server}, boris{server}, carol{server};
  Ptr<Guild> guild;

  GuildOffices() {
    // The lambda reads the field at every call, so a later change of now is seen by the server at
    // once. A copy of the value would freeze the time.
    server.utcNow = [this] { return now; };
    server.isQuiet = true;
    // This replaces the usual greeting. Boxes are emptied here because the tests of letters count
    // from zero and expect exact sizes.
    server.accounts.greet = [this](Player& player) {
      player.lastDay = now.toUnixSeconds();
      player.mail.clear();
    };
    for (const auto& [client, name] : {std::pair{&anna, "anna"}, {&boris, "boris"}, {&carol, "carol"}}) {
      client->send(RequestJPLogin{.loginName = name});
      // Letters are addressed by nickname, so the name used for the login also becomes the one
      // under which the tests write to the player.
      client->session->changePlayer().account->nickName = name;
    }
    guild = found(server, {.guildName = "Ash"}, id(anna));
    setPerson(server, *guild, id(boris), Status::ENUM_MEMBER);
    // Whatever the logins and the founding have sent is thrown away here, so that the first
    // receive() of a test shows what the test itself has caused.
    listen();
  }
  static int64_t id(const TinyClient& client) { return client.session->player().id(); }
  void listen() {
    for (TinyClient* client : {&anna, &boris, &carol}) client->receive();
  }
  // Asks and waits for the record called reply, then casts its plain number to the enum of the
  // action. Result occurs only as the return type, so the caller has to name it.
  template <class Result>
  Result act(TinyClient& client, std::string_view reply, const RequestGuildAction& request) {
    return static_cast<Result>(client.ask<GuildDataSync>(request, reply).result);
  }
  // The client must be in the guild: personIn() gives nothing for outsiders, and its result is
  // dereferenced here without a check.
  int32_t positionOf(const TinyClient& client) { return personIn(*guild, id(client))->position; }
  // Keeps the order of arrival, on which the ElementsAre checks rely.
  static std::vector<std::string> names(const std::vector<WireRecord>& records) {
    std::vector<std::string> all;
    for (const WireRecord& record : records) all.push_back(record.name);
    return all;
  }
};

TEST_F(GuildOffices, OnlyOfficersDecideOnApplications) {
  using Result = GuildProtocol::AddGuildMemberResult;
  const auto approve = [&](TinyClient& client) {
    return act<Result>(client, "CB_ApproveMembership",
                       {.actionType = Action::ApproveMembership, .acctID = id(carol)});
  };
  // Uses send and receive instead of ask because the name of the answer is itself the result: it
  // differs between an applicant who is found and one who is not.
  const auto look = [&](TinyClient& client) {
    client.send(RequestGuildAction{.actionType = Action::RequestApplicantDetails, .acctID = id(carol)});
    return names(client.receive());
  };
  EXPECT_EQ(approve(anna), Result::ENUM_NOT_IN_PENDING_LIST);
  EXPECT_THAT(look(anna), ElementsAre("CB_RequestApplicantDetails"));  // there is nobody
  setPerson(server, *guild, id(carol), Status::ENUM_PENDING);
  // The checks with ElementsAre allow no other record, so anything that the new application has
  // sent must be gone first.
  listen();
  EXPECT_THAT(look(anna), ElementsAre("CB_SyncApplicantDetails"));
  // The refusal must leave Carol pending, or Anna's approval in the next line could not succeed.
  EXPECT_EQ(approve(boris), Result::ENUM_NO_AUTHORITY_ADD_MEMBER);
  EXPECT_EQ(approve(anna), Result::ENUM_ADD_SUCCESS);
  // Carol has asked for nothing; the server tells her by itself that she now has a guild.
  EXPECT_THAT(names(carol.receive()), Contains("CB_AddGuild"));
  EXPECT_EQ(personIn(*guild, id(carol))->status, Status::ENUM_MEMBER);
}

// His nation and his booking are those of his guild: he would lose the battle that he is in.
TEST_F(GuildOffices, WhoeverHasTeamsAtTheFrontStaysWhereHeIs) {
  const auto sendOut = [&](TinyClient& client) {
    server.war.deploy(server.war.enlist(client.session->player()), 1, 1);
  };
  // Returns the bare number, since each action below is compared with a different enum.
  const auto answer = [&](TinyClient& client, const char* reply, const RequestGuildAction& request) {
    return client.ask<GuildDataSync>(request, reply).result;
  };
  for (TinyClient* client : {&anna, &boris, &carol}) client->session->changePlayer().account->LV = 10;
  server.war.advance(now);
  setPerson(server, *guild, id(carol), Status::ENUM_PENDING);
  // Anna sends nobody out. That she still cannot dissolve the guild below is due to her member
  // Boris, not to teams of her own.
  sendOut(boris);
  sendOut(carol);
  // The requests are built once because some are sent again after the battle. The same request
  // then gets another answer only because time has passed and the earlier steps have changed who
  // belongs where.
  const RequestGuildAction leave{.actionType = Action::Resign}, dissolve{.actionType = Action::DestroyGuild},
      approve{.actionType = Action::ApproveMembership, .acctID = id(carol)},
      remove{.actionType = Action::RemoveMember, .acctID = id(boris)},
      reject{.actionType = Action::RemoveMember, .acctID = id(carol)},
      join{.actionType = Action::ApplyForGuild, .guildName = "Ash"},
      create{.actionType = Action::CreateNewGuild, .guildName = "Slag"};
  EXPECT_EQ(answer(boris, "CB_Resign", leave), int32_t(GuildProtocol::ResignGuild::ENUM_STRONGHOLD_PERIOD));
  EXPECT_EQ(answer(anna, "CB_RemoveMember", remove),
            int32_t(GuildProtocol::KickGuildMemberResult::ENUM_STRONGHOLD_PERIOD));
  EXPECT_EQ(answer(anna, "CB_DestroyGuild", dissolve),
            int32_t(GuildProtocol::EraseGuildResult::ENUM_STRONGHOLD_WAR_PERIOD));
  EXPECT_EQ(answer(anna, "CB_ApproveMembership", approve),
            int32_t(GuildProtocol::AddGuildMemberResult::ENUM_STRONGHOLD_PERIOD));
  // Removing an applicant rejects the application, which is allowed even while her teams are out.
  // It also leaves Carol without any tie to the guild, so the next two refusals come from the war
  // alone.
  EXPECT_EQ(answer(anna, "CB_RemoveMember", reject), 0) << "he never was a member";
  EXPECT_EQ(answer(carol, "CB_ApplyForGuild", join),
            int32_t(GuildProtocol::AddPendingMemberResultEnum::ENUM_STRONGHOLD_WAR_PERIOD));
  EXPECT_EQ(answer(carol, "CB_CreateNewGuild", create),
            int32_t(GuildProtocol::CreateGuildResultEnum::ENUM_STRONGHOLD_WAR_PERIOD));

  // Both phases are given in seconds and added up, which carries the clock past the end of the
  // battle. The war is then told the new time explicitly in the next line.
  now = now + engine::TimeSpan(0, 0, War::freeze + War::battle);  // the war rests
  server.war.advance(now);
  // The order matters: Carol can apply only while the guild exists, and Boris can leave only
  // before Anna dissolves it.
  EXPECT_EQ(answer(carol, "CB_ApplyForGuild", join), 0);
  EXPECT_EQ(answer(boris, "CB_Resign", leave), 0);
  EXPECT_EQ(answer(anna, "CB_DestroyGuild", dissolve), 0);
}

TEST_F(GuildOffices, NobodySendsTheChairmanAway) {
  using Result = GuildProtocol::KickGuildMemberResult;
  const auto remove = [&](TinyClient& client, const TinyClient& target) {
    return act<Result>(client, "CB_RemoveMember", {.actionType = Action::RemoveMember, .acctID = id(target)});
  };
  EXPECT_EQ(remove(boris, anna), Result::ENUM_KICK_INVALID_PERSON);
  // The same attempt is made again with a higher post, to show that even a deputy cannot remove
  // the chairman.
  setPerson(server, *guild, id(boris), Status::ENUM_MEMBER, GuildProtocol::ENUM_DEPUTY_CHAIRMAN);
  EXPECT_EQ(remove(boris, anna), Result::ENUM_KICK_INVALID_PERSON);
  EXPECT_EQ(remove(boris, boris), Result::ENUM_CANNOT_KICK_YOURSELF);
  EXPECT_EQ(remove(boris, carol), Result::ENUM_KICK_NON_EXIST_PERSON);
  // Clears the box of Boris, so that the CB_RemoveGuild found below stems from his removal.
  listen();
  EXPECT_EQ(remove(anna, boris), Result::ENUM_KICK_SUCCESS);
  EXPECT_THAT(names(boris.receive()), Contains("CB_RemoveGuild"));
  EXPECT_FALSE(personIn(*guild, id(boris)));
}

TEST_F(GuildOffices, AChairmanGivesHisPlaceAwayBeforeHeLeaves) {
  using Leave = GuildProtocol::ResignGuild;
  using Appoint = GuildProtocol::AssignmentResult;
  const auto resign = [&](TinyClient& client) {
    return act<Leave>(client, "CB_Resign", {.actionType = Action::Resign});
  };
  // The new post travels in the field version of the request.
  const auto appoint = [&](TinyClient& client, const TinyClient& target, int32_t position) {
    return act<Appoint>(client, "CB_AssignNewPost",
                        {.actionType = Action::Appointment, .acctID = id(target), .version = position});
  };
  EXPECT_EQ(resign(carol), Leave::ENUM_NO_GUILD);
  EXPECT_EQ(resign(anna), Leave::ENUM_CHAIRMAN);
  EXPECT_EQ(appoint(boris, anna, 0), Appoint::Invalid_Approver);
  // Three different reasons give the same answer: Carol is not in the guild, 3 is not a post that
  // can be given, and Anna cannot appoint herself.
  EXPECT_EQ(appoint(anna, carol, 1), Appoint::Invalid_Position);
  EXPECT_EQ(appoint(anna, boris, 3), Appoint::Invalid_Position);
  EXPECT_EQ(appoint(anna, anna, 0), Appoint::Invalid_Position);
  // Giving the post 2 hands over the chair. Boris becomes chairman and Anna becomes deputy in the
  // same step, so there are never two chairmen, and as a deputy she is free to resign.
  EXPECT_EQ(appoint(anna, boris, 2), Appoint::ENUM_Success);
  EXPECT_EQ(positionOf(boris), GuildProtocol::ENUM_CHAIRMAN);
  EXPECT_EQ(positionOf(anna), GuildProtocol::ENUM_DEPUTY_CHAIRMAN);
  EXPECT_EQ(resign(anna), Leave::ENUM_RESIGN_SUCESS);

  using Erase = GuildProtocol::EraseGuildResult;
  const auto destroy = [&](TinyClient& client) {
    return act<Erase>(client, "CB_DestroyGuild", {.actionType = Action::DestroyGuild});
  };
  // Carol joins as a plain member, to be refused first and then to show that the end of the guild
  // frees the others too.
  setPerson(server, *guild, id(carol), Status::ENUM_MEMBER);
  EXPECT_EQ(destroy(carol), Erase::ENUM_NO_AUTHORITY_ERASE);
  EXPECT_EQ(destroy(boris), Erase::ENUM_ERASE_SUCCESS);
  EXPECT_FALSE(guildOf(server, id(carol)));
  EXPECT_EQ(destroy(boris), Erase::ENUN_NO_GUILD);
}

TEST_F(GuildOffices, WhatOfficersChangeIsSeenByAll) {
  struct Case {
    const char* reply;
    RequestGuildAction request;
    int32_t expected;
  };
  const std::string tooLong(151, 'x');
  // Builds the same four requests with the answer expected for all of them: 1 when Boris, a plain
  // member, sends them and 0 when Anna does.
  const auto changes = [&](int32_t refused) {
    return std::vector<Case>{
        {"CB_ChangeAnnoncement",
         {.actionType = Action::ChangeAnnoncement, .annoncement = "At nine"},
         refused},
        {"CB_ChangeDesciption", {.actionType = Action::ChangeDesciption, .desc = "Late risers"}, refused},
        {"CB_MembershipApproval", {.actionType = Action::MembershipApprovalRequired}, refused},
        {"CB_OpenRecruitmentOff", {.actionType = Action::OpenRecruitmentOff}, refused}};
  };
  for (const Case& test : changes(1))
    EXPECT_EQ(act<int32_t>(boris, test.reply, test.request), test.expected) << test.reply;
  // A refusal must not have written anything before it was answered.
  EXPECT_EQ(guild->data->announcement, "");
  for (const Case& test : changes(0)) {
    // Emptied before each change, so that Boris must receive exactly one CB_AddGuild for it.
    // Members learn of a change by getting the guild anew.
    listen();
    EXPECT_EQ(act<int32_t>(anna, test.reply, test.request), test.expected) << test.reply;
    EXPECT_THAT(names(boris.receive()), ElementsAre("CB_AddGuild"));
  }
  EXPECT_EQ(guild->data->announcement, "At nine");
  EXPECT_EQ(guild->data->description, "Late risers");
  EXPECT_EQ(guild->data->memberRecruitmentPolicy, 1);
  // The value is 1 when recruitment is off and 0 when it is on, the reverse of what the field's
  // name suggests.
  EXPECT_EQ(guild->data->publicRecruitMember, 1);
  EXPECT_EQ(act<int32_t>(anna, "CB_ChangeAnnoncement",
                         {.actionType = Action::ChangeAnnoncement, .annoncement = tooLong}),
            2);
  // Automatic approval is answered under the same name as required approval, while switching
  // recruitment on has a reply name of its own.
  act<int32_t>(anna, "CB_MembershipApproval", {.actionType = Action::MembershipAutoApproval});
  act<int32_t>(anna, "CB_OpenRecruitmentOn", {.actionType = Action::OpenRecruitmentOn});
  EXPECT_EQ(guild->data->memberRecruitmentPolicy + guild->data->publicRecruitMember, 0);
}

TEST_F(GuildOffices, MembersTalkOneLineASecond) {
  using Result = ChatCommon::GuildChannelResult;
  const auto say = [&](TinyClient& client, const std::string& text) {
    return act<Result>(client, "CB_GuildChannel", {.actionType = Action::GuildChannel, .annoncement = text});
  };
  EXPECT_EQ(say(carol, "Hello"), Result::Invalid_Speaker);
  // The line of 31 characters does not count as spoken: Anna's next one succeeds although the
  // clock has not moved.
  EXPECT_EQ(say(anna, std::string(31, 'x')), Result::Msg_Too_Long);
  EXPECT_EQ(say(anna, "Who has ore?"), Result::ENUM_Success);
  EXPECT_EQ(say(anna, "Nobody?"), Result::Speak_Too_Often);
  // The pause is counted for each speaker, so Boris may talk in the same second in which Anna was
  // refused.
  EXPECT_EQ(say(boris, "Two crates."), Result::ENUM_Success);
  now = now + engine::TimeSpan(0, 0, 1);
  EXPECT_EQ(say(anna, "Thanks."), Result::ENUM_Success);
  // The three are "Who has ore?", "Two crates." and "Thanks."; refused lines are not kept.
  EXPECT_EQ(guild->lines.size(), 3u);
  EXPECT_THAT(names(carol.receive()), testing::IsEmpty());
}

// --- letters ---

struct LettersOnServer : GuildOffices {
  // The title goes into name and the recipient's nickname into targetName. The result is 0 when
  // the letter is accepted; other numbers tell why it was refused.
  int32_t write(TinyClient& client, const char* target, const std::string& title, const std::string& text) {
    return client
        .ask<MailDataSync>(
            RequestMailAction{.actionType = 1, .name = title, .msg = text, .targetName = target},
            "CB_MailSend")
        .result;
  }
};

TEST_F(LettersOnServer, ReachWhoeverWantsThem) {
  EXPECT_EQ(write(carol, "nobody", "Hi", ""), 1);
  // The title is empty as well, yet the answer is 2: the length of the text counts before the
  // missing content, which gives 4.
  EXPECT_EQ(write(carol, "anna", "", std::string(201, 'x')), 2);
  EXPECT_EQ(write(carol, "anna", std::string(25, 'x'), ""), 3);
  EXPECT_EQ(write(carol, "anna", "", ""), 4);
  EXPECT_EQ(write(carol, "carol", "Hi", ""), 5);
  EXPECT_EQ(write(carol, "anna", "Hi", "May I join?"), 0);
  // One record for six attempts, so the five refused letters have not reached her.
  EXPECT_THAT(names(anna.receive()), ElementsAre("CB_AddMail"));

  // No strangers any more.
  anna.ask<MailDataSync>(RequestMailAction{.actionType = 5, .mailList = {3}}, "CB_MailSend");
  // A stranger who is shut out gets the same 1 as for an unknown name. Members of her guild and
  // friends still get through.
  EXPECT_EQ(write(carol, "anna", "Hi", "Again"), 1);
  EXPECT_EQ(write(boris, "anna", "Hi", "From the guild"), 0);
  anna.session->changePlayer().friends.push_back(
      make<FriendRecord>({.UID = 1, .ownerID = id(carol), .target_id = id(anna), .relationType = 2}));
  EXPECT_EQ(write(carol, "anna", "Hi", "As a friend"), 0);
  EXPECT_EQ(anna.session->player().mail.size(), 3u);
}

TEST_F(LettersOnServer, OneSenderDoesNotFillTheBox) {
  // Writes to Anna until the server refuses and returns how many letters were accepted. The bound
  // of 200 ends the loop even if no refusal comes. The first record must be the answer, so the
  // sender may have nothing else waiting.
  const auto fill = [&](TinyClient& client) {
    int32_t sent = 0;
    for (; sent < 200; ++sent) {
      client.send(RequestMailAction{.actionType = 1, .name = "Hi", .targetName = "anna"});
      if (names(client.receive()).front() == "ErrorCodeData") break;
    }
    return sent;
  };
  EXPECT_EQ(fill(carol), 10);
  EXPECT_EQ(fill(boris), 10);
  const auto& mail = anna.session->changePlayer().mail;
  std::vector<int64_t> all;
  for (const Ptr<MailBox>& letter : mail) all.push_back(letter->UID);
  // Marks all 20 letters as read. The limit of ten counts a sender's unread letters, so Carol can
  // then write ten more.
  anna.send(RequestMailAction{.actionType = 4, .mailList = all});
  EXPECT_EQ(fill(carol), 10) << "she has read the others";
  for (const Ptr<MailBox>& letter : mail) letter->giftStatus = 1;
  // The box holds 30 letters here. Boris adds ten a round, all marked as read, so seven rounds
  // reach 100; the remaining three must not take it further.
  for (int i = 0; i < 10; ++i) {
    fill(boris);
    for (const Ptr<MailBox>& letter : mail) letter->giftStatus = 1;
  }
  EXPECT_EQ(mail.size(), 100u);
}

TEST_F(LettersOnServer, GoToTheOnlyOneOfThatName) {
  EXPECT_EQ(carol.ask<ErrorCodeData>(Nickname{"anna"}).code, 1);
  EXPECT_EQ(carol.ask<AccountData>(Nickname{"Caroline"}).nickName, "Caroline");
  boris.session->changePlayer().account->nickName = "anna";  // as newcomers have the same
  // Boris may confirm the name that he already has, though Anna bears it too; Carol was refused it
  // above.
  EXPECT_EQ(boris.ask<AccountData>(Nickname{"anna"}).nickName, "anna");
}

TEST_F(LettersOnServer, ArriveFromThePeopleAsWell) {
  server.isQuiet = false;
  // No player is called Mags, but the name belongs to one of the people, so the letter is accepted
  // instead of getting 1.
  EXPECT_EQ(write(carol, "Mags", "Hi", ""), 0);
  // The reply is not written at once: the clock has to move on and poll() has to run before it
  // arrives.
  now = now + engine::TimeSpan(0, 0, 6);
  server.poll();
  ASSERT_EQ(carol.session->player().mail.size(), 1u);
  EXPECT_EQ(carol.session->player().mail[0]->senderName, "Mags");
}

// Players could once call themselves as they liked.
TEST_F(LettersOnServer, ForThePeopleReachNobodyWhoIsCalledLikeThem) {
  anna.session->changePlayer().account->nickName = "Mags";
  // Case does not matter for the names of the people: "mags" also goes to them and passes Anna by.
  EXPECT_EQ(write(carol, "mags", "Hi", ""), 0);
  EXPECT_TRUE(anna.session->player().mail.empty());
  anna.session->changePlayer().friends.push_back(
      make<FriendRecord>({.UID = 1, .ownerID = id(carol), .target_id = id(anna), .relationType = 2}));
  EXPECT_EQ(write(carol, "Mags", "Hi", ""), 0);
  EXPECT_EQ(anna.session->player().mail.size(), 1u) << "a friend means her";
  boris.session->changePlayer().account->nickName = "CAROL";
  // Without regard to case the name fits both Boris and Carol; the exact spelling decides for her.
  EXPECT_EQ(write(anna, "carol", "Hi", ""), 0);
  EXPECT_EQ(carol.session->player().mail.size(), 1u) << "the one of exactly this name";
}

TEST_F(LettersOnServer, AreMarkedAndDeletedWithoutTheGifts) {
  Player& player = anna.session->changePlayer();
  write(boris, "anna", "Hi", "");
  write(carol, "anna", "Ho", "");
  const int64_t first = player.mail[0]->UID, second = player.mail[1]->UID;
  // Turns the second letter into one with a gift, which may be neither marked nor deleted along
  // with the first.
  player.mail[1]->mailType = 2;
  anna.receive();
  anna.send(RequestMailAction{.actionType = 4, .mailList = {first, second}});
  EXPECT_THAT(names(anna.receive()), ElementsAre("CB_AddMail"));  // and no answer
  EXPECT_EQ(player.mail[0]->giftStatus, 1);
  EXPECT_EQ(player.mail[1]->giftStatus, 0);
  anna.send(RequestMailAction{.actionType = 2, .mailList = {first, second}});
  // Deleting does have an answer, unlike marking: first the removal, then the result.
  EXPECT_THAT(names(anna.receive()), ElementsAre("CB_RemoveMail", "CB_MailSend"));
  ASSERT_EQ(player.mail.size(), 1u);
  EXPECT_EQ(player.mail[0]->UID, second);
}

}  // namespace
}  // namespace devserver
