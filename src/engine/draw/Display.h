// What the game is drawn on: a window, a picture in memory, or nothing at all.
//
// Where no window or no graphics card can be had, everything goes on, and nothing is seen.
#pragma once

#include "engine/draw/Image.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

struct View;

class Display {
 public:
  enum class Kind { window, offscreen, none };
  Display(Kind kind, int width, int height, const std::string& title = {});
  ~Display();

  bool canDraw() const;
  bool hasGraphicsCard() const;  // otherwise the processor draws
  int width() const;             // in pixels; of a window, as the player has sized it
  int height() const;
  void resize(int width, int height);

  // Counts from the next frame on. Off at first in a window that the processor draws: it would take most of
  // the time there, and a battle would stutter.
  bool smoothEdges = true;
  // A frame, on black. What has not changed since the last one is neither drawn nor shown again; `draw` is
  // called as often as that takes.
  void show(const std::function<void()>& draw);
  void spoil(const Rect& place);  // in pixels: the next frame has something else there
  void forget();                  // what is shown may be lost: the next frame is drawn whole
  void clear(Color color);        // begins a picture that is not to be shown
  Image read() const;             // what has been drawn; black when nothing can be

 private:
  struct Surface;
  void begin();
  View ground(Color color) const;

  std::unique_ptr<Surface> surface_;
};

}  // namespace engine
