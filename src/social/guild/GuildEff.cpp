/*
 * Lights up one building for two seconds, with input blocked, and hands back a link that is
 * triggered when the light is gone.
 */
#include "social/guild/GuildEff.h"

#include "core/async/HelpDelayer.h"
#include "engine/core/Engine.h"
#include "ui/panels/BlockerScripts.h"

COMPONENT(GuildEff, effectPosition)

LCB GuildEff::ShowUpgradeEff(size_t slot) {
  constexpr float duration = 2;  // seconds of game time
  // With three positions, slot 3 ends here, before a blocker is shown that nothing would hide.
  if (slot >= effectPosition.size()) return LinkCallBack::DirectExec();
  const LCB shown = LCB::make();
  BlockerScripts::showBlocker();
  const Ref<Object> light =
      engine::Engine::get().templates.instantiate("prefabs/Guild/upgrade_buff", effectPosition[slot].get());
  // Captures no this, so it still runs when the ground has been replaced.
  HelpDelayer::Instance()->DelayDo(duration, [light, shown] {
    BlockerScripts::hideBlocker();  // first: the map may be gone by then
    if (light) light->destroy();
    shown->Trigger();
  });
  return shown;
}
