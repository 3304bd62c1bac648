#include "devserver/Server.h"

#include "devserver/billing.h"
#include "devserver/lessons.h"
#include "engine/text/deviceTime.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

namespace devserver {

static Answers allAnswers() {
  Answers all;
  constexpr Answers (*parts[])() = {
      sessionAnswers,  masterDataAnswers, garageAnswers,  questAnswers, questEndAnswers,
      friendAnswers,   giftAnswers,       missionAnswers, shopAnswers,  pilotAnswers,
      workshopAnswers, stockAnswers,      itemAnswers,
  };
  for (const auto part : parts) all.merge(part());
  all.merge(battleAnswers());
  return all;
}

static std::string fileIn(const std::string& folder, const char* name) {
  return folder.empty() ? std::string() : folder + "/" + name;
}

Server::Server(const Folders& folders)
    : world(folders.world, fileIn(folders.data, "versions.json")),
      accounts(folders.world + "/newcomer.json", fileIn(folders.data, "accounts.json")),
      battles(fileIn(folders.data, "battles.json")),
      answers(allAnswers()),
      utcNow(engine::utcNow),
      content(folders.content) {
  offerBilling(*this);
}

void Server::greetNoMore() {
  accounts.greet = [this](Player& player) {
    player.lastDay = utcNow().toUnixSeconds();  // no calendar of prizes
    const auto knows = [&player](int32_t quest, int32_t type) {
      player.quests.push_back(make<QuestHistory>({.UID = player.newUID(),
                                                  .questID = quest,
                                                  .ownerUID = player.id(),
                                                  .questType = type,
                                                  .rewardFlag = 1}));
    };
    for (const auto& quest : world.tables().QuestDSList) knows(quest->ID, 0);
    for (const auto& quest : world.tables().pilotQuestDSList) knows(quest->ID, 1);
  };
}

void Server::teachNewcomers() {
  accounts.greet = [before = accounts.greet](Player& player) {
    if (before) before(player);
    beginLessons(player);
  };
}

void Server::teachAll(int32_t step) {
  for (const std::weak_ptr<Session>& each : sessions_)
    if (const auto session = each.lock(); session && session->isLoggedIn()) {
      Player& player = session->changePlayer();
      beginLessons(player);
      player.account->newbieStep = step;
    }
}

std::shared_ptr<Session> Server::connect(Session::Transport transport) {
  std::erase_if(sessions_, [](const std::weak_ptr<Session>& session) { return session.expired(); });
  auto session = std::make_shared<Session>(*this, transport);
  sessions_.push_back(session);
  return session;
}

}  // namespace devserver
