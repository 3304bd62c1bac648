/*
 * Shows the traced entries that pass the typed id and unit and the ticked logs. Every change of a
 * filter asks the server for its lines and redraws the list from what BattleTracer already holds.
 * Lines that arrive later come back through OnLogUpdate, one entry at a time, and redraw the list
 * if they match.
 */
#include "battle/sync/dev/BattleTracePanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/dev/OneLog.h"
#include "engine/text/numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "net/JSONPacketRouter.h"
#include "ui/lists/InfiniteListPopulator.h"

COMPONENT(BattleTracePanel, IDInput, UnitInput, SkillCBox, SkillTarCBox, StatusCBox, AICBox, logInf, closeBtn)
SCREEN(BattleTracePanel)

void BattleTracePanel::onCreated() {
  // This subscription also makes BattleTracer file entries, since it drops them while nobody
  // listens.
  BattleTracer::Instance()->OnLogUpdate.add(this, &BattleTracePanel::OnLogUpdate);
  follow(*SkillCBox, Skill);
  follow(*SkillTarCBox, SkillTar);
  follow(*StatusCBox, Status);
  follow(*AICBox, AI);
  for (const auto& input : {IDInput, UnitInput})
    input->changed.add(this, [this](const auto&) { onKeyChange(); });
  HelpDelayer::Instance()->SetTimeInterval_Safe(ASKING_INTERVAL, this, &RequestServerLog, true);
}

void BattleTracePanel::OninitDo() {
  ButtonAddSound::addCancelBtnSound(closeBtn)->clicked.add(this, [] { HidePanel(); });
  logInf->rows<OneLog>([](OneLog& row, const BattleTracer::Entry& entry) { row.Setup(*entry); });
  onKeyChange();
}

void BattleTracePanel::follow(engine::Toggle& box, FilterVal log) {
  box.toggled.add(this, [this, log](bool isOn) {
    // Each box owns one bit: Skill and AI together give 1 | 8 = 9, and unticking Skill leaves 8.
    nowFilter = isOn ? nowFilter | log : nowFilter & ~log;
    onKeyChange();
  });
}

void BattleTracePanel::onKeyChange() {
  RequestServerLog();
  OnLogUpdate(nullptr);
}

void BattleTracePanel::RequestServerLog() {
  if (BattleBase::instance)
    JSONPacketRouter::Instance()->SendPacketJSON("RequestBattleDLog", engine::Json::object());
}

void BattleTracePanel::OnLogUpdate(BattleTracer::Entry entry) {
  // Text that is no number falls back to 0 for the id and -1 for the unit, which both mean all.
  // Unit 0 is a real filter: entries without a unit.
  const int32_t id = engine::toNumber<int32_t>(*IDInput->text).value_or(0);
  const int32_t unit = engine::toNumber<int32_t>(*UnitInput->text).value_or(-1);
  // A new entry that the typed filters exclude would not change the list, so the rebuild is
  // skipped. Null always rebuilds.
  if (entry && ((id > 0 && id != entry->id) || (unit != -1 && unit != entry->unitID))) return;
  logInf->InitTableView(getLogs(id, unit, nowFilter), 0, true);
}

// An id below 1 takes every id and a negative unit every unit, but a filter of 0 finds nothing.
std::vector<BattleTracer::Entry> BattleTracePanel::getLogs(int32_t id, int32_t unitid, int32_t filter) {
  const BattleTracer& tracer = *BattleTracer::Instance();
  const std::pair<FilterVal, const BattleTracer::Log*> logs[] = {{Skill, &tracer.SkillLog},
                                                                 {SkillTar, &tracer.SkillGetTargetLog},
                                                                 {Status, &tracer.StatusLog},
                                                                 {AI, &tracer.AILog}};
  std::vector<BattleTracer::Entry> found;
  for (const auto& [bit, log] : logs) {
    if ((filter & bit) == 0) continue;
    for (const auto& [key, entries] : *log)
      if (id < 1 || key == id)
        std::ranges::copy_if(entries, std::back_inserter(found),
                             [&](const auto& entry) { return unitid < 0 || entry->unitID == unitid; });
  }
  // Newest first. Entries with equal times keep the order in which they were gathered.
  std::ranges::stable_sort(found, [](const auto& a, const auto& b) { return a->logTime > b->logTime; });
  return found;
}
