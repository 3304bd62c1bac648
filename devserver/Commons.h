// What players share and none of them owns. It lies in their file, so that a kill never parts a prize from
// the fight that brought it.
#pragma once

#include "devserver/commons/Arena.h"
#include "devserver/commons/Guilds.h"
#include "devserver/commons/Raids.h"
#include "devserver/commons/Wars.h"

namespace devserver {

struct Commons {
  Ptr<Arena> arena{};
  Ptr<Guilds> guilds{};
  Ptr<Raids> raids{};
  Ptr<Wars> wars{};

  Commons() : arena(make<Arena>()), guilds(make<Guilds>()), raids(make<Raids>()), wars(make<Wars>()) {}
};
RECORD(Commons, arena, guilds, raids, wars)

}  // namespace devserver
