/*
 * Passes each call on unchanged to the inner PureStatusHolder, which does the keeping. The
 * AddStatus overloads differ in how the status is given: as a record, a ready object, an id or its
 * data. Events come back from the inner holder through OnStatusEvent.
 */
#include "battle/combat/StatusHolder.h"

// Hands on a reference, not a copy, so code that adds or removes statuses while it walks the list
// should walk a copy of its own.
const List<Status>& StatusHolder::Get_statusList() { return m_StatusHolder.Get_statusList(); }
// This also replaces the StatusOwner version, which would ask GetHolder and, with its null
// default, drop the status.
void StatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, const BattleStatusRecord& record) {
  m_StatusHolder.AddStatus(category, owner, record);
}
void StatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<Status> status) {
  m_StatusHolder.AddStatus(category, owner, status);
}
// The last three strings have one type, so the compiler won't notice a swap: causer name, causer
// reason, then skill id.
void StatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID,
                             int32_t causerType, const std::string& causerName,
                             const std::string& causerReason, const std::string& fromskillid) {
  m_StatusHolder.AddStatus(category, owner, statusID, causerType, causerName, causerReason, fromskillid);
}
void StatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                             int32_t causerType, const std::string& causerName,
                             const std::string& causerReason, const std::string& fromskillid) {
  m_StatusHolder.AddStatus(category, owner, statusData, causerType, causerName, causerReason, fromskillid);
}
void StatusHolder::AddStatus(StatusCategory category, Ptr<Status> status) {
  m_StatusHolder.AddStatus(category, status);
}
void StatusHolder::RemoveStatus(StatusCategory category, int32_t statusID, bool isForce) {
  m_StatusHolder.RemoveStatus(category, statusID, isForce);
}
void StatusHolder::RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce) {
  m_StatusHolder.RemoveStatus(owner, statusID, isForce);
}
void StatusHolder::RemoveStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID,
                                bool isForce) {
  m_StatusHolder.RemoveStatus(category, owner, statusID, isForce);
}
// Mind the overloads: RemoveStatus(category, 5) compiles, but the 5 turns into isForce = true and
// this version runs, which knows no status id. To remove one status, pass all three arguments.
void StatusHolder::RemoveStatus(StatusCategory category, bool isForce) {
  m_StatusHolder.RemoveStatus(category, isForce);
}
void StatusHolder::RemoveStatus(Ptr<Status> status, bool isForce) {
  m_StatusHolder.RemoveStatus(status, isForce);
}
void StatusHolder::RemoveStatusByCauserType(int32_t pStatusCauserType) {
  m_StatusHolder.RemoveStatusByCauserType(pStatusCauserType);
}
bool StatusHolder::ReplaceStatus(const Status& src, const StatusList& orgSrcList) {
  return m_StatusHolder.ReplaceStatus(src, orgSrcList);
}
void StatusHolder::UpdateStatusTimeValueOnlyByTurn() { m_StatusHolder.UpdateStatusTimeValueOnlyByTurn(); }
void StatusHolder::UpdateStatusTimeValueOnlyByAction() { m_StatusHolder.UpdateStatusTimeValueOnlyByAction(); }
// The three time updates are separate entries and none calls another here, so the caller picks the
// one that fits the moment.
void StatusHolder::UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report) {
  m_StatusHolder.UpdateStatusTimeValueOnlyByFightBaseType(report);
}
bool StatusHolder::CheckStatus(int32_t statusID) const { return m_StatusHolder.CheckStatus(statusID); }
