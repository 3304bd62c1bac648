/*
 * Listens for hover and press on this object, and answers both by restarting one slide of the
 * tracer.
 */
#include "battle/view/actions/TracerApproch.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/tween/Tweener.h"
#include "ui/buttons/PressingHoverListener.h"

COMPONENT(TracerApproch, targetObject, tracer)

void TracerApproch::onFirstActive() {
  const auto m_list_press = GetOrAddComponent<PressingHoverListener>(*this);
  m_list_press->onStartHoverE.add(this, &TracerApproch::ResetTweenStp);
  m_list_press->onStartPressingE.add(this, &TracerApproch::ResetTweenStp);
}

void TracerApproch::ResetTweenStp() {
  const auto slide = GetOrAddComponent<engine::TweenPosition>(*tracer);
  // Starting from where the tracer stands now keeps it from jumping when a slide is restarted
  // halfway.
  slide->from = tracer->localPosition();
  slide->to = targetObject->localPosition();
  slide->restart(true);
}
