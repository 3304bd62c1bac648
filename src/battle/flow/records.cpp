// What a quest battle keeps for its end: bonus goals, drops, who destroyed how many, every change of HP.
#include "assets/effects/EffectManager.h"
#include "battle/combat/FightResult.h"
#include "battle/combat/Status.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/effects/EffectItemDrop.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/quests.h"

using Goal = Common::BattleBonusType;

// A pilot quest, an unknown quest or one whose BonusRewardType is zero or less adds no goals.
// Otherwise up to three are added, in the order of the quest row.
void BattleMain::BonusInit(uint8_t questType, int32_t questID) {
  if (questType == Common::QuestType::Pilot) return;
  const auto store = DataManager::instance();
  const auto quest = store->GetQuestDataList().first(&QuestDSData::ID, questID);
  if (!quest || quest->BonusRewardType <= 0) return;
  const auto history = store->GetQuestHistoryList().first(&QuestHistory::questID, questID);
  // Bits 1, 2 and 3 belong to the first, second and third goal. Without a history row the flags
  // are 0, so no goal counts as completed earlier.
  const auto flags = static_cast<uint8_t>(history ? history->rewardFlag : 0);
  AddBonus(quest->WarResult1Type, quest->WarResult1Value, Common::IsBitSet(flags, 1));
  AddBonus(quest->WarResult2Type, quest->WarResult2Value, Common::IsBitSet(flags, 2));
  AddBonus(quest->WarResult3Type, quest->WarResult3Value, Common::IsBitSet(flags, 3));
}

// The phase in which a goal is judged follows from its place in the enumeration: everything from
// WithTargetWeapon to SpecificPilotNation is judged before the battle. An enumerator put between
// those two would be as well.
void BattleMain::AddBonus(int32_t bType, int32_t bValue, bool isCompleted) {
  const auto type = static_cast<Goal>(bType);
  if (type == Goal::None) return;
  bonus.push_back({.type = type,
                   .value = bValue,
                   .isCompleted = isCompleted,
                   .beforeBattle = type >= Goal::WithTargetWeapon && type <= Goal::SpecificPilotNation});
}

void BattleBase::UpdateBonusStatus(bool) {}

// Judges the goals of one phase and leaves the others as they are, so both phases need a call of
// their own.
void BattleMain::UpdateBonusStatus(bool beforeBattle) {
  for (BattleBonus& b : bonus)
    if (b.beforeBattle == beforeBattle) UpdateBonusStatus(b);
}

// The player's units with which the battle began, also those that it has lost since.
std::vector<Ref<Unit>> BattleMain::firstUnits() const {
  std::vector<Ref<Unit>> own;
  // Goes by the start rows and not by the map, because a unit that has retreated is no longer
  // found in unitMap but in retreatUnits. Rows that join after turn 1 don't count.
  for (const auto& row : unitDatas) {
    if (row->appear_turn > 1) continue;
    const Ref<Unit>* unit = unitMap.find(row->battleUnitID);
    if (!unit) unit = retreatUnits.find(row->battleUnitID);
    if (unit && *unit && (*unit)->owner == Common::Owner::Self) own.push_back(*unit);
  }
  return own;
}

// Unlike firstUnits, this takes only those who still live and stand in the map, so sums over it
// count a fallen or retreated unit as nothing.
std::vector<Ref<Unit>> BattleMain::ownUnits() const {
  std::vector<Ref<Unit>> own;
  for (const auto& [uid, unit] : unitMap)
    if (unit && !unit->IsDead() && unit->owner == Common::Owner::Self) own.push_back(unit);
  return own;
}

bool BattleMain::isMet(const BattleBonus& b) const {
  const int32_t value = b.value;
  const auto sumOfOwn = [this](auto amountOf) {
    // Summed in 64 bits, so that neither the sum nor the percentage made from it overflows.
    int64_t sum = 0;
    for (const auto& unit : ownUnits()) sum += amountOf(*unit);
    return sum;
  };
  const auto everyFirst = [this](auto holds) {
    const auto units = firstUnits();
    // With no units at all this is true, as std::all_of is for an empty range.
    return std::all_of(units.begin(), units.end(), [&](const auto& unit) { return holds(*unit); });
  };
  // One weapon that fails the test fails the whole goal, while a unit without weapons passes.
  const auto everyWeapon = [&](auto holds) {
    return everyFirst([&](const Unit& unit) {
      const auto& weapons = unit.GetWeapons();
      return std::all_of(weapons.begin(), weapons.end(), [&](const auto& w) { return holds(w->category()); });
    });
  };
  switch (b.type) {
    case Goal::TurnNum:
      return turnNum <= value;
    case Goal::DestroyNum:
      return destroyEnemyCount >= value;
    case Goal::RetreatNum:
      return static_cast<int32_t>(retreatUnits.size()) <= value;
    case Goal::TargetAlive:
      return getUnitCount(Common::BattlePfeCountKey::friendDestoryed) <= value;
    case Goal::TargetDestroy:  // the one whose fall ends the battle is still in the map
      return std::none_of(unitMap.begin(), unitMap.end(), [](const auto& entry) {
        return entry.second && !entry.second->IsDead() &&
               entry.second->unitType == Common::UnitType::EnemyBoss;
      });
    case Goal::MaxDamage:
      return highestDamage >= value;
    case Goal::DamageRecevice: {  // percent of the HP that they all had
      const int64_t had = initPlayerUnitTotalHP;
      // Compares products instead of dividing, so nothing is rounded and a total of zero does no
      // harm. With 2000 HP at first and a limit of 30, the right side is 60000: 1500 HP left gives
      // 50000 and meets the goal, 1300 left gives 70000 and does not.
      return (had - sumOfOwn([](const Unit& unit) { return unit.curHP; })) * 100 <= value * had;
    }
    case Goal::WithTargetWeapon:
      return everyWeapon([&](int32_t category) { return category == value; });
    case Goal::WithoutTargetWeapon:
      return everyWeapon([&](int32_t category) { return category != value; });
    case Goal::WithTargetRobot:
      return everyFirst([&](const Unit& unit) { return unit.unitInfo->category == value; });
    case Goal::WithoutTargetRobot:
      return everyFirst([&](const Unit& unit) { return unit.unitInfo->category != value; });
    case Goal::SpecificPilotRace:
      return everyFirst([&](const Unit& unit) { return unit.unitInfo->pilotRace() == value; });
    case Goal::SpecificPilotNation:
      return everyFirst([&](const Unit& unit) { return unit.unitInfo->pilotNation() == value; });
    case Goal::TotalCost:
      return sumOfOwn([](const Unit& unit) { return unit.unitInfo->cost; }) <= value;
    default:
      return false;
  }
}

// A type outside the known range keeps its flags. For DestroyNum only isValid is set here, and
// isValidThisBattle stays as it was.
void BattleMain::UpdateBonusStatus(BattleBonus& b) {
  if (b.type <= Goal::None || b.type > Goal::TotalCost) return;
  b.isValid = isMet(b);
  if (b.type != Goal::DestroyNum) b.isValidThisBattle = b.isValid;
}

// The type of the drop chooses the table in which its ID is looked up. A missing row or another
// type of reward gives 0.
int32_t BattleMain::GetDropItemRare(const DropItem& item) {
  const auto store = DataManager::instance();
  const auto rareOf = [&](const auto& row) { return row ? row->Rare : 0; };
  switch (static_cast<Common::RewardType>(item.dropItemType)) {
    case Common::RewardType::RobotPart:
      return rareOf(store->GetRobotPartDataList().first(&RobotPartsDSData::ID, item.dropItemID));
    case Common::RewardType::Pilot:
      return rareOf(store->GetPilotDataList().first(&PilotDSData::ID, item.dropItemID));
    case Common::RewardType::Weapon:
      return rareOf(store->GetWeaponDataList().first(&WeaponDSData::ID, item.dropItemID));
    default:
      return 0;
  }
}

void BattleMain::SetItemDropEffect(Unit& u, const DropItem& item) {
  const int32_t rare = GetDropItemRare(item);
  const auto& effects = Common::DropEffPrefabName;
  // Only the choice of the effect is clamped; the rarity itself is passed on unchanged. With four
  // effects, a rarity of 6 takes index 3 and one of -1 takes index 0.
  const auto kind = std::clamp<size_t>(static_cast<size_t>(std::max(rare, 0)), 0, effects.size() - 1);
  // Counted before the effect starts, since OnItemDropEffectFinished takes one off for each. Both
  // branches below must lead there, or the battle would wait for a drop that never ends.
  ++dropItemEffectCount;
  auto finished = whileAlive([this, rare] { OnItemDropEffectFinished(rare); });
  const Ref<Object> effect = EffectManager::Spawn(effects[kind], {0, 0, 0}, {1, 0, 0, 0}, nullptr);
  if (auto drop = effect ? effect->component<EffectItemDrop>() : nullptr)
    drop->Setup(u.object().position(), rare, [finished](int32_t) { finished(); });
  else
    DelayCall(0, finished);  // nobody waits for what cannot be shown
}

// The last drop to finish lets the battle go on, but only if it is waiting for that. Otherwise the
// count just falls to zero, and it never goes below.
void BattleMain::OnItemDropEffectFinished(int32_t isRare) {
  BattleEvent::FireItemDroppedEvent(isRare);
  dropItemEffectCount = std::max(0, dropItemEffectCount - 1);
  if (dropItemEffectCount == 0 && waitForNext) goOn();
}

void BattleBase::UpdateUnitDestroyRecord(Unit&) {}

// Counts for the unit that did the destroying, and only if it is the player's own and no
// supporter.
void BattleMain::UpdateUnitDestroyRecord(Unit& u) {
  if (u.side != Common::Side::Player || u.owner != Common::Owner::Self || u.isSupporter) return;
  auto held =
      std::find_if(mvpRecord.begin(), mvpRecord.end(), [&](const auto& r) { return r->unitUID == u.uid; });
  if (held != mvpRecord.end())
    ++(*held)->count;
  else
    mvpRecord.push_back(
        make<DestroyRecord>({.unitUID = u.uid, .pilotUID = u.unitInfo->pilotUID, .count = 1}));
  // Keeps the highest count in front. The sort is stable, so on a tie the one who stood ahead
  // stays ahead: with A at 2 and B rising from 1 to 2, A remains first until B reaches 3.
  std::stable_sort(mvpRecord.begin(), mvpRecord.end(),
                   [](const auto& a, const auto& b) { return a->count > b->count; });
}

void BattleBase::UpdateMaxDamage(int32_t newDamage) { highestDamage = std::max(highestDamage, newDamage); }

// unitHP must be the HP before the change, because the change is added to it here. With 300 of
// 1000 HP, a change of -450 is kept as it is, but curhp becomes 0.
void BattleMain::AddClientRecord(int32_t hpChange, int32_t unitID, int32_t unitHP, int32_t fullHP,
                                 int32_t reasonID) {
  clientRecordList->battleRecords.push_back(
      make<ClientBattleRecord>({.turn = static_cast<uint8_t>(turnNum),
                                .target = static_cast<uint8_t>(unitID),
                                .curhp = std::clamp(hpChange + unitHP, 0, std::max(fullHP, 0)),
                                .hpChange = hpChange,
                                .WID = reasonID}));
}

// Each fight can give two records, the attacker's blow and the answer to it. A side that has no
// result gets none. Healing is recorded as a gain and damage as a loss, with the weapon's ID as
// the reason, or 0 if there is no weapon.
void BattleMain::OnUnitAttack(Unit&, const List<FightResult>& frList) {
  const auto record = [this](const Ref<Unit>& by, const Ref<Unit>& on, const Ptr<AttackResult>& result) {
    if (!result || !by || !on) return;
    const Ref<Weapon> weapon = by->GetWeapon(result->weaponIndex);
    AddClientRecord(result->isHeal ? result->realDamage : -result->realDamage, on->uid, on->curHP,
                    on->unitInfo->baseHp, weapon ? weapon->wID : 0);
  };
  for (const auto& fight : frList) {
    record(fight->atk, fight->def, fight->atkResult);
    record(fight->def, fight->atk, fight->defResult);
  }
}

// The ID is negated so that a status can be told from a weapon, whose ID OnUnitAttack records in
// the same field as it is.
void BattleMain::OnUnitStatusAffect(Unit& u, Status& s, int32_t change) {
  AddClientRecord(change, u.uid, u.curHP, u.unitInfo->baseHp, -s.ID());
}
