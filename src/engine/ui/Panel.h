// Draws the widgets below it, in the order of their depths, and clips them to a region.
//
// A panel keeps what it has drawn: a frame in which nothing changed sends nothing to the graphics card, and
// moving, fading or scrolling the whole panel does not either. Panels cover each other by their own depth.
// Widgets belong to the nearest panel above them; where there is none, their topmost object becomes one.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Canvas.h"
#include "engine/tween/motions.h"

#include <span>
#include <vector>

namespace engine {

class Widget;

class Panel : public Component, public Fading {
 public:
  enum class Clipping {
    none,
    soft,      // shows what lies in the region, with soft edges
    constrain  // shows all; only scroll views mind the region
  };

  int depth = 0;
  float opacity = 1;
  Clipping clipping = Clipping::none;
  Rect region;        // x and y are its centre; without size it is the whole screen
  Vec2 offset{0, 0};  // moves the region: a scroll view moves the panel and this the other way
  Vec2 softness{0, 0};

  static Panel& of(Object& object);

  float alpha() const override { return opacity; }
  void setAlpha(float alpha) override { opacity = alpha; }
  bool clips() const { return clipping != Clipping::none; }
  Rect clipRect() const;                            // in its own space, with the offset
  Vec2 constrainOffset(const Rect& content) const;  // the move that brings the content back into the region
  bool contains(Vec3 world) const;                  // within its region and those of the panels around it
  bool shows(const Widget& widget) const;           // at least a part of it, not transparent

  Canvas& drawn();                       // all of them, as they are now
  static std::vector<Ref<Panel>> all();  // the active ones, the lowest first

  // What widgets say of themselves.
  void add(Widget& widget);
  void remove(Widget& widget);
  void queue(Widget& widget) { changed_.push_back(&widget); }
  void sortAnew() { unsorted_ = true; }

  void onEnabled() override;
  void onDisabled() override;

 private:
  void refresh();
  void rebuild();
  bool place(Widget& widget) const;
  std::span<const Quad> placed(const Widget& widget);

  std::vector<Widget*> widgets_;  // null where one has left; each leaves before it goes
  std::vector<Widget*> changed_;
  bool unsorted_ = false;
  std::pair<uint32_t, float> letters_;  // their texture and size when the texts were drawn
  std::vector<Quad> placed_;            // kept for its memory
  Canvas canvas_;
};

}  // namespace engine
