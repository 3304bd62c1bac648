// The line of a loading overlay, whose letters roll into their places one after the other.
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/JumpedChar.h"

#include <string>
#include <vector>

class LoadingText {
 public:
  static constexpr float CHAR_UPDATE_TIME = 0.075f;

  void set(const std::string& text);
  void roll(engine::Label& label);  // from the first letter on
  void update(float seconds, engine::Label& label);

 private:
  std::vector<JumpedChar> loadingChars;
};
