#include "net/UntilAnswered.h"

#include "core/async/HelpDelayer.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

void UntilAnswered::send(std::function<void()> request) {
  NetworkManager::syncFinishedEvent.removeAll(this);
  NetworkManager::syncFinishedEvent.add(this, [this](int64_t) { askAgain(); });
  NetworkManager::errorReplyEvent.removeAll(this);
  NetworkManager::errorReplyEvent.add(this, [this](int64_t, const std::string&) { answered(); });
  request_ = std::make_shared<std::function<void()>>(std::move(request));
  ++count_;
  const auto now = request_;  // it may be answered meanwhile
  (*now)();
  probe();
}

// On a connection that has ended a heartbeat fails, and the client logs in again. It sends one by itself, but
// not if anything else has still come after the request.
void UntilAnswered::probe(int former) {
  constexpr float patience = 5;
  constexpr int mostProbes = 6;
  HelpDelayer::Instance()->SafeDelayDo(
      this, patience,
      [this, former, wait = count_] {
        if (wait != count_ || !request_) return;
        const auto transport = NetClient::instance();
        if (!transport->isReady() || !transport->isSocketReady()) return probe();
        if (former < mostProbes)
          NetworkManager::instance()->addRequest(make<RequestHeartbeat>());
        else
          transport->giveUp();
        probe(former < mostProbes ? former + 1 : 0);
      },
      true);
}

// Only while the connection stands: the next one would send it without a look at what has come by then.
void UntilAnswered::askAgain() {
  constexpr float patience = 5;
  if (!request_) return;
  HelpDelayer::Instance()->SafeDelayDo(
      this, patience,
      [this, wait = ++count_] {
        const auto due = wait == count_ ? request_ : nullptr;
        if (!due) return;
        if (NetClient::instance()->isReady()) (*due)();
        probe();
      },
      true);
}
