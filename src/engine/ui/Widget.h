// The base of everything flat that a player sees: a rectangle with a size, a colour and a depth, drawn by the
// panel above it.
//
// Fields are written directly; the panel hears of each change and lays out and draws anew only what changed.
// Sizes are in UI units: see UiRoot. Transparency passes down to the widgets below.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Canvas.h"
#include "engine/tween/motions.h"
#include "engine/ui/Watched.h"

#include <optional>
#include <vector>

namespace engine {

class Panel;

enum class Pivot { topLeft, top, topRight, left, center, right, bottomLeft, bottom, bottomRight };
Vec2 pivotPoint(Pivot pivot);  // from (0, 0) at the bottom left to (1, 1) at the top right

class Widget : public Component, public Fading {
 public:
  enum class Change {
    look,   // drawn differently in its place among the others
    shape,  // another size or pivot as well
    order,  // another depth or texture: the panel sorts anew
    alpha   // the widgets below change along
  };
  template <class T>
  using Look = Watched<T, Widget, Change::look>;

  Watched<int, Widget, Change::shape> width{this, 100};
  Watched<int, Widget, Change::shape> height{this, 100};
  Watched<Pivot, Widget, Change::shape> pivot{this, Pivot::center};
  Watched<int, Widget, Change::order> depth{this, 0};
  Watched<Color, Widget, Change::alpha> color{this};

  Event<> reshaped;  // another size, pivot or place

  float alpha() const override { return color->a; }
  void setAlpha(float alpha) override;
  float visibleAlpha() const;  // with that of the widgets and panels above
  void resize(int newWidth, int newHeight);
  Rect rect() const;  // in its own space, around the pivot
  Panel* panel() const { return panel_.get(); }
  // Where it lies in its panel. At one depth, what was made later covers what was there: children their
  // parent.
  std::pair<int, uint32_t> order() const { return {depth, number_}; }

  void onEnabled() override;
  void onDisabled() override;
  void onMoved() override;
  void onReparented() override;
  virtual void changed(Change change);

 protected:
  virtual void draw(std::vector<Quad>& out) = 0;  // in its own space
  virtual Paint paint() const = 0;
  virtual bool isCrisp() const { return false; }  // blurs unless it lies on whole pixels, as letters do

 private:
  friend class Panel;
  void enqueue();

  inline static uint32_t made_ = 0;
  const uint32_t number_ = ++made_;

  Ref<Panel> panel_;
  bool queued_ = false;    // stands in the panel's list of changes
  bool redraw_ = true;     // the quads are stale, not only their place
  std::vector<Quad> own_;  // as drawn, in its own space
  size_t slot_ = 0;        // among the panel's widgets
  // How and where it stands in the panel's canvas.
  Mat4 matrix_{0};
  float alphaAbove_ = 1;
  Paint painted_;
  size_t place_ = 0, room_ = 0;
};

// The widget's box, and that of all active widgets of a subtree, as `space` sees it; nothing when there are
// none.
Rect placeOf(const Widget& widget, const Object& space);
std::optional<Rect> boundsOf(const Object& subtree, const Object& space);
// Moves an object to a point of another one's space; its depth in its own parent stays.
void put(Object& moving, const Object& space, Vec2 point);

}  // namespace engine
