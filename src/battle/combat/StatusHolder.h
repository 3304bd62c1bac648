// The base of battle objects that keep statuses, their own and those of what they carry.
#pragma once

#include "battle/combat/IStatusHolder.h"
#include "battle/combat/PureStatusHolder.h"
#include "battle/combat/StatusOwner.h"

// Both bases declare the same add, remove and replace methods, so one override serves a call
// through either of them, and both end in the same inner holder. GetHolder still gives null from
// StatusOwner until a derived class overrides it.
class StatusHolder : public StatusOwner, public IStatusHolder {
 public:
  using StatusCategory = Common::StatusCategory;

  // Gives -1, the StatusOwner default, unless a derived class overrides it.
  int32_t Get_ID() const override { return StatusOwner::Get_ID(); }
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
  // Protects against nothing by default. It also cuts off the StatusOwner version, which would ask
  // GetHolder.
  bool CheckStatusProtection(int32_t, SkillParameters&) override { return false; }

  // Reached from the inner holder through the callback below, and virtual so that a derived class
  // can react.
  virtual void OnStatusEvent(Status&, int32_t) {}  // a status fires, or its time has run out

 private:
  // The callback captures this object's address, so a copied member would go on reporting to the
  // first object. While this line runs the derived part isn't built yet, and an event fired then
  // would reach the empty OnStatusEvent above.
  PureStatusHolder m_StatusHolder{[this](Status& s, int32_t code) { OnStatusEvent(s, code); }, *this};
};
