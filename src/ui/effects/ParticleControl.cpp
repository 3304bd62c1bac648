/*
 * Walks the particle systems below an object and switches them on or off together with their own
 * objects. Both public functions go through forEach, which leaves out systems within a listed
 * branch; an empty entry in that list bars nothing.
 */
#include "ui/effects/ParticleControl.h"

#include "engine/view/ParticleSystem.h"

#include <algorithm>

namespace ParticleControl {
namespace {

template <class Action>
void forEach(const Object& par, const std::vector<Ref<Object>>& blackList, Action action) {
  for (const auto& system : par.componentsInChildren<engine::ParticleSystem>(true))
    if (std::ranges::none_of(
            blackList, [&](const auto& branch) { return branch && system->object().isWithin(*branch); }))
      action(*system);
}

}  // namespace

void startALLparticleEff(const Object& par, const std::vector<Ref<Object>>& blackList) {
  forEach(par, blackList, [](engine::ParticleSystem& system) {
    // Only objects that carry a system are switched; a plain parent that is off stays off.
    system.object().setActive(true);
    system.play();
  });
}

void stopALLparticleEff(const Object& par, const std::vector<Ref<Object>>& blackList) {
  forEach(par, blackList, [](engine::ParticleSystem& system) {
    // The system is stopped while its object has not yet been switched off by this call.
    system.stop();
    system.object().setActive(false);
  });
}

}  // namespace ParticleControl
