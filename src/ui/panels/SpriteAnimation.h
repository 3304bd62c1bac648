// Shows the numbered sprites of an atlas one after the other.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <functional>
#include <string>
#include <vector>

class SpriteAnimation : public Component {
 public:
  using OnFinished = std::function<void()>;

  int32_t framePerSecond = 30;
  bool isLoop = true;
  Maybe<engine::Sprite> sprite;  // none: that of its own object

  // From prefix + start to prefix + end.
  void Setup(int32_t fps, const std::string& prefix, int32_t start, int32_t end, bool loop,
             OnFinished callback);
  void Play() { active = true; }
  void Pause() { active = false; }
  void ResetToBeginning();

  void onStep() override;

 private:
  void show();

  float delta = 0;
  size_t index = 0;
  bool active = false;
  std::vector<std::string> spriteNames;
  OnFinished onFinished;
};
