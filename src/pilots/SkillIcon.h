// A skill as a small icon. Held down, it tells what the skill does.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

#include <vector>

struct SkillDSData;
struct SkillInfo;

namespace engine {
class Sprite;
}

class SkillIcon : public Component, public engine::TouchReceiver {
 public:
  static Ref<SkillIcon> Create(Object& parent);

  Ref<engine::Sprite> spriteBG, spriteIcon1, spriteIcon2;

  // Without such a skill nothing changes. `depthOffset` lifts the icon over what its template lies on.
  void Setup(Ptr<SkillInfo> info, int32_t depthOffset);
  void Setup(int32_t skillID, int32_t depthOffset);
  void Reset();  // hidden, until it is set up again

  static void showAll(const std::vector<Ref<SkillIcon>>& icons, const std::vector<int32_t>& skillIDs);

  void onCreated() override;
  void onPress(bool isPressed) override { ShowDetail(isPressed); }
  void onHover(bool isOver) override { ShowDetail(isOver); }
  void onDisabled() override;

 private:
  void show(int32_t skillID, int32_t depthOffset);
  void ShowDetail(bool b);

  Ptr<SkillDSData> dsData;
  Ptr<SkillInfo> skillInfo;
  bool isTold = false;      // its detail is open
  std::vector<int> depths;  // of the three sprites, as the template has them
};
