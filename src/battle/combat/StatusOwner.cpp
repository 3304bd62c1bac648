/*
 * Passes each request about statuses on to whatever GetHolder returns at that moment, and keeps no
 * status itself. Requests that change something go through holder(), which reports a missing
 * holder, so the callers only test for null. The question about protection asks GetHolder directly
 * and stays silent.
 */
#include "battle/combat/StatusOwner.h"

#include "battle/combat/IStatusHolder.h"
#include "core/Debug.h"

using Common::StatusCategory;

// Gets the whole owner and not just the m_PureStatusOwner member, so that methods overridden in a
// derived class can take part.
void StatusOwner::RefreshStatusBonus() { PureStatusOwner::refresh(*this); }

// The text names the operation in the log, and the digits at its end tell the overloads apart, so
// keep them different.
IStatusHolder* StatusOwner::holder(const char* operation) {
  IStatusHolder* found = GetHolder();
  if (!found) Debug::LogError(operation);
  return found;
}

void StatusOwner::AddStatus(StatusCategory category, IStatusOwner& owner, const BattleStatusRecord& record) {
  // The owner is passed on as given and need not be this object: a holder can keep statuses for
  // others. If GetHolder returned this very object, the call would come back here without end, so
  // a class that is its own holder has to override these methods, as StatusHolder does.
  if (auto* to = holder("AddStatus to a null holder4")) to->AddStatus(category, owner, record);
}
void StatusOwner::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<Status> status) {
  if (auto* to = holder("AddStatus to a null holder3")) to->AddStatus(category, owner, status);
}
void StatusOwner::AddStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID,
                            int32_t causerType, const std::string& causerName,
                            const std::string& causerReason, const std::string& fromskillid) {
  if (auto* to = holder("AddStatus to a null holder2"))
    to->AddStatus(category, owner, statusID, causerType, causerName, causerReason, fromskillid);
}
void StatusOwner::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                            int32_t causerType, const std::string& causerName,
                            const std::string& causerReason, const std::string& fromskillid) {
  if (auto* to = holder("AddStatus to a null holder1"))
    to->AddStatus(category, owner, statusData, causerType, causerName, causerReason, fromskillid);
}

void StatusOwner::RemoveStatus(Ptr<Status> s, bool isForce) {
  if (auto* from = holder("RemoveStatus from a null holder000")) from->RemoveStatus(s, isForce);
}
void StatusOwner::RemoveStatus(StatusCategory category, int32_t statusID, bool isForce) {
  if (auto* from = holder("RemoveStatus from a null holder0"))
    from->RemoveStatus(category, statusID, isForce);
}
void StatusOwner::RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce) {
  if (auto* from = holder("RemoveStatus from a null holder1")) from->RemoveStatus(owner, statusID, isForce);
}
void StatusOwner::RemoveStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID, bool isForce) {
  if (auto* from = holder("RemoveStatus from a null holder2"))
    from->RemoveStatus(category, owner, statusID, isForce);
}
void StatusOwner::RemoveStatus(StatusCategory category, bool isForce) {
  if (auto* from = holder("RemoveStatus from a null holder3")) from->RemoveStatus(category, isForce);
}

bool StatusOwner::ReplaceStatus(const Status& src, const StatusList& orgSrcList) {
  auto* in = holder("ReplaceStatus from a null holder");
  // False means either that there is no holder or that the holder itself said no; the caller can't
  // tell which.
  return in && in->ReplaceStatus(src, orgSrcList);
}

bool StatusOwner::CheckStatusProtection(int32_t statusID, SkillParameters& hash) {
  // Having no holder is an ordinary answer here: not protected, with no error logged. The
  // parameters go on by reference, so the holder can write to them.
  IStatusHolder* by = GetHolder();
  return by && by->CheckStatusProtection(statusID, hash);
}
