/*
 * Finds the active child nearest to the middle of the scroll view's window and starts a spring
 * that moves the whole content by the distance between them. Without a view, a panel or an active
 * child it does nothing.
 */
#include "ui/lists/CenterOnChild.h"

#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "engine/ui/ScrollView.h"

COMPONENT(CenterOnChild, springStrength, nextPageThreshold)

void CenterOnChild::recenter() {
  const auto view = object().componentInParents<engine::ScrollView>();
  const engine::Panel* panel = view ? view->panel() : nullptr;
  if (!panel) return;
  Object& content = view->object();
  const engine::Vec3 middle(panel->clipRect().center(), 0);
  std::optional<engine::Vec3> way;
  for (const auto& child : object().children()) {
    // Points from the child to the middle: a child at 130 with the middle at 100 gives -30, and
    // moving the content by that brings it there.
    const engine::Vec3 toMiddle = middle - content.toLocal(child->position());
    if (child->isActive() && (!way || glm::length(toMiddle) < glm::length(*way))) way = toMiddle;
  }
  if (!way) return;
  // Locked axes are cleared only after the choice, so the nearest child is still judged by both.
  if (!view->canMoveHorizontally()) way->x = 0;
  if (!view->canMoveVertically()) way->y = 0;
  engine::PanelSpring::start(content, content.localPosition() + *way, springStrength);
}
