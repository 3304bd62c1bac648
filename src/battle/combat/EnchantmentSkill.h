// A skill that lies on the tiles around the unit that carries it, and works on each unit that stands there.
#pragma once

#include "battle/combat/Skill.h"

class EnchantmentSkill : public Skill, public engine::Tracked {
 public:
  void Init(Ptr<SkillDSData> row, Common::SkillType st) override;
  void OpenUp(TileNode& node, bool statusCreate) override;
  void CloseUp(bool statusRemove) override;
  void Unexecute(Unit& tgt) override;  // takes back what that unit got

  Ref<Unit> carrier;  // set by the unit that has the skill

 protected:
  IUnit* ExtractOwner(const SkillParameters&) const override;
  std::optional<SkillResult> Run(SkillParameters& hash) override;
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
  void RecordDSData(Ptr<SkillDSData> row) override;
  std::vector<Ref<StatusOwner>> GetStatusTarget(const SkillDSData& row, IUnit* specificUnit) override;
  bool CheckUnitValid(const SkillDSData& row, IUnit& u, const StartAttackResult* attackResult,
                      int32_t bonusRate) override;

 private:
  void OnUnitDestroyEvent(Unit& u);
  std::vector<Ref<StatusOwner>> forget(Unit& u);

  int32_t maxRange = 0;
  std::vector<Ref<StatusOwner>> ownerList;  // who has its statuses now
  std::vector<TileNode*> range;             // where it lies
};
