// Rankings and fights of the arena. The server plays the fights, for both sides.
#include "devserver/arena.h"

#include "devserver/Duel.h"
#include "devserver/Server.h"
#include "devserver/friends.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rules/ArenaCommon.h"

#include <algorithm>

namespace devserver {
namespace {

// --- rankings ---

constexpr size_t longest = 30;
// fight allows the same distance without looking at the list that was offered.
constexpr size_t near = 6;  // so many ranks away are those whom he is offered

// A few of those near him.
std::vector<int64_t> opponentsOf(Server& server, int64_t player) {
  constexpr size_t offered = 3, ahead = 4;
  const std::vector<int64_t>& ladder = ladderOf(server);
  // The player must be in the ladder by now, since rank 0 would wrap to a huge index here;
  // sendRanking calls joinArena first.
  const auto own = static_cast<size_t>(rankOf(server, player) - 1);
  // The latest start that still leaves seven ranks, so that six remain when his own is skipped.
  // With 50 in the ladder it is 43: the last player, index 49, gets 43 to 48 to choose from, while
  // index 9 starts at 5 and gets 5 to 8, 10 and 11. A ladder of six or fewer starts at 0.
  const size_t last = ladder.size() > near ? ladder.size() - near - 1 : 0;
  std::vector<int64_t> found;
  for (size_t i = std::min(last, own > ahead ? own - ahead : 0); i < ladder.size() && found.size() < near;
       ++i)
    if (i != own && describe(server, ladder[i])) found.push_back(ladder[i]);
  // The draw starts at 1 and its range shrinks with the list, so found[0] is out of reach; six
  // found means three are struck out.
  while (found.size() > offered)  // the best one stays: he can always climb
    found.erase(found.begin() + server.luck.range(1, static_cast<int32_t>(found.size())));
  return found;
}

// A window of up to 30 ranks that starts 15 ahead of him and slides back at the end of the ladder,
// so that it stays full. Of 100, index 50 sees 35 to 64 and index 95 sees 70 to 99; a ladder of 20
// is shown whole.
std::vector<int64_t> nearbyRanks(Server& server, int64_t player) {
  constexpr size_t ahead = 15;
  const std::vector<int64_t>& ladder = ladderOf(server);
  const auto own = static_cast<size_t>(rankOf(server, player) - 1);
  const size_t last = ladder.size() > longest ? ladder.size() - longest : 0;
  const size_t first = std::min(last, own > ahead ? own - ahead : 0);
  return {ladder.begin() + static_cast<std::ptrdiff_t>(first),
          ladder.begin() + static_cast<std::ptrdiff_t>(std::min(ladder.size(), first + longest))};
}

std::vector<int64_t> rankedFriends(const Server& server, const Player& player) {
  std::vector<int64_t> all = friendsOf(player);
  all.push_back(player.id());
  // Rank 0 means that somebody is not in the ladder; sorted, he would come out ahead of the first.
  std::erase_if(all, [&](int64_t id) { return rankOf(server, id) == 0; });
  std::ranges::sort(all, {}, [&](int64_t id) { return rankOf(server, id); });
  return all;
}

void sendRanking(Session& session, Player& player, const RequestPvpRankInfo& request) {
  Server& server = session.server;
  // Comes before the lists are made, as they all start from his own rank or should contain him.
  joinArena(server, player.id());
  std::vector<int64_t> shown;
  switch (request.type) {
    case ArenaCommon::THREE_RANK_AROUND_PLAYER:
      // Kept with the player because mayChallenge accepts these opponents later, however far the
      // ranks have moved by then.
      shown = player.opponents = opponentsOf(server, player.id());
      break;
    case ArenaCommon::TOP_RANK:
      shown = ladderOf(server);
      break;
    case ArenaCommon::SELF_RANK:
      shown = nearbyRanks(server, player.id());
      break;
    case ArenaCommon::FD_RANK:
      shown = rankedFriends(server, player);
      break;
    default:
      return session.send(ResponsePvpRankInfoList{server.accounts.commons().arena->lastRanking});
  }
  ResponsePvpRankInfoList reply;
  // The limit counts those who could be described, so one without a description is skipped and the
  // next takes his place. The whole ladder of TOP_RANK is cut to 30 here as well.
  for (const int64_t id : shown)
    if (const auto info = reply.ranklist.size() < longest ? describe(server, id) : nullptr)
      reply.ranklist.push_back(info);
  session.send(reply);
}

// --- fights ---

constexpr int32_t notPossible = 103;  // the client shows the text, whatever the code
struct Gain {
  int32_t points, renown;
};
constexpr Gain ofVictory{10, 30}, ofDefeat{3, 5};

// Sets up the battle without playing it; the referee does that in fight. The attacker enters
// first, so a battleResult of 1 is his victory in settle.
Ptr<BattleResult> duelOf(Server& server, const Player& attacker, const Player& defender) {
  Duel duel(server);
  if (!duel.enter(attacker, ArenaCommon::ARENA_TEAM_NO))
    throw Refusal{notPossible, "Nobody in your arena team can fight."};
  if (!duel.enter(defender, ArenaCommon::ARENA_TEAM_NO))
    throw Refusal{notPossible, "Nobody defends this player."};
  return duel.battle();
}

// For both. One whose battle is forgotten cannot be watched any more, and goes.
void record(Server& server, const BattleResult& battle, const Player& attacker, const Player& defender) {
  // These records are common to all players. settle passes the battle as the archive returned it,
  // because the UID noted here is what the next call looks up to decide whether the record stays.
  List<BattleRecordSlim>& records = server.accounts.changeCommons().arena->records;
  erase_if(records, [&](const auto& each) { return !server.battles.find(each->UID); });
  const BattleRecordList news{
      {records.emplace_back(make<BattleRecordSlim>({.UID = battle.BattleServerResultUID,
                                                    .ownerUID = attacker.id(),
                                                    .create_time = server.utcNow().toUnixSeconds(),
                                                    .result = battle.battleResult,
                                                    .targetUID = defender.id(),
                                                    .ownerNickName = attacker.account->nickName,
                                                    .targetNickName = defender.account->nickName,
                                                    .ownerRank = gradeOf(attacker),
                                                    .targetRank = gradeOf(defender)}))}};
  server.sendTo(attacker.id(), news);
  server.sendTo(defender.id(), news);
}

// Whoever beats a better rank takes its place.
void climb(Server& server, int64_t winner, int64_t loser) {
  // The ladder itself and not a copy, best rank first, so that the swap takes effect for
  // everybody.
  std::vector<int64_t>& ladder = ladderOf(server);
  const auto up = std::ranges::find(ladder, loser), own = std::ranges::find(ladder, winner);
  // Nothing moves when the winner already stands ahead, or when the loser is not in the ladder and
  // the search ends behind the last. Otherwise the two change places: indices 7 and 4 become 4 and
  // 7, and those between keep theirs. The winner must be in the ladder, which fight sees to.
  if (up >= own) return;
  std::iter_swap(up, own);
  sendRank(server, winner);
  sendRank(server, loser);
}

// Ranks may have moved since his client was shown somebody.
bool mayChallenge(const Server& server, const Player& player, int64_t opponent) {
  // Rank 12 may challenge rank 18, six away, but rank 19 just when he was among the opponents last
  // offered.
  const int32_t ranksAway = std::abs(rankOf(server, player.id()) - rankOf(server, opponent));
  return ranksAway <= static_cast<int32_t>(near) || std::ranges::count(player.opponents, opponent) > 0;
}

// He has paid for it by now, whatever comes out.
void settle(Session& session, Player& player, const Player& opponent, const BattleResult& battle) {
  Server& server = session.server;
  // Stands before climb, so the record holds the grades that both had when they fought.
  record(server, battle, player, opponent);
  const bool hasWon = battle.battleResult == 1;
  const Gain gain = hasWon ? ofVictory : ofDefeat;
  // Must be read before climb, or the client would be told the same rank twice.
  const int32_t before = rankOf(server, player.id());
  if (hasWon) climb(server, player.id(), opponent.id());
  Changes changes;
  give(player, changes,
       {.dropItemID = ArenaCommon::PVP_SHOP_POINT_ITEM, .dropItemType = 4, .dropCount = gain.points});
  // Renown is added to the account directly and not through give, hence isRicher is set by hand
  // below.
  player.account->Renown += gain.renown;
  // Follows climb, so that the grade fits the new rank.
  player.limits->PvpRank = gradeOf(player);
  changes.isRicher = true;
  changes.send(session);
  count(session, player, arenaFights);
  session.send(ResponsePvpFightResult{.win = hasWon,
                                      .preRank = before,
                                      .resultRank = rankOf(server, player.id()),
                                      .pvpExp = gain.renown,
                                      .pvpPoint = gain.points});
  session.send(battle);
}

// Each check throws before anything is paid, so a refused request costs no PvpAP. The battle is
// played apart from the request, and the price, the archive and the rewards follow once it is
// decided.
void fight(Session& session, Player& player, const RequestPvpFight& request) {
  Server& server = session.server;
  const auto opponent = server.anybody(request.acctID);
  if (!opponent || opponent->id() == player.id()) throw Refusal{notPossible, "There is no such opponent."};
  joinArena(server, player.id());
  if (!mayChallenge(server, player, opponent->id()))
    throw Refusal{notPossible, "Your ranks are too far apart."};
  // Fights regained since the last request have to be credited before they are counted.
  refill(player, server.utcNow());
  if (player.account->PvpAP < 1) throw Refusal{notPossible, "You have no arena fight left."};
  const Ptr<BattleResult> battle = duelOf(server, player, *opponent);
  // The second function runs later and therefore holds battle and opponent by value; the player is
  // fetched again from the session it is given.
  session.answerLater([&](auto told) { server.referee.playOut(battle, std::move(told)); },
                      [=](Session& later) {
                        Player& attacker = later.changePlayer();
                        // Paid here and not at the request, so a battle that never comes out costs
                        // nothing.
                        --attacker.account->PvpAP;
                        const int64_t time = later.server.utcNow().toUnixSeconds();
                        settle(later, attacker, *opponent, *later.server.battles.add(*battle, time).battle);
                      });
}

}  // namespace

// A fight repeated by the client would cost another PvpAP, so it goes through once; a ranking can
// simply be read again.
Answers arenaAnswers() { return {on(sendRanking), once(on(fight))}; }

}  // namespace devserver
