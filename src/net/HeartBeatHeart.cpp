/*
 * A burst of requests keeps moving one shared deadline, so it yields a single probe, counted from
 * the last of them.
 */
#include "net/HeartBeatHeart.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "wire/player/session.h"

static double now() { return engine::Engine::get().clock.realTime(); }

void HeartBeatHeart::pushNextBeat() {
  nextHeartBeat = now() + 2;
  needToBeat = true;
}

void HeartBeatHeart::onStep() {
  if (!needToBeat) return;
  // An ended transport cuts the wait short, as no answer can come.
  if (now() <= nextHeartBeat && !NetClient::instance()->hasEnded()) return;
  Debug::Log("send hB:", nextHeartBeat);
  needToBeat = false;
  NetworkManager::instance()->addRequest(make<RequestHeartbeat>());
}
