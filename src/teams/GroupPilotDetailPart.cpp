/*
 * Shows one pilot with his skills, either as the pilot of a place or as one held in the list. The
 * two init overloads lead to updateDetail, which differs only in whether the buttons for changing
 * and clearing appear. Clearing edits the place and hands it back to the team screen.
 */
#include "teams/GroupPilotDetailPart.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "pilots/PilotDetail.h"
#include "rules/teams/GroupCommon.h"
#include "teams/GroupPanel.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(GroupPilotDetailPart, m_pilotDetail, SkillGrid, skillTitle, ButtonConfirm, ButtonBackWard,
          ButtonClear)

namespace {

std::string nameOfPilotQuest(int32_t id) {
  const auto quest = DataManager::instance()->GetPilotQuestDataList().first(&PilotQuestDSData::ID, id);
  // A condition whose quest is not found gets an empty name.
  return quest ? std::string(quest->Name) : "";
}

}  // namespace

void GroupPilotDetailPart::onFirstActive() {
  caption(skillTitle, "[HELPER_SKILLS]");
  caption(ButtonConfirm, "[TEAM_CHANGE]");
  caption(ButtonClear, "[10194]");
  ButtonAddSound::addOKBtnSound(ButtonConfirm)->clicked.add(this, [] {
    teamScreen().changePart(GroupPanel::nextPanel::PilotPart);
  });
  ButtonBackWard->clicked.add(this, [] { teamScreen().OnBackClick(); });
  ButtonAddSound::addNormalBtnSound(ButtonClear)->clicked.add(this, [this] {
    ScreenManager::instance()->ShowMessage(Localize::Get("[10112]"), Localize::Get("[10113]"),
                                           {this, &GroupPilotDetailPart::clearTeam}, nullptr);
  });
}

void GroupPilotDetailPart::init(const Ptr<TeamSlot>& TS) {
  selectTS = TS;
  updateDetail(TS->pilotUID, true);
}
// selectTS keeps its former value here, which does not matter because the button that uses it is
// hidden.
void GroupPilotDetailPart::init(int64_t pilotID) { updateDetail(pilotID, false); }

void GroupPilotDetailPart::updateDetail(int64_t uid, bool canChange) {
  ButtonConfirm->object().setActive(canChange);
  ButtonClear->object().setActive(canChange);
  m_pilotDetail->Init();
  skills.grid = SkillGrid;
  // Emptied before the lookup, so that a uid without a pilot does not leave the skills of the one
  // before.
  skills.clear();
  const auto store = DataManager::instance();
  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, uid);
  const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  if (!row) return;
  m_pilotDetail->updateDetail(*pilot, row);
  // A skill that is not yet available is added with the level and the quest it depends on.
  for (const auto& skill : GroupCommon::getPilotSkillsStatus(*row, pilot->LV))
    skill.Success ? skills.add(skill.SkillID)
                  : skills.add(skill.SkillID, false, skill.SkillConLV, nameOfPilotQuest(skill.SkillConQuest));
}

void GroupPilotDetailPart::clearTeam() {
  // Robot and pilot go together, so the place counts as empty. It is saved later, with the rest of
  // the team.
  selectTS->pilotUID = selectTS->robotID = 0;
  teamScreen().OnSelectTSChange(selectTS);
}
