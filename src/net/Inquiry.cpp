#include "net/Inquiry.h"

#include "engine/core/Engine.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "wire/codec.h"
#include "wire/player/session.h"

#include <algorithm>

struct Inquiry::All : engine::Tracked {
  std::vector<Ref<Inquiry>> due;
  float sinceProbe = 0;
  bool isLoggingIn = false;

  All() {  // what got lost is sent again once all that a login brings has come
    NetworkManager::loginReplyEvent.add(this, [this](int64_t) { isLoggingIn = true; });
    NetworkManager::syncFinishedEvent.add(this, [this](int64_t) {
      if (!std::exchange(isLoggingIn, false)) return;
      for (const auto& each : due) each->isBack_ = true, each->waited_ = 0;
    });
  }
  ~All() override {  // the engine ends; static ones stay
    for (const auto& each : due) each->forget();
  }
};

Inquiry::~Inquiry() { answered(); }

void Inquiry::ask(const engine::AnyRecord& request) {
  const engine::RecordType& type = *request.type();
  const std::string packet = std::string(type.name) + encode(type, request.as(type));
  ask([request] { NetClient::instance()->SendMsg(request); });
  if (isDue_) request_ = packet;
}

void Inquiry::ask(std::function<void()> send) {
  send_ = std::make_shared<const std::function<void()>>(std::move(send));
  request_.clear();
  askAgain();
}

void Inquiry::askAgain() {
  await();
  if (const auto send = send_) (*send)();
}

void Inquiry::await() {
  isBack_ = false;
  waited_ = 0;
  if (std::exchange(isDue_, true)) return;
  engine::module<All>().due.push_back(this);
  NetworkManager::errorReplyEvent.add(this, &Inquiry::onError);
}

void Inquiry::answered() {
  if (!isDue_) return;
  std::erase_if(engine::module<All>().due, [this](const auto& each) { return each.get() == this; });
  forget();
}

void Inquiry::forget() {
  isDue_ = false;
  send_ = nullptr;
  NetworkManager::errorReplyEvent.remove(this, &Inquiry::onError);
}

void Inquiry::onError(int64_t, std::string) {
  if (isDue_) react(whenRefused);
}

// It may end this object.
void Inquiry::react(Reaction reaction) {
  if (reaction) reaction(*this);
}

void Inquiry::loseConnection() { NetClient::instance()->giveUp(); }

bool Inquiry::isAnyDue() { return !engine::module<All>().due.empty(); }

bool Inquiry::isDue(const std::string& request, const std::string& body) {
  return !request.empty() && std::ranges::any_of(engine::module<All>().due, [&](const auto& each) {
    return each->request_ == request + body;
  });
}

void Inquiry::endAll() {
  for (const auto& each : std::vector(engine::module<All>().due)) each->answered();
}

// On a connection that has ended a heartbeat fails, and the client logs in again. It sends one by itself, but
// not if anything else has still come after the request.
void Inquiry::passTime(float seconds) {
  constexpr float betweenProbes = 5;
  All& all = engine::module<All>();
  const auto transport = NetClient::instance();
  all.sinceProbe = all.due.empty() || !transport->isReady() ? 0 : all.sinceProbe + seconds;
  if (all.sinceProbe > betweenProbes) {
    all.sinceProbe = 0;
    NetworkManager::instance()->addRequest(make<RequestHeartbeat>());
  }
  const auto due = all.due;
  for (auto each = due.rbegin(); each != due.rend(); ++each)  // a login is always the last one
    if (*each && (*each)->isDue()) (*each)->wait(seconds);
}

void Inquiry::wait(float seconds) {
  constexpr float untilBack = 5;  // what was sent again has been answered by then
  waited_ = NetClient::instance()->hasFailed() ? 0 : waited_ + seconds;
  if (waited_ <= (isBack_ ? untilBack : patience)) return;
  waited_ = 0;
  react(std::exchange(isBack_, false) ? afterLogin : whenSilent);
}
