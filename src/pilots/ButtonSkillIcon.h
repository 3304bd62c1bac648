// A skill outside of battles: its icon, how often a robot has it, and dark while it is still closed. Held
// down, it tells what the skill does and what opens it.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <string>

struct SkillDSData;

class ButtonSkillIcon : public Component, public engine::TouchReceiver {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Button Skill Icon";

  Ref<engine::Sprite> spriteBG, Icon_1, Icon_2;
  Ref<engine::Label> LvLabel;  // from level 2 on
  int32_t skillID = 0, skillLv = 0;
  Ptr<SkillDSData> dsData;
  std::string unlockCondition;

  static Ref<ButtonSkillIcon> Create(Object& parent);
  // Without such a skill nothing changes. A closed one opens at `unlockedLV` and with `unlockQuest`, as far
  // as they are given.
  void Setup(int32_t s_id, int32_t Lv, bool Unlocked, int32_t unlockedLV, const std::string& unlockQuest);

  void onPress(bool isPressed) override;
  void onDisabled() override;

 private:
  void UpdateIcon();
  void ShowDetail(bool b) const;

  bool isHeld_ = false;
};
