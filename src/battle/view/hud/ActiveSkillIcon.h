// A skill that has fired in a fight. The icons of one side fade in one after the other.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <vector>

namespace engine {
class Sprite;
class Tweener;
}  // namespace engine

class ActiveSkillIcon : public Component {
 public:
  static constexpr engine::Vec3 origPos{0, -100, 0};
  static constexpr float delay = 0.05f;  // after the icon before it

  // In a row of eight, which the attacker's side has to the right and the defender's to the left.
  static std::vector<Ref<ActiveSkillIcon>> CreateRow(Object& parent, bool isAttacker);
  static Ref<ActiveSkillIcon> Create(Object& parent, engine::Vec3 position, int32_t idx);

  Ref<Object> container;
  Ref<engine::Sprite> spriteBG, spriteIcon, spriteIcon2;

  void Setup(int32_t skillID, Common::Owner owner);  // without such a skill nothing changes
  void Show();
  void Reset();

 private:
  void Init(int32_t idx);

  std::vector<Ref<engine::Tweener>> tweeners;
};
