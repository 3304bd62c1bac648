// A bullet that flies straight ahead until it meets a fighter or its time is up. It reports nothing: when a
// shot counts is the attack's business.
//
// What flies is an invisible point of its own, before which the template's sparks fly; see EffectGunBullet
// for one that is seen.
#pragma once

#include "assets/effects/Effect.h"

class EffectBullet : public Effect {
 public:
  void Init(const std::string& id, OnCompleted cb) override;

  float velocity = 0;       // units a second
  bool needRaycast = true;  // else it flies through all

  void onEnabled() override;
  void onFixedStep() override;

 protected:
  virtual void CreateDetector();
  // What moves, and how far it looks ahead for a step of that length.
  virtual Object* mover() const { return tran.get(); }
  virtual float reach(float step) const { return step; }

 private:
  bool meetsFighter(const Object& moving, float step) const;

  Ref<Object> tran;
  bool isHit = false;
  float timer = 0;
};
