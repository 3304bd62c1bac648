/*
 * Steps one letter through a fixed row of characters. `Setup` stores target and times, `Play`
 * rewinds both clocks, and `Update` uses up the delay before it moves `storedChar`.
 */
#include "ui/panels/JumpedChar.h"

#include <cmath>
#include <string_view>

namespace {
constexpr std::u32string_view characters = U" abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
}

void JumpedChar::Setup(char32_t tgt, float t, int32_t idx) {
  target = storedChar = tgt;
  const size_t index = characters.find(tgt);
  newIndex = index == characters.npos ? -1 : static_cast<int32_t>(index);
  delay = delayDeltaTime = static_cast<float>(idx) * DELAY;
  duration = updateDeltaTime = t;
  needUpdate = false;
}

void JumpedChar::Play() {
  if (newIndex < 0) return;
  storedChar = 0;
  delayDeltaTime = delay;
  updateDeltaTime = duration;
  needUpdate = true;
}

void JumpedChar::Update(float dt) {
  if (!needUpdate) return;
  if (delayDeltaTime > 0) delayDeltaTime -= dt;
  if (delayDeltaTime > 0) return;
  updateDeltaTime -= dt;
  if (updateDeltaTime <= 0) {
    storedChar = target;
    needUpdate = false;
  } else {
    const float share = 1 - updateDeltaTime / duration;
    // For 'c' (index 3) over 1 s, half way gives floor(3 * 0.5) = 1, which shows 'a'.
    storedChar = characters[static_cast<size_t>(std::floor(static_cast<float>(newIndex) * share))];
  }
}
