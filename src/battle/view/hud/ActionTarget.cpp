/*
 * Puts a marker on the ground at a unit's place and ties that unit's tile to it, so Setup has to
 * run before Show, which switches the marker and the tile's taps together.
 */
#include "battle/view/hud/ActionTarget.h"

#include "battle/combat/ValidTarget.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/GroundMark.h"
#include "battle/view/hud/controls.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/view/MeshView.h"

COMPONENT(ActionTarget, targetGO)

Ref<ActionTarget> ActionTarget::Create(Object& parent) {
  return GetOrAddComponent<ActionTarget>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/Action Target", &parent));
}

void ActionTarget::Setup(const ValidTarget& tgt, const std::string& texture, engine::MaterialPtr& material) {
  targetGO->show(texture);
  if (const auto view = targetGO->component<engine::MeshView>(); !view->materials.empty()) {
    // The caller's pointer is filled once, with a copy of this marker's front material; later
    // markers receive the same object.
    if (!material) {
      material = std::make_shared<engine::Material>(*view->materials.front());
      material->queue += 200;
    }
    view->materials = {material};
  }
  object().setPosition(tgt.unit->object().position());
  // The lift is added in local space, so the world position has to be set first.
  object().setLocalPosition(object().localPosition() + engine::Vec3(0, OFFSET_Y, 0));
  location = tgt.unit->node;
}

void ActionTarget::Show(bool isShow) {
  object().setActive(isShow);
  if (location && controls::isTutorialFinished()) location->SetEnable(isShow);
}
