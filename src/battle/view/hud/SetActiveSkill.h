// The skills of one side that have fired, as a row that slides in by itself.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <vector>

class ActiveSkillIcon;
class SlideSet;

namespace engine {
class Sprite;
}

class SetActiveSkill : public Component {
 public:
  Ref<Object> setContent, trIcons;
  Ref<engine::Sprite> spriteText, spriteTextBG;
  bool isAttacker = false;

  void SetSkills(const std::vector<int32_t>& skillIDs, Common::Owner owner);
  void Reset();
  void Show();  // only with skills, as is Hide
  void Hide();

  void onCreated() override;

 private:
  void OnTweenFinished(bool isIn);

  std::vector<Ref<ActiveSkillIcon>> iconList;
  size_t activeNum = 0;
  Ref<SlideSet> tweener;
};
