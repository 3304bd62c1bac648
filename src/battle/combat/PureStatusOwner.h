// A status owner without a scene object; it keeps the bonus of those that have one.
#pragma once

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/StatusBonus.h"

class PureStatusOwner : public IStatusOwner {
 public:
  int32_t Get_ID() const override { return -1; }
  int32_t Get_WID() const override { return -1; }
  std::string Get_name() const override { return "PureStatusOwner"; }
  bool IsAvailable() const override { return false; }
  IStatusHolder* GetHolder() override { return nullptr; }
  void RefreshStatusBonus() override;
  Ptr<StatusBonus> Get_bonus() override { return bonus; }

  // Adds up anew what belongs to that owner.
  static void refresh(IStatusOwner& owner);

 private:
  Ptr<StatusBonus> bonus = make<StatusBonus>();
};
