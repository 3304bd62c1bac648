// A player's fingers in a battle. What they touch is what the screen shows: lit tiles, marked enemies,
// buttons.
#pragma once

#include "battle/flow/BattleMain.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/ActionTarget.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/view/Camera.h"
#include "tests/play/GameJourney.h"

// Touches go in as real pointer presses where a tile is meant and through button paths elsewhere.
// After each order a test has to wait for isMyTurn or isOver before it gives the next one.
class BattleByTouch : public GameJourney {
 protected:
  // ui has to stay first: members are initialised in the order of their declaration, and the other
  // paths are built from it.
  const std::string ui = "Battle UI/", commands = ui + "ActionPanel/Corner/setUnitActive/",
                    menu = ui + "BattleMenuPanel/Left/setLeftTop/",
                    preview = ui + "ConfirmAttackPanel/Middle/setButtons/";

  // The seed is set after the way home and just before the quest starts, so that numbers drawn at
  // home do not shift those of the battle.
  void enter(int32_t quest) {
    comeHome();
    engine::Random::game().seed(3);
    GameMain::instance()->StartQuest(quest, 1, 0);
    reach(Scenes::Battle);
    until([] { return !isCovered() && MapNav::instance; }, "the battle's preparation");
    for (int i = 0; i < 2; ++i) press(menu + "buttonTimeScale");  // at triple speed
    press(menu + "buttonZoom");                                   // all of the field in view
  }

  static bool isOver() { return GameManager::CurrentScene() == Scenes::Result || endButton(); }
  // False while there is no banner and also while its button cannot be pressed yet, so whoever
  // waits for this may press at once.
  static bool endButton() {
    const auto& banner = EndGameEffect::instance;
    return banner && banner->buttonQuit->isEnabled();
  }
  static Ref<BattleMain> battle() { return refCast<BattleMain>(BattleBase::instance); }
  static bool isMyTurn() {
    const Ref<BattleMain> battle = BattleByTouch::battle();
    return battle && battle->CanControl() && battle->allowInput && !battle->IsInFight();
  }
  // A failed assertion leaves only this method, not the caller. The press and the release are a
  // tenth of a second apart so that frames run in between and see both.
  void touch(const TileNode& tile) {
    auto& input = engine::module<engine::Input>();
    const auto at = engine::Vec2(CameraControl::mainCamera()->worldToScreen(tile.object().position()));
    ASSERT_FALSE(input.objectAt(at)) << "a panel covers the tile";
    input.press(engine::Input::mouse, at);
    pass(0.1f);
    input.release(engine::Input::mouse);
    pass(0.1f);
  }

  // The tile of an enemy that is marked as in reach.
  Ref<TileNode> markedEnemy() {
    for (const auto& mark : engine->world.findComponents<ActionTarget>())
      if (mark->location && mark->location->unit && mark->location->unit->side == Common::Side::Enemy)
        return mark->location;
    return nullptr;
  }
  // Stops at the first weapon that marks an enemy and leaves it selected, which the touch on the
  // target relies on. False when none of the three does.
  bool aim() {
    for (int weapon = 1; weapon <= 3; ++weapon) {
      KilnInternalAuto::ClickIfExist(commands + "Weapons/Weapon " + std::to_string(weapon) +
                                     "/setButton/button");
      pass(0.1f);
      if (markedEnemy()) return true;
    }
    return false;
  }
  // To the lit tile that is next to any enemy.
  void approach() {
    // Compares each free lit tile with each enemy in a straight line, not by the way to walk. With
    // enemies 3 and 5 away from one tile and 4 and 6 from another, the first wins with 3.
    TileNode* best = nullptr;
    float shortest = 1e9f;
    for (const auto& [index, tile] : MapNav::instance->MovementShown)
      for (const auto& unit : BattleBase::instance->units())
        if (unit && unit->side == Common::Side::Enemy && !tile->unit) {
          const float way = distance(tile->object().position(), unit->object().position());
          if (way < shortest) shortest = way, best = tile;
        }
    // Without a lit tile or an enemy he stays where he is, so callers must aim again rather than
    // count on a move.
    if (!best) return;
    touch(*best);
    until(isMyTurn, "the end of a move");
  }
  // Attacks at once if it can, else moves and tries again. The early return matters: markedEnemy
  // is null when both tries fail, and it is dereferenced below.
  void act() {
    if (!aim()) {
      approach();
      if (!aim()) return press(commands + "buttonConfirm");
    }
    touch(*markedEnemy());
    press(preview + "buttonAttack");
  }
};
