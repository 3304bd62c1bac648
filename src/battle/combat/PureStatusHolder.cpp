#include "battle/combat/PureStatusHolder.h"

#include "battle/combat/IStatusOwner.h"

int32_t PureStatusHolder::Get_ID() const { return OwnerPropGetter->Get_ID(); }
const List<Status>& PureStatusHolder::Get_statusList() { return statusList; }
void PureStatusHolder::AddStatus(StatusCategory, IStatusOwner&, const BattleStatusRecord&) {}
void PureStatusHolder::AddStatus(StatusCategory, IStatusOwner&, Ptr<Status>) {}
void PureStatusHolder::AddStatus(StatusCategory, IStatusOwner&, int32_t, int32_t, const std::string&,
                                 const std::string&, const std::string&) {}
void PureStatusHolder::AddStatus(StatusCategory, IStatusOwner&, Ptr<StatusDSData>, int32_t,
                                 const std::string&, const std::string&, const std::string&) {}
void PureStatusHolder::AddStatus(StatusCategory, Ptr<Status>) {}
void PureStatusHolder::RemoveStatus(StatusCategory, int32_t, bool) {}
void PureStatusHolder::RemoveStatus(IStatusOwner&, int32_t, bool) {}
void PureStatusHolder::RemoveStatus(StatusCategory, IStatusOwner&, int32_t, bool) {}
void PureStatusHolder::RemoveStatus(StatusCategory, bool) {}
void PureStatusHolder::RemoveStatus(Ptr<Status>, bool) {}
void PureStatusHolder::RemoveStatusByCauserType(int32_t) {}
bool PureStatusHolder::ReplaceStatus(const Status&, const StatusList&) { return false; }
void PureStatusHolder::UpdateStatusTimeValueOnlyByTurn() {}
void PureStatusHolder::UpdateStatusTimeValueOnlyByAction() {}
void PureStatusHolder::UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport&) {}
bool PureStatusHolder::CheckStatus(int32_t) const { return false; }
