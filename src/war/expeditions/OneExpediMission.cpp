/*
 * Fills one row of the expedition list from a pair in which either the war side or the normal side
 * is set, and keeps its times current. Setup clears the cached records, lets one of two helpers
 * fill them again, and then shows the going or the gone part by whether a running record was
 * found. updateCountDown reads those cached pointers at each step, so they decide which labels go
 * on changing. Clicks are handed to the callbacks together with the data that the row holds at
 * that moment.
 */
#include "war/expeditions/OneExpediMission.h"

#include "assets/ButtonAddSound.h"
#include "data/store/ServerClock.h"
#include "engine/text/deviceTime.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/TimeCommon.h"
#include "rules/teams/GroupCommon.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/captions.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"

COMPONENT(OneExpediMission, NormalPart, NoPart, MissionNameLabel, BattleTimeCation, BattleTimeLabel,
          BattleTimeCation2, BattleTimeLabel2, SelectButton, goingPart, gonePart, countDownPart, CountLabel,
          BattleTypeCation, BattleTypeLabel, InfoButton, selectedPart)

namespace {

// The minutes are passed on undivided: 90 goes in as 90 minutes and is not split into an hour and
// a half here.
std::string duration(int32_t minutes) {
  return TimeCommon::GetTimeStr(engine::TimeSpan(0, minutes, 0), false, true, "B", false);
}

}  // namespace

void OneExpediMission::OninitDo() {
  caption(BattleTimeCation, "[20498C]");
  if (BattleTypeCation) caption(BattleTypeCation, "[20491]");
  if (InfoButton) InfoButton->object().setActive(false);
}

void OneExpediMission::onFirstActive() {
  // The callback and gData are read at the click, so the row can be set up again without
  // connecting the button anew.
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
  if (InfoButton)
    ButtonAddSound::addNormalBtnSound(InfoButton)->clicked.add(this, [this] {
      if (onInfoClickCB) onInfoClickCB(expData, gData);
    });
}

void OneExpediMission::Setup(Ptr<Expedition> data) {
  NorNoCreatable::Setup(data);
  caption(NoPart->componentInChildren<engine::Label>(true), "[20736]");
  // The helpers set only what applies to the new data, so a record left from an earlier Setup
  // would show a team as away.
  gChData = nullptr;
  expData = nullptr;
  NorExpData = nullptr;
  if (!data) return;
  // setupNormal reads Value at once, so a pair without a Key must have one.
  data->Key ? setupWar(data->Key) : setupNormal(data->Value);
  const bool isAway = expData || NorExpData;
  gonePart->setActive(isAway);
  goingPart->setActive(!isAway);
  countDownPart->setActive(gChData != nullptr);
  updateCountDown();
}

void OneExpediMission::setupWar(const Ptr<WarExpedition>& row) {
  std::string name = NationWarCommon::getExpeditionName(row);
  // The time of one battle multiplied by the number of battles: 30 minutes and 4 battles show as
  // 120 minutes.
  writeOn(BattleTimeLabel, duration(row->fulfillTime * row->battleTimes));
  expData = NationWarCommon::getRuninngExpeditionData(*row);
  if (expData) {
    name += "(" + std::to_string(row->difficulty) + ")";
    writeOn(BattleTimeCation2,
            expData->finish != 0 ? ""
                                 : Localize::Get("[20498]", GroupCommon::teamLabel(expData->teamslotNumber)));
  }
  writeOn(MissionNameLabel, name);
}

void OneExpediMission::setupNormal(const Ptr<ExpeditionDS>& row) {
  writeOn(MissionNameLabel, row->Name);
  writeOn(BattleTimeLabel, duration(row->FulFillTime));
  const auto chapter = ExpeditionCommon::getExpeditionChapterByID(row->ChapterID);
  // Only a chapter with a time limit is kept, and its presence is what turns on the countdown part
  // in Setup.
  if (chapter && chapter->TimeType != 0) gChData = chapter;
  const auto record = ExpeditionCommon::getNormalExpeditionDataById(row->ID);
  // A record alone does not mean that a team is away; it must also be running.
  if (!record || !ExpeditionCommon::isRunning(*record)) return;
  NorExpData = record;
  writeOn(BattleTimeCation2, Localize::Get("[20498]", GroupCommon::teamLabel(record->TeamID)));
}

void OneExpediMission::updateCountDown() {
  using engine::TimeSpan;
  const auto now = ServerClock::utcNow();
  if (expData) {
    const TimeSpan left = engine::toUtc(NationWarCommon::getExpeditionFinishTime(expData)) - now;
    writeOn(BattleTimeLabel2, left > TimeSpan() ? TimeCommon::GetTimeRemain(left) : Localize::Get("[20500]"));
  } else if (NorExpData) {
    const TimeSpan left = ServerClock::instant(NorExpData->FinishTime) - now;
    // Once the time is up, a normal row shows dashes and loses its team caption, but stays in the
    // gone part until the next Setup.
    const bool isBack = left <= TimeSpan();
    writeOn(BattleTimeLabel2, isBack ? "--:--:--" : TimeCommon::GetTimeRemain(left));
    if (isBack) writeOn(BattleTimeCation2, "");
  }
  if (gChData)
    writeOn(CountLabel, TimeCommon::GetTimeRemain(ExpeditionCommon::getExpeditionEndTime(gChData)));
}

bool OneExpediMission::isItemRunning() const { return expData != nullptr; }

// A row of group 7 takes over another difficulty of group 7. It keeps its own while its team is
// away, and a difficulty that is itself running is not taken over.
void OneExpediMission::ingroupChange(const Ptr<Expedition>& chosen) {
  if (isItemRunning() || !chosen || !gData || !chosen->Key || !gData->Key) return;
  if (chosen->Key->groupID == gData->Key->groupID && !NationWarCommon::getRuninngExpeditionData(*chosen->Key))
    Setup(chosen);
}

void OneExpediMission::selected(bool isSelected) {
  GetOrAddComponent<ButtonEnDisable>(*SelectButton)->setEnable(isSelected);
}
