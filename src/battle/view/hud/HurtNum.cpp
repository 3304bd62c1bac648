/*
 * Counts up what a unit has lost or won and lets each hit jump off that total. StartUp ties the
 * number to a unit and fades it in; UpdateNum and UpdateNums add to the counter and queue the
 * hits, which onFixedStep turns into pooled SubHurtNums. When the counter has finished, a delay
 * runs down in onStep, and then the number fades out, reports through onCompleted and resets
 * itself.
 */
#include "battle/view/hud/HurtNum.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/SubHurtNum.h"
#include "battle/view/hud/overMap.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "engine/tween/motions.h"
#include "engine/ui/Label.h"
#include "ui/widgets/CountUpLabel.h"

#include <cmath>

COMPONENT(HurtNum, container, labelContent)

using engine::Vec3;

Ref<HurtNum> HurtNum::Create(Object& parent, std::function<void(HurtNum&)> onCompleted) {
  const auto one = GetOrAddComponent<HurtNum>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/HurtNum/Hurt Num", &parent));
  one->Init(std::move(onCompleted));
  return one;
}

void HurtNum::Init(std::function<void(HurtNum&)> completed) {
  onCompleted = std::move(completed);
  counter = GetOrAddComponent<CountUpLabel>(*labelContent);
  counter->seconds = UPDATE_DURATION;
  counter->hidesZero = true;
  counter->finished.add(this, [this] { hideIn = DELAY_HIDE; });
  caches.make = [this] {
    return SubHurtNum::Create(object(), [this](SubHurtNum& sub) {
      // A finished one leaves the on-screen list as it returns to the pool, or Reset would give it
      // back a second time.
      std::erase(labelNums, &sub);
      caches.give(&sub);
    });
  };
  caches.prepare(CACHE_NUM);
  Reset();
}

void HurtNum::Reset() {
  engine::stopMotions(object());
  container->setLocalScale({1, 1, 1});
  counter->set(0);
  anchorUnit = nullptr;
  attackedTime = 0;
  hideIn = 0;
  subNumList.clear();
  // The list is moved out first, so nothing that runs in the loop can change what is being walked.
  for (const auto& sub : std::exchange(labelNums, {})) {
    sub->Reset();
    caches.give(sub);
  }
  object().setActive(false);
}

void HurtNum::StartUp(Unit& unit, bool isCri, bool isHeal) {
  Reset();
  object().setActive(true);
  anchorUnit = &unit;
  unitUID = unit.uid;
  // The place is taken once, from the tile if the unit has one, so the number does not follow a
  // unit that moves.
  anchorPos = (unit.curNode ? unit.curNode->object() : unit.object()).position() + Vec3(0, 0.75f, 0);
  labelContent->gradientBottom = isHeal ? COLOR_HEAL : isCri ? COLOR_CRI : COLOR_HURT;
  // Placed at once, or it would keep its former place until the next late step.
  onLateStep();
  if (auto* widget = object().existing<engine::Widget>()) widget->setAlpha(0);
  engine::fadeTo(&object(), 1, {.seconds = FADE_DURATION, .ease = engine::Ease::linear});
}

void HurtNum::UpdateNum(const HitResult& hit, bool isHeal, bool final) {
  add(hit, isHeal, final, {0, 0, 0});
  volley();
}

// The hits of one volley spread around the unit, further out one after the other.
void HurtNum::UpdateNums(const std::vector<HitResult>& hits, bool isHeal, bool final) {
  engine::Random& random = engine::Random::presentation();
  float x = 0, y = -30;
  // The random steps add up and widen with the index. The first hit takes none: it lands at (0,
  // -30) in the first volley and at (0, 0) in the second.
  for (size_t i = 0; i < hits.size(); ++i) {
    const auto nth = static_cast<float>(i);
    x += nth * random.range(-50.0f, 50.0f);
    y += nth * random.range(-50.0f, 50.0f) + static_cast<float>(attackedTime) * 30;
    // The hits share a full turn evenly: four of them are turned by 0, 90, 180 and 270 degrees.
    const float a = glm::radians(360.0f / static_cast<float>(hits.size()) * nth);
    add(hits[i], isHeal, final, {x * std::cos(a) - y * std::sin(a), x * std::sin(a) + y * std::cos(a), 0});
  }
  ++attackedTime;
  volley();
}

void HurtNum::add(const HitResult& hit, bool isHeal, bool final, Vec3 position) {
  counter->add(hit.realDamage);
  subNumList.push_back({hit, isHeal, position});
  // Misses, heals and final hits are kept out of this event.
  if (!hit.isMiss && !final && !isHeal && anchorUnit)
    BattleEvent::FireHurtNumShowEvent(*anchorUnit, hit.realDamage);
}

void HurtNum::volley() {
  // A new volley calls off a hide that is pending; the delay starts afresh when the counter
  // finishes.
  hideIn = 0;
  counter->add(0);  // also when all have missed
  pop(container);
}

void HurtNum::pop(const Ref<Object>& object) {
  constexpr float seconds = 0.15f;
  object->setLocalScale({1, 1, 1});
  // The closure holds a Ref of its own, since the parameter is a reference that may be gone when
  // the growth ends.
  engine::scaleTo(object, {2, 2, 2},
                  {.seconds = seconds, .ease = engine::Ease::linear, .end = [object] {
                     engine::scaleTo(object, {1, 1, 1}, {.seconds = seconds, .ease = engine::Ease::linear});
                   }});
}

void HurtNum::onFixedStep() {
  if (subNumList.empty()) return;
  // Copied, because pop_front destroys the element.
  const HurtValue next = subNumList.front();
  subNumList.pop_front();
  labelNums.emplace_back(caches.take())->Display(next.hit, next.isHeal, next.position);
}

// The step on which hideIn reaches 0 or less starts the fade; after it the first line returns
// early, so the fade starts once.
void HurtNum::onStep() {
  if (hideIn <= 0) return;
  hideIn -= engine::Engine::get().clock.delta();
  if (hideIn <= 0) fadeOut();
}

void HurtNum::fadeOut() {
  engine::fadeTo(&object(), 0, {.seconds = FADE_DURATION, .ease = engine::Ease::linear, .end = [this] {
                                  onCompleted(*this);
                                  Reset();
                                }});
}

void HurtNum::onLateStep() {
  if (anchorUnit) putOverMap(object(), anchorPos);
}
