/*
 * Lets the player choose how a team's unit fights and writes the choice into the team slot itself.
 * init() sets the slot and shows its present choice; opening labels the five buttons by the
 * pilot's level, and a click on one stores its number, closes the part and raises onChoice. Pilot
 * and master row are looked up anew each time, so a changed slot or level shows at the next call.
 */
#include "pilots/ButtonAIType.h"

#include "data/store/DataManager.h"
#include "engine/ui/Sprite.h"
#include "rules/teams/tactics.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(ButtonAIType, buttonAIType, buttonAI1, buttonAI2, buttonAI3, buttonAI4, buttonAI5, buttonClose,
          AIPart)

namespace {

// Null passes through both lookups: an empty slot or an unknown pilot ends as a null row, so
// callers need to test the row alone.
Ptr<PilotInstance> pilotOf(const Ptr<TeamSlot>& place) {
  return place ? DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, place->pilotUID)
               : nullptr;
}
Ptr<PilotDSData> rowOf(const Ptr<PilotInstance>& pilot) {
  return pilot ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID)
               : nullptr;
}

}  // namespace

std::string ButtonAIType::nameOf(const PilotDSData& pilot, int32_t choice) {
  return Localize::Get(engine::formatText("[AI{0:0000}]", behaviourOf(pilot, choice)));
}

std::array<Ref<engine::Button>, 5> ButtonAIType::choices() const {
  return {buttonAI1, buttonAI2, buttonAI3, buttonAI4, buttonAI5};
}

void ButtonAIType::onFirstActive() {
  buttonAIType->clicked.add(this, &ButtonAIType::onOpenClick);
  buttonClose->clicked.add(this, &ButtonAIType::onCloseClick);
  for (int32_t choice = 1; const auto& button : choices()) {
    // The number is captured by value, so each button keeps its own from 1 to 5 after the loop has
    // ended.
    button->clicked.add(this, [this, choice] { onAIClick(choice); });
    ++choice;
  }
}

void ButtonAIType::init(const Ptr<TeamSlot>& TS) {
  m_TS = TS;
  onCloseClick();
  showChoice();
}

void ButtonAIType::showChoice() const {
  const auto row = rowOf(pilotOf(m_TS));
  writeOn(buttonAIType, row ? nameOf(*row, m_TS->AIType) : "");
}

void ButtonAIType::onOpenClick() {
  const auto pilot = pilotOf(m_TS);
  const auto row = rowOf(pilot);
  if (!row) return;
  AIPart->setActive(true);
  // The index serves tactics and choices() alike, so tactics may have no more than five entries.
  for (size_t i = 0; i < tactics.size(); ++i) {
    const auto button = choices()[i];
    const int32_t level = tactics[i].level;
    const bool isOpen = pilot->LV >= level;
    setEnable(button->object(), button->object().componentInChildren<engine::Sprite>(true), isOpen,
              "btn_no_text", "Grey", false);
    // The index counts from 0 and choices from 1, so index 2 names choice 3. A closed one shows
    // the level it needs instead of its name.
    writeOn(button, isOpen ? nameOf(*row, static_cast<int32_t>(i) + 1) : Localize::Get("[AI0000]", level));
  }
}

void ButtonAIType::onAIClick(int32_t choice) {
  if (!m_TS) return;
  m_TS->AIType = choice;
  showChoice();
  onCloseClick();
  // Raised last, so listeners find the slot changed and the choices closed.
  onChoice(choice);
}
