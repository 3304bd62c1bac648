/*
 * Builds and drives two kinds of stage object: a tappable rectangle that fades, and a model that
 * is moved out of sight instead. Each is made on its first set from the parameters it was created
 * with, and later calls of set change nothing. The tap area is added separately, so showing and
 * hiding check whether there is one.
 */
#include "story/stage/SpaceObjects.h"

#include "engine/animation/Animator.h"
#include "story/stage/GameSetting.h"
#include "story/stage/drawOrder.h"

COMPONENT(Novel::ClickableObject)
COMPONENT(Novel::SdObject)

namespace Novel {

void ClickableObject::set(const Params&) {
  if (rootObject) return;
  make(std::string(GameSetting::PATH_PREFAB) + "Clickable");
  isShow = true;
  view = rootObject->component<engine::MeshView>();
  // The material is copied so that the queue set next belongs to this object alone. A sort of 3 on
  // a layer other than background or character gives 3300 + 2 * 3 = 3306.
  const auto own = std::make_shared<engine::Material>(*view->materials.at(0));
  own->queue = queueOf(said("layer"), number("sort"));
  view->materials = {own};
  view->opacity = number("a");
}

void ClickableObject::show(float time, Ease ease, float) {
  isShow = true;
  fade(
      0, number("a"), time, ease, [this](float alpha) { view->opacity = alpha; }, [this] { completed(); });
}

void ClickableObject::hide(float time, Ease ease, float) {
  isShow = false;
  // Taps are cut off as the fade begins, not when it ends.
  if (area) area->setEnabled(false);
  fade(
      number("a"), 0, time, ease, [this](float alpha) { view->opacity = alpha; }, [this] { completed(); });
}

void SdObject::set(const Params&) {
  if (rootObject) return;
  make(std::string(GameSetting::PATH_SD_OBJECT) + "fbx/" + said("storage"));
  isShow = true;
  show_x_position = number("x");
  rootObject->setPosition({number("x"), number("y"), number("z")});
  rootObject->setLocalScale(Vec3(number("scale")));
  rootObject->setLocalAngles({number("rot_x"), number("rot_y"), number("rot_z")});
}

void SdObject::stand(bool shown) {
  constexpr float away = -500;
  isShow = shown;
  if (area) area->setEnabled(shown);
  // Only x changes: hiding puts it at -500, and showing restores the x noted in set, whatever it
  // was in between.
  const Vec3 place = rootObject->position();
  rootObject->setPosition({shown ? show_x_position : away, place.y, place.z});
}

void SdObject::setFlag(const std::string& name, bool value) const {
  // A model without an animator ignores its flags.
  if (const auto animator = rootObject->componentInChildren<engine::Animator>(true))
    animator->set(name, value);
}

void SdObject::setColider() { addArea({1, 1}); }

}  // namespace Novel
