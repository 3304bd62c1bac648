/*
 * Passes a click on to AutoAssembly with this button's idx, if an instance exists.
 */
#include "robots/garage/AutoButtonSort.h"

#include "robots/rules/AutoAssembly.h"

COMPONENT(AutoButtonSort)

void AutoButtonSort::onCreated() { label = componentInChildren<engine::Label>(true); }

void AutoButtonSort::onClick() {
  if (AutoAssembly::instance) AutoAssembly::instance->onOneSortClick(idx);
}
