/*
 * Numbers the requests for a Picture's texture so that only an answer to the latest is shown.
 * clear raises asked_ and hides the picture; the callback made by show keeps the number of its own
 * request and refuses the texture once the two differ or the slot is gone.
 */
#include "ui/widgets/PictureSlot.h"

#include "core/async/GetOrAddComponent.h"

COMPONENT(PictureSlot, size)

Ref<PictureSlot> PictureSlot::of(const Ref<engine::Picture>& picture) {
  return GetOrAddComponent<PictureSlot>(*picture);
}

void PictureSlot::clear() {
  ++asked_;
  component<engine::Picture>()->setEnabled(false);
}

void PictureSlot::show(const std::function<void(Answer)>& ask) {
  clear();
  ask([self = Ref<PictureSlot>(this), asked = asked_](engine::TexturePtr texture) {
    if (!self || asked != self->asked_) return false;
    self->show(std::move(texture));
    return true;
  });
}

void PictureSlot::show(engine::TexturePtr texture) {
  // Raises the number again, so a second answer to the same request is refused as well.
  clear();
  if (!texture) return;
  const auto picture = component<engine::Picture>();
  picture->texture = texture;
  picture->setEnabled(true);
  if (size == Size::natural) picture->takeNaturalSize();
  // A widget 200 wide with a 400 by 300 texture becomes 150 high.
  if (size == Size::byWidth && texture->width() > 0)
    picture->height = *picture->width * texture->height() / texture->width();
}
