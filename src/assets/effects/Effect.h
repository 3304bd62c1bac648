// The base of what flashes, flies and explodes in a battle. One that has ended goes back to the pool from
// which it came.
//
// Most effects are this class itself, and end after their time.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>

class Effect : public Component {
 public:
  using OnCompleted = std::function<void(const std::string& id, Object& srcGO)>;
  virtual void Init(const std::string& id, OnCompleted cb);  // only the first time counts
  virtual void Despawn();                                    // ends it
  bool Inited() const { return isInited; }

  float lifeTime = 2;  // seconds after it appears; 0: something else ends it

  void onEnabled() override;

 protected:
  Task DelayDespawn(float delay);

  std::string effectID;
  OnCompleted completedCB;

 private:
  bool isInited = false;
};
