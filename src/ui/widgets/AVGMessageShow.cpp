/*
 * Adds up time on each step and, when the delay is reached, shows one more letter of the stored
 * text. The action for the end runs when the last letter appears, or at once when the position is
 * set to the end or beyond.
 */
#include "ui/widgets/AVGMessageShow.h"

#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/ui/Label.h"

COMPONENT(AVGMessageShow)

namespace {

std::string beginning(std::string_view text, int32_t letters) {
  // Goes by whole code points, so that no letter of several bytes is cut.
  std::string_view rest = text;
  for (int32_t i = 0; i < letters && !rest.empty(); ++i) engine::takeCodePoint(rest);
  return std::string(text.substr(0, text.size() - rest.size()));
}

}  // namespace

Ref<AVGMessageShow> AVGMessageShow::setText(std::string text) {
  contectText = std::move(text);
  length = static_cast<int32_t>(engine::codePoints(contectText));
  startPos = 0;
  return this;
}

Ref<AVGMessageShow> AVGMessageShow::setDelayPerChar(float seconds) {
  // The time starts out full, so the next letter comes on the next step.
  delayPerChar = acculmulatedDalay = seconds;
  return this;
}

Ref<AVGMessageShow> AVGMessageShow::setNowPos(int32_t position) {
  startPos = std::max(0, position);
  acculmulatedDalay = delayPerChar;
  if (isFinish()) finish();
  return this;
}

Ref<AVGMessageShow> AVGMessageShow::setNowPos2End() { return setNowPos(length - 1); }

Ref<AVGMessageShow> AVGMessageShow::setOnShowFinish(std::function<void()> action) {
  onMessageShowFinish = std::move(action);
  return this;
}

void AVGMessageShow::finish() {
  // Works on a copy, since the action may replace the stored one while it runs.
  if (const auto action = onMessageShowFinish) action();  // may set another text, and another action
}

void AVGMessageShow::onStep() {
  acculmulatedDalay += engine::Engine::get().clock.fixedStep;  // the speed follows the frame rate
  if (acculmulatedDalay < delayPerChar) return;
  // The surplus is dropped: with a delay of 0.05 and steps of 0.02, a letter comes on every third
  // step.
  acculmulatedDalay = 0;
  if (isFinish()) return;
  component<engine::Label>()->text = beginning(contectText, ++startPos);
  if (isFinish()) finish();
}
