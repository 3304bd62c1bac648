// What the game is drawn on: a window, a picture in memory, or nothing at all.
//
// Where no window or no graphics card can be had, everything goes on, and nothing is seen.
#pragma once

#include "engine/draw/Changes.h"
#include "engine/draw/Image.h"

#include <memory>
#include <string>

namespace engine {

class Display {
 public:
  enum class Kind { window, offscreen, none };
  Display(Kind kind, int width, int height, const std::string& title = {});
  ~Display();

  bool canDraw() const;
  int width() const;  // in pixels; of a window, as the player has sized it
  int height() const;
  void resize(int width, int height);

  // Counts from the next frame on. Off at first in a window that the processor draws: it would take most of
  // the time there, and a battle would stutter.
  bool smoothEdges = true;
  void begin();             // a frame that goes on from the last one
  void clear(Color color);  // begins one anew
  void present();           // shows it
  Image read() const;       // what has been drawn; black when nothing can be

  Changes changes;  // from one frame to the next

 private:
  struct Surface;
  std::unique_ptr<Surface> surface_;
};

}  // namespace engine
