// The controller of one battle scene, and the base of every kind: quest battles, synchronous ones, replays.
//
// It brings the scene up (common scene, map, units, assets), lets the units arrive and begins the first turn.
// What only some kinds need does nothing here. Everybody else reaches the running battle through `instance`.
#pragma once

#include "battle/combat/SkillResult.h"
#include "battle/flow/ActionOrder.h"
#include "battle/flow/Roster.h"
#include "battle/flow/StackListAdpator.h"
#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/core/OrderedMap.h"
#include "engine/math/vector.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

class CameraControl;
class Skill;
class TileNode;
class Unit;
class UnitModel;
class Weapon;
struct BattleBGDS;
struct BattleDetailDS;
struct BattleRecord;
struct BattleUnitData;
struct BattleUnitRecord;
struct MapDefine;
struct SkillParameters;

class BattleBase : public Component, public Roster {
 public:
  static Ref<BattleBase> instance;  // null between battles

  // What a battle taken up from the journal begins with.
  static bool isLoadGame;             // its state
  static bool isLoadGameButNotStart;  // only its quest
  static int32_t randomSeed;
  static void Setup();  // draws the seed; before a battle is asked for

  enum class MainState : int32_t { NotReady, Standby, Init, Running };
  enum class BattleState : int32_t {
    Invalid,
    TurnStart,
    OrderUnit,
    UnitSelection,
    ConfirmUnitTarget,
    UnitTakeAction,
    UnitFight,
    UnitCompleted,
    TurnEnd,
    BattleEnd
  };
  MainState mainState = MainState::NotReady;
  BattleState battleState = BattleState::Invalid;
  BattleState GetBattleState() const { return battleState; }
  virtual void ChangeBattleState(BattleState newState, bool isForce);
  bool IsInFight() const { return battleState == BattleState::UnitFight; }
  bool isAutoBattle = false, isSyncBattle = false, isReplay = false;
  bool isCatchingUp = false;  // it carries out what has happened before: nobody sees or hears it
  bool CanControl() const;    // the player may give orders now

  // Units. The roster tells who is on the field.
  std::vector<Ref<Unit>> unitArrivedList;  // waiting to be shown as they arrive
  Ref<Unit> playerLeader, enemyLeader;
  Ref<Unit> supporter;                 // lent by another player
  Ref<Unit> activeUnit;                // whose action it is
  Ref<Unit> selectedUnit, forceUnit;   // `forceUnit`: who the camera was last sent to
  static const UnitMap* GetUnitMap();  // of the running battle, or null

  void PrepareUnits(const List<BattleUnitData>& rows);
  virtual void SetupUnits();
  virtual void DefineUnitOwnerSide(Common::UnitType unitType, int64_t controlAcctID, Common::Owner& owner,
                                   Common::Side& side);
  void SetupUnitSpecialStatus(Unit& u, const std::vector<int32_t>& specialStatus);
  using UnitReinforce = std::function<void(Unit&, TileNode&, int32_t direction)>;
  bool SetupReinforcement(const UnitReinforce& unitReinforce);  // true when any waits to arrive
  bool reinforce();                                             // the same, as battles do it
  void ReinforceUnit(Unit& u, TileNode& n, int32_t direction);

  // The start.
  void onFirstActive() override;
  void onDestroyed() override;
  virtual Task Start();
  virtual void BattleInit();
  static void PrepareEffect_ext(std::function<void()> cb);  // loads all effects, whoever needs them
  virtual void OnAssetsPrepared();
  virtual void PreBattle();
  virtual void StartBattle();
  virtual void StartUpUnit();
  void InitUnitsSkills();
  Task DelayUnitPlace();
  void PlaceUnit(bool isReinforce);  // the next of those that arrive; after the last one the turn begins

  // Turns.
  int32_t turnNum = 1;
  StackListAdpator<Ptr<ActionOrder>> actions;
  using Orders = List<ActionOrder>;
  virtual void StartTurn(const Orders* orders);  // null: to be worked out anew
  virtual void StartUpTurn() { TurnStart(); }    // the first turn, with its banners
  void TurnStart();
  virtual void EndTurn();
  // What a turn's begin and end do to the units. Nothing of it is shown.
  virtual void beginTurn();
  virtual void finishTurn();
  void OrderAction();
  virtual Orders GatherActions();
  static int32_t CompareOrder(const ActionOrder& a, const ActionOrder& b);
  virtual void OnStartTurnEffectFinished();

  // Skills that the battle itself runs.
  // Gives the statuses that a skill creates to whom it names, unless they are kept off. Units do it the same
  // way for their own skills. `launcher` is whose skill it is.
  static void ProcessSkillResult(const SkillResult& result, const SkillCausers& causers,
                                 Common::StatusCategory category, SkillParameters& param, Unit* launcher);
  void ExecuteSkill(Skill& s, SkillParameters& param, Common::StatusCategory statusCategory);
  static void SetSelfAndTarget(SkillParameters& skillExecHashTable, Unit* self, Unit* orgSelf,
                               int32_t statusTargetTp);
  static bool IsSpecRuleNoDebuff(int32_t sID, const Weapon* selfWeapon);  // healing weapons give no debuffs
  virtual void InitEnvironmentSkill(int32_t battleDetailID);
  virtual void ExecuteEnvironmentSkill(Unit& u);
  virtual void ExecLeaderSkills();
  virtual void ShowLeaderSkills(std::function<void()> callback);
  Ptr<Skill> environmentSkill;  // may be null, like its row
  Ptr<BattleDetailDS> battleDetailDS;

  // What units, camera, fights and panels call.
  virtual void OnUnitEvent(Unit& unit, int32_t eventCode);
  virtual void OnCameraEvent(int32_t eventCode);
  virtual void LookAtUnit(Unit& u, bool needCallback, bool isForce);
  virtual void SelectUnit(Ref<Unit> unit, bool needForce);
  virtual void SelectUnitFromOrderIcon(Unit& unit);
  virtual void SelectActiveUnit();
  virtual void DeselectUnit();
  virtual void UnitActionConfirm(Unit& u);
  virtual void FightConfirm();
  virtual void EndFight();
  virtual void UpdateUnitDestroyRecord(Unit& u);
  void UpdateMaxDamage(int32_t newDamage);

  // The end.
  virtual bool EndGame();  // true when the battle is over
  virtual void OnEndGameEffectFinished();
  virtual void UpdateBonusStatus(bool beforeBattle);
  virtual void ContinueBattle();
  virtual void ResurrectAllUnits();
  virtual void GiveUpBattle();
  virtual void EndBattle();
  virtual void QuitBattle();
  static void ClearBattleData();

  // Speed, pause, auto mode, music.
  static constexpr std::array<float, 3> TIME_SCALE_SET{1.0f, 2.0f, 3.0f};
  static inline bool lastAutoSetting = false;  // what the player chose last, for the battles to come
  static inline int32_t lastSpeedSetting = 0;  // an index into TIME_SCALE_SET; neither is saved
  int32_t tsIdx = 0;
  int32_t timeScaleIndex() const { return tsIdx; }
  virtual void SwitchSpeed(int32_t sp);
  void UpdateTimeScale() { SwitchSpeed(tsIdx + 1); }
  void Pause();
  void UnPause();
  virtual void SwitchAutoMode(bool b);
  void SwitchOnAutoMode() { SwitchAutoMode(true); }
  void SwitchOffAutoMode() { SwitchAutoMode(false); }
  virtual std::string DefaultBGM() const { return "B01"; }
  virtual void PlayBGM(const std::string& bgmID);

  void DelayCall(float delay, std::function<void()> call);         // in game time, not before the next frame
  static engine::Vec3 WorldPointToUIPoint(engine::Vec3 worldPos);  // zero without a battle
  static void UnitDeselect();
  static void ActiveUnitSelect();

  std::string mNeedPrepareBGM;
  Ptr<MapDefine> mapDefine;
  int32_t mapDirection = 0;  // quarter turns
  List<BattleUnitData> unitDatas;
  Ref<CameraControl> camMover;
  int32_t destroyEnemyCount = 0, initPlayerUnitTotalHP = 0, highestDamage = 0;
  int64_t decisionExpiredTime = 0, gameExpiredTime = 0, gameTime = 0;  // of synchronous battles alone

 protected:
  // A callback for panels and banners that does nothing once the battle is gone.
  template <class F>
  auto whileAlive(F call) {
    return [self = Ref<BattleBase>(this), call] {
      if (self) call();
    };
  }
  bool readMap(const Ptr<BattleBGDS>& background);  // false when it is broken: then it leads home
  void removeOrders(const Unit& unit);              // it acts no more in this turn
  Ptr<BattleRecord> journal;                        // that this battle is taken up from; null: it is new
  Task DelayStart();
  Task DelayStartTurn();

  // Assets: see preparation.cpp.
  void PrepareResource();
  void PrepareRobotPart(int32_t partID, UnitModel& model, int32_t type);
  void PrepareWeapon(int32_t index, int32_t weaponID, Unit& unit);
  void PreparePilotResources();
  Task joinPictures();
  std::vector<Ref<Unit>> everybody();
  void CombineModels();

 private:
  void prepareUnits(bool isLoad);
  Ref<Unit> buildUnit(const BattleUnitData& row);
  Ref<UnitModel> buildModel(const BattleUnitData& row, int32_t actionType);
  void placeUnit(Unit& unit, const BattleUnitData& row);
  void restoreUnit(Unit& unit, const List<BattleUnitRecord>& saved);
  Ref<TileNode> tileFor(Unit& unit, int32_t gridX, int32_t gridY);
};
