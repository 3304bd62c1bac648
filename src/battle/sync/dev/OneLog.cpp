/*
 * Fills the labels of one row from a trace entry, marking server lines with an S before the unit
 * and with green text.
 */
#include "battle/sync/dev/OneLog.h"

#include "engine/ui/Label.h"

COMPONENT(OneLog, timeLabel, idLabel, unitIdLabel, msgLabel)

void OneLog::Setup(const BattleTracer::logins& entry) {
  // Not padded: five minutes and seven seconds show as 5:7.
  timeLabel->text = std::to_string(entry.logTime.minute()) + ":" + std::to_string(entry.logTime.second());
  idLabel->text = std::to_string(entry.id);
  unitIdLabel->text = (entry.isServer ? "S" : "") + std::to_string(entry.unitID);
  msgLabel->text = entry.isServer ? "[99FF99]" + entry.msg + "[-]" : entry.msg;
}
