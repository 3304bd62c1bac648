// A unit's life: it is set up, arrives, takes its turns, falls, and may rise again.
#include "battle/units/Unit.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/BattleRecord.h"
#include "battle/units/HumanoidUnit.h"
#include "battle/units/TurretUnit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/UnitHPBarManager.h"
#include "battle/view/hud/UnitIndicator.h"
#include "battle/view/hud/UnitStatusDisplayManager.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "engine/math/Random.h"
#include "engine/math/angles.h"
#include "engine/tween/motions.h"
#include "engine/view/Collider.h"
#include "robots/models/UnitModel.h"

COMPONENT(Unit, OnIdleCompleted, OnWeaponReady, OnWeaponFired, OnAttackCompleted, OnHurtCompleted,
          OnBlockCompleted, OnDodgeCompleted, OnDownCompleted)

using Common::Owner;

// The component goes onto the model's own object. An action type that is none of the three gives a
// plain Unit. Init() has to follow, as the sheet is still unset.
Unit& Unit::Create(int32_t actionType, UnitModel& model) {
  using Kind = Common::ActionType;
  Object& object = model.object();
  const Ref<Unit> made = actionType == Kind::Humanoid  ? object.add<HumanoidUnit>()
                         : actionType == Kind::Turret  ? object.add<TurretUnit>()
                         : actionType == Kind::Vehicle ? object.add<VehicleUnit>()
                                                       : object.add<Unit>();
  made->unitModel = &model;
  return *made;
}

void Unit::Init(bool replayMode, bool syncBattleMode, int32_t id, int64_t acID, Ptr<UnitInfo> info,
                Common::UnitType uType, Common::Side s, Common::Owner o, int32_t ai, int32_t hp,
                UnitEventDelegate onEvent) {
  isReplay = replayMode;
  isSyncBattle = syncBattleMode;
  uid = id;
  acctID = acID;
  unitInfo = std::move(info);
  unitInfo->Setup(Get_bonus());
  unitType = uType;
  unitCollider = component<engine::BoxCollider>();
  if (!unitCollider) unitCollider = object().add<engine::BoxCollider>();
  // The box is 1.5 high around a centre at 0.75, so it reaches from the object's origin up to 1.5.
  unitCollider->center = {0, 0.75f, 0};
  unitCollider->size = {0.75f, 1.5f, 0.75f};
  unitCollider->setEnabled(false);
  onUnitEvent = std::move(onEvent);
  owner = o;
  side = s;
  aiStyle = ai;
  unitAI = UnitAI::Create(*this, ai);
  hitPoints = hp;
  moveType = unitInfo->landform;
  SetupAnimator();
  UpdateSkills();
  PrepareAnims();
  indicator = UnitIndicator::Create(object(), *this);
  // Reset() draws the action speeds from the sheet and the uid and clears the plan of the AI, so
  // all three have to be set by now.
  Reset();

  // From now on, not from its arrival: a reinforcement has to know the setting when it joins.
  isOnAI = CanControl() && BattleBase::instance && BattleBase::instance->isAutoBattle;
  BattleEvent::battleAutoSwitchChangedEvent.add(this, &Unit::OnSwitchAuto);
}

void Unit::Setup() {
  ShowEngineEffect(false);
  SetupWeapon();
}

void Unit::ProcessSavedData(const BattleUnitRecord& savedData) {
  isLeader = savedData.isLeader;
  isSupporter = savedData.isSupport;
  hitPoints = savedData.curHP;
  // A saved slot without a weapon leaves the choice as it is. The weapons' own states are matched
  // by slot, and a surplus on either side is ignored.
  if (GetWeapon(savedData.curWeapon)) SelectWeapon(savedData.curWeapon, false);
  for (size_t i = 0; i < std::min(armedWeapons.size(), savedData.weapons.size()); ++i)
    armedWeapons[i]->ProcessSavedData(*savedData.weapons[i]);

  for (const auto& record : savedData.status) {
    // Enchantments come back from the tiles.
    const auto category = static_cast<Common::StatusCategory>(record->category);
    if (category == Common::StatusCategory::Enchantment) continue;
    // A record that names this unit is added with the unit itself, otherwise with the weapon it
    // names: unitID -1 and weaponID 7 lead to the weapon whose wID is 7. If neither fits, the
    // record is dropped.
    if (record->unitID != -1 && record->unitID == uid)
      AddStatus(category, *this, *record);
    else if (const Ref<Weapon> weapon = record->weaponID == -1 ? nullptr : armedWith(record->weaponID))
      AddStatus(category, *weapon, *record);
  }
  restoreSpeeds(savedData.speeds);
  isActed = savedData.isActed;
  // Without HP it counts as dead, even if the record doesn't say so.
  isDead = savedData.isDead || curHP < 1;
}

// They were drawn while it had the statuses of that time, and the next turn's order comes from them.
void Unit::restoreSpeeds(const std::vector<int32_t>& speeds) {
  // An empty list, or one longer than what was drawn, changes nothing. Otherwise entries go from
  // the front, where OnActed() takes them too: with 7_0, 7_1 and 7_2 drawn and two speeds saved,
  // 7_0 is erased and the others get the saved values.
  if (speeds.empty() || speeds.size() > actionsSpeed.size()) return;
  actionsSpeed.erase(actionsSpeed.begin(), actionsSpeed.end() - std::ssize(speeds));
  for (size_t i = 0; i < speeds.size(); ++i) actionsSpeed[i].Value = speeds[i];
}

Ref<Weapon> Unit::armedWith(int32_t weaponID) const {
  const auto found = std::find_if(armedWeapons.begin(), armedWeapons.end(),
                                  [&](const auto& weapon) { return weapon->wID == weaponID; });
  return found == armedWeapons.end() ? nullptr : *found;
}

// The sheets of all robots of a player bear his name. He tells his own apart by their pilots.
const std::string& Unit::shownName() const {
  const bool isOwn = owner == Owner::Self && !isSupporter && unitInfo->pilotID() > 0;
  return isOwn ? unitInfo->pilotName() : unitInfo->uName;
}
bool Unit::isAir() const { return unitInfo && unitInfo->landform == Common::Landform::Air; }
// In a replay or a synchronous battle this is false whoever owns the unit. Elsewhere the units of
// others act by themselves, the player's own only in auto mode.
bool Unit::isAI() const { return !isReplay && !isSyncBattle && (owner != Owner::Self || isOnAI); }
bool Unit::CanMove() const { return isActive && isSelected && CanControl(); }
bool Unit::CanControl() const { return owner == Owner::Self; }

void Unit::raise(int32_t eventCode) {
  if (onUnitEvent) onUnitEvent(*this, eventCode);
}

// Arrivals.

void Unit::Unavaible() {
  isAvailable = false;
  SetActive(false);
}

// A fresh start only runs the passive skills, as the bars come with Arrived(). A loaded unit is
// put on the field at once, without that step.
void Unit::StartUp(bool isLoad) {
  if (!isLoad) return ExecutePassiveSkills();
  isAvailable = true;
  createBars();
}

void Unit::createBars() {
  UnitHPBarManager::instance->CreateHPBar(*this);
  UnitStatusDisplayManager::instance->CreateStatusBar(*this);
}

void Unit::Arrive(bool isForce) { PlayArrive(false, isForce); }
void Unit::Reinforce(bool isForce) { PlayArrive(true, isForce); }

void Unit::PlayArrive(bool isReinforce, bool isForce) {
  UpdateAnimator();
  SetupWeapon();
  isAvailable = true;
  SetActive(true);
  // Forced, it is there at once, without effect or sound, and PlaceUnit() is not called. Otherwise
  // Arrived() waits for the 0.3 seconds of growing, and PlaceUnit() comes after it.
  if (isForce) return Arrived();
  ShowEngineEffect(false);
  SetArrivedEffect();
  object().setLocalScale({0.5f, 1, 0.5f});
  engine::scaleTo(&object(), {1, 1, 1}, {.seconds = 0.3f, .end = [this, isReinforce] {
                                           Arrived();
                                           BattleBase::instance->PlaceUnit(isReinforce);
                                         }});
  SoundManager::PlaySE(SoundDefine::SE_TELEPORT);
}

void Unit::Arrived() {
  createBars();
  ShowEngineEffect(false);  // which air units keep
  if (!isReplay && node) settle(*node);
}

// Turns.

void Unit::Prepare(bool isLoad) {
  if (!isLoad) UpdateWeaponTimeValueOnlyByTurn();
  CalcArea();  // of the weapons that are ready by now
  PlayIdleAnim();
}

void Unit::Activity() {
  if (BattleBase::instance->timeScaleIndex() == 0) PlayBattleVoice();
  isActive = true;
  origAngle = engine::toAngles(object().rotation());
  origPos = object().position();
  // UnitAI searches moveArea(), so the area must be new before the plan is made below.
  CalcMovementArea();
  CalcAttackArea(false);
  CalcValidTarget(false);
  BattleEvent::FireUnitActiveEvent(*this);
  if (isAI())
    unitAI->Prepare();
  else
    unitAI->Reset();  // a plan for its last action says nothing about this one
}

void Unit::Selected() {
  isSelected = true;
  PlayAnim("none");
  ShowActionDetail();
  BattleEvent::FireUnitSelectedEvent(*this);
  if (!isAI() || !isActive) return;
  // The plan is missing if the unit wasn't acting by itself when its action began: Activity() has
  // then only reset it.
  if (!unitAI->isPrepared) unitAI->Prepare();
  AIExecuteProject();
}

void Unit::Deselected() {
  isSelected = false;
  HideActionDetail();
  PlayIdleAnim();
  BattleEvent::FireUnitDeselectedEvent(*this);
}

void Unit::Reset() {
  isActed = isMoved = false;
  CalcActionSpeed(false);
  damageArea = targetArea = nullptr;
  displayPath.clear();
  Debug::Log("Unit Reset displayPath");
  ShowEngineEffect(false);
  if (unitAI) unitAI->Reset();
}

void Unit::OnActed(ActionType type) {
  // Indexed by ActionType, so the order has to follow that enum: idle is 2 and gives
  // EVENT_ACTION_COMPLETED.
  static constexpr int32_t events[] = {EVENT_ON_MOVE, EVENT_ON_ATTACK, EVENT_ACTION_COMPLETED,
                                       EVENT_RELEASED};
  if (type == ActionType::idle) {
    // Only idle uses up an action. Its entry goes before the event is raised, so a listener that
    // reads actionsSpeed finds just the actions still to come.
    isActive = false;
    if (!actionsSpeed.empty()) actionsSpeed.erase(actionsSpeed.begin());
  }
  raise(events[static_cast<size_t>(type)]);
}

// Each further action is slower: half the speed of the first, then a third.
void Unit::CalcActionSpeed(bool isResurrect) {
  // Luck shifts the base by up to 5 percent either way, and the result is cut to a whole number.
  // With operation 60, maneuvering 40 and luck 0.5 it is 102, and three actions get 102, 51 and
  // 34, or 200102, 200051 and 200034 after a resurrection.
  const float luck = engine::Random::game().range(-1.0f, 1.0f);
  const auto base = static_cast<int32_t>(static_cast<float>(unitInfo->operation + unitInfo->maneuvering) *
                                         (1 + 0.05f * luck));
  actionsSpeed.clear();
  for (int32_t i = 0; i < unitInfo->actionNum; ++i)
    actionsSpeed.emplace_back(std::to_string(uid) + "_" + std::to_string(i),
                              base / (i + 1) + (isResurrect ? RESURRECT_ACTION_SPEED_BONUS : 0));
}

void Unit::OnSpeedUp(int32_t value) {
  for (auto& [key, speed] : actionsSpeed) speed = std::max(1, speed - value);
  raise(EVENT_SPEED_UP);
}
void Unit::OnSlowDown(int32_t value) {
  for (auto& [key, speed] : actionsSpeed) speed += value;
  raise(EVENT_SLOW_DOWN);
}

// Its end, and its return.

void Unit::UnitRetreated() {
  FightManager::instance->UnitHurt(*this);
  UnitDead();
}

void Unit::UnitDead() {
  if (!isReplay) {
    if (node) leave(*node);
    RemoveStatus(Common::StatusCategory::Environment, true);
  }
  raise(EVENT_DEAD);
}

void Unit::Destoryed(bool needRemove) {
  if (node) node->UnLinkWith(*this);
  // curNode is left as it is, since tileToRise() starts from it. Without needRemove the object is
  // merely made inactive, so that Resurrect() can bring the unit back.
  node = nullptr;
  isAvailable = false;
  if (needRemove)
    object().destroy();
  else
    SetActive(false);
}

// Where it fell, or as close by as it can stand.
Ref<TileNode> Unit::tileToRise() const {
  const Ref<TileNode> fallen = curNode;
  if (!fallen || !fallen->unit || fallen->unit == this) return fallen;
  const MapNav& map = *MapNav::instance;
  // The range is the longer side of the map, 20 for 20 by 12 tiles. The first tile that passes
  // wins, so its closeness rests on the order in which GetNeighbours() lists them.
  for (TileNode* tile : fallen->GetNeighbours(std::max(map.nodesXCount, map.nodesYCount)))
    if (CanStandOn(tile)) return tile;
  return nullptr;
}

void Unit::Resurrect() {
  if (!isDead) return;
  const Ref<TileNode> tile = tileToRise();
  // With no tile it stays dead, and nothing has been changed yet.
  if (!tile) return;
  isDead = isActed = false;
  isAvailable = true;
  SetActive(true);
  hitPoints = unitInfo->baseHp;
  // Old statuses go before it is linked to a tile, so that this can't remove what the tile gives
  // it.
  RemoveNegativeState();
  RemoveStatus(Common::StatusCategory::Enchantment, true);
  tile->UnitDeployed(*this);
  LinkWith(tile, true, false);
  // The weapons are restored before Prepare(), which takes the areas from the ready ones.
  for (const auto& weapon : armedWeapons) weapon->Restore();
  CalcActionSpeed(true);
  Prepare(false);
  createBars();  // it has none if it lay there already when its battle was taken up
  SetIndicatorEnable(true);
  ShowEngineEffect(false);
  BattleEvent::FireUnitResurrectEvent(*this);
}

void Unit::DelayCall(float delay, std::function<void()> call) {
  HelpDelayer::Instance()->SafeDelayDo(this, delay, std::move(call));
}
