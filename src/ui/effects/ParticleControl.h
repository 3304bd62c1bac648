// Starts and stops all particle systems below an object, but for some branches.
#pragma once

#include "core/prelude.h"

#include <vector>

namespace ParticleControl {

void startALLparticleEff(const Object& par, const std::vector<Ref<Object>>& blackList = {});
void stopALLparticleEff(const Object& par, const std::vector<Ref<Object>>& blackList = {});  // and hides them

}  // namespace ParticleControl
