// How a weapon's attack is acted out: flashes, shots on their way, impacts. It reports each shot where and
// when it lands.
//
// The kind follows from the weapon's battle action. This class is itself the plainest one: a sound, and every
// shot lands at once. A weapon aims and resets it, has it fire each shot, and stops it in the end.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <functional>
#include <string>
#include <vector>

class TileNode;
class Unit;
struct BattleActionDSData;
struct DamageArea;

// What most kinds of attack differ in.
struct ActionTraits {
  float delay = 0;             // seconds until a shot is reported; below 0: its projectile tells
  float speed = 0, align = 0;  // of projectiles: units a second, and how fast they turn to their target
  bool launchesUp = false;
  bool fromBackpack = false;
  bool oneForEachEnemy = false;    // else all fly to the first tile
  bool oneBoxForEachShot = false;  // the muzzles take turns
};

class AttackAction : public Component {
 public:
  using Objects = std::vector<Ref<Object>>;

  // On the unit's object. Null without such an action, or without model objects.
  static Ref<AttackAction> Create(int32_t actionID, Unit& unit, const Objects& weaponGOs);

  // Once for every tile that a shot hits; an ultimate's only at its end, without a tile.
  using OnActionCompleted = std::function<void(Ref<TileNode> n, int32_t index, const std::string& effectID,
                                               const std::string& soundID)>;
  using OnTargetHit = std::function<void(TileNode& n, int32_t hitIndex, const std::string& effectID)>;

  virtual void Aim() {}
  virtual void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb);
  virtual void Fire(int32_t idx, Ptr<DamageArea> da, OnTargetHit hitCB, OnActionCompleted completedCB);
  virtual void Stop() {}
  virtual void Reset();

  void onStep() override;

  explicit AttackAction(const ActionTraits& traits = {}) : traits(traits) {}

 protected:
  virtual void Init(Ptr<BattleActionDSData> src, Unit& unit, const Objects& weaponGOs);
  virtual void GenEffect() {}  // for each shot, one in a frame

  void ActionCompleted(size_t shot = 0);  // of those not reported yet
  const Objects& muzzles();               // of the next shot
  void PlaySound() const;
  // Null when the action has no such effect.
  static Ref<Object> spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot,
                           Object* parent = nullptr);
  static Ref<Object> spawn(const std::string& effectID, const Object& at);

  const ActionTraits traits;
  Ptr<BattleActionDSData> dsData;
  Ref<Unit> linkedUnit;
  Objects linkedObjs;            // the weapon's models
  Objects tgtTrans;              // the muzzles, from which effects start
  Ptr<DamageArea> damageArea;    // of the shot in play
  std::vector<int32_t> indexes;  // of the shots that are not reported yet, the oldest first
  OnActionCompleted onCompleted;
  OnTargetHit onHit;
  int32_t genNum = 0;  // shots whose effects are still to come
  size_t fireIndex = 0;
  uint32_t attacks = 0;  // tells what belongs to a former attack

 private:
  void SetupTargetTransform();
  void addMuzzles(const Object* holder, const std::string& name, int most, engine::Vec3 turn);
  Task CallBack(float delay);

  Objects nextMuzzle;
};
