#include "battle/combat/StatusOwner.h"

void StatusOwner::RefreshStatusBonus() {}
void StatusOwner::AddStatus(Common::StatusCategory, IStatusOwner&, const BattleStatusRecord&) {}
void StatusOwner::AddStatus(Common::StatusCategory, IStatusOwner&, Ptr<Status>) {}
void StatusOwner::AddStatus(Common::StatusCategory, IStatusOwner&, int32_t, int32_t, const std::string&,
                            const std::string&, const std::string&) {}
void StatusOwner::AddStatus(Common::StatusCategory, IStatusOwner&, Ptr<StatusDSData>, int32_t,
                            const std::string&, const std::string&, const std::string&) {}
void StatusOwner::RemoveStatus(Ptr<Status>, bool) {}
void StatusOwner::RemoveStatus(Common::StatusCategory, int32_t, bool) {}
void StatusOwner::RemoveStatus(IStatusOwner&, int32_t, bool) {}
void StatusOwner::RemoveStatus(Common::StatusCategory, IStatusOwner&, int32_t, bool) {}
void StatusOwner::RemoveStatus(Common::StatusCategory, bool) {}
bool StatusOwner::ReplaceStatus(const Status&, const StatusList&) { return false; }
bool StatusOwner::CheckStatusProtection(int32_t, SkillParameters&) { return false; }
