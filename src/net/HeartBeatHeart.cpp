#include "net/HeartBeatHeart.h"

#include "core/Debug.h"
#include "engine/text/deviceTime.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

void HeartBeatHeart::pushNextBeat() {
  nextHeartBeat = engine::localNow() + engine::TimeSpan::fromSeconds(2);
  needToBeat = true;
}

void HeartBeatHeart::onStep() {
  if (!needToBeat) return;
  if (engine::localNow() <= nextHeartBeat && !NetClient::instance()->hasEnded()) return;
  Debug::Log("send hB:", nextHeartBeat.toText());
  needToBeat = false;
  NetworkManager::instance()->addRequest(make<RequestHeartbeat>());
}
