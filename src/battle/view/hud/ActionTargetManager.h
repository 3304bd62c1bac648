// Marks the units that a weapon can reach, and those that an attack will hit. A marked one can be tapped.
#pragma once

#include "battle/combat/ValidTarget.h"
#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"
#include "engine/draw/Material.h"

#include <vector>

class ActionTarget;
class Unit;

class ActionTargetManager : public OnePerScene<ActionTargetManager> {
 public:
  // Pictures of UI3DImageCombiner.
  static constexpr const char* TEX_VALID_REPAIR = "valid_repair_target";
  static constexpr const char* TEX_VALID_ATTACK = "valid_attack_target";
  static constexpr const char* TEX_REPAIR = "repair_target";
  static constexpr const char* TEX_ATTACK = "attack_target";

  void ShowTargets(bool isRepair, Unit& src, const std::vector<ValidTarget>& targets);
  void ShowDamageReceiver(bool isRepair, const std::vector<ValidTarget>& targets);
  void HideTargets();  // the tiles still take taps

  void onCreated() override;

 private:
  void ShowTargets(const std::vector<ValidTarget>& tgts, const char* textureName);

  std::vector<Ref<ActionTarget>> targets;  // on show
  Pool<ActionTarget> caches;
  engine::MaterialPtr material;
};
