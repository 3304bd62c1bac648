// The quest battle, which the client plays out itself: touch and orders, the end and its conditions, bonus
// goals, drops, and what the server is told of it.
#pragma once

#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleBonus.h"
#include "battle/units/DestroyRecord.h"
#include "core/containers/Pair.h"
#include "ui/buttons/MapTouch.h"

class Status;
struct ClientBattleRecordList;
struct DropItem;
struct FightResult;
struct RequestEndQuest;
struct ResponseStartQuest;

class BattleMain : public BattleBase {
 public:
  BattleMain();
  void onFixedStep() override;
  Task Start() override;
  Task BattleInitWithTutorial();  // prepares it once the lesson's pictures are there
  void PreBattle() override;
  void SwitchAutoMode(bool b) override;
  void ChangeBattleState(BattleState newState, bool isForce) override;

  // Turns.
  void StartTurn(const Orders* orders) override;
  void EndTurn() override;
  Orders GatherActions() override;
  void OnStartTurnEffectFinished() override;
  void ActivityUnit(bool needNotify);
  virtual void ActiveNextAction();
  void ReorderAction(Unit& unit);
  bool waitForNext = false;  // the active unit is done; the next one waits for drop effects

  // Skills.
  void ExecLeaderSkills() override;
  void ShowLeaderSkills(std::function<void()> callback) override;
  int32_t ExecuteLeaderSkill(Ref<Unit> u);  // the first one's id, or 0
  void removeLeaderSkillStatusBySide(Common::Side side);
  int32_t PLSID = 0, SLSID = 0, ELSID = 0;  // of the player's leader, the helper, the enemy's leader

  // Touch and selection.
  void HandleInput();
  void clickNode(Ref<TileNode> n);
  void OnTileNodeClick(TileNode& node);
  bool allowInput = false;
  void OnUnitEvent(Unit& unit, int32_t eventCode) override;
  void OnCameraEvent(int32_t eventCode) override;
  void LookAtUnit(Unit& u, bool needCallback, bool isForce) override;
  void SelectUnit(Ref<Unit> unit, bool needForce) override;
  void SelectUnitFromOrderIcon(Unit& unit) override;
  void SelectActiveUnit() override;
  void DeselectUnit() override;
  void UnitActionConfirm(Unit& u) override;
  void FightConfirm() override;
  void EndFight() override;

  // Win and lose.
  using WLTable = std::map<Common::UWinLoseCondition, bool>;
  using WLConditions = std::vector<Common::UWinLoseCondition>;
  WLTable GetNowWLConditionMask() const;
  enum class Outcome : int32_t { open, won, lost };
  static Outcome WinLoseCheck(const WLTable& winloseDict, Pair<WLConditions, WLConditions> WinLoseMask);
  bool EndGame() override;
  bool isWin = false;

  // Bonus goals, drops and records.
  void BonusInit(uint8_t questType, int32_t questID);
  void AddBonus(int32_t bType, int32_t bValue, bool isCompleted);
  void UpdateBonusStatus(bool beforeBattle) override;
  void UpdateBonusStatus(BattleBonus& b);
  std::vector<BattleBonus> bonus;
  static int32_t GetDropItemRare(const DropItem& item);
  void SetItemDropEffect(Unit& u, const DropItem& item);
  virtual void OnItemDropEffectFinished(int32_t isRare);
  int32_t dropItemEffectCount = 0;
  List<DropItem> dropItemList;
  void UpdateUnitDestroyRecord(Unit& u) override;
  List<DestroyRecord> mvpRecord;  // the most successful first
  void AddClientRecord(int32_t hpChange, int32_t unitID, int32_t unitHP, int32_t fullHP, int32_t reasonID);
  void OnUnitAttack(Unit& u, const List<FightResult>& frList);
  void OnUnitStatusAffect(Unit& u, Status& s, int32_t change);
  Ptr<ClientBattleRecordList> clientRecordList;  // every change of HP

  // The end of the quest.
  void GenerateEndQuestRequest(bool isSuccess);
  Ptr<RequestEndQuest> endGameRequest;
  bool canContinue() const;
  void OnEndGameEffectFinished() override;
  void ContinueBattle() override;
  void ResurrectAllUnits() override;
  void GiveUpBattle() override;
  void EndBattle() override;

 private:
  void readStartData();
  static void showTutorial();  // the next step, while there is one

  MapTouch mapTouch;
  Ref<TileNode> tileAt(engine::Vec2 position) const;

  void unitCompleted(Unit& unit);
  void unitDestroyed(Unit& unit);
  void unitDead(Unit& unit);
  void nextIsDue();
  virtual void goOn();  // after an action, and the drops that it has left

  static Outcome outcome(const WLTable& table);  // by the quest's conditions
  std::vector<Ref<Unit>> firstUnits() const;
  std::vector<Ref<Unit>> ownUnits() const;
  bool isMet(const BattleBonus& b) const;
  int32_t missionFlags() const;
  int64_t mvpPilot(const List<BattleUnitData>& rows) const;
};
