// What happens in a battle, for everybody who wants to know.
//
// Flow, units, fights and the journal raise these events; panels, statuses and the journal follow them. They
// belong to no battle: the end of one takes off whoever still follows.
#pragma once

#include "core/Debug.h"
#include "core/prelude.h"

#include <string>

class IStatusOwner;
class Status;
class TileNode;
class Unit;
struct FightResult;

// An event that lists itself, so that the end of a battle misses none.
template <class... Args>
class BattleBusEvent : public Event<Args...> {
 public:
  BattleBusEvent();
};

class BattleEvent {
 public:
  static void UnregisterAllEvents();

// The event, who raises it, and what it tells. The first ones leave a line in the log.
#define BATTLE_EVENT(event, fire, ...)             \
  static inline BattleBusEvent<__VA_ARGS__> event; \
  template <class... Args>                         \
  static void fire(Args&&... args) {               \
    event.raise(std::forward<Args>(args)...);      \
  }
#define LOGGED_BATTLE_EVENT(event, fire, ...)      \
  static inline BattleBusEvent<__VA_ARGS__> event; \
  template <class... Args>                         \
  static void fire(Args&&... args) {               \
    Debug::Log(#fire);                             \
    event.raise(std::forward<Args>(args)...);      \
  }

  LOGGED_BATTLE_EVENT(startGameEvent, FireStartGameEvent)
  LOGGED_BATTLE_EVENT(turnStartedEvent, FireTurnStartedEvent, int32_t)  // the turn's number
  LOGGED_BATTLE_EVENT(turnEndedEvent, FireTurnEndedEvent)
  LOGGED_BATTLE_EVENT(activeActionEvent, FireActiveActionEvent)    // the next unit acts
  BATTLE_EVENT(actionEndedEvent, FireActionEndedEvent)             // its statuses have counted it
  LOGGED_BATTLE_EVENT(actionOrderedEvent, FireActionOrderedEvent)  // a new order of action
  LOGGED_BATTLE_EVENT(allUnitsResurrectEvent, FireAllUnitsResurrectEvent)
  LOGGED_BATTLE_EVENT(actionReorderedEvent, FireActionReorderedEvent, const std::string&, int32_t)
  LOGGED_BATTLE_EVENT(actionRemovedEvent, FireActionRemovedEvent, const std::string&)  // an ActionOrder's key
  LOGGED_BATTLE_EVENT(tileNodeClickedEvent, FireTileNodeClickedEvent, TileNode&)
  LOGGED_BATTLE_EVENT(battleAutoSwitchChangedEvent, FireBattleAutoSwitchChangedEvent, bool)
  LOGGED_BATTLE_EVENT(itemNumDroppedEvent, FireItemDroppedEvent, int32_t)  // the item's rarity
  LOGGED_BATTLE_EVENT(endGameEvent, FireEndGameEvent)
  LOGGED_BATTLE_EVENT(startDecisionTimeEvent, FireStartDecisionTimeEvent)  // of a synchronous battle
  LOGGED_BATTLE_EVENT(endDecisionTimeEvent, FireEndDecisionTimeEvent)

  BATTLE_EVENT(BattleSpeedSwitchChangedEvent, FireBattleSpeedSwitchChangedEvent, int32_t)
  // The player weighs an attack, and takes it back; what it is, FightManager tells.
  BATTLE_EVENT(fightPreviewedEvent, FireFightPreviewedEvent)
  BATTLE_EVENT(fightCancelledEvent, FireFightCancelledEvent)

  // A fight as it is played.
  BATTLE_EVENT(startFightModeEvent, FireStartFightModeEvent)
  BATTLE_EVENT(cutInStartedEvent, FireCutInStartedEvent)                // a pilot speaks before his attack
  BATTLE_EVENT(strikeStartedEvent, FireStrikeStartedEvent, bool, bool)  // is it the counter, an ultimate
  BATTLE_EVENT(unitTookAllEvent, FireUnitTookAllEvent, Unit&)           // it stands again, or has gone down
  BATTLE_EVENT(endFightModeEvent, FireEndFightModeEvent)
  BATTLE_EVENT(fightEndedEvent, FireFightEndedEvent)  // its units and the battle know

  BATTLE_EVENT(unitActiveEvent, FireUnitActiveEvent, Unit&)
  BATTLE_EVENT(unitSelectedEvent, FireUnitSelectedEvent, Unit&)
  BATTLE_EVENT(unitDeselectedEvent, FireUnitDeselectedEvent, Unit&)
  BATTLE_EVENT(unitMoveEvent, FireUnitMoveEvent, Unit&)  // a step, or back where it came from
  BATTLE_EVENT(unitInFightEvent, FireUnitInFightEvent, Unit&)
  BATTLE_EVENT(unitHurtEvent, FireUnitHurtEvent, Unit&)
  BATTLE_EVENT(unitHealEvent, FireUnitHealEvent, Unit&)
  BATTLE_EVENT(unitDestroyEvent, FireUnitDestroyEvent, Unit&)
  BATTLE_EVENT(unitResurrectEvent, FireUnitResurrectEvent, Unit&)
  BATTLE_EVENT(unitActionCompletedEvent, FireUnitActionCompletedEvent, Unit&)
  BATTLE_EVENT(unitAfterFightEvent, FireUnitAfterFightEvent, Unit&)

  // The next two come before the HP are changed.
  BATTLE_EVENT(unitAttackEvent, FireUnitAttackEvent, Unit&, const List<FightResult>&)
  BATTLE_EVENT(unitStatusAffectEvent, FireUnitStatusAffectEvent, Unit&, Status&, int32_t)
  BATTLE_EVENT(statusCompletedEvent, FireStatusCompletedEvent, Unit&, Status&)  // while it still holds
  BATTLE_EVENT(unitHPChangeEvent, FireUnitHPChangeEvent, Unit&, int32_t)
  BATTLE_EVENT(HurtNumShowEvent, FireHurtNumShowEvent, Unit&, int32_t)

  BATTLE_EVENT(abnormalStatusAddedEvent, FireAbnormalStatusAddedEvent, IStatusOwner&, Ptr<Status>)
  BATTLE_EVENT(abnormalStatusRemovedEvent, FireAbnormalStatusRemovedEvent, IStatusOwner&, Ptr<Status>)

#undef BATTLE_EVENT
#undef LOGGED_BATTLE_EVENT

 private:
  template <class... Args>
  friend class BattleBusEvent;
  static std::vector<std::function<void()>>& clearing();  // one for each event
};

template <class... Args>
BattleBusEvent<Args...>::BattleBusEvent() {
  BattleEvent::clearing().push_back([this] { this->clear(); });
}
