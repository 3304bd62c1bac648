// What a status belongs to, and whose values it changes: a battle unit or one of its weapons.
#pragma once

#include "core/prelude.h"

#include <string>

class IStatusHolder;
struct StatusBonus;

class IStatusOwner {
 public:
  virtual ~IStatusOwner() = default;

  virtual int32_t Get_ID() const = 0;
  virtual int32_t Get_WID() const = 0;  // the weapon's id; -1 for what is no weapon
  virtual std::string Get_name() const = 0;
  virtual bool IsAvailable() const = 0;      // takes part in the battle now
  virtual IStatusHolder* GetHolder() = 0;    // who keeps its statuses; may be null
  virtual void RefreshStatusBonus() = 0;     // adds up the statuses that it owns
  virtual Ptr<StatusBonus> Get_bonus() = 0;  // the same one for its whole life
};
