/*
 * Keeps the entries and their bonus sum in step by adding through AddStatus. AddStatusList and
 * Clone put in clones, so the lists they read from stay as they were, and Clone builds its sum
 * anew.
 */
#include "battle/combat/StatusList.h"

#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"

#include <algorithm>

void StatusList::AddStatus(Ptr<Status> s, bool needUpdate) {
  const auto held =
      std::find_if(statusList.begin(), statusList.end(), [&](const auto& h) { return h->ID() == s->ID(); });
  // A second status with a known id lends the entry only its first causer, but the sum still takes
  // it in: +10 twice gives +20.
  if (held == statusList.end())
    statusList.push_back(s);
  else if (!s->causers.empty())
    (*held)->Stack(*s->causers.front());
  if (needUpdate) statusBonus->Update(*s);
}

void StatusList::AddStatusList(Unit& u, Ref<Weapon> w) {
  const IStatusOwner* weapon = w.get();
  for (const auto& status : u.Get_statusList())
    if (status->owner == &u || status->owner == weapon) AddStatus(Status::Clone(*status), true);
}

StatusList StatusList::Clone() const {
  StatusList copy;
  for (const auto& status : statusList) copy.AddStatus(Status::Clone(*status), true);
  return copy;
}
