// Whose a unit is, as the battle's panels show it: colours and sprites for each side.
#pragma once

#include "core/enumerations.h"
#include "engine/math/vector.h"

struct OwnerStyle {
  engine::Color color;        // of its captions in a fight
  engine::Color detailColor;  // of the ground of its details
  const char* detailTab;      // behind the tabs of its details
  const char* card;           // the ground of its info card; null: any
  const char* cardBadge;      // on cards, where only plain enemies are red
  const char* orderBadge;     // in the order of action
  const char* orderGround;    // there, unless it is the next one
  const char* damageBar;      // in a fight: behind the damage,
  const char* damageCaption;  // before it,
  const char* hitRate;        // before the hit rate,
  const char* pilotFrame;     // and around the pilot
};

const OwnerStyle& ownerStyle(Common::Owner owner);
