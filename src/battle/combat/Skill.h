// A rule of the master data: when its conditions hold, it creates statuses on units or weapons.
//
// Its rows form a chain, joined by and and or. The kinds decide whom a row's condition looks at, and when
// they answer at all; this class has what they share, and is itself the kind that does nothing.
#pragma once

#include "battle/combat/SkillParameters.h"
#include "battle/combat/SkillResult.h"
#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/core/OrderedMap.h"

#include <optional>
#include <vector>

class IUnit;
class TileNode;
class Unit;
class Weapon;
struct SkillDSData;

class Skill {
 public:
  static Ptr<Skill> Create(Common::SkillType st, Ptr<SkillDSData> row);
  virtual ~Skill() = default;
  virtual void Init(Ptr<SkillDSData> row, Common::SkillType st);

  virtual std::optional<SkillResult> Execute(SkillParameters& hash);

  // Of skills that lie on tiles.
  virtual void OpenUp(TileNode& node, bool statusCreate);
  virtual void CloseUp(bool statusRemove);
  virtual void Unexecute(Unit& tgt);

  int32_t id() const;
  Common::SkillType type{};
  std::vector<int32_t> affectedStatusID;  // what it creates

 protected:
  virtual bool LoopExecute(SkillParameters& hash);  // the whole chain
  virtual bool SubExecute(const SkillDSData& row, SkillParameters& hash);
  virtual void RecordDSData(Ptr<SkillDSData> row);
  virtual SkillResult GetResult(IUnit* specificUnit, Ref<Weapon> specificWeapon);
  virtual bool CheckUnitValid(const SkillDSData& row, IUnit& u, const StartAttackResult* attackResult,
                              int32_t bonusRate);
  virtual std::vector<Ref<StatusOwner>> GetStatusTarget(const SkillDSData& row, IUnit* specificUnit);

  IUnit* owner = nullptr;  // only while it runs
  List<SkillDSData> srcDatas;
};

// A unit's or weapon's skills by type, in the order of its sheet.
using SkillMap = engine::OrderedMap<Common::SkillType, List<Skill>>;
