// The number that a unit has lost or won in all since it appeared over it. Each hit pops off it as a number
// of its own.
#pragma once

#include "battle/combat/HitResult.h"
#include "core/containers/Pool.h"
#include "core/prelude.h"
#include "engine/math/vector.h"

#include <deque>
#include <functional>
#include <vector>

class CountUpLabel;
class SubHurtNum;
class Unit;

namespace engine {
class Label;
}

class HurtNum : public Component {
 public:
  static constexpr engine::Color COLOR_HURT{1, 0.44313726f, 0, 1};
  static constexpr engine::Color COLOR_HEAL{0, 1, 0.4627451f, 1};
  static constexpr engine::Color COLOR_CRI{1, 0, 0, 1};
  static constexpr float UPDATE_DURATION = 0.5f;  // of a count
  static constexpr float DELAY_HIDE = 1;          // after the last one
  static constexpr float FADE_DURATION = 0.45f;
  static constexpr int32_t CACHE_NUM = 5;

  static Ref<HurtNum> Create(Object& parent, std::function<void(HurtNum&)> onCompleted);

  Ref<Object> container;  // pops at each volley
  Ref<engine::Label> labelContent;

  void StartUp(Unit& unit, bool isCri, bool isHeal);  // its colour stays, whatever follows
  void UpdateNum(const HitResult& hit, bool isHeal, bool final);
  void UpdateNums(const std::vector<HitResult>& hits, bool isHeal, bool final);

  Ref<Unit> anchorUnit;
  int32_t unitUID = 0;  // his, also when he is gone

  void onFixedStep() override;
  void onStep() override;
  void onLateStep() override;

  static void pop(const Ref<Object>& object);  // to double its size and back

 private:
  struct HurtValue {
    HitResult hit;
    bool isHeal;
    engine::Vec3 position;
  };
  void Init(std::function<void(HurtNum&)> completed);
  void Reset();
  void add(const HitResult& hit, bool isHeal, bool final, engine::Vec3 position);
  void volley();
  void fadeOut();

  std::function<void(HurtNum&)> onCompleted;
  Ref<CountUpLabel> counter;
  Pool<SubHurtNum> caches;
  std::vector<Ref<SubHurtNum>> labelNums;  // on screen
  std::deque<HurtValue> subNumList;        // one comes out at each fixed step
  engine::Vec3 anchorPos{0, 0, 0};
  int32_t attackedTime = 0;  // volleys so far
  float hideIn = 0;          // seconds; 0: not yet due
};
