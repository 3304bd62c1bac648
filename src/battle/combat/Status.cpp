#include "battle/combat/Status.h"

#include "wire/master/skills.h"

Ptr<Status> Status::Create(Ptr<StatusDSData>, int32_t, const std::string&, const std::string&,
                           const std::string&) {
  return std::make_shared<Status>();
}
Ptr<Status> Status::Create(Ptr<StatusDSData>) { return std::make_shared<Status>(); }
Ptr<Status> Status::Clone(const Status&) { return std::make_shared<Status>(); }
void Status::Copy(const Status&) {}
void Status::ProcessSavedData(const BattleStatusRecord&) {}

void Status::Setup(IStatusOwner&) {}
void Status::Setup(Common::StatusCategory, IStatusOwner&, StatusEventDelegate) {}
void Status::Cancel() {}
bool Status::IsCompleted() const { return false; }

void Status::Stack(const StatusCauser&) {}
void Status::Stack(int32_t, const std::string&, const std::string&, const std::string&) {}
void Status::Pop(bool) {}
void Status::PopByCauser(int32_t) {}
Ptr<Status> Status::Subtract(const Status&) const { return std::make_shared<Status>(); }
Ptr<Status> Status::Add(const Status&) const { return std::make_shared<Status>(); }
void Status::UpdateValue() {}

void Status::UpdateTimeValueOnlyByTurn() {}
void Status::UpdateTimeValueOnlyByAction() {}
void Status::UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport&) {}

int32_t Status::ID() const { return srcData->ID; }
int32_t Status::Type() const { return srcData->Type; }
int32_t Status::Form() const { return srcData->Form; }
int32_t Status::Time() const { return srcData->Time; }
int32_t Status::TimeType() const { return srcData->TimeType; }
int32_t Status::TimeTypeBattle() const { return srcData->TimeTypeBattle; }
int32_t Status::TimeTypeHeal() const { return srcData->TimeTypeHeal; }
int32_t Status::DisplayIcon() const { return srcData->DisplayEffect; }
const std::string& Status::LandID() const { return srcData->LandID; }
const std::string& Status::LandMoveConsume() const { return srcData->LandMoveConsume; }
const std::string& Status::Icon() const { return srcData->IconID; }
const std::string& Status::Name() const { return srcData->Name; }
const std::string& Status::Description() const { return srcData->Description; }
