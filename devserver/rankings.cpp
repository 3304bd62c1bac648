/*
 * Ranks players and guilds in the week's and month's war and players in the raids, and pays prizes
 * by place. No ranking is stored: placesIn gathers and sorts one from the common scores whenever a
 * client asks or prizes are due. Scores must therefore still stand while prizes are paid. payRanks
 * clears those of the war afterwards, while the raids' points are left to the caller of
 * payRaidRanks.
 */
#include "devserver/rankings.h"

#include "data/store/PointCommon.h"
#include "devserver/Guilds.h"
#include "devserver/rewards.h"
#include "rules/ArenaCommon.h"
#include "rules/GuildCommon.h"
#include "rules/war/NationWarCommon.h"
#include "wire/master/events.h"

#include <algorithm>

namespace devserver {
namespace {

using Rules = NationWarCommon;
using Kind = Rules::RankingType;

constexpr Kind week = Kind::WorldWarWeeklyRank, month = Kind::WorldWarMonthlyRank,
               raids = Kind::StrongEnemyRank;

struct Ranking {
  Kind kind;
  int32_t owner;  // a PointCommon::PointOwnerType
  int32_t country;

  // The EventID under which the rewards of this ranking stand in the table; tellScores and payRank
  // pick their prizes by it.
  int32_t event() const { return Rules::RankingTypeNPointOwnerType2EventRewardType(kind, owner, country); }
};
// Both showing and paying walk this table. The wars have one ranking for each country and owner
// type, while the raids have a single one of players.
constexpr Ranking allRankings[]{
    {week, PointCommon::player, Rules::PKU},  {week, PointCommon::player, Rules::USH},
    {week, PointCommon::guild, Rules::PKU},   {week, PointCommon::guild, Rules::USH},
    {month, PointCommon::player, Rules::PKU}, {month, PointCommon::player, Rules::USH},
    {month, PointCommon::guild, Rules::PKU},  {month, PointCommon::guild, Rules::USH},
    {raids, PointCommon::player, 0}};

// Who has not fought yet in this round stands where he did before.
int64_t raidPointsOf(const Server& server, const Player& player) {
  constexpr int64_t perLevel = 30;
  // Points of this round come first. Without them an account has 0 and is left out, while one of
  // the world's people counts by level: level 12 gives 12 * 30 = 360.
  if (const auto points = row(server.accounts.commons().raids->points, &Point::OwnerUID, player.id()))
    return points->Value;
  return server.accounts.find(player.id()) ? 0 : perLevel * player.account->LV;
}

int64_t scoreOf(const Server& server, int64_t account, Kind kind) {
  const auto score = row(server.accounts.commons().wars->scores, &WarScore::account, account);
  // Any kind but week reads the month, so the raids must not be asked for here.
  return !score ? 0 : kind == week ? score->week : score->month;
}

int64_t scoreOf(const Server& server, const Guild& guild, Kind kind) {
  int64_t sum = 0;
  // Summed over the present members, so a score moves with a player who changes his guild.
  for (const Ptr<GuildMemberData>& member : membersOf(guild)) sum += scoreOf(server, member->acctID, kind);
  return sum;
}

List<RankingData> playersIn(const Server& server, const Ranking& ranking) {
  List<RankingData> places;
  const auto add = [&](int64_t id, int64_t value, bool byLevel) {
    const auto player = server.anybody(id);
    // Whoever is unknown or has no score gets no place. ownerLv shows the player's level for raids
    // and his war rating for the wars.
    if (player && value > 0)
      places.push_back(
          make<RankingData>({.OwnerUID = id,
                             .Value = value,
                             .ownerName = player->account->nickName,
                             .ownerLv = byLevel ? player->account->LV : player->account->WarRatings}));
  };
  if (ranking.kind == raids) {
    for (const Ptr<Player>& person : server.world.people())
      add(person->id(), raidPointsOf(server, *person), true);
    // The world's people were added above, whether they have points or not. Taking only accounts
    // here keeps them from appearing twice.
    for (const Ptr<Point>& points : server.accounts.commons().raids->points)
      if (server.accounts.find(points->OwnerUID)) add(points->OwnerUID, points->Value, true);
    return places;
  }
  for (const Ptr<WarScore>& score : server.accounts.commons().wars->scores)
    if (server.war.campaign.nationOf(score->account) == ranking.country)
      add(score->account, scoreOf(server, score->account, ranking.kind), false);
  return places;
}

List<RankingData> guildsIn(const Server& server, const Ranking& ranking) {
  List<RankingData> places;
  for (const Ptr<Guild>& guild : server.accounts.commons().guilds->guilds) {
    const int64_t value = scoreOf(server, *guild, ranking.kind);
    // A guild stands for the nation of its chairman, though the scores of all its members count.
    if (value == 0 || server.war.campaign.nationOf(guild->data->chairmanAcct) != ranking.country) continue;
    places.push_back(make<RankingData>(
        {.OwnerUID = guild->data->UID,
         .Value = value,
         .ownerName = guild->data->guildName,
         .ownerLv = GuildCommon::getBuildingLvByID(guild->data, GuildCommon::GUILD_MAIN_BUILD_ID)}));
  }
  return places;
}

// The best one first.
List<RankingData> placesIn(const Server& server, const Ranking& ranking) {
  List<RankingData> places =
      ranking.owner == PointCommon::guild ? guildsIn(server, ranking) : playersIn(server, ranking);
  // The sort is stable, so equal scores keep the order in which they were gathered and still get
  // different ranks: 50, 50, 20 become 1, 2 and 3.
  std::ranges::stable_sort(places, std::greater(),
                           [](const Ptr<RankingData>& place) { return place->Value; });
  int32_t rank = 0;
  for (const Ptr<RankingData>& place : places) {
    place->rankType = static_cast<int32_t>(ranking.kind);
    place->OwnerType = ranking.owner;
    place->country = ranking.country;
    place->Ranking = ++rank;
  }
  return places;
}

void tellScores(const Server& server, const Ranking& ranking, const List<RankingData>& places,
                List<RankPrizeScore>& scores) {
  for (const Ptr<EventReward>& prize : server.world.tables().eventRewardList) {
    // A prize reaches down to the place in CondValue, counted from 1. For 10 the score told is
    // that of places[9], which is what it takes to get the prize; with only 8 places none is told.
    const auto last = static_cast<size_t>(prize->CondValue);
    if (prize->EventID == ranking.event() && prize->CondType == Rules::Rank && last <= places.size())
      scores.push_back(make<RankPrizeScore>({prize->EventID, prize->CondValue, places[last - 1]->Value}));
  }
}

void rank(Session& session, const Player& player, const RequestRanking&) {
  constexpr size_t shown = 30;
  Server& server = session.server;
  const Ptr<Guild> guild = guildOf(server, player.id());
  ResponseRanking all{.curRankingUpdateTime = server.utcNow().toUnixSeconds()};
  for (const Ranking& ranking : allRankings) {
    const bool isOfGuilds = ranking.owner == PointCommon::guild;
    // 0 stands for having no guild.
    const int64_t own = !isOfGuilds ? player.id() : guild ? guild->data->UID : 0;
    const List<RankingData> places = placesIn(server, ranking);
    tellScores(server, ranking, places, all.prizeScoreList);
    // Goes past the places shown, as his own may lie further down. If it is among the first 30 he
    // gets it in both lists. All rankings share these lists, and the kind and country noted by
    // placesIn tell them apart.
    for (size_t i = 0; i < places.size(); ++i) {
      if (places[i]->OwnerUID == own) all.personalRanking.push_back(places[i]);
      if (i < shown) (isOfGuilds ? all.topGuildRankList : all.topPlayerRankList).push_back(places[i]);
    }
  }
  session.send(all);
}

}  // namespace

PointList pointsOf(Server& server, int64_t account) {
  // Makes two UIDs out of one account: 57 gives 572 for his own points and 573 for his guild's.
  // The numbers must stay below 10, or they would run into the next account's.
  constexpr int64_t pointsOfOne = 10, ofPlayer = 2, ofGuild = 3;
  const Ptr<Guild> guild = guildOf(server, account);
  const auto points = [&](int64_t number, int32_t owner, int64_t value) {
    return make<Point>({.UID = account * pointsOfOne + number,
                        .ID = PointCommon::WorldWar,
                        .OwnerUID = account,
                        .OwnerType = owner,
                        .Value = value});
  };
  return {.ownerUID = account,
          .pilotInsList = {points(ofPlayer, PointCommon::player, scoreOf(server, account, week)),
                           points(ofGuild, PointCommon::guild, guild ? scoreOf(server, *guild, week) : 0)}};
}

void payRank(Server& server, Player& player, int32_t event, int32_t rank, const Text& title) {
  List<EventReward> earned;
  // A prize holds for its place and all better ones: rank 2 earns those for 3 and 10 but not the
  // one for 1. All that are earned pass through combineReward before they become gifts.
  for (const Ptr<EventReward>& prize : server.world.tables().eventRewardList)
    if (prize->EventID == event && prize->CondType == Rules::Rank && rank <= prize->CondValue)
      earned.push_back(prize);
  if (earned.empty()) return;
  List<GiftData> gifts;
  // A reward with a value of 0 or less is still given once.
  for (const Ptr<EventReward>& prize : ArenaCommon::combineReward(earned))
    gifts.push_back(make<GiftData>({.giftType = prize->RewardType,
                                    .giftIDList = {prize->RewardID},
                                    .giftCountList = {std::max(1, prize->RewardValue)}}));
  constexpr int days = 7;
  sendGift(server, player, title, gifts, days);
}

static void payPlaces(Server& server, Kind kind, const std::string& where) {
  for (const Ranking& ranking : allRankings) {
    if (ranking.kind != kind) continue;
    for (const Ptr<RankingData>& place : placesIn(server, ranking)) {
      const Text title = (ranking.owner == PointCommon::guild ? "Your guild: rank " : "Rank ") +
                         std::to_string(place->Ranking) + " in the " + where;
      const auto pay = [&](int64_t account) {
        // The world's people keep their places but get no prize, so the accounts behind them do
        // not move up.
        if (const auto player = server.accounts.find(account))
          payRank(server, *player, ranking.event(), place->Ranking, title);
      };
      if (ranking.owner == PointCommon::player) {
        pay(place->OwnerUID);
      } else {
        // Each member with an account gets the full prize for the guild's place. The guild is
        // there for certain, since its ID comes from the list just made.
        for (const auto& member : membersOf(*guildOfID(server, place->OwnerUID))) pay(member->acctID);
      }
    }
  }
}

void payRaidRanks(Server& server) { payPlaces(server, raids, "raids"); }

void payRanks(Server& server, bool isMonth) {
  // Both payments come before the loop below, which clears the scores they are worked out from.
  // The week is cleared each time, the month only when it has been paid.
  payPlaces(server, week, "week's war");
  if (isMonth) payPlaces(server, month, "month's war");
  for (const Ptr<WarScore>& score : server.accounts.changeCommons().wars->scores) {
    score->week = 0;
    if (isMonth) score->month = 0;
  }
}

Answers rankingAnswers() { return {on(rank)}; }

}  // namespace devserver
