// Who keeps statuses: a battle unit, for itself and for all its weapons.
//
// It decides whether a new status becomes an entry or one more stack of one that is there, and takes stacks
// and statuses off again. Without force a removal takes one stack, with force the whole status.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <string>

class IStatusOwner;
class Status;
struct BattleStatusRecord;
struct BattleTimeTypeAnalyseReport;
struct SkillParameters;
struct StatusDSData;
struct StatusList;

class IStatusHolder {
 public:
  using StatusCategory = Common::StatusCategory;
  virtual ~IStatusHolder() = default;

  virtual int32_t Get_ID() const = 0;
  virtual const List<Status>& Get_statusList() = 0;  // in the order in which they came

  virtual void AddStatus(StatusCategory category, IStatusOwner& owner, const BattleStatusRecord& record) = 0;
  virtual void AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<Status> status) = 0;
  virtual void AddStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID, int32_t causerType,
                         const std::string& causerName, const std::string& causerReason,
                         const std::string& fromskillid) = 0;
  virtual void AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                         int32_t causerType, const std::string& causerName, const std::string& causerReason,
                         const std::string& fromskillid) = 0;
  virtual void AddStatus(StatusCategory category, Ptr<Status> status) = 0;  // one that is set up already

  virtual void RemoveStatus(StatusCategory category, int32_t statusID, bool isForce) = 0;
  virtual void RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce) = 0;
  virtual void RemoveStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID, bool isForce) = 0;
  virtual void RemoveStatus(StatusCategory category, bool isForce) = 0;  // all of that category
  virtual void RemoveStatus(Ptr<Status> status, bool isForce) = 0;
  virtual void RemoveStatusByCauserType(int32_t pStatusCauserType) = 0;

  // Carries what a fight did to a copy over to the held status; false when there is none.
  virtual bool ReplaceStatus(const Status& src, const StatusList& orgSrcList) = 0;

  virtual void UpdateStatusTimeValueOnlyByTurn() = 0;
  virtual void UpdateStatusTimeValueOnlyByAction() = 0;
  virtual void UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report) = 0;

  virtual bool CheckStatus(int32_t statusID) const = 0;
  virtual bool CheckStatusProtection(int32_t statusID, SkillParameters& hash) = 0;  // is it kept off?
};
