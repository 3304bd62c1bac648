/*
 * Finds the parts of the message window in the scene, hides them at first, and fades them in and
 * out. The four show and hide methods share fade and differ in what they hand it as the end: the
 * manager's notice, or turning click orders on again. One end is pending at a time, in atEnd, and
 * a new fade calls the one it displaces.
 */
#include "story/stage/GameView.h"

#include "engine/text/numbers.h"
#include "engine/tween/motions.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/stage/keywords.h"

namespace Novel {

constexpr float frameAlpha = 0.8f;

GameView::GameView(const engine::Object& scene)
    : Canvas(scene.findNearest("Canvas")),
      plate(scene.findNearest("NamePlate")),
      arrow(scene.findNearest("Arrow")) {
  if (const auto* area = scene.findNearest("message_area")) messageArea = area->component<engine::Label>();
  if (const auto* frame = scene.findNearest("MessageFrame"))
    messageFrame = frame->component<engine::Widget>();
  if (messageFrame) messageFrame->setAlpha(0);
  if (Canvas) Canvas->setActive(false);
  name("");
}

void GameView::fade(bool shown, float seconds, Action end) {
  StatusManager::visibleMessageFrame = shown;
  if (Canvas) Canvas->setActive(shown);
  // The old end is taken out here but called last, when the new fade is fully set up, so it may
  // start yet another one.
  const Action cutShort = std::exchange(atEnd, std::move(end));
  const auto run = [&](const engine::Ref<engine::Widget>& widget, float full, Action then) {
    if (!widget) return;
    engine::stopMotions(widget->object(), false);
    // Each fade starts from its full range, wherever the last one had got to: hiding the frame
    // goes from 0.8 to 0.
    widget->setAlpha(shown ? 0 : full);
    engine::fadeTo(&widget->object(), shown ? full : 0,
                   {.seconds = seconds, .ease = engine::Ease::linear, .end = std::move(then)});
  };
  run(messageArea, 1, {});
  // Only the frame's motion carries the end, so it runs once and not once per widget. atEnd is
  // emptied before the call, so the end can start a fade that stores its own.
  run(messageFrame, frameAlpha, [this] { std::exchange(atEnd, {})(); });
  if (cutShort) cutShort();  // a script may wait for it
}

void GameView::showMessage(float seconds) { fade(true, seconds, NovelManager::instance().notice()); }
void GameView::hideMessage(float seconds) { fade(false, seconds, NovelManager::instance().notice()); }

void GameView::showMessageWithoutNextOrder(float seconds) {
  fade(true, seconds, [] { StatusManager::enableClickOrder = true; });
}
void GameView::hideMessageWithoutNextOrder(float seconds) {
  fade(false, seconds, [] { StatusManager::enableClickOrder = true; });
}

void GameView::write(const std::string& text) const {
  if (messageArea) messageArea->text = text;
}

void GameView::setColor(const std::string& color) const {
  if (!messageArea) return;
  engine::Color tint = ColorX::HexToRGB(color);
  // Keeps the current alpha, since the text may be hidden or in the middle of a fade.
  tint.a = messageArea->alpha();
  messageArea->color = tint;
}

void GameView::setFontSize(const std::string& size) const {
  const auto number = engine::toNumber<int32_t>(size);
  // Text that is not a number is reported to the player and leaves the size as it was.
  if (!number) return NovelManager::instance().showError("「" + size + "」は数値ではありません");
  if (messageArea) messageArea->fontSize = static_cast<float>(*number);
}

void GameView::name(const std::string& who) const {
  if (plate) plate->setActive(!who.empty());
}

void GameView::showArrow(bool shown) const {
  if (arrow && arrow->isActiveSelf() != shown) arrow->setActive(shown);
}

}  // namespace Novel
