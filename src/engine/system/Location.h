// The device's location service. A desktop has none, which counts as switched off; tests play one.
//
//   auto& location = engine::module<engine::Location>();
//   location.start();  // it needs a while to find out, and `stop` when nobody looks any more
#pragma once

#include "engine/math/vector.h"

namespace engine {

class Location {
 public:
  enum class Status { searching, found, failed };

  bool isOn = false;  // its user has not switched it off
  Status status = Status::searching;
  Vec2 position{0, 0};  // latitude and longitude, in degrees
  bool isRunning = false;

  void start() { isRunning = true; }
  void stop() { isRunning = false; }
};

}  // namespace engine
