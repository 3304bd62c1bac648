// What players ask of guilds: how each of them is found, founded and joined. Its base and its offices have
// files of their own.
#include "devserver/Guilds.h"

#include "devserver/company.h"
#include "devserver/words.h"
#include "engine/text/text.h"
#include "rules/GuildCommon.h"

#include <algorithm>

namespace devserver {
namespace {

using Create = GuildProtocol::CreateGuildResultEnum;
using Apply = GuildProtocol::AddPendingMemberResultEnum;

constexpr int32_t firstLevel = 10;  // at which the main menu opens guilds
constexpr size_t guildsOnPage = 10;

// --- finding ---

void listGuilds(const GuildCall& call) {
  GuildDataSync page;
  // The request's version serves as the page number, counted from 0: page 2 passes over the first
  // twenty open guilds. A negative number is taken as page 0.
  size_t skipped = static_cast<size_t>(std::max(0, call.request.version)) * guildsOnPage;
  for (const Ptr<Guild>& guild : call.server.accounts.commons().guilds->guilds) {
    if (guild->data->publicRecruitMember != GuildProtocol::ENUM_Open_Recruitment) continue;
    // Reached only by guilds that look for members, so the closed ones neither use up a skip nor a
    // place on the page.
    if (skipped > 0)
      --skipped;
    else if (page.guildInfoList.size() < guildsOnPage)
      page.guildInfoList.push_back(rowOf(call.server, *guild));
  }
  // A page beyond the last guild is answered too, with an empty list.
  call.session.send(page, "CB_RequestGuildsList");
}

// Whoever knows its name also finds one that does not look for members.
void findGuild(const GuildCall& call) {
  GuildDataSync found;
  // Both sides are compared in lower case, and part of a name is enough. An empty name is
  // contained in each guild's name and so yields the first ten guilds.
  const std::string name = engine::toLower(engine::trim(call.request.guildName));
  for (const Ptr<Guild>& guild : call.server.accounts.commons().guilds->guilds)
    if (engine::toLower(guild->data->guildName).find(name) != std::string::npos &&
        found.guildInfoList.size() < guildsOnPage)
      found.guildInfoList.push_back(rowOf(call.server, *guild));
  call.session.send(found, "CB_RequestGuildsList");
}

void listMembers(const GuildCall& call) {
  GuildDataSync list;
  // Someone without a guild gets an empty list instead of a refusal.
  if (call.guild) {
    // This works on the guild's own rows, the same ones that go into the list below, so it has to
    // come before the sending.
    for (const Ptr<GuildMemberData>& person : call.guild->people) describePerson(call.server, *person);
    list.version = call.guild->version;
    list.guildInfoList = {rowOf(call.server, *call.guild)};
    list.guildMemberInfoList = call.guild->people;
  }
  call.session.send(list, "CB_RequestAllGuildMember");
}

// --- founding ---

Create judgeFounding(const GuildCall& call) {
  // Only judges and changes nothing. The first reason that applies is the one the player sees:
  // someone below the level who picks a taken name is told of the name.
  const std::string_view name = engine::trim(call.request.guildName);
  if (!isName(name) || !fits(name, GuildCommon::GUILD_NAME_MAX) ||
      !fits(call.request.desc, GuildCommon::GUILD_WELCOME_COMMENT_MAX))
    return Create::ENUM_INVALID_NAME;
  if (guildNamed(call.server, name)) return Create::ENUM_GUILD_NAME_DUPLICATED;
  // The guild is also set for someone who has merely applied or been invited, so such a person
  // must withdraw before founding one of his own.
  if (call.guild) return Create::ENUM_ALREADY_GUILD_MEMBER;
  if (call.player.account->LV < firstLevel) return Create::ENUM_FAILED_TO_MEET_MIN_LV;
  if (!call.player.warExpeditions.empty()) return Create::ENUM_PENDING_WAR_EXPEDITION;
  if (isAtTheFront(call.server, call.player.id())) return Create::ENUM_STRONGHOLD_WAR_PERIOD;
  return Create::ENUM_CREATE_SUCCESS;
}

void create(const GuildCall& call) {
  const Create result = judgeFounding(call);
  if (result == Create::ENUM_CREATE_SUCCESS) {
    const RequestGuildAction& wish = call.request;
    // The name is trimmed here in the same way as in judgeFounding, so the name that was checked
    // for duplicates is the one that is stored.
    const auto guild = found(call.server,
                             {.guildName = std::string(engine::trim(wish.guildName)),
                              .description = wish.desc,
                              .memberRecruitmentPolicy = wish.memberRecruitmentPolicy != 0,
                              .publicRecruitMember = wish.publicRecruitMember != 0},
                             call.player.id());
    company::applyTo(call.server, *guild);
  }
  call.reply("CB_CreateNewGuild", result);
}

// --- joining ---

Apply judgeApplication(const GuildCall& call, const Ptr<Guild>& guild) {
  // Whoever is already a member is told so even if the guild he names does not exist. An
  // invitation passes this line and the next, and apply clears it away.
  if (call.isMember()) return Apply::ENUM_ALREADY_GUID_MEMBER;
  if (call.own && call.own->status == GuildProtocol::ENUM_PENDING) return Apply::ENUM_ALREADY_IN_PENDING_LIST;
  // Has to stay above the last checks, which look into the guild.
  if (!guild) return Apply::ENUM_GUILD_NOT_EXIST;
  if (call.player.account->LV < firstLevel) return Apply::ENUM_FAIL_TO_MEET_MIN_LV_REQUIREMENT;
  if (!call.player.warExpeditions.empty()) return Apply::ENUM_PENDING_WAR_EXPEDITION;  // for his nation
  if (isAtTheFront(call.server, call.player.id())) return Apply::ENUM_STRONGHOLD_WAR_PERIOD;
  if (isFull(call.server, *guild)) return Apply::ENUM_FULL_GUILD_MEMBER_LIST;
  // The limit holds for each guild, even for one that takes people without approval and would not
  // keep this player waiting.
  if (applicantsOf(*guild).size() >= GuildCommon::GUILD_PENDING_MEMBER_MAX)
    return Apply::ENUM_MAX_PENDING_LIST;
  return Apply::ENUM_ADD_SUCCESS;
}

void apply(const GuildCall& call) {
  // May find nothing. judgeApplication then refuses, so the guild is used below only after a
  // success.
  const Ptr<Guild> guild = guildNamed(call.server, call.request.guildName);
  const Apply result = judgeApplication(call, guild);
  if (result == Apply::ENUM_ADD_SUCCESS) {
    // Where no approval is required, the player becomes a member at once; otherwise he is entered
    // as pending.
    const bool isDecided = guild->data->memberRecruitmentPolicy == GuildProtocol::ENUM_NO_APPROVAL_REQUIRE;
    // Members and applicants have been refused by now, so this entry can only be an invitation. It
    // goes before the new one is set, so that he does not stand in two guilds.
    if (call.guild) removePerson(call.server, *call.guild, call.player.id());  // which had invited him
    setPerson(call.server, *guild, call.player.id(),
              isDecided ? GuildProtocol::ENUM_MEMBER : GuildProtocol::ENUM_PENDING);
    company::receive(call.server, *guild, call.player.id());
  }
  call.reply("CB_ApplyForGuild", result);
}

// Takes back an application, and turns down an invitation just as well: whatever entry is not a
// membership is removed.
void withdraw(const GuildCall& call) {
  // These numbers go to the client as they are, which is why 2 is left out and not closed up.
  enum Result : int32_t { withdrawn = 0, nothingToWithdraw = 1, alreadyMember = 3 };
  if (call.isMember()) return call.reply("CB_RetreiveApplication", alreadyMember);
  if (!call.own) return call.reply("CB_RetreiveApplication", nothingToWithdraw);
  // act looks up the player's own entry inside his guild, so where the entry exists the guild does
  // too.
  removePerson(call.server, *call.guild, call.player.id());
  call.reply("CB_RetreiveApplication", withdrawn);
}

// --- all requests ---

GuildOperations allOperations() {
  GuildOperations all = joiningOperations();
  all.merge(buildingOperations());
  all.merge(officeOperations());
  return all;
}

void act(Session& session, Player& player, const RequestGuildAction& request) {
  // Built at the first request and then shared by all sessions, so the operations must keep no
  // state of their own.
  static const GuildOperations operations = allOperations();
  const auto operation = operations.find(request.actionType);
  if (operation == operations.end()) throw Refusal{1, "Guilds do not know this."};
  Server& server = session.server;
  const auto run = [&] {
    // Comes before the lookup of the guild, so that an application that has run out no longer ties
    // the player to one.
    forgetOldApplications(server);
    const Ptr<Guild> guild = guildOf(server, player.id());
    operation->second.run(
        {server, session, player, request, guild, guild ? personIn(*guild, player.id()) : nullptr});
  };
  // Operations that only read run each time. The others go through answerOnce under a key made of
  // the whole encoded request, so two requests that differ in a single field count as two.
  if (operation->second.isRepeatable) return run();
  session.answerOnce("RequestGuildAction" + encode(request), run);
}

}  // namespace

GuildOperations joiningOperations() {
  using Action = GuildProtocol::GuildAction;
  // The flag marks those that only list something. An operation that changes a guild must not
  // carry it, or a repeated request would carry it out again.
  return {{Action::SearchGuild, {listGuilds, true}},
          {Action::SearchGuildByName, {findGuild, true}},
          {Action::RequestAllGuildMember, {listMembers, true}},
          {Action::CreateNewGuild, create},
          {Action::ApplyForGuild, apply},
          {Action::RetreiveApplication, withdraw}};
}

Answers guildAnswers() { return {on(act)}; }

}  // namespace devserver
