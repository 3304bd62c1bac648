// What a component does when its object is touched. The events of a touch reach every component of the object
// that has this base; with `TouchEvents` an object also offers them to others.
#pragma once

#include "engine/core/Object.h"
#include "engine/math/vector.h"

namespace engine {

class TouchReceiver {
 public:
  virtual ~TouchReceiver() = default;

  virtual void onPress(bool /*down*/) {}
  virtual void onClick() {}  // released over the object on which it was pressed
  virtual void onDoubleClick() {}
  virtual void onLongPress() {}  // held without moving; whoever acts on it takes the click away
  virtual void onHover(bool /*over*/) {}
  virtual void onDragStart() {}
  virtual void onDrag(Vec2 /*pixels*/) {}
  virtual void onDragEnd() {}
  virtual void onDrop(Object& /*dragged*/) {}  // something was dropped on this object
  virtual void onScroll(float /*steps*/) {}
  virtual void onPan(Vec2 /*delta*/) {}        // keys or a controller
  virtual void onSelect(bool /*selected*/) {}  // it has the keyboard, or lost it
};

}  // namespace engine
