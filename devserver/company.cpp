/*
 * Lets the world's people act like guild mates and fellow fighters. Most functions put an action
 * off through later, which looks the guild up again when the time has come, and the action then
 * checks once more whether it still makes sense. Guild changes go through the shared guild
 * functions, so that players are shown them. raid works without such a delay and keeps its pace by
 * a time stored in the commons.
 */
#include "devserver/company.h"

#include "data/store/RaidRules.h"
#include "devserver/Server.h"
#include "devserver/raids.h"
#include "engine/text/format.h"
#include "rules/StrongEnemyCommon.h"
#include "wire/master/events.h"

#include <algorithm>

namespace devserver::company {
namespace {

using engine::TimeSpan;

const TimeSpan untilGreeting(0, 0, 3), untilDecision(0, 0, 5), untilDonation(0, 0, 4), untilAnswer(0, 0, 2);
const TimeSpan untilApplications[]{{0, 0, 6}, {0, 0, 15}, {0, 0, 40}};

// A while later, if the guild still exists then.
void later(Server& server, TimeSpan time, const Guild& guild, std::function<void(Guild&)> action) {
  if (server.isQuiet) return;
  // Only the id is kept, because the guild may be dissolved before the time has come. Whatever an
  // action needs beyond that it has to capture by value, as the caller's locals are gone by then.
  server.after(time, [&server, id = guild.data->UID, action = std::move(action)] {
    if (const Ptr<Guild> still = guildOfID(server, id)) action(*still);
  });
}

// Whoever has no account counts as one of the world's people, so an unknown id does too.
bool isPerson(const Server& server, int64_t account) { return !server.accounts.find(account); }

List<GuildMemberData> peopleIn(const Server& server, const Guild& guild) {
  List<GuildMemberData> people = membersOf(guild);
  erase_if(people, [&](const auto& member) { return !isPerson(server, member->acctID); });
  return people;
}

template <class Rows>
const auto& anyOf(Server& server, const Rows& rows) {
  // The rows must not be empty, so callers check that first.
  return rows[static_cast<size_t>(server.luck.range(0, static_cast<int32_t>(rows.size())))];
}

void greet(Server& server, const Guild& guild, int64_t newcomer) {
  later(server, untilGreeting, guild, [&server, newcomer](Guild& now) {
    const Ptr<const Player> player = server.anybody(newcomer);
    // The newcomer may have left again within these seconds.
    if (!player || !personIn(now, newcomer)) return;
    for (const Ptr<GuildMemberData>& member : peopleIn(server, now))
      if (const auto saying = sayingOf(server, member->acctID); saying && !saying->greeting.empty())
        return say(server, now, member->name,
                   engine::formatText(saying->greeting, std::string(player->account->nickName)));
  });
}

}  // namespace

Ptr<Saying> sayingOf(const Server& server, int64_t person) {
  return row(server.world.society().sayings, &Saying::person, person);
}

void settle(Server& server) {
  // The last UID never goes back when guilds vanish, so a server whose guilds have all been
  // dissolved is not settled again.
  if (server.accounts.commons().guilds->lastUID > 0) return;
  Guilds& guilds = *server.accounts.changeCommons().guilds;
  for (const Ptr<Guild>& known : server.world.society().guildList) {
    // Guild and members are copied, so that later changes to them leave the world's own
    // description as it was.
    const Ptr<Guild> guild = guilds.guilds.emplace_back(make<Guild>({.data = make(GuildData(*known->data))}));
    guild->data->UID = ++guilds.lastUID;
    for (const Ptr<GuildMemberData>& person : known->people) {
      const auto member = guild->people.emplace_back(make(GuildMemberData(*person)));
      member->UID = member->acctID;
      member->guildUID = guild->data->UID;
      member->status = GuildProtocol::ENUM_MEMBER;
      if (member->position == GuildProtocol::ENUM_CHAIRMAN) guild->data->chairmanAcct = member->acctID;
      describePerson(server, *member);
    }
  }
}

// The newcomer must already be on the guild's list, as member or applicant. Members are greeted;
// applicants are decided on after a delay. A guild whose chairman is a player is left alone, since
// that player decides.
void receive(Server& server, const Guild& guild, int64_t newcomer) {
  if (!isPerson(server, guild.data->chairmanAcct)) return;
  const Ptr<GuildMemberData> record = personIn(guild, newcomer);
  if (record->status == GuildProtocol::ENUM_MEMBER) return greet(server, guild, newcomer);
  later(server, untilDecision, guild, [&server, newcomer](Guild& now) {
    const Ptr<GuildMemberData> applicant = personIn(now, newcomer);
    if (!applicant || applicant->status != GuildProtocol::ENUM_PENDING) return;
    // Starts the whole wait anew, so the application is looked at every five seconds until the
    // teams have left the front.
    if (isAtTheFront(server, newcomer)) return receive(server, now, newcomer);  // once they are back
    if (isFull(server, now)) return removePerson(server, now, newcomer);
    setPerson(server, now, newcomer, GuildProtocol::ENUM_MEMBER);
    greet(server, now, newcomer);
  });
}

// The server may have been restarted before anybody had looked at his application.
void welcomeBack(Server& server, int64_t account) {
  const Ptr<Guild> guild = guildOf(server, account);
  // Without the check of the status, receive would greet a member again at each login.
  if (guild && personIn(*guild, account)->status == GuildProtocol::ENUM_PENDING)
    receive(server, *guild, account);
}

void answer(Server& server, const Guild& guild) {
  later(server, untilAnswer, guild, [&server](Guild& now) {
    std::vector<std::pair<Text, Text>> lines;  // with who may say them
    for (const Ptr<GuildMemberData>& member : peopleIn(server, now))
      if (const auto saying = sayingOf(server, member->acctID))
        for (const Text& line : saying->answers) lines.emplace_back(member->name, line);
    // Nobody in the guild may have anything to say, and anyOf needs at least one line. As all
    // answers lie in one list, someone with three of them has three entries in the draw.
    if (lines.empty()) return;
    const auto& [speaker, line] = anyOf(server, lines);
    say(server, now, speaker, line);
  });
}

void donateToo(Server& server, const Guild& guild) {
  constexpr int64_t gift = 200;
  later(server, untilDonation, guild, [&server](Guild& now) {
    const auto people = peopleIn(server, now);
    // A gift that would not fit entirely is not given: with 900 in stock and room for 1000, 200
    // more are too many.
    if (people.empty() || now.data->money + gift > mostStock(server, now)) return;
    // Whoever has given least is next, the first on the list among equals, so that the gifts go
    // round.
    const auto giver =
        *std::ranges::min_element(people, {}, [](const auto& member) { return member->guildContribution; });
    now.data->money += gift;
    giver->guildContribution += gift;
    showGuild(server, now);
    showPerson(server, now, giver);
  });
}

void applyTo(Server& server, const Guild& guild) {
  // Each of the three calls looks for somebody anew. Whoever applied earlier has a guild by then,
  // even while the application is pending, so the next one is somebody else.
  for (const TimeSpan time : untilApplications)
    later(server, time, guild, [&server](Guild& now) {
      const bool isListed = now.data->publicRecruitMember == GuildProtocol::ENUM_Open_Recruitment;
      if (!isListed || isFull(server, now)) return;
      const auto isFree = [&](const Ptr<Player>& person) { return !guildOf(server, person->id()); };
      const auto& people = server.world.people();
      const auto person = std::ranges::find_if(people, isFree);
      if (person == people.end()) return;
      // A guild that asks for no approval gets a member at once; in others the applicant waits for
      // the chairman.
      const bool isDecided = now.data->memberRecruitmentPolicy == GuildProtocol::ENUM_NO_APPROVAL_REQUIRE;
      setPerson(server, now, (*person)->id(),
                isDecided ? GuildProtocol::ENUM_MEMBER : GuildProtocol::ENUM_PENDING);
    });
}

namespace {

// He needs no battle for it.
void bruise(Server& server, Raid& raid, const Player& person) {
  constexpr int32_t share = 600;
  // A boss with 601 left goes down to 1, and one with 600 is not touched.
  if (raid.boss->bossBlood <= share) return;  // the last blow is left to players
  const auto fight = join(server, raid, person);
  fight->battleStatus = RaidRules::BATTLE_LOSE;
  hurt(server, raid, *fight, share);
  // Shown last, so that clients get the boss with the damage already taken off.
  showBoss(server, raid);
}

void wakeForEverybody(Server& server, const Player& person) {
  const auto kind =
      row(server.world.tables().eventBossList, &EventBossDS::bossType, int32_t{StrongEnemyCommon::WEAK});
  if (!kind || !isOpen(server, kind->eventID)) return;
  const Ptr<Raid> raid = wake(server, person, *kind);
  // Sets all bits. raid counts a boss as open only if its mask is not 0.
  raid->boss->ShareMask = -1;
  raid->boss->status = RaidRules::ALIVE_SHARE_FRIEND_GUILD;
  bruise(server, *raid, person);
}

}  // namespace

// Every few minutes one of the people joins a fight that is open to him, or wakes a boss when there are few.
void raid(Server& server) {
  constexpr int64_t pause = 240;  // seconds
  constexpr std::ptrdiff_t enough = 3;
  const int64_t now = server.utcNow().toUnixSeconds();
  const auto& people = server.world.people();
  const Commons& commons = server.accounts.commons();
  if (server.isQuiet || people.empty() || now - commons.raids->lastStir < pause) return;
  // Noted before anything is chosen, so the pause also follows a turn in which no boss could be
  // woken. After a stir at second 1000, the next one comes at 1240 at the earliest.
  server.accounts.changeCommons().raids->lastStir = now;
  List<Raid> open;
  for (const auto& each : commons.raids->raids)
    if (!isOver(*each->boss) && each->boss->ShareMask != 0) open.push_back(each);
  const Ptr<Player> person = anyOf(server, people);
  const auto isTheirs = [&](const auto& each) { return isPerson(server, each->boss->ownerUID); };
  const auto isHis = [&](const auto& each) { return each->boss->ownerUID == person->id(); };
  // Only bosses of the world's people count towards the three, but the fight is drawn from all
  // open ones, players' bosses included. Either condition implies that there is an open one, as
  // anyOf needs.
  if (std::ranges::count_if(open, isTheirs) >= enough || std::ranges::any_of(open, isHis))
    bruise(server, *anyOf(server, open), *person);
  else
    wakeForEverybody(server, *person);
}

}  // namespace devserver::company
