/*
 * Leads through a script of rows laid over a battle, and lets the player touch what the current
 * row opens. Show loads the script and stands before its first row. NextStep moves on through
 * goTo, which undoes the old row, shows the new one, opens its tiles or button and points at the
 * tiles. Everything reads the row at stepIndex, so methods that may run before the first row check
 * for -1. Meanwhile onStep watches for a player who is left without a move, and then jumps to the
 * last row.
 */
#include "tutorial/TutorialBattleStep.h"

#include "battle/flow/BattleMain.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/BattleMenuPanel.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/view/Collider.h"
#include "tutorial/BattleTutorialHelper.h"
#include "tutorial/OneTutorialBattle.h"
#include "tutorial/TutorialBattleData.h"

#include <algorithm>

COMPONENT(TutorialBattleStep, setBlocker, steps)

namespace {

// `enemies` and `everybody` open the tiles on which those units stand, not the units themselves.
enum class Opens : uint8_t { nothing, tile, enemies, everybody, button };

struct RowType {
  std::string_view name;
  bool isBlocked = false;
  Opens opens = Opens::nothing;
};
// `block` must stay last: typeOf falls back to the last entry, so a type that is not listed here
// blocks touches.
constexpr RowType types[] = {{"talk"},
                             {"move", false, Opens::tile},
                             {"click", false, Opens::button},
                             {"selectenemy", false, Opens::enemies},
                             {"indicateunit", false, Opens::everybody},
                             {"battlecomplete"},
                             {"end"},
                             {"enemyprepare", true},
                             {"enemyturn", true},
                             {"block", true}};

const RowType& typeOf(const TutorialBattleDataCSV& row) {
  const auto* found = std::ranges::find(types, row.type, &RowType::name);
  return found == std::end(types) ? types[std::size(types) - 1] : *found;
}

bool isOver() {
  return BattleBase::instance && BattleBase::instance->battleState == BattleBase::BattleState::BattleEnd;
}

}  // namespace

// --- the way through the script ---

void TutorialBattleStep::Show(int32_t battle) {
  const auto* script = TutorialBattleData::Instance()->GetTutorialBattleData(battle);
  // The list is copied and its rows are shared, so the lesson can go on even if the table is reset
  // meanwhile.
  csvDataList = script ? *script : TutorialBattleData::Script();
  // Stands before the first row, so that the first NextStep goes to row 0.
  stepIndex = aiTargetNode = -1;
  lostFor = 0;
  for (const auto& box : steps) box->Hide();  // an earlier battle may have ended in the middle of a sentence
  setBlocker->setActive(false);
  object().setActive(true);
}

bool TutorialBattleStep::IsFinished() const {
  // An empty script is finished from the start, as -1 >= 0 - 1. One of three rows is finished at
  // index 2, or sooner at a row `end`.
  return stepIndex >= count() - 1 || (stepIndex >= 0 && row().type == "end");
}

void TutorialBattleStep::NextStep() {
  if (IsFinished()) return;
  const int32_t next = stepIndex + 1;
  // A battle that ends before its script does has a banner, which wants to be touched.
  if (isOver() && csvDataList[static_cast<size_t>(next)]->type != "battlecomplete") return Hide();
  goTo(next);
}

void TutorialBattleStep::goTo(int32_t index) {
  Debug::Log("ActiveNextStep");
  // Must come before stepIndex changes, because it reads the old row to know what to undo.
  DeactiveLastStep();
  stepIndex = index;
  OnStepChange.raise(stepIndex, count());
  if (const auto& menu = BattleMenuPanel::instance) menu->OnTutStepChange(stepIndex, count());
  if (const auto box = textBox()) box->Show(row());
  setBlocker->setActive(typeOf(row()).isBlocked);
  // Everything is opened here, so open() must not follow and close it again.
  if (row().type == "end") return setFree();
  if (row().type == "enemyprepare" && row().args >= 1) aiTargetNode = row().args;
  open();
  for (const auto& tile : tiles()) BattleTutorialHelper::instance->IndicateObject(tile->object());
}

void TutorialBattleStep::DeactiveLastStep() {
  if (stepIndex < 0) return;
  if (const auto box = textBox()) box->Hide();
  BattleTutorialHelper::instance->HideIndicator();
  // The tile that `enemyprepare` set holds over the rows between, until the enemy's turn is left
  // behind.
  if (row().type == "enemyturn") aiTargetNode = -1;
  if (row().type == "battlecomplete") Hide();
}

// The robot that waits for orders is selected anew, which opens its tiles and weapons.
void TutorialBattleStep::setFree() {
  BattleTutorialHelper::instance->EnableAll();
  if (!BattleBase::instance->CanControl()) return;
  BattleBase::UnitDeselect();
  BattleBase::ActiveUnitSelect();
}

// --- what a row lets the player do ---

Ref<OneTutorialBattle> TutorialBattleStep::textBox() const {
  const int32_t index = row().index;
  return index >= 0 && static_cast<size_t>(index) < steps.size() ? steps[static_cast<size_t>(index)]
                                                                 : nullptr;
}

std::vector<Ref<TileNode>> TutorialBattleStep::tiles() const {
  std::vector<Ref<TileNode>> found;
  const Opens what = typeOf(row()).opens;
  if (what == Opens::tile) {
    if (const auto tile = (*MapNav::instance)[row().args]) found.push_back(tile);
  } else if (what == Opens::enemies || what == Opens::everybody) {
    for (const auto& unit : BattleBase::instance->units())
      if (unit && unit->node && (what == Opens::everybody || unit->side == Common::Side::Enemy))
        found.push_back(unit->node);
  }
  return found;
}

void TutorialBattleStep::open() {
  if (!isActive() || stepIndex < 0 || IsFinished()) return;
  const bool isButton = typeOf(row()).opens == Opens::button;
  // Closes all buttons but the row's own; -1 names none, so a row of another type leaves them all
  // closed.
  BattleTutorialHelper::instance->EnableButton(isButton ? row().args : -1);
  // The whole map is closed before the row's tiles are opened; the other way round they would be
  // closed as well. Nothing is added up, so open() may be called again whenever the battle has
  // changed its tiles.
  MapNav::instance->SetEnable(false);
  for (const auto& tile : tiles()) tile->SetEnable(true);
}

// --- when the two have lost each other ---

// The player is asked for an order, and the row leaves him none.
bool TutorialBattleStep::isDeadEnd() const {
  const auto battle = refCast<BattleMain>(BattleBase::instance);
  if (!battle || stepIndex < 0 || IsFinished()) return false;
  const Ref<Unit> active = battle->activeUnit;
  const bool isAiming =
      battle->battleState == BattleBase::BattleState::ConfirmUnitTarget && active && !active->isAI();
  if (!isAiming && !(battle->allowInput && battle->CanControl())) return false;
  if (const auto box = textBox(); box && box->buttonNext) return false;
  if (typeOf(row()).opens == Opens::button) return !BattleTutorialHelper::instance->canPress(row().args);
  return isAiming || std::ranges::none_of(tiles(), [&](const Ref<TileNode>& tile) {
           // On an occupied tile it matters whether the active unit can act on the one who stands
           // there; an empty tile must lie in its move area.
           if (tile->unit) return active->CanTakeAction(tile->unit);
           return std::ranges::find(active->moveArea(), tile.get()) != active->moveArea().end();
         });
}

// What slides or walks may need a moment.
void TutorialBattleStep::onStep() {
  constexpr float patience = 1;
  // Counts unbroken time only: a single step with a way out sets it back to 0.
  lostFor = isDeadEnd() ? lostFor + engine::Engine::get().clock.delta() : 0;
  // The last row counts as finished, so isDeadEnd is false from then on and the jump does not
  // repeat.
  if (lostFor > patience) goTo(count() - 1);
}
