// The pilot's page of a unit's details.
#pragma once

#include "battle/view/details/IconShelf.h"
#include "core/prelude.h"

class SkillIcon;
class Unit;

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

// Setup may be called again for another unit, as it rewrites the labels and empties the shelf each
// time.
class SetDetailPilot : public Component {
 public:
  // Also the greatest number of skills the page can show, since UpdateSkills stops when the shelf
  // gives no more icons.
  static constexpr int32_t CACHED_ICON_NUM = 5;

  Ref<engine::Picture> texturePilot;
  Ref<engine::Label> labelName, labelNextExp, labelLv, labelNation, labelRace, labelAI;
  Ref<engine::Label> labelMelee, labelDef, labelShoot, labelRespon, labelLuck, labelMana;
  Ref<engine::ProgressBar> sliderExp;
  std::vector<Ref<engine::Sprite>> spriteReinNum;  // one for each reinforcement
  Ref<Object> cacheRoot;
  Ref<engine::Grid> gridSkill;

  void Setup(Unit& u);

  void onCreated() override;

 private:
  void UpdateBasic(const Unit& u);
  void UpdateExperience(const Unit& u);
  void UpdateTexture(const Unit& u);
  void UpdateSkills(const Unit& u);

  // Filled once in onCreated, then cleared and handed out anew by each Setup.
  IconShelf<SkillIcon> icons;
};
