/*
 * Shows one effect of the list at a time, with its name, and steps through them in a circle by two
 * buttons.
 */
#include "app/dev/Demo.h"

#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

COMPONENT(Demo, listEffect, PRE, NEXT, nameLabel)

void Demo::onFirstActive() {
  PRE->clicked.add(this, [this] { show(-1); });
  NEXT->clicked.add(this, [this] { show(1); });
  show(0);
}

void Demo::show(int32_t step) {
  const auto count = static_cast<int32_t>(listEffect.size());
  if (count == 0) return;
  if (currentEffect) currentEffect->destroy();
  // Adding count keeps the remainder from going negative: of 3 effects, a step of -1 from index 0
  // gives (0 - 1 + 3) % 3 = 2.
  index = (index + step + count) % count;
  currentEffect = engine::Engine::get().templates.instantiate(listEffect.at(static_cast<size_t>(index)));
  nameLabel->text = engine::replaceAll(currentEffect->name(), "(clone)", "");
}
