// Guilds as the answers change them. Whatever is changed here, the members who are playing hear of at once,
// and so does the one whom it concerns.
//
// One request serves all that players do in guilds, so each of its actions has an operation of its own:
//
//   void resign(const GuildCall& call) {
//     if (!call.isMember()) return call.reply("CB_Resign",
//     GuildProtocol::ResignGuild::ENUM_NOT_GUILD_MEMBER); removePerson(call.server, *call.guild,
//     call.player.id()); call.reply("CB_Resign", GuildProtocol::ResignGuild::ENUM_RESIGN_SUCESS);
//   }
//
//   GuildOperations officeOperations() { return {{GuildProtocol::Resign, resign}}; }
#pragma once

#include "devserver/Server.h"
#include "rules/GuildProtocol.h"

#include <map>

namespace devserver {

// A player has a record in one guild at most, be it as an applicant. Both are null for everybody else.
Ptr<Guild> guildOf(Server& server, int64_t account);
Ptr<GuildMemberData> personIn(const Guild& guild, int64_t account);

Ptr<Guild> guildOfMember(Server& server, int64_t account);  // null for applicants, too

Ptr<Guild> guildOfID(Server& server, int64_t id);
Ptr<Guild> guildNamed(Server& server, std::string_view name);  // large and small letters are the same
List<GuildMemberData> membersOf(const Guild& guild);
List<GuildMemberData> applicantsOf(const Guild& guild);
int64_t effectsOf(const Server& server, const Guild& guild,
                  GuildProtocol::BuildingFunction function);  // of its buildings, added up
int64_t guildHelp(Server& server, int64_t member,
                  GuildProtocol::BuildingFunction function);  // by his guild's
bool isFull(const Server& server, const Guild& guild);
// A player with teams in the war. His nation may be that of his guild, so he neither joins nor leaves one.
bool isAtTheFront(const Server& server, int64_t account);
int64_t mostStock(const Server& server, const Guild& guild);     // of money and of each resource
Ptr<GuildData> rowOf(const Server& server, const Guild& guild);  // with its nation, which is its chairman's
Ptr<BuildingDS> buildingRow(const World& world, int32_t id, int32_t lv);

// Whom it does not know yet gets a record.
Ptr<GuildMemberData> setPerson(Server& server, Guild& guild, int64_t account,
                               GuildProtocol::GuildMemberStatus status,
                               GuildProtocol::GuildMemberPosition position = {});
void removePerson(Server& server, Guild& guild, int64_t account);
Ptr<Guild> found(Server& server, const GuildData& data, int64_t chairman);
void dissolve(Server& server, const Ptr<Guild>& guild);
void forgetOldApplications(Server& server);

void showGuild(Server& server, const Guild& guild);  // after its row has changed
void showPerson(Server& server, const Guild& guild, const Ptr<GuildMemberData>& person);
void describePerson(const Server& server, GuildMemberData& person);  // as he is by now
void say(Server& server, Guild& guild, const Text& speaker, const Text& line);

void bringGuild(Session& session);  // what a player knows of it from his login on

// --- requests ---

struct GuildCall {
  Server& server;
  Session& session;
  Player& player;
  const RequestGuildAction& request;
  Ptr<Guild> guild{};          // in which he has a record
  Ptr<GuildMemberData> own{};  // that record

  bool isMember() const { return own && own->status == GuildProtocol::ENUM_MEMBER; }
  bool isOfficer() const { return isMember() && own->position != GuildProtocol::ENUM_ORDINARY_MEMBER; }

  // The account, or whatever number the reply tells.
  template <class Result>
  void reply(std::string_view name, Result result, int64_t target = 0) const {
    session.send(GuildDataSync{.result = static_cast<int32_t>(result), .targetAcctID = target}, name);
  }
};

struct GuildOperation {
  void (*run)(const GuildCall& call);
  bool isRepeatable = false;  // it only tells something; the others happen once, see answers.h

  GuildOperation(void (*operation)(const GuildCall&), bool repeatable = false)
      : run(operation), isRepeatable(repeatable) {}
};
using GuildOperations = std::map<int32_t, GuildOperation>;  // by GuildAction

GuildOperations joiningOperations();   // finding, founding and joining a guild
GuildOperations buildingOperations();  // its buildings and its stock
GuildOperations officeOperations();    // its members, its officers and its chat

}  // namespace devserver
