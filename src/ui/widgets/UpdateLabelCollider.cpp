/*
 * Looks up the collider and the label on enabling and copies the label's rect into the box on each
 * step, leaving the depth of its centre and size alone. If either is missing, nothing happens.
 */
#include "ui/widgets/UpdateLabelCollider.h"

#include "engine/ui/Label.h"
#include "engine/view/Collider.h"

COMPONENT(UpdateLabelCollider)

void UpdateLabelCollider::onEnabled() {
  _col = component<engine::BoxCollider>();
  _lab = component<engine::Label>();
}

void UpdateLabelCollider::onStep() {
  if (!_col || !_lab) return;
  const engine::Rect box = _lab->rect();
  _col->center = {box.center(), _col->center.z};
  _col->size = {box.width, box.height, _col->size.z};
}
