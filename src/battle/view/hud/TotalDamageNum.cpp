/*
 * Adds up damage on a counting label and takes it away when no more comes. Each AddDamage wakes it
 * and extends the count; the end of the count starts a timer, the timer plays the hide clip, and
 * the clip's last call resets everything to zero.
 */
#include "battle/view/hud/TotalDamageNum.h"

#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "ui/widgets/CountUpLabel.h"

COMPONENT(TotalDamageNum, widget, labelNum, headerNum, animator, OnHideFinish)

void TotalDamageNum::onCreated() {
  animator = GetOrAddComponent<engine::Animator>(*this);
  animator->setClip("pulse", engine::Clip::load("battle/total_pulse"));
  animator->setClip(
      "hide", engine::Clip::load("battle/total_hide", {.length = 0.3f, .calls = {{0.3f, "OnHideFinish"}}}));
  counter = GetOrAddComponent<CountUpLabel>(*labelNum);
  counter->seconds = UPDATE_DURATION;
  counter->hidesZero = true;
  counter->finished.add(this, [this] {
    // With a count of 0.3 s, this wait of 0.3 s and a clip of 0.3 s, it is gone about 0.9 s after
    // the last hit.
    hideTimer = HelpDelayer::Instance()->SafeDelayDo(this, DELAY_HIDE, [this] { animator->play("hide"); });
  });
  if (headerNum) headerNum->text = Localize::Get("[00151]");
  Reset();
}

void TotalDamageNum::AddDamage(int32_t num) {
  // A hit during the wait cancels the pending fade, which would otherwise run over the new count.
  HelpDelayer::Instance()->StopDelayDo(hideTimer);
  object().setActive(true);
  widget->setAlpha(1);
  animator->play("pulse");
  counter->add(num);
}

void TotalDamageNum::Reset() {
  HelpDelayer::Instance()->StopDelayDo(hideTimer);
  counter->set(0);
  labelNum->object().setLocalScale({1, 1, 1});
  widget->setAlpha(1);
  object().setActive(false);
}
