// The base of battle objects that statuses belong to. It hands them to its holder, which keeps them.
#pragma once

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/PureStatusOwner.h"
#include "core/enumerations.h"

class Status;
struct BattleStatusRecord;
struct SkillParameters;
struct StatusDSData;
struct StatusList;

// The defaults describe an object that takes no part yet: ids of -1, not available, no holder. A
// derived class makes it work either by overriding GetHolder or, if it keeps statuses itself, by
// overriding the add and remove methods as StatusHolder does.
class StatusOwner : public Component, public IStatusOwner {
 public:
  int32_t Get_ID() const override { return -1; }
  int32_t Get_WID() const override { return -1; }
  std::string Get_name() const override { return name(); }
  bool IsAvailable() const override { return false; }
  // While this is null, statuses given to the owner reach nobody.
  IStatusHolder* GetHolder() override { return nullptr; }
  void RefreshStatusBonus() override;
  // The sum belongs to the owner and not to the holder, since one holder can keep statuses of
  // several owners.
  Ptr<StatusBonus> Get_bonus() override { return m_PureStatusOwner.Get_bonus(); }

  // Without a holder these log an error and do nothing.
  virtual void AddStatus(Common::StatusCategory category, IStatusOwner& owner,
                         const BattleStatusRecord& record);
  // These signatures match those of IStatusHolder, which lets StatusHolder override both with one
  // method. Change them together, or the two sides come apart.
  virtual void AddStatus(Common::StatusCategory category, IStatusOwner& owner, Ptr<Status> status);
  virtual void AddStatus(Common::StatusCategory category, IStatusOwner& owner, int32_t statusID,
                         int32_t causerType, const std::string& causerName, const std::string& causerReason,
                         const std::string& fromskillid);
  virtual void AddStatus(Common::StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                         int32_t causerType, const std::string& causerName, const std::string& causerReason,
                         const std::string& fromskillid);
  virtual void RemoveStatus(Ptr<Status> s, bool isForce);
  virtual void RemoveStatus(Common::StatusCategory category, int32_t statusID, bool isForce);
  virtual void RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce);
  virtual void RemoveStatus(Common::StatusCategory category, IStatusOwner& owner, int32_t statusID,
                            bool isForce);
  virtual void RemoveStatus(Common::StatusCategory category, bool isForce);
  // False when there is no holder.
  virtual bool ReplaceStatus(const Status& src, const StatusList& orgSrcList);
  virtual bool CheckStatusProtection(int32_t statusID, SkillParameters& hash);

 private:
  IStatusHolder* holder(const char* operation);  // logs that when there is none
  PureStatusOwner m_PureStatusOwner;
};
