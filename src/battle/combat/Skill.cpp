#include "battle/combat/Skill.h"

#include "wire/master/skills.h"

Ptr<Skill> Skill::Create(Common::SkillType st, Ptr<SkillDSData> row) {
  Ptr<Skill> made = std::make_shared<Skill>();
  made->Init(std::move(row), st);
  return made;
}
void Skill::Init(Ptr<SkillDSData> row, Common::SkillType st) {
  type = st;
  RecordDSData(std::move(row));
}

std::optional<SkillResult> Skill::Execute(SkillParameters&) { return std::nullopt; }

void Skill::OpenUp(TileNode&, bool) {}
void Skill::CloseUp(bool) {}
void Skill::Unexecute(Unit&) {}

int32_t Skill::id() const { return srcDatas.at(0)->ID; }

bool Skill::LoopExecute(SkillParameters&) { return false; }
bool Skill::SubExecute(const SkillDSData&, SkillParameters&) { return false; }
void Skill::RecordDSData(Ptr<SkillDSData> row) { srcDatas.push_back(std::move(row)); }
SkillResult Skill::GetResult(IUnit*, Ref<Weapon>) { return {}; }
bool Skill::CheckUnitValid(const SkillDSData&, IUnit&, const StartAttackResult*, int32_t) { return false; }
std::vector<Ref<StatusOwner>> Skill::GetStatusTarget(const SkillDSData&, IUnit*) { return {}; }
