/*
 * Switches full-screen covers through static calls on one instance. The template's blocker is the
 * pattern: the dark cover and the numbered layers are cloned from it on first use, then kept and
 * toggled.
 */
#include "ui/panels/BlockerScripts.h"

#include "core/Debug.h"
#include "engine/ui/Widget.h"
#include "ui/panels/ScreenManager.h"

#include <algorithm>

COMPONENT(BlockerScripts, blocker)

namespace {

// Hardly there, it still catches touches.
void setLook(const Object& blocker, bool dark) {
  if (const auto cover = blocker.componentInChildren<engine::Widget>(true))
    cover->color = engine::Color{0, 0, 0, dark ? 0.5f : 0.01f};
}

void logCall(const char* name, int32_t layer) { Debug::Log(name, layer, "|", Debug::callStack); }

}  // namespace

void BlockerScripts::onCreated() {
  instance = this;
  blocker->setActive(false);
}

Ref<Object> BlockerScripts::copy(const std::string& name) const {
  Ref<Object> made = blocker->clone(blocker->parent());
  made->rename(name);
  return made;
}

bool BlockerScripts::isBlocking() {
  // A cover not made yet, or destroyed since, is a null Ref and counts as not shown.
  const auto isShown = [](const Ref<Object>& cover) { return cover && cover->isActive(); };
  return instance && (isShown(instance->blocker) || isShown(instance->Darkblocker) ||
                      std::ranges::any_of(instance->Layeredblocker,
                                          [&](const auto& layer) { return isShown(layer.second); }));
}

void BlockerScripts::showBlocker() {
  if (!instance) return;
  logCall("showBlocker:", 0);
  instance->blocker->setActive(true);
}

void BlockerScripts::showDarkBlocker() {
  if (!instance) return;
  // A reference to the member, so that the copy made below is kept for the next call.
  Ref<Object>& dark = instance->Darkblocker;
  if (!dark) setLook(*(dark = instance->copy("DarkBlocker")), true);
  ScreenManager::instance()->ShowLoading(false, 0);
  dark->setActive(true);
  logCall("showDarkBlocker:", 0);
}

void BlockerScripts::hideBlocker() {
  if (!instance) return;
  logCall("hideBlocker:", 0);
  // Numbered layers are left alone here; each needs its own `hideLayeredBlocker`.
  instance->blocker->setActive(false);
  if (instance->Darkblocker) instance->Darkblocker->setActive(false);
  ScreenManager::instance()->HideLoading(0);
}

void BlockerScripts::showLayeredBlocker(int32_t layerID, bool dark) {
  if (!instance) return;
  // For a new number `operator[]` adds an empty entry, which the next line fills.
  Ref<Object>& layer = instance->Layeredblocker[layerID];
  if (!layer) layer = instance->copy("LayeredDarkBlocker" + std::to_string(layerID));
  // Set at each show, not just for a new copy: the same layer may be asked for dark (alpha 0.5)
  // once and nearly clear (0.01) the next time.
  setLook(*layer, dark);
  logCall("showDarkBlocker:", layerID);
  layer->setActive(true);
}

void BlockerScripts::hideLayeredBlocker(int32_t layerID) {
  if (!instance) return;
  // `find` adds no entry when a layer is hidden that was never shown.
  const auto layer = instance->Layeredblocker.find(layerID);
  if (layer != instance->Layeredblocker.end() && layer->second) layer->second->setActive(false);
}
