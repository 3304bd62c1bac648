// The clips of robots, by their id, for the whole run.
#pragma once

#include "core/async/Singleton.h"
#include "engine/animation/Clip.h"

#include <string>

class RobotAnimManager : public Singleton<RobotAnimManager> {
 public:
  engine::ClipPtr GetAnim(const std::string& animID) const;  // null when it was not loaded
  bool HasAnim(const std::string& animID) const;             // loaded, or to be had
};
