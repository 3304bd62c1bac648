/*
 * Plays the war as a simulation in steps of one second, from the time kept in the shared Wars data
 * up to the time asked for. Each second of battle wakes the teams whose wait has run out; people's
 * teams then march, attack or wait by themselves, while players' teams just end what they were
 * ordered to do. What a fight brings flows through one place into scores, ground, campaign and
 * news. Fights with a player in them go to the referee, and the clock stands still until he has
 * answered, so a later call to advance goes on from there.
 */
#include "devserver/war/War.h"

#include "devserver/Guilds.h"
#include "devserver/Server.h"

#include <algorithm>

namespace devserver {
namespace {

using Status = BattlefieldCommon::ServerTeamStatus;

// 60 + 1200 + 120 = 1380 seconds from one beginning to the next.
constexpr int64_t wholeSession = War::freeze + War::battle + War::rest;

// The end of the wait is an absolute second on the clock of the war, not a duration. A status does
// not change by itself when that second comes; wake has to end it.
void setStatus(StrongholdTeamData& team, Status status, int64_t until) {
  team.status = static_cast<int32_t>(status);
  team.actionCDExpiredTime = until;
}

// A team that is ready counts as one whose fight is over.
void setReady(StrongholdTeamData& team, int64_t since) { setStatus(team, Status::Fighting, since); }

}  // namespace

// The ground, the campaign and the news are declared before server_ and wars_ and so are built
// first. That is why they get the constructor's parameter and not those members.
War::War(Server& server)
    : ground(server.world, *server.accounts.commons().wars),
      campaign(server),
      news(server),
      server_(server),
      wars_(*server.accounts.commons().wars) {}

bool War::isMarching(const StrongholdTeamData& team) {
  return team.status == static_cast<int32_t>(Status::Moving);
}
bool War::isRepairing(const StrongholdTeamData& team) {
  return team.status == static_cast<int32_t>(Status::Repairing);
}

// --- time ---

War::Stage War::stage() const {
  // The stage follows from the distance to the beginning alone: second 59 is still freeze, 60 to
  // 1259 are battle, and from 1260 on it is rest.
  const int64_t second = wars_.time - wars_.begin;
  return second < freeze ? Stage::freeze : second < freeze + battle ? Stage::battle : Stage::rest;
}

void War::advance(engine::DateTime now) {
  const int64_t until = now.toUnixSeconds();
  campaign.begin();
  // Either there has been no session yet, or the clock was set back to before the present one;
  // stepping can only go forward, so a new one begins at the given time.
  if (wars_.begin == 0 || until < wars_.begin) begin(until);
  if (until <= wars_.time) return;
  // False means that a fight is with the referee and the goal may not be reached. Nothing is lost
  // by it, as wars_.time stays where it stopped and the next call takes up from there.
  const auto goOnUntil = [this](auto isThere) {
    while (fighting_.empty() && !isThere()) step();
    return fighting_.empty();
  };
  // Of the sessions that nobody has seen, only the last one is fought.
  if (const int64_t unseen = (until - wars_.begin) / wholeSession; unseen > 1) {
    // With a beginning at 1000 and now at 5240, three sessions have gone by. The present one is
    // fought to its rest, which also finishes it, then a new one begins at 1000 + 3 * 1380 = 5140
    // and is played for 100 seconds.
    if (!goOnUntil([this] { return stage() == Stage::rest; })) return;
    begin(wars_.begin + unseen * wholeSession);
  }
  if (goOnUntil([&] { return wars_.time >= until; })) news.send(until);
}

void War::turnTo(int64_t second) {
  advance(server_.utcNow());
  const int64_t now = wars_.time;
  // Seconds already played cannot be taken back, so an earlier point needs a new session.
  if (now - wars_.begin > second) begin(now);
  const int64_t later = second - (now - wars_.begin);
  // Beginning and clock move back together, so the session keeps its age, and the advance below
  // plays what is lacking. At an age of 100 with 160 wanted, both move back by 60 and 60 seconds
  // are stepped through.
  wars_.begin -= later;
  wars_.time -= later;
  // Waits are absolute seconds and must move along, or the teams would stand idle for that much
  // longer.
  for (const Ptr<Warrior>& who : wars_.warriors)
    for (const Ptr<StrongholdTeamData>& team : who->teams) team->actionCDExpiredTime -= later;
  advance(engine::DateTime::fromUnixSeconds(now));
  campaign.sendStages();
  for (const Ptr<Warrior>& who : wars_.warriors)
    if (who->isPlayer) news.sendTeams(*who);
}

void War::step() {
  ++wars_.time;
  const int64_t second = wars_.time - wars_.begin;
  if (second == freeze) campaign.sendStages();
  // Both ends return at once: finish clears the warriors, and a new session starts with its own
  // second 0.
  if (second == freeze + battle) return finish();
  if (second == wholeSession) return begin(wars_.time);
  if (stage() != Stage::battle) return;
  // Seeding anew for each second makes its luck depend on the session and the second, not on how
  // many draws came before or in how many calls the time was worked off.
  luck_.seed(wars_.seed + static_cast<int32_t>(second));
  for (const Ptr<Warrior>& who : wars_.warriors)
    for (const Ptr<StrongholdTeamData>& team : who->teams)
      if (!isBusy(*team)) wake({who, team});
}

// --- sessions ---

void War::begin(int64_t time) {
  // A session that is cut short still gets its winner. In the rest this has been done already and
  // must not count twice.
  if (!wars_.warriors.empty() && stage() != Stage::rest) finish();
  engine::Random luck = server_.luck;  // what players draw stays theirs
  wars_.seed = luck.range(0, 1 << 30);
  // This has to come before gather, which draws the number of teams and their departures from it.
  luck_.seed(wars_.seed);
  wars_.begin = wars_.time = time;
  // A new object for each session: a fight that was begun under the old one recognises by the
  // pointer that it comes too late. The instance goes on counting, and the campaign derives the
  // session of the day from it.
  wars_.result =
      make<StrongholdBattleResult>({.UID = time, .instance = wars_.result ? wars_.result->instance + 1 : 0});
  ground.lay(time + freeze + battle);
  for (const Ptr<Player>& person : server_.world.people()) gather(*person);
  server_.accounts.touch();
  campaign.sendStages();
}

// At their nation's base, which they leave one after the other. Whose guild has not chosen a nation yet stays
// at home.
void War::gather(const Player& person) {
  // Seconds over which the departures are spread, from the end of the freeze on.
  constexpr int64_t departure = 90;
  if (!campaign.nationOf(person.id())) return;
  const Ptr<Warrior> who = enlist(person);
  // The upper bound is exclusive, so there are one to four teams.
  const int32_t teams = luck_.range(1, 5);
  for (int32_t slot = 1; slot <= teams; ++slot) {
    deploy(who, slot, ground.baseOf(who->info->country));
    // Deploying has just made the team ready for now, so this must come after it. The first teams
    // wake at second 60 of the session, the last at 149.
    who->teams.back()->actionCDExpiredTime = wars_.begin + freeze + luck_.range(0, departure);
  }
}

void War::finish() {
  news.send(wars_.time);
  StrongholdBattleResult& result = *wars_.result;
  // A tie goes to PKU, since USH has to be strictly ahead. The winner must stand before the end is
  // announced and the campaign closes the session with it.
  result.winner = result.PKUAccumPoints < result.USHAccumPoints ? WarGround::USH : WarGround::PKU;
  result.resultTime = wars_.time;
  news.sendEnd();
  wars_.warriors.clear();
  campaign.endSession();
  campaign.sendStages();
  server_.accounts.touch();
}

// --- orders ---

Ptr<Warrior> War::enlist(const Player& player) {
  // Enlisting twice gives the same warrior, so callers need not check first.
  for (const Ptr<Warrior>& who : wars_.warriors)
    if (who->info->acctID == player.id()) return who;
  news.forgetEnd(player.id());  // of the last session: whoever asks for a new map has heard it
  const Ptr<Guild> guild = guildOfMember(server_, player.id());
  // Nation, grade, guild and level are taken as they are now; opponents and scores go by this row
  // for the rest of the session.
  const auto info = make<StrongholdPlayerInfo>({.UID = player.id(),
                                                .acctID = player.id(),
                                                .country = campaign.nationOf(player.id()),
                                                .warrating = static_cast<int32_t>(player.account->WarRatings),
                                                .guildName = guild ? guild->data->guildName : Text(),
                                                .expiredTime = wars_.begin + freeze + battle,
                                                .name = player.account->nickName,
                                                .lv = player.account->LV});
  news.noteWarrior(info);
  return wars_.warriors.emplace_back(
      make<Warrior>({.info = info, .isPlayer = server_.accounts.find(player.id()) != nullptr}));
}

// Also the end of a march: the destination is cleared and the team can act in the same second. An
// account stands among the visitors once, however many of its teams come.
void War::enter(const WarTeam& team, int32_t area) {
  team.row->areaID = area;
  team.row->destAreaID = 0;
  setReady(*team.row, wars_.time);
  std::vector<int64_t>& visitors = ground.at(area)->visitors;
  const int64_t account = team.who->info->acctID;
  if (std::ranges::find(visitors, account) == visitors.end()) visitors.push_back(account);
  news.noteTeams(area, account);
}

// Account 42 and slot 3 give the UID 423. Slots must stay below ten, or they would run into the
// numbers of the next account. Whether the slot is taken already is not looked at here.
void War::deploy(const Ptr<Warrior>& who, int32_t slot, int32_t area) {
  constexpr int64_t teamsOfOne = 10;
  const int64_t account = who->info->acctID;
  const auto team = who->teams.emplace_back(make<StrongholdTeamData>({.UID = account * teamsOfOne + slot,
                                                                      .acctID = account,
                                                                      .teamslot = slot,
                                                                      .expiredTime = who->info->expiredTime,
                                                                      .blood = 100}));
  enter({who, team}, area);
}

// Until it arrives the team stays listed in the area it leaves, but opponentOf passes over it, so
// nobody can attack it on the way.
void War::march(const WarTeam& team, int32_t area) {
  team.row->destAreaID = area;
  setStatus(*team.row, Status::Moving, wars_.time + marchTime);
  news.noteTeams(team.row->areaID, team.who->info->acctID);
}

// Works at once, whatever was left of the wait; wake calls it when that has run out.
void War::repair(const WarTeam& team) {
  team.row->blood = 100;
  setReady(*team.row, wars_.time);
}

void War::attack(const WarTeam& team, Referee::Told told) {
  // The defender is empty when no enemy can be fought, and then the garrison defends.
  const auto fight = std::make_shared<WarFight>(team, opponentOf(team));
  if (team.isPlayers() || fight->defender.isPlayers()) return playOut(fight, std::move(told));
  // Among people a draw decides at once, with no referee and no halt of the clock.
  fight->draw(luck_, helpFor(team.who->info->country));
  take(*fight);
}

// Without a referee nobody has won or lost anything.
void War::playOut(const std::shared_ptr<WarFight>& fight, Referee::Told told) {
  const Ptr<BattleResult> battle = fight->battle(server_, ground);
  const std::set teams{fight->attacker.row.get(), fight->defender.row.get()};
  // While they are in here the teams count as busy, nobody else can attack them, and advance does
  // not step.
  fighting_.insert(teams.begin(), teams.end());
  // Session, second and attacker make the seed: the same fight comes out the same, and two fights
  // in one second differ by the UID.
  const auto seed = static_cast<int32_t>(wars_.seed + wars_.time - wars_.begin + fight->attacker.row->UID);
  server_.referee.playOut(battle, seed, [=, this, session = wars_.result](const Refusal* whyNot) {
    for (const auto* team : teams) fighting_.erase(team);
    if (whyNot) {
      // People wait before they try again, or they would ask the referee anew every second; a
      // player may order again at once.
      setReady(*fight->attacker.row, wars_.time + (fight->attacker.isPlayers() ? 0 : fightTime));
    } else if (session == wars_.result && stage() == Stage::battle) {
      fight->take(server_, ground, *battle);
      take(*fight);
    }
    if (told) told(whyNot);
  });
}

// --- what follows ---

void War::wake(const WarTeam& team) {
  if (isMarching(*team.row)) {
    // The area that is left has to be noted before enter overwrites it; enter notes the new one.
    news.noteTeams(team.row->areaID, team.who->info->acctID);
    enter(team, team.row->destAreaID);
    if (team.isPlayers()) news.sendTeams(*team.who);  // his client does not know by itself
  } else if (isRepairing(*team.row)) {
    repair(team);
  }
  if (!team.isPlayers() && !server_.isQuiet) actFreely(team);
}

void War::actFreely(const WarTeam& team) {
  const int32_t area = team.row->areaID, nation = team.who->info->country;
  // An area that is not safe for the nation is fought for first; a team marches on from a safe
  // one, and where no way leads to the front it waits and looks again.
  if (!ground.isSafe(area, nation)) return attack(team);
  if (const int32_t next = ground.wayToFront(nation, area, team.row->UID)) return march(team, next);
  setReady(*team.row, wars_.time + fightTime);
}

// The nation behind has a little more luck, so that a player can tip the war: what he wins does not count
// here.
float War::helpFor(int32_t nation) const {
  constexpr float most = 0.05f, fully = 80;  // points
  // With PKU at 100 and USH at 40, of which a player won 20 for PKU, the lead is 40. That is half
  // of 80, so USH gets +0.025 and PKU -0.025; from 80 points on it stays at 0.05.
  int64_t lead = wars_.result->PKUAccumPoints - wars_.result->USHAccumPoints;
  for (const Ptr<Warrior>& who : wars_.warriors)
    if (who->isPlayer) lead -= who->info->country == WarGround::PKU ? who->score : -who->score;
  const float help = std::clamp(static_cast<float>(lead) / fully, -1.0f, 1.0f) * most;
  return nation == WarGround::USH ? help : -help;
}

// Players meet those who are nearest to them in level, and much stronger people leave them alone.
WarTeam War::opponentOf(const WarTeam& attacker) {
  constexpr int32_t fair = 15;  // levels
  std::vector<WarTeam> enemies;
  for (const Ptr<Warrior>& who : wars_.warriors) {
    if (who->info->country == attacker.who->info->country) continue;
    // A player of level 20 can be met by attackers up to level 35.
    if (who->isPlayer && attacker.who->info->lv > who->info->lv + fair) continue;
    // A team that merely waits after its own attack can still be attacked.
    for (const Ptr<StrongholdTeamData>& team : who->teams)
      if (team->areaID == attacker.row->areaID && !isMarching(*team) && !isRepairing(*team) &&
          !fighting_.contains(team.get()))
        enemies.push_back({who, team});
  }
  if (enemies.empty()) return {};
  if (!attacker.isPlayers())
    return enemies[static_cast<size_t>(luck_.range(0, static_cast<int32_t>(enemies.size())))];
  // Of two enemies equally near in level, the first in the list is taken.
  return *std::ranges::min_element(enemies, {}, [&](const WarTeam& enemy) {
    return std::abs(enemy.who->info->lv - attacker.who->info->lv);
  });
}

void War::hurt(const WarTeam& team, int32_t left) {
  team.row->blood = left;
  if (left > 0) return;
  // Help of the guild shortens the repair: with 20 percent saved it takes 150 * 80 / 100 = 120
  // seconds.
  const int64_t saved =
      team.isPlayers() ? guildHelp(server_, team.row->acctID, GuildProtocol::WAR_REPAIR_RESOURCES_CD_DOWN)
                       : 0;
  setStatus(*team.row, Status::Repairing, wars_.time + repairTime * (100 - saved) / 100);
}

// What players win counts more, or one among so many would change nothing. A garrison wins nothing for
// anybody.
void War::take(const WarFight& fight) {
  constexpr int32_t ofPeople = 2, ofPlayers = 10;
  const int32_t points = !fight.winner() ? 0 : fight.winner().isPlayers() ? ofPlayers : ofPeople;
  if (fight.winner()) {
    Warrior& winner = *fight.winner().who;
    const int32_t nation = winner.info->country;
    ++winner.info->winningStreak;
    // Kept for each warrior too, since helpFor takes the points of players out of the lead again.
    winner.score += points;
    campaign.score(winner.info->acctID, points);
    (nation == WarGround::PKU ? wars_.result->PKUAccumPoints : wars_.result->USHAccumPoints) += points;
    ground.gain(fight.area, nation, points);
    news.noteStronghold(fight.area);
  }
  if (fight.loser()) fight.loser().who->info->winningStreak = 0;
  // The wait comes first, because hurt replaces it with the longer repair if the attacker has no
  // blood left. A defender who survives gets no wait.
  setReady(*fight.attacker.row, wars_.time + fightTime);
  hurt(fight.attacker, fight.attackerLeft);
  if (fight.defender) hurt(fight.defender, fight.defenderLeft);
  news.report(fight, points);
}

}  // namespace devserver
