/*
 * Rebuilds an owner's bonus from zero, counting from its holder's list the statuses of that very
 * owner, as a list can mix owners.
 */
#include "battle/combat/PureStatusOwner.h"

#include "battle/combat/IStatusHolder.h"
#include "battle/combat/Status.h"

void PureStatusOwner::RefreshStatusBonus() { refresh(*this); }

void PureStatusOwner::refresh(IStatusOwner& owner) {
  StatusBonus& bonus = *owner.Get_bonus();
  bonus.Reset();
  if (IStatusHolder* holder = owner.GetHolder())
    for (const auto& status : holder->Get_statusList())
      if (status->owner == &owner) bonus.Update(*status);
}
