// A status holder without a scene object: the rules of adding, stacking and removing.
#pragma once

#include "battle/combat/IStatusHolder.h"
#include "battle/combat/Status.h"

// Keeps statuses in one list and tells their events to a single delegate. The AddStatus overloads
// take the new status as a saved record, a row, an id with its causer or a finished object; the
// RemoveStatus overloads pick by category, owner, id or the status itself. The holder owns its
// list but not the owner it is given.
class PureStatusHolder : public IStatusHolder {
 public:
  // The owner is kept as a bare pointer, so it must outlive the holder. The delegate is moved in.
  PureStatusHolder(Status::StatusEventDelegate pOnStatusEvent, IStatusOwner& pOwnerPropGetter)
      : OnStatusEvent(std::move(pOnStatusEvent)), OwnerPropGetter(&pOwnerPropGetter) {}
  // A copy would hold the same statuses, and the destructor of either one would cancel them under
  // the other.
  PureStatusHolder(const PureStatusHolder&) = delete;
  ~PureStatusHolder() override;  // cancels what it holds: others may keep handles

  int32_t Get_ID() const override;
  const List<Status>& Get_statusList() override;
  void AddStatus(StatusCategory category, IStatusOwner& owner, const BattleStatusRecord& record) override;
  void AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<Status> status) override;
  void AddStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID, int32_t causerType,
                 const std::string& causerName, const std::string& causerReason,
                 const std::string& fromskillid) override;
  void AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                 int32_t causerType, const std::string& causerName, const std::string& causerReason,
                 const std::string& fromskillid) override;
  void AddStatus(StatusCategory category, Ptr<Status> status) override;
  void RemoveStatus(StatusCategory category, int32_t statusID, bool isForce) override;
  void RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce) override;
  void RemoveStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID, bool isForce) override;
  void RemoveStatus(StatusCategory category, bool isForce) override;
  void RemoveStatus(Ptr<Status> status, bool isForce) override;
  void RemoveStatusByCauserType(int32_t pStatusCauserType) override;
  bool ReplaceStatus(const Status& src, const StatusList& orgSrcList) override;
  void UpdateStatusTimeValueOnlyByTurn() override;
  void UpdateStatusTimeValueOnlyByAction() override;
  void UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report) override;
  bool CheckStatus(int32_t statusID) const override;
  // Reports no protection for any id and leaves the parameters untouched.
  bool CheckStatusProtection(int32_t, SkillParameters&) override { return false; }

 private:
  // The first one that a condition names, or null.
  template <class Condition>
  Ptr<Status> find(Condition condition) const;

  List<Status> statusList;
  Status::StatusEventDelegate OnStatusEvent;  // given to every status that it sets up
  IStatusOwner* OwnerPropGetter;              // whose id is the holder's
};
