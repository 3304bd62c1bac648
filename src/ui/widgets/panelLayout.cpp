/*
 * Sets the size, depth or clipping of panels, once, when they first become active. Only the depth
 * can be adjusted again later, by a direct call or by an outer panel that has been raised.
 */
#include "ui/widgets/panelLayout.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Panel.h"

using engine::Panel;

COMPONENT(PanelAutoScaleWithParent)
COMPONENT(AlwayOnTopWithParent, adjustDepth)
COMPONENT(HardClipPanelMod, needClip, superneedClip)

void PanelAutoScaleWithParent::onFirstActive() {
  const auto panel = component<Panel>();
  const Object* parent = object().parent();
  // The search starts at the parent, so the panel does not find itself.
  const auto outer = parent ? parent->componentInParents<Panel>() : nullptr;
  if (!panel || !outer) return;
  panel->region.width = outer->region.width;
  panel->region.height = outer->region.height;
  if (const auto grid = componentInChildren<engine::Grid>()) grid->place();
}

void AlwayOnTopWithParent::adjustDepth() {
  const auto panel = component<Panel>();
  if (!panel) return;
  // Starting one below the panel's own depth marks the case where no outer panel reaches it. Depth
  // 3 under panels at 2 and 5 becomes 6; under 2 alone it stays 3.
  int highest = panel->depth - 1;
  for (const Object* at = object().parent(); at; at = at->parent())
    if (const auto* outer = at->existing<Panel>()) highest = std::max(highest, outer->depth);
  if (highest < panel->depth) return;
  panel->depth = highest + 1;
  // Raising this panel may bring it level with those inside, so they check again. Leaving out
  // `this` prevents endless recursion.
  for (const auto& inner : object().componentsInChildren<AlwayOnTopWithParent>(true))
    if (inner != this) inner->adjustDepth();
}

void HardClipPanelMod::onFirstActive() {
  const auto panel = GetOrAddComponent<Panel>(*this);
  // Soft clipping with a softness of 0 cuts at a hard edge.
  panel->clipping = superneedClip ? Panel::Clipping::soft : Panel::Clipping::constrain;
  panel->softness = {0, 0};
  panel->region.width = 1139;
  panel->region.height = 640;
}
