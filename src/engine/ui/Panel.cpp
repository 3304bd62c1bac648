#include "engine/ui/Panel.h"

#include "engine/core/ActiveList.h"
#include "engine/draw/Font.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"

#include <algorithm>
#include <cmath>

namespace engine {
COMPONENT(Panel, depth, opacity, clipping, region, offset, softness)

Panel& Panel::of(Object& object) {
  if (auto above = object.componentInParents<Panel>()) return *above;
  Object* top = &object;
  while (top->parent()) top = top->parent();
  return *top->add<Panel>();
}

std::vector<Ref<Panel>> Panel::all() {
  auto panels = module<ActiveList<Panel>>().all();
  std::ranges::stable_sort(panels, {}, [](const Ref<Panel>& panel) { return panel->depth; });
  return panels;
}

void Panel::onEnabled() {
  module<ActiveList<Panel>>().add(*this);
  // A panel that comes late takes over the widgets below it.
  for (const auto& widget : object().componentsInChildren<Widget>()) widget->onReparented();
}

void Panel::onDisabled() { module<ActiveList<Panel>>().remove(*this); }

void Panel::add(Widget& widget) {
  widget.panel_ = this;
  widget.redraw_ = true;
  widget.enqueue();
  widget.slot_ = widgets_.size();
  widgets_.push_back(&widget);
  sortAnew();
}

void Panel::remove(Widget& widget) {
  widgets_[widget.slot_] = nullptr;
  if (std::exchange(widget.queued_, false)) std::erase(changed_, &widget);
  widget.panel_ = nullptr;
  sortAnew();
}

// --- the region ---

Rect Panel::clipRect() const {
  Vec2 size{region.width, region.height};
  if (size.x == 0 || size.y == 0) size = UiRoot::sizeAbove(object());
  return {region.x + offset.x - size.x / 2, region.y + offset.y - size.y / 2, size.x, size.y};
}

Vec2 Panel::constrainOffset(const Rect& content) const {
  const Rect clip = clipRect();
  auto axis = [](float low, float high, float from, float to) {
    const float excess = (high - low) - (to - from);
    if (excess > 0) {  // larger than the region: it may move until its edges reach the region's
      from -= excess;
      to += excess;
    }
    return low < from ? from - low : high > to ? to - high : 0;
  };
  const Vec2 margin = clipping == Clipping::soft ? softness : Vec2(0);
  return {axis(content.x, content.right(), clip.x + margin.x, clip.right() - margin.x),
          axis(content.y, content.top(), clip.y + margin.y, clip.top() - margin.y)};
}

bool Panel::contains(Vec3 world) const {
  for (const Object* at = &object(); at; at = at->parent())
    if (const auto* panel = at->existing<Panel>(); panel && panel->clipping == Clipping::soft)
      if (!panel->clipRect().contains(Vec2(at->toLocal(world)))) return false;
  return true;
}

bool Panel::shows(const Widget& widget) const {
  if (!widget.isActive() || widget.visibleAlpha() < 0.001f) return false;
  if (clipping == Clipping::none) return true;
  const Rect box = placeOf(widget, object()), clip = clipRect();
  return box.x < clip.right() && box.right() > clip.x && box.y < clip.top() && box.top() > clip.y;
}

// --- drawing ---

Canvas& Panel::drawn() {
  refresh();
  canvas_.transform = object().worldMatrix();
  canvas_.alpha = 1;
  canvas_.clips.clear();
  const Mat4 toPanel = inverse(object().worldMatrix());
  for (const Object* at = &object(); at; at = at->parent()) {
    const auto* widget = at->existing<Widget>();
    if (widget && at != &object()) canvas_.alpha *= widget->alpha();
    const auto* panel = at->existing<Panel>();
    if (!panel) continue;
    canvas_.alpha *= panel->opacity;
    if (panel->clipping != Clipping::soft || canvas_.clips.size() == Canvas::maxClips) continue;
    const Mat4 matrix = toPanel * at->worldMatrix();
    const Rect clip = panel->clipRect();
    const Vec2 low(matrix * Vec4(clip.x, clip.y, 0, 1)), high(matrix * Vec4(clip.right(), clip.top(), 0, 1));
    canvas_.clips.push_back({{low.x, low.y, high.x - low.x, high.y - low.y}, panel->softness});
  }
  return canvas_;
}

// Brings the canvas up to date with the widgets. Only those that changed are drawn anew; only a new order
// makes the canvas anew.
void Panel::refresh() {
  // Twice when the letters overran their texture meanwhile: those drawn before it are then wrong.
  for (int round = 0; round < 2; ++round) {
    const std::pair letters(Font::atlasVersion(), UiRoot::unitsPerPixelAbove(object()));
    if (std::exchange(letters_, letters) != letters)
      for (Widget* widget : widgets_)
        if (widget) widget->changed(Widget::Change::look);
    for (size_t i = 0; i < changed_.size(); ++i) {
      Widget& widget = *changed_[i];
      widget.queued_ = false;
      if (!place(widget) || unsorted_) continue;
      // With other paint, or more quads than it has room for, it needs a new place among the others.
      if (widget.own_.size() > widget.room_ || !(widget.paint() == widget.painted_))
        unsorted_ = true;
      else if (widget.room_ > 0)
        canvas_.change(widget.place_, placed(widget));
    }
    changed_.clear();
  }
  if (std::exchange(unsorted_, false)) rebuild();
}

void Panel::rebuild() {
  std::erase(widgets_, nullptr);
  std::ranges::sort(widgets_, {}, &Widget::order);
  canvas_.clear();
  for (size_t i = 0; i < widgets_.size(); ++i) {
    Widget* widget = widgets_[i];
    widget->slot_ = i;
    // A text gets room to grow, so that another digit does not move everything behind it.
    const size_t count = widget->own_.size();
    widget->room_ = count <= 1 ? count : (count + 7) / 8 * 8;
    widget->painted_ = widget->paint();
    if (count > 0) widget->place_ = canvas_.add(widget->painted_, placed(*widget));
  }
}

// Brings the widget's quads and its place below the panel up to date; returns whether anything is different.
bool Panel::place(Widget& widget) const {
  Mat4 matrix(1);
  float alpha = 1;
  for (const Object* at = &widget.object(); at != &object(); at = at->parent()) {
    matrix = at->localMatrix() * matrix;
    if (const auto* above = at->parent()->existing<Widget>()) alpha *= above->alpha();
  }
  widget.object().worldMatrix();  // to hear of the next move
  const bool redraw = std::exchange(widget.redraw_, false);
  if (redraw) {
    widget.own_.clear();
    widget.draw(widget.own_);
  }
  if (!redraw && matrix == widget.matrix_ && alpha == widget.alphaAbove_) return false;
  widget.matrix_ = matrix;
  widget.alphaAbove_ = alpha;
  return true;
}

namespace {

// Moves all by the way from the first corner to the nearest pixel. What is turned or scaled stays.
void alignToPixels(std::vector<Quad>& quads, const Mat4& matrix, float unitsPerPixel) {
  if (glm::mat3(matrix) != glm::mat3(1)) return;
  const Vec2 corner(quads[0][0].at);
  const Vec3 way(glm::round(corner / unitsPerPixel) * unitsPerPixel - corner, 0);
  for (Quad& quad : quads)
    for (Corner& each : quad) each.at += way;
}

}  // namespace

// The widget's quads in the panel's space; those it has room for and does not need have no size.
std::span<const Quad> Panel::placed(const Widget& widget) {
  placed_.assign(widget.own_.begin(), widget.own_.end());
  for (Quad& quad : placed_)
    for (Corner& corner : quad) {
      corner.at = Vec3(widget.matrix_ * Vec4(corner.at, 1));
      const auto own = static_cast<float>(corner.color >> 24);
      corner.color = (corner.color & 0xffffff) | static_cast<uint32_t>(own * widget.alphaAbove_ + 0.5f) << 24;
    }
  if (widget.isCrisp() && !placed_.empty()) alignToPixels(placed_, widget.matrix_, letters_.second);
  placed_.resize(widget.room_, Quad{});
  return placed_;
}

}  // namespace engine
