#include "ui/panels/boxes.h"

#include "engine/draw/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/view/Collider.h"
#include "ui/panels/screens.h"

void setTouchable(std::initializer_list<Ref<engine::Button>> buttons, bool touchable) {
  for (const auto& button : buttons)
    if (engine::Collider* area = button->object().existing<engine::Collider>()) area->setEnabled(touchable);
}

void showText(engine::Label& label, const std::string& text) {
  constexpr int highest = 440;  // beside it there is room for the title and the buttons
  label.text = text;
  if (*label.height <= highest) return;
  label.overflow = engine::Label::Overflow::shrink;
  label.height = highest;
}

std::string quoted(std::string words) {
  // What is taken out can join its surroundings to another code.
  for (size_t before = words.size() + 1; words.size() < before;) {
    before = words.size();
    words = engine::withoutColorCodes(words);
  }
  return words;
}

void closeAnnouncement() {
  const auto page = screens::shown("AnnouncementPanel");
  if (page && page->isActive()) screens::close("AnnouncementPanel");
}
