/*
 * Answers questions about the unit's pilot from pilotData, giving 0 or an empty text when there is
 * no pilot, so that callers need no check of their own.
 */
#include "robots/rules/UnitInfo.h"

#include "wire/master/pilots.h"

namespace {
// The text getters return references, so their fallback has to outlive the call; a temporary would
// dangle.
const std::string none;
}

Ptr<UnitInfo> UnitInfo::Create(const BattleUnitData&) { return nullptr; }

void UnitInfo::Setup(Ptr<StatusBonus>) {}
void UnitInfo::UpdateRealValue() {}

Ptr<UnitInfo> UnitInfo::Clone() const { return make<UnitInfo>(*this); }
UnitInfo& UnitInfo::SetupBoundsAsWeapon(Unit&, Weapon&) { return *this; }

void UnitInfo::RecordSkill(int32_t, Common::SkillOwnerType, const std::string&) {}
int32_t UnitInfo::GetRobotGroupID(const std::vector<Ptr<RobotPartsDSData>>&) { return 0; }

int32_t UnitInfo::pilotID() const { return pilotData ? pilotData->ID : 0; }
// The group is the row's KeyID, not its ID.
int32_t UnitInfo::pilotGroupID() const { return pilotData ? pilotData->KeyID : 0; }
const std::string& UnitInfo::pilotName() const { return pilotData ? pilotData->Name : none; }
int32_t UnitInfo::pilotRace() const { return pilotData ? pilotData->Race : 0; }
int32_t UnitInfo::pilotNation() const { return pilotData ? pilotData->Country : 0; }
int32_t UnitInfo::pilotSex() const { return pilotData ? pilotData->Sex : 0; }
int32_t UnitInfo::pilotRare() const { return pilotData ? pilotData->Rare : 0; }
// The reference points into the pilot's row and is good only while that row lives.
const std::string& UnitInfo::battleVoice() const { return pilotData ? pilotData->BattleVoice : none; }
const std::string& UnitInfo::CVID() const { return pilotData ? pilotData->CVID : none; }
