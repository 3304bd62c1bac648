/*
 * Turns the events of a battle into lines of text that tests can compare. Each followed event gets
 * a listener that appends its name and, through the `told` overloads, what it carries. The lines
 * stand in the order in which the events were raised, so a test can check both what happened and
 * what came first.
 */
#include "tests/battle/busDiary.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"

namespace {

std::string told(const Unit& unit) { return " " + std::to_string(unit.uid); }
std::string told(int32_t number) { return " " + std::to_string(number); }
std::string told(const std::string& text) { return " " + text; }
std::string told(const TileNode& tile) { return " " + tile.toString(); }
// Takes what has no overload of its own and adds nothing to the line. A bool or a float ends here
// too, since the exact match beats the conversion to int32_t.
template <class T>
std::string told(const T&) {
  return {};
}

}  // namespace

void noteBusEvents(engine::Tracked& owner, std::vector<std::string>& diary) {
  // The listeners keep a reference to `diary`, so it must live as long as they can be called. An
  // event without arguments leaves its bare name; a unit 2 and a number -40 make
  // "unitHPChangeEvent 2 -40".
  const auto follow = [&]<class... Args>(BattleBusEvent<Args...>& event, const char* name) {
    event.add(&owner, [&diary, name](Args... args) { diary.push_back((name + ... + told(args))); });
  };
#define FOLLOW(event) follow(BattleEvent::event, #event)
  FOLLOW(startGameEvent);
  FOLLOW(turnStartedEvent);
  FOLLOW(turnEndedEvent);
  FOLLOW(activeActionEvent);
  FOLLOW(actionEndedEvent);
  FOLLOW(actionOrderedEvent);
  FOLLOW(allUnitsResurrectEvent);
  FOLLOW(actionReorderedEvent);
  FOLLOW(actionRemovedEvent);
  FOLLOW(tileNodeClickedEvent);
  FOLLOW(battleAutoSwitchChangedEvent);
  FOLLOW(itemNumDroppedEvent);
  FOLLOW(endGameEvent);
  FOLLOW(BattleSpeedSwitchChangedEvent);
  FOLLOW(startFightModeEvent);
  FOLLOW(cutInStartedEvent);
  FOLLOW(strikeStartedEvent);
  FOLLOW(unitTookAllEvent);
  FOLLOW(endFightModeEvent);
  FOLLOW(fightEndedEvent);
  FOLLOW(unitActiveEvent);
  FOLLOW(unitSelectedEvent);
  FOLLOW(unitDeselectedEvent);
  FOLLOW(unitMoveEvent);
  FOLLOW(unitInFightEvent);
  FOLLOW(unitHurtEvent);
  FOLLOW(unitHealEvent);
  FOLLOW(unitDestroyEvent);
  FOLLOW(unitResurrectEvent);
  FOLLOW(unitActionCompletedEvent);
  FOLLOW(unitAfterFightEvent);
  FOLLOW(unitHPChangeEvent);
  FOLLOW(abnormalStatusAddedEvent);
  FOLLOW(abnormalStatusRemovedEvent);
#undef FOLLOW
}

// The code is the index into the table, so it must lie between 0 and 12, and the names must stay
// in the order of the codes: 3 gives "ON_ATTACK".
std::string nameOfUnitEvent(int32_t eventCode) {
  static constexpr const char* names[] = {"",
                                          "ACTION_COMPLETED",
                                          "ON_MOVE",
                                          "ON_ATTACK",
                                          "MOVED",
                                          "RELEASED",
                                          "SPEED_UP",
                                          "SLOW_DOWN",
                                          "DESTROY",
                                          "DEAD",
                                          "START_MOVE",
                                          "POST_ACTION_COMPLETED",
                                          "POST_FIGHT_COMPLETED"};
  return names[eventCode];
}
