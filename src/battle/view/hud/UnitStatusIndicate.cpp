/*
 * Shows one gained or lost status as an icon and a name that rise over a tile. Show fills the
 * parts, stores the callback and switches the object on; the fixed steps then lift the content
 * until the limit is reached, hide the object and call back. The owner may reuse the object from
 * that call on.
 */
#include "battle/view/hud/UnitStatusIndicate.h"

#include "battle/combat/Status.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/details/StatusDetailPanel.h"
#include "battle/view/hud/overMap.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/skills.h"

COMPONENT(UnitStatusIndicate, tranIcon, tranContent, spriteBG, spriteIcon1, spriteIcon2, labelName)

using engine::Vec3;

Ref<UnitStatusIndicate> UnitStatusIndicate::Create(Object& parent) {
  const auto one = GetOrAddComponent<UnitStatusIndicate>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/Unit Status Indicate", &parent));
  one->Reset();
  return one;
}

void UnitStatusIndicate::Reset() {
  upFloat = 0;
  tranContent->setLocalPosition({0, 0, 0});
  object().setActive(false);
}

bool UnitStatusIndicate::Show(const Status& src, bool isRemove, const Unit& unit,
                              std::function<void()> completeCB) {
  // Leaves before the callback is stored, so on false the caller has to finish the job itself.
  if (!src.srcData || !unit.node) return false;
  Debug::Log(unit.name(), " Show status indicator status = ", src.Name());
  onCompleted = std::move(completeCB);
  object().setActive(true);
  showSign({spriteBG, spriteIcon1, spriteIcon2}, StatusDetailPanel::ground(*src.srcData), src.Icon(),
           src.srcData->IconID2);
  const bool isDebuff = src.Type() == static_cast<int32_t>(Common::StatusType::Debuff);
  labelName->color = isDebuff ? engine::Color{1, 0, 0, 1} : engine::Color{0, 1, 0, 1};
  // The text is set before its width is read for the layout below.
  labelName->text = (isRemove ? "-" : "+") + src.Name();

  // Icon and name together stand in the middle.
  const float iconX = static_cast<float>(*labelName->width + ICON_SIZE) * -0.5f;
  // For a name 60 wide, iconX is (60 + 40) * -0.5 = -50, and the name goes to -50 + 20 = -30.
  tranIcon->setLocalPosition({iconX, 5, 0});
  labelName->object().setLocalPosition({iconX + ICON_SIZE * 0.5f, 5, 0});

  // The tile's position is copied, so the indicator stays there even if the unit moves on.
  anchorPos = unit.node->object().position() + Vec3(0, 1.5f, 0);
  putOverMap(object(), anchorPos);
  return true;
}

// Ever faster.
void UnitStatusIndicate::onFixedStep() {
  // The step grows by 0.01 from 0, so the rise takes about 100 fixed steps and covers roughly 50
  // units.
  if (upFloat >= FLOAT_LIMIT) {
    // Taken out first and called last: the callback gives this object back to the pool, so it must
    // be reset by then. Emptying the member also drops the reference to this object that the
    // manager's callback holds.
    const auto completed = std::exchange(onCompleted, nullptr);
    Reset();
    return completed();
  }
  tranContent->setLocalPosition(tranContent->localPosition() + Vec3(0, upFloat, 0));
  upFloat += 0.01f;
}

// Only the root is placed here; the rise is in tranContent, so placing anew does not undo it.
void UnitStatusIndicate::onLateStep() { putOverMap(object(), anchorPos); }
