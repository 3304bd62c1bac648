/*
 * Fills a card with one pilot and passes taps and long presses on to the page through onChosen and
 * onHeld. Create makes the card from its template and looks the pilot up by UID; init can later
 * give the same card another pilot. The badge of his team decides isUsed, which blocks the tap but
 * not the long press.
 */
#include "teams/ButtonGroupPilot.h"

#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "teams/GroupPanel.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/lists/teamBadges.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(ButtonGroupPilot, pilotLevelLabel, inTeamLabel, pilotType, rankSprite, PilotBG, ReinSprite,
          PilotIcon, blocker, selectedSprite, flashSwich)

namespace {

constexpr int32_t unknownPilot = 2100011;  // stands in for those that the tables do not know

Ptr<PilotDSData> rowOf(int32_t id) {
  const auto rows = DataManager::instance()->GetPilotDataList();
  const auto row = rows.first(&PilotDSData::ID, id);
  return row ? row : rows.first(&PilotDSData::ID, unknownPilot);
}

}  // namespace

Ref<ButtonGroupPilot> ButtonGroupPilot::Create(Object& parent, int64_t uid) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  const auto card = GetOrAddComponent<ButtonGroupPilot>(*made);
  card->init(uid);
  return card;
}

void ButtonGroupPilot::onFirstActive() {
  component<engine::Button>()->clicked.add(this, [this] {
    // The callbacks are read at the tap, so the page may set them after Create.
    if (onChosen && !isUsed) onChosen(pilotUID);
  });
  const auto hold = GetOrAddComponent<LongPressDetection>(*this);
  hold->pressWaitTime = WAIT_TIME;
  hold->OnLongPress.add(this, [this] {
    if (onHeld) onHeld(pilotUID);
  });
}

void ButtonGroupPilot::init(int64_t uid) {
  pilotUID = uid;
  init(DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, uid));
}

// Does not touch pilotUID, which the badge and both callbacks use; for a pilot of somebody else it
// keeps its earlier value, 0 after Create with 0.
void ButtonGroupPilot::init(const Ptr<PilotInstance>& PI) {
  object().setActive(PI != nullptr);
  const auto row = PI ? rowOf(PI->pilotID) : nullptr;
  if (!row) return;
  SetLV(PI->LV);
  showPilot(*row, PI->GrowType, PI->ReinNum, {PilotIcon, rankSprite, PilotBG, pilotType, ReinSprite});
  selectedSprite->setActive(false);
  // The team screen has places that the server does not know yet.
  const auto& screen = GroupPanel::instance;
  const auto badge =
      screen ? GroupCommon::updateFlashStatus_Pilot(screen->m_TeamList, *flashSwich, *inTeamLabel, nullptr,
                                                    pilotUID, false)
             : GroupCommon::updateFlashStatus_Pilot(*flashSwich, *inTeamLabel, nullptr, pilotUID, false);
  // Only this badge locks the card; with any other the pilot can still be chosen.
  isUsed = badge == GroupCommon::InUseDef::InTeamLock;
  blocker->setActive(isUsed);
}

void ButtonGroupPilot::SetLV(int32_t lv) { caption(pilotLevelLabel, "[10085]", lv); }
