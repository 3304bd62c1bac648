/*
 * Sends a request and, after a sync-finished event, repeats it with a delay of five seconds,
 * unless a newer request has replaced it or none is held.
 */
#include "app/UntilAnswered.h"

#include "core/async/HelpDelayer.h"
#include "net/NetworkManager.h"

void UntilAnswered::send(std::function<void()> request) {
  // Dropping the former handler first keeps a single subscription however often this is called.
  NetworkManager::syncFinishedEvent.removeAll(this);
  NetworkManager::syncFinishedEvent.add(this, [this](int64_t) { askAgain(); });
  request_ = std::move(request);
  ++count_;
  const auto now = request_;  // it may be answered meanwhile
  now();
}

void UntilAnswered::askAgain() {
  constexpr float patience = 5;
  if (!request_) return;
  HelpDelayer::Instance()->SafeDelayDo(
      this, patience,
      [this, count = count_] {  // a later one has still time
        if (const auto due = count == count_ ? request_ : nullptr) due();
      },
      true);
}
