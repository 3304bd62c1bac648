// How a unit is seen and heard. The kinds of units fill in its animations.
#include "assets/VoiceManager.h"
#include "assets/effects/EffectManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/hud/UnitIndicator.h"
#include "core/Common.h"
#include "engine/view/Collider.h"
#include "robots/models/RobotAnimDefine.h"
#include "robots/models/UnitModel.h"

// Animations.

const std::vector<std::string> Unit::TOTAL_IDLE_KEY = [] {
  std::vector<std::string> keys;
  for (const auto& idle : RobotAnimDefine::ANIM_IDLE_MAP) keys.emplace_back(idle.key);
  return keys;
}();
const std::vector<int32_t> Unit::TOTAL_IDLE_PROPORTION = [] {
  std::vector<int32_t> draws;
  int32_t index = 0;
  for (const auto& idle : RobotAnimDefine::ANIM_IDLE_MAP)
    draws.insert(draws.end(), static_cast<size_t>(idle.weight), index++);
  return draws;
}();

void Unit::SetupAnimator() {}
void Unit::UpdateAnimator() {}
void Unit::UpdateAnimatorByWeaponChange(const std::string&, const std::string&) {}
void Unit::PrepareAnims() {}
void Unit::PlayAnim(const std::string&) {}
void Unit::PlayIdleAnim(const std::string&) {}
void Unit::PlayHurt() {}
void Unit::PlayDodge() {}
void Unit::PlayDown() {}
void Unit::PlayBlock() {}

// What it does by now goes on: a hit that lands in the same frame has yet to be played, and the fight waits
// for that.
void Unit::OnIdleCompleted() {
  if (std::ranges::count(TOTAL_IDLE_KEY, lastAnimKey) > 0) PlayIdleAnim();
}

engine::ClipPtr Unit::GetClip(const std::string& key) const {
  const engine::ClipPtr* clip = overrideController.find(key);
  return clip ? *clip : nullptr;
}
float Unit::getAnimateLength(const std::string& OVERRIDEName) const {
  const engine::ClipPtr clip = GetClip(OVERRIDEName);
  return clip ? clip->length : 0;
}

// Effects and voice.

Ref<Object> Unit::spawnHere(const std::string& effectID, bool isAttached) {
  return EffectManager::Spawn(effectID, object().position(), object().rotation(),
                              isAttached ? &object() : nullptr);
}

void Unit::SetEffect(const std::string& effectID) {
  if (effectID.empty() || effectID == "0") return;
  if (const Ref<Object> effect = spawnHere(effectID, true)) effect->setLayer(Common::LAYER_FIGHT);
}
void Unit::SetBlockEffect() { SetEffect("Effect_shield"); }
void Unit::SetDownEffect() {
  if (const Ref<Object> effect = spawnHere("Down_001", true)) effect->setLocalPosition({0, 0.25f, 0});
}

static const char* arrivedEffectOf(Common::Owner owner) {
  const bool isEnemys = owner == Common::Owner::Enemy || owner == Common::Owner::EnemyFriend;
  return isEnemys                         ? "effect_arrived_red"
         : owner == Common::Owner::Friend ? "effect_arrived_green"
                                          : "effect_appear";
}
void Unit::SetArrivedEffect() { spawnHere(arrivedEffectOf(owner), false); }

void Unit::PrepareEffects() const {
  for (const char* effect : {"Down_001", "Effect_shield", "Effect_teleport_start", "Effect_teleport_end",
                             "effect_00drop_item", "effect_00drop_item_blue"})
    BattleResourceManager::PrepareEffect(effect);
  if (owner != Common::Owner::None) BattleResourceManager::PrepareEffect(arrivedEffectOf(owner));
}

void Unit::PlayBattleVoice() {
  if (unitInfo->battleVoice().empty()) return;
  if (const auto voice = BattleResourceManager::GetPilotCV(unitInfo->battleVoice()))
    VoiceManager::PlayVoice(voice);
}

// Its model.

void Unit::SetActive(bool b) { object().setActive(b); }
void Unit::ShowEngineEffect(bool isShow) { unitModel->ShowEngineEffect(isShow || isAir()); }
void Unit::ShowShadow(bool isShow) { unitModel->ShowShadow(isShow); }
std::vector<Ref<Object>> Unit::GetModelParts() const { return unitModel->GetAllParts(); }
void Unit::SetIndicatorEnable(bool b) {
  if (!isDead && indicator) indicator->SetActive(b);
}
void Unit::EnableUnitCollider(bool isEnable) {
  if (!isDead) unitCollider->setEnabled(isEnable);
}
