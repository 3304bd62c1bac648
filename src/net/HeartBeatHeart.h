// The probe heartbeat: two seconds after a request without any answer, one heartbeat is queued. On a broken
// connection it fails to be sent, and so the loss is noticed.
#pragma once

#include "core/async/Singleton.h"

class HeartBeatHeart : public Singleton<HeartBeatHeart> {
 public:
  static constexpr int stepOrder = -2;  // before NetworkManager, which sends what is queued

  void pushNextBeat();  // with each request that is sent
  void StopNextBeat() { needToBeat = false; }

  void onStep() override;

 private:
  double nextHeartBeat = 0;  // in the engine's real time: a device's clock may be put back
  bool needToBeat = false;
};
