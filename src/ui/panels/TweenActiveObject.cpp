/*
 * Plays opening and closing tweens so that the latest request wins. Each request takes a new
 * version, and a callback with an older one changes nothing: if hide took 4 and show then took 5,
 * the end of closing 4 no longer deactivates the object.
 */
#include "ui/panels/TweenActiveObject.h"

#include "core/Debug.h"
#include "ui/panels/HelpTweener.h"

COMPONENT(TweenActiveObject, SetActive)

void TweenActiveObject::SetActive(bool active) { active ? show() : hide(); }

void TweenActiveObject::show() {
  object().setActive(true);
  // A repeated request lets the running opening go on.
  if (stTweening) return;
  stTweening = true;
  edTweening = false;
  const auto tweener = component<HelpTweener>();
  tweener->StopFinishTween();
  tweener->PlayStartTween(true)->SafeSetCB(this, [this, version = ++newestTweenVersion] {
    Debug::Log("finish SetActive:", true);
    if (version == newestTweenVersion) stTweening = false;
  });
}

void TweenActiveObject::hide() {
  if (edTweening || !object().isActiveSelf()) return;
  stTweening = false;
  edTweening = true;
  const int32_t version = ++newestTweenVersion;
  Debug::Log("start SetActive:", false, "|", version);
  component<HelpTweener>()->PlayFinishTween()->SafeSetCB(this, [this, version](bool interupted) {
    Debug::Log("finish SetActive:", false, "|", interupted, "|", version);
    if (version != newestTweenVersion) return;
    edTweening = false;
    if (!interupted) object().setActive(false);
  });
}
