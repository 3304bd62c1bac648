// One side of a fight while it is played: the pilot, damage and hit rate, and the skills that fired.
//
// It slides in with the predicted numbers, which then count over to the final ones.
#pragma once

#include "core/prelude.h"

#include <vector>

class ActiveSkillIcon;
class SlideSet;
class Unit;

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

class SetCombatant : public Component {
 public:
  static constexpr float UPDATE_DURATION = 0.5f;
  static constexpr int32_t NO_DAMAGE = -1;  // predicted for a side that does not strike
  struct Numbers {
    int32_t damage = 0, hitRate = 0;
  };
  struct Course {
    Numbers predicted, final;
  };

  Ref<Object> setContent;  // slides
  Ref<engine::Sprite> spriteText, spriteDamageBG, spriteDamageText, spriteHitRate, spriteFramework;
  Ref<Object> setDamage, setPilot;
  Ref<engine::Label> labelDamage, labelHitRate;
  Ref<engine::Picture> texturePilot;
  Ref<engine::Widget> textureMask;  // flashes when the unit is hurt
  Ref<Object> trPilotTexture, trSkills;
  bool isAttacker = false;

  void Setup(Unit& u, bool isArea, bool isHeal, Course numbers, const std::vector<int32_t>& skillIDs);
  void Reset();
  void Show(bool isUltimate);  // of which the pilot is not a part
  void Hide();

  void onCreated() override;
  void onStep() override;

 private:
  void UpdateOwner(const Unit& u);
  void UpdatePilotTexture(const Unit& u);
  void OnTweenFinished(bool isIn);
  void UpdateDetail();
  int32_t UpdateValue(int32_t curNum, int32_t newNum) const;
  void OnUnitHurt(Unit& unit);

  Course course;
  float updateTime = 0;    // seconds left of the count
  bool isUpdated = false;  // since it was set up
  std::vector<Ref<ActiveSkillIcon>> iconList;
  size_t activeNum = 0;
  Ref<Unit> linkedUnit;
  Ref<SlideSet> tweener;
};
