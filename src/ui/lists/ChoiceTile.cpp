/*
 * Turns taps and long presses on a tile into calls of onPicked and onHeld with the tile's uid, and
 * draws its barred, picked and full states. The handlers are looked up at the moment of the press,
 * so the page may set them after onFirstActive. Only the tap asks isUsed.
 */
#include "ui/lists/ChoiceTile.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/ui/Button.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/marks.h"

COMPONENT(ChoiceTile, PilotIcon, PilotBG, rankSprite, LockIcon, selectedSprite, numSprite, numSprite_2,
          blocker, flashSwich, inTeamLabel, StautsSprite)

void ChoiceTile::onFirstActive() {
  component<engine::Button>()->clicked.add(this, [this] {
    if (!isUsed && onPicked) onPicked(uid());
  });
  GetOrAddComponent<LongPressDetection>(*this)->OnLongPress.add(this, [this] { onHeld(uid()); });
}

void ChoiceTile::whenHeld(std::function<void(int64_t uid)> showDetails) {
  onHeld = std::move(showDetails);
  GetOrAddComponent<LongPressDetection>(*this)->pressWaitTime = onHeld ? WAIT_TIME : 0;
}

void ChoiceTile::OnOffBlock(bool on) {
  // A tile with savedBlock stays barred even when false is passed.
  isUsed = on || savedBlock;
  blocker->setActive(isUsed);
}

void ChoiceTile::showPicked(bool isPicked, size_t number) {
  const auto digit = [&](size_t value, bool isShown) {
    return isPicked && isShown ? "UI_text_" + std::to_string(value) : "";
  };
  selectedSprite->object().setActive(isPicked);
  // Number 12 gives 2 in numSprite and 1 in numSprite_2; 7 gives numSprite_2 an empty name.
  showSprite(numSprite, digit(number % 10, number > 0));
  showSprite(numSprite_2, digit(number / 10, number >= 10));
}

void ChoiceTile::showFull(bool isFull) {
  const float light = isFull ? 0.5f : 1;
  rankSprite->color = PilotBG->color = PilotIcon->color = engine::Color(light, light, light, 1);
}
