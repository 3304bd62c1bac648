// One effect on a battle unit or on one of its weapons: what it changes, for how long, and who caused it.
//
// It belongs to an owner and is kept by a holder. It can hold several stacks, each with its causer, and all
// its values are its row's times the stacks. A held one follows the battle's events and counts itself down;
// it tells its holder when it fires and when its time has run out.
#pragma once

#include "battle/combat/StatusCauser.h"
#include "core/enumerations.h"
#include "core/prelude.h"

#include <functional>
#include <memory>
#include <string>

class IStatusOwner;
class Unit;
struct BattleStatusRecord;
struct BattleTimeTypeAnalyseReport;
struct StatusDSData;

class Status : public engine::Tracked, public std::enable_shared_from_this<Status> {
 public:
  static constexpr int32_t EVENT_EXCITED = 1;    // it fires its effect
  static constexpr int32_t EVENT_COMPLETED = 2;  // its time has run out
  using StatusEventDelegate = std::function<void(Status& s, int32_t eventCode)>;

  static Ptr<Status> Create(Ptr<StatusDSData> data, int32_t cType, const std::string& cName,
                            const std::string& cReason, const std::string& fromskillid);
  static Ptr<Status> Create(Ptr<StatusDSData> data);  // a saved one: its record brings the causers
  static Ptr<Status> Clone(const Status& src);        // follows no events
  void Copy(const Status& src);                       // stacks, time and causers
  void ProcessSavedData(const BattleStatusRecord& savedData);

  void Setup(IStatusOwner& o);                                                          // for one fight alone
  void Setup(Common::StatusCategory c, IStatusOwner& o, StatusEventDelegate callback);  // held
  void Cancel();                                                                        // for good
  bool IsCompleted() const;

  void Stack(const StatusCauser& c);
  void Stack(int32_t cType, const std::string& cName, const std::string& cReason,
             const std::string& fromskillID);
  void Pop(bool isForce);
  void PopByCauser(int32_t pStatusCauserType);
  // What a fight did to a copy: `held.Add(copy.Subtract(before))`.
  Ptr<Status> Subtract(const Status& oth) const;
  Ptr<Status> Add(Ptr<Status> oth) const;
  void UpdateValue();

  // Its time alone, told to nobody.
  void UpdateTimeValueOnly();
  void UpdateTimeValueOnlyByTurn();
  void UpdateTimeValueOnlyByAction();
  void UpdateStatusTimeValueOnlyByFightBaseType(const BattleTimeTypeAnalyseReport& report);

  int32_t UID = 0;
  Common::StatusCategory category{};
  IStatusOwner* owner = nullptr;
  Ptr<StatusDSData> srcData;  // null once cancelled
  int32_t timeValue = 0;
  int32_t stackCount = 0;
  List<StatusCauser> causers;  // the oldest first

  // Of the row.
  int32_t ID() const;
  int32_t Type() const;  // a Common::StatusType
  int32_t Form() const;  // a Common::StatusForm
  int32_t Time() const;  // a Common::StatusTime
  int32_t TimeType() const;
  int32_t TimeTypeBattle() const;
  int32_t TimeTypeHeal() const;
  int32_t DisplayIcon() const;
  const std::string& LandID() const;
  const std::string& LandMoveConsume() const;
  const std::string& Icon() const;
  const std::string& Name() const;
  const std::string& Description() const;

  // Values, for all stacks together.
  int32_t WeaponAttack = 0, WeaponHit = 0;
  int32_t PilotMelee = 0, PilotShoot = 0, PilotCON = 0, PilotDEX = 0, PilotLUK = 0, PilotMP = 0;
  int32_t RobotHEDEF = 0, RobotCSDEF = 0, RobotAPDEF = 0, RobotManeuvering = 0, RobotOperation = 0;
  int32_t RobotMove = 0, AttackTotal = 0, DefenceTotal = 0, AttackHit = 0, DefenseMiss = 0;
  int32_t WeaponRobotEffectRate = 0, PilotSkillRate = 0, AttackShieldRate = 0;
  int32_t AttackCriticalRate = 0, AttackCriticalValue = 0;
  int32_t RobotHP = 0, EffectValue = 0;
  int32_t BasicMoneyBouns = 0, PilotEXPBouns = 0, RewardReCBouns = 0, RewardReSBouns = 0;
  int32_t RewardRateBouns = 0;

 private:
  void own(IStatusOwner& o, int32_t stacks, const char* operation);
  void checkStacks(const char* operation) const;
  void unfollow();

  void OnTurnEnded();
  void OnUnitActionCompleted(Unit& u);
  void OnUnitAfterFight(Unit& u);
  bool counts(Unit& u) const;  // whether what this unit does counts for its owner
  void tell(int32_t eventCode);
  bool Execute();  // false when that has ended it
  void UpdateTimeValue();

  StatusEventDelegate onStatusEvent;  // null for copies and for those of one fight
};
