/*
 * Runs a status from creation to its end. Create makes it, and Setup gives it an owner, its stacks
 * and its time; the held form also subscribes it to the battle event that its row's Time names. A
 * handler first fires the effect through the delegate, then counts the time down and reports when
 * it runs out. The stack count, the causers and the values scaled by the stacks must change
 * together. Clone, Subtract and Add carry changes between a copy and the original.
 */
#include "battle/combat/Status.h"

#include "battle/combat/FightManager.h"
#include "battle/combat/IStatusOwner.h"
#include "battle/combat/statusFields.h"
#include "battle/flow/BattleCommon.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleTimeTypeAnalyseReport.h"
#include "battle/units/Unit.h"
#include "core/Debug.h"

#include <algorithm>

using Common::StatusForm;
using Common::StatusTime;

namespace {

int32_t sizeOf(const List<StatusCauser>& causers) { return static_cast<int32_t>(causers.size()); }

// Makes new causer objects, because Stack can overwrite one in place and must not reach the status
// that was copied.
List<StatusCauser> copies(const List<StatusCauser>& causers) {
  List<StatusCauser> made;
  for (const auto& c : causers)
    made.push_back(make<StatusCauser>({.type = c->type, .name = c->name, .reason = c->reason}));
  return made;
}

}  // namespace

Ptr<Status> Status::Create(Ptr<StatusDSData> data) {
  static int32_t autoImplementUID = 0;
  Ptr<Status> made = std::make_shared<Status>();
  made->UID = autoImplementUID++;
  made->srcData = std::move(data);
  return made;
}

// The stack count stays 0 until Setup, so IsCompleted is true for a status that has not been set
// up.
Ptr<Status> Status::Create(Ptr<StatusDSData> data, int32_t cType, const std::string& cName,
                           const std::string& cReason, const std::string& fromskillid) {
  Ptr<Status> made = Create(std::move(data));
  made->causers.push_back(make<StatusCauser>({cType, cName, cReason, fromskillid}));
  return made;
}

// Shares the UID, row, owner and delegate, but subscribes to nothing. As the event handlers alone
// lead to the delegate, a clone stays silent until the held Setup.
Ptr<Status> Status::Clone(const Status& src) {
  Ptr<Status> made = std::make_shared<Status>();
  made->UID = src.UID;
  // The row must be set before Copy, which reads it to work out the values.
  made->srcData = src.srcData;
  made->category = src.category;
  made->owner = src.owner;
  made->onStatusEvent = src.onStatusEvent;
  made->Copy(src);
  made->checkStacks("Init");
  return made;
}

void Status::Copy(const Status& src) {
  stackCount = src.stackCount;
  timeValue = src.timeValue;
  causers = copies(src.causers);
  UpdateValue();
}

// Belongs after Setup, which would replace the remaining time with the row's full time.
void Status::ProcessSavedData(const BattleStatusRecord& savedData) {
  stackCount = savedData.stackCount;
  timeValue = savedData.remainTime;
  causers = savedData.causers;
  checkStacks("ProcessSavedData");
  UpdateValue();
}

// Sets one stack whatever the causers are, so exactly one causer is expected. No event is
// followed.
void Status::Setup(IStatusOwner& o) { own(o, 1, "Setup"); }

void Status::Setup(Common::StatusCategory c, IStatusOwner& o, StatusEventDelegate callback) {
  onStatusEvent = std::move(callback);
  category = c;
  own(o, sizeOf(causers), "Setup 2");
  // Drops earlier subscriptions, so that a second Setup does not count each event twice. A row
  // with some other Time follows none of the three and does not count itself down.
  unfollow();
  if (Time() == StatusTime::Turn_Base) BattleEvent::turnEndedEvent.add(this, &Status::OnTurnEnded);
  if (Time() == StatusTime::Action_Base)
    BattleEvent::unitActionCompletedEvent.add(this, &Status::OnUnitActionCompleted);
  if (Time() == StatusTime::Fight_Many_Base)
    BattleEvent::unitAfterFightEvent.add(this, &Status::OnUnitAfterFight);
}

void Status::own(IStatusOwner& o, int32_t stacks, const char* operation) {
  owner = &o;
  stackCount = stacks;
  checkStacks(operation);
  UpdateValue();
  timeValue = srcData->TimeValue;
}

void Status::unfollow() {
  BattleEvent::turnEndedEvent.removeAll(this);
  BattleEvent::unitActionCompletedEvent.removeAll(this);
  BattleEvent::unitAfterFightEvent.removeAll(this);
}

// Other handles may still point here, so the status is emptied rather than left half alive. Its
// row is gone afterwards: the getters of the row and UpdateValue must not be called any more.
void Status::Cancel() {
  unfollow();
  onStatusEvent = nullptr;
  srcData = nullptr;
  owner = nullptr;
  stackCount = 0;
  causers.clear();
}

// Running out of time ends only the AddWithStack_DeduceTime form here. With 2 stacks and a time of
// 0 that form is completed, while another lasts until its stacks are gone.
bool Status::IsCompleted() const {
  return stackCount < 1 || (srcData && Form() == StatusForm::AddWithStack_DeduceTime && timeValue < 1);
}

void Status::checkStacks(const char* operation) const {
  if (sizeOf(causers) != stackCount)
    Debug::LogError(operation, " retStatus.causers.Count != retStatus.stackCount:", ID(), "|", causers.size(),
                    ",", stackCount, "|", Debug::callStack);
}

void Status::Stack(const StatusCauser& c) { Stack(c.type, c.name, c.reason, c.fromskillID); }

void Status::Stack(int32_t cType, const std::string& cName, const std::string& cReason,
                   const std::string& fromskillID) {
  // This form does not pile up: a new cause restarts the time and takes the place of the oldest
  // causer. The stacks stay as they are, so the values need no update.
  if (Form() == StatusForm::Continue) {
    timeValue = srcData->TimeValue;
    Debug::Log(owner->Get_ID(), "|status ", ID(), " reset:", timeValue);
    if (!causers.empty()) {
      StatusCauser& oldest = *causers.front();
      oldest.type = cType;
      oldest.name = cName;
      oldest.reason = cReason;
      return;
    }  // one that has lost its causer begins anew
  }
  // The remaining time is left alone here; a further stack does not prolong it.
  ++stackCount;
  Debug::Log(owner->Get_ID(), "|status ", ID(), " STACK UP:", stackCount, "|", Debug::callStack);
  causers.push_back(make<StatusCauser>({cType, cName, cReason, fromskillID}));
  checkStacks("Stack");
  UpdateValue();
}

// Forced, it drops all stacks; otherwise one, together with the oldest causer. At 0 the count
// stays 0.
void Status::Pop(bool isForce) {
  if (isForce) {
    stackCount = 0;
    causers.clear();
  } else {
    stackCount = std::max(0, stackCount - 1);
    if (!causers.empty()) causers.erase(causers.begin());
    checkStacks("Pop");
  }
  UpdateValue();
}

void Status::PopByCauser(int32_t pStatusCauserType) {
  // Each causer stands for one stack. With causer types 1, 2, 1 and a call for type 1, two go and
  // the count falls from 3 to 1.
  const size_t gone = erase_if(causers, [&](const auto& c) { return c->type == pStatusCauserType; });
  stackCount = std::max(0, stackCount - static_cast<int32_t>(gone));
  UpdateValue();
}

// Leaves what this status has beyond the other. With causers A, B, C against A, B, both pairs
// cancel out and C remains with one stack. The Continue form has no difference to take, so the
// whole clone is returned.
Ptr<Status> Status::Subtract(const Status& oth) const {
  Ptr<Status> rest = Clone(*this);
  if (Form() == StatusForm::Continue) return rest;
  List<StatusCauser>& left = rest->causers;
  int32_t unmatched = oth.stackCount;
  for (const auto& c : oth.causers) {
    const auto same = std::find_if(left.begin(), left.end(), [&](const auto& l) { return l->Equals(*c); });
    // A causer without an equal stays in the unmatched count and costs the oldest remaining one
    // below, which keeps causers and stacks in step. Against X, Y, the causers A, B, C would also
    // leave C.
    if (same == left.end()) continue;
    left.erase(same);
    --unmatched;
  }
  for (; unmatched > 0 && !left.empty(); --unmatched) left.erase(left.begin());
  rest->stackCount = stackCount - oth.stackCount;
  if (sizeOf(left) != rest->stackCount)
    Debug::LogError("Subtract retStatus.causers.Count != retStatus.stackCount:", ID(), "|", causers.size(),
                    ",", oth.causers.size(), ",", stackCount, ",", oth.stackCount, "|", Debug::callStack);
  return rest;
}

// Joins the causers and sums the stacks, 2 and 1 giving 3, with the time of this status. For the
// Continue form the other status itself is returned, not a copy, so its time and causer replace
// the old ones.
Ptr<Status> Status::Add(Ptr<Status> oth) const {
  if (Form() == StatusForm::Continue) return oth;
  Ptr<Status> sum = Clone(*this);
  sum->causers.insert(sum->causers.end(), oth->causers.begin(), oth->causers.end());
  sum->stackCount = stackCount + oth->stackCount;
  if (sizeOf(sum->causers) != sum->stackCount)
    Debug::LogError("Add retStatus.causers.Count != retStatus.stackCount:", ID(), "|", causers.size(), ",",
                    oth->causers.size(), ",", stackCount, ",", oth->stackCount, "|", Debug::callStack);
  return sum;
}

// Walks the table of fields, each pairing a value with its column. A column of 5 gives 15 at 3
// stacks and 0 at none. It must follow each change of the stack count and needs the row.
void Status::UpdateValue() {
  for (const StatusField& field : statusFields) this->*field.value = (*srcData).*field.column * stackCount;
}

// An event that is being raised still reaches a status that was cancelled meanwhile, and a callback may end
// the very status that calls it: its handlers hold it, and look again after each callback.
void Status::OnTurnEnded() {
  const auto held = shared_from_this();
  // The effect fires before the time goes down, so a status with 1 turn left still fires once
  // more.
  if (owner && owner->IsAvailable() && Execute()) UpdateTimeValue();
}

void Status::OnUnitActionCompleted(Unit& u) {
  const auto held = shared_from_this();
  // Execute comes before the log line, which reads the row and must not run once the callback has
  // cancelled the status.
  if (!counts(u) || !Execute()) return;
  Debug::Log("Status Action timeValue minus:", ID(), "|preVal:", timeValue);
  UpdateTimeValue();
}

void Status::OnUnitAfterFight(Unit& u) {
  const auto held = shared_from_this();
  if (!counts(u)) return;
  const Ref<FightManager> fights = FightManager::instance;
  // Fetched before the callback runs and held by its own pointer, so the report uses this step
  // even if the callback leads to another being cached.
  const Ptr<BattleStepData> step = fights ? fights->cachedBattleStepData() : nullptr;
  if (!Execute()) return;
  const auto report = BattleTimeTypeAnalyseReport::GetByBattleStepData(step.get(), u.uid + 1);
  if (BattleCommon::StatusFight_Many_BaseVerify(*this, report)) UpdateTimeValue();
}

// Compares the holder, not the owner: a status owned by something else still counts when this unit
// holds it.
bool Status::counts(Unit& u) const { return owner && owner->IsAvailable() && owner->GetHolder() == &u; }

void Status::tell(int32_t eventCode) {
  if (const auto callback = onStatusEvent) callback(*this, eventCode);  // a copy, as it may be cleared
}

bool Status::Execute() {
  tell(EVENT_EXCITED);
  return srcData != nullptr;
}

// A time of 2 falls to 1 in silence; the next step reaches 0 and reports. Ending the status is
// left to whoever receives that.
void Status::UpdateTimeValue() {
  if (--timeValue <= 0) tell(EVENT_COMPLETED);
}

// Stops at 0 and leaves the delegate alone, unlike UpdateTimeValue. The variants below apply it
// only to rows of the matching Time.
void Status::UpdateTimeValueOnly() { timeValue = std::max(timeValue - 1, 0); }
void Status::UpdateTimeValueOnlyByTurn() {
  if (Time() == StatusTime::Turn_Base) UpdateTimeValueOnly();
}
void Status::UpdateTimeValueOnlyByAction() {
  if (Time() == StatusTime::Action_Base) UpdateTimeValueOnly();
}
void Status::UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report) {
  if (Time() == StatusTime::Fight_Many_Base && BattleCommon::StatusFight_Many_BaseVerify(*this, report))
    UpdateTimeValueOnly();
}

// These getters read the row directly, so they need a status that has not been cancelled. Those
// that return text refer into the row and hold only as long as it lives.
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
