// The ground of a page of the guild's map: a picture of its buildings. Where one of them has been raised, it
// lights up.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"

class GuildEff : public Component {
 public:
  static constexpr auto normalPath = "prefabs/Guild/GuildEff", frontPath = "prefabs/Guild/GuildFrontEff";

  std::vector<Ref<Object>> effectPosition;  // one for each building, in the order of their buttons

  LCB ShowUpgradeEff(size_t slot);  // fires when the light has gone
};
