// A letter that rolls through the alphabet into its place.
#pragma once

#include <cstdint>

class JumpedChar {
 public:
  JumpedChar(char32_t tgt, float t, int32_t idx) { Setup(tgt, t, idx); }

  // The letter, how long it rolls, and its position in the text: each starts 0.075 s after the one before.
  void Setup(char32_t tgt, float t, int32_t idx);
  void Play();
  void Update(float dt);

  char32_t storedChar = 0;  // shown now; 0 while it waits for its turn

 private:
  static constexpr float DELAY = 0.075f;

  char32_t target = 0;
  int32_t newIndex = 0;  // in the rolling set; −1: it does not roll
  bool needUpdate = false;
  float delay = 0, delayDeltaTime = 0;
  float duration = 0, updateDeltaTime = 0;
};
