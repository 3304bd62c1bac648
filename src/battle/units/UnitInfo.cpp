#include "battle/units/UnitInfo.h"

#include "battle/combat/StatusBonus.h"
#include "battle/combat/StatusList.h"
#include "battle/units/Weapon.h"
#include "battle/units/WeaponInfo.h"
#include "battle/units/unitSkills.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "rules/formulas.h"
#include "wire/battle/battle.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"

#include <algorithm>

namespace {

const std::string none;

// A pilot's stat: its value at level 1, its growth, and the growth type's percentage.
struct PilotStat {
  int32_t UnitInfo::*value;
  int32_t PilotDSData::*base, PilotDSData::*growth;
  int32_t PilotGrowDS::*percent;
};
using Pilot = PilotDSData;
using Growth = PilotGrowDS;
constexpr PilotStat pilotStats[] = {
    {&UnitInfo::baseMelee, &Pilot::Melee, &Pilot::MeleeUP, &Growth::MeleeUpPer},
    {&UnitInfo::baseShoot, &Pilot::Shoot, &Pilot::ShootUP, &Growth::ShootUpPer},
    {&UnitInfo::baseCon, &Pilot::CON, &Pilot::CONUP, &Growth::CONUpPer},
    {&UnitInfo::baseDex, &Pilot::DEX, &Pilot::DEXUP, &Growth::DEXUpPer},
    {&UnitInfo::baseLuk, &Pilot::LUK, &Pilot::LUKUP, &Growth::LUKUpPer},
    {&UnitInfo::baseMp, &Pilot::MP, &Pilot::MPUP, &Growth::MPUpPer}};

// A value of the machine. An enemy's comes from its own row; a robot's is the sum over its parts and what its
// weapons or its pilot add. Without a growth it is the same at every level.
struct MachineStat {
  int32_t UnitInfo::*value;
  int32_t EnemyDSData::*enemyBase, EnemyDSData::*enemyGrowth;
  int32_t RobotPartsDSData::*partBase, RobotPartsDSData::*partGrowth;
  int32_t UnitInfo::*added;
};
using Enemy = EnemyDSData;
using Part = RobotPartsDSData;
constexpr MachineStat machineStats[] = {
    {&UnitInfo::baseHp, &Enemy::HP, &Enemy::HPUP, &Part::HP, &Part::HPUP, &UnitInfo::weaponHP},
    {&UnitInfo::baseHEDef, &Enemy::HEDEF, &Enemy::HEDEFUP, &Part::HEDEF, &Part::HEDEFUP,
     &UnitInfo::weaponHEDef},
    {&UnitInfo::baseCSDef, &Enemy::CSDEF, &Enemy::CSDEFUP, &Part::CSDEF, &Part::CSDEFUP,
     &UnitInfo::weaponCSDef},
    {&UnitInfo::baseAPDef, &Enemy::APDEF, &Enemy::APDEFUP, &Part::APDEF, &Part::APDEFUP,
     &UnitInfo::weaponAPDef},
    {&UnitInfo::baseManeuvering, &Enemy::Maneuvering, &Enemy::ManeuveringUP, &Part::Maneuvering,
     &Part::ManeuveringUP, &UnitInfo::weaponManeuvering},
    {&UnitInfo::baseOperation, &Enemy::Operation, &Enemy::OperationUP, &Part::Operation, &Part::OperationUP,
     &UnitInfo::weaponOperation},
    {&UnitInfo::cost, &Enemy::Cost, nullptr, &Part::Cost, nullptr, &UnitInfo::cost},
    {&UnitInfo::baseMove, &Enemy::Move, nullptr, &Part::Move, nullptr, &UnitInfo::weaponMove},
    {&UnitInfo::baseWeigth, nullptr, nullptr, &Part::WeaponLoad, nullptr, nullptr}};

template <class Row>
int32_t atLevel(const Row& row, int32_t Row::*base, int32_t Row::*growth, int32_t level) {
  return base ? Common::levelValuePartsWeapon(row.*base, growth ? row.*growth : 0, level) : 0;
}

// What each level of a live value adds to: a percentage of the base.
struct LiveStat {
  int32_t UnitInfo::*live, UnitInfo::*base;
  int32_t StatusBonus::*percent;
};
constexpr LiveStat liveStats[] = {
    {&UnitInfo::melee, &UnitInfo::baseMelee, &StatusBonus::pilotMelee},
    {&UnitInfo::shoot, &UnitInfo::baseShoot, &StatusBonus::pilotShoot},
    {&UnitInfo::con, &UnitInfo::baseCon, &StatusBonus::pilotCON},
    {&UnitInfo::dex, &UnitInfo::baseDex, &StatusBonus::pilotDEX},
    {&UnitInfo::luk, &UnitInfo::baseLuk, &StatusBonus::pilotLUK},
    {&UnitInfo::mp, &UnitInfo::baseMp, &StatusBonus::pilotMP},
    {&UnitInfo::heDef, &UnitInfo::baseHEDef, &StatusBonus::robotHEDef},
    {&UnitInfo::csDef, &UnitInfo::baseCSDef, &StatusBonus::robotCSDef},
    {&UnitInfo::apDef, &UnitInfo::baseAPDef, &StatusBonus::robotAPDef},
    {&UnitInfo::maneuvering, &UnitInfo::baseManeuvering, &StatusBonus::robotManeuvering},
    {&UnitInfo::operation, &UnitInfo::baseOperation, &StatusBonus::robotOperation}};

// Puts a sheet together from the start data of its unit.
class SheetMaker {
 public:
  explicit SheetMaker(const BattleUnitData& unit) : unit_(unit) {}

  bool isRobot() const {
    return unit_.enemyType == Common::UnitType::Team1 || unit_.enemyType == Common::UnitType::Team2;
  }

  Ptr<UnitInfo> make() {
    sheet_.uid = unit_.battleUnitID;
    sheet_.AIData = store_->GetAIDataList().first(&AiDSData::ID, unit_.AI_type);
    if (!(isRobot() ? findRobot() : findEnemy())) return nullptr;
    sheet_.pilotLevel = unit_.pilot_LV;
    sheet_.pilotGrownType = unit_.growType;
    sheet_.groupName = sheet_.uppearData->GroupName;

    addWeapons();
    setPilotStats();
    setMachineStats();
    recordSkills(sheet_, unit_);
    sheet_.baseHp = unit_.robotMaxHP;
    sheet_.hp = unit_.robotStartHP;
    return engine::make<UnitInfo>(std::move(sheet_));
  }

 private:
  bool findRobot() {
    if (!findParts() || !findPilot()) return false;
    sheet_.pilotUID = unit_.pilotUID;
    sheet_.pilotReinNum = unit_.pilotReinNum;
    sheet_.uName = unit_.nickName;
    sheet_.uppearLevel = unit_.robotPlace1_LV;
    sheet_.lowerLevel = unit_.robotPlace2_LV;
    sheet_.handLevel = unit_.robotPlace3_LV;
    sheet_.backpackLevel = unit_.robotPlace4_LV;
    sheet_.actionType = static_cast<int32_t>(Common::ActionType::Humanoid);
    return true;
  }

  bool findEnemy() {
    const auto enemy = store_->GetEnemyDataList().first(&EnemyDSData::ID, unit_.enemyID);
    if (!enemy) {
      Debug::LogError("enemyDSData == null : enemyID = ", unit_.enemyID);
      return false;
    }
    sheet_.enemyDSData = enemy;
    sheet_.actionType = enemy->ActionType;
    if (!findPilot() || !findParts()) return false;
    sheet_.uName = enemy->Name;
    sheet_.damageLimit = enemy->MaxDamage;
    sheet_.bossLimit = enemy->BossEffect;
    sheet_.item = unit_.dropItem;
    sheet_.uppearLevel = sheet_.handLevel = sheet_.lowerLevel = sheet_.backpackLevel = unit_.robotPlace1_LV;
    return true;
  }

  bool findPilot() {
    sheet_.pilotData = store_->GetPilotDataList().first(&PilotDSData::ID, unit_.pilot_ID);
    if (!sheet_.pilotData) Debug::LogError("pilotData == null : pilotID = ", unit_.pilot_ID);
    return sheet_.pilotData != nullptr;
  }

  Ptr<RobotPartsDSData> part(int32_t id) {
    auto row = store_->GetRobotPartDataList().first(&RobotPartsDSData::ID, id);
    if (!row) Debug::LogError("Cannot find robot part ds data! ID = ", id);
    return row;
  }

  // Whatever is no humanoid has a body alone.
  bool findParts() {
    const bool hasAll = isRobot() || sheet_.actionType == Common::ActionType::Humanoid;
    const int32_t body = unit_.robotPlace1_ID, lower = unit_.robotPlace2_ID, arms = unit_.robotPlace3_ID,
                  backpack = unit_.robotPlace4_ID;
    if ((sheet_.uppearData = part(body)) &&
        (!hasAll || ((sheet_.handData = part(arms)) && (sheet_.lowerData = part(lower)) &&
                     (sheet_.backpackData = part(backpack)))))
      return true;
    if (hasAll)
      Debug::LogError("no parts Data:", body, "|", arms, "|", lower, "|", backpack, "|");
    else
      Debug::LogError("no parts Data:", body);
    return false;
  }

  // Who has no weapon but additional parts gets the first one of all besides.
  void addWeapons() {
    addWeapon(0, unit_.weapon1ID_ID, unit_.weapon1ID_LV);
    addWeapon(1, unit_.weapon2ID_ID, unit_.weapon2ID_LV);
    addWeapon(2, unit_.weapon3ID_ID, unit_.weapon3ID_LV);
    for (const auto& weapon : sheet_.weaponInfos)
      if (weapon->additionalPartID() == 0) return;
    addWeapon(sheet_.weaponInfos.size(), 1, 1);
  }

  void addWeapon(size_t index, int32_t id, int32_t level) {
    const auto weapon = id == 0 ? nullptr : WeaponInfo::Create(static_cast<int32_t>(index), id, level);
    if (!weapon) return;
    const auto& skills = unit_.weaponsSpecialSkills;
    if (index < skills.size() && skills[index]) weapon->addSpSkills(skills[index]->Items);
    sheet_.weaponHP += weapon->baseHP;
    sheet_.weaponMove += weapon->baseMove;
    sheet_.weaponHEDef += weapon->baseHEDef;
    sheet_.weaponCSDef += weapon->baseCSDef;
    sheet_.weaponAPDef += weapon->baseAPDef;
    sheet_.weaponManeuvering += weapon->baseManeuvering;
    sheet_.weaponOperation += weapon->baseOperation;
    sheet_.weaponInfos.push_back(weapon);
  }

  void setPilotStats() {
    const auto growth = store_->GetPilotGrowDSList().first(&PilotGrowDS::GrowID, sheet_.pilotGrownType);
    const PilotDSData& pilot = *sheet_.pilotData;
    for (const PilotStat& stat : pilotStats)
      sheet_.*stat.value = Common::levelValue(pilot.*stat.base, pilot.*stat.growth, sheet_.pilotLevel,
                                              growth ? (*growth).*stat.percent : 100, sheet_.pilotReinNum);
  }

  void setMachineStats() {
    if (const auto& enemy = sheet_.enemyDSData) {
      for (const MachineStat& stat : machineStats)
        sheet_.*stat.value = atLevel(*enemy, stat.enemyBase, stat.enemyGrowth, sheet_.uppearLevel);
      sheet_.nation = enemy->Country;
      sheet_.landform = enemy->Landform;
      sheet_.category = enemy->Type;
      return;
    }
    const std::vector parts{sheet_.uppearData, sheet_.lowerData, sheet_.handData, sheet_.backpackData};
    const int32_t levels[] = {sheet_.uppearLevel, sheet_.lowerLevel, sheet_.handLevel, sheet_.backpackLevel};
    sheet_.cost = sheet_.pilotData->Cost - sheet_.pilotReinNum;
    for (const MachineStat& stat : machineStats) {
      int32_t sum = stat.added ? sheet_.*stat.added : 0;
      for (size_t i = 0; i < parts.size(); ++i)
        sum += atLevel(*parts[i], stat.partBase, stat.partGrowth, levels[i]);
      sheet_.*stat.value = sum;
    }
    const auto agree = [&](int32_t RobotPartsDSData::*field) {
      return std::all_of(parts.begin(), parts.end(),
                         [&](const auto& row) { return (*row).*field == (*parts[0]).*field; });
    };
    sheet_.nation = agree(&Part::Country) ? parts[0]->Country : 0;
    sheet_.landform =
        agree(&Part::Landform) ? parts[0]->Landform : static_cast<int32_t>(Common::Landform::Normal);
    sheet_.category = Common::GetRobotCategory(sheet_.baseWeigth);
    sheet_.RobotGroupID = UnitInfo::GetRobotGroupID(parts);
  }

  const BattleUnitData& unit_;
  const Ref<DataManager> store_ = DataManager::instance();
  UnitInfo sheet_;
};

}  // namespace

Ptr<UnitInfo> UnitInfo::Create(const BattleUnitData& unit) {
  SheetMaker maker(unit);
  auto sheet = maker.make();
  if (!sheet)
    Debug::LogError(maker.isRobot() ? " 111UnitInfo Create null " : " UnitInfo Create null ",
                    unit.battleUnitID);
  return sheet;
}

void UnitInfo::Setup(Ptr<StatusBonus> newBonus) {
  bonus = std::move(newBonus);
  UpdateRealValue();
}

void UnitInfo::UpdateRealValue() {
  if (!bonus) return;
  for (const LiveStat& stat : liveStats)
    this->*stat.live = this->*stat.base * ((*bonus).*stat.percent + 100) / 100;
  move = baseMove + bonus->robotMove;
}

Ptr<UnitInfo> UnitInfo::Clone() const {
  auto copy = make<UnitInfo>(*this);
  for (auto& weapon : copy->weaponInfos) weapon = engine::copyOf(weapon);
  return copy;
}

UnitInfo& UnitInfo::SetupBoundsAsWeapon(Unit& u, Weapon& w) {
  StatusList statuses;
  statuses.AddStatusList(u, &w);
  Setup(statuses.statusBonus);
  return *this;
}

int32_t UnitInfo::GetRobotGroupID(const std::vector<Ptr<RobotPartsDSData>>& parts) {
  for (const auto& part : parts)
    if (part->GroupID != parts[0]->GroupID) return 0;
  return parts.empty() ? 0 : parts[0]->GroupID;
}

int32_t UnitInfo::pilotID() const { return pilotData ? pilotData->ID : 0; }
int32_t UnitInfo::pilotGroupID() const { return pilotData ? pilotData->KeyID : 0; }
const std::string& UnitInfo::pilotName() const { return pilotData ? pilotData->Name : none; }
int32_t UnitInfo::pilotRace() const { return pilotData ? pilotData->Race : 0; }
int32_t UnitInfo::pilotNation() const { return pilotData ? pilotData->Country : 0; }
int32_t UnitInfo::pilotSex() const { return pilotData ? pilotData->Sex : 0; }
int32_t UnitInfo::pilotRare() const { return pilotData ? pilotData->Rare : 0; }
const std::string& UnitInfo::battleVoice() const { return pilotData ? pilotData->BattleVoice : none; }
const std::string& UnitInfo::CVID() const { return pilotData ? pilotData->CVID : none; }
