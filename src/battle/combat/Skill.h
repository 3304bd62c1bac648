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

  std::optional<SkillResult> Execute(SkillParameters& hash);

  // Of skills that lie on tiles.
  virtual void OpenUp(TileNode&, bool) {}
  virtual void CloseUp(bool) {}
  virtual void Unexecute(Unit&) {}

  int32_t id() const;
  Common::SkillType type{};
  std::vector<int32_t> affectedStatusID;  // what it creates

 protected:
  // What the kinds say.
  virtual IUnit* ExtractOwner(const SkillParameters& hash) const;
  virtual std::optional<SkillResult> Run(SkillParameters&) { return std::nullopt; }
  // Whether the row's condition holds, before it is inverted. Nothing when whom it asks about is missing,
  // which fails in any case.
  virtual std::optional<bool> SubExecute(const SkillDSData&, const SkillParameters&) { return true; }
  virtual void RecordDSData(Ptr<SkillDSData> row);
  virtual std::vector<Ref<StatusOwner>> GetStatusTarget(const SkillDSData& row, IUnit* specificUnit);
  virtual bool CheckUnitValid(const SkillDSData& row, IUnit& u, const StartAttackResult* attackResult,
                              int32_t bonusRate);

  // What they are made of.
  bool LoopExecute(const SkillParameters& hash);  // the whole chain
  SkillResult GetResult(IUnit* specificUnit);     // null: for those whom the last row names
  std::optional<SkillResult> ResultIfValid(const SkillParameters& hash, IUnit* specificUnit);
  static bool CheckWeaponValid(const SkillDSData& row, const Weapon* w);
  static bool CheckWeaponsValid(const SkillDSData& row, const IUnit& u);  // all that it has
  int32_t ExtractBonusRate(const SkillParameters& hash) const;
  std::vector<IUnit*> GetTargets(int32_t target, IUnit* targetUnit) const;  // a Common::SkillTarget

  IUnit* owner = nullptr;  // for whom it runs; only while it does
  List<SkillDSData> srcDatas;
};

// A unit's or weapon's skills by type, in the order of its sheet.
using SkillMap = engine::OrderedMap<Common::SkillType, List<Skill>>;
