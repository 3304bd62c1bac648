// Carries out the recorded steps of a battle: looks at the unit, walks it to its tile, lets it fight or stay.
//
// The battle that plays the record passes on what camera and units tell, and goes on once the step's unit has
// completed its action.
#pragma once

#include "battle/flow/BattleBase.h"

struct BattleStatusChange;
struct BattleStepData;
class FightManager;

class StepPlayer {
 public:
  static constexpr float ACTIVATION_DELAY = 0.3f, ACTION_DELAY = 0.2f;

  using Fight = void (FightManager::*)(const BattleStepData& step);
  using Apply = std::function<void(const BattleStatusChange& change)>;
  StepPlayer(BattleBase& battle, Fight fight, Apply apply)
      : battle(battle), fight(fight), apply(std::move(apply)) {}

  // The unit is the battle's active one. It gets the turn first, unless it has it already.
  void play(Ptr<BattleStepData> step, bool activate);
  void playAtOnce(Ptr<BattleStepData> step, Unit& unit);  // without being shown
  void cameraArrived();        // only the camera that this step has sent counts, and once
  void unitMoved(Unit& unit);  // only the step's own move

  // What the step does to units at its end; each change once.
  void applyEndChanges(const std::function<bool(const BattleStatusChange&)>& due);

 private:
  void begin(Ptr<BattleStepData> next);
  bool isFight() const;
  void after(float seconds, void (StepPlayer::*act)());
  void activateUnit();
  void select();
  void carryOut();
  bool walk(Unit& unit);

  BattleBase& battle;
  const Fight fight;
  const Apply apply;
  Ptr<BattleStepData> step;
  List<BattleStatusChange> endChanges;
  bool isCameraDue = false, isWalking = false;
};
