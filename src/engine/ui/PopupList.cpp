#include "engine/ui/PopupList.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TouchEvents.h"
#include "engine/ui/WidgetCollider.h"

namespace engine {

COMPONENT(PopupList, items, label, rowHeight, choose)

void PopupList::choose(const std::string& item) {
  if (label) label->text = item;
  if (item == value_) return;
  value_ = item;
  changed.raise(value_);
}

void PopupList::close() {
  if (list_) list_->destroy();
  list_ = nullptr;
}

void PopupList::open() {
  const auto box = boundsOf(object(), object());
  if (isOpen() || items.empty() || !box) return;
  list_ = Object::make("List", &object());
  list_->add<Panel>()->depth = Panel::of(*object().parent()).depth + 1;
  const int width = static_cast<int>(box->width), height = static_cast<int>(rowHeight);
  for (size_t i = 0; i < items.size(); ++i) {
    Ref<Object> row = Object::make(items[i], list_.get());
    row->setLocalPosition({box->center().x, box->y - rowHeight * (static_cast<float>(i) + 0.5f), 0});
    auto text = row->add<Label>();
    text->resize(width, height);
    text->text = items[i];
    text->depth = 1;
    auto face = Object::make("Face", row.get())->add<Sprite>();
    face->resize(width, height);
    row->add<WidgetCollider>();
    TouchEvents::of(*row).clicked.add(this, [this, item = items[i]] {
      close();
      choose(item);
    });
  }
}

}  // namespace engine
