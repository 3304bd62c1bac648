// Makes a widget touchable: a collider that always has the widget's size.
#pragma once

#include "engine/ui/Widget.h"
#include "engine/view/Collider.h"

namespace engine {

class WidgetCollider : public Collider {
 public:
  Vec2 margin{0, 0};  // reaches beyond the widget on each side

  std::optional<Box> bounds() const override {
    if (!widget_) widget_ = object().existing<Widget>();
    if (!widget_) return std::nullopt;
    const Rect box = widget_->rect();
    return Box{Vec3(box.center(), 0), Vec3(box.width + 2 * margin.x, box.height + 2 * margin.y, 0)};
  }

 protected:
  std::optional<float> hitLocal(const Ray& local) const override {
    const auto box = bounds();
    return box ? hitBox(local, box->center, box->size) : std::nullopt;
  }

 private:
  mutable Ref<Widget> widget_;
};

}  // namespace engine
