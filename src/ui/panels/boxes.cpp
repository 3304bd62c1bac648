#include "ui/panels/boxes.h"

#include "engine/ui/Button.h"
#include "engine/view/Collider.h"
#include "ui/panels/screens.h"

void setTouchable(std::initializer_list<Ref<engine::Button>> buttons, bool touchable) {
  for (const auto& button : buttons)
    if (engine::Collider* area = button->object().existing<engine::Collider>()) area->setEnabled(touchable);
}

void closeAnnouncement() {
  const auto page = screens::shown("AnnouncementPanel");
  if (page && page->isActive()) screens::close("AnnouncementPanel");
}
