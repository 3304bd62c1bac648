/*
 * Shows what one pilot has gained as a climbing bar, after the gain has already been added to the
 * stored pilot. setup looks up the pilot and then its master row, and hides the data part if
 * either is missing. Otherwise it works back to the level and experience before the gain and lets
 * EXPUPlevelAni climb from there.
 */
#include "war/expeditions/OneExpeditionTeamMember.h"

#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "rules/formulas.h"
#include "teams/ButtonGroupPilot.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/EXPUPlevelAni.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

COMPONENT(OneExpeditionTeamMember, dataPart, HeadIcon, nameLabel, expCaption, gainLabel, expBar)

void OneExpeditionTeamMember::OninitDo() { caption(expCaption, "[20506]"); }

void OneExpeditionTeamMember::setup(int64_t uid, int32_t gain) {
  const auto store = DataManager::instance();
  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, uid);
  const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  dataPart->setActive(row != nullptr);
  if (!row) return;
  HeadIcon->init(uid);
  HeadIcon->blocker->setActive(false);
  writeOn(nameLabel, row->Name);
  writeOn(gainLabel, "+" + std::to_string(gain));
  auto before = Common::GetPreLVExpByAddExp(pilot->LV, pilot->EXP, row->Rare, pilot->ReinNum, gain);
  // With 100 needed for the next level, level 5 with 100 becomes level 6 with 0.
  if (before.Value >= Common::GetPilotNextExp(before.Key, row->Rare))
    before = {before.Key + 1, 0};  // a full bar, which would celebrate this level once more
  const auto climb = GetOrAddComponent<EXPUPlevelAni>(*this);
  climb->Init(expBar, HeadIcon);
  climb->setGotExp(row, before.Key, before.Value, pilot->ReinNum, gain);
}
