/*
 * Builds a button from its template, fills in its text and picture, and passes a tap to the event
 * manager under the object's name. The first set builds it, later ones change it; said reads the
 * whole record, while the argument holds what this call brings.
 */
#include "story/stage/ButtonObject.h"

#include "core/Debug.h"
#include "engine/text/numbers.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"

COMPONENT(Novel::ButtonObject)

namespace Novel {

void ButtonObject::set(const Params& wanted) {
  const bool isNew = !rootObject;
  if (isNew) {
    init("Button");
    picture = rootObject->component<engine::Picture>();
    setAlpha(0);
    rootObject->componentInChildren<engine::Button>(true)->clicked.add(this, &ButtonObject::onClick);
    goToCorner(said("anchor"));
  }
  write(said("val"));
  if (said("path") == "true") return;
  if (const std::string& storage = valueOf(wanted, "storage"); !storage.empty())
    if (const auto texture = engine::loadPicture(imagePath + storage)) {
      picture->texture = texture;
      picture->takeNaturalSize();
    }
  // Not recorded on the first call, because Image::compile reads x and y from the record only
  // after set and would find them overwritten.
  if (goToCorner(valueOf(wanted, "anchor")) && !isNew) recordPlace();
  const auto width = engine::toNumber<int32_t>(valueOf(wanted, "width")),
             height = engine::toNumber<int32_t>(valueOf(wanted, "height"));
  // Comes after the natural size, so that a given size wins. It needs both numbers; one alone
  // changes nothing.
  if (width && height) picture->resize(*width, *height);
}

bool ButtonObject::goToCorner(const std::string& anchor) {
  const bool isCorner = anchor == "UpperRight" || anchor == "LowerRight";
  if (isCorner) moveAnchor(anchor);
  return isCorner;
}

void ButtonObject::onClick() {
  Debug::Log("clicked---:", object().name());
  StatusManager::inUiClick = true;
  NovelManager::instance().eventManager.checkEvent(object().name(), "click");
}

void ButtonObject::setAlpha(float alpha) {
  label->setAlpha(alpha);
  // init calls this before the picture has been looked up.
  if (!picture) return;
  engine::Color tint = label->color;
  tint.a = alpha;
  picture->color = tint;
}

}  // namespace Novel
