/*
 * Shows one numbered place in the order of action. Create makes the icon from its template, Init
 * gives it its number and leaves it empty, and Setup then fills or empties it as often as the
 * order changes. Init must come first, because Setup chooses the background by the index.
 */
#include "battle/view/hud/ActionOrderIcon.h"

#include "battle/units/Unit.h"
#include "battle/view/hud/pilotIcon.h"
#include "battle/view/ownerStyle.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

COMPONENT(ActionOrderIcon, spriteIcon, spriteBG, spriteOwner, buttonIcon, labelOrder)

Ref<ActionOrderIcon> ActionOrderIcon::Create(Object& parent) {
  const auto made =
      engine::Engine::get().templates.instantiate("prefabs/UI/ActionOrder/Action Order Icon", &parent);
  return GetOrAddComponent<ActionOrderIcon>(*made);
}

void ActionOrderIcon::Init(int32_t idx) {
  index = idx;
  // Places count from 0 but are shown from 1.
  labelOrder->text = std::to_string(idx + 1);
  Setup(nullptr);
}

void ActionOrderIcon::Setup(Ref<Unit> u) {
  linkedUnit = u;
  spriteBG->sprite = "Crew_No_unit";
  // Both are cleared first, so an empty place shows nothing of the unit before.
  spriteIcon->sprite = spriteOwner->sprite = "";
  if (!u) return;
  showPilotIcon(*spriteIcon, *u);
  const OwnerStyle& style = ownerStyle(u->owner);
  spriteOwner->sprite = style.orderBadge;
  // The first place has a ground of its own, whichever side the unit is on.
  spriteBG->sprite = index == 0 ? "Yellow_0000_-----x---1-----" : style.orderGround;
}
