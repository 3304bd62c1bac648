// The people of a guild: its members, its officers and its chat.
#include "devserver/Guilds.h"
#include "devserver/company.h"
#include "devserver/words.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatCommon.h"
#include "wire/player/friends.h"

namespace devserver {
namespace {

using Add = GuildProtocol::AddGuildMemberResult;
using Appoint = GuildProtocol::AssignmentResult;
using Erase = GuildProtocol::EraseGuildResult;
using Kick = GuildProtocol::KickGuildMemberResult;
using Leave = GuildProtocol::ResignGuild;

// Of his guild, be it as a member or an applicant.
Ptr<GuildMemberData> target(const GuildCall& call) {
  // Null if the caller has no guild or the account is not in it. The judges below call this before
  // they test the caller's rights, so it must bear a missing guild.
  return call.guild ? personIn(*call.guild, call.request.acctID) : nullptr;
}

bool isChairman(const GuildCall& call) {
  // Membership is tested first because an applicant has a row in the guild as well, and own is
  // read only after that.
  return call.isMember() && call.own->position == GuildProtocol::ENUM_CHAIRMAN;
}

// --- who comes and goes ---

void approve(const GuildCall& call) {
  // The tests sit in a lambda so that each can return its refusal, while the reply is sent at one
  // place. The right to approve is judged before anything about the applicant is told.
  const auto judge = [&] {
    const auto applicant = target(call);
    if (!call.isOfficer()) return Add::ENUM_NO_AUTHORITY_ADD_MEMBER;
    if (!applicant || applicant->status != GuildProtocol::ENUM_PENDING) return Add::ENUM_NOT_IN_PENDING_LIST;
    // The account may not be found; then the test for expeditions is skipped and the others still
    // hold.
    const auto player = call.server.accounts.find(applicant->acctID);
    if (player && !player->warExpeditions.empty()) return Add::ENUM_PENDING_EXPEDITION;
    if (isAtTheFront(call.server, applicant->acctID)) return Add::ENUM_STRONGHOLD_PERIOD;
    // Room is tested last, so a full guild is reported only for an applicant who could otherwise
    // join.
    return isFull(call.server, *call.guild) ? Add::ENUM_MAX_GUILD_MEMBER : Add::ENUM_ADD_SUCCESS;
  };
  const Add result = judge();
  if (result == Add::ENUM_ADD_SUCCESS)
    setPerson(call.server, *call.guild, call.request.acctID, GuildProtocol::ENUM_MEMBER);
  call.reply("CB_ApproveMembership", result, call.request.acctID);
}

void sendAway(const GuildCall& call) {  // a member or an applicant
  const auto judge = [&] {
    const auto person = target(call);
    // Comes before the test of rights, so that everybody, officers included, is told the same
    // about himself. Members leave through resign.
    if (call.request.acctID == call.player.id()) return Kick::ENUM_CANNOT_KICK_YOURSELF;
    if (!person) return Kick::ENUM_KICK_NON_EXIST_PERSON;
    // The chairman can't be removed by his officers; he has to hand over his office first.
    if (!call.isOfficer() || person->position == GuildProtocol::ENUM_CHAIRMAN)
      return Kick::ENUM_KICK_INVALID_PERSON;
    // Only a full member is held back by the front. An applicant can be turned down at any time.
    if (person->status == GuildProtocol::ENUM_MEMBER && isAtTheFront(call.server, person->acctID))
      return Kick::ENUM_STRONGHOLD_PERIOD;
    return Kick::ENUM_KICK_SUCCESS;
  };
  const Kick result = judge();
  if (result == Kick::ENUM_KICK_SUCCESS) removePerson(call.server, *call.guild, call.request.acctID);
  call.reply("CB_RemoveMember", result, call.request.acctID);
}

void resign(const GuildCall& call) {
  // The first case that applies decides. A chairman can't simply leave: he makes another member
  // chairman through appoint, which leaves him a deputy, or he dissolves the guild.
  const Leave result = !call.guild                                   ? Leave::ENUM_NO_GUILD
                       : !call.isMember()                            ? Leave::ENUM_NOT_GUILD_MEMBER
                       : isChairman(call)                            ? Leave::ENUM_CHAIRMAN
                       : isAtTheFront(call.server, call.player.id()) ? Leave::ENUM_STRONGHOLD_PERIOD
                                                                     : Leave::ENUM_RESIGN_SUCESS;
  if (result == Leave::ENUM_RESIGN_SUCESS) removePerson(call.server, *call.guild, call.player.id());
  call.reply("CB_Resign", result);
}

void destroy(const GuildCall& call) {
  const auto isOut = [&](const Ptr<GuildMemberData>& member) {
    return isAtTheFront(call.server, member->acctID);
  };
  // One member at the front is enough to stop the end of the guild. The conditions are evaluated
  // in turn, so the members are not read unless there is a guild and the caller is its chairman.
  const Erase result = !call.guild         ? Erase::ENUN_NO_GUILD
                       : !isChairman(call) ? Erase::ENUM_NO_AUTHORITY_ERASE
                       : std::ranges::any_of(membersOf(*call.guild), isOut)
                           ? Erase::ENUM_STRONGHOLD_WAR_PERIOD
                           : Erase::ENUM_ERASE_SUCCESS;
  if (result == Erase::ENUM_ERASE_SUCCESS) dissolve(call.server, call.guild);
  call.reply("CB_DestroyGuild", result);
}

// Where there are details, only they are sent. Code 0 says that there is no such applicant any more.
void describeApplicant(const GuildCall& call) {
  // The codes reach the client as numbers: gone is 0 and notForYou is 1.
  enum Answer : int32_t { gone, notForYou };
  const auto applicant = target(call);
  // Account and leading robot are fetched with null tests, since they are looked up before the
  // rights are known. An applicant without a leading robot is answered like one who is gone.
  const auto player = call.server.anybody(call.request.acctID);
  const auto robot = player ? leaderOf(*player) : nullptr;
  if (!call.isOfficer()) return call.reply("CB_RequestApplicantDetails", notForYou, call.request.acctID);
  if (!applicant || applicant->status != GuildProtocol::ENUM_PENDING || !robot)
    return call.reply("CB_RequestApplicantDetails", gone, call.request.acctID);
  call.session.send(FriendLeaderRobotSync{.fdLeaderRobotList = {robot}}, "CB_SyncApplicantDetails");
}

// --- offices ---

// Whoever makes another one the chairman becomes his deputy.
void appoint(const GuildCall& call) {
  // The new position travels in version.
  const int32_t position = call.request.version;
  const auto member = target(call);
  const auto judge = [&] {
    if (!isChairman(call)) return Appoint::Invalid_Approver;
    // He can't appoint himself, nor an applicant. The range test relies on the positions being
    // numbered from ordinary member up to chairman, and it must precede the cast in give, which
    // takes any number.
    const bool isPossible = member && member != call.own && member->status == GuildProtocol::ENUM_MEMBER &&
                            position >= GuildProtocol::ENUM_ORDINARY_MEMBER &&
                            position <= GuildProtocol::ENUM_CHAIRMAN;
    return isPossible ? Appoint::ENUM_Success : Appoint::Invalid_Position;
  };
  const Appoint result = judge();
  if (result == Appoint::ENUM_Success) {
    const auto give = [&](int64_t account, int32_t office) {
      setPerson(call.server, *call.guild, account, GuildProtocol::ENUM_MEMBER,
                static_cast<GuildProtocol::GuildMemberPosition>(office));
    };
    give(member->acctID, position);
    // When A makes B chairman, B has received the office just above. Then A becomes deputy, the
    // guild's chairmanAcct names B, and the campaign is handed over from A to B. All these must
    // change together, or the guild would have two chairmen or name the wrong one.
    if (position == GuildProtocol::ENUM_CHAIRMAN) {
      give(call.player.id(), GuildProtocol::ENUM_DEPUTY_CHAIRMAN);
      call.guild->data->chairmanAcct = member->acctID;
      call.server.war.campaign.handOver(call.player.id(), member->acctID);
      showGuild(call.server, *call.guild);
    }
  }
  call.reply("CB_AssignNewPost", result, call.request.acctID);
}

// --- what officers change ---

template <auto Field, class Value>
void change(const GuildCall& call, const Value& value) {
  (*call.guild->data).*Field = value;
  // Callers need not show the guild themselves. They must have tested the rights before, as the
  // guild is used here without a null test.
  showGuild(call.server, *call.guild);
}

void announce(const GuildCall& call) {
  using Result = GuildProtocol::ChangeGuildAnnoncementResult;
  // Rights come before the length of the text, so an outsider learns nothing but that he may not
  // do this.
  const Result result = !call.isOfficer() ? Result::Invalid_Person
                        : !fits(call.request.annoncement, GuildCommon::GUILD_COMMENT_MAX)
                            ? Result::Invalid_Annoncement
                            : Result::ENUM_Success;
  if (result == Result::ENUM_Success) change<&GuildData::announcement>(call, call.request.annoncement);
  call.reply("CB_ChangeAnnoncement", result);
}

// Works like announce, with a limit and a field of its own.
void describe(const GuildCall& call) {
  using Result = GuildProtocol::ChangeGuildDescResult;
  const Result result = !call.isOfficer() ? Result::Invalid_Person
                        : !fits(call.request.desc, GuildCommon::GUILD_WELCOME_COMMENT_MAX)
                            ? Result::Invalid_Description
                            : Result::ENUM_Success;
  if (result == Result::ENUM_Success) change<&GuildData::description>(call, call.request.desc);
  call.reply("CB_ChangeDesciption", result);
}

// A switch of two positions.
template <auto Field, int32_t value>
void flip(const GuildCall& call) {
  // Both approval settings share one reply name, while recruitment has one for on and one for off.
  // The field is tested first, because value alone doesn't tell which of the two switches is
  // meant.
  constexpr const char* reply = Field == &GuildData::memberRecruitmentPolicy    ? "CB_MembershipApproval"
                                : value == GuildProtocol::ENUM_Open_Recruitment ? "CB_OpenRecruitmentOn"
                                                                                : "CB_OpenRecruitmentOff";
  if (call.isOfficer()) change<Field>(call, value);
  // The code is the negated right: 0 when the switch was set, 1 when the caller is no officer.
  call.reply(reply, !call.isOfficer());
}

// --- the chat ---

void talk(const GuildCall& call) {
  using Result = ChatCommon::GuildChannelResult;
  // A chat line uses the same field of the request as an announcement.
  const Text& line = call.request.annoncement;
  // The test for speaking too often comes last and is reached only by a member whose line fits, so
  // refused lines never get to it.
  const Result result = !call.isMember()                               ? Result::Invalid_Speaker
                        : !fits(line, ChatCommon::CHAT_MSG_MAX)        ? Result::Msg_Too_Long
                        : call.server.speaksTooOften(call.player.id()) ? Result::Speak_Too_Often
                                                                       : Result::ENUM_Success;
  if (result == Result::ENUM_Success) {
    // The line is said before the company answers, so the answer follows what it answers to.
    say(call.server, *call.guild, call.player.account->nickName, line);
    company::answer(call.server, *call.guild);
  }
  call.reply("CB_GuildChannel", result);
}

}  // namespace

GuildOperations officeOperations() {
  using Action = GuildProtocol::GuildAction;
  // The pointers to the fields are constexpr because flip takes them as template arguments. Each
  // pair of field and value becomes a function of its own with the signature that this table
  // needs.
  constexpr auto policy = &GuildData::memberRecruitmentPolicy, recruitment = &GuildData::publicRecruitMember;
  return {{Action::ApproveMembership, approve},
          {Action::RemoveMember, sendAway},
          {Action::Resign, resign},
          {Action::DestroyGuild, destroy},
          {Action::RequestApplicantDetails, {describeApplicant, true}},
          {Action::Appointment, appoint},
          {Action::ChangeAnnoncement, announce},
          {Action::ChangeDesciption, describe},
          {Action::MembershipApprovalRequired, flip<policy, GuildProtocol::ENUM_APPROVAL_REQUIRE>},
          {Action::MembershipAutoApproval, flip<policy, GuildProtocol::ENUM_NO_APPROVAL_REQUIRE>},
          {Action::OpenRecruitmentOn, flip<recruitment, GuildProtocol::ENUM_Open_Recruitment>},
          {Action::OpenRecruitmentOff, flip<recruitment, GuildProtocol::ENUM_No_Open_Recruitment>},
          {Action::GuildChannel, talk}};
}

}  // namespace devserver
