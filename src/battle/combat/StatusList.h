// Copies of statuses with a bonus sum of their own, apart from any unit: a fight is worked out on them.
//
// Skills may add to it without touching the unit; what outlasts the fight is carried back afterwards. There
// is one entry for each status id.
#pragma once

#include "battle/combat/Status.h"
#include "battle/combat/StatusBonus.h"

class Weapon;

struct StatusList {
  List<Status> statusList;
  Ptr<StatusBonus> statusBonus = make<StatusBonus>();

  void AddStatus(Ptr<Status> s, bool needUpdate);
  void AddStatusList(Unit& u, Ref<Weapon> w);  // the unit's own statuses and those of this weapon
  StatusList Clone() const;
};
