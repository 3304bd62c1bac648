/*
 * Keeps the guilds, their people, their chat and the news about them that goes to the clients.
 * Members and applicants stand in one list and differ only by status, so most questions go through
 * membersOf() or guildOfMember(), which leave applicants out. setPerson() and removePerson() are
 * the ways in and out: they change the list, raise the guild's version, send the news and bring
 * the player's account into line. found(), dissolve() and forgetOldApplications() build on these
 * two.
 */
#include "devserver/Guilds.h"

#include "devserver/words.h"
#include "engine/text/text.h"
#include "rules/GuildCommon.h"
#include "wire/master/places.h"

#include <algorithm>
#include <numeric>

namespace devserver {
namespace {

using Status = GuildProtocol::GuildMemberStatus;

constexpr int daysToDecide = 7;  // about an application
constexpr size_t keptLines = 20;

// Goes through changeCommons(), so the accounts count as changed and are written at the next save,
// even if the caller only reads.
Guilds& all(Server& server) { return *server.accounts.changeCommons().guilds; }

// The client looks for a member in the guild that his account names. He fights for its nation now.
void noteInAccount(Server& server, int64_t account, int64_t guild) {
  const Ptr<Player> player = server.accounts.find(account);
  // People without an account here have nothing to note, and an unchanged guild is not announced
  // again.
  if (!player || player->account->GuildID == guild) return;
  player->account->GuildID = guild;
  server.accounts.touch();
  const auto session = server.sessionOf(account);
  // A player without a session only has the number stored.
  if (!session) return;
  session->sendAccount();
  server.war.campaign.bring(*session);
}

void tellMembers(Server& server, const Guild& guild, const GuildDataSync& news, std::string_view key) {
  for (const Ptr<GuildMemberData>& member : membersOf(guild)) server.sendTo(member->acctID, news, key);
}

template <class Condition>
List<GuildMemberData> peopleWho(const Guild& guild, Condition condition) {
  // A list of its own, but with the same records in it: the caller may add or remove people while
  // walking through it, and a change to a person shows in the guild.
  List<GuildMemberData> chosen;
  std::ranges::copy_if(guild.people, std::back_inserter(chosen), condition);
  return chosen;
}

}  // namespace

// --- reading ---

Ptr<Guild> guildOf(Server& server, int64_t account) {
  // Finds the guild of an applicant too; guildOfMember() is for those who have been accepted.
  for (const Ptr<Guild>& guild : all(server).guilds)
    if (personIn(*guild, account)) return guild;
  return {};
}

Ptr<GuildMemberData> personIn(const Guild& guild, int64_t account) {
  return row(guild.people, &GuildMemberData::acctID, account);
}

Ptr<Guild> guildNamed(Server& server, std::string_view name) {
  for (const Ptr<Guild>& guild : all(server).guilds)
    if (isSameName(guild->data->guildName, name)) return guild;
  return {};
}

Ptr<Guild> guildOfMember(Server& server, int64_t account) {
  const Ptr<Guild> guild = guildOf(server, account);
  return guild && personIn(*guild, account)->status == Status::ENUM_MEMBER ? guild : nullptr;
}

Ptr<Guild> guildOfID(Server& server, int64_t id) {
  for (const Ptr<Guild>& guild : all(server).guilds)
    if (guild->data->UID == id) return guild;
  return {};
}

List<GuildMemberData> membersOf(const Guild& guild) {
  return peopleWho(guild, [](const auto& person) { return person->status == Status::ENUM_MEMBER; });
}

List<GuildMemberData> applicantsOf(const Guild& guild) {
  return peopleWho(guild, [](const auto& person) { return person->status == Status::ENUM_PENDING; });
}

int64_t effectsOf(const Server& server, const Guild& guild, GuildProtocol::BuildingFunction function) {
  return GuildCommon::sumOfEffects(guild.data, function,
                                   [&](int32_t id, int32_t lv) { return buildingRow(server.world, id, lv); });
}

int64_t guildHelp(Server& server, int64_t member, GuildProtocol::BuildingFunction function) {
  const Ptr<Guild> guild = guildOfMember(server, member);
  // Applicants and people without a guild get no help, hence 0.
  return guild ? effectsOf(server, *guild, function) : 0;
}

bool isFull(const Server& server, const Guild& guild) {
  // Applicants take no place; only accepted members are counted against the base number and what
  // the buildings add.
  const int64_t places = GuildCommon::BASE_MEMBER_MAX + effectsOf(server, guild, GuildProtocol::MEMBER_UP);
  return static_cast<int64_t>(membersOf(guild).size()) >= places;
}

bool isAtTheFront(const Server& server, int64_t account) {
  return std::ranges::any_of(server.accounts.commons().wars->warriors, [account](const auto& who) {
    return who->isPlayer && who->info->acctID == account && !who->teams.empty();
  });
}

int64_t mostStock(const Server& server, const Guild& guild) {
  return GuildCommon::BASE_RESOURCE_MAX + effectsOf(server, guild, GuildProtocol::RESOURCE_UP);
}

Ptr<GuildData> rowOf(const Server& server, const Guild& guild) {
  // The nation is that of the chairman and is worked out anew whenever the row is asked for. What
  // comes back is the guild's own row and not a copy.
  guild.data->country = server.war.campaign.nationOf(guild.data->chairmanAcct);
  return guild.data;
}

Ptr<BuildingDS> buildingRow(const World& world, int32_t id, int32_t lv) {
  // A building has one row for each level, so the id alone is not enough. Null when there is no
  // such level.
  for (const Ptr<BuildingDS>& building : world.tables().buildingDSList)
    if (building->ID == id && building->LV == lv) return building;
  return {};
}

// --- people ---

Ptr<GuildMemberData> setPerson(Server& server, Guild& guild, int64_t account, Status status,
                               GuildProtocol::GuildMemberPosition position) {
  // An account has at most one entry in a guild: a person already there is changed in place, as
  // when an applicant becomes a member.
  Ptr<GuildMemberData> person = personIn(guild, account);
  if (!person)
    person = guild.people.emplace_back(
        make<GuildMemberData>({.UID = account, .acctID = account, .guildUID = guild.data->UID}));
  const engine::DateTime now = server.utcNow();
  person->status = status;
  person->position = position;
  // Zero means that the entry does not expire. An application gets seven days, so 604,800 seconds
  // are added to the present time.
  person->expiryDate =
      status == Status::ENUM_MEMBER ? 0 : (now + engine::TimeSpan::fromDays(daysToDecide)).toUnixSeconds();
  person->lastUpdateTime = now.toUnixSeconds();
  // Raised before the news is sent, because the news carries the version.
  ++guild.version;
  showPerson(server, guild, person);
  // Comes after showPerson(), so that his client has the guild before his account names it. An
  // applicant's account is left as it is.
  if (status == Status::ENUM_MEMBER) noteInAccount(server, account, guild.data->UID);
  return person;
}

void removePerson(Server& server, Guild& guild, int64_t account) {
  erase_if(guild.people, [=](const auto& person) { return person->acctID == account; });
  ++guild.version;
  // This news goes to the removed person alone.
  server.sendTo(account, GuildDataSync{.guildUIDList = {guild.data->UID}}, "CB_RemoveGuild");
  noteInAccount(server, account, 0);
}

void describePerson(const Server& server, GuildMemberData& person) {
  const Ptr<const Player> known = server.anybody(person.acctID);
  if (!known) return;
  person.name = known->account->nickName;
  person.lv = known->account->LV;
  if (server.accounts.find(person.acctID)) return;
  // Minutes derived from the id, so each person keeps the same distance: 1234 % 30 is 4, which
  // makes 28 minutes, and the most is 203. Real players have returned above and keep their true
  // time.
  const engine::TimeSpan away(0, 7 * (person.acctID % 30), 0);  // the world's people come and go
  person.lastUpdateTime = std::max(person.lastUpdateTime, (server.utcNow() - away).toUnixSeconds());
}

// --- guilds ---

Ptr<Guild> found(Server& server, const GuildData& data, int64_t chairman) {
  Guilds& guilds = all(server);
  const Ptr<Guild> guild = guilds.guilds.emplace_back(make<Guild>({.data = make(GuildData(data))}));
  GuildData& own = *guild->data;
  // The counter only goes up, so the number of a dissolved guild is not given out again;
  // bringGuild() counts on numbers from 1 to lastUID.
  own.UID = ++guilds.lastUID;
  own.chairmanAcct = chairman;
  // Each list of buildings goes with a list of levels, matched by position, so both need the same
  // length. All buildings start at level 0.
  own.mainbuildingIndexList = "1,2,3,4,5,6";
  own.mainbuildingLvList = "0,0,0,0,0,0";
  own.guildWarbuildingIndexList = "7,8,9,10,11";
  own.guildWarbuildingLvList = "0,0,0,0,0";
  // Comes last, since the member's entry needs the guild's number and the news needs its chairman.
  setPerson(server, *guild, chairman, Status::ENUM_MEMBER, GuildProtocol::ENUM_CHAIRMAN);
  return guild;
}

void dissolve(Server& server, const Ptr<Guild>& guild) {
  // Taken off the list first, so that lookups no longer find it while its people are removed.
  // `guild` must be the caller's own Ptr and not the element in that list, which is erased here.
  erase_if(all(server).guilds, [&](const auto& each) { return each == guild; });
  // Walks through a copy, because removePerson() erases from the list itself.
  for (const Ptr<GuildMemberData>& person : List<GuildMemberData>(guild->people))
    removePerson(server, *guild, person->acctID);
}

void forgetOldApplications(Server& server) {
  const int64_t now = server.utcNow().toUnixSeconds();
  for (const Ptr<Guild>& guild : all(server).guilds)
    for (const Ptr<GuildMemberData>& person : List<GuildMemberData>(guild->people))
      if (person->expiryDate != 0 && person->expiryDate <= now) removePerson(server, *guild, person->acctID);
}

// --- news ---

void showGuild(Server& server, const Guild& guild) {
  tellMembers(server, guild, GuildDataSync{.version = guild.version, .guildInfoList = {rowOf(server, guild)}},
              "CB_AddGuild");
}

void showPerson(Server& server, const Guild& guild, const Ptr<GuildMemberData>& person) {
  // Name and level are filled in first, since all the messages below share this record.
  describePerson(server, *person);
  GuildDataSync news{.version = guild.version, .guildMemberInfoList = {person}};
  for (const Ptr<GuildMemberData>& member : membersOf(guild))
    if (member != person) server.sendTo(member->acctID, news, "CB_AddGuild");
  news.guildInfoList = {rowOf(server, guild)};  // he may not know it yet
  server.sendTo(person->acctID, news, "CB_AddGuild");
}

void say(Server& server, Guild& guild, const Text& speaker, const Text& line) {
  const auto said = guild.lines.emplace_back(make<ChatMsg>({speaker, line}));
  // One line comes in at a time, so dropping the oldest is enough to stay at twenty.
  if (guild.lines.size() > keptLines) guild.lines.erase(guild.lines.begin());
  tellMembers(server, guild, GuildDataSync{.channelMsgList = {said}}, "CB_GuildChannelMsg");
}

// What his client still holds of before may be out of date, be it a guild that is no more.
void bringGuild(Session& session) {
  Server& server = session.server;
  const int64_t account = session.player().id();
  GuildDataSync news{.guildUIDList = std::vector<int64_t>(static_cast<size_t>(all(server).lastUID))};
  // With lastUID at 3 this names 1, 2 and 3, whether or not those guilds still exist.
  std::iota(news.guildUIDList.begin(), news.guildUIDList.end(), 1);
  const Ptr<Guild> guild = guildOf(server, account);
  if (guild) {
    const Ptr<GuildMemberData> own = personIn(*guild, account);
    own->lastUpdateTime = server.utcNow().toUnixSeconds();
    describePerson(server, *own);
    news.guildInfoList = {rowOf(server, *guild)};
    news.guildMemberInfoList = {own};
  }
  session.send(news, "CB_AddGuild");
  // The chat is for members; an applicant gets only the guild and his own entry.
  if (guild && personIn(*guild, account)->status == Status::ENUM_MEMBER && !guild->lines.empty())
    session.send(GuildDataSync{.channelMsgList = guild->lines}, "CB_GuildChannelMsg");
}

}  // namespace devserver
