/*
 * Keeps the statuses of a unit and its weapons in one list and tells them apart by owner and ID.
 * The AddStatus overloads lead either to more stacks on a held status or to the overload that
 * appends a new one. The RemoveStatus overloads look a status up and leave the work to the one
 * that takes a pointer. Whenever stacks come or go, the owner's bonus is added up again, so that
 * it matches the list.
 */
#include "battle/combat/PureStatusHolder.h"

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/StatusList.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecord.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/skills.h"

#include <algorithm>

namespace {

Ptr<StatusDSData> rowOf(int32_t statusID) {
  return DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
}

// Owners are compared by address, so a unit and its weapon can each hold the same ID. The owner is
// captured by reference and must outlive the returned condition.
auto same(const IStatusOwner& owner, int32_t statusID) {
  return [&owner, statusID](const Status& s) { return s.ID() == statusID && s.owner == &owner; };
}

// Text for the log: ID 12 with time value 3 and two stacks gives "12|tv:3|tsc:2".
std::string state(const char* before, const Status& s) {
  return before + std::to_string(s.ID()) + "|tv:" + std::to_string(s.timeValue) +
         "|tsc:" + std::to_string(s.stackCount);
}

}  // namespace

PureStatusHolder::~PureStatusHolder() {
  for (const auto& status : statusList) status->Cancel();
}

int32_t PureStatusHolder::Get_ID() const { return OwnerPropGetter->Get_ID(); }
const List<Status>& PureStatusHolder::Get_statusList() { return statusList; }

// The first match in order of arrival, or null, which RemoveStatus accepts.
template <class Condition>
Ptr<Status> PureStatusHolder::find(Condition condition) const {
  const auto held = std::find_if(statusList.begin(), statusList.end(),
                                 [&](const Ptr<Status>& status) { return condition(*status); });
  return held == statusList.end() ? nullptr : *held;
}

// A saved one. Nothing can match it: a battle is restored on empty holders.
void PureStatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner,
                                 const BattleStatusRecord& record) {
  auto row = rowOf(record.statusID);
  // A saved ID that has no row any more is skipped, and nothing is added for it.
  if (!row) return;
  const Ptr<Status> status = Status::Create(row);
  status->Setup(category, owner, OnStatusEvent);
  status->ProcessSavedData(record);
  AddStatus(category, status);
}

// One that a fight created.
void PureStatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<Status> status) {
  if (!status) return;
  // The category is not compared: the same ID on the same owner gains stacks even under another
  // one. Each causer is stacked singly, so three causers make three calls. The new object is not
  // kept, and no added event is fired on this path.
  if (const auto held = find(same(owner, status->ID()))) {
    for (const auto& causer : status->causers) held->Stack(*causer);
    owner.RefreshStatusBonus();
  } else {
    // Setup has to come first, because the overload called next reads the status's owner.
    status->Setup(category, owner, OnStatusEvent);
    AddStatus(category, status);
  }
}

void PureStatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID,
                                 int32_t causerType, const std::string& causerName,
                                 const std::string& causerReason, const std::string& fromskillid) {
  AddStatus(category, owner, rowOf(statusID), causerType, causerName, causerReason, fromskillid);
}

void PureStatusHolder::AddStatus(StatusCategory category, IStatusOwner& owner, Ptr<StatusDSData> statusData,
                                 int32_t causerType, const std::string& causerName,
                                 const std::string& causerReason, const std::string& fromskillid) {
  if (statusData)
    AddStatus(category, owner, Status::Create(statusData, causerType, causerName, causerReason, fromskillid));
}

// Appends without looking for a duplicate, so callers have to rule one out. The bonus is refreshed
// before the event, and listeners already see its new value.
void PureStatusHolder::AddStatus(StatusCategory category, Ptr<Status> status) {
  statusList.push_back(status);
  status->owner->RefreshStatusBonus();
  if (category == StatusCategory::Abnormal) BattleEvent::FireAbnormalStatusAddedEvent(*status->owner, status);
}

// The owner is not compared here, so the earliest match goes, whether the unit or a weapon owns
// it.
void PureStatusHolder::RemoveStatus(StatusCategory category, int32_t statusID, bool isForce) {
  RemoveStatus(find([&](const Status& s) { return s.ID() == statusID && s.category == category; }), isForce);
}
void PureStatusHolder::RemoveStatus(IStatusOwner& owner, int32_t statusID, bool isForce) {
  RemoveStatus(find(same(owner, statusID)), isForce);
}
void PureStatusHolder::RemoveStatus(StatusCategory category, IStatusOwner& owner, int32_t statusID,
                                    bool isForce) {
  const auto isIt = same(owner, statusID);
  RemoveStatus(find([&](const Status& s) { return s.category == category && isIt(s); }), isForce);
}
void PureStatusHolder::RemoveStatus(StatusCategory category, bool isForce) {
  // Walks a copy of the list, because RemoveStatus erases from the original and would break the
  // iteration.
  for (const auto& status : List(statusList))
    if (status->srcData && status->category == category) RemoveStatus(status, isForce);
}

// Without force, three stacks become two and the status stays in the list. Once it is completed it
// is erased and cancelled.
void PureStatusHolder::RemoveStatus(Ptr<Status> status, bool isForce) {
  if (!status || !status->owner) return;  // there is none, or it has been removed meanwhile
  Debug::Log(Get_ID(), "|RemoveStatus:", status->ID());
  status->Pop(isForce || status->IsCompleted());  // or its last stacks would be left in bonus and bar
  status->owner->RefreshStatusBonus();
  // Fired even when stacks remain, and before Cancel, while the owner can still be read.
  if (status->category == StatusCategory::Abnormal)
    BattleEvent::FireAbnormalStatusRemovedEvent(*status->owner, status);
  if (!status->IsCompleted()) return;
  erase(statusList, status);
  // The parameter is a copy of the pointer, so the status is still there after erase.
  status->Cancel();
}

void PureStatusHolder::RemoveStatusByCauserType(int32_t pStatusCauserType) {
  for (const auto& status : statusList) {
    const int32_t stacks = status->stackCount;
    status->PopByCauser(pStatusCauserType);
    // Only owners whose stack count really changed have their bonus added up again.
    if (status->stackCount != stacks) status->owner->RefreshStatusBonus();
  }
}

// Brings over only what the fight changed, not the copy's whole state, so that changes made to the
// held status in the meantime survive. In stacks: copied at 3, left at 2 by the fight and now held
// at 4, it ends at 4 + (2 - 3) = 3.
bool PureStatusHolder::ReplaceStatus(const Status& src, const StatusList& orgSrcList) {
  const auto isIt = same(*src.owner, src.ID());
  const auto held = find(isIt);
  const auto orig = std::find_if(orgSrcList.statusList.begin(), orgSrcList.statusList.end(),
                                 [&](const auto& status) { return isIt(*status); });
  // Without the original there is no difference to work out, and without a held status nothing to
  // apply it to.
  if (!held || orig == orgSrcList.statusList.end()) return false;
  // Handed to Log as a function that reads the held status by reference, so the second call shows
  // the state after the change.
  const auto states = [&] { return state("", *held) + state("|src:", src) + state("|ogstatus:", **orig); };
  Debug::Log(Get_ID(), "|preReplaceStatus:", states);
  // Copies into the held object instead of replacing it, so its place in the list and pointers to
  // it stay valid.
  held->Copy(*held->Add(src.Subtract(**orig)));
  Debug::Log(Get_ID(), "|postReplaceStatus:", states);
  held->owner->RefreshStatusBonus();
  return true;
}

// This and the next two only pass the call on, in list order; they neither refresh bonuses nor
// erase anything themselves.
void PureStatusHolder::UpdateStatusTimeValueOnlyByTurn() {
  for (const auto& status : statusList) status->UpdateTimeValueOnlyByTurn();
}
void PureStatusHolder::UpdateStatusTimeValueOnlyByAction() {
  for (const auto& status : statusList) status->UpdateTimeValueOnlyByAction();
}
void PureStatusHolder::UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report) {
  for (const auto& status : statusList) status->UpdateStatusTimeValueOnlyByFightBaseType(report);
}

// Asks for the ID alone, so a status that belongs to one of the weapons counts too.
bool PureStatusHolder::CheckStatus(int32_t statusID) const {
  return find([&](const Status& s) { return s.ID() == statusID; }) != nullptr;
}
