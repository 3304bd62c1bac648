#include "devserver/Server.h"

#include "engine/text/deviceTime.h"

namespace devserver {

static Answers allAnswers() {
  Answers all;
  for (Answers (*part)() : {sessionAnswers, masterDataAnswers, garageAnswers, questAnswers})
    all.merge(part());
  return all;
}

static std::string fileIn(const std::string& folder, const char* name) {
  return folder.empty() ? std::string() : folder + "/" + name;
}

Server::Server(const Folders& folders)
    : world(folders.world, fileIn(folders.data, "versions.json")),
      accounts(folders.world + "/newcomer.json", fileIn(folders.data, "accounts.json")),
      answers(allAnswers()),
      utcNow(engine::utcNow) {}

std::shared_ptr<Session> Server::connect(Session::Transport transport) {
  std::erase_if(sessions_, [](const std::weak_ptr<Session>& session) { return session.expired(); });
  auto session = std::make_shared<Session>(*this, transport);
  sessions_.push_back(session);
  return session;
}

}  // namespace devserver
