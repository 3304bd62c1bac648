/*
 * Shows a picture on two layers, so that one can fade into the next. set puts the new picture on
 * the back layer, show raises that layer while the front one sinks, and settle then moves the
 * picture to the front and makes the back transparent again. set therefore comes before show. A
 * show or hide with an alpha other than 0 skips the fade and goes to shift.
 */
#include "story/stage/ImageObject.h"

#include "assets/ImageManager.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/ui/Atlas.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/stage/GameSetting.h"
#include "story/stage/drawOrder.h"

COMPONENT(Novel::ImageObject)

namespace Novel {

constexpr float pixelsPerUnit = 100;
constexpr float leastHeight = 5.77f;  // of the view that a background covers, in units

// A picture of 1280 × 720 pixels measures 12.8 × 7.2 units.
engine::Vec2 sizeOf(const engine::Texture& picture) {
  return engine::Vec2(picture.width(), picture.height()) / pixelsPerUnit;
}

void ImageObject::Layer::begin(Object& object) {
  view = object.component<engine::MeshView>();
  if (!view) view = object.add<engine::MeshView>();
  // Each layer needs a material of its own, since show writes the texture into it and the two hold
  // different pictures during a fade.
  const auto material = std::make_shared<engine::Material>();
  material->useShader("Sprites/Default");
  view->materials = {material};
  view->opacity = 0;
}

void ImageObject::Layer::show(const engine::TexturePtr& picture) {
  // Without a picture the layer has no mesh, which ImageObject::show tests to leave an empty front
  // layer out of the fade.
  view->mesh = picture ? engine::Mesh::quad(sizeOf(*picture)) : nullptr;
  view->materials.front()->texture = picture;
}

void ImageObject::init() {
  make(GameSetting::PATH_PREFAB + std::string("Image"));
  rootObject->setPosition({0, 0, -3.2f});
  fore.begin(*rootObject->find("fore"));
  back.begin(*rootObject->find("back"));
  const float order = number("sort");
  setForeOrder(order);
  back.setOrder(queueOf(said("layer"), order));
}

// The added 1 puts the front layer after the back one when both are given the same order.
void ImageObject::setForeOrder(float order) const { fore.setOrder(queueOf(said("layer"), order) + 1); }

// Unless "path" is "true", the file comes from the folder and the new values. Otherwise the
// record's "storage" decides: a name with "avg" in it is tested first, then a number, so "avg12"
// is a background and "12" asks for pilot 12. Anything else gives null.
engine::TexturePtr ImageObject::choosePicture(const Params& wanted) const {
  if (said("path") != "true") {
    const std::string file = imagePath + valueOf(wanted, "storage");
    Debug::Log("storage filename:", file);
    return engine::loadPicture(file);
  }
  const std::string& storage = said("storage");
  if (storage.find("avg") != std::string::npos) return ImageManager::Instance()->GetAVGBGImage(storage);
  if (const auto pilot = engine::toNumber<int32_t>(storage))
    return ImageManager::Instance()->GetPilotImage(*pilot);
  return nullptr;
}

void ImageObject::set(const Params& wanted) {
  if (!rootObject) init();
  const engine::TexturePtr picture = choosePicture(wanted);
  // Here the old picture stays. A file that fails to load empties the back layer instead, and the
  // next show fades to nothing.
  if (!picture && said("path") == "true") return;
  targetSprite = picture;
  back.show(picture);
  if (picture && said("layer") == "background") coverScreen();
}

void ImageObject::coverScreen() const {
  const auto& camera = NovelManager::instance().scene->camera;
  if (!camera) return;
  const float height = 2 * camera->size;
  const engine::Vec2 screen = engine::module<engine::Screen>().size();
  Debug::Log("background y ", leastHeight, " worldScreenHeight:", height);
  const float width = height / screen.y * screen.x;
  const float scale = std::max(width / sizeOf(*targetSprite).x, height / leastHeight);
  for (const Layer& layer : {fore, back}) layer.view->object().setLocalScale({scale, scale, 1});
}

void ImageObject::show(float time, Ease ease, float alpha) {
  if (alpha != 0) return shift(true, alpha);
  isShow = true;
  const auto change = [this](float value) {
    back.view->opacity = value;
    // At 0.3 the new picture has 0.3 and the old one 0.7.
    fore.view->opacity = fore.view->mesh ? 1 - value : 0;
  };
  fade(0, 1, time, ease, change, [this] { finishAnimation(); });
}

void ImageObject::hide(float time, Ease ease, float alpha) {
  // Switched off before the fade, so that a picture on its way out takes no taps.
  if (area) area->setEnabled(false);
  if (alpha != 0) return shift(false, alpha);
  isShow = false;
  if (rootObject->name().find("background") == std::string::npos) setForeOrder(2);
  fade(
      1, 0, time, ease, [this](float value) { fore.view->opacity = value; }, [this] { finishAnimation(); });
}

// It may still be fading in: then it is there at once, or it would stay half seen.
void ImageObject::shift(bool shown, float shade) {
  // settle goes by isShow, so it has to run before that changes: a fade in ends fully seen, a fade
  // out ends empty.
  if (stopFade()) settle();
  isShow = shown;
  for (const Layer& layer : {fore, back}) layer.setShade(shade);
  // The step is relative, so a show and a hide cancel each other out.
  rootObject->setLocalPosition(rootObject->localPosition() + Vec3(0, 0, shown ? -1 : 1));
  setForeOrder(shown ? 2 : 0);
  // There is no fade to wait for, so the notice comes at once.
  completed();
}

// The front layer takes the picture over in the same step in which the back one turns transparent,
// so nothing flickers. Both shades return to 1, which ends any darkening.
void ImageObject::settle() {
  fore.show(isShow ? targetSprite : nullptr);
  fore.view->opacity = isShow ? 1 : 0;
  fore.setShade(1);
  back.view->opacity = 0;
  back.setShade(1);
  if (area) area->setEnabled(isShow);
}

void ImageObject::finishAnimation() {
  // Settled first, because the notice may already set and show the next picture.
  settle();
  completed();
}

// Without a picture no area is made. A picture set later does not resize the area until this is
// called again.
void ImageObject::setColider() {
  if (targetSprite) addArea(sizeOf(*targetSprite));
}

}  // namespace Novel
