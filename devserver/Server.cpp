/*
 * Ties the parts of the server together: it builds them, prepares new players, finds sessions and
 * does what time brings. Sessions belong to whoever called `connect`; here they are only watched
 * through weak pointers, in the order in which they came. Requests reach the sessions directly,
 * while everything that happens later depends on `poll`: rulings of the referee, actions given to
 * `after`, arena, raids, war and saving. All of it asks `utcNow`, which can be replaced to move
 * the clock.
 */
#include "devserver/Server.h"

#include "core/enumerations.h"
#include "devserver/arena.h"
#include "devserver/billing.h"
#include "devserver/company.h"
#include "devserver/lessons.h"
#include "devserver/news.h"
#include "devserver/raids.h"
#include "devserver/rewards.h"
#include "devserver/war/WarExpeditions.h"
#include "engine/core/log.h"
#include "engine/text/deviceTime.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

namespace devserver {

static Answers allAnswers() {
  Answers all;
  // `merge` leaves an entry that is there already: if two of these answered the same name, the
  // earlier one would count.
  all.merge(sessionAnswers());
  all.merge(masterDataAnswers());
  all.merge(garageAnswers());
  all.merge(questAnswers());
  all.merge(questEndAnswers());
  all.merge(expeditionAnswers());
  all.merge(friendAnswers());
  all.merge(giftAnswers());
  all.merge(missionAnswers());
  all.merge(shopAnswers());
  all.merge(pilotAnswers());
  all.merge(workshopAnswers());
  all.merge(stockAnswers());
  all.merge(itemAnswers());
  all.merge(guildAnswers());
  all.merge(arenaAnswers());
  all.merge(raidAnswers());
  all.merge(rankingAnswers());
  all.merge(battleAnswers());
  all.merge(warAnswers());
  return all;
}

// An empty folder gives an empty path and not "/accounts.json", which would lie in the root.
static std::string fileIn(const std::string& folder, const char* name) {
  return folder.empty() ? std::string() : folder + "/" + name;
}

// Members are built in the order of their declaration, so the referee may refer to `world` and
// `luck`, which must stay declared before it. What needs the whole server waits for the body.
Server::Server(const Folders& folders)
    : world(folders.world, fileIn(folders.data, "versions.json")),
      accounts(folders.world + "/newcomer.json", fileIn(folders.data, "accounts.json")),
      battles(fileIn(folders.data, "battles.json")),
      answers(allAnswers()),
      utcNow(engine::utcNow),
      referee(world, luck, folders.content),
      content(folders.content) {
  offerBilling(*this);
  company::settle(*this);
  offerNews(pages, folders.world + "/news");
}

void Server::greetNoMore() {
  // This replaces any greeting set before, whereas `startAt` and `teachNewcomers` wrap the one
  // they find. Called in the order `greetNoMore`, `startAt`, `teachNewcomers`, all three take
  // effect, in that order.
  accounts.greet = [this](Player& player) {
    player.lastDay = utcNow().toUnixSeconds();  // no calendar of prizes
    const auto knows = [&player](int32_t quest, Common::QuestType type) {
      player.quests.push_back(make<QuestHistory>({.UID = player.newUID(),
                                                  .questID = quest,
                                                  .ownerUID = player.id(),
                                                  .questType = static_cast<int32_t>(type),
                                                  .rewardFlag = 1}));
    };
    for (const auto& quest : world.tables().QuestDSList) knows(quest->ID, Common::QuestType::Normal);
    for (const auto& quest : world.tables().pilotQuestDSList) knows(quest->ID, Common::QuestType::Pilot);
  };
}

void Server::startAt(int32_t level) {
  accounts.greet = [greet = accounts.greet, level](Player& player) {
    if (greet) greet(player);
    // Collected only because `trainUpTo` wants them; there is no session here to send them to.
    Changes changes;
    trainUpTo(player, changes, level);
  };
}

void Server::raisePlayers(int32_t level) {
  for (const auto& session : playing()) {
    Changes changes;
    trainUpTo(session->changePlayer(), changes, level);
    changes.send(*session);
    war.campaign.bring(*session);  // which a level opens
  }
}

void Server::teachNewcomers(int32_t step) {
  accounts.greet = [before = accounts.greet, step](Player& player) {
    if (before) before(player);
    beginLessons(player);
    // Set last, so that it holds whatever `beginLessons` has put there.
    player.account->newbieStep = step;
  };
}

void Server::teachAll(int32_t step) {
  for (const auto& session : playing()) {
    Player& player = session->changePlayer();
    beginLessons(player);
    player.account->newbieStep = step;
  }
}

std::shared_ptr<Session> Server::connect(Session::Transport transport) {
  // Without this the list would grow with every connection there has ever been.
  std::erase_if(sessions_, [](const std::weak_ptr<Session>& session) { return session.expired(); });
  auto session = std::make_shared<Session>(*this, transport);
  sessions_.push_back(session);
  return session;
}

// The result holds the sessions, so they live on while a caller goes through them, even if their
// sockets let go meanwhile.
std::vector<std::shared_ptr<Session>> Server::playing() const {
  std::vector<std::shared_ptr<Session>> all;
  for (const std::weak_ptr<Session>& each : sessions_)
    if (const auto session = each.lock(); session && session->isLoggedIn()) all.push_back(session);
  return all;
}

bool Server::isDeserted() const {
  // A closed session does not count, though its owner may still hold it.
  return std::ranges::none_of(sessions_, [](const std::weak_ptr<Session>& each) {
    const auto session = each.lock();
    return session && !session->isClosed() && session->isLoggedIn();
  });
}

// The latest one: others of his may be half dead.
std::shared_ptr<Session> Server::sessionOf(int64_t player) const {
  for (auto each = sessions_.rbegin(); each != sessions_.rend(); ++each)
    if (const auto session = each->lock();
        session && !session->isClosed() && session->isLoggedIn() && session->player().id() == player)
      return session;
  return {};
}

Ptr<const Player> Server::anybody(int64_t id) const {
  if (const Ptr<Player> player = accounts.find(id)) return player;
  for (const Ptr<Player>& person : world.people())
    if (person->id() == id) return person;
  return {};
}

bool Server::speaksTooOften(int64_t player) {
  const engine::TimeSpan betweenLines(0, 0, 1);
  const engine::DateTime now = utcNow();
  engine::DateTime& last = lastLines_[player];
  // A refused line does not move the time. Of lines at 0, 0.6 and 1.1 seconds the second is
  // refused and the third passes, as it is measured from the first.
  if (now < last + betweenLines) return true;
  last = now;
  return false;
}

void Server::after(engine::TimeSpan time, std::function<void()> action) {
  // Sorted by time; actions due at the same moment keep the order in which they were given.
  later_.emplace(utcNow() + time, std::move(action));
}

void Server::poll() {
  referee.poll();
  while (!later_.empty() && later_.begin()->first <= utcNow()) {
    // Taken out before it runs: an action may call `after` itself, and one that throws is not
    // tried again. The loop looks at the first entry anew each time, so what an action adds for
    // right now still runs in this poll.
    const auto due = later_.extract(later_.begin());
    engine::guarded("what was due", due.mapped());
  }
  // What time brings, beside what `after` was told: each looks by itself whether anything is due.
  const auto watch = [this](void (*part)(Server&)) {
    engine::guarded("what time brings", [&] { part(*this); });
  };
  watch(watchArena);
  watch(watchRaids);
  watch(WarExpeditions::watch);
  watch([](Server& server) {  // a war that nobody sees is caught up with at the next login
    if (!server.isDeserted()) server.war.advance(server.utcNow());
  });
  constexpr int32_t someSeconds = 1000;
  // Normally each poll saves. After a failure the next 1000 polls only count down and the one
  // after them tries again: about ten seconds if they come every 10 milliseconds.
  if (pollsUntilSave_ > 0)
    --pollsUntilSave_;
  else if (!save())
    pollsUntilSave_ = someSeconds;
}

}  // namespace devserver
