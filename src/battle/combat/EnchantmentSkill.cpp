/*
 * Lays a skill on the tiles around a unit and remembers who received its statuses. OpenUp and
 * CloseUp put it on the tiles and take it off, and Run applies it to the target it is given.
 * GetStatusTarget notes the receivers in ownerList, where Unexecute later finds whose statuses to
 * remove.
 */
#include "battle/combat/EnchantmentSkill.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "wire/master/skills.h"

#include <algorithm>

using Common::SkillTarget;

void EnchantmentSkill::Init(Ptr<SkillDSData> row, Common::SkillType st) {
  Skill::Init(std::move(row), st);
  BattleEvent::unitDestroyEvent.add(this, &EnchantmentSkill::OnUnitDestroyEvent);
}

void EnchantmentSkill::RecordDSData(Ptr<SkillDSData> row) {
  maxRange = std::max(maxRange, row->CondMaxRange);
  // A near target sets the range to 2, whatever was recorded before; a later row can still widen
  // it.
  if (row->ConditionTarget == SkillTarget::Near_Friend || row->ConditionTarget == SkillTarget::Near_Enemy)
    maxRange = 2;
  // The row is moved away here, so it has to be read before.
  Skill::RecordDSData(std::move(row));
}

void EnchantmentSkill::OpenUp(TileNode& node, bool statusCreate) {
  // Lifts the skill off its old tiles first, since range remembers only one place.
  if (!range.empty()) CloseUp(true);
  range = node.GetNeighbours(maxRange);
  for (TileNode* tile : range) tile->AddEnchantment(*this, statusCreate);
}

void EnchantmentSkill::CloseUp(bool statusRemove) {
  for (TileNode* tile : range) tile->RemoveEnchantment(*this, statusRemove);
  range.clear();
  // Cleared last, because Unexecute finds receivers only through this list and a tile may still
  // need it while it lets go.
  ownerList.clear();
}

IUnit* EnchantmentSkill::ExtractOwner(const SkillParameters&) const { return carrier.get(); }

std::optional<SkillResult> EnchantmentSkill::Run(SkillParameters& hash) {
  if (!hash.target) return std::nullopt;
  return ResultIfValid(hash, hash.target);
}

// Relies on Run having checked that there is a target.
std::optional<bool> EnchantmentSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  return CheckUnitValid(row, *hash.target, nullptr, ExtractBonusRate(hash)) &&
         CheckWeaponsValid(row, *hash.target);
}

bool EnchantmentSkill::CheckUnitValid(const SkillDSData& row, IUnit& u, const StartAttackResult*,
                                      int32_t bonusRate) {
  const int32_t target = row.ConditionTarget;
  const bool isForFriends = target == SkillTarget::Near_Friend || target == SkillTarget::All_Friend;
  const bool isForEnemies = target == SkillTarget::Near_Enemy || target == SkillTarget::All_Enemy;
  // On the owner's side a skill for enemies is refused, on the other side one for friends. Without
  // an owner, or with another kind of target, side does not matter.
  if (owner && (owner->Get_side() == u.Get_side() ? isForEnemies : isForFriends)) return false;
  return Skill::CheckUnitValid(row, u, nullptr, bonusRate);
}

std::vector<Ref<StatusOwner>> EnchantmentSkill::GetStatusTarget(const SkillDSData& row, IUnit* specificUnit) {
  auto receivers = Skill::GetStatusTarget(row, specificUnit);
  ownerList.insert(ownerList.end(), receivers.begin(), receivers.end());
  return receivers;
}

void EnchantmentSkill::Unexecute(Unit& tgt) {
  for (const auto& owner : forget(tgt))
    for (const int32_t id : affectedStatusID)
      owner->RemoveStatus(Common::StatusCategory::Enchantment, *owner, id, false);
}

// The statuses are not removed one by one here, as the unit itself is going.
void EnchantmentSkill::OnUnitDestroyEvent(Unit& u) { forget(u); }

std::vector<Ref<StatusOwner>> EnchantmentSkill::forget(Unit& u) {
  // Those that stay are moved to the front in their order. Receivers that no longer exist fall out
  // too, and are then struck from the answer, so Unexecute can use each entry unchecked.
  const auto theirs = std::stable_partition(ownerList.begin(), ownerList.end(), [&](const auto& owner) {
    return owner && owner->GetHolder() != &u;
  });
  std::vector<Ref<StatusOwner>> gone(theirs, ownerList.end());
  ownerList.erase(theirs, ownerList.end());
  std::erase(gone, nullptr);
  return gone;
}
