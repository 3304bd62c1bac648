// What a skill did: which statuses it creates, and whose they shall be.
//
// Whoever ran the skill hands them out. `forEachStatus` is that walk, the same in a fight, for a unit and for
// the whole battle; they differ in what they call a skill's causer and in where the status goes.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <array>
#include <string>
#include <vector>

class StatusOwner;

struct SkillResult {
  int32_t skillID = 0;
  std::string skillOwnerName, skillName;
  int32_t skillFrom = 0;                       // a Common::SkillForm
  int32_t effectType = 0;                      // a Common::SkillEffect; only Status_Create creates any
  std::vector<int32_t> effectValue;            // status ids
  std::vector<Ref<StatusOwner>> effectTarget;  // who gets them
  int32_t statusTarget = 0;                    // a Common::SkillTarget
  bool isProtected = false;                    // the answer of a protection skill

  bool createsStatus() const {
    return effectType == Common::SkillEffect::Status_Create && !effectValue.empty() && !effectTarget.empty();
  }
};

// The causer's type by the skill's form.
using SkillCausers = std::array<Common::StatusCauserType, 7>;
inline constexpr SkillCausers unitSkillCausers{
    Common::StatusCauserType::None,   Common::StatusCauserType::Pilot, Common::StatusCauserType::Robot,
    Common::StatusCauserType::Leader, Common::StatusCauserType::None,  Common::StatusCauserType::Weapon,
    Common::StatusCauserType::None};
inline constexpr SkillCausers battleSkillCausers{
    Common::StatusCauserType::None,   Common::StatusCauserType::Pilot, Common::StatusCauserType::Robot,
    Common::StatusCauserType::Leader, Common::StatusCauserType::None,  Common::StatusCauserType::None,
    Common::StatusCauserType::Battle};

// `starts(statusID)` says whether that status may be given at all; then `give(owner, statusID, causerType)`
// comes once for each owner that is still there. False for a result that creates none.
template <class Starts, class Give>
bool forEachStatus(const SkillResult& result, const SkillCausers& causers, Starts starts, Give give) {
  if (!result.createsStatus()) return false;
  const auto form = static_cast<size_t>(result.skillFrom);
  const auto causer = static_cast<int32_t>(form < causers.size() ? causers[form] : causers[0]);
  for (int32_t statusID : result.effectValue)
    if (starts(statusID))
      for (const Ref<StatusOwner>& owner : result.effectTarget)
        if (owner) give(*owner, statusID, causer);
  return true;
}
