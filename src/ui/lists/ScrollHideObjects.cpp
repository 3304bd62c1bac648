/*
 * Switches the given objects off when a drag of the list starts and on again when it finishes,
 * through their TweenActiveObject where they have one.
 */
#include "ui/lists/ScrollHideObjects.h"

#include "engine/ui/ScrollView.h"
#include "ui/panels/TweenActiveObject.h"

COMPONENT(ScrollHideObjects, infList, GOsNeedToHide)

void ScrollHideObjects::onFirstActive() {
  infList->dragStarted.add(this, [this] { show(false); });
  infList->dragFinished.add(this, [this] { show(true); });
}

void ScrollHideObjects::show(bool shown) {
  for (const auto& object : GOsNeedToHide)
    if (auto* tweened = object->existing<TweenActiveObject>())
      tweened->SetActive(shown);
    else
      object->setActive(shown);
}
