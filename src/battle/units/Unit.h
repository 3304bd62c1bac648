// One robot with its pilot on the battle's map.
//
// It reports all that it does through one callback with an event code. A unit has two tiles: the committed
// one is where it stands for the battle, the tentative one is where it is during its action; they differ
// until the action is confirmed or taken back. How it is animated, and how it plays an attack, is the
// business of the kinds derived from it. The component stands on the object of its model.
#pragma once

#include "battle/combat/AttackResult.h"
#include "battle/combat/Skill.h"
#include "battle/combat/StatusHolder.h"
#include "battle/units/HitTaking.h"
#include "battle/units/IUnit.h"
#include "battle/units/Walk.h"
#include "core/containers/Pair.h"
#include "core/enumerations.h"
#include "engine/animation/Clip.h"
#include "engine/core/OrderedMap.h"
#include "engine/math/vector.h"

#include <functional>
#include <string>
#include <vector>

class UnitAI;
class UnitIndicator;
class UnitModel;
struct BattleUnitRecord;
struct DamageArea;
struct StartAttackResult;
struct StatusDSData;

namespace engine {
class Animator;
class BoxCollider;
}  // namespace engine

class Unit : public StatusHolder, public IUnit {
 public:
  static constexpr int32_t EVENT_ACTION_COMPLETED = 1;
  static constexpr int32_t EVENT_ON_MOVE = 2;
  static constexpr int32_t EVENT_ON_ATTACK = 3;
  static constexpr int32_t EVENT_MOVED = 4;
  static constexpr int32_t EVENT_RELEASED = 5;  // the player has let it go without an action
  static constexpr int32_t EVENT_SPEED_UP = 6;
  static constexpr int32_t EVENT_SLOW_DOWN = 7;
  static constexpr int32_t EVENT_DESTROY = 8;  // its HP are gone
  static constexpr int32_t EVENT_DEAD = 9;     // it has gone down and leaves the map
  static constexpr int32_t EVENT_START_MOVE = 10;
  static constexpr int32_t EVENT_POST_ACTION_COMPLETED = 11;
  static constexpr int32_t EVENT_POST_FIGHT_COMPLETED = 12;
  using UnitEventDelegate = std::function<void(Unit& unit, int32_t eventCode)>;

  static constexpr int32_t RESURRECT_ACTION_SPEED_BONUS = 200000;
  static constexpr float MOVE_SE_FADE_TIME = 0.35f;

  enum class ActionType : int32_t { move, attack, idle, release };  // how a step of an action ended
  enum class AniEvents : int32_t { None, WeaponReady, WeaponFired, ActionComplete };

  // Set-up, in this order.
  static Unit& Create(int32_t actionType, UnitModel& model);  // a Common::ActionType
  void Init(bool replayMode, bool syncBattleMode, int32_t id, int64_t acID, Ptr<UnitInfo> info,
            Common::UnitType uType, Common::Side s, Common::Owner o, int32_t ai, int32_t hp,
            UnitEventDelegate onEvent);
  Ref<Weapon> EquipWeapon(int32_t index);  // null when the sheet has none there
  void Setup();                            // takes its first weapon in hand
  void ProcessSavedData(const BattleUnitRecord& savedData);
  void Unavaible();  // hidden, until it arrives
  void Arrive(bool isForce);
  void Reinforce(bool isForce);
  void Arrived();
  void StartUp(bool isLoad);

  // Who it is.
  int32_t uid = 0;
  int64_t acctID = 0;
  Common::Owner owner{};
  Common::Side side{};
  Common::UnitType unitType{};
  Ptr<UnitInfo> unitInfo;
  Ref<UnitModel> unitModel;
  int32_t aiStyle = 0;
  bool isLeader = false;
  bool isSupporter = false;  // lent by another player
  bool isReplay = false, isSyncBattle = false;
  const std::string& shownName() const;  // on its cards
  std::string Get_name() const override { return shownName(); }
  int32_t moveType = 1;  // a Common::Landform
  bool isAir() const;
  bool isAI() const;  // acts by itself

  // Its state.
  const int32_t& curHP = hitPoints;  // nobody but the unit changes it: see UpdateHP
  bool isActed = false;              // in this turn
  bool isMoved = false;              // its two tiles differ
  bool isAvailable = true;           // on the field
  bool isActive = false;             // has the turn
  bool isSelected = false;
  bool isDead = false;
  bool IsActivity() const { return isActive; }
  bool IsMoving() const { return walk.isUnderWay(); }
  bool IsDead() const { return isDead; }
  virtual bool CanMove() const;
  virtual bool CanControl() const;  // the player's own

  // Turns.
  virtual void Prepare(bool isLoad);  // for a turn; on loading its weapons have cooled down for it already
  virtual void Activity();
  virtual void Selected();
  virtual void Deselected();
  virtual void Reset();
  void OnActed(ActionType type);
  std::vector<Pair<std::string, int32_t>> actionsSpeed;  // key and speed of each action left in this turn
  void CalcActionSpeed(bool isResurrect);
  void OnSpeedUp(int32_t value);
  void OnSlowDown(int32_t value);

  // Tiles, areas and moves.
  Ref<TileNode> node;     // committed; none when it is not on the map
  Ref<TileNode> curNode;  // tentative
  void LinkWith(Ref<TileNode> n, bool setPos, bool isLoadGame);
  bool CanStandOn(Ref<TileNode> targetNode) const;
  std::vector<Ref<Unit>> GetUnits(bool isFriend) const;  // close by
  const std::vector<TileNode*>& moveArea() const { return validLocation; }
  virtual void CalcMovementArea();
  static inline int32_t MovementAreaTrace = -1;  // for developers: whose area's size is logged
  void CalcArea();
  void CalcAttackArea(bool force);
  void CalcValidTarget(bool force);
  int32_t GetLandformConsume(int32_t landformID) const;
  void MoveToTarget(Ref<TileNode> tgt, bool force);
  void MoveTo(TileNode& goal, bool ignoreCost);
  std::vector<int32_t> GetMovePath() const;  // tile indexes, the committed one first
  void goAtOnce(TileNode& goal);             // as if it had walked there
  void commitTile();                         // it ends its action there, also where it has stood before
  void foreseeGround(StatusList& copies);    // does to copies of its statuses what that will do to them
  void ConfirmAction();
  void CancelAction();
  void ReleaseAction();
  bool FaceToTarget(const TileNode& n, const TileNode& t, std::function<void()> callback, bool force);
  void RotateToDirection(int32_t direction);  // quarter turns
  void RotateToDirection(float x, float y, float z);

  // What the map shows of it.
  void ShowActionDetail();
  void HideActionDetail();
  void ShowDamageArea(Ptr<DamageArea> da);
  void HideDamageArea();
  void ShowNodeAttackArea(int32_t iWeapon);
  void HideNodeAttackArea(int32_t iWeapon);
  void ShowTargets();
  void ShowTargets(const TileNode& n, int32_t iWeapon);
  void HideTargets();
  void ShowMovePath();
  void HideMovePath();
  void PrintAttackArea(const std::string& tag) const;  // logs the range that is shown

  // Weapons.
  int32_t equipIndex = 0;  // -1: none chosen
  Ref<Weapon> GetWeapon(int32_t index) const;
  Ref<Weapon> GetWeaponByID(int32_t id) const;
  int32_t GetWeaponIndex(int32_t id) const;  // of one that is ready, else -1
  void SelectWeapon(int32_t index, bool isActive);
  void SelectWeaponByID(int32_t wID, bool isActive);
  virtual void SetWeaponEnable(bool b);

  // Its side of a fight.
  bool CanTakeAction(Ref<Unit> u);
  void TakeAction(Ref<Unit> tgt);
  bool IsInDamageArea(const Unit& tgtUnit);
  Ptr<DamageArea> GetDamageArea(const Unit& tgtUnit);  // null when it is out of reach
  void ConfirmAttack();
  void SetupAttack(int32_t weapon);
  void SetupAttack(int32_t weapon, Unit& tgt);
  virtual void PerpareFight(TileNode& tgtNode);
  virtual void StartAttack(TileNode& tgtNode, const std::vector<Ref<Unit>>& targetList);
  virtual void AttackEnded(const StartAttackResult& atkResult);
  void StartDefend(bool isDodge);
  void DoHurt(const AttackResult& result, int32_t fireIndex);
  void DoUltimateHurt(const AttackResult& result);
  void DoHeal(const AttackResult& result, int32_t fireIndex);
  void takeAtOnce(const AttackResult& result);  // all of it, without being seen
  virtual void DefendEnded(const StartAttackResult& atkResult);
  bool HasTakenAll() const { return attackOnIt.hasTakenAll(); }
  void ActionComplete(const StartAttackResult* atkResult);  // null after a move or a wait
  void UpdateHP(int32_t change);
  void UpdateHPP(int32_t change) { UpdateHP(change); }  // by battles whose course is recorded
  void ShowNum(int32_t realDamage, bool isMiss, bool isCri, bool isHeal, bool final);
  Ref<Unit> targetUnit;
  AniEvents waitingEvent{};

  // Called by the clips of its model.
  void OnIdleCompleted();
  void OnWeaponReady();
  void OnWeaponFired(int32_t param);
  void OnAttackCompleted();
  void OnHurtCompleted();
  void OnBlockCompleted();
  void OnDodgeCompleted();
  void OnDownCompleted();

  // Its end, and its return. It falls when its HP are gone. Once it lies there, EVENT_DEAD lets the battle
  // take it off the field, which nobody else does: see Roster.
  void UnitRetreated();
  void UnitDead();
  void Destoryed(bool needRemove);  // by the battle, as it does so
  void Resurrect();

  // Skills and statuses.
  const List<Skill>& GetSkills(Common::SkillType skillType) const;  // empty when it has none
  bool HasSkills(Common::SkillType skillType) const { return !GetSkills(skillType).empty(); }
  Ptr<Skill> GetSkill(int32_t skillID);
  std::vector<SkillResult> ExecuteSkills(Common::SkillType skillType, SkillParameters& hash);
  void ExecutePassiveSkills();
  void ExecuteLeaderSkills();
  void ExecuteLandformSkills();
  void ExecutePostActionSkills(const StartAttackResult* atkResult, Ref<Unit> target,
                               Ref<Weapon> targetWeapon);
  void ExecuteCommonPostFightSkills(const StartAttackResult* atkResult, Ref<Unit> target,
                                    Ref<Weapon> targetWeapon);
  void OpenUpEnchantmentSkills(TileNode& n, bool statusCreate);
  void CloseUpEnchantmentSkills(bool statusRemove);
  void ExecuteEnchantmentSkill(Skill& skill);
  void UnexecuteEnchantmentSkill(Skill& skill);
  void AddAbnormalStatus(int32_t statusID, int32_t causerType, const std::string& causerName,
                         const std::string& causerReason, const std::string& fromskill);
  void UpdateWeaponTimeValueOnlyByTurn();
  // Makes `skillLauncher` the one for whom a skill runs, and whoever that was its target.
  static void SetTargetAccordingToUnit(IUnit& skillLauncher, SkillParameters& hash);
  using StatusHolder::RemoveStatus;
  void RemoveStatus(Ptr<Status> status, bool isForce) override;
  void RefreshStatusBonus() override;
  bool CheckStatusProtection(int32_t statusID, SkillParameters& hash) override;
  void OnStatusEvent(Status& s, int32_t code) override;

  // Acting by itself.
  bool isOnAI = false;  // the player's, in auto mode
  void AIExecuteProject();
  void MakeDecisionByAI();  // of a synchronous battle, which sends it to the server
  void ClearAIDecision();
  void AIChangeWeaponToDefence();  // while it attacks nobody
  void OnSwitchAuto(bool isAutoOn);

  // How it is seen and heard.
  virtual void SetupAnimator();
  virtual void UpdateAnimator();
  virtual void UpdateAnimatorByWeaponChange(const std::string& atkAnimID, const std::string& idleAnimID);
  virtual void PrepareAnims();
  virtual void PlayAnim(const std::string& nextKey);
  virtual void PlayIdleAnim(const std::string& forceAnimKey = {});  // empty: whichever it likes
  virtual void PlayHurt();
  virtual void PlayDodge();
  virtual void PlayDown();
  virtual void PlayBlock();
  float getAnimateLength(const std::string& OVERRIDEName) const;  // seconds
  void SetActive(bool b);
  void SetIndicatorEnable(bool b);
  void EnableUnitCollider(bool isEnable);
  void ShowEngineEffect(bool isShow);
  void ShowShadow(bool isShow);
  std::vector<Ref<Object>> GetModelParts() const;
  void DelayCall(float delay, std::function<void()> call);
  void onStep() override;

  // As status owner and holder, and as IUnit.
  int32_t Get_ID() const override { return uid; }
  bool IsAvailable() const override { return isAvailable; }
  IStatusHolder* GetHolder() override { return this; }
  bool CheckStatus(int32_t statusID) const override { return StatusHolder::CheckStatus(statusID); }
  IUnit* GetHolderD() override { return this; }
  std::vector<Ref<Unit>> GetNearEnemys() const override { return GetUnits(false); }
  std::vector<Ref<Unit>> GetNearFriends() const override { return GetUnits(true); }
  const std::vector<Ref<Weapon>>& GetWeapons() const override { return armedWeapons; }
  Ref<Weapon> GetCurWeapon() override;
  Ptr<UnitInfo> Get_unitInfo() const override { return unitInfo; }
  Ref<TileNode> GetCurentNode() const override { return curNode; }
  Common::Side Get_side() const override { return side; }
  int32_t Get_curHP() const override { return curHP; }
  bool Get_isMoved() const override { return isMoved; }
  Ref<StatusOwner> Get_StatusOwner() override { return this; }

 protected:
  void raise(int32_t eventCode);
  UnitEventDelegate onUnitEvent;
  int32_t hitPoints = 0;

  // Its life.
  void PlayArrive(bool isReinforce, bool isForce);
  void createBars();
  Ref<TileNode> tileToRise() const;

  // Tiles. While it walks, it gets nothing from any tile, and gives nothing to those around it.
  void leave(TileNode& tile);
  void settle(TileNode& tile);
  void setOff();
  void arriveAt(TileNode& tile);
  void faceAsAfter(const Walk::Way& way);
  void placeAtTile();
  void determineIsMoved() { isMoved = curNode != node; }

  // Moves.
  bool setOut(Walk::Way way);  // false when it stands and stays
  virtual void StartMoving();
  void Move(bool isTurned);
  void endStep();
  void Teleport();
  void appearAtGoal();
  virtual void OnMoveCompleted();
  void stopWalking();
  void breakOffStep();
  std::vector<TileNode*> validLocation;  // where it can go in this action
  Walk walk;
  Ref<TileNode> destination;        // as the player chose it
  int32_t moveSELayer = -1;         // of the sound that goes with it
  engine::Vec3 origAngle, origPos;  // when its action began

  // What the map shows of it.
  void ShowMovementArea();
  void HideMovementArea();
  void ShowAttackArea(int32_t iWeapon);
  void HideAttackArea();
  void HideAttackAreaInfo();
  void ShowMovePath(TileNode& tgt, bool ignoreCost);
  std::vector<TileNode*> attackArea, displayPath;
  Ptr<DamageArea> damageArea;
  Ptr<DamageArea> targetArea;  // of the coming attack; stays when it is hidden

  // Weapons and fights.
  void SetupWeapon();
  void ShowWeapon(int32_t index);
  void restoreSpeeds(const std::vector<int32_t>& speeds);
  Ref<Weapon> armedWith(int32_t weaponID) const;  // ready or not
  void LockOnTarget(const std::vector<Ref<Unit>>& targetList);
  virtual void OnTargetLocked() {}
  virtual void FireWeapon();
  virtual void OnHurt(const AttackResult& result, int32_t fireIndex, bool isLast);
  static void reportShot(Unit& atk, Unit& def, int32_t shootIndex, const std::string& dEffectID,
                         const std::string& dSoundID);
  void takeShot(const AttackResult& result, int32_t index, bool isLast);
  void changeHP(const AttackResult& result, int32_t shot);
  bool isFelledBy(const AttackResult& result) const { return !result.isMiss && curHP < 1; }  // its last shot
  void takeStatuses(const AttackResult& result);
  void fall();
  void endReception();                    // it has taken all shots
  void endReaction();                     // and stands again
  void UnitHurt();                        // tells the fight, once both are true
  std::vector<Ref<Weapon>> armedWeapons;  // by slot
  HitTaking attackOnIt;

  // Skills and statuses.
  void UpdateSkills();
  void ExecuteSkills(Common::SkillType skillType, Common::StatusCategory category, SkillParameters hash);
  int32_t landformStatus(const TileNode& tile) const;
  void AffectLandformStatus();
  void RemoveLandformStatus(int32_t statusID);
  void UpdateLandformEffect();
  template <class F>
  void removeStatuses(F matches);
  void RemoveNegativeState();
  void RemoveAllState();
  SkillMap skillMap;

  // Acting by itself.
  bool AITryExecuteAttackCmd();  // false when there is nobody to attack
  void AIBackToIdle();
  Ptr<UnitAI> unitAI;

  // How it is seen and heard.
  engine::ClipPtr GetClip(const std::string& key) const;  // null when it has none
  Ref<Object> spawnHere(const std::string& effectID, bool isAttached);
  void SetEffect(const std::string& effectID);
  void SetDownEffect();
  void SetBlockEffect();
  void SetArrivedEffect();
  void PrepareEffects() const;  // loads what it may show
  void PlayBattleVoice();
  void showBars(bool isShow);
  static const std::vector<std::string> TOTAL_IDLE_KEY;
  static const std::vector<int32_t> TOTAL_IDLE_PROPORTION;  // their indexes, each as often as it weighs
  Ref<engine::Animator> animator;
  engine::OrderedMap<std::string, engine::ClipPtr> overrideController;  // by slot
  std::string animSuffix;
  std::string lastAnimKey = "none", lastToPalyAni;
  Ref<engine::BoxCollider> unitCollider;
  Ref<UnitIndicator> indicator;
};
